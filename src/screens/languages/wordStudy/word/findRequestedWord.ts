/*
 * Matches a request for a word, which is either an option already or a number and lemma, to the
 * options of a corpus.
 */
import type { MorphCorpusId } from '@contract/morphology';
import { findOptionByNumber } from '@core/morphology/words/findWords';
import type { WordOption } from '@core/morphology/words/wordOptions';
import type { StudiedWord } from './WordView';

type Requested = WordOption | StudiedWord;

export function corpusOf({ strong, lang }: StudiedWord): MorphCorpusId {
  // A number outweighs `lang`: "H26" gives hebrew-ot whatever language is named.
  const isHebrew = strong ? strong.startsWith('H') : lang === 'hebrew';
  return isHebrew ? 'hebrew-ot' : 'greek-nt';
}

/** Null for a number that several words have, and for a Hebrew word without one. */
export function findRequestedWord(
  options: readonly WordOption[],
  word: Requested,
): WordOption | null {
  if ('value' in word) return word;
  const { strong, lemma } = word;
  // Composed accents are compared with composed ones. The lemma goes first because a number can
  // belong to several words.
  const byLemma = lemma
    ? options.find(({ kind, value }) => kind === 'lemma' && value === lemma.normalize())
    : undefined;
  return byLemma ?? (strong ? findOptionByNumber(options, strong) : null);
}

export function isSameWord({ num, value, lemma: shown }: WordOption, word: Requested): boolean {
  if ('value' in word) return String(value) === String(word.value);
  const { strong, lemma } = word;
  // A part that the request lacks is not compared: G26 alone matches each option with that number.
  return (!strong || strong === num) && (!lemma || lemma === value || lemma === shown);
}
