/** What is printed in place of words that an answer has wrong. */
import { type AssistantSource, NOTES, withReading } from '@contract/assistantService';
import type { Citation } from '@core/bible/references/scriptureRef';
import { plainWords } from '@core/text/plainWords';
import { splitSentences } from '@core/text/sentences';
import { findLike, partLike } from './nearlyQuoted';
import { DENIAL } from './printedWords';
import { type createVerseLookUp, familiesOf } from './verseLookUp';

const NEARLY_QUOTED = { fewest: 5, share: 0.6 };
/** Other than "and" and "the" */
const FEWEST_SHARED = 3;

interface Wrong {
  words: string;
  refs: readonly Citation[];
  numbers?: readonly number[];
}

export function createReadings(
  given: readonly AssistantSource[],
  verses: ReturnType<typeof createVerseLookUp>,
  citeSource: (source: AssistantSource) => string,
) {
  /** A note with the named verse, or with the sentence of a cited source that is most like the words. */
  return function tellReading(note: string, { words, refs, numbers = [] }: Wrong): string {
    const isCut = note === NOTES.cut;
    const isOfVerse = isCut
      ? refs.some((ref) => verses.standsIn(ref, words, DENIAL))
      : note === NOTES.verse;
    const verse = isOfVerse ? verses.readInstead(words, refs) : '';
    if (verse) return withReading(note, verse);
    if (!isCut && note !== NOTES.library && note !== NOTES.source) return note;
    const cited = isCut ? given : given.filter(({ n }) => numbers.includes(n));
    const [nearest] = cited
      .flatMap((source) => splitSentences(source.text).map((sentence) => ({ source, sentence })))
      .map((it) => ({ ...it, likeness: likenessOf(words, it.sentence) }))
      .filter(({ likeness }) => likeness > words.length / 2)
      .sort((a, b) => b.likeness - a.likeness);
    return nearest
      ? withReading(note, partLike(nearest.sentence, words), `in ${citeSource(nearest.source)} `)
      : note;
  };
}

/** How much of the words is like a sentence. */
function likenessOf(words: string, sentence: string): number {
  if (plainWords(sentence).includes(plainWords(words))) return words.length + 1;
  const own = new Set(familiesOf(words));
  const shared = new Set(familiesOf(sentence).filter((it) => own.has(it)));
  if (shared.size < FEWEST_SHARED) return 0;
  const found = findLike(words, [sentence], NEARLY_QUOTED);
  return found ? found.to - found.from : 0;
}
