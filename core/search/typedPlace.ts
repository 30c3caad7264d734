import { cutAtSpans } from '../text/spans';
import {
  findPassages,
  mayCite,
  type Passage,
  passagesMeet,
  readBookName,
  readPassages,
} from './passages';

/** A passage, or a book as a whole. */
type Place = Passage | { book: string; chapter?: undefined };

/**
 * For lists that shrink while the user types: whether a text cites the place that was typed, however
 * either writes it, and has the other words. "Ephesians 3 prayer" finds "Prayer (Eph. iii. 14-21)".
 */
export function createPlaceFilter(typed: string): (text: string) => boolean {
  const { places, words } = readTyped(typed);
  if (places.length === 0) return () => false;
  return (text) => {
    const written = text.toLowerCase();
    return words.every((word) => written.includes(word)) && places.every((any) => cites(text, any));
  };
}

/** Each place may be in one of several passages: "Corinthians 13" is in either letter. */
function readTyped(typed: string): { places: Place[][]; words: string[] } {
  const book = readBookName(typed);
  const whole = book ? [{ book }] : readPassages(typed);
  if (whole) return { places: [whole], words: [] };
  const named = findPassages(typed);
  const rest = cutAtSpans(typed, named).filter((piece) => typeof piece === 'string');
  const words = rest.join(' ').toLowerCase().split(/\s+/).filter(Boolean);
  return { places: named.map(({ passages }) => passages), words };
}

function cites(text: string, wanted: readonly Place[]): boolean {
  const likely = wanted.filter((place) => mayCite(text, place));
  if (likely.length === 0) return false;
  const cited = findPassages(text).flatMap(({ passages }) => passages);
  return likely.some((place) =>
    cited.some((it) => (place.chapter ? passagesMeet(place, it) : it.book === place.book)),
  );
}
