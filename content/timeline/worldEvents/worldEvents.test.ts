/*
 * Tests the year helpers by themselves, and then the built world events as a whole, where they
 * exist. The second part pins the labels of chosen events and goes on to the rules for the full
 * list: unique ids, no category without events, and years in order with no year 0.
 */
import { WORLD_CATEGORIES, WORLD_EVENTS_FILE, type WorldEventsFile } from '@contract/timeline';
import { expect, test } from 'vitest';
import { readBuilt } from '../../checks/built';
import { hasContent } from '../../checks/hasContent';
import { dateInCentury, fromAstronomicalYear } from '../years';

test('years before Christ are counted without a year 0', () => {
  // Years from 1 on stay as they are, while 0 and those below it move back by one.
  expect([1, 0, -489].map(fromAstronomicalYear)).toEqual([1, -1, -490]);
});

// A century after Christ begins 99 years before its round number, so 300 gives 201. One before
// Christ begins with the round number itself, so -200 stays.
test.each([
  [-1300, -1300, '13th century BC'],
  [-100, -100, '1st century BC'],
  [-200, -200, '2nd century BC'],
  [300, 201, '3rd century'],
  [1100, 1001, '11th century'],
])('%i begins with %i and is the %s', (given, year, yearLabel) => {
  expect(dateInCentury(given)).toEqual({ year, yearLabel });
});

test.runIf(hasContent(WORLD_EVENTS_FILE))('the world has its events in their years', () => {
  const { events } = readBuilt<WorldEventsFile>(WORLD_EVENTS_FILE);
  const labels = Object.fromEntries(events.map((event) => [event.id, event.yearLabel]));
  // An id is the category with the item id, or with the title in lower case and hyphens where
  // there is no item.
  expect(labels).toMatchObject({
    'battles-Q733364': '1457 BC',
    'battles-Q31900': '490 BC',
    'battles-Q83224': 'AD 1066',
    'battles-siege-of-jerusalem-70-ce': 'AD 70',
    'wars-Q68750': 'AD 1810',
    'nations-formed-Q326304': '13th century BC',
    'nations-dissolved-Q48685': '586 BC',
    // The lists have these by the years 801, -800 and -1400.
    'nations-formed-Q1771706': '9th century',
    'nations-formed-Q13527812': '8th century BC',
    'battles-Q513097': '14th century BC',
    'books-Q8275': '8th century BC',
    'books-Q471005': 'AD 1874',
    'artworks-Q12418': 'AD 1503',
    // It was painted in 1488.
    'artworks-Q2623789': 'AD 1480s',
    'treaties-treaty-of-versailles': 'AD 1919',
  });
  // Events that shared an id would fall together into one key, leaving fewer keys than events.
  expect(Object.keys(labels)).toHaveLength(events.length);
  expect(new Set(events.map(({ category }) => category))).toEqual(
    new Set(Object.keys(WORLD_CATEGORIES)),
  );
  const years = events.map(({ year }) => year);
  expect(years).not.toContain(0);
  expect(years).toEqual(years.toSorted((a, b) => a - b));
  // The first and the last year that the build lets through must each have an event.
  expect([years.at(0), years.at(-1)]).toEqual([-1457, 1950]);
});
