import { pointedHebrew } from '@core/text/pointedHebrew';
import { countEnglish, isCommonEnglish } from './english';
import type { ListLanguage } from './listRequests';
import { findInWordList } from './wordLists';

export const LONGEST_TEXT = 400;
const MOST_WORDS = 24;

export interface WordHit {
  lang: ListLanguage;
  /** The word as the list has it. */
  head: string;
  gloss: string;
  /** False for a dictionary form that was guessed from a Latin ending. */
  exact: boolean;
}

export interface SelectionLookup extends Omit<WordHit, 'lang'> {
  lang: ListLanguage | 'mixed';
  /** The same word in other languages, the likelier ones first. */
  alternatives: WordHit[];
  phrase?: true;
  /** The parts of the gloss of a phrase that was looked up word by word. */
  words?: string[];
}

const LATIN_SCRIPT: ListLanguage[] = ['latin', 'french', 'german'];

/** In the order in which they are tried. */
const LATIN_ENDINGS =
  'orum arum ibus erunt atur antur que is em um us am as os ae es im i o a e'.split(' ');
const DICTIONARY_ENDINGS = ['', 'us', 'um', 'a', 'is', 'o', 'e'];

const FRENCH_LETTERS = /[àâäçéèêëîïôœùûüÿ]/i;
const GERMAN_LETTERS = /[äöüß]/i;

/** The meaning of a selected word or phrase; null for English, and for what no list has. */
export async function lookupSelection(selected: string): Promise<SelectionLookup | null> {
  const text = selected.trim();
  if (!mayBeForeign(text)) return null;
  const words = wordsOf(text);
  return words.length > 1 ? lookupPhrase(text, words) : lookupWord(text);
}

/** Tells English apart without loading a list: most of what is selected is English. */
export function mayBeForeign(text: string): boolean {
  if (text.length > LONGEST_TEXT) return false;
  if (scriptLanguage(text)) return true;
  const words = wordsOf(text).map(normalizeWord).filter(isLongEnough);
  if (words.length === 1) return !words.every(isCommonEnglish);
  return countEnglish(words) < words.length / 2;
}

export function scriptLanguage(text: string): 'greek' | 'hebrew' | null {
  if (/[\u0370-\u03ff\u1f00-\u1fff]/.test(text)) return 'greek';
  return /[\u0590-\u05ff\ufb1d-\ufb4f]/.test(text) ? 'hebrew' : null;
}

/** A word as the lists write it. */
export function normalizeWord(word: string): string {
  return pointedHebrew(word)
    .toLowerCase()
    .replace(/[^\p{L}\p{M}'-]/gu, '');
}

/** A Hebrew maqaf joins words as a space does. */
function wordsOf(text: string): string[] {
  return text.split(/[\s\u05be]+/).filter(Boolean);
}

function isLongEnough(key: string): boolean {
  return key.length > 1;
}

async function lookupPhrase(text: string, words: string[]): Promise<SelectionLookup | null> {
  const script = scriptLanguage(text);
  const keys = words.map(normalizeWord);
  for (const lang of script ? [script] : LATIN_SCRIPT) {
    const hit = await lookupForeignWord(lang, keys.filter(Boolean).join(' '));
    if (hit) return { ...hit, alternatives: [], phrase: true };
  }

  const found = (await Promise.all(words.slice(0, MOST_WORDS).map(lookupWord))).filter(
    (it) => !!it,
  );
  // Nearly every English sentence has a word that is also a foreign one.
  if (found.length <= (script ? 0 : countEnglish(keys.slice(0, MOST_WORDS)))) return null;
  const glosses = new Set(found.map(({ head, gloss }) => `${head} — ${gloss}`));
  return {
    lang: script ?? 'mixed',
    head: text,
    gloss: [...glosses].join('; '),
    words: [...glosses],
    exact: false,
    alternatives: [],
    phrase: true,
  };
}

async function lookupWord(word: string): Promise<SelectionLookup | null> {
  const key = normalizeWord(word);
  if (!isLongEnough(key)) return null;
  const script = scriptLanguage(word);
  if (!script && isCommonEnglish(key)) return null;

  const hits = await Promise.all(
    (script ? [script] : LATIN_SCRIPT).map((lang) => lookupForeignWord(lang, key)),
  );
  const [best, ...alternatives] = hits
    .filter((hit) => hit !== null)
    .sort((a, b) => likelihood(b, word) - likelihood(a, word));
  return best ? { ...best, alternatives } : null;
}

/** A key as `normalizeWord` gives it, or several with a space between them. */
export async function lookupForeignWord(lang: ListLanguage, key: string): Promise<WordHit | null> {
  const forms = lang === 'latin' ? [key, ...latinDictionaryForms(key)] : [key];
  const found = await findInWordList(lang, forms);
  return found && { lang, head: found.word, gloss: found.gloss, exact: found.word === key };
}

function latinDictionaryForms(word: string): string[] {
  return LATIN_ENDINGS.filter(
    (ending) => word.length > ending.length + 2 && word.endsWith(ending),
  ).flatMap((ending) => DICTIONARY_ENDINGS.map((other) => word.slice(0, -ending.length) + other));
}

function likelihood({ lang, exact }: WordHit, word: string): number {
  const [hasFrench, hasGerman] = [FRENCH_LETTERS.test(word), GERMAN_LETTERS.test(word)];
  let score = exact ? 2 : 0;
  if (lang === 'french' && hasFrench) score += 3;
  if (lang === 'german' && hasGerman) score += 3;
  if (lang === 'german' && /^[A-Z]/.test(word)) score += 1;
  if (lang === 'latin' && !hasFrench && !hasGerman) score += 1;
  return score;
}
