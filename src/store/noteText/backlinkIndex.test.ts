/*
 * Checks how references in wiki links become index entries by chapter, and how those entries are
 * read back by verse or by whole chapter. The notes are a plain object from title to text, so the
 * index is built synchronously and without storage. The table looks at the raw entries; the later
 * tests go through the lookups, which drop repeats.
 */
import { expect, test } from 'vitest';
import { buildBibleBacklinks, chapterBacklinks, verseBacklinks } from './backlinkIndex';

function indexOf(texts: Record<string, string>) {
  const notes = Object.keys(texts).map((title) => ({ fullPath: `/notes/${title}.md` }));
  // Cuts `/notes/` (7 characters) and `.md` (3) off the path, so that `/notes/Love.md` finds the
  // text under `Love`.
  return buildBibleBacklinks(notes, (path) => texts[path.slice(7, -3)] ?? '');
}

test.each([
  ['[[John 3:16; Rom 8:28]]', { 'John 3': [[16, null]], 'Romans 8': [[28, null]] }],
  [
    '[[John 3:16-18]] [[Jn 3:16-2]]',
    {
      'John 3': [
        [16, 18],
        [16, null],
      ],
    },
  ],
  ['[[John 3:16-5:2]]', { 'John 3': [[16, 999]], 'John 4': [[1, 999]], 'John 5': [[1, 2]] }],
  ['[[John 3-4]]', { 'John 3': [[null, null]], 'John 4': [[null, null]] }],
  ['[[Jude 3]]', { 'Jude 1': [[3, null]] }],
  ['John 3:16 [[Sermon ideas]] [[lib: Hymns, James]]', {}],
])('%s is entered as %j', (text, expected) => {
  const verses = Object.entries(indexOf({ Love: text })).map(([key, entries]) => [
    key,
    entries.map(({ verse, verseEnd }) => [verse, verseEnd]),
  ]);
  expect(Object.fromEntries(verses)).toEqual(expected);
});

test('a verse or a chapter lists each note that cites it once, by title', () => {
  const index = indexOf({
    Zeal: '[[John 3:16-17]] [[John 3:16]] [[John 3]] [[John 3-4]]',
    love: '[[John 3:16; Rom 8:28]]',
  });
  const love = { noteTitle: 'love', notePath: '/notes/love.md' };
  const zeal = { noteTitle: 'Zeal', notePath: '/notes/Zeal.md' };
  expect(verseBacklinks(index, 'John', 3)).toEqual({ 16: [love, zeal], 17: [zeal] });
  expect(chapterBacklinks(index, 'John', '3')).toEqual([zeal]);
  expect(verseBacklinks(index, 'Romans', 8)).toEqual({ 28: [love] });
  expect(chapterBacklinks(index, 'Acts', 2)).toEqual([]);
});

test('an endless range is cut short', () => {
  const index = indexOf({ Slip: '[[Ps 1:5-999999999:1]]' });
  expect(Object.keys(index)).toHaveLength(200);
  // Chapter 2 lies inside the range, so its entry runs from verse 1 to 999, which the lookup cuts
  // to 200.
  expect(Object.keys(verseBacklinks(index, 'Psalms', 2))).toHaveLength(200);
});
