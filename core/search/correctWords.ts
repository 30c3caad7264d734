import { foldForSearch } from '../text/foldForSearch';
import { FOREIGN_NAMES } from './foreignNames';
import { nearestWord } from './nearestWord';

/** What a search knows of the text that it goes through. */
export interface SearchedText {
  /** How often the text has the word, in any form or spelling that the search takes for the same. */
  countOf(word: string): number;
  /** Those that are far from what was typed may be left out. */
  words(typed: string): Iterable<string>;
}

export interface Correction {
  typed: string;
  /** What was searched for instead. */
  meant: string;
}

export interface CorrectedQuery {
  text: string;
  corrections: Correction[];
}

/** Words of letters only, for a reference or a Strong's number is never mistyped into a word. */
const WORD = /(?<![\p{L}\p{M}\d])[\p{L}\p{M}]+(?![\p{L}\p{M}\d])/gu;

/**
 * The query with each word that the text does not have as the nearest that it has: "the baptisim of
 * John" is searched as "the baptism of John". A word without a near one stays.
 */
export function correctWords(query: string, searched: SearchedText): CorrectedQuery {
  const corrections: Correction[] = [];
  const text = query.replace(WORD, (typed) => {
    const word = typed.toLowerCase();
    // However rare: Amoz is no slip for Amos.
    if (searched.countOf(word) > 0) return typed;
    const foreign = FOREIGN_NAMES.get(foldForSearch(word));
    const isKnown = foreign && searched.countOf(foreign) > 0;
    const meant = isKnown ? foreign : meantWord(foldForSearch(word), searched);
    if (meant) corrections.push({ typed, meant });
    return meant ?? typed;
  });
  return { text, corrections };
}

function meantWord(word: string, { countOf, words }: SearchedText): string | null {
  const englishOf = (each: string) => FOREIGN_NAMES.get(each) ?? each;
  const names = [...FOREIGN_NAMES.keys()].filter((name) => countOf(englishOf(name)) > 0);
  const nearest = nearestWord(word, [...names, ...words(word)], (each) => countOf(englishOf(each)));
  return nearest && englishOf(nearest);
}
