/*
 * Compares each result with stemWord of the base form: "best" keeps its ending by having under six
 * letters, "forest" and "priest" by the list of exceptions.
 */
import { expect, test } from 'vitest';
import { englishStem } from './englishStem';
import { stemWord } from './stemWord';

test.each([
  ['Loveth,', 'love'],
  ['believeth', 'believe'],
  ['knowest', 'knowe'],
  ['forest', 'forest'],
  ['priest', 'priest'],
  ['best', 'best'],
  ['123', ''],
])('%s has the stem of "%s"', (word, base) => {
  expect(englishStem(word)).toBe(stemWord(base));
});
