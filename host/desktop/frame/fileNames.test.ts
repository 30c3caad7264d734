/*
 * Pins down how a file name is cleaned, given an extension, matched with a filter and split at its
 * last dot, mostly in tables of input and result.
 */
import { expect, test } from 'vitest';
import { cleanFileName, hasType, stemLength, withExtension } from './fileNames';

// In the name with a line break and a null character, both become spaces, and the one left before
// “.txt” is dropped. “Concord.pdf” shows that a device name counts only when it is whole.
test.each([
  ['John 3:16.pdf', 'John 3-16.pdf'],
  ['Grace / Law \\ Faith|Works.txt', 'Grace - Law - Faith-Works.txt'],
  ['Who is my "neighbour"?.pdf', 'Who is my neighbour.pdf'],
  ['../../secret', '..-..-secret'],
  ['two\nlines\u0000.txt', 'two lines.txt'],
  ['And then ... ', 'And then'],
  ['Ἐν ἀρχῇ.pdf', 'Ἐν ἀρχῇ.pdf'],
  ['con', 'con_'],
  ['LPT1.notes.txt', 'LPT1_.notes.txt'],
  ['Concord.pdf', 'Concord.pdf'],
  ['..', ''],
  ['???', ''],
])('the name %j is stored as %j', (name, stored) => {
  expect(cleanFileName(name)).toBe(stored);
});

const pdf = { name: 'PDF', extensions: ['pdf'] };
const web = { name: 'Web page', extensions: ['html', 'htm'] };
const any = { name: 'All files', extensions: ['*'] };

// “Sermon.htm” stays although PDF is chosen, because another filter offers htm. The “.16” of “John
// 3.16” is offered by none, so “.pdf” follows it.
test.each([
  ['Sermon', pdf, 'Sermon.pdf'],
  ['John 3.16', pdf, 'John 3.16.pdf'],
  ['Sermon.PDF', pdf, 'Sermon.PDF'],
  ['Sermon.htm', pdf, 'Sermon.htm'],
  ['Sermon', web, 'Sermon.html'],
  ['Sermon', any, 'Sermon'],
  ['Sermon', undefined, 'Sermon'],
  ['', pdf, ''],
])('%j saved as %o is named %j', (name, chosen, named) => {
  expect(withExtension(name, [pdf, web, any], chosen)).toBe(named);
});

test('a filter goes by whole extensions', () => {
  expect(hasType('Notes.HTM', web)).toBe(true);
  expect(hasType('Noteshtm', web)).toBe(false);
  expect(hasType('anything', any)).toBe(true);
});

test('the stem of a name ends at its last dot', () => {
  expect(stemLength('John 3.16.pdf')).toBe('John 3.16'.length);
  expect(stemLength('.profile')).toBe('.profile'.length);
});
