/** Tells which English words of a verse may render a Greek word, by the word's gloss. */

const SHORTEST = 4;
const STOP_WORDS = new Set(
  `the and that this with from have they them their your you unto into also even been were will what
  when which there these those some kind whole every all`.split(/\s+/),
);

/** "churches" gives "church", and "mercies" gives "mercy". */
export function glossStem(word: string): string {
  const letters = word.toLowerCase().replace(/[^a-z]/g, '');
  return letters.replace(/ies$/, 'y').replace(/e?s$/, '');
}

/** The stems of a gloss's first meaning. */
export function glossStems(gloss: string): string[] {
  const [meaning = ''] = gloss.split(/[,;(]/);
  const stems = meaning.split(/\s+/).map(glossStem);
  return stems.filter((stem) => stem.length >= SHORTEST && !STOP_WORDS.has(stem));
}

/** "believ" matches "believe" and "believer"; shorter stems match only themselves. */
export function stemsMatch(one: string, other: string): boolean {
  if (one.length < SHORTEST || other.length < SHORTEST) return one === other;
  return one.startsWith(other) || other.startsWith(one);
}

export function matchesAny(stem: string, stems: readonly string[]): boolean {
  return stems.some((other) => stemsMatch(stem, other));
}

/** Whether a word of a verse, as written, has one of these stems. */
export function isRenderedBy(token: string, stems: readonly string[]): boolean {
  const stem = glossStem(token);
  return stem.length >= SHORTEST && matchesAny(stem, stems);
}
