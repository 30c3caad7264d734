import { expect, test } from 'vitest';
import type { NoteWithText } from '@/store/notes/noteTexts';
import { runGeneratorSync } from '@/utils/slices';
import { mentionsOf, noteTagSets } from '../model/noteIndex';
import { buildSearchIndex, searchNotes } from './noteSearch';

const notes = Object.entries({
  Mercy:
    '# Mercy\r\n\r\nFor giving #love.\r\n  The forgiveness of sins. [[romans: law]] [[Romans: Law]]',
  'Romans∶ Law': '\nThe works of the flesh. #love #law\nThe works of the law.',
  Red: '<span style="color: #b00020">blood</span>\n[[Romans: Law]]',
}).map(([title, content]) => ({ title, content, fullPath: title }) as NoteWithText);

test.each([
  ['forgivness', [['Mercy', 4]]],
  ['works of the lew', [['Romans∶ Law', 3]]],
  ['RED', [['Red', 1]]],
  ['zebra', []],
  ['?!', []],
])('a search for "%s"', (query, found) => {
  const results = searchNotes(runGeneratorSync(buildSearchIndex(notes)), query);
  expect(results.map(({ note, line }) => [note.title, line])).toEqual(found);
});

test('a line is one mention, a colon is no obstacle, and a colour is no tag', () => {
  const mentions = mentionsOf('Romans∶ Law', notes).map(({ source, line }) => [source.title, line]);
  expect(mentions).toEqual([
    ['Mercy', 4],
    ['Red', 2],
  ]);
  expect([...noteTagSets(notes).keys()]).toEqual(['love', 'law']);
});
