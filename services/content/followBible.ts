import { join } from 'node:path';
import { bookCode, findBook } from '@core/bible/books';
import { type ChapterMap, VERSE_COUNTS_PATH, type VerseCounts } from '@core/bible/text';
import { createVerseExists, type VerseExists } from '@core/bible/verseCounts';
import { plainVerseText } from '@core/bible/verseMarkup';
import { followJson } from './followedFiles';

export interface Bible {
  verseExists: VerseExists;
  /** In the King James Version; empty where there is no such verse, or no Bible yet. */
  readVerse(book: string, chapter: number, verse: number): string;
}

export function followBible(contentFolder: string): Bible {
  const books = new Map<string, () => ChapterMap | undefined>();

  function chaptersOf(name: string): ChapterMap | undefined {
    const book = findBook(name);
    if (!book) return undefined;
    const file = join(contentFolder, '/data/bibles/KJV', `${bookCode(book)}.json`);
    const read = books.get(file) ?? followJson<ChapterMap>(file);
    books.set(file, read);
    return read();
  }

  return {
    verseExists: createVerseExists(followJson<VerseCounts>(join(contentFolder, VERSE_COUNTS_PATH))),
    readVerse: (book, chapter, verse) =>
      plainVerseText(chaptersOf(book)?.[chapter]?.verses.find(({ num }) => num === verse)?.text),
  };
}
