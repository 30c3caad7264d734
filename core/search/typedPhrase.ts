/** A phrase as people type it, and how else a text may have it. */

/** Of a phrase with many words that are written in several ways, the last ones stay as they were typed. */
const MOST_WAYS = 16;

/**
 * What may be printed between two words of a phrase, for a pattern without the flag `u`, with which the
 * same search can take many times as long.
 */
export const BETWEEN_WORDS = '[^\\0a-z0-9À-ʯͰ-῿]+';

/**
 * Of each word, the forms that it stands for: many leave the apostrophe out of "the Lord's day". What
 * ends a phrase owns nothing: "the kings" are several.
 */
export const withApostrophes = (words: readonly string[]): string[][] =>
  words.map((word, at) => {
    const mayOwn = at < words.length - 1 && /[a-z]{3}s$/i.test(word);
    return mayOwn ? [word, `${word.slice(0, -1)}'s`] : [word];
  });

const ONCE_TWO_WORDS =
  /\b(to(?=[- ]?(?:day|morrow|night)\b)|for(?=[- ]?ever\b)|(?:any|every|some)(?=[- ]?one\b))[- ]?/gi;

/** A pattern that also finds "to-day", "for ever" and "every one", but not "from day to day". */
export const inTwoWords = (pattern: string) =>
  pattern.replace(ONCE_TWO_WORDS, (_, first) => `(?<!\\bday\\s)${first}[-\\s]?`);

/**
 * The same for the pattern of a phrase, whose spaces may be the ends of lines. People leave out all
 * that is printed between words: "holy holy holy" is found with its commas, and "where is thy sting o
 * grave" over two sentences.
 */
export function withLeftOutMarks(pattern: string): string {
  return inTwoWords(pattern)
    .replace(/['‘’](s\b)?/gi, (_, s) => (s ? `['‘’]?${s}` : "['‘’]"))
    .replace(/(?<=[a-z]{3})s(?=\s)/gi, "['‘’]?$&['‘’]?")
    .replace(/(?<=[\p{L}\p{N}?]) +/gu, BETWEEN_WORDS)
    .replace(/ +/g, '\\s+');
}

/** The phrase with each form of each word. */
export function waysToWrite(forms: readonly string[][]): string[][] {
  let ways: string[][] = [[]];
  for (const ofWord of forms) {
    const isTooMuch = ways.length * ofWord.length > MOST_WAYS;
    const next = isTooMuch ? ofWord.slice(0, 1) : ofWord;
    ways = next.flatMap((form) => ways.map((before) => [...before, form]));
  }
  return ways;
}
