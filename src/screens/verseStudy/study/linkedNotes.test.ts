import type { BibleBacklinkIndex } from '@contract/notes';
import { expect, test } from 'vitest';
import { linkedPassage, notesOnBook, notesOnVerse } from './linkedNotes';

const note = (noteTitle: string, verse: number | null, verseEnd: number | null = null) => {
  return { noteTitle, notePath: `/${noteTitle}.md`, verse, verseEnd };
};
const index: BibleBacklinkIndex = {
  'John 10': [note('Shepherd', 11)],
  'John 3': [note('Love', 16, 18), note('Love', 16), note('Birth', null), note('End', 31, 999)],
  '1 John 3': [note('Other', 16)],
};

test.each([
  [16, ['Love']],
  [17, ['Love']],
  [19, []],
  [36, ['End']],
])('the notes on John 3:%i', (verse, titles) => {
  const notes = notesOnVerse(index, { book: 'John', chapter: 3, verse });
  expect(notes.map(({ noteTitle }) => noteTitle)).toEqual(titles);
});

test('the notes on a book stand in its order, each passage once', () => {
  expect(notesOnBook(index, 'John').map((it) => linkedPassage('John', it))).toEqual([
    'John 3',
    'John 3:16-18',
    'John 3:31 to the end of the chapter',
    'John 10:11',
  ]);
});
