/*
 * Exercises the illustration library through its screen and through the functions beneath it:
 * starring, writing, filtering, inserting, copying and searching. The tests put illustrations
 * straight into the ownIllustrations store or make them through the form, then read the store or
 * the drawn cards. Browser functions such as confirm, alert and fetch are replaced for single
 * tests and put back after each.
 */
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type Illustration, ownIllustrations } from '@/store/illustrations';
import { copyIllustration } from './copyIllustration';
import { IllustrationLibrary } from './IllustrationLibrary';
import {
  type IllustrationFilter,
  illustrationInsertText,
  matching,
  saveIllustration,
} from './illustrations';
import { searchLibraryIllustrations } from './searchLibrary';

/**
 * The fields a user fills in; tests that need a whole illustration add an id and a favorite flag.
 */
const TEXTS = { title: 'Salt', content: 'Of salt', category: 'object', source: '', tags: [] };

// Tests count the user's illustrations exactly, as in 'My Library (0)', so nothing may be left
// over from the one before.
beforeEach(() => localStorage.clear());
afterEach(() => {
  cleanup();
  vi.unstubAllGlobals();
});

/**
 * Uses queryAll, which gives an empty list where getAll would throw when no card is drawn.
 */
const cards = () => screen.queryAllByTestId('illustration').map((card) => card.textContent);
const press = (name: string | RegExp) => fireEvent.click(screen.getByText(name));
/**
 * Takes the first star on the screen, so what it toggles depends on the open tab and its order.
 */
const star = () => fireEvent.click(screen.getAllByLabelText('Favorite')[0] as Element);
const type = (label: string, value: string) =>
  fireEvent.change(screen.getByLabelText(label), { target: { value } });

test('a starred built-in illustration heads the user’s own, and stays there without its star', () => {
  saveIllustration({ typed: TEXTS, read: {} });
  render(<IllustrationLibrary onInsert={() => {}} />);
  star();
  press('My Library (2)');
  // Salt was saved first, so the starred copy has been put in front of it.
  expect(cards()[0]).toContain('The Borrowed Ladder');
  press(/^Browse/);
  star();
  // The second star only clears the flag. The copy stays in the user's list, no longer marked as
  // built-in.
  expect(ownIllustrations.get()).toMatchObject([
    { id: 'prebuilt-1', favorite: false, prebuilt: false },
    { title: 'Salt' },
  ]);
});

test('of thousands, only those near the view are drawn', () => {
  const numbers = Array.from({ length: 2000 }, (_, n) => n);
  ownIllustrations.set(numbers.map((n) => ({ ...TEXTS, id: `ill-${n}`, favorite: false })));
  render(<IllustrationLibrary onInsert={() => {}} />);
  press('My Library (2000)');
  // The tab counts all 2000, while only 12 cards are in the page.
  expect(cards()).toHaveLength(12);
  type('Search illustrations', 'nowhere');
  // getByText throws when the text is missing, so this line is a check although it has no expect.
  screen.getByText('No illustrations found');
});

test('an illustration is written, changed and deleted', async () => {
  render(<IllustrationLibrary onInsert={() => {}} />);
  press('My Library (0)');
  press('Add New Illustration');
  type('Title', 'Rope');
  // The title is filled in by now, so it is the blank content alone that keeps the button
  // disabled.
  type('Content', ' ');
  expect(screen.getByText<HTMLButtonElement>('Add Illustration').disabled).toBe(true);
  type('Content', 'A rope of three strands');
  // Splitting at the commas gives blank pieces as well, which must be dropped, and the spaces
  // around 'unity' and 'marriage' must go.
  type('Tags (comma separated)', ' unity,, marriage , ');
  press('Add Illustration');
  const [rope] = ownIllustrations.get();
  expect(rope).toMatchObject({ title: 'Rope', tags: ['unity', 'marriage'], favorite: false });

  // Another device has added one meanwhile: the change must not undo that.
  ownIllustrations.update((all) => [{ ...(rope as Illustration), id: 'ill-other' }, ...all]);
  // The edit carries the title as it was read and as it was typed. Only the illustration with this
  // id may change, and it must stay second.
  saveIllustration({ typed: { title: 'A rope' }, read: { title: 'Rope' } }, rope?.id);
  expect(ownIllustrations.get()).toMatchObject([
    { id: 'ill-other', title: 'Rope' },
    { id: rope?.id, title: 'A rope', createdAt: rope?.createdAt },
  ]);

  const confirm = vi.fn(() => false);
  vi.stubGlobal('confirm', confirm);
  // The first Delete button belongs to 'ill-other', so 'A rope' is the one left at the end.
  fireEvent.click(screen.getAllByLabelText('Delete')[0] as Element);
  await waitFor(() => expect(confirm).toHaveBeenCalledWith('Delete this illustration?'));
  // The user has refused, so both illustrations must still be there.
  expect(ownIllustrations.get()).toHaveLength(2);
  confirm.mockReturnValue(true);
  fireEvent.click(screen.getAllByLabelText('Delete')[0] as Element);
  await waitFor(() => expect(ownIllustrations.get()).toMatchObject([{ title: 'A rope' }]));
});

test.each<[Partial<IllustrationFilter>, string[]]>([
  [{}, ['a', 'b']],
  [{ search: '  ' }, ['a', 'b']],
  [{ search: 'SALT' }, ['a', 'b']],
  [{ search: 'salt ' }, ['b']],
  [{ search: 'witness' }, ['a']],
  [{ category: 'hymn' }, ['b']],
  [{ favoritesOnly: true }, ['a']],
])('the filter %j lets through %j', (filter, ids) => {
  // In 'b' a space follows a 'salt', which is why the search 'salt ' finds it. In 'a' the word is
  // followed by a line break each time.
  const all = [
    { ...TEXTS, id: 'a', tags: ['Witness'], favorite: true },
    { ...TEXTS, id: 'b', content: 'Some salt is left', category: 'hymn', favorite: false },
  ];
  const whole = { search: '', category: '', favoritesOnly: false, ...filter };
  expect(matching(all, whole).map(({ id }) => id)).toEqual(ids);
});

test('what is inserted has the title, the text and the source, if there is one', () => {
  const salt = { ...TEXTS, id: 'a', favorite: false };
  expect(illustrationInsertText(salt)).toBe('**Salt**\n\nOf salt');
  expect(illustrationInsertText({ ...salt, source: 'Matthew 5:13' })).toBe(
    '**Salt**\n\nOf salt\n\n— Matthew 5:13',
  );
});

test.each([
  [true, 'Illustration copied to clipboard! Paste it where you need it.'],
  [false, expect.stringContaining('could not be copied')],
])('the user learns whether it was copied: %s', async (works, message) => {
  const alert = vi.fn();
  vi.stubGlobal('alert', alert);
  const writeText = vi.fn(works ? async () => {} : () => Promise.reject(new Error('refused')));
  vi.stubGlobal('navigator', { clipboard: { writeText } });
  await copyIllustration('**Salt**');
  // One call with one argument: the title given to showAlert is not passed on to the browser's
  // alert.
  expect(alert.mock.calls).toEqual([[message]]);
});

test('passages of the library keep their title and source under either name', async () => {
  // Three shapes of reply: one with a title, source and book id, one with the other names, and one
  // with nothing but text.
  const results = [
    { title: 'Salt', source: 'Notes', text: 'Of salt', book_id: 'ames', section_idx: 2, pn: 7 },
    { section_title: 'On Light', book_title: 'Sermons', author: 'Ames', text: 'Of light' },
    { text: 'Of bread' },
  ];
  const fetch = vi.fn(async () => Response.json({ success: true, results }));
  vi.stubGlobal('fetch', fetch);
  vi.stubGlobal('quillmeridianHost', { settings: { searchService: 'https://search.example' } });
  const found = await searchLibraryIllustrations('light');
  expect(found?.map(({ title, content, source }) => [title, content, source])).toEqual([
    ['Salt', 'Of salt', 'Notes'],
    ['On Light', 'Of light', 'Ames, Sermons'],
    ['Library Result', 'Of bread', ''],
  ]);
  expect(found?.map(({ place }) => place?.openBookId)).toEqual(['ames', undefined, undefined]);
  // From here on the service answers with an error, which must give null and not an empty list.
  fetch.mockResolvedValue(new Response('busy', { status: 503 }));
  expect(await searchLibraryIllustrations('light')).toBeNull();
});
