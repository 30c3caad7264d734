/*
 * Covers a swap, a missing and a changed letter, and distances that are cut at the limit.
 */
import { expect, test } from 'vitest';
import { boundedEditDistance } from './nearWords';

test.each([
  ['ab', 'ba', 1],
  ['abc', 'abcdef', 3],
  ['chesed', 'hesed', 1],
  ['agapi', 'agape', 1],
  ['kitten', 'sitting', 3],
])('from “%s” to “%s” it is %i, of 2 at most', (a, b, distance) => {
  expect(boundedEditDistance(a, b, 2)).toBe(distance);
});
