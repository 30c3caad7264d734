/** The library in figures, as a module for scripts beside the host. The page has its own catalogue. */
import type { CatalogBook } from '@contract/libraryCatalog';
import { slugOfBookPath } from '@core/books/catalog';
import { DEFAULT_COLLECTIONS, guessCollection } from '@core/books/collections';
import type { Chapter } from './searchDatabase';

/**
 * The sections counted here are the chapters that are indexed, so advertisements are missing from
 * them and from the words. The Bible references are counted in the raw XML of the whole file.
 */
export interface HostCatalogRecord {
  id: string;
  file: string;
  title: string;
  author: string;
  year?: number;
  category: string;
  tags: string[];
  totalWords: number;
  sections: number;
  bibleReferences: number;
  icon: string;
  coverColor: string;
}

const GENERAL = { icon: '📄', color: '#555555' };

export function hostCatalogRecord(
  book: CatalogBook,
  xml: string,
  chapters: Chapter[],
): HostCatalogRecord {
  const id = slugOfBookPath(book.xmlUrl) ?? String(book.id);
  // The first category is the main one and the rest become tags; a book with none is "General" and
  // has no tags.
  const [category = 'General', ...tags] = book.categories;
  const guess = guessCollection(book);
  // A guess of "uncategorized", or one that is not among the default collections, finds nothing
  // here and falls back to GENERAL.
  const collection = DEFAULT_COLLECTIONS.find(({ id }) => id === guess && id !== 'uncategorized');
  const { icon, color } = collection ?? GENERAL;
  return {
    id,
    file: `${id}.json`,
    title: book.title,
    author: book.author,
    year: book.year,
    category,
    tags,
    totalWords: chapters.reduce((sum, { text }) => sum + (text.match(/\S+/g)?.length ?? 0), 0),
    sections: chapters.length,
    bibleReferences: xml.match(/<scripture\s/g)?.length ?? 0,
    // One collection has a letter for its icon.
    icon: /\p{L}/u.test(icon) ? '🔤' : icon,
    coverColor: color,
  };
}

/**
 * The categories are worked out when the module is loaded, so they follow from the records.
 */
export function hostCatalogModule(records: HostCatalogRecord[]): string {
  return [
    `export const LIBRARY_CATALOG = ${JSON.stringify(records, null, 2)};`,
    'export const CATEGORIES = [...new Set(LIBRARY_CATALOG.map((book) => book.category))].sort();',
    'export default LIBRARY_CATALOG;\n',
  ].join('\n');
}
