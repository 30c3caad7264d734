import { wordKey } from '@core/bible/words';
import type { RenderingCounts } from './renderingCounts';

/** The least share of its uses in which English is a known rendering of a word. */
const KNOWN_SHARE = 0.05;
export const FEW = 3;
const VERB_SHARE = 0.12;

/** These are a whole gloss only for "be", "can" and "be like" themselves. */
const HELPING =
  /^(am|is|are|was|were|be|been|have|has|had|having|will|shall|would|should|can|could|may|might|must|like)$/;
const HELPING_SHARE = 0.1;
const SMALL_SHARE = 0.003;

export type Usage = ReturnType<typeof learnUsage>;

/** What the translation has for each Strong's number all through the text. */
export function learnUsage(counts: RenderingCounts) {
  const { phrases, single, classes, stems, verbs, alone, finite } = counts;
  const usual = new Map(
    phrases.keys().flatMap((strongs): [string, string][] => {
      const [english = '', count = 0] = phrases.ranked(strongs)[0] ?? [];
      return count >= 2 && count * 5 >= phrases.total(strongs) ? [[strongs, english]] : [];
    }),
  );
  return {
    usual,
    isKnown(strongs: string, word: string): boolean {
      const count = single.count(strongs, wordKey(word));
      return count > 1 && count >= KNOWN_SHARE * single.total(strongs);
    },
    /** Whether a small word may be all that renders it, as "did" for "make". */
    isHelped(strongs: string, word: string): boolean {
      const key = wordKey(word);
      const count = alone.count(strongs, key);
      const least = HELPING.test(key) ? HELPING_SHARE : SMALL_SHARE;
      return count >= FEW && count >= least * (single.total(strongs) + alone.total(strongs));
    },
    isVerb: (strongs: string) => classes.usual(strongs) === 'V',
    /** Whether it is more than a participle. */
    isFinite: (strongs: string) => finite.has(strongs),
    usualStem: (strongs: string) => stems.usual(strongs),
    /** "Bring out" and "be killed", for the stems of "go out" and "kill". */
    inStem(strongs: string, stem: string): string | undefined {
      const key = `${strongs} ${stem}`;
      const [verb = '', count = 0] = verbs.ranked(key)[0] ?? [];
      return count >= FEW && count >= VERB_SHARE * verbs.total(key) ? verb : undefined;
    },
  };
}
