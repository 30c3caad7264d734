/*
 * Checks the points of a verse through the exported functions: which numbers are taken, how texts
 * are trimmed, and when a verse leaves the store.
 */
import { beforeEach, expect, test } from 'vitest';
import { kvStore } from './kvStore';
import { countVersePoints, getAllVersePoints, getVersePoints, setVersePoint } from './versePoints';

const set = (number: number, text: string, known = '') =>
  setVersePoint('John', 3, 16, number, text, known);

beforeEach(() => void kvStore.clearAll());

test('a verse has twenty points, and no entry without any', () => {
  expect([set(11, ' The gift '), set(20, 'Life'), set(21, 'x'), set(0, 'x')]).toEqual([
    true,
    true,
    false,
    false,
  ]);
  expect(getAllVersePoints()).toEqual({ 'John:3:16': { 11: 'The gift', 20: 'Life' } });
  expect([getVersePoints('John', 3, 16)[10], countVersePoints('John', 3, 16)]).toEqual([
    'The gift',
    2,
  ]);
  // Blanks trim to an empty text, which drops point 11 while point 20 still holds the verse;
  // blanking that one too removes the key.
  set(11, '  ', 'The gift');
  set(20, '', 'Life');
  expect(getAllVersePoints()).toEqual({});
  expect(getVersePoints('John', 3, 16)).toEqual(Array(20).fill(''));
});
