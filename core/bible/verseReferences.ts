import { normalizeBookName } from '../search/bookAliases';
import { parseVerseKey, verseKey } from '../search/verseNumbers';
import { findBook, getBookById, ONE_CHAPTER_BOOKS } from './books';

interface TypedVerse {
  /** As every reference names it: "Psalms" for a typed "psalm". */
  book: string;
  /** The book's number, from 1 to 66. */
  num: number;
  chapter: number;
  verse: number;
}

const NUMBERS = /\s(\d+)(?::(\d+))?$/;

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

/** Reads one verse as the data names it; `readPassages` reads what people type. */
export function parseVerseRef(text: string): TypedVerse | null {
  const typed = text.trim();
  const found = NUMBERS.exec(typed);
  const book = found && findBook(normalizeBookName(typed.slice(0, found.index)));
  if (!book) return null;
  const place = { book: book.name, num: book.id };
  const [chapter = 0, verse] = found.slice(1).filter(Boolean).map(Number);
  if (verse) return { ...place, chapter, verse };
  // "Jude 3" is a verse.
  return chapter > 1 && ONE_CHAPTER_BOOKS.has(book.name)
    ? { ...place, chapter: 1, verse: chapter }
    : null;
}
