/** Queries that go through whole books, for words that the paragraph index does not have. */
import { bookPath } from '@core/books/catalog';
import { findBooksForQuery } from '@/shared/search/corpusIndex/corpusTermIndex';
import { failedTo } from '@/utils/errorReports';
import { askReader } from './askReader';
import { byYear, findBook, isInScope, type Scope, type ThreadsBookInfo } from './catalogView';
import { type BookCount, countByDecade } from './decades';
import type { ThreadsPassage } from './passage';
import { type CoOccurrenceResult, passageFields } from './passageQueries';

const SHOWN_OF_A_BOOK = 12;

export interface WordPassageResult {
  word?: string;
  passages: ThreadsPassage[];
  scanned: number;
  candidates: number;
  truncated?: boolean;
}

/**
 * The term index names the books of each word. Only books that have both are read, and there a
 * paragraph counts when its text contains each word, even inside a longer one: "art" is found in
 * "heart".
 */
export async function coOccurrence(
  a: string,
  b: string,
  scope?: Scope,
  { maxBooks = 120 }: { maxBooks?: number } = {},
): Promise<CoOccurrenceResult | undefined> {
  const words = [a, b].map((word) => word.toLowerCase().trim());
  if (!words.every(Boolean)) return undefined;
  const [withA = [], withB = []] = await Promise.all(words.map((word) => booksWith(word, scope)));
  const idsOfB = new Set(withB.map(({ info }) => info.catalogId));
  const both = withA.map(({ info }) => info).filter(({ catalogId }) => idsOfB.has(catalogId));
  // The earliest books are kept when there are too many. A limit of 0 means 120.
  const scanned = both.sort(byYear).slice(0, maxBooks || 120);

  const passages: ThreadsPassage[] = [];
  const counts: BookCount[] = [];
  for (const info of scanned) {
    const found = await paragraphsWith(words, info);
    // The count takes in each paragraph found, though at most 12 of a book are shown.
    if (found.length > 0) counts.push({ info, count: found.length });
    passages.push(...found.slice(0, SHOWN_OF_A_BOOK));
  }
  // No scope is given here, because booksWith has already left out the books beyond it.
  const { series, total, undated } = countByDecade(counts, null);
  return {
    a,
    b,
    candidates: both.length,
    scanned: scanned.length,
    truncated: both.length > scanned.length,
    total,
    undated,
    passages,
    series,
  };
}

export async function wordPassages(
  typed: string,
  scope?: Scope,
  { maxBooks = 60, perBook = 8 }: { maxBooks?: number; perBook?: number } = {},
): Promise<WordPassageResult> {
  const word = typed.toLowerCase().trim();
  if (!word) return { passages: [], scanned: 0, candidates: 0 };
  // The cut below thus keeps the books that have the word most often.
  const found = (await booksWith(word, scope)).sort((a, b) => b.count - a.count);
  const scanned = found.slice(0, maxBooks || 60);
  const passages: ThreadsPassage[] = [];
  for (const { info } of scanned)
    passages.push(...(await paragraphsWith([word], info)).slice(0, perBook || 8));
  // `truncated` tells of books left unread, not of paragraphs dropped by `perBook`.
  const [candidates, read] = [found.length, scanned.length];
  return { word: typed, passages, scanned: read, candidates, truncated: candidates > read };
}

async function booksWith(word: string, scope: Scope): Promise<BookCount[]> {
  // No answer from the index counts as no books, and books that the catalogue lacks are skipped.
  return ((await findBooksForQuery(word)) ?? []).flatMap(({ bookId, occurrences: count }) => {
    const info = findBook(bookId);
    return info && isInScope(info, scope) ? [{ info, count }] : [];
  });
}

async function paragraphsWith(words: string[], info: ThreadsBookInfo): Promise<ThreadsPassage[]> {
  if (!info.slug) return [];
  // A book that cannot be read gives no texts, but still counts as scanned.
  const texts = await askReader('textsWith', bookPath(info.slug), words).catch(
    failedTo('search a book', []),
  );
  return texts.map((text) => ({ ...passageFields(info), text }));
}
