/*
 * Turns a book name and a chapter into the data file that holds that chapter's words. The Greek
 * and Hebrew book tables are derived once from the shared book list, and a loader looks the name
 * up in its table, builds the path from the abbreviation found there and fetches the file through
 * a content loader of its own. A caller gets null both for an unknown book and for a failed load,
 * and only the failed load leaves a warning.
 */
import type { GreekChapter, HebrewChapter, HebrewMorphemes } from '@contract/interlinear';
import { bookCode, books, greekCode } from '@core/bible/books';
import { contentLoader } from '@/store/contentLoader';
import type { Content } from '@/store/contentStatus';

interface OriginalBook {
  name: string;
  /** Its name in the chapter files. */
  abbrev: string;
  chapters: number;
}

export const GREEK_TEXT: Content = { path: '/data/greekNT/', name: 'The Greek text' };
export const HEBREW_TEXT: Content = { path: '/data/hebrewOT/', name: 'The Hebrew text' };

/**
 * These two books are divided differently in Hebrew: English Joel has 3 chapters and Malachi 4. A
 * book that is not listed keeps the count of the shared list.
 */
const CHAPTERS_IN_HEBREW = new Map([
  ['Joel', 4],
  ['Malachi', 3],
]);

export const GREEK_NT_BOOKS: readonly OriginalBook[] = books
  .filter(({ testament }) => testament === 'NT')
  .map((book) => ({ name: book.name, abbrev: greekCode(book), chapters: book.chapters }));

export const HEBREW_OT_BOOKS: readonly OriginalBook[] = books
  .filter(({ testament }) => testament === 'OT')
  .map((book) => {
    const chapters = CHAPTERS_IN_HEBREW.get(book.name) ?? book.chapters;
    return { name: book.name, abbrev: bookCode(book), chapters };
  });

export const listGreekBooks = () => GREEK_NT_BOOKS;
export const listHebrewBooks = () => HEBREW_OT_BOOKS;

export const findGreekBook = (name: string) => GREEK_NT_BOOKS.find((book) => book.name === name);
export const findHebrewBook = (name: string) => HEBREW_OT_BOOKS.find((book) => book.name === name);

/** Null when the chapter cannot be had; the next call tries again. */
export const loadGreekChapter = chapterLoader<GreekChapter>('Greek', GREEK_TEXT, findGreekBook);

/** Like the Greek, by the Hebrew chapter number. */
export const loadHebrewChapter = chapterLoader<HebrewChapter>(
  'Hebrew',
  HEBREW_TEXT,
  findHebrewBook,
);

/** The morphemes of each word of a Hebrew chapter. */
export const loadHebrewMorphemes = chapterLoader<HebrewMorphemes>(
  'Hebrew morphemes',
  { path: '/data/macula-hebrew/', name: 'The Hebrew morphemes' },
  findHebrewBook,
);

/**
 * A function declaration, because the loaders above call it while the module is still being
 * evaluated. The find functions are constants and must stay above those calls.
 */
function chapterLoader<Chapter>(language: string, { path }: Content, find: typeof findGreekBook) {
  const files = contentLoader<Chapter>({ keep: Number.POSITIVE_INFINITY });

  return async (bookName: string, chapter: number | string): Promise<Chapter | null> => {
    const book = find(bookName);
    if (!book) return null;
    // Number makes 13 and '13' the same key, so 1 Corinthians 13 is 1cor_13 either way.
    const key = `${book.abbrev}_${Number(chapter)}`;
    try {
      // The await matters: without it a rejected load would pass this catch and reach the caller.
      return await files.load(`${path}${key}.json`);
    } catch (error) {
      console.warn(`${language} load failed:`, key, error);
      return null;
    }
  };
}
