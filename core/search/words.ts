// The curly signs are the straight ones as other editions print them. An apostrophe at the edge of a word
// is a quotation mark.
const SEPARATORS =
  /(?:[\s.,;:?!"`()[\]{}—–\-“”„«»…]|(?<![\p{L}\p{M}\d])['’‘]|['’‘](?![\p{L}\p{M}\d]))+/u;
const APOSTROPHES = /['’‘]/;

/** The words as they are written, in lower case: "the lord's". Only these tell a phrase. */
export function writtenWords(text: string): string[] {
  return text.toLowerCase().split(SEPARATORS).filter(Boolean);
}

/** The words that a search knows: an apostrophe parts them, so "lord's" is "lord" and "s". */
export function tokenizeVerseText(text: string | null | undefined): string[] {
  return writtenWords(text ?? '').flatMap(tokensOfWord);
}

export function tokensOfWord(written: string): string[] {
  return written.split(APOSTROPHES).filter(Boolean);
}
