import { catalogView, decadeOf, isInScope, type Scope, type ThreadsBookInfo } from './catalogView';

export interface DecadeBook {
  bookId: number;
  slug: string | null;
  title: string;
  year: number | null;
  author: string;
  count: number;
  /** How much the book treats of a word, for its length. */
  density?: number;
}

export interface DecadeCount {
  decade: number;
  count: number;
  /** The books that the whole library has of the decade. */
  corpusBooks: number;
  /** Null where `corpusBooks` is 0. */
  perBook: number | null;
  /** The highest count first. */
  books: DecadeBook[];
}

/** What a query counted in one book. */
export interface BookCount {
  info: ThreadsBookInfo;
  count: number;
  title?: string;
  density?: number;
}

export const roundToTwo = (number: number): number => Math.round(number * 100) / 100;

const sumOf = (counts: { count: number }[]): number =>
  counts.reduce((sum, { count }) => sum + count, 0);

/** The decades in order, and what falls in none. */
export function countByDecade(counts: BookCount[], scope: Scope) {
  const inScope = counts.filter(({ info }) => isInScope(info, scope));
  const byDecade = new Map<number, DecadeBook[]>();
  let undated = 0;
  for (const { info, count, title = info.title, density } of inScope) {
    const { catalogId, slug, year, author } = info;
    if (year === null) {
      undated += count;
      continue;
    }
    const decade = decadeOf(year);
    const books = byDecade.get(decade) ?? [];
    byDecade.set(decade, books);
    const book = { bookId: catalogId, slug, title, year, author, count };
    books.push(density === undefined ? book : { ...book, density });
  }
  const series = [...byDecade]
    .sort(([a], [b]) => a - b)
    .map(([decade, books]) => decadeCount(decade, books));
  return { series, total: sumOf(series), undated, outOfScope: sumOf(counts) - sumOf(inScope) };
}

function decadeCount(decade: number, books: DecadeBook[]): DecadeCount {
  const count = sumOf(books);
  const corpusBooks = catalogView().corpusPerDecade[decade] ?? 0;
  return {
    decade,
    count,
    corpusBooks,
    perBook: corpusBooks > 0 ? roundToTwo(count / corpusBooks) : null,
    books: books.sort((a, b) => b.count - a.count),
  };
}
