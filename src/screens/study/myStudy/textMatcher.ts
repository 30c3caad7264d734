import { createPlaceFinder } from '@core/search/typedPlace';

/** Tells whether a text in lower case has every word that was typed, or cites the place that they name. */
export function createTextMatcher(typed: string): (text: string) => boolean {
  const words = typed.toLowerCase().split(/\s+/).filter(Boolean);
  const findPlace = createPlaceFinder(typed);
  return (text) => words.every((word) => text.includes(word)) || findPlace(text) !== undefined;
}
