/*
 * Turns the catalog into the books a shelf shows: those of the collection, then those that match
 * the search, then sorted. Filter and counts both ask collectionOf where a book belongs, so
 * without a search the count of a collection equals the books it shows.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { bookShortTitle } from '@core/books/catalog';
import { ALL_BOOKS } from '@core/books/collections';
import { MONTH_NAMES } from '@core/calendar';
import { foldForSearch } from '@core/text/foldForSearch';
import { sortKey } from '@core/text/sortKey';
import { type Assignments, collectionOf } from './collections';

type Compare = (a: CatalogBook, b: CatalogBook) => number;

/**
 * With numeric, "Baptism 9" stands before "Baptism 10".
 */
const collator = new Intl.Collator(undefined, { numeric: true });
/** "The Christian Foundation, April 1880": issues stand in the order of the year. */
const ISSUE = new RegExp(`, (${MONTH_NAMES.join('|')}) (\\d{4})$`);
/**
 * Turns ", April 1880" into " 1880 3", with the months listed from January, so the year decides
 * first and the month after it.
 */
const monthInNumbers = (_issue: string, month: string, year: string) =>
  ` ${year} ${MONTH_NAMES.indexOf(month)}`;
/** By the title on the cover; "The Stromata" stands under S. */
export const byTitle: Compare = (a, b) => collator.compare(sortTitle(a), sortTitle(b));
const sortTitle = (book: CatalogBook) =>
  sortKey(bookShortTitle(book).replace(ISSUE, monthInNumbers));
/**
 * A book without a year counts as 0. Equal years give 0, and the stable sort then keeps the
 * catalog order.
 */
const byYear: Compare = (a, b) => (a.year || 0) - (b.year || 0);

export const SORTS = {
  'alpha-az': { label: 'A→Z', compare: byTitle },
  'alpha-za': { label: 'Z→A', compare: (a, b) => byTitle(b, a) },
  'date-new': { label: 'Newest', compare: (a, b) => byYear(b, a) },
  'date-old': { label: 'Oldest', compare: byYear },
} satisfies Record<string, { label: string; compare: Compare }>;

type SortKey = keyof typeof SORTS;

export interface ShelfFilter {
  collectionId: string;
  search: string;
  sort: SortKey;
}

export function shownBooks(
  catalog: readonly CatalogBook[],
  assignments: Assignments,
  { collectionId, search, sort }: ShelfFilter,
): CatalogBook[] {
  // An empty search gives one empty word, which is in every text, so it hides nothing. " 1850
  // SERMONS" asks for both words, in any order and from any field.
  const words = search.split(/\s+/).map(foldForSearch);
  // filter returns a new array, so sorting in place leaves the catalog's own order alone.
  return catalog
    .filter((it) => collectionId === ALL_BOOKS || collectionOf(it, assignments) === collectionId)
    .filter((book) => words.every((word) => haystackOf(book).includes(word)))
    .sort(SORTS[sort].compare);
}

function haystackOf(book: CatalogBook): string {
  const { author, description, category, categories, keywords, year } = book;
  // flat takes single values and lists alike, and join turns a missing field into empty text.
  const words = [author, description, category, categories, keywords, year].flat();
  return foldForSearch([titlesOf(book), ...words].join(' '));
}

/** On its title page and on its cover. */
function titlesOf({ title, shortTitle = '' }: CatalogBook): string {
  return `${title} ${shortTitle}`;
}

/**
 * Unlike the search, this wants the typed text as one unbroken run, not word by word.
 */
export function hasTitle(book: CatalogBook, typed: string): boolean {
  return foldForSearch(titlesOf(book)).includes(foldForSearch(typed));
}

export function countByCollection(catalog: readonly CatalogBook[], assignments: Assignments) {
  const counts = new Map<string, number>();
  for (const book of catalog) {
    const id = collectionOf(book, assignments);
    counts.set(id, (counts.get(id) ?? 0) + 1);
  }
  // A collection without books has no entry, so readers need a fallback of 0.
  return counts.set(ALL_BOOKS, catalog.length);
}

export function countLabel(count: number, search: string): string {
  return `${search ? `"${search}": ` : ''}${count} ${count === 1 ? 'book' : 'books'}`;
}
