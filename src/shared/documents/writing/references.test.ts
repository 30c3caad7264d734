/*
 * Checks which references findRefs finds in running text and how they are displayed. A reference
 * with its book typed keeps that form, while one that leans on an earlier book gets the full name:
 * "Romans 8; 12:1" gives Romans 8 and Romans 12:1.
 */
import { expect, test } from 'vitest';
import { findRefs } from './references';

test.each([
  ['Read Rom. 6:3-4 and John 3', ['Rom. 6:3-4', 'John 3']],
  ['Gen  1:1', ['Gen 1:1']],
  ['Psalm 23: 1, 2', ['Psalm 23: 1, 2']],
  ['First John 3:16, II John 1 and 1st John 4:8', ['First John 3:16', 'II John 1', '1st John 4:8']],
  ['1 Jn 4:10 and 1\u00a0John 4:8', ['1 Jn 4:10', '1 John 4:8']],
  ['Song of Solomon 2:1 and Philemon 1:4', ['Song of Solomon 2:1', 'Philemon 1:4']],
  ['Romans 8; 12:1', ['Romans 8', 'Romans 12:1']],
  ['Heb. 12:1, 2, 3 and 25', ['Heb. 12:1, 2', 'Hebrews 12:3']],
  ['Amos v. 4, 6, 14; vi. 1', ['Amos v. 4, 6', 'Amos 5:14', 'Amos 6:1']],
  ['Heb. 12:1; verse 3-4', ['Heb. 12:1', 'Hebrews 12:3-4']],
  ['Acts 2:38. Ch. iii. 19', ['Acts 2:38', 'Acts 3:19']],
  ['Peter denied him 3 times, and Mark 3 times', []],
])('%s', (text, displays) => {
  expect(findRefs(text).map(({ display }) => display)).toEqual(displays);
});

test('a reference has its parts', () => {
  // The en dash makes a range from 4 to 7, and the full stop after "Mark 3" is no part of the
  // reference.
  const [love, chapter] = findRefs('1 Cor 13:4–7, and Mark 3.');
  expect(love).toMatchObject({ book: '1 Corinthians', chapter: '13', verse: '4', verseEnd: '7' });
  expect(chapter).toMatchObject({ book: 'Mark', chapter: '3', verse: null, verseEnd: null });
});
