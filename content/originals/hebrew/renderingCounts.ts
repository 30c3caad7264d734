/** Counts what the translation has for each Hebrew word all through the text. */
import { wordKey } from '@core/bible/words';
import { type Bible, mapVerses, type VerseRef } from '../../formats/bible';
import { AUXILIARIES, isContentWord } from '../english/smallWords';
import { Tally } from '../tally';
import { isPronoun } from './affixes';
import { codeOf, type SourceWord } from './oshbText';

/** English words of a verse, and the morphemes of the Hebrew word that they render together. */
export interface Rendering {
  words: string[];
  morphemes: number[];
  /** The two sources of the links differ. */
  isDisputed?: boolean;
}

/** What the translation has for a word of a verse. */
export type RenderingsAt = (ref: VerseRef, word: number) => Rendering[];

/** By Strong's number. */
export type RenderingCounts = ReturnType<typeof countRenderings>;

/** In place of a Strong's number: for all small words together. */
export const ANY = '';

export function countRenderings(text: Bible<SourceWord[]>, renderingsAt: RenderingsAt) {
  const counts = {
    /** "N" for a noun. */
    classes: new Tally(),
    /** "q" for the simple verb. */
    stems: new Tally(),
    /** Those that are more than participles. */
    finite: new Set<string>(),
    /** The English, without its small words, and each word of it. */
    phrases: new Tally(),
    single: new Tally(),
    /** All words for a preposition, conjunction or particle, and by `ANY` those for all of them. */
    small: new Tally(),
    /** The small word for a noun, as "each" for "man". */
    bare: new Tally(),
    /** Small words for any other, where there is nothing else. */
    alone: new Tally(),
    /** By the verb's stem too: "bring out", and each word. */
    verbs: new Tally(),
    inStems: new Tally(),
  };

  function countWord({ word }: SourceWord, code: string): void {
    counts.classes.add(word.s, code.charAt(0));
    if (code.startsWith('V')) counts.stems.add(word.s, code.charAt(1));
    if (/^V.[pqiwvhj]/.test(code)) counts.finite.add(word.s);
  }

  function countSmallWords(source: SourceWord, words: string[]): void {
    const strongs = source.word.s;
    for (const key of isSmall(source) ? words.map(keyOf) : []) {
      counts.small.add(strongs, key);
      counts.small.add(ANY, key);
    }
    if (isCommonNoun(source)) counts.bare.add(strongs, bareOf(words));
    if (!words.some(isTelling)) for (const word of words) counts.alone.add(strongs, wordKey(word));
  }

  function countVerb(strongs: string, code: string, words: string[]): void {
    const verb = verbFor(code, words);
    const isPassive = /^V.s/.test(code);
    if (verb && isPassive) counts.verbs.add(`${strongs} passive`, verb.replace(/^be /, ''));
    else if (verb) counts.verbs.add(`${strongs} ${code.charAt(1)}`, verb);
  }

  function countContentWords(source: SourceWord, code: string, rendering: Rendering): void {
    const strongs = source.word.s;
    const english = rendering.words.filter(isContentWord);
    const stem = code.startsWith('V') ? code.charAt(1) : '';
    for (const word of english) counts.inStems.add(`${strongs} ${stem}`, wordKey(word));
    if (english.length === 0 || !rendering.morphemes.includes(source.prefixes.length)) return;
    // "Brace yourself", for "gird your loins".
    const isNoRendering = isCommonNoun(source) && /sel(f|ves)$/i.test(english.join(' '));
    if (!isNoRendering) counts.phrases.add(strongs, english.join(' '));
    for (const word of english) counts.single.add(strongs, wordKey(word));
  }

  mapVerses(text, (sources, ref) => {
    for (const [index, source] of sources.entries()) {
      const code = codeOf(source);
      countWord(source, code);
      for (const rendering of renderingsAt(ref, index)) {
        countSmallWords(source, rendering.words);
        countVerb(source.word.s, code, rendering.words);
        countContentWords(source, code, rendering);
      }
    }
  });
  return counts;
}

/** The English verb where the Hebrew form shows it whole: "bring down", "be put to death". */
function verbFor(code: string, words: string[]): string | undefined {
  // "He made him king" has the verb "make king".
  const made = words.findIndex((word) => /^made$/i.test(word));
  const isMade = /^V.[pqw]/.test(code) && made >= 0 && isPronoun(words[made + 1] ?? '');
  const isWhole = isMade || /^V.[ijvhcs]/.test(code);
  return isWhole ? verbIn(words)?.replace(/^made\b/i, 'make') : undefined;
}

/** "Be put to death", of "he shall be put to death". */
function verbIn(words: string[]): string | undefined {
  const from = words.findIndex(isContentWord);
  // "Bring him down" is "bring down".
  const own = words
    .slice(from, words.findLastIndex(isContentWord) + 1)
    .filter((word) => !isPronoun(word));
  // "The singer" is no verb, but "become the father" is one.
  if (from < 0 || /^(the|an?)$/.test(own[0] ?? '') || own.some((word) => /^\p{Lu}/u.test(word)))
    return;
  const before = (words[from - 1] ?? '').toLowerCase();
  const helper = before === 'let' ? before : AUXILIARIES.get(before);
  return [...(helper === 'let' || helper === 'be' ? [helper] : []), ...own].join(' ');
}

/** Whether a word may be all that a gloss has for a noun or verb: "up" and "has" may not. */
export function isTelling(word: string): boolean {
  return isContentWord(word) && !/^(like|up|does|has)$/i.test(word);
}

export function isCommonNoun(source: SourceWord): boolean {
  return codeOf(source).startsWith('Nc');
}

/** A preposition, conjunction, particle, pronoun or adverb. */
export function isSmall(source: SourceWord): boolean {
  return source.word.s !== '' && /^[RCTPD]/.test(codeOf(source));
}

/** English adds them as it needs them, whatever Hebrew has. */
export const FILLER =
  /^(and|i|me|my|you|your|he|him|his|she|her|it|its|we|us|our|they|them|their)$/;

/** The small word that stands for a noun, as "each" for "man"; none where the noun is rendered. */
export function bareOf(words: string[]): string {
  if (words.some((word) => isContentWord(word) || /^(being|might|will)$/i.test(word))) return '';
  return words.map(keyOf).findLast((word) => !FILLER.test(word) && word !== 'the') ?? '';
}

/** "Isn't" has the "not" of its Hebrew word. */
export function keyOf(word: string): string {
  return /n[’']t$/i.test(word) ? 'not' : wordKey(word);
}
