/*
 * Pins exact stems, among them words that come back unchanged: "Is" has under three letters and
 * even keeps its capital, while "confession" ends in no suffix that is cut.
 */
import { expect, test } from 'vitest';
import { stemWord } from './stemWord';

test.each([
  ['caresses', 'caress'],
  ['ponies', 'poni'],
  ['agreed', 'agre'],
  ['hopping', 'hop'],
  ['filing', 'file'],
  ['happy', 'happi'],
  ['relational', 'relat'],
  ['righteousness', 'righteous'],
  ['lovingkindness', 'lovingkind'],
  ['generously', 'gener'],
  ['salvation', 'salvat'],
  ['gods', 'god'],
  ['godly', 'godli'],
  ['sky', 'sky'],
  ['Is', 'Is'],
  ['confession', 'confession'],
  ['loved', 'love'],
  ['love', 'love'],
])('the stem of %s is %s', (word, stem) => {
  expect(stemWord(word)).toBe(stem);
});
