/*
 * Counts a word or phrase by decade across the library, alone or beside a second one. The
 * occurrences of each book become a count and a density, countByDecade sorts these into decades
 * within the scope, and the totals are then reshaped for the caller. A comparison runs that path
 * twice, one word after the other, and joins both series by decade.
 */
import { libraryCatalog } from '@/shared/library/catalog';
import type { Scope, ThreadsScope } from './catalogView';
import { countByDecade, type DecadeBook, type DecadeCount, roundToTwo } from './decades';
import { findOccurrences, isTooShort } from './occurrences';

export interface DecadeEntry extends DecadeCount {
  density: number;
  topBook: { title: string; count: number } | null;
}

export interface DecadeResult {
  /** As it was asked. */
  word: string;
  scope: ThreadsScope | null;
  total: number;
  /** Those that the total was counted in. */
  books: number;
  undated: number;
  undatedBooks: DecadeBook[];
  outOfScope: number;
  tooShort: boolean;
  series: DecadeEntry[];
  /** Some of the data could not be loaded: what is counted is too little. */
  isIncomplete?: true;
}

export interface CompareResult {
  decades: number[];
  a: DecadeResult;
  b: DecadeResult;
  rows: CompareRow[];
}

export interface CompareRow {
  decade: number;
  a: number;
  b: number;
  aPerBook: number;
  bPerBook: number;
  corpusBooks: number;
}

/** How often the library's books have the word or the phrase. */
export async function wordByDecade(word: string, scope?: Scope): Promise<DecadeResult> {
  const found = await findOccurrences(word);
  // A word that few books have weighs more.
  const rarity = Math.log(1 + libraryCatalog.length / found.length);
  // With 4 places in a length of 20,000, and 100 of 300 books having the word, this is 2 * ln(4),
  // about 2.77. When nothing is found the rarity divides by zero, but no book is left here to use
  // it.
  const counts = found.map(({ info, places, length }) => {
    return { info, count: places.length, density: (places.length / length) * 10_000 * rarity };
  });
  const { series, ...sums } = countByDecade(counts, scope);
  return {
    word,
    scope: scope ?? null,
    ...sums,
    books: series.reduce((sum, { books }) => sum + books.length, 0),
    tooShort: isTooShort(word),
    series: series.map((entry) => {
      // The decade's density is the mean over its listed books, so a long book weighs no more than
      // a short one.
      const density = entry.books.reduce((sum, book) => sum + (book.density ?? 0), 0);
      return withDensity(entry, density / entry.books.length);
    }),
  };
}

export function withDensity(entry: DecadeCount, density: number): DecadeEntry {
  // Nothing is sorted here: the top book is whichever the entry lists first.
  const [first] = entry.books;
  const topBook = first ? { title: first.title, count: first.count } : null;
  return { ...entry, density: roundToTwo(density), topBook };
}

export async function compareWords(
  wordA: string,
  wordB: string,
  scope?: Scope,
): Promise<CompareResult> {
  const a = await wordByDecade(wordA, scope);
  const b = await wordByDecade(wordB, scope);
  const decades = [...new Set([...a.series, ...b.series].map(({ decade }) => decade))];
  decades.sort((one, other) => one - other);
  const rows = decades.map((decade) => {
    // With a in 1850 and b in 1850 and 1860, the 1860 row has 0 for a and takes corpusBooks from
    // b.
    const [ofA, ofB] = [a, b].map(({ series }) => series.find((entry) => entry.decade === decade));
    return {
      decade,
      a: ofA?.count ?? 0,
      b: ofB?.count ?? 0,
      aPerBook: ofA?.perBook ?? 0,
      bPerBook: ofB?.perBook ?? 0,
      corpusBooks: (ofA ?? ofB)?.corpusBooks ?? 0,
    };
  });
  return { decades, a, b, rows };
}
