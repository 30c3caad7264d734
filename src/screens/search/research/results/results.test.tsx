/*
 * Renders single sections and a card with made-up data and checks what a reader would see: how
 * many entries stand there at first, which writer is chosen, and which excerpts name a speaker.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { WriterHits } from '../find/books';
import { TopicsSection } from './BibleSections';
import { BookHitsCard } from './BookHitsCard';
import { VoicesSection } from './LibrarySections';

const topics = (count: number, domainCount: number) => ({
  naves: Array.from({ length: count }, (_, at) => ({ name: `Topic ${at}`, verses: 1, score: 1 })),
  domains: Array.from({ length: domainCount }, (_, at) => {
    // The index serves as the code, so that each domain has one of its own.
    return { code: `${at}`, label: `Domain ${at}`, lang: 'greek' as const, words: 1, weight: 1 };
  }),
});

// 12 topics and 6 domains make 18 entries, of which 16 are shown and a button offers the rest. 14
// of one kind alone are all shown, without a button.
test.each([
  [12, 6, 16, true],
  [0, 14, 14, false],
  [14, 0, 14, false],
])('of %i topics and %i domains, %i are shown at first', (count, domainCount, shown, hasMore) => {
  render(<TopicsSection state={{ status: 'done', data: topics(count, domainCount) }} />);
  expect(screen.getAllByRole('button', { name: /^(Topic|Domain)/ })).toHaveLength(shown);
  expect(screen.queryByText(/^see all/) !== null).toBe(hasMore);
});

test('a writer whom a filter has left out is no longer the chosen one', () => {
  const writer = (author: string): WriterHits => ({ author, books: [], passages: 1 });
  const draw = (writers: WriterHits[]) => (
    <VoicesSection state={{ status: 'done', data: writers }} />
  );
  const { rerender } = render(draw([writer('Barnes'), writer('Clarke')]));
  fireEvent.change(screen.getByTestId('writer-picker'), { target: { value: 'Barnes' } });
  expect(screen.getAllByTestId('writer')).toHaveLength(1);
  // Barnes was chosen and is now gone from the data; a choice that still held would leave no
  // writer on view.
  rerender(draw([writer('Clarke')]));
  expect(screen.getByTestId('writer').textContent).toContain('Clarke');
});

test('below a signed excerpt, another’s does not seem to be by the same man', () => {
  const shards = [
    { text: 'It burns.', author: 'Ann Lee' },
    { text: 'It smokes.', author: '' },
  ];
  // The first excerpt has the chapter's own author and gets no speaker line; the second has none
  // and must say so.
  const section = { chapterIndex: 0, chapterTitle: 'Lamp', chapterAuthor: 'Ann Lee', shards };
  const book = { bookId: '1', bookTitle: 'Lamps', totalShards: 2, articles: [section] };
  render(<BookHitsCard book={book} />);
  expect(screen.getAllByTestId('speaker').map((it) => it.textContent)).toEqual(['Unattributed']);
});
