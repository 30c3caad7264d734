/*
 * Checks the timeline's data rather than its behaviour: ids, eras, feasts, links between
 * prophecies and the references. The expected counts are written out, so an event added or removed
 * needs new numbers here.
 */
import { findBook } from '@core/bible/books';
import { resolveRefBookName } from '@core/bible/references/bookNames';
import { groupBy } from '@core/groupBy';
import { expect, test } from 'vitest';
import { BUILTIN_TIMELINE_EVENTS } from './builtInEvents';
import { TIMELINE_ERAS } from './eras';
import { JEWISH_FEASTS } from './feasts';
import { TIMELINE_EVENTS } from './timelineEvents';

/**
 * Groups the items by key and keeps just the length of each group.
 */
function count<Item>(items: Item[], keyOf: (item: Item) => string): Record<string, number> {
  return Object.fromEntries([...groupBy(items, keyOf)].map(([key, { length }]) => [key, length]));
}

const ids = TIMELINE_EVENTS.map(({ id }) => id);

test('the list holds 55 events, each in a known era', () => {
  // Counted through a set, so a repeated id fails as well as a missing event.
  expect(new Set(ids).size).toBe(55);
  expect(ids.at(0)).toBe('e1');
  expect(ids.at(-1)).toBe('w_revelation');
  expect(count(TIMELINE_EVENTS, ({ era }) => era)).toEqual({
    creation: 2,
    patriarchs: 3,
    exodus: 2,
    conquest: 1,
    kingdom: 2,
    divided: 1,
    exile: 2,
    intertestamental: 1,
    jesus: 10,
    earlyChurch: 4,
    ntWritings: 27,
  });
  // Holds both ways: no event in an unknown era, and no era without an event.
  expect(new Set(TIMELINE_EVENTS.map(({ era }) => era))).toEqual(
    new Set(TIMELINE_ERAS.map(({ id }) => id)),
  );
});

test('prophecies point forward, and fulfilments back', () => {
  for (const [at, { id, propheticOf, prophecyFulfills }] of TIMELINE_EVENTS.entries()) {
    // An unknown id has index -1, which is never greater, so a misspelt link fails too.
    if (propheticOf) expect(ids.indexOf(propheticOf), id).toBeGreaterThan(at);
    if (prophecyFulfills) expect(ids.slice(0, at), id).toContain(prophecyFulfills);
  }
});

test('the feasts of the events are feasts of the calendar', () => {
  const names = JEWISH_FEASTS.map(({ name }) => name);
  const feasts = BUILTIN_TIMELINE_EVENTS.flatMap(({ jewishFeast }) => jewishFeast ?? []);
  expect(count(feasts, (feast) => feast)).toEqual({ Passover: 4, Pentecost: 2, Firstfruits: 1 });
  expect(names).toEqual(expect.arrayContaining(feasts));
});

test.each([...TIMELINE_EVENTS, ...JEWISH_FEASTS].flatMap(({ refs }) => refs))(
  '%s is a chapter of the Bible',
  (ref) => {
    // The first group is greedy, which keeps "1 Cor" together in "1 Cor 11:23" and leaves 11 as
    // the number.
    const [, form = '', number] = /^(.+) (\d+)/.exec(ref) ?? [];
    const book = findBook(resolveRefBookName(form));
    expect(book, form).toBeDefined();
    // In a book of one chapter the number may be a verse, as in "Jude 17", so it isn't held
    // against the chapters.
    if (book && book.chapters > 1) expect(Number(number)).toBeLessThanOrEqual(book.chapters);
  },
);
