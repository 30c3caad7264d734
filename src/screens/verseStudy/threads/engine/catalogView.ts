import { bookFileOf } from '@core/books/catalog';
import { oncePer } from '@core/oncePer';
import { type CatalogBook, libraryCatalog } from '@/shared/library/catalog';

export interface ThreadsBookInfo {
  catalogId: number;
  slug: string | null;
  title: string;
  author: string;
  /** Null for an undated book. */
  year: number | null;
  categories: string[];
}

/** An empty list, and a year of null, let every book through. */
export interface ThreadsScope {
  categories: string[];
  authors: string[];
  from: number | null;
  to: number | null;
}

export type Scope = ThreadsScope | null | undefined;

interface CatalogView {
  /** Under the catalogue id and under the slug, since the indexes name books by either. */
  byId: Map<string, ThreadsBookInfo>;
  /** How many dated books the whole library has of each decade. */
  corpusPerDecade: Record<number, number>;
}

export const decadeOf = (year: number): number => Math.floor(year / 10) * 10;

const viewOf = oncePer((books: readonly CatalogBook[]): CatalogView => {
  const view: CatalogView = { byId: new Map(), corpusPerDecade: {} };
  for (const book of books) {
    const info = infoOf(book);
    if (book.id != null) view.byId.set(String(book.id), info);
    if (info.slug) view.byId.set(info.slug, info);
    if (info.year === null) continue;
    const decade = decadeOf(info.year);
    view.corpusPerDecade[decade] = (view.corpusPerDecade[decade] ?? 0) + 1;
  }
  return view;
});

function infoOf(book: CatalogBook): ThreadsBookInfo {
  const year = Number.parseInt(String(book.year), 10);
  return {
    catalogId: book.id,
    slug: /([^/]+)\.xml$/i.exec(bookFileOf(book) ?? '')?.[1] ?? null,
    title: book.title,
    author: book.author ?? '',
    year: year > 0 ? year : null,
    categories: book.categories ?? [],
  };
}

/** Of the catalogue as it stands, so await its load first. */
export function catalogView(): CatalogView {
  return viewOf(libraryCatalog);
}

export function findBook(id: string | number): ThreadsBookInfo | undefined {
  return catalogView().byId.get(String(id));
}

/** A bound on the year leaves out undated books. */
export function isInScope(book: ThreadsBookInfo, scope: Scope): boolean {
  if (!scope) return true;
  const { categories, authors, from, to } = scope;
  return (
    (categories.length === 0 || book.categories.some((name) => categories.includes(name))) &&
    (authors.length === 0 || authors.includes(book.author)) &&
    (from === null || (book.year !== null && book.year >= from)) &&
    (to === null || (book.year !== null && book.year <= to))
  );
}

/** The earliest first, and undated books last. */
export function byYear(a: { year: number | null }, b: { year: number | null }): number {
  return (a.year ?? Infinity) - (b.year ?? Infinity) || 0;
}

export function categories(): { category: string; books: number }[] {
  const names = libraryCatalog.flatMap((book) => book.categories ?? []);
  return countNames(names).map(([category, books]) => ({ category, books }));
}

export function authors(least = 1): { author: string; books: number }[] {
  const names = libraryCatalog.map(({ author }) => author?.trim() ?? '');
  return countNames(names.filter((name) => name && name !== 'Unknown'))
    .filter(([, books]) => books >= least)
    .map(([author, books]) => ({ author, books }));
}

function countNames(names: string[]): [name: string, count: number][] {
  const counts = new Map<string, number>();
  for (const name of names) counts.set(name, (counts.get(name) ?? 0) + 1);
  return [...counts].sort(([a], [b]) => (a < b ? -1 : 1));
}
