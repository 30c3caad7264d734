/*
 * Checks timeAgo on both sides of its limits.
 */
import { expect, test } from 'vitest';
import { timeAgo } from './dates';

/**
 * Noon in local time, so that an hour's clock change cannot move the expected dates to another
 * day.
 */
const NOW = new Date(2025, 2, 12, 12).getTime();
const [MINUTE, DAY] = [60_000, 86_400_000];

test.each([
  [-MINUTE, 'Just now'],
  [MINUTE - 1, 'Just now'],
  [5 * MINUTE, '5m ago'],
  [DAY - 1, '23h ago'],
  [DAY, 'Yesterday'],
  [6 * DAY, '6 days ago'],
  [7 * DAY, 'Mar 5'],
  [400 * DAY, 'Feb 6, 2024'],
])('a time %i ms ago', (age, text) => {
  expect(timeAgo(new Date(NOW - age).toISOString(), NOW)).toBe(text);
});
