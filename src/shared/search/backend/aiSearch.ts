/** The page's client of the search service. Without the service, the page answers by itself. */

import type { AssistantSource } from '@contract/assistantService';
import { on } from '@contract/events';
import type { Failure, LibraryAnswer, LibraryCitation } from '@contract/searchService';
import { slugOfBookPath } from '@core/books/catalog';
import { joinPresent } from '@core/citations/pieces';
import { libraryCatalog, loadLibraryCatalog, resolveBook } from '@/shared/library/catalog';
import { failedTo, logFailure, messageOf } from '@/utils/errorReports';
import { followUpQuestions } from './followUps';
import { jsonPathOf, offlineAnswer } from './offlineAnswer';
import type {
  Confidence,
  ContextPassage,
  FailedResult,
  LibraryPassage,
  LibrarySearchOptions,
  LibrarySearchResult,
  OnlineResult,
} from './results';
import { askSearchService, tokenForSearch } from './searchService';

/**
 * It caps both the passages asked of the service, as `top_k`, and those of the offline answer.
 */
const MAX_SOURCES = 18;
const TIMEOUT_MS = 60_000;
/**
 * A "no" from the service holds for this long; a "yes" holds until a search fails to reach it or
 * the cache is cleared.
 */
const CHECK_AGAIN_MS = 60_000;
/** So long the passages wait for their written answer. */
const ANSWER_WITHIN_MS = 3000;
const CACHED_RESULTS = 50;
const HISTORY_LENGTH = 100;
/**
 * So many of the first passages go into `aiContext`, followed by everything the answer quotes.
 */
const CONTEXT_PASSAGES = 8;
const SUGGESTIONS = 5;

/**
 * By query, category and author. Only results of the service get in, never offline or failed ones.
 */
const cache = new Map<string, OnlineResult>();
/**
 * The newest entry comes first. `getSuggestions` reads it, and `clearCache` leaves it alone.
 */
const searchHistory: { query: string; timestamp: number; resultCount: number }[] = [];

/** Undefined until the service has been asked. */
let isAvailable: boolean | undefined;
/**
 * Read only while `isAvailable` is false, to tell when that answer is too old to trust.
 */
let checkedAt = 0;

// The service says no while there is no library to search.
on('qm-content-changed', () => {
  // A false becomes undefined, so the next search asks at once instead of waiting out the minute.
  // A true stays true.
  isAvailable ||= undefined;
});

function noteAvailability(found: boolean): boolean {
  isAvailable = found;
  checkedAt = Date.now();
  return found;
}

/**
 * A known "yes" costs no request. Otherwise `GET /` is asked, and a reply with an error status
 * counts as unavailable just as an unreachable service does.
 */
async function checkApiAvailable(): Promise<boolean> {
  if (isAvailable) return true;
  if (isAvailable === false && Date.now() - checkedAt < CHECK_AGAIN_MS) return false;
  try {
    const reply = await askSearchService('GET /', undefined, AbortSignal.timeout(TIMEOUT_MS));
    return noteAvailability(reply.ok);
  } catch (error) {
    console.warn('[AISearch] Search API unreachable:', messageOf(error));
    return noteAvailability(false);
  }
}

/** Never fails: an error is told in the result. */
async function search(
  query: string,
  options: LibrarySearchOptions = {},
): Promise<LibrarySearchResult> {
  const { maxSources = MAX_SOURCES, category = null, author = null, signal, onPassages } = options;
  // A null joins as nothing, so "grace" without filters has the key "grace||".
  const key = [query, category, author].join('|');
  const cached = cache.get(key);
  // The language model may have failed, or not have been there yet.
  if (cached?.answer) return cached;
  try {
    const answer = (await checkApiAvailable())
      ? await askLibrary(query, { maxSources, category, author, signal, onPassages })
      : null;
    // `answer` is null when the service was known to be away or was lost during the request. A
    // cached result, though it has no written answer, is still preferred to the offline one.
    if (!answer) return cached ?? (await offlineAnswer(query, { maxSources, category, author }));
    let result = await toResult(query, answer);
    if (answer.answer_follows) {
      // If the written answer comes within the three seconds, the timer is cleared and the caller
      // gets just the final result. Otherwise `onPassages` gets the passages first, while this
      // function goes on waiting.
      const timer = setTimeout(() => onPassages?.(result), ANSWER_WITHIN_MS);
      // Without `onPassages` the request leaves out `answer_later`, so this second call waits for
      // the answer itself.
      const written = await askLibrary(query, { maxSources, category, author, signal })
        .catch(failedTo('get the written answer', null))
        .finally(() => clearTimeout(timer));
      // The catch above has swallowed an abort as well. Without this line a stopped search would
      // be returned as one whose answer did not come.
      signal?.throwIfAborted();
      // Returned before `remember`, so the same query asks the service again next time.
      if (!written) return { ...result, whyNoAnswer: 'The search service did not send it.' };
      result = await toResult(query, written);
    }
    remember(key, query, result);
    return result;
  } catch (error) {
    // A search that the caller stopped is no error worth logging, but it still ends in a
    // `FailedResult`.
    if (!signal?.aborted) console.error('[AISearch] Search error:', error);
    return toFailure(query, messageOf(error));
  }
}

/** Null when the service cannot be reached any more. */
async function askLibrary(
  query: string,
  { maxSources, category, author, signal, onPassages }: LibrarySearchOptions,
): Promise<LibraryAnswer | null> {
  // The clock starts before the catalogue and the token are fetched, so the request gets what they
  // leave of the 60 seconds.
  const timeout = AbortSignal.timeout(TIMEOUT_MS);
  const question = {
    query,
    top_k: maxSources,
    ...(author && { author }),
    ...(category && { books: await booksOf(category) }),
    use_thesaurus: true,
    ...(onPassages && { answer_later: true }),
    token: await tokenForSearch(),
  };
  const request = askSearchService(
    'POST /search-v2',
    question,
    signal ? AbortSignal.any([signal, timeout]) : timeout,
  );
  let reply: Response;
  let text: string;
  // The body is read inside the try as well, so a connection that breaks off halfway counts as an
  // unreachable service.
  try {
    reply = await request;
    text = reply.ok ? await reply.text() : '';
  } catch (error) {
    // Only the caller's own abort is thrown on. A timeout goes on below: it marks the service as
    // unavailable and lets `search` answer offline.
    if (signal?.aborted) throw error;
    console.warn('[AISearch] Search API unreachable:', messageOf(error));
    noteAvailability(false);
    return null;
  }
  // A service that replies with an error does not lead to the offline answer: the throw reaches
  // `search`, which returns a `FailedResult`.
  if (!reply.ok) throw new Error(`API error: ${reply.status}`);
  const answer: LibraryAnswer | Failure = JSON.parse(text);
  if (!answer.success) throw new Error(answer.error || 'Search failed');
  return answer;
}

/** A book may have several categories, which only the catalogue knows. */
async function booksOf(category: string): Promise<string[]> {
  const books = await loadLibraryCatalog();
  // A book whose path gives no slug adds an empty list, which `flatMap` drops.
  return books
    .filter(({ categories }) => categories.includes(category))
    .flatMap(({ xmlUrl }) => slugOfBookPath(xmlUrl) ?? []);
}

async function toResult(query: string, answer: LibraryAnswer): Promise<OnlineResult> {
  // `toPassage` looks books up synchronously and the stats count the catalogue, so it has to be
  // loaded before either.
  await loadLibraryCatalog();
  const passages = (answer.citations ?? []).map(toPassage);
  const given = passages.slice(0, CONTEXT_PASSAGES);
  const quoted = (answer.quoted ?? []).map(toQuoted);
  const topics = answer.topics ?? [];
  const followUps = answer.follow_ups ?? [];
  return {
    query: answer.query ?? query,
    answer: answer.answer ?? null,
    confidence: mapConfidence(answer.confidence),
    bibleReferences: extractBibleRefs(answer.scriptures ?? [], Boolean(answer.answer)),
    keyFindings: [],
    followUpQuestions: followUps.length > 0 ? followUps : followUpQuestions(query, topics),
    topics,
    subQueries: answer.sub_queries ?? [],
    corrections: answer.corrections ?? [],
    missingPhrases: answer.missing_phrases ?? [],
    whyNoAnswer: answer.why_no_answer,
    passages,
    quoted,
    aiContext: [...given, ...quoted].map(toContext),
    timestamp: Date.now(),
    stats: {
      documentsSearched: libraryCatalog.length,
      passagesFound: answer.passages_found ?? passages.length,
      sourcesUsedInAnswer: answer.sources_used ?? 0,
      searchTimeMs: answer.search_time_ms,
      synthesisTimeMs: answer.synthesis_time_ms,
    },
  };
}

/**
 * Turns a citation of the service into a passage of the page; `at` is its place from 0. Empty
 * strings for the ids, the page's text or the book type fall through to the next source or to
 * null.
 */
function toPassage(citation: Partial<LibraryCitation> & { passage?: string }, at: number) {
  const chunkId = citation.chunk_id || null;
  // Where the citation names no book, the part of the chunk id before the first colon does:
  // "abc:12" gives "abc".
  const bookId = citation.book_id || chunkId?.split(':')[0] || null;
  const book = bookId ? resolveBook(bookId) : null;
  const known = ({ title, author }: { title?: string; author?: string }) => ({
    title: title && title !== 'Unknown' ? title.replaceAll('_', ' ') : 'Unknown',
    author: author && author !== 'Unknown' ? author : '',
  });
  // The catalogue's title wins over the citation's, but its author is used only where the citation
  // has no author field at all. An author given as "Unknown" or empty becomes an empty string.
  const { title, author } = book
    ? {
        title: book.title || citation.title || 'Unknown',
        author: citation.author === undefined ? book.author : known(citation).author,
      }
    : known(citation);
  // The relevance follows from the rank alone: the first passage gets 1, the fourth 0.7, and the
  // eleventh and later ones 0.
  const passage: LibraryPassage = {
    sourceNumber: at + 1,
    source: title,
    title,
    author,
    passage: citation.text || citation.passage || '',
    page: citation.page ?? null,
    chapter: citation.section ?? null,
    chunkId,
    bookId,
    bookType: citation.book_type || null,
    jsonPath: jsonPathOf(bookId),
    sectionIdx: citation.section_idx,
    pn: citation.pn,
    relevance: Math.max(0, 1 - 0.1 * at),
    isUsedInAnswer: true,
  };
  return passage;
}

function toQuoted(source: AssistantSource): LibraryPassage {
  const { n, bookId = '', title, author = '', page = null, sectionTitle = null } = source;
  const { sectionIdx = 0, pn = 0, text } = source;
  const place = { page, section: sectionTitle, section_idx: sectionIdx, pn };
  // `toPassage` adds 1 to the place, so passing `n - 1` keeps the number that the source already
  // has.
  return toPassage({ book_id: bookId, title, author, text, ...place }, n - 1);
}

function toContext(passage: LibraryPassage): ContextPassage {
  const {
    sourceNumber: index,
    author,
    source,
    title,
    page,
    chapter,
    bookId,
    jsonPath,
    chunkId,
  } = passage;
  // The index is the passage's own number rather than its place in `aiContext`, so quoted sources
  // keep theirs. Without a book id the title serves as the document's id.
  return {
    index,
    source: joinPresent([author, source], ' - '),
    author,
    passage: passage.passage,
    page,
    chapter,
    documentId: bookId ?? source,
    documentTitle: title || source,
    bookId,
    jsonPath,
    chunkId,
  };
}

/**
 * The message stands in `answer` too, so a caller that shows only the answer still tells what went
 * wrong.
 */
function toFailure(query: string, error: string): FailedResult {
  const answer = `Search error: ${error}. Make sure the API server is running.`;
  return { query, answer, passages: [], error, timestamp: Date.now() };
}

function remember(key: string, query: string, result: OnlineResult): void {
  cache.set(key, result);
  // A Map keeps the order of insertion, so its first key is the oldest. Setting a key again does
  // not move it, and reading does not either: the 51st key pushes out the one that was first
  // added.
  const [oldest] = cache.keys();
  if (cache.size > CACHED_RESULTS && oldest !== undefined) cache.delete(oldest);
  const { timestamp, passages } = result;
  searchHistory.unshift({ query, timestamp, resultCount: passages.length });
  // Cuts off everything after the first 100, the oldest entries, since new ones go to the front.
  searchHistory.splice(HISTORY_LENGTH);
}

/**
 * 0.5 is already medium and 0.8 already high. A missing confidence counts as low, as does 0.
 */
function mapConfidence(confidence?: number): Confidence {
  if (!confidence || confidence < 0.5) return 'low';
  return confidence < 0.8 ? 'medium' : 'high';
}

function extractBibleRefs(refs: string[], areOfAnswer = false) {
  const context = areOfAnswer ? 'Named in the answer' : 'Referenced in source material';
  return refs.map((ref) => ({ ref, context }));
}

/** The first paragraphs of an answer, as points. */
function extractThemes(text: string) {
  const paragraphs = text.split('\n\n').filter((paragraph) => paragraph.trim());
  // A paragraph of 200 characters is cut to its first 150 and three dots; one of exactly 150 stays
  // whole.
  return paragraphs.slice(0, 3).map((paragraph, at) => ({
    title: `Key Point ${at + 1}`,
    summary: paragraph.length > 150 ? `${paragraph.slice(0, 150)}...` : paragraph,
  }));
}

/**
 * Every failure gives an empty list, so a caller cannot tell it from a search without hits.
 * Nothing is cached, and a failed request here leaves `isAvailable` as it was.
 */
async function quickSearch(query: string, topK = 10) {
  if (!(await checkApiAvailable())) return [];
  try {
    const reply = await askSearchService('POST /quick-search', { query, top_k: topK });
    const found = reply.ok ? await reply.json() : null;
    return found?.success ? found.results : [];
  } catch (error) {
    console.error('[AISearch] Quick search error:', error);
    return [];
  }
}

async function getLibraryStats(): Promise<{ books: number; total_chunks: number } | null> {
  // Null stands for a failed request as well as for a reply without stats.
  return (await readOrNull('GET /stats'))?.stats ?? null;
}

async function getBooks() {
  return (await readOrNull('GET /books'))?.books ?? [];
}

/**
 * Asks without looking at `isAvailable` first. A refusal gives null silently; only a thrown error
 * is logged.
 */
async function readOrNull(request: 'GET /stats' | 'GET /books') {
  try {
    const reply = await askSearchService(request);
    const body = reply.ok ? await reply.json() : null;
    return body?.success ? body : null;
  } catch (error) {
    logFailure('ask the search service', error);
    return null;
  }
}

/** Earlier queries that contain the text, the last one first. */
function getSuggestions(text: string): string[] {
  const queries = searchHistory.map(({ query }) => query);
  // Case does not matter. An empty text is contained in every query, so it gives the latest five.
  return queries
    .filter((query) => query.toLowerCase().includes(text.toLowerCase()))
    .slice(0, SUGGESTIONS);
}

function clearCache(): void {
  cache.clear();
  // The next check asks the service anew, whatever it said before.
  isAvailable = undefined;
}

export const AISearch = {
  checkApiAvailable,
  search,
  mapConfidence,
  extractThemes,
  extractBibleRefs,
  generateFollowUps: followUpQuestions,
  quickSearch,
  getLibraryStats,
  getBooks,
  getSuggestions,
  clearCache,
};
