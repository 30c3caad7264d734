import type { CatalogBook } from '@contract/libraryCatalog';

const BOOK_FOLDER = '/xml-v3/';

export function bookPath(slug: string): string {
  return `${BOOK_FOLDER}${slug}.xml`;
}

/** Null for any path but that of a file directly in the book folder. */
export function slugOfBookPath(path = ''): string | null {
  return /\/xml-v3\/([^/]+)\.xml$/.exec(path)?.[1] ?? null;
}

export function bookFileOf(book: Partial<CatalogBook>): string | undefined {
  return book.xmlUrl || book.xmlPathV3;
}

export function bookShortTitle(book?: Partial<CatalogBook> | null): string {
  return book?.shortTitle || book?.title || '';
}
