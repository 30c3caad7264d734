/*
 * Tests how notes are found by verse and by book, first in a small index made by hand and then in
 * one built from a stored margin note.
 */
import type { BibleBacklinkIndex } from '@contract/notes';
import { expect, test } from 'vitest';
import { addMarginNote } from '@/store/notes/marginNotes';
import { linkedPassage, notesOnBook, notesOnVerse, readLinkedWriting } from './linkedNotes';

const note = (noteTitle: string, verse: number | null, verseEnd: number | null = null) => {
  return { noteTitle, notePath: `/${noteTitle}.md`, verse, verseEnd };
};
/**
 * "Love" stands twice under one path, so verse 16 must give it once. "Birth" is about the whole
 * chapter and belongs to no single verse, and "1 John 3" must not be taken for John.
 */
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
  // John 10 comes first in the index, so this order shows the sorting. Of the two entries at verse
  // 16 the first is kept, with its end at 18.
  expect(notesOnBook(index, 'John').map((it) => linkedPassage('John', it))).toEqual([
    'John 3',
    'John 3:16-18',
    'John 3:31 to the end of the chapter',
    'John 10:11',
  ]);
});

test('a note in the margin that links a verse is one of its notes, and opens in the Bible', async () => {
  // The note is kept at Amos but has to be found under Nahum, the passage it links.
  const { id } = addMarginNote('Amos', 5, 4, '<p>He is good: [[Nahum 1:7]] says the same.</p>');
  const { index, targets } = await readLinkedWriting();
  const [note, ...others] = notesOnVerse(index, { book: 'Nahum', chapter: 1, verse: 7 });
  expect([note?.noteTitle, others]).toEqual(['Amos 5:4 · margin note', []]);
  expect(targets.get(note?.notePath ?? '')).toMatchObject({ data: { openMarginNote: id } });
});
