/*
 * Renders the grid with a single book and checks that the menu of a cover writes the chosen
 * collection to storage, and that progress set after the first draw reaches the cover.
 */
import type { CatalogBook } from '@contract/libraryCatalog';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { setBookProgress } from '@/shared/library/readingProgress';
import { CoverGrid } from './CoverGrid';
import { storedAssignments } from './collections';

// The cover itself draws nothing here, so the text of the container is only what the grid adds,
// and the last check can compare it exactly with READ.
vi.mock('../covers/BookCover', () => ({ BookCover: () => null }));

const shelf = {
  columns: 3,
  collections: {
    list: [{ id: 'hymns', name: 'Hymns', icon: '🎵', color: '', count: 0 }],
    assignments: {},
  },
  onOpen() {},
};

test('a book comes into a collection from the menu of its cover', () => {
  render(<CoverGrid {...shelf} books={[{ id: 7, title: 'A Book' } as CatalogBook]} />);
  fireEvent.contextMenu(screen.getByRole('button', { name: 'A Book' }));
  fireEvent.click(screen.getByRole('menuitem'));
  expect(storedAssignments.get()).toEqual({ 7: 'hymns' });
});

test('a cover shows how far its book has been read since it was drawn', () => {
  const books = [{ id: 1, title: 'A Book' } as CatalogBook];
  const { container } = render(<CoverGrid {...shelf} books={books} />);
  // act lets the redraw caused by the store finish before the DOM is queried.
  const read = (percent: number) =>
    act(() =>
      setBookProgress(1, { section: 1, scrollTop: 0, totalSections: 5, percent, timestamp: 1 }),
    );
  read(40);
  expect(container.querySelector('[style="width: 40%;"]')).not.toBeNull();
  read(100);
  expect(container.textContent).toBe('READ');
});
