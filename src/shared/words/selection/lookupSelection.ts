import { latinDictionaryForms } from '@core/text/latinDictionaryForms';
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

/** Of the text around a selection; "foreign" when only that much is known. */
export type TextLanguage = ListLanguage | 'english' | 'foreign';

const LATIN_SCRIPT: ListLanguage[] = ['latin', 'french', 'german'];

const FRENCH_LETTERS = /[àâäçéèêëîïôœùûüÿ]/i;
const GERMAN_LETTERS = /[äöüß]/i;

/**
 * The meaning of a selected word or phrase; null for what no list has, and for what is English in an
 * English text: "sin" and "angel" are German words too.
 */
export async function lookupSelection(
  selected: string,
  textLanguage: TextLanguage = 'english',
): Promise<SelectionLookup | null> {
  const text = selected.trim();
  if (!mayBeForeign(text, textLanguage)) return null;
  const words = wordsOf(text);
  const isEnglish =
    textLanguage === 'english' && !scriptLanguage(text) && (await areEnglish(words));
  if (isEnglish) return null;
  return words.length > 1
    ? lookupPhrase(text, words, textLanguage)
    : lookupWord(text, textLanguage);
}

/** Tells most English apart without loading a list. */
export function mayBeForeign(text: string, textLanguage: TextLanguage = 'english'): boolean {
  if (text.length > LONGEST_TEXT) return false;
  if (textLanguage !== 'english' || scriptLanguage(text)) return true;
  const words = wordsOf(text).map(normalizeWord).filter(isLongEnough);
  if (words.length === 1) return !words.every(isCommonEnglish);
  return countEnglish(words) < words.length / 2;
}

async function areEnglish(words: string[]): Promise<boolean> {
  const keys = words.map(normalizeWord).filter(isLongEnough);
  const found = await Promise.all(keys.map((key) => findInWordList('english', [key])));
  return found.every((word) => word !== null);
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

/** A word in Greek or Hebrew letters is found in its own list, whatever text it stands in. */
function listsFor(text: string, textLanguage: TextLanguage): ListLanguage[] {
  const script = scriptLanguage(text);
  if (script) return [script];
  const own = LATIN_SCRIPT.filter((lang) => lang === textLanguage);
  return own.length > 0 ? own : LATIN_SCRIPT;
}

async function lookupPhrase(
  text: string,
  words: string[],
  textLanguage: TextLanguage,
): Promise<SelectionLookup | null> {
  const script = scriptLanguage(text);
  const keys = words.map(normalizeWord);
  for (const lang of listsFor(text, textLanguage)) {
    const hit = await lookupForeignWord(lang, keys.filter(Boolean).join(' '));
    if (hit) return { ...hit, alternatives: [], phrase: true };
  }

  const each = words.slice(0, MOST_WORDS).map((word) => lookupWord(word, textLanguage));
  const found = (await Promise.all(each)).filter((it) => !!it);
  // Nearly every English sentence has a word that is also a foreign one.
  const english =
    textLanguage === 'english' && !script ? countEnglish(keys.slice(0, MOST_WORDS)) : 0;
  if (found.length <= english) return null;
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

async function lookupWord(
  word: string,
  textLanguage: TextLanguage,
): Promise<SelectionLookup | null> {
  const key = normalizeWord(word);
  if (!isLongEnough(key)) return null;
  if (textLanguage === 'english' && !scriptLanguage(word) && isCommonEnglish(key)) return null;

  const hits = await Promise.all(
    listsFor(word, textLanguage).map((lang) => lookupForeignWord(lang, key)),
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

function likelihood({ lang, exact }: WordHit, word: string): number {
  const [hasFrench, hasGerman] = [FRENCH_LETTERS.test(word), GERMAN_LETTERS.test(word)];
  let score = exact ? 2 : 0;
  if (lang === 'french' && hasFrench) score += 3;
  if (lang === 'german' && hasGerman) score += 3;
  if (lang === 'german' && /^[A-Z]/.test(word)) score += 1;
  if (lang === 'latin' && !hasFrench && !hasGerman) score += 1;
  return score;
}
