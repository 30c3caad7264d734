import type { CatalogBook } from '@contract/libraryCatalog';
import { act, render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { setBookProgress } from '@/shared/library/readingProgress';
import { CoverGrid } from './CoverGrid';

vi.mock('../covers/BookCover', () => ({ BookCover: () => null }));

test('a cover shows how far its book has been read since it was drawn', () => {
  const books = [{ id: 1, title: 'A Book' } as CatalogBook];
  const { container } = render(<CoverGrid books={books} columns={3} onOpen={() => {}} />);
  const read = (percent: number) =>
    act(() =>
      setBookProgress(1, { section: 1, scrollTop: 0, totalSections: 5, percent, timestamp: 1 }),
    );
  read(40);
  expect(container.querySelector('[style="width: 40%;"]')).not.toBeNull();
  read(100);
  expect(container.textContent).toBe('READ');
});
