import type { StrongsIndex } from '@contract/searchIndexes';
import { foldForSearch } from '../text/foldForSearch';
import { pointedHebrew } from '../text/pointedHebrew';

export interface LemmaResolution {
  /** Null when no lemma was found. */
  strongs: string | null;
  language: 'greek' | 'hebrew';
  /** As it was matched; null when the number was asked for. */
  lemma: string | null;
  /** Other words that are written alike. */
  alternates?: string[];
}

export type LemmaIndexes = Partial<Record<LemmaResolution['language'], StrongsIndex>>;

const GREEK = /[\u0370-\u03ff\u1f00-\u1fff]/;
const HEBREW = /[\u0590-\u05ff\ufb1d-\ufb4f]/;

export function isStrongsNumber(text: string): boolean {
  return /^[gh]\d{1,5}$/i.test(text.trim());
}

export function hasGreekOrHebrew(text: string): boolean {
  return GREEK.test(text) || HEBREW.test(text);
}

/** The Strong's number behind a number or a word; null for what is neither. */
export function resolveLemma(text: string, indexes: LemmaIndexes): LemmaResolution | null {
  const typed = text.trim();
  if (isStrongsNumber(typed)) {
    const strongs = typed.toUpperCase();
    return { strongs, language: strongs.startsWith('G') ? 'greek' : 'hebrew', lemma: null };
  }
  if (GREEK.test(typed)) return resolveWord(typed, 'greek', indexes.greek);
  return HEBREW.test(typed) ? resolveWord(typed, 'hebrew', indexes.hebrew) : null;
}

/** A lemma with its accents or points is that word; any other text is the word that it usually is. */
function resolveWord(
  typed: string,
  language: LemmaResolution['language'],
  index?: StrongsIndex,
): LemmaResolution {
  const pointed = pointedHebrew(typed);
  const exact = [pointed, pointed.toLowerCase()].find((lemma) => index?.lemmas[lemma]);
  const plain = foldForSearch(typed);
  const [strongs, ...alternates] = new Set([
    ...(exact ? [index?.lemmas[exact] ?? ''] : []),
    ...(index?.surfaceForms[plain] ?? []),
  ]);
  if (!strongs) return { strongs: null, language, lemma: typed };
  return { strongs, language, lemma: exact ?? plain, ...(alternates.length > 0 && { alternates }) };
}
