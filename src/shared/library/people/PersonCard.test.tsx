/*
 * Tests the person card through what it renders, and the search, sorting and summary lines of
 * people directly. `fetch` is replaced by a lookup in `FILES`, so the index and the mentions come
 * from memory and other paths answer 404. `showCard` gathers closing and opening in one list,
 * which lets the tests check their order.
 */
import type { PersonRecord } from '@contract/people';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PersonCard } from './PersonCard';
import { loadPersonMentions } from './peopleIndex';
import { personListLine, shownPeople } from './personText';

const cite = { bookId: 7, book: 'lives', title: 'Lives', year: 1890, page: 12, para: 4 };
/**
 * The death has no `cite`, so it must not show in the card, and the address is one that must not
 * become a link.
 */
const DOE: PersonRecord = {
  id: 'doe',
  name: 'John Doe, Jr.',
  forms: ['J. W. Doe'],
  quote: { text: 'He was born.', cite },
  life: [
    { kind: 'born', date: '1850-03-04', words: 'He was born.', cite, sources: 2, also: [{ cite }] },
    { kind: 'died', date: '1900' },
  ],
  achievements: { text: 'Much.', url: 'file:///etc/passwd' },
  mentions: { count: 250, books: 1 },
  debates: [{ id: 'deb-doe-roe', title: 'Doe and Roe' }],
};
/**
 * 250 passages go 50 past the limit of the list, and paragraphs start at 0 to prove that zero is
 * not taken for missing.
 */
const passages = Array.from({ length: 250 }, (_, para) => ({ para, snippet: `words ${para}` }));
const FILES: Record<string, unknown> = {
  '/data/people/index.json': { people: [DOE], versions: { lives: 'v1' } },
  '/data/people/mentions/doe.json': { books: [{ ...cite, count: 250, passages }] },
};

beforeEach(() => {
  vi.stubGlobal('fetch', async (path: string) =>
    FILES[path] ? Response.json(FILES[path]) : new Response(null, { status: 404 }),
  );
});
afterEach(() => {
  cleanup();
  vi.unstubAllGlobals();
});

/**
 * `onClose` adds an empty list and `onOpen` its arguments, so `[]` in first place means that the
 * card closed first.
 */
function showCard(personId: string): unknown[] {
  const calls: unknown[] = [];
  const record = (...call: unknown[]) => void calls.push(call);
  render(<PersonCard personId={personId} open onClose={record} onOpen={record} />);
  return calls;
}

test('only cited events show, and an address outside the web is no link', async () => {
  showCard('doe');
  // This query fails on more than one match, so it also proves that the uncited death is not
  // drawn.
  const line = await screen.findByTestId('life-line');
  // The "Also" line exists only after the chip is unfolded.
  fireEvent.click(screen.getByText('2 sources'));
  expect(line.textContent).toMatch(
    /^March 4, 1850Born.*the sentence quoted above.*Also: .*p\. 12$/,
  );
  expect(screen.getByText(/file:/).querySelector('a')).toBeNull();
});

test('a debate closes the card, then opens among the debates', async () => {
  const calls = showCard('doe');
  fireEvent.click(await screen.findByText('Doe and Roe'));
  expect(calls).toEqual([[], ['DEBATES', { debateId: 'deb-doe-roe' }]]);
});

test('a passage closes the card, then opens at its paragraph and version', async () => {
  const calls = showCard('doe');
  fireEvent.click(await screen.findByText('Mentioned in 1 book (250 passages)'));
  fireEvent.click(await screen.findByText('250 passages'));
  screen.getByText('50 more in this book; open it and search for the name.');
  fireEvent.click(screen.getByText('…words 0…'));
  // The version comes from `versions` in the index, under the book's slug `lives`.
  expect(calls).toEqual([[], ['LIBRARY', { openBookId: 7, snippet: 'words 0', pn: 0, bv: 'v1' }]]);
});

test('an unknown id names nobody, and no other file', async () => {
  showCard('../index');
  await screen.findByText('Not in the index');
  // Joined plainly to the mentions folder, this id would lead one folder up, to the index.
  expect(await loadPersonMentions('../index')).toBeNull();
});

test('people are found by any form, and sorted by surname', () => {
  const people = [{ id: 'e', name: 'Ann Eve', wrote: [] }, DOE];
  expect(shownPeople(people, 'all', '')).toEqual(people.toReversed());
  // Only the form "J. W. Doe" holds these letters; the name does not.
  expect(shownPeople(people, 'all', ' w. doe')).toEqual([DOE]);
  // An empty `wrote` list is enough to count as an author.
  expect(shownPeople(people, 'authors', '')).toEqual([people[0]]);
});

test.each([
  [{ life: DOE.life }, '1850–1900'],
  [{ life: [{ kind: 'died', date: '373' }] }, 'Died 373'],
  [{ described: [cite] }, 'Described in Lives'],
])('a row without printed dates, books or debates still says who he is: %#', (facts, line) => {
  expect(personListLine({ id: 'doe', name: 'Doe', ...facts })).toBe(line);
});

test('people stand under their surnames, and rulers and fathers under their own names', () => {
  const names = [
    'Charles V',
    'Richard De Courcy',
    'Jerome of Prague',
    'King James I',
    'James Mitchel of Dykes',
    'Origen',
    'C. Van Der Donckt',
    'Henry Ware, Jr.',
  ];
  // The names go in backwards, so that an unsorted result cannot pass.
  const people = names.toReversed().map((name) => ({ id: name, name }) as PersonRecord);
  expect(shownPeople(people, 'all', '').map(({ name }) => name)).toEqual([
    'Charles V',
    'Richard De Courcy',
    'King James I',
    'Jerome of Prague',
    'James Mitchel of Dykes',
    'Origen',
    'C. Van Der Donckt',
    'Henry Ware, Jr.',
  ]);
});
