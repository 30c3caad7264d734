import type { BookId } from '@core/books/types';
import type { LibraryBacklinkIndex } from '@/store/noteText/libraryBacklinks';
import { type LinkableBook, matchLibraryLink } from '@/store/noteText/noteLinks';

/** A link names a book by its id, by a part of its title, or by leading to it among the books. */
export function notesLinkingTo(
  index: LibraryBacklinkIndex,
  book: { id: BookId; title?: string },
  books: readonly LinkableBook[],
) {
  const id = String(book.id).toLowerCase();
  const namesBook = (link: string) =>
    link === id ||
    (link !== '' && book.title?.toLowerCase().includes(link)) ||
    String(matchLibraryLink(link, books)?.id) === id;
  const notes = Object.entries(index).flatMap(([link, found]) => (namesBook(link) ? found : []));
  return notes.filter((note, i) => notes.findIndex((it) => it.notePath === note.notePath) === i);
}
