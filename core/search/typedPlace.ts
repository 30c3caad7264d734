import { cutAtSpans, type Span } from '../text/spans';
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
 * For lists that shrink while the user types: finds where a text cites the place that was typed,
 * however either writes it, if it has the other words too. "Ephesians 3 prayer" is in "Prayer
 * (Eph. iii. 14-21)".
 */
export function createPlaceFinder(typed: string): (text: string) => Span | undefined {
  const { places, words } = readTyped(typed);
  if (places.length === 0) return () => undefined;
  return (text) => {
    const written = text.toLowerCase();
    if (!words.every((word) => written.includes(word))) return undefined;
    const cited = places.map((any) => findCited(text, any));
    return cited.every(Boolean) ? cited[0] : undefined;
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

function findCited(text: string, wanted: readonly Place[]): Span | undefined {
  const likely = wanted.filter((place) => mayCite(text, place));
  if (likely.length === 0) return undefined;
  const isWanted = (cited: Passage) =>
    likely.some((place) =>
      place.chapter ? passagesMeet(place, cited) : place.book === cited.book,
    );
  return findPassages(text).find(({ passages }) => passages.some(isWanted));
}
