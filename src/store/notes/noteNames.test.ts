/*
 * Holds the naming rules to tables of examples: what a typed title or folder becomes on disk, how
 * a full path maps to the account's path and back, and which paths may be synced at all.
 */
import { expect, test } from 'vitest';
import {
  fromSyncPath,
  isSyncPath,
  sanitizeFolderPath,
  sanitizeNoteTitle,
  toSyncPath,
} from './noteNames';

// The limit is 200 bytes, not letters: x takes one byte and λ two, so only 100 of the latter
// remain.
test.each([
  [' John 3:16 ', 'John 3∶16'],
  ['../a/b\\c*?"<>|\n', 'abc'],
  ['. .hidden', 'hidden'],
  ['..', ''],
  ['x'.repeat(250), 'x'.repeat(200)],
  ['λ'.repeat(250), 'λ'.repeat(100)],
])('the title %j', (title, expected) => expect(sanitizeNoteTitle(title)).toBe(expected));

// Blank parts fall out before cleaning, so ' / ' means the top folder. A part that only the
// cleaning empties, like '..' or '?', makes the whole path null.
test.each([
  ['\\Sermons\\ 2026 //Lent/', 'Sermons/2026/Lent'],
  ['a:b/.hidden', 'ab/hidden'],
  [' / ', ''],
  ['a/../b', null],
  ['a/.../b', null],
  ['a/?/b', null],
])('the sub-folder %j', (path, expected) => expect(sanitizeFolderPath(path)).toBe(expected));

test.each([
  ['idb://', 'idb://Sermons/Easter.md'],
  ['/notes', '/notes/Sermons/Easter.md'],
  ['/notes/', '/notes/Sermons/Easter.md'],
  ['C:\\Notes', 'C:\\Notes/Sermons/Easter.md'],
])('a path below %s goes to the account and back', (root, fullPath) => {
  expect(toSyncPath(fullPath, root)).toBe('Sermons/Easter.md');
  expect(fromSyncPath('/Sermons/Easter.md', root)).toBe(fullPath);
});

test('a folder whose name only begins like the root is not inside it', () => {
  // The root is compared with its closing slash, as '/notes/'.
  expect(toSyncPath('/notes-old/a.md', '/notes')).toBe('/notes-old/a.md');
});

test.each(['a.md', 'Sermons/2026/John 3:16.MD', 'Ἀγάπη 🕊.md'])('%s is synced', (path) => {
  expect(isSyncPath(path)).toBe(true);
});

test.each([
  '../../x.md',
  'a/../x.md',
  './x.md',
  '/x.md',
  'a//x.md',
  '..\\x.md',
  'a\\..\\..\\x.md',
  'C:x.md',
  'C:/x.md',
  '.trash/x.md',
  'a/.x.md',
  'x\0.md',
  'x.md\n',
  'x.sh',
  '',
])('%j is not', (path) => expect(isSyncPath(path)).toBe(false));
