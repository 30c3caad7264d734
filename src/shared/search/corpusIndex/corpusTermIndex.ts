/** Which books of the library treat a query's words most, as a share of each book's text. */
import { CORPUS_TERM_FILE, type CorpusTermIndex } from '@contract/corpusIndexes';
import { oncePer } from '@core/oncePer';
import type { CorrectedQuery } from '@core/search/correctWords';
import { stemTerm, termStems } from '@core/search/termStem';
import { sameSpelling } from '@core/search/wordFamily';
import { bookTitleForSlug, loadLibraryCatalog } from '@/shared/library/catalog';
import { contentFile } from '@/store/contentLoader';
import { correctQuery } from '../bible/readQuestion';

export interface TermBookHit {
  /** The book's slug. */
  bookId: string;
  bookTitle: string;
  score: number;
  occurrences: number;
  /** Stems, in the order of the query. */
  matchedTerms: string[];
  /** The share of the query's stems that the book has. */
  coverage: number;
}

/** What all spellings of a word begin with. */
const COMMON_START = 2;
/** "Hezekia" stands in two. */
const FEWEST_BOOKS = 12;

const file = contentFile<CorpusTermIndex>(CORPUS_TERM_FILE, { as: 'lines' });

async function load(): Promise<CorpusTermIndex | null> {
  try {
    return await file.load();
  } catch (error) {
    console.warn('[corpusTermIndex] unavailable:', (error as Error).message);
    return null;
  }
}

/** For a screen that tells a failure (null) from words that no book has. */
export async function findBooksForQuery(query: string, limit = 0): Promise<TermBookHit[] | null> {
  const stems = termStems(query);
  if (stems.length === 0) return [];
  const [terms] = await Promise.all([load(), loadLibraryCatalog()]);
  if (!terms?.index) return null;

  const hits = new Map<number, TermBookHit>();
  for (const stem of stems) {
    const counts = countsOf(terms, stem);
    const idf = Math.log(1 + countBooks(terms) / (terms.df?.[stem] || counts.size || 1));
    for (const [book, count] of counts) {
      const hit = hits.get(book) ?? emptyHit(terms, book);
      hits.set(book, hit);
      const length = terms.bookTokens[book] ?? 0;
      hit.score += (length > 0 ? (count / length) * 10_000 : count) * idf;
      hit.occurrences += count;
      hit.matchedTerms.push(stem);
    }
  }
  for (const hit of hits.values()) hit.coverage = new Set(hit.matchedTerms).size / stems.length;
  const ranked = [...hits]
    .sort(([a, one], [b, other]) => {
      return other.coverage - one.coverage || other.score - one.score || a - b;
    })
    .map(([, hit]) => hit);
  return limit > 0 ? ranked.slice(0, limit) : ranked;
}

/** By book, how often it has the word, however it spells it: "savior", "saviour". */
function countsOf(terms: CorpusTermIndex, stem: string): Map<number, number> {
  const spelling = sameSpelling(stem);
  const start = stem.slice(0, COMMON_START);
  const counts = new Map<number, number>();
  for (const other of stemsOf(terms)) {
    if (!other.startsWith(start) || (other !== stem && sameSpelling(other) !== spelling)) continue;
    for (const [book, count] of terms.index[other] ?? [])
      counts.set(book, (counts.get(book) ?? 0) + count);
  }
  return counts;
}

const stemsOf = oncePer(({ index }: CorpusTermIndex) => Object.keys(index));

/** The query in the words that the library's books have. */
export async function correctBookQuery(query: string): Promise<CorrectedQuery> {
  const terms = await load();
  return correctQuery(query, (word) => {
    const books = terms?.index ? countsOf(terms, stemTerm(word)).size : 0;
    return books >= FEWEST_BOOKS ? books : 0;
  });
}

function countBooks({ totalBooks, books }: CorpusTermIndex): number {
  return totalBooks || books.length || 1;
}

function emptyHit({ books }: CorpusTermIndex, book: number): TermBookHit {
  const { id = '', title = '' } = books[book] ?? {};
  const bookTitle = bookTitleForSlug(id) ?? title;
  return { bookId: id, bookTitle, score: 0, occurrences: 0, matchedTerms: [], coverage: 0 };
}

export async function booksForQuery(query: string, limit?: number | null): Promise<TermBookHit[]> {
  const { text } = await correctBookQuery(query);
  return (await findBooksForQuery(text, limit ?? 0)) ?? [];
}

async function stats() {
  const terms = await load();
  if (!terms) return null;
  const { generated, files, vocabulary, tokens } = terms;
  return { generated, books: files, vocabulary, tokens };
}

export const corpusTermIndex = {
  load,
  isLoaded: () => file.loaded() !== undefined,
  stem: stemTerm,
  booksForQuery,
  stats,
};
