import { type BookInfo, books } from '@core/bible/books';
import { expect, test } from 'vitest';
import type { Block } from '../book';
import { verseHeading, withVersesTreated } from './comments';
import { quotesVerse } from './entries';

test('a comment is offered for the verses that it treats, up to the next comment', () => {
  const book = books[0] as BookInfo;
  const comment: Block = { type: 'p', text: 'On the whole passage.' };
  const blocks = [verseHeading(book, 1, 1, 3), comment, verseHeading(book, 1, 7), comment];
  const { blocks: offered } = withVersesTreated(
    { book, number: 1, blocks },
    (text, verse) => text === 'On the whole passage.' && verse < 10,
  );
  expect(offered.flatMap((block) => (block.type === 'h3' ? block.text : []))).toEqual([
    'Genesis 1:1-6',
    'Genesis 1:7-9',
  ]);
});

test('what the verse before says, too, does not quote a verse', () => {
  const verse = 'And the people went up, and they came to the river';
  expect(quotesVerse('They came to the river: a long way.', verse, '')).toBe(true);
  expect(quotesVerse('They came to the river.', verse, 'They came to the river')).toBe(false);
  expect(quotesVerse('Then they came.', verse, '')).toBe(false);
});
