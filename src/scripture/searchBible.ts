import type {
  BibleSearchOptions,
  BibleSearchResult,
  BibleSearchResults,
} from '@contract/bibleSearch';
import { type BookInfo, books, type Testament } from '@core/bible/books';
import { bookText } from './bookText';
import { refLabel } from './verseRef';

type Search = (query: string, options?: BibleSearchOptions) => Promise<BibleSearchResults>;

/** The search with an index. It is built on this room, so it connects itself when it has loaded. */
interface BibleSearchEngine {
  isReady(): boolean;
  smartSearch(query: string, options?: BibleSearchOptions): BibleSearchResults;
  smartSearchAsync: Search;
  semanticSearch: Search;
  aiTopicSearch: Search;
  expandWithTSK(
    hits: BibleSearchResult[],
    options?: BibleSearchOptions,
  ): Promise<BibleSearchResult[]>;
  checkOllamaAvailable(): Promise<boolean>;
}

let engine: BibleSearchEngine | undefined;

export function connectSearchEngine(connected: BibleSearchEngine): void {
  engine = connected;
}

interface SearchOptions {
  limit?: number;
  /** "OT", "new", "New Testament" … */
  testament?: string;
}

/** At once: by the index, or until that is ready by going through the text. */
export function searchBible(
  query: string,
  version = 'kjv',
  options: SearchOptions = {},
): BibleSearchResults {
  if (!engine?.isReady()) return scanBible(query, version, options);
  const asked = engineOptions(version, options);
  return asked ? engine.smartSearch(query, asked) : [];
}

/** Waits for the index. */
export async function searchBibleAsync(
  query: string,
  version = 'kjv',
  options: SearchOptions = {},
): Promise<BibleSearchResult[]> {
  if (!engine) return scanBible(query, version, options);
  const asked = engineOptions(version, options);
  return asked ? engine.smartSearchAsync(query, asked) : [];
}

/** By meaning: the nearest verses, or else those of fitting topics, and the verses they refer to. */
export async function aiSearchBibleAsync(
  query: string,
  version = 'kjv',
  options: SearchOptions = {},
): Promise<BibleSearchResult[]> {
  const asked = engineOptions(version, options);
  if (!engine || !asked) return [];
  let hits = await engine.semanticSearch(query, asked);
  if (hits.length === 0) {
    console.log('[bibleService] semantic returned 0 — falling back to topical aiTopicSearch');
    hits = await engine.aiTopicSearch(query, asked);
  }
  return engine.expandWithTSK(hits, asked);
}

export async function checkOllamaAvailable(): Promise<boolean> {
  return engine ? engine.checkOllamaAvailable() : false;
}

/** Undefined for a testament that there is none of. */
function engineOptions(
  translation: string,
  { testament: word, ...options }: SearchOptions,
): BibleSearchOptions | undefined {
  const testament = word ? testamentOf(word) : undefined;
  if (word && !testament) return undefined;
  return { ...options, limit: options.limit || 100, translation, testament };
}

/** Every verse whose stored text contains the query in any case, in canonical order. */
function scanBible(query: string, version: string, { testament }: SearchOptions) {
  const wanted = query.toLowerCase();
  const hits: BibleSearchResult[] = [];
  for (const info of books.filter((book) => matchesTestament(book, testament)))
    for (const [chapter, { verses }] of Object.entries(bookText(info, version) ?? {}))
      for (const { num, text } of verses) {
        if (!text.toLowerCase().includes(wanted)) continue;
        const place = { book: info.name, chapter: Number(chapter), verse: num };
        const reference = refLabel(place);
        const result = { ...place, text, version: version.toUpperCase(), score: 0 };
        hits.push({ reference, ref: reference, ...result });
      }
  return hits;
}

function matchesTestament(book: BookInfo, word?: string): boolean {
  return !word || book.testament === testamentOf(word);
}

const TESTAMENTS = new Map<string, Testament>([
  ['ot', 'OT'],
  ['old', 'OT'],
  ['old testament', 'OT'],
  ['nt', 'NT'],
  ['new', 'NT'],
  ['new testament', 'NT'],
]);

function testamentOf(word: string): Testament | undefined {
  return TESTAMENTS.get(word.trim().toLowerCase());
}
