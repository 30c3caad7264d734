/*
 * Tests the chips and the adding row together with a small parent that keeps the books in state,
 * as a lesson would. One test walks through choosing, adding, quoting, clearing and reading the
 * lesson again.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { type CatalogBook, setLibraryCatalog } from '@/shared/library/catalog';
import { LibraryBookChips } from './LibraryBookChips';
import type { LessonBook } from './lesson';

beforeEach(() =>
  setLibraryCatalog([
    { id: 1, title: 'Grace', author: 'Bunyan' },
    { id: 2, title: 'Prayer' },
  ] as CatalogBook[]),
);
afterEach(cleanup);

let books: LessonBook[];
/** Saved and read again, the lesson holds other records. */
let readAgain: () => void;

function Lesson() {
  const [current, setBooks] = useState<LessonBook[]>([]);
  books = current;
  // The clones are equal but not identical, so the component no longer finds its chosen record
  // among the books.
  readAgain = () => setBooks(structuredClone(current));
  return <LibraryBookChips books={current} onChange={setBooks} onRemove={() => {}} />;
}

const quoteField = () => screen.getByLabelText<HTMLInputElement>(/^Quote/);
const chips = () => screen.queryAllByTestId('book-chip').map(({ textContent }) => textContent);

function choose(title: string): void {
  fireEvent.keyDown(screen.getByRole('combobox'), { key: 'ArrowDown' });
  fireEvent.click(screen.getByRole('option', { name: title }));
}

test('a lesson has the book that was chosen last, also without a press on "Add book"', () => {
  render(<Lesson />);
  choose('Grace - Bunyan');
  fireEvent.click(screen.getByText('Add book'));
  expect(chips()).toEqual(['Grace - Bunyan']);

  // Prayer is in the lesson at once, but gets no chip while it is still in the row. The field
  // keeps the typed space that the stored quote loses.
  choose('Prayer');
  fireEvent.change(quoteField(), { target: { value: 'pray ' } });
  expect(quoteField().value).toBe('pray ');
  expect(chips()).toEqual(['Grace - Bunyan']);
  expect(books).toMatchObject([{ title: 'Grace' }, { title: 'Prayer', quote: 'pray' }]);

  fireEvent.click(screen.getByLabelText('Clear'));
  expect(books).toMatchObject([{ title: 'Grace' }]);
  // Clearing left the quote in its field, so the empty field at the end comes from the new
  // records.
  choose('Prayer');
  act(readAgain);
  expect(chips()).toEqual(['Grace - Bunyan', 'Prayer']);
  expect(quoteField().value).toBe('');
});
