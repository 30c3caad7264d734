/** Expressions for the full-text index. Every word is quoted, so that none is read as an operator. */
import { foldLigatures } from '@core/books/searchText';
import { waysToWrite, withApostrophes } from '@core/search/typedPhrase';

export const quote = (text: string) => `"${text}"`;

/** For words that may have quotation marks and ligatures. */
export const quotePlain = (text: string) => quote(foldLigatures(text.replaceAll('"', ' ')));

export const anyOf = (expressions: readonly string[]) => `(${expressions.join(' OR ')})`;
export const allOf = (expressions: readonly string[]) => expressions.join(' AND ');

/** A phrase as it was typed: "the lords day" is printed with an apostrophe. */
export const quotePhrase = (phrase: string) =>
  anyOf(waysToWrite(withApostrophes(phrase.split(' '))).map((words) => quote(words.join(' '))));

export const inText = (expression: string) => `text : ${expression}`;
/** The title of a book says nothing of each of its passages. */
export const inPassage = (expression: string) => `{text headings} : ${expression}`;
export const inBook = (text: string) => `book : ${quote(text)}`;

/** One for each word of a name, without initials. */
export const byAuthor = (name: string): string[] =>
  (name.match(/[\p{L}\p{N}]{2,}/gu) ?? []).map(inBook);
