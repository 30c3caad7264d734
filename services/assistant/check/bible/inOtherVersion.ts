/**
 * Finds in another version the parts of a text that are known for one version alone, such as speeches:
 *
 *     Moses said, “I am here, yet You say, ‘I will give them meat.’”
 *     And Moses said, Here I am; and thou hast said, I will give them flesh.
 *
 * Between the nearest words that both have in the same order lie the places where a part may begin or
 * end, and the version's own quotation marks, capitals and stops choose among these.
 */
import { wordFamily } from '@core/search/wordFamily';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { SAYS } from '@core/text/sayingVerbs';
import { endOf, type Span } from '@core/text/spans';

/** The first and the last place that is possible */
type Range = [first: number, last: number];

export interface FoundPart {
  from: Range;
  to: Range;
}

interface Word {
  text: string;
  family: string;
  weight: number;
  start: number;
  end: number;
}

const WORD = /[\p{L}\p{N}](?:[\p{L}\p{N}\p{M}’'-]*[\p{L}\p{N}\p{M}])?/gu;
/** Also as the old versions have it */
export const SAYS_THERE = new RegExp(
  String.raw`${SAYS}|\b(?:spake|spakest|spoken|sayest|saidst|sware|thought|call(?:ed|est|eth)?|commanded|written)\b`,
  'iu',
);
/** Versions have other little words, and say elsewhere who speaks. */
const [LITTLE, WEIGHTY] = [1, 4];

const wordsIn = (text: string): Word[] =>
  [...text.matchAll(WORD)].map(({ 0: word, index }) => ({
    text: word,
    family: wordFamily(word),
    weight: FUZZY_STOP_WORDS.has(word.toLowerCase()) || SAYS_THERE.test(word) ? LITTLE : WEIGHTY,
    start: index,
    end: index + word.length,
  }));

/** `told` are the parts of the text that other versions have elsewhere. */
export function createPartFinder(text: string, version: string, told: readonly Span[]) {
  const words = wordsIn(text).filter(
    ({ start }) => !told.some((it) => it.index <= start && start < endOf(it)),
  );
  const others = wordsIn(version);
  const pairs = pairWords(words, others);
  const stops = [...others, undefined].map((word, at) =>
    version.slice(others[at - 1]?.end ?? 0, word?.start),
  );
  const openings = openingsOf(others, stops);
  const endings = stops.map((stop) => (/[”’]/.test(stop) ? 2 : stop.trim() ? 1 : 0));

  /** Before which words of the version that may be which stands before one of the text */
  function placesOf(at: number, marks: readonly number[]): Range {
    const before = pairs.findLast(([word]) => word < at)?.[1] ?? -1;
    const after = pairs.find(([word]) => word >= at)?.[1] ?? others.length;
    const possible = Array.from({ length: after - before }, (_, i) => before + 1 + i);
    const best = Math.max(...possible.map((it) => marks[it] ?? 0));
    const marked = possible.filter((it) => (marks[it] ?? 0) === best);
    return [marked[0] ?? 0, marked.at(-1) ?? others.length];
  }

  return function findPart(from: number, to: number): FoundPart {
    const first = words.findIndex(({ start }) => start >= from);
    const next = words.findLastIndex(({ start }) => start < to) + 1;
    const ends: Range =
      next === words.length ? [others.length, others.length] : placesOf(next, endings);
    const startOf = (at: number) => others[at]?.start ?? version.length;
    const endBefore = (at: number) => others[at - 1]?.end ?? 0;
    const [begin, beginLast] = placesOf(first, openings);
    return {
      from: [startOf(begin), startOf(beginLast)],
      to: [endBefore(ends[0]), endBefore(ends[1])],
    };
  };
}

/** The places of the words that two texts have in the same order, as many and as weighty as can be */
function pairWords(ones: readonly Word[], others: readonly Word[]): [number, number][] {
  const width = others.length + 1;
  const sums = new Uint32Array((ones.length + 1) * width);
  const sumAt = (i: number, j: number) => sums[i * width + j] ?? 0;
  const sumOfPair = (i: number, j: number) => {
    const one = ones[i];
    return one && one.family === others[j]?.family ? one.weight + sumAt(i + 1, j + 1) : 0;
  };
  for (let i = ones.length - 1; i >= 0; i--)
    for (let j = others.length - 1; j >= 0; j--)
      sums[i * width + j] = Math.max(sumAt(i + 1, j), sumAt(i, j + 1), sumOfPair(i, j));

  const pairs: [number, number][] = [];
  for (let i = 0, j = 0; sumAt(i, j) > 0; ) {
    if (sumOfPair(i, j) === sumAt(i, j)) pairs.push([i++, j++]);
    else if (sumAt(i + 1, j) === sumAt(i, j)) i++;
    else j++;
  }
  // A little word by itself is there by chance.
  const isBeside = ([i, j]: [number, number], other?: [number, number]) =>
    other && Math.abs(other[0] - i) === 1 && Math.abs(other[1] - j) === 1;
  return pairs.filter(
    (pair, at) =>
      ones[pair[0]]?.weight === WEIGHTY ||
      isBeside(pair, pairs[at - 1]) ||
      isBeside(pair, pairs[at + 1]),
  );
}

/** How well a version marks before each of its words that a speech begins: “Fear not”; he said, Fear not; Fear not */
function openingsOf(words: readonly Word[], stops: readonly string[]): number[] {
  let lead = '';
  return words.map(({ text }, at) => {
    const stop = stops[at] ?? '';
    const isCapital = /^\p{Lu}/u.test(text);
    const isSentence = at === 0 || /[.!?]/.test(stop);
    const isLedUp = isCapital && /[,;:—]/.test(stop) && !isSentence && SAYS_THERE.test(lead);
    lead = isLedUp || isSentence || stop.includes(';') ? text : `${lead} ${text}`;
    if (/[“‘]/.test(stop)) return 4;
    if (isLedUp) return 3;
    return isCapital && isSentence ? 2 : stop.trim() ? 1 : 0;
  });
}
