import type { StrongsIndex } from '@contract/searchIndexes';
import { foldForSearch } from '../text/foldForSearch';

export interface LemmaResolution {
  /** Null when no lemma was found. */
  strongs: string | null;
  language: 'greek' | 'hebrew';
  /** As it was matched; null when the number was asked for. */
  lemma: string | null;
  /** Other words that are written alike. */
  alternates?: string[];
}

/** A Greek index with its lemmas as people type them: without accents. */
export interface LemmaIndex extends StrongsIndex {
  plainLemmas?: ReadonlyMap<string, string[]>;
}

export type LemmaIndexes = Partial<Record<LemmaResolution['language'], LemmaIndex>>;

const GREEK = /[\u0370-\u03ff\u1f00-\u1fff]/;
const HEBREW = /[\u0590-\u05ff\ufb1d-\ufb4f]/;

export function isStrongsNumber(text: string): boolean {
  return /^[gh]\d{1,5}$/i.test(text.trim());
}

export function hasGreekOrHebrew(text: string): boolean {
  return GREEK.test(text) || HEBREW.test(text);
}

export function withPlainLemmas(index: StrongsIndex): LemmaIndex {
  const plainLemmas = new Map<string, string[]>();
  for (const [lemma, number] of Object.entries(index.lemmas)) {
    const plain = foldForSearch(lemma);
    const numbers = plainLemmas.get(plain) ?? [];
    if (!numbers.includes(number)) plainLemmas.set(plain, [...numbers, number]);
  }
  return { ...index, plainLemmas };
}

/** The Strong's number behind a number or a word; null for what is neither. */
export function resolveLemma(text: string, indexes: LemmaIndexes): LemmaResolution | null {
  const typed = text.trim();
  if (isStrongsNumber(typed)) {
    const strongs = typed.toUpperCase();
    return { strongs, language: strongs.startsWith('G') ? 'greek' : 'hebrew', lemma: null };
  }
  if (GREEK.test(typed)) return resolveGreek(typed, indexes.greek);
  return HEBREW.test(typed) ? resolveHebrew(typed, indexes.hebrew) : null;
}

function resolveGreek(typed: string, index?: LemmaIndex): LemmaResolution {
  const language = 'greek';
  for (const lemma of [typed, typed.toLowerCase()]) {
    const strongs = index?.lemmas[lemma];
    if (strongs) return { strongs, language, lemma };
  }
  const lemma = foldForSearch(typed);
  const [strongs, ...alternates] = index?.plainLemmas?.get(lemma) ?? [];
  if (!strongs) return { strongs: null, language, lemma: typed };
  return { strongs, language, lemma, ...(alternates.length > 0 && { alternates }) };
}

function resolveHebrew(typed: string, index?: LemmaIndex): LemmaResolution {
  const language = 'hebrew';
  const consonants = typed.normalize().replace(/[^\u05d0-\u05ea]/g, '');
  const [first, ...alternates] = index?.surfaceForms?.[consonants] ?? [];
  if (first) return { strongs: first, language, lemma: consonants, alternates };

  const pointed = typed.replace(/[\u0591-\u05af\u05bd\u05bf\u05c0\u05c3-\u05c6/]/g, '').normalize();
  for (const lemma of [pointed, typed]) {
    const strongs = index?.lemmas[lemma];
    if (strongs) return { strongs, language, lemma };
  }
  return { strongs: null, language, lemma: typed };
}
