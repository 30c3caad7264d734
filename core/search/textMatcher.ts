import { plainWords } from '../text/plainWords';
import { createPlaceFinder } from './typedPlace';

/** A text as it is written, in which places are cited, and its words alone. */
export interface SearchedText {
  written: string;
  words: string;
}

export const searchedText = (written: string): SearchedText => ({
  written,
  words: plainWords(written),
});

/** Tells whether a text has every word that was typed, or cites the place that they name. */
export function createTextMatcher(typed: string): (text: SearchedText) => boolean {
  const wanted = plainWords(typed).trim().split(' ');
  const findPlace = createPlaceFinder(typed);
  return ({ written, words }) =>
    wanted.every((word) => words.includes(word)) || findPlace(written) !== undefined;
}
