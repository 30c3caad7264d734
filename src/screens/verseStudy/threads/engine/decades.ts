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
  const undatedBooks: DecadeBook[] = [];
  for (const { info, count, title = info.title, density } of inScope) {
    const { catalogId, slug, year, author } = info;
    const book = { bookId: catalogId, slug, title, year, author, count };
    const decade = year === null ? null : decadeOf(year);
    const books = decade === null ? undatedBooks : (byDecade.get(decade) ?? []);
    if (decade !== null) byDecade.set(decade, books);
    books.push(density === undefined ? book : { ...book, density });
  }
  const undated = sumOf(undatedBooks);
  const series = [...byDecade]
    .sort(([a], [b]) => a - b)
    .map(([decade, books]) => decadeCount(decade, books));
  const outOfScope = sumOf(counts) - sumOf(inScope);
  return { series, total: sumOf(series), undated, undatedBooks, outOfScope };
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
