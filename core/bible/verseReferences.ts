import { normalizeBookName } from '../search/bookAliases';
import { parseVerseKey, verseKey } from '../search/verseNumbers';
import { findBook, getBookById, ONE_CHAPTER_BOOKS } from './books';

export interface TypedVerse {
  /** As every reference names it: "Psalms" for a typed "psalm". */
  book: string;
  /** The book's number, from 1 to 66. */
  num: number;
  chapter: number;
  verse: number;
}

export interface TypedSpan extends TypedVerse {
  /** Null for a whole chapter. */
  endVerse: number | null;
  wholeChapter: boolean;
}

const NUMBERS = /\s(\d+)(?::(\d+)(?:\s*[-\u2010-\u2015]\s*(\d+))?)?$/;

/** "45:8:29" gives "Romans 8:29". */
export function verseKeyToRef(key: string): string | null {
  const { bookId, chapter, verse } = parseVerseKey(key);
  const book = /^\d+:\d+:\d+$/.test(key) && getBookById(bookId);
  return book ? `${book.name} ${chapter}:${verse}` : null;
}

/** "Romans 8:29" gives "45:8:29". */
export function refToVerseKey(ref: string): string | null {
  const place = parseVerseRef(ref);
  return place && verseKey({ ...place, bookId: place.num });
}

/** Reads a text that is nothing but one verse. */
export function parseVerseRef(text: string): TypedVerse | null {
  const place = readPlace(text);
  if (!place?.verse || place.endVerse) return null;
  const { book, num, chapter, verse } = place;
  return { book, num, chapter, verse };
}

/** Reads a text that is nothing but a verse, verses of one chapter, or a chapter: "John 3:16-18". */
export function parseVerseSpan(text: string | null | undefined): TypedSpan | null {
  const place = readPlace(text);
  if (!place) return null;
  const { verse, endVerse = verse } = place;
  if (!verse || !endVerse) return { ...place, verse: 1, endVerse: null, wholeChapter: true };
  return endVerse < verse ? null : { ...place, verse, endVerse, wholeChapter: false };
}

interface Place extends Omit<TypedVerse, 'verse'> {
  verse?: number;
  endVerse?: number;
}

function readPlace(text: string | null | undefined): Place | null {
  const typed = text?.trim() ?? '';
  const found = NUMBERS.exec(typed);
  const book = found && findBook(normalizeBookName(typed.slice(0, found.index)));
  if (!book) return null;
  const [chapter = 0, verse, endVerse] = found.slice(1).filter(Boolean).map(Number);
  const place = { book: book.name, num: book.id };
  // "Jude 3" is a verse.
  if (!verse && chapter > 1 && ONE_CHAPTER_BOOKS.has(book.name))
    return { ...place, chapter: 1, verse: chapter };
  return { ...place, chapter, verse, endVerse };
}
