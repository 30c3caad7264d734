/** What the full-text index is asked for a question. */
import {
  allOf,
  anyOf,
  byAuthor,
  inBook,
  inPassage,
  inText,
  quote,
  quotePhrase,
} from './matchExpressions';
import type { Passages } from './passages';
import type { LibraryQuery } from './readQuery';

export interface WordSearch {
  expression: string;
  /** What a passage counts for being found so. */
  score: number;
  /** What the first one counts besides, for the index knows how rare the words are. */
  rankScore: number;
  /** How many passages are read, unless it is the usual number. */
  most?: number;
}

const RANK_SCORE = 0.5;
const MOST_OF_WRITER = 50;
export const QUOTES_VERSE = 0.7;
const QUOTES_MORE = 0.2;

/** The passages with any of its words, and of these an author's alone where he is wanted. */
export function searchWords(
  { inAnyForm }: Passages,
  { words, phrases, kinds }: LibraryQuery,
  author: string,
): WordSearch | undefined {
  const quoted = phrases.map(quotePhrase);
  const any = [...quoted, ...words.map(inAnyForm)];
  if (any.length === 0) return undefined;
  const must = [...quoted, ...byAuthor(author), inPassage(anyOf(any))];
  // A book of the wanted kind ranks higher, and none is left out for it.
  if (kinds.length > 0) must.push(anyOf([...any, ...kinds.map(inBook)]));
  return { expression: allOf(must), score: 0, rankScore: RANK_SCORE };
}

/** Of the man who is asked for, though others may say more on the subject: "Calvin on prayer" */
export function searchWriter(
  { inAnyForm }: Passages,
  { words, writer }: LibraryQuery,
): WordSearch | undefined {
  const names = writer?.names ?? [];
  const subject = words.filter((word) => !names.includes(word)).map(inAnyForm);
  if (names.length === 0 || subject.length === 0) return undefined;
  const expression = allOf([anyOf(names.map(inBook)), inPassage(anyOf(subject))]);
  return { expression, score: 0, rankScore: RANK_SCORE / 2, most: MOST_OF_WRITER };
}

/**
 * What was typed, word for word, if any passage has it: "faith only", "holy holy holy". Who sets
 * quotation marks or names verses asks for these.
 */
export function searchAsTyped(
  { countOf }: Passages,
  { inOrder, phrases, references }: LibraryQuery,
  books?: string[],
): WordSearch | undefined {
  if (phrases.length > 0 || references.length > 0) return undefined;
  const expression = inOrder
    .map((typed) => inText(quotePhrase(typed)))
    .find((typed) => countOf(typed, books) > 0);
  return expression ? { expression, score: 0, rankScore: RANK_SCORE } : undefined;
}

/** Many a book quotes a verse without its number. */
export function searchQuotations(partsOfVerses: string[]): WordSearch | undefined {
  if (partsOfVerses.length === 0) return undefined;
  const expression = inText(anyOf(partsOfVerses.map(quote)));
  return { expression, score: QUOTES_VERSE, rankScore: QUOTES_MORE };
}
