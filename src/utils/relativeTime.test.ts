/*
 * Checks the wording around the limits between units; the times start at 1 because 0 counts as no
 * time.
 */
import { expect, test } from 'vitest';
import { relativeTime } from './relativeTime';

test.each([
  [0.4, 'just now'],
  [59.4, '59 min ago'],
  [59.6, '1 h ago'],
  [24 * 60, '1 day ago'],
  [36 * 60, '2 days ago'],
])('%d minutes are "%s"', (minutes, text) => {
  expect(relativeTime(1, 1 + minutes * 60_000)).toBe(text);
});
