/*
 * Reads the Bible text that is in memory and gathers reading, searching and fetching in one
 * service object. The reads rest on `getChapter`, which finds the book, takes its stored chapter
 * and throws when either is missing; the others narrow its result or turn the error into undefined
 * or null. No read starts a fetch, so for a version that is not built in, `ensureRemoteBook` must
 * have finished for that book first.
 */
import { type BookInfo, books, findBook } from '@core/bible/books';
import type { ChapterData, HeadingData, InsertData, VerseData } from '@core/bible/text';
import { bibleBookModules } from '@/data/bibleBookModules';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { bookText } from './bookText';
import { ensureRemoteBook, isRemoteVersion } from './remoteBooks';
import {
  aiSearchBibleAsync,
  checkOllamaAvailable,
  searchBible,
  searchBibleAsync,
} from './searchBible';

export { ensureRemoteBook, searchBible };

export interface VerseText extends VerseData {
  /** The same as `num`. */
  number: number;
  /**
   * Absent, not empty, when nothing follows the verse.
   */
  insertsAfter?: InsertData[];
  headingsBefore?: HeadingData[];
}

export interface ChapterText {
  /** The full name, however the book was asked for. */
  book: string;
  /**
   * As the caller gave it: "1" stays a string.
   */
  chapter: number | string;
  /** In upper case. */
  version: string;
  /**
   * One entry for each number, in stored order.
   */
  verses: VerseText[];
  /**
   * All those of the chapter, even one whose verse is not there and which therefore hangs on no
   * verse.
   */
  inserts: InsertData[];
  headings: HeadingData[];
  reference: string;
}

type Chapter = number | string;

/** From memory, by the version's id in lower case. Throws when the text is not there. */
export function getChapter(book: string, chapter: Chapter, version = 'kjv'): ChapterText {
  const info = findBook(book);
  if (!info) throw new Error(`Book "${book}" not found`);
  // The number makes "1" and 1 find the same chapter. A name becomes NaN, finds nothing and ends
  // in the error below.
  const stored = bookText(info, version)?.[Number(chapter)];
  if (!stored) throw new Error(`${book} ${chapter} not found in ${version.toUpperCase()}`);
  return {
    book: info.name,
    chapter,
    version: version.toUpperCase(),
    verses: toVerseTexts(stored),
    inserts: stored.inserts ?? [],
    headings: stored.headings ?? [],
    reference: `${info.name} ${chapter}`,
  };
}

/**
 * Works on copies of the verses and builds new lists for what is added, so the stored chapter,
 * which later reads share, stays as it was.
 */
function toVerseTexts({ verses, inserts = [], headings = [] }: ChapterData): VerseText[] {
  const byNumber = new Map<number, VerseText>();
  for (const verse of verses as (VerseData & { number: number })[]) {
    const num = verse.num ?? verse.number;
    // The first verse of a number wins; the text of a later one with the same number is dropped.
    if (!byNumber.has(num)) byNumber.set(num, { ...verse, num, number: num });
  }
  for (const insert of inserts) {
    // An insert with `after: 2` goes to verse 2. If no verse has that number, it is passed over
    // here.
    const verse = byNumber.get(insert.after);
    if (verse) verse.insertsAfter = [...(verse.insertsAfter ?? []), insert];
  }
  for (const heading of headings) {
    const verse = byNumber.get(heading.before);
    if (verse) verse.headingsBefore = [...(verse.headingsBefore ?? []), heading];
  }
  return [...byNumber.values()];
}

export function getVerse(book: string, chapter: Chapter, verse: number, version = 'kjv') {
  const found = getChapter(book, chapter, version).verses.find(({ num }) => num === verse);
  if (!found) throw new Error(`Verse ${verse} not found in ${book} ${chapter}`);
  // Keeps the caller's spelling, as in "john 11:35", whereas a chapter's reference has the full
  // name.
  const reference = `${book} ${chapter}:${verse}`;
  return { reference, version: version.toUpperCase(), text: found.text };
}

/** Undefined where the version has no such chapter. */
export function findChapter(
  book: string,
  chapter: Chapter,
  version = 'kjv',
): ChapterText | undefined {
  // Ignored: the log tells of a file that could not be read.
  return ignoreErrors(() => getChapter(book, chapter, version));
}

/** Undefined where the version has no such verse. */
export function findVerseText(
  book: string,
  chapter: Chapter,
  verse: number,
  version = 'kjv',
): string | undefined {
  // Each call builds the whole chapter anew, so a loop over many verses does better to hold on to
  // one chapter.
  return findChapter(book, chapter, version)?.verses.find(({ num }) => num === verse)?.text;
}

function getVerseRange(
  book: string,
  chapter: Chapter,
  first: number,
  last: number,
  version = 'kjv',
) {
  const { verses } = getChapter(book, chapter, version);
  // The reference repeats the bounds asked for, even when fewer verses are found: 35-99 in John 3
  // gives verses 35 and 36.
  return {
    reference: `${book} ${chapter}:${first}-${last}`,
    version: version.toUpperCase(),
    verses: verses.filter(({ num }) => num >= first && num <= last),
  };
}

function getParallelVerses(book: string, chapter: Chapter, verse: number) {
  const textIn = (version: string) => findVerseText(book, chapter, verse, version) ?? null;
  // A version without the verse gives null and leaves the other as it is. Unlike undefined, null
  // keeps its key in JSON.
  const translations = { kjv: textIn('kjv'), asv: textIn('asv') };
  return { reference: `${book} ${chapter}:${verse}`, translations };
}

function isBookAvailable(book: string): boolean {
  // Compares by identity, so `findBook` must return the very entries of the `books` table. An
  // unknown book equals none of them.
  return getAvailableBooks().some((info) => info === findBook(book));
}

function getAvailableBooks(): BookInfo[] {
  // Ids count from 1 and the modules from 0: the book with id 1 is at index 0.
  return books.filter(({ id }) => bibleBookModules[id - 1]);
}

/** Counted from the book table, so that no text is read for it. */
function getDatabaseStats() {
  // A book with a module counts with all its chapters and verses.
  const available = getAvailableBooks();
  return {
    booksAvailable: available.length,
    totalBooks: books.length,
    chaptersAvailable: available.reduce((sum, { chapters }) => sum + chapters, 0),
    versesAvailable: available.reduce((sum, { verses }) => sum + verses, 0),
    translations: ['KJV', 'ASV'],
    percentComplete: Math.round((available.length / books.length) * 100),
  };
}

/** The one way to the text of the Bible, in every version at hand. */
export const bibleService = {
  getChapter,
  getVerse,
  getVerseRange,
  getParallelVerses,
  ensureRemoteBook,
  isRemoteVersion,
  searchBible,
  searchBibleAsync,
  aiSearchBibleAsync,
  checkOllamaAvailable,
  isBookAvailable,
  getAvailableBooks,
  getDatabaseStats,
};
