import { VERSE_STRONGS_FILE, type VerseStrongsIndex } from '@contract/corpusIndexes';
import type { StrongsIndex, VerseKey } from '@contract/searchIndexes';
import { getBookById } from '@core/bible/books';
import { parseVerseKey } from '@core/search/verseNumbers';
import { writeWithBookParts } from '../formats/bookParts';
import type { StepContext } from '../step';
import { greekIndex } from './greek';
import { hebrewIndex } from './hebrew';
import type { strongsIndexes } from './step';
import { greekWords, hebrewNumbers } from './wordsByVerse';

export function build({ outputOf, output }: StepContext<typeof strongsIndexes>): void {
  const indexes: Record<string, StrongsIndex> = {
    greek: greekIndex(
      outputOf('originals/greek'),
      outputOf('editions'),
      outputOf('lexicons/greek'),
    ),
    hebrew: hebrewIndex(outputOf('originals/hebrew'), outputOf('lexicons/hebrew')),
  };
  for (const [language, index] of Object.entries(indexes)) {
    output.json(`/data/${language}-strongs-index.json`, index);
    const { totalStrongs, totalOccurrences } = index.meta;
    console.log(`Strong's index: ${totalStrongs} ${language} numbers, ${totalOccurrences} words`);
  }
  const numbersOf: VerseStrongsIndex = {
    ...byReference(hebrewNumbers(outputOf('originals/hebrew'))),
    ...byReference(greekNumbers(outputOf('originals/greek'), outputOf('editions'))),
  };
  writeWithBookParts(output, VERSE_STRONGS_FILE, numbersOf);
}

function greekNumbers(...texts: Parameters<typeof greekWords>): Map<VerseKey, string[]> {
  return new Map([...greekWords(...texts)].map(([key, words]) => [key, words.map(({ s }) => s)]));
}

function byReference(numbersOf: Map<VerseKey, string[]>): VerseStrongsIndex {
  return Object.fromEntries(
    [...numbersOf].map(([key, numbers]) => {
      const { bookId, chapter, verse } = parseVerseKey(key);
      return [`${getBookById(bookId)?.name} ${chapter}:${verse}`, numbers];
    }),
  );
}
