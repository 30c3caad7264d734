/*
 * Defines the parts of each corpus that a search can be limited to, and applies such a limit to a
 * finished result. A scope travels as a string: either the id of an entry in the table, or
 * "book:N" for a single book. scopeBooks turns that string into book indexes, restrictToBooks
 * filters a result by them, and scopeName gives the words for the same string. Null in place of a
 * list of books means that nothing is filtered out.
 */
import type { MorphCorpusId } from '@contract/morphology';
import type { MorphResult } from '@contract/morphologySearch';

interface CorpusScope {
  id: string;
  /** As it stands in a sentence. */
  name: string;
  /** As it stands on a button. */
  short: string;
  /** Indexes in the corpus; the whole corpus without them. */
  books?: number[];
  note?: string;
}

/**
 * Both ends are included, so range(5, 17) gives thirteen indexes, 5 to 17.
 */
const range = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, step) => first + step);

export const corpusScopes: Record<MorphCorpusId, CorpusScope[]> = {
  'greek-nt': [
    { id: 'all', name: 'the whole New Testament', short: 'Whole NT' },
    { id: 'gospels', name: 'the Gospels', short: 'Gospels', books: range(0, 3) },
    { id: 'acts', name: 'Acts', short: 'Acts', books: [4] },
    {
      id: 'paul',
      name: 'Paul’s letters',
      short: 'Paul’s letters',
      books: range(5, 17),
      note: 'Romans to Philemon',
    },
    {
      id: 'general',
      name: 'Hebrews and the general letters',
      short: 'Hebrews–Jude',
      books: range(18, 25),
    },
    { id: 'rev', name: 'Revelation', short: 'Revelation', books: [26] },
  ],
  'hebrew-ot': [
    { id: 'all', name: 'the whole Old Testament', short: 'Whole OT' },
    { id: 'torah', name: 'the Law (Genesis to Deuteronomy)', short: 'Law', books: range(0, 4) },
    {
      id: 'history',
      name: 'the histories (Joshua to Esther)',
      short: 'Histories',
      books: range(5, 16),
    },
    {
      id: 'poetry',
      name: 'the poetry and wisdom books',
      short: 'Poetry & wisdom',
      books: range(17, 21),
    },
    { id: 'prophets', name: 'the prophets', short: 'Prophets', books: range(22, 38) },
  ],
};

/**
 * The digits stay a string, so the first book, "book:0", gives "0", which is truthy and passes the
 * checks of the callers.
 */
const bookOfScope = (scope: string) => /^book:(\d+)$/.exec(scope)?.[1];

const findScope = (lang: MorphCorpusId, scope: string) =>
  corpusScopes[lang].find(({ id }) => id === scope);

/** Null for the whole corpus, which a scope of the other corpus stands for too. */
export function scopeBooks(lang: MorphCorpusId, scope: string | null | undefined): number[] | null {
  const book = bookOfScope(scope ?? '');
  return book ? [Number(book)] : (findScope(lang, scope ?? 'all')?.books ?? null);
}

export function scopeName(
  lang: MorphCorpusId,
  scope: string | null | undefined,
  corpus?: { books: { name: string }[] } | null,
): string {
  const book = bookOfScope(scope ?? '');
  // An index beyond the books, or a corpus that is not there yet, gives the general wording.
  if (book) return corpus?.books[Number(book)]?.name ?? 'one book';
  // An empty scope is named as the whole corpus too; an id that this corpus lacks gives an empty
  // name.
  return findScope(lang, scope || 'all')?.name ?? '';
}

export function restrictToBooks(result: MorphResult, books: number[] | null): MorphResult {
  if (!books) return result;
  const hits = result.hits.filter(({ book }) => books.includes(book));
  // The totals are computed again from the hits that are left, since those of the full result
  // would no longer fit them. A hit with two occurrences adds 2 to the total but 1 to the verses.
  return {
    ...result,
    total: hits.reduce((sum, { occurrences }) => sum + occurrences, 0),
    verses: hits.length,
    byBook: result.byBook.filter(({ book }) => books.includes(book)),
    hits,
  };
}
