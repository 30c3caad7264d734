import { expect, test } from 'vitest';
import { findRefs } from './references';

test.each([
  ['Read Rom. 6:3-4 and John 3', ['Rom. 6:3-4', 'John 3']],
  ['romans 6:3', []],
  ['Gen  1:1', ['Gen 1:1']],
  ['Psalm 23: 1, 2', ['Psalm 23: 1']],
  ['Romans 6:3Acts 2:38', ['Romans 6:3']],
  ['First John 3:16, II John 1 and 1 John 4:8', ['1 John 4:8']],
  ['Song of Solomon 2:1 and Philemon 1:4', ['Song of Solomon 2:1', 'Philemon 1:4']],
])('%s', (text, displays) => {
  expect(findRefs(text).map(({ display }) => display)).toEqual(displays);
});

test('a reference has its parts', () => {
  const [love, chapter] = findRefs('1 Cor 13:4–7, and Mark 3 times');
  expect(love).toMatchObject({ book: '1 Cor', chapter: '13', verse: '4', verseEnd: '7' });
  expect(chapter).toMatchObject({ book: 'Mark', chapter: '3', verse: null, verseEnd: null });
});
