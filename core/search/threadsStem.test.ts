/*
 * Checks that only a text's first word is stemmed, and that "rational" may shrink to a single
 * letter.
 */
import { expect, test } from 'vitest';
import { threadsStem } from './threadsStem';

test.each([
  ['baptized', 'baptiz'],
  [' Churches of God', 'church'],
  ['salvation', 'salvat'],
  ['faithfulness', 'faith'],
  ['love', 'love'],
  ['rational', 'r'],
  ['being', 'be'],
  ['', ''],
])('the stem of "%s" is "%s"', (word, stem) => {
  expect(threadsStem(word)).toBe(stem);
});
