import { affixOf, isOwned } from './meanings';
import { codesOf, type SourceWord } from './oshbText';
import type { Rendering } from './renderingCounts';

/** English words in their order, each run with the morpheme to which it belongs. */
export type Gloss = { text: string; morpheme: number }[];

/** What a clause begins with in English, and a preposition says in Hebrew. */
const BEGINS_CLAUSE = /^(when|while|as|after|with|for)$/i;

/** Gives each English word to one of the morphemes: "and | to | your | people". */
export function shareOut(source: SourceWord, { words, morphemes }: Rendering): Gloss {
  const stem = source.prefixes.length;
  const main = morphemes.includes(stem) ? stem : (morphemes.at(-1) ?? stem);
  const [before, after] = [
    morphemes.filter((index) => index < main),
    morphemes.filter((index) => index > main),
  ];
  const ofPrefixes = wordsOfPrefixes(source, words, before);
  const owners = words.map((_, at) => ofPrefixes[at] ?? main);
  for (const index of after) {
    const at = wordOfSuffix(source, words, index, ofPrefixes.length, (at) => owners[at] === main);
    if (at >= 0) owners[at] = index;
  }
  // "before" renders a preposition and its noun together.
  const code = codesOf(source)[main] ?? '';
  const isRendered = owners.includes(main) || (after.length > 0 && /^(R|To)/.test(code));
  const donor = isRendered ? undefined : donorOf(source, main, before, owners);
  return words.map((text, at) => {
    const owner = owners[at] ?? main;
    return { text, morpheme: owner === donor && !/^and$/i.test(text) ? main : owner };
  });
}

/** For each of the first words, the prefix that it renders. */
function wordsOfPrefixes(source: SourceWord, words: string[], prefixes: number[]): number[] {
  const codes = codesOf(source);
  const owners: number[] = [];
  for (const index of prefixes) {
    const { renderings } = affixOf(source, index);
    const isPreposition = /^R/.test(codes[index] ?? '');
    // "When he had finished" has no "and", but the "in" of "in his finishing".
    const isBeforePreposition =
      !isPreposition && /^R/.test(codes[index + 1] ?? '') && codes[source.prefixes.length] !== 'Ti';
    const renders = (word: string) =>
      renderings.test(word) && !(isBeforePreposition && BEGINS_CLAUSE.test(word));
    // "out of", "according to".
    const most = owners.length + (isPreposition ? 3 : 1);
    while (owners.length < most && renders(words[owners.length] ?? '')) owners.push(index);
  }
  return owners;
}

/** The place of the word that renders a suffix, of those that are free; -1 where there is none. */
function wordOfSuffix(
  source: SourceWord,
  words: string[],
  index: number,
  start: number,
  isFree: (at: number) => boolean,
): number {
  const { renderings } = affixOf(source, index);
  const suits = (word: string, at: number) => isFree(at) && renderings.test(word);
  // A participle's suffix may come first, as a noun's does: "my shepherd".
  const isVerb = !isOwned(source) && /^V.[^r]/.test(codesOf(source)[source.prefixes.length] ?? '');
  if (!isVerb) return words.findIndex(suits);
  // The first word of a verb's rendering is its subject: "he saw".
  const last = words.findLastIndex(suits);
  return last > start ? last : -1;
}

/** The prefix whose words render the main morpheme too. */
function donorOf(source: SourceWord, main: number, prefixes: number[], owners: number[]) {
  const codes = codesOf(source);
  const donors = /^[CDRT]/.test(codes[main] ?? '') ? /^[RTC]/ : /^[RT]/;
  return prefixes.findLast((index) => donors.test(codes[index] ?? '') && owners.includes(index));
}
