/*
 * Translates between a typed query and the guided search. readQuery parses the text, looks up the
 * words it names and picks the way of starting that fits, or gives an error to show. codeAtEnd and
 * withValue help with typing: the first tells which values the last code can take, and the second
 * writes a chosen one back, using what the first returned.
 */
import type { MorphCorpusId, MorphField } from '@contract/morphology';
import type { GuidedSearch } from '@contract/morphologySearch';
import { guidedWord, newGuidedSearch } from '@core/morphology/corpus/guidedSearch';
import {
  codeFieldOrder,
  codeLetters,
  featsToCode,
  parseQueryText,
  posCodeLetters,
  type QueryText,
} from '@core/morphology/corpus/searchCodes';
import { findOptionByNumber } from '@core/morphology/words/findWords';
import { type WordOption, wordKeys } from '@core/morphology/words/wordOptions';
import { foldForSearch } from '@core/text/foldForSearch';

type TypedWord = QueryText['words'][number];

/** The word that a query names, with or without its accents. */
export function findTypedWord(
  options: readonly WordOption[],
  { kind, value }: NonNullable<TypedWord['lemma']>,
): WordOption | undefined {
  const name = String(value);
  if (kind === 'strong') return findOptionByNumber(options, name) ?? undefined;
  // An exact match goes first, so that accents can tell two words apart; only then are they
  // ignored.
  const folded = foldForSearch(name);
  return (
    options.find((option) => option.kind === 'lemma' && option.value === name) ??
    options.find((option) => wordKeys(option)?.word === folded)
  );
}

/** What the query asks for, in the place and at the distance of the current search. */
export function readQuery(
  text: string,
  lang: MorphCorpusId,
  options: readonly WordOption[],
  current: GuidedSearch,
): { search?: GuidedSearch; error?: string } {
  const typed = parseQueryText(text, lang === 'hebrew-ot');
  if (typed.error) return { error: typed.error };
  if (typed.words.length === 0) return {};

  // A named word that is not found becomes null here, which the next check tells apart from a word
  // that was never named.
  const words = typed.words.map((word) =>
    guidedWord({ ...word, lemma: word.lemma && (findTypedWord(options, word.lemma) ?? null) }),
  );
  const missing = typed.words.find(({ lemma }, at) => lemma && !words[at]?.lemma);
  if (missing) {
    const testament = lang === 'hebrew-ot' ? 'Hebrew Old Testament' : 'Greek New Testament';
    return { error: `No word “${missing.lemma?.value}” in the ${testament}.` };
  }

  const isPair = words.length === 2;
  const start = isPair ? 'pattern' : words[0]?.lemma ? 'word' : 'form';
  const hasFeatures = Object.keys(words[0]?.feats ?? {}).length > 0;
  // A scope such as "book:3" counts the books of one corpus, so place and distance are kept only
  // within the same language.
  const kept = current.lang === lang ? current : newGuidedSearch(start, lang);
  return {
    search: {
      ...newGuidedSearch(start, lang),
      scope: kept.scope,
      gap: kept.gap,
      agree: isPair ? kept.agree : [],
      ...(isPair && { pattern: 'own' }),
      narrow: start === 'word' && hasFeatures,
      words,
    },
  };
}

export interface Completion {
  field: MorphField;
  letters: { letter: string; value: string }[];
}

interface CodeAtEnd {
  word: TypedWord;
  columns: Completion[];
}

/** What can follow the "@" of the last word; null when there is none. */
export function codeAtEnd(text: string, hebrew: boolean): CodeAtEnd | null {
  // Only the last run without spaces counts, so a space after the code ends it and gives null.
  const last = /\S*@\S*$/.exec(text)?.[0];
  if (!last) return null;
  const [before = '', code = ''] = last.split('@');
  const [named] = parseQueryText(before, hebrew).words;
  const [coded] = parseQueryText(`@${code}`, hebrew).words;
  const feats = coded?.feats ?? {};
  // Until a part of speech is typed, its own column is the only one.
  const fields = feats.pos ? codeFieldOrder(hebrew, feats.pos, feats) : [];
  return {
    word: { lemma: named?.lemma ?? null, feats },
    columns: [
      { field: 'pos', letters: posCodeLetters(hebrew) },
      ...fields.map((field) => ({ field, letters: codeLetters(hebrew, field) })),
    ],
  };
}

/** The text with another value in its last code. */
export function withValue(
  text: string,
  hebrew: boolean,
  { word }: CodeAtEnd,
  field: MorphField,
  value: string,
): string {
  // A new part of speech drops the other values, as they belonged to the old one.
  const feats = field === 'pos' ? { pos: value } : { ...word.feats, [field]: value };
  return text.replace(/@\S*$/, `@${featsToCode(feats, hebrew)}`);
}
