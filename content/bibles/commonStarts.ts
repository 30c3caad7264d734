import { groupBy } from '@core/groupBy';

/** So many more words must speak for another start than for that of the source. */
const ENOUGH_WORDS = 1.5;

/**
 * The electronic texts of old versions have many a clause under the number of its neighbour. A verse
 * begins where the words before and after agree best, in their order, with the verses of the common
 * Bibles. The starts are counted in words of the book.
 */
export function commonStarts(words: string[], starts: number[], common: string[][]): number[] {
  const keys = words.map(keyOf);
  const weights = weigh(keys);
  const others = common.map((verses) => verses.map((text) => text.split(' ').map(keyOf)));
  const placed = [...starts];
  for (const [index, start] of starts.entries()) {
    const first = placed[index - 1] ?? start;
    const between = keys.slice(first, starts[index + 1]);
    const agreeing = others.map((verses) => {
      const before = sharedWords(between, verses[index - 1] ?? [], weights);
      const after = sharedWords(between.toReversed(), verses[index]?.toReversed() ?? [], weights);
      return before.map((count, at) => count + (after.at(-1 - at) ?? 0));
    });
    const pause = (at: number) => pauseBetween(words[first + at - 1], words[first + at]);
    const score = (at: number) =>
      pause(at) + agreeing.reduce((sum, counts) => sum + (counts[at] ?? 0), 0) / others.length;

    let best = Math.max(0, start - first);
    let highest = score(best) + ENOUGH_WORDS;
    for (let at = 2; at <= between.length; at += 1)
      if (pause(at) > 0 && score(at) > highest) [best, highest] = [at, score(at)];
    placed[index] = first + best;
  }
  return placed;
}

/** How many words, in their order, the first 0, 1, 2 … words of a text share with another. */
function sharedWords(text: string[], other: string[], weights: Map<string, number>): number[] {
  const counts = [0];
  let row = other.map(() => 0);
  for (const word of text) {
    const weight = weights.get(word) ?? 0;
    const next: number[] = [];
    for (let at = 0; at < other.length; at += 1) {
      const without = Math.max(row[at] ?? 0, next[at - 1] ?? 0);
      const isShared = word !== '' && word === other[at];
      next.push(isShared ? Math.max(without, (row[at - 1] ?? 0) + weight) : without);
    }
    row = next;
    counts.push(row.at(-1) ?? 0);
  }
  return counts;
}

/** Words that stand everywhere in the book say little of a place. */
function weigh(keys: string[]): Map<string, number> {
  const isFrequent = (uses: string[]) => uses.length > Math.max(3, keys.length / 200);
  const uses = groupBy(keys, (key) => key);
  return new Map([...uses].map(([key, all]) => [key, isFrequent(all) ? 0.3 : 1]));
}

/** Its first letters, which "speaketh" shares with "spoken". */
function keyOf(word: string): string {
  return word
    .toLowerCase()
    .replace(/[^a-z]/g, '')
    .slice(0, 4);
}

/** A full stop is a likelier end of a verse than a comma, and no mark is none. */
function pauseBetween(word = '', next = ''): number {
  if (/[.?!][^\w—]*$/.test(word)) return 0.7;
  if (/([;:)]|\W—)\W*$/.test(word) || next.startsWith('(')) return 0.4;
  return /[,—]\W*$/.test(word) ? 0.1 : 0;
}
