/** The content file with the full text of the library. Only the host opens it. */
export const LIBRARY_SEARCH_FILE = '/data/library_search.db';

/** Where each `<section>` lies in the books' files, so that a search reads only those it shows. */
export const LIBRARY_SECTIONS_FILE = '/data/library-sections.json';

/** By the path of the book's file, in bytes. */
export type LibrarySections = Record<string, [start: number, end: number][]>;

/** From the strictest to the loosest. */
export const MATCH_MODES = ['phrase', 'near', 'all', 'any'] as const;
export type MatchMode = (typeof MATCH_MODES)[number];

/** A field that is absent, empty or zero applies nothing. */
export interface LibrarySearchOptions {
  /** "auto" takes the strictest mode that finds anything. */
  mode?: 'auto' | MatchMode;
  /** Each is looked for within the book's own, in any letter case. */
  author?: string;
  title?: string;
  category?: string;
  excludeCategories?: string[];
  bookId?: string | number;
  yearFrom?: number | string;
  yearTo?: number | string;
  limit?: number;
  offset?: number;
}

export interface SnippetOptions extends LibrarySearchOptions {
  snippetsPerChapter?: number;
  contextChars?: number;
}

export interface ShardOptions extends LibrarySearchOptions {
  maxBooks?: number;
  wordsPerShard?: number;
  shardsPerArticle?: number;
  collectRefs?: boolean;
}

interface BookOfHit {
  /** A catalogue id or a slug. */
  bookId: string;
  bookTitle: string;
  bookAuthor: string | null;
  bookYear: number | null;
  bookCategory: string | null;
  /** What was searched for, where no book has a word of the query. */
  meant?: string;
}

export interface LibraryChapterHit extends BookOfHit {
  chapterId: number;
  /** Counts the `<section>` elements of the book's file, not the reader's sections. */
  chapterIndex: number;
  chapterTitle: string | null;
  /** Who wrote it; empty where the book names nobody. `bookAuthor` may be an editor. */
  chapterAuthor: string;
  /** When it was written or first came out: some volumes have works of several years. */
  chapterYear: number | null;
  /** Smaller is better. */
  rank: number;
  matchMode: MatchMode;
}

export interface LibrarySnippet {
  beforeContext: string;
  match: string;
  afterContext: string;
  /** The three joined. */
  text: string;
}

export interface LibraryChapterMatch extends LibraryChapterHit {
  snippets: LibrarySnippet[];
}

/** Whole sentences in which the query's words cluster. */
export interface LibraryShard {
  text: string;
  /** How many different words of the query stand there together. */
  terms: number;
  /** Who is cited for it; empty where nobody is, such as for a letter within the chapter. */
  author: string;
}

export interface LibraryShardArticle {
  chapterIndex: number;
  chapterTitle: string;
  chapterAuthor: string;
  chapterYear: number | null;
  matchMode: MatchMode;
  shards: LibraryShard[];
  /** With `collectRefs`: the verses that the whole chapter names. */
  refs?: string[];
}

export interface LibraryShardBook extends BookOfHit {
  totalShards: number;
  articles: LibraryShardArticle[];
}

export interface FacetCount {
  name: string;
  n: number;
}

export interface LibraryFacets {
  authors: FacetCount[];
  categories: FacetCount[];
}

interface Search<Options, Row> {
  request: { query: string; options: Options };
  response: Row[];
}

/** All but the first fail when the database is missing or damaged. */
export interface LibrarySearchRequests {
  'library-search-available': { request: undefined; response: boolean };
  'library-search-chapters': Search<LibrarySearchOptions, LibraryChapterHit>;
  'library-search-snippets': Search<SnippetOptions, LibraryChapterMatch>;
  'library-search-shards': Search<ShardOptions, LibraryShardBook>;
  'library-search-facets': { request: undefined; response: LibraryFacets };
}
