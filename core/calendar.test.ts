/*
 * Checks day arithmetic on local dates, mostly by comparing keys.
 */
import { expect, test } from 'vitest';
import { addDays, dateKey, nthWeekdayOfMonth, parseDateKey } from './calendar';

test('a day has the key of the local calendar, late in the evening too', () => {
  expect(dateKey(new Date(2026, 3, 5, 23, 59))).toBe('2026-04-05');
  expect(parseDateKey('2026-04-05')).toEqual(new Date(2026, 3, 5));
});

// 2024 is a leap year, so two days after February 28 is March 1.
test.each([
  ['2024-02-28', 2, '2024-03-01'],
  ['2027-01-01', -1, '2026-12-31'],
])('%s and %i days is %s', (from, days, to) => {
  expect(dateKey(addDays(parseDateKey(from), days))).toBe(to);
});

// The numbers are year, month from 0, weekday and n. May 31, 2024 is a Friday, so (5 - 1 + 7) % 7
// = 4 days back gives the 27th.
test.each([
  ['the third Monday of January 2024', [2024, 0, 1, 3], '2024-01-15'],
  ['the last Monday of May 2024', [2024, 4, 1, 0], '2024-05-27'],
  ['the first Sunday of a month that begins with one', [2026, 1, 0, 1], '2026-02-01'],
  ['the last Thursday of a month that ends with one', [2026, 3, 4, 0], '2026-04-30'],
] as const)('%s', (_, [year, month, weekday, n], day) => {
  expect(dateKey(nthWeekdayOfMonth(year, month, weekday, n))).toBe(day);
});
