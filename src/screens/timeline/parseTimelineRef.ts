import { findBook, ONE_CHAPTER_BOOKS } from '@core/bible/books';
import { normalizeBookName } from '@core/search/bookAliases';

interface TimelineRef {
  book: string;
  chapter: number;
  /** Null for a whole chapter. */
  verse: number | null;
}

/** Reads where a reference begins: "Isa 9:6-7" is Isaiah 9:6. A book it doesn't know stays as written. */
export function parseTimelineRef(text: string | null | undefined): TimelineRef | null {
  const [, name, first, second] = /^\s*(.+?)\s+(\d+)(?::(\d+))?/.exec(text ?? '') ?? [];
  if (!name) return null;
  const book = findBook(normalizeBookName(name))?.name ?? name;
  const number = Number(first);
  if (second) return { book, chapter: number, verse: Number(second) };
  // "Jude 17" is a verse.
  if (ONE_CHAPTER_BOOKS.has(book)) return { book, chapter: 1, verse: number };
  return { book, chapter: number, verse: null };
}
