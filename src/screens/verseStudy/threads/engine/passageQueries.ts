import type { ParagraphPosting } from '@contract/paragraphIndex';
import { bookPath } from '@core/books/catalog';
import { SHORTEST_THREADS_STEM, threadsStem } from '@core/search/threadsStem';
import { loadLibraryCatalog } from '@/shared/library/catalog';
import { failedTo } from '@/utils/errorReports';
import { askReader } from './askReader';
import { byYear, findBook, isInScope, type Scope, type ThreadsBookInfo } from './catalogView';
import { countByDecade, type DecadeCount } from './decades';
import { shardPathOf } from './paragraphReader';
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

export interface PassageOptions<Result> {
  maxBooks?: number;
  perBook?: number;
  /** Called after each book that gave passages, with what there is so far. */
  onProgress?(result: Result): void;
  /** When it says so, no further book is read. */
  isOvertaken?(): boolean;
}

const MOST_BOOKS = 40;
const PER_BOOK = 6;

interface FoundBook {
  info: ThreadsBookInfo;
  year: number | null;
  paragraphs: number[];
}

/** The paragraphs that have both words; undefined when one is too short for the index. */
export async function coOccurrenceFast(
  a: string,
  b: string,
  scope?: Scope,
  options: PassageOptions<CoOccurrenceResult> = {},
): Promise<CoOccurrenceResult | undefined> {
  const [stemA, stemB] = [threadsStem(a), threadsStem(b)];
  if (Math.min(stemA.length, stemB.length) < SHORTEST_THREADS_STEM) return undefined;
  await loadLibraryCatalog();
  const first = await findPostings(stemA);
  const second = await findPostings(stemB);
  const none = { a, b, total: 0, passages: [], series: [], candidates: 0, scanned: 0, undated: 0 };
  if (!first || !second) return none;

  const withSecond = new Map(second.postings.map(([book, ...rest]) => [book, new Set(rest)]));
  const shared = first.postings.map(([book, ...paragraphs]): ParagraphPosting => {
    return [book, ...paragraphs.filter((at) => withSecond.get(book)?.has(at))];
  });
  const found = knownBooks(shared, first.books, scope);
  const counts = found.map(({ info, paragraphs }) => ({ info, count: paragraphs.length }));
  const { series, total, undated } = countByDecade(counts, null);

  const result = (passages: ThreadsPassage[], scanned: number): CoOccurrenceResult => {
    const truncated = found.length > (options.maxBooks || MOST_BOOKS);
    return { a, b, candidates: found.length, scanned, truncated, total, undated, passages, series };
  };
  return readPassages(found, result, options);
}

/** The paragraphs that have the term's first word. */
export async function passagesForTerm(
  term: string,
  scope?: Scope,
  options: PassageOptions<TermPassageResult> = {},
): Promise<TermPassageResult> {
  const stem = threadsStem(term);
  const none = { passages: [], term, books: 0, scanned: 0 };
  if (stem.length < SHORTEST_THREADS_STEM) return { ...none, tooShort: true };
  await loadLibraryCatalog();
  const postings = await findPostings(stem);
  if (!postings) return { ...none, notIndexed: true };
  const found = knownBooks(postings.postings, postings.books, scope);
  const result = (passages: ThreadsPassage[], scanned: number) => {
    return { passages, term, books: found.length, scanned };
  };
  return readPassages(found, result, options);
}

/** Those of the catalogue, in scope and with a paragraph, the earliest first. */
function knownBooks(postings: ParagraphPosting[], slugs: string[], scope: Scope): FoundBook[] {
  return postings
    .flatMap(([book, ...paragraphs]) => {
      const info = findBook(slugs[book] ?? '');
      if (!info || paragraphs.length === 0 || !isInScope(info, scope)) return [];
      return [{ info, year: info.year, paragraphs }];
    })
    .sort(byYear);
}

/** One book after another. One that cannot be read gives no passages. */
async function readPassages<Result>(
  found: FoundBook[],
  result: (passages: ThreadsPassage[], scanned: number) => Result,
  { maxBooks, perBook, onProgress, isOvertaken }: PassageOptions<Result>,
): Promise<Result> {
  const asked = found.slice(0, maxBooks || MOST_BOOKS);
  let passages: ThreadsPassage[] = [];
  onProgress?.(result(passages, 0));
  for (const [at, { info, paragraphs }] of asked.entries()) {
    if (isOvertaken?.()) break;
    const wanted = paragraphs.slice(0, perBook || PER_BOOK);
    const ofBook = await readFrom(info, wanted).catch(failedTo("read a book's passages", []));
    if (ofBook.length === 0) continue;
    passages = [...passages, ...ofBook];
    onProgress?.(result(passages, at + 1));
  }
  return result(passages, asked.length);
}

async function readFrom(info: ThreadsBookInfo, places: number[]): Promise<ThreadsPassage[]> {
  const texts = await askReader('textsAt', bookPath(info.slug ?? ''), places);
  return texts.flatMap((text, at) =>
    text ? [{ ...passageFields(info), text, paraIdx: places[at] }] : [],
  );
}

const findPostings = (stem: string) => askReader('findPostings', shardPathOf(stem), stem);

export function passageFields({ catalogId: bookId, slug, title, author, year }: ThreadsBookInfo) {
  return { bookId, slug, title, author, year };
}
