/*
 * Checks that a link holding both volume and author finds the one volume it names, where the
 * titles differ only in their number.
 */
import { expect, test } from 'vitest';
import { notesLinkingTo } from './notesLinkingTo';

// The link "acts, vol. 2, stokes" is longer than the title "acts, vol. 2", so the test by part of
// the title fails and the match has to come from matchLibraryLink.
test('a link with the author, as the editor completes it, counts for its own volume only', () => {
  const books = [1, 2].map((id) => ({ id, title: `Acts, Vol. ${id}`, author: 'G. T. Stokes' }));
  const note = { noteTitle: 'Paul', notePath: '/notes/Paul.md' };
  const index = { 'acts, vol. 2, stokes': [note] };
  expect(books.map((book) => notesLinkingTo(index, book, books))).toEqual([[], [note]]);
});
