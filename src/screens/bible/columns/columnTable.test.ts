/*
 * Checks which columns a book ends up showing, what changing a column does to the extra ones, and
 * when another fits.
 */
import { expect, test } from 'vitest';
import { hasRoomForColumn, replaceColumn, shownColumns } from './columnTable';

test.each([
  ['KJV', ['WH', 'HEB'], 'John', 'KJV WH GRC'],
  ['KJV', ['WH', 'RP'], 'Genesis', 'KJV HEB'],
  ['KJV', ['HEB', 'LXX'], 'John', 'KJV GRC'],
  ['ASV', ['BSB', 'ASV'], 'John', 'ASV BSB'],
  ['KJV', ['WH', 'RP', 'ASV', 'BSB'], 'John', 'KJV WH RP ASV'],
])('%s with %j shows in %s as %s', (version, extra, book, expected) => {
  expect(shownColumns(version, extra, book).join(' ')).toBe(expected);
});

test('a column that is closed or changed takes along all that showed as it', () => {
  // WH and RP both show as HEB in Genesis, so both go; with a successor both become LXX, and the
  // duplicate is dropped.
  expect(replaceColumn(['WH', 'ASV', 'RP'], 'HEB', 'Genesis')).toEqual(['ASV']);
  expect(replaceColumn(['WH', 'ASV', 'RP'], 'HEB', 'Genesis', 'LXX')).toEqual(['LXX', 'ASV']);
});

// Four columns in 1000 px get 250 each, under the least of 280; in 1200 px they get 300. A width
// of 0 skips that check.
test.each([
  [3, 1000, false],
  [3, 1200, true],
  [3, 0, true],
  [4, 2000, false],
])('beside %i columns in %i px there is room for another: %s', (shown, width, expected) => {
  expect(hasRoomForColumn(shown, width)).toBe(expected);
});
