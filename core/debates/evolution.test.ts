/*
 * Checks the verse search, the grouping of entries and the lookup of book claims against small
 * hand-made indexes. The order of results is part of what is tested, so the sample rows are listed
 * out of their expected order.
 */
import type { BookTagsIndex, EvolutionEntry, EvolutionIndex } from '@contract/debates';
import { asPrinted } from '@core/printed';
import { expect, test } from 'vitest';
import { bookTagsForVerse, findEvolutionVerses, groupEvolutionEntries } from './evolution';

const INDEX: EvolutionIndex = {
  debates: [{ id: 'deb-old', title: 'Old', year: 1655 }],
  verses: [
    ['1 Corinthians 7:14', 5, 9, '1-Corinthians'],
    ['1 Corinthians 1:17', 5, 9, '1-Corinthians'],
    ['1 Corinthians 10:2', 5, 12, '1-Corinthians'],
    ['Acts 2:38', 6, 1, 'Acts'],
  ],
  topics: [],
};

// The three Corinthians rows tie at 5, so 12 puts 10:2 first, and the key decides between the two
// rows with 9. A colon is in every key, so the limit of 1 leaves the row with 6. Blanks trim to
// nothing and find nothing.
test.each([
  ['1 cor', 40, ['1 Corinthians 10:2', '1 Corinthians 1:17', '1 Corinthians 7:14']],
  ['1COR', 1, ['1 Corinthians 10:2']],
  [':', 1, ['Acts 2:38']],
  ['  ', 40, []],
])('the verses of "%s", at most %i', (query, limit, keys) => {
  expect(findEvolutionVerses(INDEX, query, limit).map(([key]) => key)).toEqual(keys);
});

test('entries are grouped by debate and speaker, in the order met', () => {
  const entry = (d: string, sp: string): EvolutionEntry => {
    return { d, sp, k: 'summary', t: '', c: 1, tab: 0, para: 0 };
  };
  // 'deb-lost' is not in the map, so its id serves as title and its decade is null; 1655 rounds
  // down to '1650s'.
  const entries = [entry('deb-old', 'A'), entry('deb-lost', 'B'), entry('deb-old', 'A')];
  const byId = new Map(INDEX.debates.map((debate) => [debate.id, debate]));
  const groups = groupEvolutionEntries(entries, byId);
  expect(
    groups.map(({ title, decade, n, speakers }) => [title, decade, n, speakers.length]),
  ).toEqual([
    ['Old', '1650s', 2, 1],
    ['deb-lost', null, 1, 1],
  ]);
});

test('books speak on a verse in the order of their years, and unlisted books not at all', () => {
  const quote = asPrinted('Words.');
  // A book without a year sorts as year 0, so 'a' leads; within one book page 3 goes before page
  // 9.
  const books: BookTagsIndex = {
    books: [
      { id: '1', title: 'Late', year: 1890 },
      { id: '2', title: 'Undated' },
    ],
    provenance: { proposer: '', verifier: '' },
    tags: [
      { b: '1', pn: 9, ref: '', vk: ['Acts 2:38'], claim: 'c', quote },
      { b: '1', pn: 3, ref: '', vk: ['Acts 2:38'], claim: 'b', quote },
      { b: '2', pn: 4, ref: '', vk: ['Acts 2:38'], claim: 'a', quote },
      { b: '3', pn: 1, ref: '', vk: ['Acts 2:38'], claim: 'x', quote },
      { b: '2', pn: 1, ref: '', vk: ['Acts 2:39'], claim: 'x', quote },
    ],
  };
  expect(bookTagsForVerse(books, 'Acts 2:38').map(({ claim }) => claim)).toEqual(['a', 'b', 'c']);
  expect(bookTagsForVerse(null, 'Acts 2:38')).toEqual([]);
});
