/*
 * Sorts catalogue books onto the shelves that the library panel offers as chips. The table gives
 * the categories of each shelf, and isOnShelf tests a book against it. A book with several
 * categories may stand on more than one shelf.
 */
import type { CatalogBook } from '@contract/libraryCatalog';

/**
 * Names are compared exactly, so each spelling in the catalogue needs its own entry, as with
 * `Commentary` and `Commentaries`.
 */
interface Shelf {
  key: string;
  label: string;
  /** Of the catalogue, as they are written there. */
  categories: readonly string[];
}

/** In the order of their chips. */
export const LIBRARY_SHELVES: readonly Shelf[] = [
  { key: 'all', label: 'All books', categories: [] },
  { key: 'commentaries', label: 'Commentaries', categories: ['Commentary', 'Commentaries'] },
  { key: 'periodicals', label: 'Periodicals', categories: ['Periodicals', 'Periodical'] },
  { key: 'sermons', label: 'Sermons', categories: ['Sermons', 'Lectures'] },
  {
    key: 'theology',
    label: 'Theology',
    categories: [
      'Theology',
      'Doctrine',
      'Doctrinal Studies',
      'Systematic Theology',
      'Christology',
      'Ecclesiology',
      'Holy Spirit',
      'Eschatology',
      'Apologetics',
      'Reformed & Patristic',
    ],
  },
  {
    key: 'biblestudy',
    label: 'Bible study',
    categories: ['Bible Study', 'Biblical Studies', 'Hermeneutics', 'Language & Exegesis'],
  },
  { key: 'biography', label: 'Biography', categories: ['Biography'] },
  {
    key: 'history',
    label: 'History',
    categories: [
      'Church History',
      'Restoration History',
      'Restoration Movement',
      'Historical Documents',
      'Historical Studies',
      'Bible History',
    ],
  },
];

/**
 * `all` takes every book, even one without categories, which is why its own list can be empty.
 * Elsewhere one shared category is enough: a book under `Lectures` is on `sermons`. An unknown key
 * finds no shelf and so holds no book.
 */
export function isOnShelf(book: Pick<CatalogBook, 'categories'>, shelfKey: string): boolean {
  const shelf = LIBRARY_SHELVES.find(({ key }) => key === shelfKey);
  return shelfKey === 'all' || !!book.categories?.some((name) => shelf?.categories.includes(name));
}
