/*
 * Lists one mixed folder under three orders and compares the names that remain, which covers
 * hiding, filtering and sorting together.
 */
import { expect, test } from 'vitest';
import { visibleEntries } from './visibleEntries';

const entry = (name: string, isFolder = false) => ({
  name,
  isFolder,
  isFile: !isFolder,
  size: 0,
  modified: 0,
});
/**
 * Out of order on purpose, with a hidden folder and a hidden file, and two names whose numbers
 * sort differently as text: "10" would come before "2".
 */
const entries = [
  entry('notes 10.txt'),
  entry('.config', true),
  entry('Notes 2.txt'),
  entry('Sermons', true),
  entry('Psalm 1.pdf'),
  entry('Archive', true),
  entry('.hidden.txt'),
];
const text = { name: 'Text', extensions: ['txt'] };

// Descending turns the names round within folders and within files, but folders still come first.
// The filter drops the PDF and leaves folders in.
test.each([
  [
    { onlyFolders: false, descending: false },
    ['Archive', 'Sermons', 'Notes 2.txt', 'notes 10.txt', 'Psalm 1.pdf'],
  ],
  [
    { filter: text, onlyFolders: false, descending: true },
    ['Sermons', 'Archive', 'notes 10.txt', 'Notes 2.txt'],
  ],
  [{ onlyFolders: true, descending: false }, ['Archive', 'Sermons']],
])('a folder listed by %o', (order, names) => {
  expect(visibleEntries(entries, order).map(({ name }) => name)).toEqual(names);
});
