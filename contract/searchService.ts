/**
 * What the page asks of the search service, which finds passages in the library's books. Its address
 * is that of `searchServiceUrl`. Bodies are JSON.
 */
import type { AssistantSource } from './assistantService';

export interface SearchServiceRequests {
  /** Whether there is a library to search: any status outside the success range says no. */
  'GET /': { request: Record<string, never>; response: { success: true } };
  'POST /search-v2': { request: LibraryQuestion; response: LibraryAnswer | Failure };
  'POST /quick-search': {
    request: { query: string; top_k?: number; limit?: number };
    response: { success: true; results: QuickResult[] } | Failure;
  };
  'GET /stats': {
    request: Record<string, never>;
    response: { success: true; stats: { books: number; total_chunks: number } } | Failure;
  };
  'GET /books': {
    request: Record<string, never>;
    response: { success: true; books: ServiceBook[] } | Failure;
  };
  /** One prompt for the language model. */
  'POST /bible-llm': {
    request: { system: string; prompt: string; max_tokens?: number };
    response: { success: true; response: string } | Failure;
  };
  'POST /sermon/develop': {
    request: {
      input: string;
      settings?: { length?: string; include_library?: boolean; max_sources?: number };
    };
    response: { success: true; content: string; scriptures: string[] } | Failure;
  };
}

/** Also the body of a refusal. */
export interface Failure {
  success: false;
  error: string;
  /** The same text, meant for the user. */
  detail: string;
}

export interface LibraryQuestion {
  query: string;
  top_k?: number;
  /** Part of an author's name, in any letter case. */
  author?: string;
  /** Only these, by the names of their files. */
  books?: string[];
  use_thesaurus?: boolean;
  /** Only the passages, at once. The same question without it brings the written answer, too. */
  answer_later?: boolean;
  /** Of the signed-in user, or empty. One that opens no account is refused with 401. */
  token?: string;
}

export interface LibraryAnswer {
  success: true;
  query: string;
  /**
   * Plain text with marks such as "[2]", which name a citation by its place, or one of `quoted` by its
   * number; null without a model.
   */
  answer: string | null;
  /** What the answer quotes beside the citations that it was written from. */
  quoted?: AssistantSource[];
  /** Why the language model that is set up has written none, as a sentence. */
  why_no_answer?: string;
  /** There is a language model to write the answer that was put off. */
  answer_follows?: boolean;
  confidence: number;
  /** "John 3:16": those that the answer names, or else the first citations. */
  scriptures: string[];
  follow_ups: string[];
  topics: string[];
  sub_queries: string[];
  /** Words that no book has, with those that were searched for instead. */
  corrections?: { typed: string; meant: string }[];
  /** What was typed in quotation marks, and stands in no book. */
  missing_phrases?: string[];
  citations: LibraryCitation[];
  sources_used: number;
  /** How many the library has, of which the citations are the best. Older services don't say. */
  passages_found?: number;
  search_time_ms: number;
  synthesis_time_ms: number;
}

/** One paragraph of a book, with what the Library screen needs to open it there. */
export interface LibraryCitation {
  /** The name of the book's file, without its ending. */
  book_id: string;
  /** "<book_id>:<chapter_index>:<pn>" */
  chunk_id: string;
  title: string;
  /** Who wrote the passage; empty where the book names nobody. */
  author: string;
  year: number | null;
  category: string | null;
  text: string;
  /** As printed. */
  page: string | null;
  /** The title of the section. */
  section: string | null;
  book_type: string | null;
  /** In the reader's section list. */
  section_idx: number;
  /** Among the sections of the book's file. */
  chapter_index: number;
  /** The paragraph's number in the whole book. */
  pn: number;
}

/** `content` is the passage's text, and `source` says where it stands. */
export type QuickResult = LibraryCitation & { content: string; source: string };

export interface ServiceBook {
  id: number;
  book_id: string;
  title: string;
  author: string;
  year: number | null;
  category: string | null;
  chunks: number;
}

/** The account service's own search of the library, for the Research screen. */
export interface AccountSearchReply {
  results: {
    /** A catalogue id. */
    bookId: string;
    title: string;
    author: string;
    year: number | null;
    category: string | null;
    sectionIdx: number;
    sectionTitle: string;
    /** Who wrote the passage; empty where the book names nobody. Older services don't say. */
    sectionAuthor?: string;
    /** An HTML fragment. */
    blurb: string;
  }[];
}
