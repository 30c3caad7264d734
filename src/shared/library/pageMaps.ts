/*
 * Loads the printed pages of a book by its slug, and counts a file without `byParagraph` as no
 * page map at all.
 */
import { safeFilePath } from '@core/books/fileNames';
import type { PageMap } from '@core/books/text/printedPages';
import type { BookId } from '@core/books/types';
import { contentLoader } from '@/store/contentLoader';

const { find: loadFile } = contentLoader({
  read: (file: PageMap) => (file.byParagraph ? file : null),
});

/** Null for a book without printed pages. */
export function loadPageMap(slug?: BookId | null): Promise<PageMap | null> {
  return loadFile(safeFilePath('/data/pageMaps/', slug, '.json'));
}
