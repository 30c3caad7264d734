/** The content file with the list of `CatalogBook` records, in the order of the shelves. */
export const CATALOG_PATH = '/data/library-catalog.json';

export const BOOK_FOLDER = '/xml-v3/';

export interface CatalogBook {
  id: number;
  title: string;
  shortTitle?: string;
  /** A periodical names its editor here. */
  author: string;
  year: number;
  volume?: number;
  place?: string;
  publisher?: string;
  editors?: string;
  /** Publisher, place and year, separated by ", ". */
  reprint?: string;
  editionNote?: string;
  categories: string[];
  modules: string[];
  description: string;
  /** `bookPath` of its slug. */
  xmlUrl?: string;
  featured: boolean;

  // Older records name their text in one of these ways
  xmlPathV3?: string;
  textFile?: string;
  jsonPath?: string;
}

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
