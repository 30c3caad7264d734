/*
 * Tests the search from plain matching, through corrected spelling and handed-over highlights, up
 * to the hook that the reader uses. The generators are run to their end at once, while the hook is
 * awaited with its real timers. Most tests share the four sections below, and their expected
 * numbers depend on that text.
 */
import { runGeneratorSync } from '@core/steps';
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { PROSE, sectionsOf } from '../testBooks';
import { findHighlight } from './findHighlight';
import { searchAsMeant } from './searchAsMeant';
import { searchBook } from './searchBook';
import { useBookSearch } from './useBookSearch';

// The hook waits for the names before it searches. With null the correction has only the words of
// the book to go by.
vi.mock('@/shared/search/bibleNames', () => ({ bibleNames: { find: async () => null } }));

/**
 * "faith" has four matches here, three in section 1 and one in section 3. The title "Faith" adds
 * none, since a title counts only when no paragraph of its section matches.
 */
const sections = sectionsOf(
  ['Grace', PROSE],
  [
    'Faith',
    'By faith Abel, by **faith** Enoch.',
    'See <scripture ref="Rom 1:17">it</scripture>, by faith.',
  ],
  ['Love', 'As in John iii. 16, God so loved the world.', 'Infants, he says, need no baptism.'],
  ['Hope', 'Hope rests on faith.'],
);
const search = (text: string, within = sections) => runGeneratorSync(searchBook(within, text));

// The first number runs on through the section, while the last starts again at 0 in paragraph 1.
test('results are counted in their section and their paragraph, without markup', () => {
  expect(
    search('by faith').map((it) => [it.occurrence, it.paraIdx, it.occurrenceInParagraph]),
  ).toEqual([
    [0, 0, 0],
    [1, 0, 1],
    [2, 1, 0],
  ]);
  // "scripture" occurs here only as the name of a tag, which is not part of the searchable text.
  expect(search('scripture')).toEqual([]);
  expect(search('grace')).toMatchObject([{ sectionIdx: 0, snippet: 'Grace' }]);
});

// A match in a note gets the sentence that calls for the note as its snippet, with the note in
// brackets. A match in the text itself shows no notes.
test('what stands in a footnote is shown behind the words that call for it', () => {
  const text = 'He rose <em>again</em>.1 Then 2 men came.2';
  const notes = ['See Rom. iv. 25.', 'Luke xxiv. 4.'];
  const noted = [{ title: 'A', paragraphs: [{ text, notes, noteNums: ['1', '2'] }] }];
  const snippets = (term: string) => search(term, noted).map(({ snippet }) => snippet);
  expect(snippets('Romans 4:25')).toEqual(['He rose again. [See Rom. iv. 25.]']);
  expect(snippets('Luke 24')).toEqual(['He rose again. Then 2 men came. [Luke xxiv. 4.]']);
  expect(snippets('again. Then')).toEqual(['He rose again. Then 2 men came.']);
});

test('a search needs three characters, and finds every place of a long book', () => {
  // The length is checked before the spaces are trimmed, so "ab " passes with three characters and
  // finds "Abel". Three spaces are refused as blank.
  expect([search('ab').length, search('ab ').length, search('   ').length]).toEqual([0, 1, 0]);
  // The thousand matches of section 0 do not carry over: the one in section 1 is counted from 0
  // again.
  const long = sectionsOf(['A', 'amen '.repeat(1000)], ['B', 'Amen']);
  expect(search('amen', long).at(-1)).toMatchObject({ sectionIdx: 1, occurrence: 0 });
  expect(search('amen', long)).toHaveLength(1001);
});

// Each row gives what is typed, what is searched for in the end, and the number of results. "jn 3
// 16" needs no correction, as it already finds "John iii. 16". "Rom 1:17" stands only in an
// attribute, so it finds nothing and is left as typed.
test.each([
  ['baptisim', 'baptism', 1],
  ['infents, he says', 'infants, he says', 1],
  ['by faithe Abel', 'by faith Abel', 1],
  ['jn 3 16', 'jn 3 16', 1],
  ['Rom 1:17', 'Rom 1:17', 0],
  ['xylophone', 'xylophone', 0],
])('%s is searched for as %s', (typed, meant, count) => {
  const found = runGeneratorSync(searchAsMeant(sections, typed));
  expect([found.meant, found.results.length]).toEqual([meant, count]);
});

// "Baptism" occurs twice and "baptized" once, yet the nearer spelling must win over the more
// common word.
test('a word in another spelling is searched for in the form that was typed', () => {
  const book = sectionsOf([
    'A',
    'Baptism, baptism. They were baptized, purifying what is purified.',
  ]);
  const meant = (typed: string) => runGeneratorSync(searchAsMeant(book, typed)).meant;
  expect(['baptised', 'purifyed'].map(meant)).toEqual(['baptized', 'purified']);
});

// The number is the section to start from. "Jude 1:3" is printed nowhere, and as a reference it
// stays where it started. The words of "baptism world" stand apart in section 2, so the longer one
// is marked there.
test.each([
  ['faith', 3, { kind: 'words', term: 'faith', sectionIdx: 3 }],
  ['faith', 0, { kind: 'words', term: 'faith', sectionIdx: 1 }],
  ['John 3:16', 0, { kind: 'words', term: 'John 3:16', sectionIdx: 2 }],
  ['Jude 1:3', 1, { kind: 'words', term: 'Jude 1:3', sectionIdx: 1 }],
  ['Infants (he says) need no baptism', 1, { kind: 'paragraph', at: [2, 1] }],
  ['baptism world', 2, { kind: 'words', term: 'baptism', sectionIdx: 2 }],
  ['baptism world', 0, { kind: 'words', term: 'baptism', sectionIdx: 2 }],
  ['words that stand nowhere', 2, { kind: 'missing' }],
])('"%s" from section %i', (text, near, found) => {
  expect(runGeneratorSync(findHighlight(sections, text, near))).toEqual(found);
});

test('when the rest of a book comes, the match that was reached stays, and is not asked for again', async () => {
  const show = vi.fn();
  // At first the book has only "Hope", as section 0.
  const { result, rerender } = renderHook((within) => useBookSearch(within, show), {
    initialProps: sections.slice(3),
  });
  act(() => result.current.setText('faith'));
  await waitFor(() => expect(result.current.results).toHaveLength(1));
  const { asked } = result.current;
  rerender(sections);
  await waitFor(() => expect(result.current.results).toHaveLength(4));
  // The same match has moved from section 0 to 3 and from first to fourth. An unchanged `asked`
  // keeps the view from scrolling again.
  expect(result.current).toMatchObject({ current: 3, shown: { sectionIdx: 3 }, asked });
});
