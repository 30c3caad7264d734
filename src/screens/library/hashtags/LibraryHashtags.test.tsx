/*
 * Renders the hashtag page on the tag store and the catalogue, and follows one visit from the
 * empty notice to a filtered list. The steps build on each other: the search text and the chosen
 * tag stay in force until changed.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { openScreen } from '@/kit/openScreen';
import { setLibraryCatalog } from '@/shared/library/catalog';
import { libraryTags } from '@/shared/library/libraryTags';
import LibraryHashtags from './LibraryHashtags';

vi.mock('@/kit/openScreen');

test('hashtags are counted, filtered and searched, and open their passages', () => {
  setLibraryCatalog([{ id: 1, title: 'Sermons', author: 'Ann Ames' } as never]);
  render(<LibraryHashtags />);
  screen.getByText(/No library hashtags yet/);
  // act lets the page render the new marks before the queries below look for them.
  act(() => {
    const place = { sectionIdx: 2, paraIdx: 3, bookTitle: 'Sermons' };
    // The words of a man whom the book quotes
    libraryTags.addTag(1, { ...place, tag: 'Grace', quote: 'Saved by it', author: 'Ben Bell' });
    // Counts as the same tag as 'Grace', hence two tags for three marks. It has no quote, so its
    // button reads '(passage)'.
    libraryTags.addTag(1, { ...place, tag: '#grace' });
    libraryTags.addTag(1, { ...place, tag: 'Hope', quote: 'An anchor' });
  });
  screen.getByText('2 tags · 3 marks · 1 book');
  // The card names the book's author from the catalogue, not the man quoted.
  screen.getByText('Ann Ames');

  const passages = () => [...document.querySelectorAll('section button')].map((b) => b.textContent);
  const search = (value: string) =>
    fireEvent.change(screen.getByRole('searchbox'), { target: { value } });
  search('saved');
  // Only one passage has the word, yet its group stays whole.
  expect(passages()).toEqual(['Saved by it', '(passage)']);
  fireEvent.click(screen.getByText('(passage)'));
  const target = expect.objectContaining({ openBookId: '1', sectionIdx: 2, paraIdx: 3 });
  expect(openScreen).toHaveBeenCalledWith('LIBRARY', target);

  // The search for 'saved' still applies, and nothing under Hope has it.
  fireEvent.click(screen.getByText('#Hope (1)'));
  screen.getByText('Nothing matches.');
  // The book's title matches now, so the chosen tag alone decides.
  search('sermons');
  expect(passages()).toEqual(['An anchor']);
});
