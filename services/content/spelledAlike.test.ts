/*
 * Both sides go through plainWords and spelledAlike, so the test compares the results without
 * fixing their exact spelling.
 */
import { plainWords } from '@core/text/plainWords';
import { expect, test } from 'vitest';
import { spelledAlike } from './spelledAlike';

test('a hymn’s shortened words are those that others write out', () => {
  const spell = (text: string) => spelledAlike(plainWords(text));
  expect(spell('Ev’ry pow’r o’er heav’n')).toBe(spell('every power over heaven'));
});
