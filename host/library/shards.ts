import { withApostrophes } from '@core/search/typedPhrase';
import { endOf, type Span } from '@core/text/spans';
import { type SpellingsOf, wordsOf } from './ftsQuery';

const foldAe = (text: string) => text.toLowerCase().replaceAll('æ', 'ae');

export function shardTerms(query: string, spellingsOf: SpellingsOf): string[] {
  const words = withApostrophes(wordsOf(query))
    .flat()
    .filter((word) => word.length >= 3)
    .flatMap(spellingsOf);
  return [...new Set(words.map(foldAe))];
}

/** Words that were found close together. */
export interface FoundWords extends Span {
  /** What they were looked for in: a section, or a footnote behind the words that call for it. */
  text: string;
  /** How many different words of the query these are. */
  terms: number;
}

/** The places where most of the terms stand within `room` letters, and of those the densest. */
export function findTogether(
  text: string,
  terms: string[],
  room: number,
  count: number,
): FoundWords[] {
  return placesApart(rankPlaces(text, terms, room / 2), room, count);
}

/** The first of those that stand apart. */
export function placesApart(places: FoundWords[], room: number, count: number): FoundWords[] {
  const apart: FoundWords[] = [];
  for (const place of places) {
    if (apart.length === count) break;
    if (apart.every(({ index }) => Math.abs(index - place.index) >= room)) apart.push(place);
  }
  return apart;
}

/** Null for a word that has nothing to do with any of the terms. */
function termsBegunBy(word: string, terms: string[]): string[] | null {
  const folded = foldAe(word);
  const bare = folded.replace(/[^\p{L}\p{N}']/gu, '');
  const isHit = bare && terms.some((term) => bare.startsWith(term) || term.startsWith(bare));
  return isHit ? terms.filter((term) => folded.startsWith(term)) : null;
}

function rankPlaces(text: string, terms: string[], reach: number): FoundWords[] {
  const initials = new Set(terms.map((term) => term.charCodeAt(0)));
  const hits: (Span & { begun: string[] })[] = [];
  let next = 0;
  for (const word of text.split(' ')) {
    const index = next;
    next += word.length + 1;
    // Most words are passed over by their first letter, in lower case.
    const initial = word.charCodeAt(0) | 32;
    if (initial >= 97 && initial <= 122 && !initials.has(initial)) continue;
    const begun = termsBegunBy(word, terms);
    if (begun) hits.push({ index, length: word.length, begun });
  }

  let [from, to] = [0, 0];
  const places = hits.map(({ index: middle }) => {
    while ((hits[from]?.index ?? middle) < middle - reach) from += 1;
    while ((hits[to]?.index ?? Infinity) <= middle + reach) to += 1;
    const near = hits.slice(from, to);
    const index = near[0]?.index ?? middle;
    const length = endOf(near.at(-1) ?? { index, length: 0 }) - index;
    const distinct = new Set(near.flatMap(({ begun }) => begun)).size;
    return { text, index, length, terms: distinct, density: to - from };
  });
  return places.sort((a, b) => b.terms - a.terms || b.density - a.density);
}
