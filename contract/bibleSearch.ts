/** One verse that the Bible search found. All kinds share one scale of scores. */
export interface BibleSearchResult {
  /** "John 3:16" */
  reference: string;
  /** The same text; some readers of hits know it by this name. */
  ref: string;
  /** The full name. */
  book: string;
  chapter: number;
  verse: number;
  text: string;
  /** The id, in upper case, of the version that the text is from. */
  version: string;
  score: number;
  matchType?: 'reference' | 'concordance' | 'lemma' | 'topical';
  /** What the verse itself has of the words that were searched for. */
  has?: 'phrase' | 'words' | 'forms';
  /** Of a hit that stands for several verses: "Luke 10:25-37". */
  passage?: string;
  /** The verse of the passage that answers, where that is not its first. */
  answer?: Pick<BibleSearchResult, 'reference' | 'chapter' | 'verse' | 'text'>;

  /** Of a hit by its Greek or Hebrew word. */
  strongs?: string;
  lemma?: string | null;
  gloss?: string;
  formCount?: number;

  /** What the passage is called, or the topic that lists the verse. */
  matchedTopic?: string;
  /** Whether a language model chose the topic, and why not. */
  aiSelected?: boolean;
  fallbackReason?: string;

  /** On hits by meaning and by cross reference: the book's number. */
  bookId?: number;
  cosine?: number;
  semanticMatch?: true;
  /** Which wording of the question is nearest to the verse. */
  matchedVia?: 'original' | 'rewrite';
  rewrittenQuery?: string | null;
  originalQuery?: string;
  /** A model found that the verse answers the question. */
  aiVerified?: true;
  tskRelated?: true;
}

/** What was searched for in place of the words of the query. */
export type SearchExpansion =
  | { kind: 'lexical'; term: string; phrases: string[] }
  | { kind: 'topical'; term: string; refs: string[] };

export type BibleSearchResults = BibleSearchResult[] & {
  /** The words that were looked for: of a question what it asks for, and without slips. */
  searched?: string;
  expansion?: SearchExpansion;
  /** The words that no version has, with those that were searched for instead. */
  corrections?: { typed: string; meant: string }[];
  /** Names in the query that others write so, whose verses are shown besides: "kain" is Cain. */
  namesakes?: { typed: string; meant: string }[];
  /** No verse has what was typed in quotation marks. */
  lacksPhrase?: boolean;
  /** The question asked for what is said of a subject, and not for its words. */
  areOnSubject?: boolean;
};

export interface BibleSearchOptions {
  /** A version's id in lower case; the KJV unless given. */
  translation?: string;
  limit?: number;
  /** Only verses of this part of the Bible. */
  testament?: 'OT' | 'NT';
}
