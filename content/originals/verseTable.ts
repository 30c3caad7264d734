import type { MorphVerse } from '@contract/morphology';
import type { BookInfo } from '@core/bible/books';
import type { VerseRef } from '../formats/bible';

/** The books and verses of a corpus, from the place of each of its words. */
export function verseTable(places: VerseRef[]): { books: BookInfo[]; verses: MorphVerse[] } {
  const books = [...new Set(places.map(({ book }) => book))];
  const verses: MorphVerse[] = [];
  for (const [index, { book, chapter, verse }] of places.entries()) {
    const before = places[index - 1];
    if (verse !== before?.verse || chapter !== before.chapter || book !== before.book)
      verses.push([books.indexOf(book), chapter, verse, index, 0]);
    (verses.at(-1) as MorphVerse)[4]++;
  }
  return { books, verses };
}
