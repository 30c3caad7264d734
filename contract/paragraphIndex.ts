/** The files that say which paragraphs of the library have a word. */

export const PARAGRAPH_INDEX_FOLDER = '/data/paragraph-index/';

/** One for the words of each first letter; "_" for those that begin with anything but a to z. */
export interface ParagraphIndexShard {
  /** Slugs, the same list in every shard. */
  books: string[];
  /** How many words each of `books` has. */
  lengths: number[];
  /** By the family of a word, `tracedFamily`: for each book that has it, where it stands. */
  index: Record<string, ParagraphPosting[]>;
}

/**
 * The word's paragraphs, in order, each as often as it has the word. They count all `<p>` elements of
 * the book's file.
 */
export type ParagraphPosting = [book: number, ...paragraphs: number[]];

export function paragraphShardOf(family: string): string {
  const letter = family.charAt(0);
  return /[a-z]/.test(letter) ? letter : '_';
}

export function paragraphShardPath(name: string): string {
  return `${PARAGRAPH_INDEX_FOLDER}${name}.json`;
}

/** All books one after another, as `findPhraseIn` reads them. */
export const WORD_NUMBERS_FILE = `${PARAGRAPH_INDEX_FOLDER}words.bin`;
export const NUMBERED_WORDS_FILE = `${PARAGRAPH_INDEX_FOLDER}words.json`;

export interface NumberedWords extends Pick<ParagraphIndexShard, 'books' | 'lengths'> {
  /** A word's number is its place here. */
  words: string[];
  /** Where each of `books` ends in the file of the numbers. */
  ends: number[];
}
