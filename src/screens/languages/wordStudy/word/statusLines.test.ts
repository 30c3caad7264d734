/*
 * Checks the single line that `statusLines` gives for a New Testament word, from its number of
 * uses and its writers.
 */
import type { WordStatus } from '@core/morphology/statistics/status';
import { expect, test } from 'vitest';
import { statusLines } from './statusLines';

/**
 * Derives `hapax` and `only` so that they cannot contradict the count. One use by Paul gives
 * `hapax` true and `only` null, and so the hapax line alone.
 */
function status(count: number, writers: string[], widespread = false): WordStatus {
  const usedBy = writers.map((writer) => ({ writer, count: 1, occ: [] }));
  const only = writers.length === 1 && count > 1 ? (writers[0] ?? null) : null;
  const others = { occ: [], name: false, distinctive: [] };
  return { count, hapax: count === 1, only, usedBy, widespread, ...others };
}

// The counts 7 and 25 lie on either side of the limit for rare words, which is 10. The row with 7
// is widespread and still called rare.
test.each([
  [status(1, ['Paul']), 'Used once in the New Testament: a hapax legomenon.'],
  [status(4, ['John']), 'Used only by John (his gospel and letters).'],
  [
    status(2, ['Matthew', 'Luke-Acts']),
    'Rare: used 2 times in the New Testament, by Matthew and Luke (Luke-Acts).',
  ],
  [
    status(7, ['Mark', 'Paul', 'Peter', 'Jude', 'James', 'Hebrews'], true),
    'Rare: used 7 times in the New Testament, by Mark, Paul, Peter, Jude, James, and Hebrews.',
  ],
  [
    status(25, ['Paul', 'Peter', 'Hebrews']),
    'Used 25 times in the New Testament, by Paul, Peter, and Hebrews.',
  ],
  [
    status(900, ['Paul', 'Mark'], true),
    'Neither rare nor any one writer’s word: used across the New Testament.',
  ],
])('the status of a word says how rare it is, and whose', (word, line) => {
  expect(statusLines(word, false)).toEqual([line]);
});
