import type { CatalogBook } from '@contract/libraryCatalog';
import { resolveBook } from '@/shared/library/catalog';
import { listOpenBooks } from '@/shared/library/openBooks';
import { getBookProgress } from '@/shared/library/readingProgress';

/** The book that each Library tab shows or was asked for, so that no two reopen the same. */
export const panelHolds = new Map<string, string>();

/** The open book that was last opened or read, of those that no tab holds. */
export function pickBookToReopen(): CatalogBook | undefined {
  const held = new Set(panelHolds.values());
  return listOpenBooks()
    .flatMap(({ id, at }) => {
      const book = resolveBook(id);
      const time = Math.max(at || 0, getBookProgress(id)?.timestamp || 0);
      return book && !held.has(String(book.id)) ? { book, time } : [];
    })
    .sort((a, b) => b.time - a.time)[0]?.book;
}
