/*
 * Checks the two-way conversion between numeric keys and written references, and the parser behind
 * it. A key needs exactly three numbers and a known book; a reference must end in its numbers,
 * which is why ranges and trailing words give null.
 */
import { expect, test } from 'vitest';
import { parseVerseRef, refToVerseKey, verseKeyToRef } from './verseReferences';

test.each([
  ['45:8:28', 'Romans 8:28'],
  ['45:8', null],
  ['45:8:28:1', null],
  ['67:1:1', null],
  ['0:1:1', null],
])('the key %s names %s', (key, ref) => {
  expect(verseKeyToRef(key)).toBe(ref);
});

// "Jude 3" becomes 1:3 because Jude has one chapter.
test.each([
  ['Song of Songs 2:1', '22:2:1'],
  ['psalm 23:1', '19:23:1'],
  [' ROMANS  8:28 ', '45:8:28'],
  ['1 John 4:8', '62:4:8'],
  ['Revelation of John 1:1', '66:1:1'],
  ['Jude 3', '65:1:3'],
  ['Romans 8', null],
  ['Romans 8:28-30', null],
  ['Romans 8:28-28', null],
  ['Romans 8:28 again', null],
  ['Hezekiah 1:1', null],
  ['', null],
])('%s has the key %s', (ref, key) => {
  expect(refToVerseKey(ref)).toBe(key);
});

test('a verse is read with the usual name of its book', () => {
  expect(parseVerseRef('Psalm 23:1')).toEqual({ book: 'Psalms', num: 19, chapter: 23, verse: 1 });
});
