/*
 * Checks the search of the notes, and the mentions and tags of the note index, on small notes made
 * in memory. The index is built in one go by running its generator to the end, and results are
 * compared by title and line.
 */
import { expect, test } from 'vitest';
import { toNoteFile } from '@/store/notes/noteNames';
import type { NoteWithText } from '@/store/notes/noteTexts';
import { runGeneratorSync } from '@/utils/slices';
import { mentionsOf, noteTagSets } from '../model/noteIndex';
import { buildSearchIndex, searchNotes } from './noteSearch';

/**
 * The title of the second note has the sign "∶" where the links to it have a plain colon, and the
 * first note breaks its lines with CRLF, which must not disturb the line numbers.
 */
const notes = Object.entries({
  Mercy:
    '# Mercy\r\n\r\nFor giving #love.\r\n  The forgiveness of sins. [[romans: law]] [[Romans: Law]]',
  'Romans∶ Law': '\nThe works of the flesh. #love #law\nThe works of the law.',
  Prayer: 'Three men\nRooted in love (Eph. 3:14-21)',
  Red: '<span style="color: #b00020">blood</span>\n[[Romans: Law]]',
}).map(([title, content]) => ({ title, content, fullPath: title }) as NoteWithText);

// "forgivness" is one letter short of "forgiveness", "lew" one letter off "law", and "?!" contains
// no word, so it finds nothing.
test.each([
  ['forgivness', [['Mercy', 4]]],
  ['works of the lew', [['Romans∶ Law', 3]]],
  ['Ephesians 3', [['Prayer', 2]]],
  ['RED', [['Red', 1]]],
  ['zebra', []],
  ['?!', []],
])('a search for "%s"', (query, found) => {
  const { results } = searchNotes(runGeneratorSync(buildSearchIndex(notes)), query);
  expect(results.map(({ note, line }) => [note.title, line])).toEqual(found);
});

// No note has both "grace" and "law", so for "of grace and law" all 100 share the highest count of
// two words, "of" and one other.
test.each([
  ['of grace', 30, 70],
  ['of grace and law', 30, 100],
  ['law zebra', 30, 30],
  ['mercy far away', 1, 1],
  ['mercy zebra', 1, 1],
])(
  'of many notes a search for "%s" lists the best, and counts all like them',
  (query, listed, all) => {
    const many = Array.from({ length: 100 }, (_, n) => {
      const title = `Note ${n}`;
      return { title, content: n < 70 ? 'Of grace' : 'Of law', fullPath: title } as NoteWithText;
    });
    // Nearly 2000 letters part "Mercy" from "far away", so no passage cut from this note holds all
    // three words, yet it must be listed.
    const long = { title: 'Long', content: `Mercy${' x'.repeat(999)} far away`, fullPath: 'Long' };
    const index = runGeneratorSync(buildSearchIndex([...many, long as NoteWithText]));
    const { results, total } = searchNotes(index, query);
    expect([results.length, total]).toEqual([listed, all]);
  },
);

test('a line is one mention, a colon is no obstacle, and a colour is no tag', () => {
  // The fourth line of Mercy links to the note twice, in different letter case, and still counts
  // once.
  const mentions = mentionsOf('Romans∶ Law', notes).map(({ source, line }) => [source.title, line]);
  expect(mentions).toEqual([
    ['Mercy', 4],
    ['Red', 2],
  ]);
  expect([...noteTagSets(notes).keys()]).toEqual(['love', 'law']);
});

test("labels, headings and files' addresses are mentions, and the front matter's tags count", () => {
  const note = (relativePath: string, content: string) => ({
    ...toNoteFile('/notes', { relativePath, modified: 0, size: 0 }),
    content,
  });
  // The fifth line must not count: "Graces" is another name, and "%E4" alone is no valid UTF-8
  // escape, which decoding has to survive. The sixth counts through the alias, whatever its case.
  const own =
    '[[Grace|g]]\n[[Grace#One]]\n[x](../Grace.md#a)\n[x](Grace.md)\n[[Graces]] [x](%E4.md)\n[[favour]]';
  // Tags come from the list, with or without "#", and from the text below, where "#end/" loses its
  // slash; the list under `other` gives none.
  const header =
    '---\ntitle: x\ntags:\n  - topic/law\n- "#sin"\nother: [no]\n---\n#topic/law/a #end/';
  const files = [
    note('Grace.md', '---\naliases: [Favour]\n---\n'),
    note('Old/Law.md', own),
    note('Old/Sin.md', header.replaceAll('\n', '\r\n')),
    note('Old/Song.md', '---\ntags: psalm\n...\n#sung'),
  ];
  expect(mentionsOf('Grace', files).map(({ line }) => line)).toEqual([1, 2, 3, 4, 6]);
  const tags = ['end', 'psalm', 'sin', 'sung', 'topic/law', 'topic/law/a'];
  expect([...noteTagSets(files).keys()].sort()).toEqual(tags);
});
