/** How much of quoted words a text has that is worded otherwise. */
import { wordFamily } from '@core/search/wordFamily';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { plainWords } from '@core/text/plainWords';
import { splitSentences } from '@core/text/sentences';

/** Of a quotation's words a text like it has so many: a verse that is named, or any sentence. */
const [OF_VERSE, OF_SENTENCE] = [0.6, 0.75];
/** Fewer words in common are met by chance. */
const [FEWEST_OF_VERSE, FEWEST_OF_SENTENCE] = [2, 4];

/** The sentence or two of a text that somebody may have meant to quote. */
export function sentenceLike(text: string, quoted: string): string {
  const sentences = splitSentences(text);
  const pairs = sentences.slice(1).map((it, at) => `${sentences[at]} ${it}`);
  const [best = ''] = [...sentences, ...pairs].sort(
    (a, b) => likeness(b, quoted) - likeness(a, quoted),
  );
  const isLike =
    sharedFamilies(best, quoted) >= FEWEST_OF_SENTENCE && likeness(best, quoted) >= OF_SENTENCE;
  return isLike ? best : '';
}

export const isLikeVerse = (verse: string, quoted: string): boolean =>
  sharedFamilies(verse, quoted) >= FEWEST_OF_VERSE && likeness(verse, quoted) >= OF_VERSE;

const likeness = (text: string, quoted: string): number =>
  sharedFamilies(text, quoted) / new Set(familiesOf(quoted)).size;

export function sharedFamilies(text: string, other: string): number {
  const words = new Set(familiesOf(other));
  return new Set(familiesOf(text).filter((it) => words.has(it))).size;
}

const familiesOf = (text: string) =>
  plainWords(text)
    .trim()
    .split(' ')
    .filter((word) => !FUZZY_STOP_WORDS.has(word))
    .map(wordFamily);
