import { bookCode, books } from '@core/bible/books';
import type { BibleBookData } from '@core/bible/text';
import { builtInBook } from './bibleFiles';

/**
 * The 66 books in their order, shared by all readers. `text.kjv` and `text.asv` (the very maps of
 * `asvText`) are there from the start and read at their first use; fetched versions join them.
 */
export const bibleBookModules: readonly BibleBookData[] = books.map((book) => ({
  bookId: book.id,
  name: book.abbrev,
  fullName: book.name,
  chapters: book.chapters,
  text: {
    get kjv() {
      return builtInBook('KJV', bookCode(book));
    },
    get asv() {
      return builtInBook('ASV', bookCode(book));
    },
  },
}));
