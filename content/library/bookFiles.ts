import { CATALOG_FILE, type CatalogBook } from '@contract/libraryCatalog';
import { slugOfBookPath } from '@core/books/catalog';
import type { PageMap } from '@core/books/text/printedPages';
import type { Folder } from '../step';

export interface BookFile {
  book: CatalogBook;
  slug: string;
  file: Buffer;
  /** The numbers of its paragraphs that are advertisements: the reader hides them. */
  ads: ReadonlySet<number>;
  pageMap: PageMap | null;
}

/** The books that the library's step has written. One after the other, for together they fill half a gigabyte. */
export function* readBookFiles(library: Folder): Generator<BookFile> {
  const files = new Set(library.list().map((path) => `/${path}`));
  const readIfThere = (path: string) => (files.has(path) ? JSON.parse(library.text(path)) : null);
  for (const book of readIfThere(CATALOG_FILE) as CatalogBook[]) {
    const slug = slugOfBookPath(book.xmlUrl) as string;
    const ads = new Set<number>(readIfThere(`/data/ads/${slug}.json`)?.hide);
    const pageMap = readIfThere(`/data/pageMaps/${slug}.json`);
    yield { book, slug, file: library.bytes(book.xmlUrl), ads, pageMap };
  }
}
