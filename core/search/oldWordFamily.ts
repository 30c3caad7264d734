import { SAME_SPELLINGS, SAME_WORDS } from './sameWords';
import { isTermStopWord } from './termStem';
import { wordFamily } from './wordFamily';
import { writtenWords } from './words';

/** The oldest prints have "heauen", "Iohn" and "purgatorie". */
const foldOldLetters = (word: string) => word.replaceAll('v', 'u').replace(/[jy]/g, 'i');

const knownAs = (word: string) => foldOldLetters(word.replace(/(?<=.{4})e$/, ''));

/** The words that no rule tells, by their old letters: "iustification", "baptisme". */
const TODAY = new Map(
  [...SAME_WORDS.keys(), ...SAME_SPELLINGS.keys()].map((word) => [knownAs(word), word]),
);

/** How old prints spell what is spelled otherwise today. */
const OLD_SPELLINGS: [old: RegExp, today: string][] = [
  // "vse", "heauen", "sonne", "cardinall", "catholike", "antiquitie", "graunt"
  [/^v(?![aeiou])/, 'u'],
  [/(?<=[aeiou])u(?=[aeiou])/g, 'v'],
  [/([bdgmnprt])\1e(?=s?$)/, '$1'],
  [/(?<=[a-z]{3}[au])ll(?=s?$)/, 'l'],
  [/(?<=t|ol)ike(?=s?$)|ique(?=s?$)|(?<=[a-z]{3})ick(?=s?$)/, 'ic'],
  [/(?<=ss)e$/, ''],
  [/nesse$|(?<=[a-z]{2}[dklst])nes$/, 'ness'],
  [/(?<=[a-z]{4})ie$/, 'y'],
  [/aun(?=[cdg])|(?<=[a-z])aun(?=t)/, 'an'],
];

/** "Sinne" is "sin", and "baptisme" "baptism". */
export const todaysWord = (word: string): string =>
  TODAY.get(knownAs(word)) ??
  OLD_SPELLINGS.reduce((text, [old, today]) => text.replace(old, today), word);

/** Long texts have the same words again and again. */
const families = new Map<string, string>();

/** As `wordFamily`, for texts in which old prints stand beside new ones. */
export function oldWordFamily(word: string): string {
  const family = families.get(word) ?? foldOldLetters(wordFamily(todaysWord(word)));
  families.set(word, family);
  return family;
}

const SHORTEST = 3;

/** The words that say what a text is about. */
export const tellingWords = (text: string): string[] => writtenWords(text).filter(isTelling);

export const isTelling = (word: string) => word.length >= SHORTEST && !isTermStopWord(word);
