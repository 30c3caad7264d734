import { writersOf } from '@core/citations/model';
import { failedTo } from '@/utils/errorReports';
import { askReader } from './askReader';
import type { Scope, ThreadsBookInfo } from './catalogView';
import { countByDecade, type DecadeBook, type DecadeCount } from './decades';
import { type BookOccurrences, findOccurrences, isTooShort, joined, pathOf } from './occurrences';
import type { FoundParagraph } from './paragraphReader';
import type { ThreadsPassage } from './passage';

export interface CoOccurrenceResult {
  a: string;
  b: string;
  /** The books in scope that have both words. */
  candidates: number;
  /** Those of them whose passages were read. */
  scanned: number;
  truncated?: boolean;
  total: number;
  undated: number;
  undatedBooks?: DecadeBook[];
  passages: ThreadsPassage[];
  series: DecadeCount[];
}

export interface TermPassageResult {
  term: string;
  passages: ThreadsPassage[];
  books: number;
  scanned: number;
  tooShort?: true;
  notIndexed?: true;
}

interface PassageOptions<Result> {
  maxBooks?: number;
  perBook?: number;
  /** Called after each book that gave passages, with what there is so far. */
  onProgress?(result: Result): void;
  /** When it says so, no further book is read. */
  isOvertaken?(): boolean;
}

const MOST_BOOKS = 40;
const PER_BOOK = 6;

/** The paragraphs that have both words or phrases; undefined when one is too short to be counted. */
export async function coOccurrenceFast(
  a: string,
  b: string,
  scope?: Scope,
  options: PassageOptions<CoOccurrenceResult> = {},
): Promise<CoOccurrenceResult | undefined> {
  if (isTooShort(a) || isTooShort(b)) return undefined;
  const found = await findTogether([a, b], scope);
  const counts = found.map(({ info, places }) => ({ info, count: places.length }));
  const { series, total, undated, undatedBooks } = countByDecade(counts, null);
  const sums = { total, undated, undatedBooks, series, candidates: found.length };
  const truncated = found.length > (options.maxBooks || MOST_BOOKS);

  const result = (passages: ThreadsPassage[], scanned: number): CoOccurrenceResult => {
    return { a, b, ...sums, scanned, truncated, passages };
  };
  return readPassages(found, result, options);
}

/** The paragraphs that have the word or the phrase. */
export async function passagesForTerm(
  term: string,
  scope?: Scope,
  options: PassageOptions<TermPassageResult> = {},
): Promise<TermPassageResult> {
  const none = { passages: [], term, books: 0, scanned: 0 };
  if (isTooShort(term)) return { ...none, tooShort: true };
  const found = await findTogether([term], scope);
  if (found.length === 0) return { ...none, notIndexed: true };
  const result = (passages: ThreadsPassage[], scanned: number) => {
    return { passages, term, books: found.length, scanned };
  };
  return readPassages(found, result, options);
}

/** All the paragraphs of one book that have the terms. */
export async function passagesOfBook(terms: string[], bookId: number): Promise<ThreadsPassage[]> {
  const found = await findTogether(terms);
  const book = found.find(({ info }) => info.catalogId === bookId);
  return book ? readFrom(book.info, book.places) : [];
}

/** Each paragraph once. */
async function findTogether(terms: string[], scope?: Scope): Promise<BookOccurrences[]> {
  let found: BookOccurrences[] | undefined;
  for (const term of terms) found = joined(found, await findOccurrences(term, scope));
  return (found ?? []).map((book) => ({ ...book, places: [...new Set(book.places)] }));
}

/** One book after another. One that cannot be read gives no passages. */
async function readPassages<Result>(
  found: BookOccurrences[],
  result: (passages: ThreadsPassage[], scanned: number) => Result,
  { maxBooks, perBook, onProgress, isOvertaken }: PassageOptions<Result>,
): Promise<Result> {
  const asked = found.slice(0, maxBooks || MOST_BOOKS);
  let passages: ThreadsPassage[] = [];
  onProgress?.(result(passages, 0));
  for (const [at, { info, places }] of asked.entries()) {
    if (isOvertaken?.()) break;
    const wanted = places.slice(0, perBook || PER_BOOK);
    const ofBook = await readFrom(info, wanted).catch(failedTo("read a book's passages", []));
    if (ofBook.length === 0) continue;
    passages = [...passages, ...ofBook];
    onProgress?.(result(passages, at + 1));
  }
  return result(passages, asked.length);
}

async function readFrom(info: ThreadsBookInfo, places: number[]): Promise<ThreadsPassage[]> {
  const found = await askReader('paragraphsAt', pathOf(info), places);
  return found
    .filter(({ text }) => text)
    .map((paragraph) => ({ ...passageFields(info), ...foundIn(info, paragraph) }));
}

export function passageFields({ catalogId: bookId, slug, title, author, year }: ThreadsBookInfo) {
  return { bookId, slug, title, author, year };
}

/** An editor has not written what he collected. */
export function foundIn(book: ThreadsBookInfo, { text, pn: paraIdx, section }: FoundParagraph) {
  return { text, paraIdx, section, author: writersOf({ book, section }) };
}
