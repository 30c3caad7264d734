/**
 * Merges overlapping or adjacent page ranges, both ends included, into new pairs, leaving the
 * caller's array and its pairs untouched.
 */
export type PageRange = [from: number, to: number];

/** In order, and none touching another. */
export function joinPageRanges(ranges: readonly PageRange[]): PageRange[] {
  const joined: PageRange[] = [];
  for (const [from, to] of ranges.toSorted(([a], [b]) => a - b)) {
    const last = joined.at(-1);
    // The added 1 joins neighbours: [3, 5] and [6, 8] give [3, 8]. Math.max keeps [3, 9] whole
    // when [4, 6] follows.
    if (last && from <= last[1] + 1) last[1] = Math.max(last[1], to);
    else joined.push([from, to]);
  }
  return joined;
}
