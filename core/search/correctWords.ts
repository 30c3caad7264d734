import type { BibleNames } from '@contract/searchIndexes';
import { foldForSearch } from '../text/foldForSearch';
import { OTHER_BOOK } from './bookAliases';
import { nearestName } from './nearestName';
import { nearestWord } from './nearestWord';
import { todaysWord } from './oldWordFamily';
import { QUOTED } from './phrases';
import { stemWord } from './stemWord';

/** What a search knows of the text that it goes through. */
export interface SearchedText {
  /** How often the text has the word, in any form or spelling that the search takes for the same. */
  countOf(word: string): number;
  /** Whether the text has the word so seldom that it may be a misprint. */
  hasSeldom?(word: string): boolean;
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
const WORD = String.raw`(?<![\p{L}\p{M}\d])[\p{L}\p{M}]+(?![\p{L}\p{M}\d])`;
const QUOTED_OR_WORD = new RegExp(`${QUOTED.source}|${WORD}`, 'gu');

/** Changes each word of a query that does not stand in quotation marks. */
export const replaceWords = (query: string, change: (word: string) => string): string =>
  query.replace(QUOTED_OR_WORD, (typed, quoted) => (quoted ? typed : change(typed)));

const SAME_SOUND = 0.1;
const USUAL_SLIP = 0.8;
/** What each error in a name costs besides, for a word is meant more often: "eunich" is no Eunice. */
const UNLIKE_NAME = { capital: 0.5, small: 4 };
/** So many errors a letter at the most: "Baptisim" begins a query, but "Stott" is a name, not "stout". */
const MOST_WITH_CAPITAL = 0.12;

/**
 * The query with each word that the text does not have as the one that is meant: "the baptisim of
 * Juan" is searched as "the baptism of John". A word without a near one stays.
 */
export function correctWords(
  query: string,
  searched: SearchedText,
  known: BibleNames | null | undefined,
): CorrectedQuery {
  const corrections: Correction[] = [];
  const text = replaceWords(query, (typed) => {
    // However rare: Amoz is no slip for Amos. "Noahs ark" only lacks its apostrophe.
    const word = typed.toLowerCase();
    const owner = query.trimEnd().endsWith(typed) ? word : word.replace(/s$/, '');
    const isKnown = searched.countOf(word) > 0 || searched.countOf(owner) > 0;
    const meant = isKnown ? undefined : meantWord(typed, searched, known);
    if (meant) corrections.push({ typed, meant });
    return meant ?? typed;
  });
  return { text, corrections };
}

function meantWord(
  typed: string,
  { countOf, hasSeldom, words }: SearchedText,
  known: BibleNames | null | undefined,
): string | undefined {
  // Tobit is no Tobiah.
  if (OTHER_BOOK.test(typed)) return undefined;
  const name = nearestName(typed, known?.names ?? [], (each) => countOf(each) > 0);
  const hasCapital = /^\p{Lu}/u.test(typed);
  // "Ester" is a name, and "ester" a word.
  if (name && hasCapital && name.errors <= SAME_SOUND) return name.word;
  if (isNoSlip(typed, known)) return undefined;

  const word = foldForSearch(typed);
  const today = todaysWord(word);
  if (today !== word && countOf(today) > 0) return today;
  const near = nearestWord(word, words(word), countOf);
  const isOtherName = hasCapital && near && near.errors > MOST_WITH_CAPITAL * word.length;
  const slip = isOtherName ? null : near;
  const unlikeName = hasCapital ? UNLIKE_NAME.capital : UNLIKE_NAME.small;
  const isName = name && name.cost + unlikeName * name.errors < (slip?.cost ?? Infinity);
  const nearest = isName ? name : slip;
  // "Recieve" is a slip also where a book misprints it, and "Stamford" is no Stafford.
  const isFar = nearest && nearest.errors > USUAL_SLIP && hasSeldom?.(word);
  return isFar ? undefined : nearest?.word;
}

/** A name that is written like no word: "iPhone", "McGarvey" */
const CAPITAL_WITHIN = /\p{Ll}\p{Lu}/u;

/** Whether a word that a text does not have is one of today's English, or a name that is known here. */
export function isNoSlip(typed: string, known: BibleNames | null | undefined): boolean {
  if (CAPITAL_WITHIN.test(typed) || known?.writers?.includes(foldForSearch(typed))) return true;
  return isModernWord(typed, known);
}

/** "Whitefield" is no word of the Bible's, though it begins with "white"; "Butler" may be one. */
export const isOnlyWriter = (typed: string, known: BibleNames | null | undefined): boolean =>
  !!known?.writers?.includes(foldForSearch(typed)) && !isModernWord(typed, known);

/** Whether today's English has the word, which has no accents. */
export function isModernWord(typed: string, known: BibleNames | null | undefined): boolean {
  return /^[a-z]+$/i.test(typed) && !!known?.modernWords.includes(` ${stemWord(typed)} `);
}
