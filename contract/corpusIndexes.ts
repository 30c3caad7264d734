/** Which books use which words, and which words stand in which verses. */

export const CORPUS_TERM_FILE = '/data/corpus-term-index.json';
export const VERSE_STRONGS_FILE = '/data/verse-strongs-index.json';

export interface CorpusTermIndex {
  /** By stem: the books that use it, as [place in `books`, how often]. */
  index: Record<string, [book: number, count: number][]>;
  /** By stem, how many books use it, where that is more than `index` lists. */
  df?: Record<string, number>;
  books: { id: string; title: string }[];
  /** How many words each of `books` has. */
  bookTokens: number[];
  totalBooks: number;
  generated: string;
  files: number;
  vocabulary: number;
  tokens: number;
}

/** By verse, "John 3:16": the Strong's numbers of its words in their order, without leading zeros. */
export type VerseStrongsIndex = Record<string, string[]>;
