/*
 * Counts the Hebrew verses returned for English ranges whose numbering differs from the Hebrew.
 */
import { hasContent } from '@content/checks/hasContent';
import { expect, test } from 'vitest';
import { createOriginals } from './readOriginals';

test.runIf(hasContent('/data/hebrewOT/')).each([
  ['joined in English', '1 Kings', 22, 43, 43, 2],
  ['in two Hebrew chapters', '1 Kings', 4, 20, 21, 2],
  ['that share a Hebrew one', 'Psalms', 13, 5, 6, 1],
  ['that the Hebrew lacks', 'Nehemiah', 7, 68, 68, 0],
])('verses %s are read whole, and once: %s %i:%i-%i', (_, book, chapter, first, last, count) => {
  const read = createOriginals('build/content', () => true);
  const words = read(book, chapter, first, last).join(' ');
  // U+05C3 is the sign that closes a Hebrew verse, so its count shows how many were returned.
  expect(words.match(/\u05c3/g)?.length ?? 0).toBe(count);
});
