/*
 * Tries the reading of commentary entries on small examples: how far a heading's verses stretch,
 * what counts as a quotation, how repeated notes are merged, and which compared references change
 * their chapter. No built file is needed, since an object with only `list` and `text` serves as
 * the source folder.
 */
import { type BookInfo, books, findBook } from '@core/bible/books';
import { expect, test } from 'vitest';
import type { Folder } from '../../step';
import type { Block } from '../book';
import { verseHeading, withVersesTreated } from './comments';
import { headingOf, quotesVerse, readChapters } from './entries';
import { withComparedVerses } from './lostReferences';

test('a comment is offered for the verses that it treats, up to the next comment', () => {
  const book = books[0] as BookInfo;
  const comment: Block = { type: 'p', text: 'On the whole passage.' };
  // The first heading grows from 1-3 to 1-6 and stops because the second has verse 7. The second
  // grows until the callback refuses verse 10.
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
  // Five words on end make a quotation, here "they came to the river". In the second case the
  // verse before has them too, and in the third too few words match.
  expect(quotesVerse('They came to the river: a long way.', verse, '')).toBe(true);
  expect(quotesVerse('They came to the river.', verse, 'They came to the river')).toBe(false);
  expect(quotesVerse('Then they came.', verse, '')).toBe(false);
});

test('what the source repeats stands once, and a short note also where another begins alike', () => {
  // Verse 3 shares only its opening with verse 2, so it stays. Verse 4 repeats all of verse 3,
  // which then becomes 3-4. Chapter 2 opens with the first paragraph of 1:1 and loses it.
  const data = [
    [1, '1', 'He writes.\n\nTo Titus.'],
    [1, '2', 'He--God.\n\nHe promised.'],
    [1, '3', 'He--God.\n\nHe saves.'],
    [1, '4', 'He--God.\n\nHe saves.'],
    [2, '1', 'He writes.\n\nOn the old.'],
  ].map(([chapter, verse_range, commentary_text]) => {
    return { book_osis: 'Titus', chapter, verse_range, commentary_text };
  });
  // The folder must bear the name given to `readChapters`, which picks its files by that prefix.
  const path = 'data/commentaries/notes/titus.json';
  const source = { list: () => [path], text: () => JSON.stringify({ data }) } as Partial<Folder>;
  const chapters = readChapters(source as Folder, 'notes', {
    blocksOf: (entry) => [headingOf(entry), { type: 'p', text: entry.text }],
  });
  expect(
    chapters.map(({ blocks }) => blocks.map((block) => 'text' in block && block.text)),
  ).toEqual([
    [
      'Titus 1:1',
      data[0]?.commentary_text,
      'Titus 1:2',
      data[1]?.commentary_text,
      'Titus 1:3-4',
      data[2]?.commentary_text,
    ],
    ['Titus 2:1', 'On the old.'],
  ]);
});

test.each([
  [
    'Genesis 16:7 with Zechariah 1:13; and Exodus 3:2, with Zechariah 1:4',
    'Genesis 16:7 with Genesis 16:13; and Exodus 3:2, with Exodus 3:4',
  ],
  ['Genesis 16:7 with Zechariah 2:13', 'Genesis 16:7 with Zechariah 2:13'],
  ['Zechariah 3:2 with Zechariah 1:13', 'Zechariah 3:2 with Zechariah 1:13'],
])('a verse that is compared with one before it is of that chapter: %s', (source, meant) => {
  const book = findBook('Zechariah') as BookInfo;
  // The entry is on Zechariah 1, so only references to that chapter are in doubt. In the first row
  // 1:13 becomes Genesis 16:13, after the reference before it. The other rows stay as they are:
  // one names chapter 2, and in the other the reference before is to Zechariah as well.
  const entry = { book, chapter: 1, first: 8, last: 8, text: source };
  expect(withComparedVerses(entry).text).toBe(meant);
});
