/*
 * Finds words by a transliteration that is slightly misspelt. Text and words are turned into keys
 * alike, and a word counts by the nearest of its keys.
 */
import { translitKey } from '@core/morphology/words/transliterations';
import { type WordOption, wordKeys } from '@core/morphology/words/wordOptions';
import { oncePer } from '@core/oncePer';

const SHORTEST_KEY = 3;

const keysOf = oncePer((option: WordOption) => (wordKeys(option)?.translit ?? []).map(translitKey));

/** The words whose transliteration is spelt nearly so, the nearest first. */
export function fuzzyTranslitMatches(
  options: readonly WordOption[],
  text: string,
  limit = 5,
): WordOption[] {
  const typed = translitKey(text);
  if (typed.length < SHORTEST_KEY) return [];
  // A key of 5 letters may be off by one edit, one of 6 by two.
  const most = typed.length <= 5 ? 1 : 2;
  return options
    .map((option) => {
      const distances = keysOf(option).map((it) => boundedEditDistance(typed, it, most));
      // Without keys the minimum is Infinity, so the word is filtered out.
      return { option, distance: Math.min(...distances) };
    })
    .filter(({ distance }) => distance <= most)
    .sort((a, b) => a.distance - b.distance || b.option.count - a.option.count)
    .slice(0, limit)
    .map(({ option }) => option);
}

/**
 * How many letters must be put in, left out, changed or swapped with their neighbour; `max + 1` as
 * soon as it is sure to be more than `max`.
 */
export function boundedEditDistance(a: string, b: string, max: number): number {
  if (Math.abs(a.length - b.length) > max) return max + 1;
  let before: number[] = [];
  let above = Array.from({ length: b.length + 1 }, (_, column) => column);
  const at = (row: number[], column: number) => row[column] ?? 0;
  for (let line = 1; line <= a.length; line++) {
    const row = [line];
    for (let column = 1; column <= b.length; column++) {
      const isSame = a[line - 1] === b[column - 1];
      // Two letters crossed: “ab” to “ba” costs 1 instead of 2.
      const isSwap = line > 1 && a[line - 1] === b[column - 2] && a[line - 2] === b[column - 1];
      const cost = Math.min(
        at(above, column) + 1,
        at(row, column - 1) + 1,
        at(above, column - 1) + (isSame ? 0 : 1),
      );
      row.push(isSwap ? Math.min(cost, at(before, column - 2) + 1) : cost);
    }
    // Later rows can't get back to `max`: each step down adds to a row above or keeps its value,
    // and a swap adds one to the row before that.
    if (Math.min(...row) > max) return max + 1;
    [before, above] = [above, row];
  }
  return Math.min(at(above, b.length), max + 1);
}
