/*
 * Builds a table of 5000 words and an empty one, and checks numbers, misses and the order of the
 * keys.
 */
import { expect, test } from 'vitest';
import { createWordTable } from './wordTable';

test('each word has the number of its place, and no other word has one', () => {
  const words = Array.from({ length: 5000 }, (_, n) => `${n.toString(36)}æ${n % 7}`);
  const table = createWordTable(words);
  expect(words.map(table.get)).toEqual([...words.keys()]);
  // Word 0 is "0æ0": "0æ" ends before it and "0æ00" runs past it.
  expect(['', 'æ', '0æ', '0æ00', '\n'].map(table.get)).toEqual(Array(5).fill(undefined));
  expect([...table.keys()]).toEqual(words);
});

test('a table without words finds none', () => {
  const table = createWordTable([]);
  expect([table.size, table.get(''), [...table.keys()]]).toEqual([0, undefined, []]);
});
