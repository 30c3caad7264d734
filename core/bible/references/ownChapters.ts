import { bookNamedAtEnd } from './bookNames';

/** Not "1 Ch. 5:3" */
const CHAPTER_WORD = /\b[Cc]h(?:ap)?\.(?<![\dI\]]\s*\w+\.)/g;
const LONGEST_NAME = 40;

/**
 * The text without the words that make "ch. iii. 19" a reference, each place as before. Prose takes
 * it for a chapter of the book that was cited last, but in a commentary it is one of the book at
 * hand, unless it follows a name: "Acts, chap. 15".
 */
export const withoutOwnChapters = (text: string): string =>
  text.replace(CHAPTER_WORD, (word, at) =>
    bookNamedAtEnd(text.slice(Math.max(0, at - LONGEST_NAME), at)) ? word : '_'.repeat(word.length),
  );
