/** What Threads counts in the library's books: a word in all its forms, or a phrase as it stands. */
import { foldLigatures } from '../books/searchText';
import type { Span } from '../text/spans';
import { sameSpelling, wordFamily } from './wordFamily';

/** "Lord’s" is one word. */
const WORD = /\p{L}[\p{L}\p{M}]*(?:['’]\p{L}+)*/gu;
const POSSESSIVE = /['’]s?$/i;
const SENTENCE_END = /[.!?]/;

/** Shorter words are too many, and are counted in phrases only. */
const SHORTEST_TRACED = 4;
/** Those of "Mr." and "St." end no sentence. */
const LONGEST_ABBREVIATION = 3;
/** Spellings of one word differ after these letters. */
const COMMON_START = 2;

export const wordsOf = (text: string): string[] => foldLigatures(text).match(WORD) ?? [];

/** What all forms of a word have in common; empty for a word that is not counted by itself. */
export function tracedFamily(word: string): string {
  const letters = word.replace(POSSESSIVE, '');
  // "We’ll" is not "well".
  const isOneWord = !/['’]/.test(letters);
  return isOneWord && letters.length >= SHORTEST_TRACED ? wordFamily(letters) : '';
}

/**
 * Finds the places of what was typed, whose marks don't matter. Where short words are counted too,
 * `familyOf` is `wordFamily`.
 */
export function createTracer(typed: string, familyOf = tracedFamily): (text: string) => Span[] {
  const words = wordsOf(typed);
  const [word = '', ...others] = words;
  return others.length > 0 ? phraseFinder(words) : wordFinder(familyOf(word), familyOf);
}

function wordFinder(family: string, familyOf: (word: string) => string) {
  const isSame = new Map<string, boolean>();
  return (text: string): Span[] =>
    [...text.matchAll(WORD)]
      .filter(([word]) => {
        const is = isSame.get(word) ?? (family !== '' && familyOf(foldLigatures(word)) === family);
        isSame.set(word, is);
        return is;
      })
      .map(({ index, 0: { length } }) => ({ index, length }));
}

function phraseFinder(words: string[]) {
  const isSame = words.map(spellingOf);
  return (text: string): Span[] =>
    wordRuns(text).flatMap((run) =>
      findRuns(run, ({ word }, at) => isSame[at]?.(word) ?? false, words.length).map((at) => {
        const [first, last] = [run[at] as Word, run[at + words.length - 1] as Word];
        return { index: first.index, length: last.index + last.length - first.index };
      }),
    );
}

/** Where so many entries in a row are the wanted ones. Of places that overlap, the first counts. */
export function findRuns<Entry>(
  entries: readonly Entry[],
  isWanted: (entry: Entry, at: number) => boolean,
  length: number,
): number[] {
  const found: number[] = [];
  for (let start = 0; start + length <= entries.length; start++) {
    let same = 0;
    while (same < length && isWanted(entries[start + same] as Entry, same)) same += 1;
    if (same < length) continue;
    found.push(start);
    start += length - 1;
  }
  return found;
}

interface Word extends Span {
  word: string;
}

/** The words among which a phrase can stand: no end of a sentence, and no number, parts them. */
export function wordRuns(text: string): Word[][] {
  const runs: Word[][] = [];
  let previous: Word | undefined;
  for (const { index, 0: word } of text.matchAll(WORD)) {
    const next = { index, length: word.length, word };
    if (previous && standTogether(previous, text.slice(previous.index + previous.length, index)))
      runs.at(-1)?.push(next);
    else runs.push([next]);
    previous = next;
  }
  return runs;
}

/** Commas and line breaks may stand between the words of a phrase. */
function standTogether({ length }: Word, between: string): boolean {
  if (between === ' ') return true;
  if (/\d/.test(between)) return false;
  return !SENTENCE_END.test(between) || length <= LONGEST_ABBREVIATION;
}

/** "Armour" is also "armor" and "armour’s", but not "armours". */
export function spellingOf(typed: string): (word: string) => boolean {
  const [wanted, spelling] = [plain(typed), sameSpelling(plain(typed))];
  const start = wanted.slice(0, COMMON_START);
  const isSame = (word: string) =>
    word === wanted || (word.startsWith(start) && sameSpelling(word) === spelling);
  return (written) => {
    const word = plain(written);
    if (!word.startsWith(start)) return false;
    return (
      isSame(word) || (POSSESSIVE.test(written) && isSame(plain(written.replace(POSSESSIVE, ''))))
    );
  };
}

const plain = (word: string) => foldLigatures(word).replace(/['’]/g, '').toLowerCase();
