import type { LibraryShard } from '@contract/librarySearch';
import { withApostrophes } from '@core/search/typedPhrase';
import type { Span } from '@core/text/spans';
import { type SpellingsOf, wordsOf } from './ftsQuery';

const foldAe = (text: string) => text.toLowerCase().replaceAll('æ', 'ae');

export function shardTerms(query: string, spellingsOf: SpellingsOf): string[] {
  const words = withApostrophes(wordsOf(query))
    .flat()
    .filter((word) => word.length >= 3)
    .flatMap(spellingsOf);
  return [...new Set(words.map(foldAe))];
}

/** The windows of `size` words that hold most of the terms, and of those the densest. */
export function shardsOf(
  text: string,
  terms: string[],
  size: number,
  count: number,
): LibraryShard[] {
  const words = text.split(' ');
  return cutShards(words, rankCentres(words, terms, Math.floor(size / 2)), size, count);
}

/** Around places that were found in another way. */
export function shardsAround(
  text: string,
  places: readonly Span[],
  size: number,
  count: number,
): LibraryShard[] {
  const centres = places.map(({ index }) => ({
    position: text.slice(0, index).split(' ').length - 1,
    distinct: 1,
  }));
  return cutShards(text.split(' '), centres, size, count);
}

interface Centre {
  position: number;
  distinct: number;
}

function cutShards(words: string[], ranked: Centre[], size: number, count: number): LibraryShard[] {
  const half = Math.floor(size / 2);
  const shards: LibraryShard[] = [];
  const centres: number[] = [];
  for (const { position, distinct } of ranked) {
    if (centres.some((centre) => Math.abs(centre - position) < size)) continue;
    const start = Math.max(0, position - half);
    const [before, after] = [start > 0 ? '…' : '', start + size < words.length ? '…' : ''];
    const window = words.slice(start, start + size).join(' ');
    shards.push({ text: before + window + after, terms: distinct });
    if (centres.push(position) >= count) break;
  }
  return shards;
}

/** Null for a word that has nothing to do with any of the terms. */
function termsBegunBy(word: string, terms: string[]): string[] | null {
  const folded = foldAe(word);
  const bare = folded.replace(/[^\p{L}\p{N}']/gu, '');
  const isHit = bare && terms.some((term) => bare.startsWith(term) || term.startsWith(bare));
  return isHit ? terms.filter((term) => folded.startsWith(term)) : null;
}

function rankCentres(words: string[], terms: string[], reach: number) {
  const initials = new Set(terms.map((term) => term.charCodeAt(0)));
  const hits: { position: number; begun: string[] }[] = [];
  for (let position = 0; position < words.length; position += 1) {
    const word = words[position] ?? '';
    // Most words are passed over by their first letter, in lower case.
    const initial = word.charCodeAt(0) | 32;
    if (initial >= 97 && initial <= 122 && !initials.has(initial)) continue;
    const begun = termsBegunBy(word, terms);
    if (begun) hits.push({ position, begun });
  }

  let [from, to] = [0, 0];
  const centres = hits.map(({ position }) => {
    while ((hits[from]?.position ?? position) < position - reach) from += 1;
    while ((hits[to]?.position ?? Infinity) <= position + reach) to += 1;
    const distinct = new Set(hits.slice(from, to).flatMap(({ begun }) => begun)).size;
    return { position, distinct, density: to - from };
  });
  return centres.sort((a, b) => b.distinct - a.distinct || b.density - a.density);
}
