/** The words of the debates, without their endings and in one spelling. */
import { withLeftOutMarks } from '@core/search/typedPhrase';
import { escapeRegExp } from '@core/text/escapeRegExp';

const SUFFIXES: [suffix: string, by: string][] = [
  ['ments', ''],
  ['ment', ''],
  ['ness', ''],
  ['ings', ''],
  ['ing', ''],
  ['ies', 'y'],
  ['ied', 'y'],
  ['edly', ''],
  ['ed', ''],
  ['es', ''],
  ['ly', ''],
  ['s', ''],
];

export function stemDebateWord(word: string): string {
  let stem = word.toLowerCase().replace(/[^a-z]/g, '');
  if (stem.length <= 3) return stem;
  const suffix = SUFFIXES.find(
    ([ending, by]) => stem.endsWith(ending) && stem.length - ending.length + by.length >= 4,
  );
  if (suffix) stem = stem.slice(0, -suffix[0].length) + suffix[1];
  if (stem.length > 4 && /([^aeiou])\1$/.test(stem)) stem = stem.slice(0, -1);
  if (stem.length > 4 && stem.endsWith('e')) stem = stem.slice(0, -1);
  return stem;
}

/** The same for "heaven" and "heauen", "purgatory" and "purgatorie". */
export function matchingStem(word: string): string {
  return stemDebateWord(word).replaceAll('v', 'u').replace(/[jy]/g, 'i');
}

/**
 * A pattern for every word that has the stem, and few others: a long debate is not read word by word.
 * A stem is the beginning of its words but for its last letter; a short word is its own stem.
 */
export function stemPattern(stem: string): string {
  const beginning = stem.length > 3 ? stem.slice(0, -1) : `${stem}(?![a-z])`;
  return `${inOldLettersToo(beginning)}[a-z]*`;
}

/** A pattern that also finds its words as the oldest debates print them: "heauen", "Iohn". */
function inOldLettersToo(pattern: string): string {
  return pattern.replace(/[uv]/g, '[uv]').replace(/[ijy]/g, '[ijy]');
}

/** The words are taken as they stand without them, too. */
const QUOTATION_MARKS = /["“”„«»]/g;

export const wordsLike = (pattern: string) => new RegExp(`(?<![a-z])(?:${pattern})`, 'gi');

/**
 * Finds what was typed in a text in small letters, however a debate prints it: "free will" in
 * "free-will", and "justification" in "iustification".
 */
export function printedPhrase(typed: string): RegExp {
  const words = typed
    .toLowerCase()
    .replace(QUOTATION_MARKS, '')
    .replace(/(?<=\p{L})-(?=\p{L})/gu, ' ');
  return new RegExp(inOldLettersToo(withLeftOutMarks(escapeRegExp(words))));
}
