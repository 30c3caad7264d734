/*
 * Shows when a source line names the writer alone, when it adds "in" and the book's author, and
 * when it names nobody.
 */
import { expect, test } from 'vitest';
import { describeBook } from './citations';
import type { PassageRow } from './passages';

test.each([
  ['C. H. Spurgeon', 'C. H. Spurgeon', 'C. H. Spurgeon, Psalms (1885)'],
  ['A. R. Fausset', 'Robert Jamieson and A. R. Fausset', 'A. R. Fausset, Psalms (1885)'],
  ['Clement', 'Philip Schaff (editor)', 'Clement, Psalms (1885)'],
  ['Oliver Heywood', 'C. H. Spurgeon', 'Oliver Heywood, in C. H. Spurgeon, Psalms (1885)'],
  ['', 'C. H. Spurgeon', 'Psalms (1885)'],
])('words of “%s” in a book by %s', (author, bookAuthor, source) => {
  // The cast is needed because the row has just the four fields that describeBook reads.
  expect(describeBook({ author, bookAuthor, title: 'Psalms', year: 1885 } as PassageRow)).toBe(
    source,
  );
});
