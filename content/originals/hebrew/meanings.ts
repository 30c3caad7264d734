/** The usual English of a Hebrew word, whatever the translation has in a verse. */
import { type Affix, prefixOf, suffixOf } from './affixes';
import type { EtcbcWord } from './etcbc';
import { COMPOUND_GLOSSES, FIXED_GLOSSES } from './fixedGlosses';
import { codeOf, codesOf, type SourceWord } from './oshbText';
import type { Usage } from './usage';
import { toBe, verbMeaning } from './verbMeanings';

export const TO_BE = 'H1961';
const HE = 'H1931';
const STILL = 'H5750';
const FACE = 'H6440';
const UPON = 'H5921';
const YEAR = 'H8141';
const FROM = 'H4480';
const ALONE = 'H905';
/** With a prefix these are prepositions: "in the midst of them" is "among them". */
const MIDST = new Set(['H7130', 'H8432']);

/** "Sons of Israel", where the usual English is the singular. */
const PLURALS: Readonly<Record<string, string>> = {
  ...{ son: 'sons', day: 'days', man: 'men', word: 'words', father: 'fathers', city: 'cities' },
  ...{ name: 'names', stone: 'stones', king: 'kings', servant: 'servants', house: 'houses' },
};

/** Of each morpheme; empty where it has no English of its own. */
export function meanings(
  source: SourceWord,
  database: (EtcbcWord | undefined)[],
  usage: Usage,
): string[] {
  return codesOf(source).map((_, index) => {
    const joined = joinedMeaning(source, index) ?? pronounMeaning(source, index);
    if (joined !== undefined) return joined;
    return index === source.prefixes.length
      ? stemMeaning(source, database[index], usage)
      : affixMeaning(source, index, usage);
  });
}

/** Where a prefix and its noun are one in English: "in the midst of" is "within". */
function joinedMeaning(source: SourceWord, index: number): string | undefined {
  const { word, prefixes } = source;
  const isStem = index === prefixes.length;
  const isLastPrefix = index === prefixes.length - 1;
  const last = prefixes.at(-1);
  const compound = COMPOUND_GLOSSES[`${last} ${word.s}`];
  if (compound && isStem) return compound;
  if (compound && isLastPrefix) return '';
  if (word.s === FACE && isStem && last === 'm') return 'before';
  if (isInMidst(source) && isStem) return 'within';
  if (isInMidst(source) && isLastPrefix && last === 'b') return '';
  // "To his loneliness" is "alone", and with "from" it is "besides".
  if (word.s === ALONE && last === 'l' && codesOf(source)[index] !== 'C') {
    return isStem ? (prefixes.includes('m') ? 'besides' : 'alone') : '';
  }
  return undefined;
}

function pronounMeaning(source: SourceWord, index: number): string | undefined {
  const code = codesOf(source)[index] ?? '';
  return /^Sp3[mf]s/.test(code) && mayMeanThing(source) ? himOrIt(code) : undefined;
}

export const himOrIt = (code: string) => (/3m/.test(code) ? 'him, it' : 'her, it');

/** "In it" is as likely as "in him", but "to him" is nearly always said of a person. */
export function mayMeanThing(source: SourceWord): boolean {
  const { word, letter, prefixes } = source;
  if (codeOf(source) === 'To') return codesOf(source)[prefixes.length - 1] !== 'R';
  return /^[bm]$/.test(letter ?? '') || word.s === UPON || word.s === FROM;
}

function affixMeaning(source: SourceWord, index: number, usage: Usage): string {
  const { word, prefixes } = source;
  const code = codesOf(source)[index];
  // "From to above" is "from above".
  if (prefixes[index] === 'l' && prefixes[index - 1] === 'm') return '';
  // "the this".
  if (code === 'Td' && codeOf(source).startsWith('P')) return '';
  if (code === 'Td' && /^V.r/.test(codeOf(source)) && usage.isFinite(word.s)) return 'who';
  const { meaning } = affixOf(source, index);
  // A preposition swallows the article that follows it.
  return code === 'Rd' ? `${meaning} the` : meaning;
}

export function affixOf(source: SourceWord, index: number): Affix {
  const letter = source.prefixes[index];
  return letter ? prefixOf(letter) : suffixOf(codesOf(source)[index] ?? '', isOwned(source));
}

/** Whether its suffix is an owner: "his name". */
export function isOwned(source: SourceWord): boolean {
  return !isPlace(source) && /^(N|A|V[^hp]c|V.[rs])/.test(codeOf(source));
}

/** "Before them" and "among them" have a noun in Hebrew, whose suffix is no owner. */
export function isPlace(source: SourceWord): boolean {
  return isInMidst(source) || (source.word.s === FACE && /[lm]/.test(source.prefixes.at(-1) ?? ''));
}

function isInMidst({ word, prefixes }: SourceWord): boolean {
  return MIDST.has(word.s) && /[bm]/.test(prefixes.at(-1) ?? '');
}

function stemMeaning(source: SourceWord, tagged: EtcbcWord | undefined, usage: Usage): string {
  const { word, letter } = source;
  if (letter) return prefixOf(letter).meaning;
  const beingOf = word.s === TO_BE ? toBe(word.m) : undefined;
  if (beingOf) return beingOf;
  // "In them": no preposition stands before "they".
  if (/R\w?\/Pp3/.test(word.m)) return word.s === HE ? himOrIt(word.m) : 'them';
  if (word.s === HE && !/Td\//.test(word.m)) return /3f/.test(word.m) ? 'she, it' : 'he, it';
  // "While he still lives", but "no one sinned again".
  if (word.s === STILL) return word.m.includes('/S') ? 'still' : 'again';
  return dictionaryMeaning(source, tagged, usage);
}

function dictionaryMeaning(
  source: SourceWord,
  tagged: EtcbcWord | undefined,
  usage: Usage,
): string {
  const { word } = source;
  const code = codeOf(source);
  // What is only read stands beside another word's tags.
  const lexeme = word.nk ? (usage.inStem(word.s, code.charAt(1)) ?? '') : lexemeGloss(tagged);
  // A noun that is counted under a verb: "lion" under "dig", and "teacher" under "teach".
  if (/^[NA]/.test(code) && usage.isVerb(word.s) && lexeme) return lexeme;
  const fixed = FIXED_GLOSSES[word.s];
  const usual = usage.usual.get(word.s) ?? '';
  // "Enemy" and "baker" have the form of a verb, and never are one.
  if (code.startsWith('V') && usage.isFinite(word.s)) {
    return verbMeaning(fixed ?? (lexeme || usual), source, usage);
  }
  // With a suffix the object marker is just the pronoun.
  if (fixed) return /To\/Sp/.test(word.m) ? '' : fixed;
  const meaning = usual || lexeme;
  // "His year", where the usual English is "years".
  if (/^Nc.s/.test(code) && meaning === `${lexeme}s` && !isCounted(word)) return lexeme;
  return /^Nc.p/.test(code) ? (PLURALS[meaning] ?? meaning) : meaning;
}

/** "Nine hundred years" has the singular in Hebrew. */
function isCounted({ s, m }: SourceWord['word']): boolean {
  return s === YEAR && m.endsWith('a');
}

/** In angle brackets the database describes what it does not translate. */
export function lexemeGloss(tagged: EtcbcWord | undefined): string {
  return !tagged || tagged.gloss.includes('<') ? '' : tagged.gloss.replaceAll(', to ', ', ');
}
