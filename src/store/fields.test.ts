/*
 * Checks that records of any stored form come out with fields of the default types, and that sound
 * ones are not copied.
 */
import { expect, test } from 'vitest';
import { recordsWith, withFields } from './fields';

const empty = { title: '', tags: [] as string[], size: 1, place: {} };

// These odd values are the near misses: typeof alone takes null, a list and a record for the same.
// Undefined expects the record unchanged, extra fields included.
test.each([
  [{}, empty],
  [{ title: null, tags: {}, size: '5', place: [] }, empty],
  [{ title: 'a', tags: ['b'], size: 2, place: { x: 1 }, other: null }, undefined],
])('%o has every field in its type', (stored, expected) => {
  expect(withFields(stored as typeof empty, empty)).toEqual(expected ?? stored);
});

test('what is no record leaves the list, and a sound one stays the same object', () => {
  const sound = { title: 'a' };
  const list = recordsWith([null, 'b', [], sound, {}] as (typeof sound)[], { title: '' });
  expect(list).toEqual([sound, { title: '' }]);
  expect(list[0]).toBe(sound);
});
