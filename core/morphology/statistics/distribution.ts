import { groupBy } from '../../groupBy';
import type { MorphCorpus } from '../corpus/indexCorpus';
import type { WordOption } from '../words/wordOptions';
import { bookName, bookOf, oncePerCorpus, wordOccurrences } from './occurrences';
import { NT_WRITER_GROUPS } from './writerGroups';

export interface WordDistribution {
  /** The books follow each other as they were written. */
  ordered: boolean;
  books: BookUse[];
}

interface Use {
  count: number;
  occ: number[];
  /** How many words the books have in all. */
  words: number;
  perTenThousand: number;
}

export interface BookUse extends Use {
  /** Its index in the corpus. */
  b: number;
  book: string;
  /** When it was written; empty when that isn't known. */
  date: string;
}

export interface WriterUse extends Use {
  writer: string;
  /** The first book, and when it was written. */
  first: string;
  date: string;
  /** The earliest first. */
  books: string[];
}

/** A book as the list of the writings dates it: { title: 'James Written', year: '~AD 45-48' }. */
interface DatedWriting {
  title: string;
  year: string;
}

/** Book by book, also those without the word: as they were written, if their dates are given. */
export function distributionOf(
  corpus: MorphCorpus,
  option: WordOption,
  writings: readonly DatedWriting[] | null,
): WordDistribution {
  const uses = groupBy(wordOccurrences(corpus, option), (word) => bookOf(corpus, word));
  const sizes = wordsOfBooks(corpus);
  const describe = (b: number, date: string): BookUse => {
    const occ = uses.get(b) ?? [];
    return { b, book: bookName(corpus, b), date, ...countUse(occ, sizes[b] ?? 0) };
  };

  if (corpus.hebrew || !writings)
    return { ordered: false, books: corpus.books.map((_, b) => describe(b, '')) };

  const books = writings.flatMap(({ title, year }) => {
    const name = title.replace(/\s+Written$/, '');
    const b = corpus.books.findIndex((book) => book.name === name);
    return b < 0 ? [] : describe(b, year);
  });
  return { ordered: books.length === corpus.books.length, books };
}

/** In the order in which they first wrote; null when the books are in no such order. */
export function writersOf({ ordered, books }: WordDistribution): WriterUse[] | null {
  if (!ordered) return null;
  const writers = NT_WRITER_GROUPS.flatMap((group) => {
    const own = books.filter(({ b }) => group.books.includes(b));
    const [first] = own;
    if (!first) return [];
    const size = own.reduce((sum, { words }) => sum + words, 0);
    const row = {
      writer: group.name,
      first: first.book,
      date: first.date,
      books: own.map(({ book }) => book),
      ...countUse(
        own.flatMap(({ occ }) => occ),
        size,
      ),
    };
    return { at: books.indexOf(first), row };
  });
  return writers.sort((a, b) => a.at - b.at).map(({ row }) => row);
}

function countUse(occ: number[], words: number): Use {
  const count = occ.length;
  return { count, occ, words, perTenThousand: words > 0 ? (10_000 * count) / words : 0 };
}

const wordsOfBooks = oncePerCorpus(({ books, verses }) => {
  const sizes = books.map(() => 0);
  for (const [book, , , , count] of verses) sizes[book] = (sizes[book] ?? 0) + count;
  return sizes;
});
