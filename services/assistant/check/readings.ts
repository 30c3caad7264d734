/** What is printed in place of words that an answer has wrong. */
import { type AssistantSource, NOTES, withReading } from '@contract/assistantService';
import type { Citation } from '@core/bible/references/scriptureRef';
import { plainWords } from '@core/text/plainWords';
import { splitSentences } from '@core/text/sentences';
import { findLike, partLike } from './nearlyQuoted';
import type { createVerseLookUp } from './verseLookUp';

const NEARLY_QUOTED = { fewest: 5, share: 0.6 };
const ARE_OF_VERSE = [NOTES.verse, NOTES.cut];
const ARE_OF_BOOK = [NOTES.cut, NOTES.library, NOTES.source];

interface Wrong {
  words: string;
  refs: readonly Citation[];
  numbers: readonly number[];
}

export function createReadings(
  given: readonly AssistantSource[],
  verses: ReturnType<typeof createVerseLookUp>,
  placeOf: (source: AssistantSource) => string,
) {
  /** A note with the named verse, or with the sentence of a source that is most like the words. */
  return function tellReading(note: string, { words, refs, numbers }: Wrong): string {
    const verse = ARE_OF_VERSE.includes(note) ? verses.readInstead(words, refs) : '';
    if (verse) return withReading(note, verse);
    if (!ARE_OF_BOOK.includes(note)) return note;
    const cited = given.filter(({ n }) => numbers.includes(n));
    for (const source of cited.length > 0 ? cited : given)
      for (const sentence of splitSentences(source.text)) {
        const found = findLike(words, [sentence], NEARLY_QUOTED);
        const isCutFrom = plainWords(sentence).includes(plainWords(words));
        if (isCutFrom || (found && found.to - found.from > words.length / 2))
          return withReading(note, partLike(sentence, words), `in ${placeOf(source)} `);
      }
    return note;
  };
}
