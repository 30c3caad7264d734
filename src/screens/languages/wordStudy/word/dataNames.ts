/*
 * Holds the wording that depends on the Testament, so that components choose it with one flag
 * instead of testing the language themselves. The two records have the same shape, and the
 * function at the end writes the matching account of how a word was counted.
 */
import type { WordOption } from '@core/morphology/words/wordOptions';
import type { SourceId } from '../sources/sources';

/** What the numbers of each Testament are counted in, by name and as a source. */
interface DataNames {
  testament: string;
  text: string;
  textSource: SourceId;
  parsing: string;
  dictionary: string;
  dictionarySource: SourceId;
  syntax: string;
  syntaxSource: SourceId;
  /** Of the original text. */
  script: { lang: string; dir: 'ltr' | 'rtl' };
}

const GREEK: DataNames = {
  testament: 'New Testament',
  text: 'SBLGNT',
  textSource: 'sblgnt',
  parsing: 'MorphGNT parsing',
  dictionary: 'UBS Dictionary of New Testament Greek (Louw-Nida)',
  dictionarySource: 'ubs-greek',
  syntax: 'MACULA Greek syntax trees',
  syntaxSource: 'macula-greek',
  script: { lang: 'grc', dir: 'ltr' },
};

const HEBREW: DataNames = {
  testament: 'Old Testament',
  text: 'WLC',
  textSource: 'oshb',
  parsing: 'OSHB morphology',
  dictionary: 'UBS Dictionary of Biblical Hebrew (SDBH)',
  dictionarySource: 'ubs-hebrew',
  syntax: 'ETCBC phrases and clauses',
  syntaxSource: 'etcbc',
  script: { lang: 'he', dir: 'rtl' },
};

export const dataNames = (hebrew: boolean) => (hebrew ? HEBREW : GREEK);

/** How the uses of a word were counted, in one line. */
export function countBasis({ kind, value, num, lemma, count }: WordOption, total = count): string {
  // The total defaults to the row's own count; a caller with a narrower set of uses can pass its
  // size.
  const uses = `${total.toLocaleString()} ${total === 1 ? 'occurrence' : 'occurrences'}`;
  if (kind === 'strong') {
    // The value may be one number or a list: flattening turns both into a list, so "a" stays "a"
    // and ["a", "b"] reads "a, b".
    const numbers = [value].flat().join(', ');
    return `Westminster Leningrad Codex with OSHB morphology: Strong’s ${numbers} (${lemma}), every form, ketiv forms left out (the qere is counted); ${uses}`;
  }
  return `MorphGNT (SBLGNT): ${value ? `lemma = ${lemma}` : `Strong’s ${num}`}, all forms; ${uses}`;
}
