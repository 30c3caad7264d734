/*
 * Scores how closely the typed terms stand together in one item of an index. The weights are
 * prepared once; the returned function then collects the places of each term in an item and
 * averages the best nearness of each neighbouring pair, by weight.
 */
import type { Term } from './weighWords';
import type { WordIndex } from './wordIndex';

/** From 0 to 1: whether the words stand together in a text, in the order in which they were typed. */
export function createNearness(text: WordIndex, terms: readonly Term[]) {
  const termOf = new Map(terms.map(({ family }, at) => [text.words.get(family), at]));
  // `at` counts from the second term, so `terms[at]` is the one before it.
  const pairs = terms.slice(1).map(({ weight }, at) => weight + (terms[at]?.weight ?? 0));
  const all = pairs.reduce((sum, weight) => sum + weight, 0);

  return (item: number): number => {
    // A single term has no pair; this also avoids dividing by zero.
    if (all === 0) return 1;
    const places = terms.map((): number[] => []);
    const start = text.textStarts[item] ?? 0;
    const end = text.textStarts[item + 1] ?? 0;
    for (let at = start; at < end; at++) {
      const term = termOf.get(text.families[text.text[at] ?? 0]);
      if (term !== undefined) places[term]?.push(at);
    }
    const near = pairs.map((weight, at) => weight * nearestPair(places[at], places[at + 1]));
    return near.reduce((sum, weight) => sum + weight, 0) / all;
  };
}

function nearestPair(firsts: number[] = [], seconds: number[] = []): number {
  let best = 0;
  for (const first of firsts)
    for (const second of seconds) best = Math.max(best, nearnessOf(second - first));
  return best;
}

/**
 * Gap 1 gives 1, gap 3 gives 0.8, the reversed gap -2 gives 0.4 and gap 20 gives 0.1.
 */
function nearnessOf(gap: number): number {
  if (gap === 1) return 1;
  if (gap > 0 && gap <= 4) return 0.8;
  return Math.abs(gap) <= 8 ? 0.4 : 0.1;
}
