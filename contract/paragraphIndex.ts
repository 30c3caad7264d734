/** The files that say which paragraphs of the library have a word. */

export const PARAGRAPH_INDEX_FOLDER = '/data/paragraph-index/';

/** One for the stems of each first letter; "_" for those that begin with anything but a to z. */
export interface ParagraphIndexShard {
  /** Slugs, the same list in every shard. */
  books: string[];
  /** By stem: for each book that has it, the paragraphs in the order of the book. */
  index: Record<string, ParagraphPosting[]>;
}

/** Paragraphs count all `<p>` elements of the book's file. */
export type ParagraphPosting = [book: number, ...paragraphs: number[]];

export function paragraphShardOf(stem: string): string {
  const letter = stem.charAt(0);
  return /[a-z]/.test(letter) ? letter : '_';
}

export function paragraphShardPath(name: string): string {
  return `${PARAGRAPH_INDEX_FOLDER}${name}.json`;
}
