import { join } from 'node:path';
import { type BookInfo, bookCode, books, findBook } from '@core/bible/books';
import { type ChapterMap, VERSE_COUNTS_PATH, type VerseCounts } from '@core/bible/text';
import { createVerseExists, type VerseExists } from '@core/bible/verseCounts';
import { plainVerseText } from '@core/bible/verseMarkup';
import { VERSION_IDS } from '@core/bible/versions';
import { plainWords } from '@core/text/plainWords';
import { followEach, followFile, followJson } from './followedFiles';

export interface Bible {
  verseExists: VerseExists;
  /** In the King James Version, unless another is named; empty where there is no such verse. */
  readVerse(book: string, chapter: number, verse: number, version?: string): string;
  /** These verses of a chapter, in each installed version that has them. */
  readVersions(book: string, chapter: number, first: number, last: number): string[];
  /** The books that have these words in any installed version. */
  booksWith(words: string): string[];
}

/** Each of one version, with all its verses. */
const MOST_BOOKS = 60;

export function followBible(contentFolder: string): Bible {
  const readBook = followEach(followJson<ChapterMap>, MOST_BOOKS);
  const readWords = followEach(followWords, VERSION_IDS.length * books.length);
  const fileOf = (version: string, book: BookInfo) =>
    join(contentFolder, '/data/bibles', version, `${bookCode(book)}.json`);

  function readVerses(version: string, name: string, chapter: number, first: number, last: number) {
    const book = findBook(name);
    const { verses = [] } = (book && readBook(fileOf(version, book))?.[chapter]) || {};
    const asked = verses.filter(({ num }) => num >= first && num <= last);
    return asked.map(({ text }) => plainVerseText(text)).join(' ');
  }

  return {
    verseExists: createVerseExists(followJson<VerseCounts>(join(contentFolder, VERSE_COUNTS_PATH))),
    readVerse: (book, chapter, verse, version = 'KJV') =>
      readVerses(version, book, chapter, verse, verse),
    readVersions: (book, chapter, first, last) =>
      VERSION_IDS.map((version) => readVerses(version, book, chapter, first, last)).filter(Boolean),
    booksWith(asked) {
      const wanted = plainWords(asked);
      const hasWords = (book: BookInfo) =>
        VERSION_IDS.some((version) => readWords(fileOf(version, book))?.includes(wanted));
      return books.filter(hasWords).map(({ name }) => name);
    },
  };
}

/** The words alone take a fifth of the memory that the verses do. */
const followWords = (file: string) =>
  followFile(file, (json) => {
    const chapters = Object.values(JSON.parse(json) as ChapterMap);
    const verses = chapters.flatMap((chapter) => chapter.verses);
    return ` ${verses.map(({ text }) => plainWords(plainVerseText(text)).trim()).join(' ')} `;
  });
