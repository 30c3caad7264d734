import type { BookId } from '@core/books/types';
import type { LibraryBacklinkIndex } from '@/store/noteText/libraryBacklinks';

/** A link names a book by its id or by a part of its title. */
export function notesLinkingTo(index: LibraryBacklinkIndex, bookId: BookId, title = '') {
  const namesBook = (link: string) =>
    link === String(bookId).toLowerCase() || (link !== '' && title.toLowerCase().includes(link));
  const notes = Object.entries(index).flatMap(([link, found]) => (namesBook(link) ? found : []));
  return notes.filter((note, i) => notes.findIndex((it) => it.notePath === note.notePath) === i);
}
