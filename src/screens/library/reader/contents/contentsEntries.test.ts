/*
 * Pins down how titles and texts become contents rows, which section a divider opens, and what the
 * filter matches. The tests build sections from pairs of title and text and look at the resulting
 * entries, so the order of the pairs gives the indexes they expect.
 */
import { expect, test } from 'vitest';
import { PROSE, sectionsOf } from '../testBooks';
import { buildContentsEntries, filterEntries, sectionToOpen } from './contentsEntries';

// The two "A Treatise," cases mark a limit: with 399 characters of text there is no row, with 400
// there is.
test.each([
  ['ANALYSIS', PROSE, undefined],
  ['Of  the', PROSE, undefined],
  ['A Treatise,', 'x'.repeat(399), undefined],
  ['A Treatise,', 'x'.repeat(400), { level: 1, isDivider: false }],
  ['PART III', 'x'.repeat(50), { type: 'part', level: 0, isDivider: true }],
  ['Number 4 — April', PROSE, { type: 'part', isDivider: false }],
  ['Gospel according to St. Luke.', PROSE, { type: 'book', isDivider: true }],
  ['3. Of Faith', PROSE, { type: 'subsection', level: 3 }],
  ['Romans', PROSE, { type: 'section', level: 2 }],
  ['A Motto', 'Few words.', { level: 1, isDivider: true }],
  ['Front Matter', 'Few words.', { isDivider: false }],
])('the row of %s (%#)', (title, text, row) => {
  // The case stands second, after a plain Preface. Where a title makes no row, the second entry is
  // undefined, just as the table has it.
  const [, entry] = buildContentsEntries(sectionsOf(['Preface', PROSE], [title, text]));
  expect(entry).toEqual(row && expect.objectContaining(row));
});

test('neighbours of one name keep their numbers', () => {
  const titles = ['Sermon I. Faith', 'Sermon II. Grace', 'Sermon III. Grace'];
  const entries = buildContentsEntries(
    sectionsOf(...titles.map((title): [string, string] => [title, PROSE])),
  );
  // "Sermon I. Faith" can be cut to "Faith", but the other two would both become "Grace", so they
  // keep their full titles.
  expect(entries.map(({ label }) => label)).toEqual(['Faith', ...titles.slice(1)]);
});

test('a divider opens the next real row, and at the end nothing', () => {
  const entries = buildContentsEntries(
    sectionsOf(
      ['Preface', PROSE],
      ['PART III'],
      ['ANALYSIS', PROSE],
      ['Faith', PROSE],
      ['PART IV'],
    ),
  );
  // PART III at index 1 passes over ANALYSIS, which has no row, and opens Faith at 3. PART IV has
  // nothing after it.
  expect(entries.map((entry) => sectionToOpen(entries, entry))).toEqual([0, 3, 3, undefined]);
});

test('the filter looks at title, number and text, within the division', () => {
  const entries = buildContentsEntries(
    sectionsOf(['Psalm 3', PROSE], ['Hope', `${PROSE} (3 days)`], ['Love', PROSE], ['Joy', PROSE]),
  );
  const indexes = (filter: string, division?: { startSection: number; endSection: number }) =>
    filterEntries(entries, filter, division).map(({ index }) => index);
  // Psalm 3 matches by its title, Hope by its text and Love by its number, being third. The next
  // case shows that letter case is ignored and a bracket is taken literally; the last, that a
  // blank filter keeps the whole division, both ends included.
  expect(indexes('3')).toEqual([0, 1, 2]);
  expect(indexes('(3 DAYS')).toEqual([1]);
  expect(indexes('  ', { startSection: 2, endSection: 3 })).toEqual([2, 3]);
});
