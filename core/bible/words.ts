/**
 * How the words of a verse are counted. Highlights, word marks, selections, printing and the
 * alignment files all store these indexes, so the rule can never change.
 */

/** A run of words inside one verse; both indexes are inclusive. */
export interface WordAnchor {
  verseNum: number;
  startWord: number;
  endWord: number;
}

/** The `endWord` of an anchor that covers its whole verse. */
export const END_OF_VERSE = 1_000_000;

/** Takes the italic and bold tags out of a verse's text. */
export function stripTags(marked: string): string {
  return marked.replace(/<\/?[ib]>/g, '');
}

/** Runs of white space and runs of other characters, in order: joined, they give the text back. */
export function splitTokens(text: string): string[] {
  return text.match(/\s+|\S+/g) ?? [];
}

/** A lone dash, pilcrow or number is no word; "earth." and "{is}" are. */
export function isWord(token: string): boolean {
  return /[A-Za-z]/.test(token);
}

/** The words of a verse with their punctuation, each at its word index. */
export function verseWords(marked: string): string[] {
  return splitTokens(stripTags(marked)).filter(isWord);
}

/** For each token its word index, or null when it is no word. */
export function wordIndexes(tokens: readonly string[]): (number | null)[] {
  let next = 0;
  return tokens.map((token) => (isWord(token) ? next++ : null));
}

/** What a word is looked up by: "Preacher," gives "preacher". */
export function wordKey(token: string): string {
  return token.replace(/[^A-Za-z]/g, '').toLowerCase();
}
