/** The books that were opened last on this device, newest first. */
import type { BookId } from '@core/books/types';
import { recordsWith } from '@/store/fields';
import { storedValue } from '@/store/storedValue';

/**
 * One entry of the list; `at` holds the milliseconds of the last opening that was recorded.
 */
export interface OpenBook {
  id: BookId;
  title: string;
  at: number;
}

const MOST_BOOKS = 12;

export const openBooks = storedValue('qm_open_books', {
  fallback: [],
  event: 'qm-open-books-changed',
  // The loose `!= null` drops entries whose id is null or undefined, but keeps an id of 0.
  normalize: (books: OpenBook[]) =>
    recordsWith(books, { title: '' }).filter(({ id }) => id != null),
});

export const listOpenBooks = openBooks.get;

/** With `restore`, a book that is listed keeps its place. */
export function recordOpenBook(
  id: BookId | null | undefined,
  title?: string | null,
  { restore = false } = {},
): OpenBook[] {
  const books = listOpenBooks();
  if (id == null || id === '') return books;
  // A list that gets shorter without this id held it already, so its title and time stay too.
  if (restore && without(books, id).length < books.length) return books;
  const book = { id, title: title || String(id), at: Date.now() };
  // Removing the old entry first keeps a book from standing twice. With 12 listed, a new one
  // pushes out the last.
  return openBooks.update((now) => [book, ...without(now, id)].slice(0, MOST_BOOKS));
}

export function closeOpenBook(id: BookId): OpenBook[] {
  return openBooks.update((books) => without(books, id));
}

function without(books: OpenBook[], id: BookId): OpenBook[] {
  // Ids compare as strings, so 7 and '7' are one book.
  return books.filter((book) => String(book.id) !== String(id));
}
