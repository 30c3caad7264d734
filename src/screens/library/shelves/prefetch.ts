/*
 * Entering a book restarts a 150 ms timer; when it runs out, the book becomes the wanted one and
 * is loaded unless another load is running. The end of a load looks for a wanted book again, so
 * the latest one asked for meanwhile gets its turn.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { bookFileOf } from '@core/books/catalog';
import { loadBookFromXML } from '@/shared/library/xmlLoader';
import { failedTo } from '@/utils/errorReports';

const REST_MS = 150;

export type Prefetcher = ReturnType<typeof createPrefetcher>;

/** Loads the book on which the pointer or the focus has come to rest, one book at a time. */
export function createPrefetcher() {
  // Only books that did load are added, so a failed one is tried again when next entered.
  const fetched = new Set<CatalogBook>();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let wanted: CatalogBook | undefined;
  let isLoading = false;

  async function loadWanted(): Promise<void> {
    const book = wanted;
    if (isLoading || !book || fetched.has(book) || !bookFileOf(book)) return;
    // Emptied before the wait, so that whatever is found here afterwards was asked for during the
    // load.
    wanted = undefined;
    isLoading = true;
    if (
      await loadBookFromXML(book.id, bookFileOf(book)).catch(failedTo('load the book ahead', null))
    )
      fetched.add(book);
    isLoading = false;
    loadWanted();
  }

  function leave(): void {
    clearTimeout(timer);
    wanted = undefined;
  }

  return {
    leave,
    enter(book: CatalogBook): void {
      leave();
      timer = setTimeout(() => {
        wanted = book;
        loadWanted();
      }, REST_MS);
    },
  };
}
