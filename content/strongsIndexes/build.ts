import { VERSE_STRONGS_FILE, type VerseStrongsIndex } from '@contract/corpusIndexes';
import type { StrongsIndex } from '@contract/searchIndexes';
import { getBookById } from '@core/bible/books';
import { parseVerseKey } from '@core/search/verseNumbers';
import type { StepContext } from '../step';
import { greekIndex } from './greek';
import { hebrewIndex } from './hebrew';
import type { strongsIndexes } from './step';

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
  output.json(VERSE_STRONGS_FILE, numbersByVerse(Object.values(indexes)));
}

/** From a verse to the numbers of its words, in the order of the Bible. */
function numbersByVerse(indexes: StrongsIndex[]): VerseStrongsIndex {
  const numbersOf = new Map<string, string[]>();
  for (const [number, keys] of indexes.flatMap(({ verses }) => Object.entries(verses)))
    for (const key of keys) {
      const numbers = numbersOf.get(key) ?? [];
      numbersOf.set(key, numbers);
      numbers.push(number);
    }
  const sorted = [...numbersOf]
    .map(([key, numbers]) => ({ ...parseVerseKey(key), numbers }))
    .sort((a, b) => a.bookId - b.bookId || a.chapter - b.chapter || a.verse - b.verse);
  return Object.fromEntries(
    sorted.map(({ bookId, chapter, verse, numbers }) => {
      return [`${getBookById(bookId)?.name} ${chapter}:${verse}`, numbers];
    }),
  );
}
