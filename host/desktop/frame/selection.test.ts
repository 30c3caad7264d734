/*
 * Checks how selections follow from one another, with each result fed into the next step.
 */
import { expect, test } from 'vitest';
import { extendTo, none, only, toggle } from './selection';

/**
 * The default sort compares as text, which is right only for one-digit rows.
 */
const rows = ({ rows }: { rows: ReadonlySet<number> }) => [...rows].sort();

test('a range turns around the row where it started', () => {
  const down = extendTo(only(3), 5);
  expect(rows(down)).toEqual([3, 4, 5]);
  // The range still starts at 3, so rows 4 and 5 drop out.
  expect(rows(extendTo(down, 1))).toEqual([1, 2, 3]);
  expect(rows(extendTo(none(), 2))).toEqual([0, 1, 2]);
});

test('single rows are added and taken away, and a range goes on from the last of them', () => {
  const two = toggle(only(1), 4);
  expect(rows(two)).toEqual([1, 4]);
  expect(rows(toggle(two, 1))).toEqual([4]);
  expect(rows(extendTo(two, 6))).toEqual([4, 5, 6]);
});
