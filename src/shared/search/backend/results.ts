/** What a search of the library gives. */
import type { Correction } from '@core/search/correctWords';

/** What the page answered from when the search service could not be reached. */
export type OfflineScope = 'library-verse-index' | 'corpus-term-index' | 'debates';

export type Confidence = 'high' | 'medium' | 'low';

export interface LibraryPassage {
  /** Its place in the result, from 1. */
  sourceNumber: number;
  /** The title as it is shown. */
  source: string;
  title: string;
  author: string;
  passage: string;
  page: string | number | null;
  chapter: string | null;
  chunkId: string | null;
  bookId: string | null;
  bookType: string | null;
  jsonPath: string | null;
  /** Higher is better. */
  relevance: number;
  /** The answer cites it. */
  isUsedInAnswer: boolean;
  category?: string | null;
  pdfUrl?: string | null;
  matchedTerms?: string[];
  /** In the reader's section list. */
  sectionIdx?: number;
  /** In that section; only from the library's verse index. */
  paraIdx?: number;
  /** The paragraph's number in the whole book; only from the service. */
  pn?: number;
  /** A whole book, without a passage. */
  booksOnly?: boolean;
}

export interface ContextPassage {
  /** From 1. */
  index: number;
  /** "Author - Title" */
  source: string;
  /** Empty where the book names nobody. */
  author: string;
  passage: string;
  page: string | number | null;
  chapter: string | null;
  documentId: string;
  documentTitle: string;
  bookId: string | null;
  jsonPath: string | null;
  chunkId: string | null;
}

export interface OnlineResult {
  query: string;
  answer: string | null;
  confidence: Confidence;
  bibleReferences: { ref: string; context: string }[];
  keyFindings: never[];
  followUpQuestions: string[];
  topics: string[];
  subQueries: string[];
  /** Words that no book has, with those that were searched for instead. */
  corrections: Correction[];
  /** What was typed in quotation marks, and stands in no book. */
  missingPhrases: string[];
  /** Why there is no answer, though somebody has set up a language model. */
  whyNoAnswer?: string;
  passages: LibraryPassage[];
  /** What the answer quotes beside the passages that it was written from. */
  quoted: LibraryPassage[];
  /** The numbered sources of the answer: it need not cite them all. */
  aiContext: ContextPassage[];
  timestamp: number;
  stats: {
    documentsSearched: number;
    passagesFound: number;
    sourcesUsedInAnswer: number;
    searchTimeMs?: number;
    synthesisTimeMs?: number;
  };
  offline?: undefined;
  error?: undefined;
}

export interface OfflineResult {
  query: string;
  answer: null;
  offline: true;
  offlineScope: OfflineScope;
  confidence: null;
  bibleReferences: never[];
  keyFindings: never[];
  followUpQuestions: never[];
  topics: never[];
  /** As in an `OnlineResult`. */
  corrections: Correction[];
  passages: LibraryPassage[];
  aiContext: never[];
  timestamp: number;
  stats: {
    documentsSearched: number;
    scope: OfflineScope;
    /** How many books have the words, of which `passages` has the best. */
    booksFound: number;
    passagesFound: number;
    sourcesUsedInAnswer: 0;
  };
  error?: undefined;
}

export interface FailedResult {
  query: string;
  /** "Search error: …" */
  answer: string;
  passages: LibraryPassage[];
  /** What went wrong. */
  error: string;
  timestamp: number;
  offline?: undefined;
}

export type LibrarySearchResult = OnlineResult | OfflineResult | FailedResult;

export interface LibrarySearchOptions {
  /** 18 unless given. */
  maxSources?: number;
  category?: string | null;
  author?: string | null;
  /** Stops the search; its result then says so as an error. */
  signal?: AbortSignal;
  /** Gets the passages while their written answer takes its time. */
  onPassages?(result: OnlineResult): void;
}
