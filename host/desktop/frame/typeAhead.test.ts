/*
 * Checks the search by typed letters: repeated letters, case, accents and the -1 for no match.
 */
import { expect, test } from 'vitest';
import { findByPrefix } from './typeAhead';

const names = ['Acts', 'Amos', 'Ἐν ἀρχῇ', 'Été'];

// From row 2, "a" passes the Greek name and "Été", goes round to row 0 and finds "Acts". From row
// 1 it finds "Amos", as the starting row itself counts.
test.each([
  ['a', 0, 0],
  ['a', 1, 1],
  ['a', 2, 0],
  ['AM', 0, 1],
  ['εν α', 0, 2],
  ['ete', 0, 3],
  ['x', 0, -1],
])('%j typed from row %i on finds row %i', (typed, start, found) => {
  expect(findByPrefix(names, typed, start)).toBe(found);
});
