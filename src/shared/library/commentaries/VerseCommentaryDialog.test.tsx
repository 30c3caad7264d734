/*
 * Renders the dialog over a handful of content files that a stubbed `fetch` serves, and checks its
 * panels, cross-references, messages and the release of its cache. Some of these files hold
 * positions within others, so the positions are computed from the very objects that are served and
 * move along when a fixture changes. The requested paths are logged afresh for each test, and the
 * last test counts them.
 */
import { defaultPopupCommentary } from '@core/books/settings';
import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { setOpenableScreens } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { reloadContentManifest } from '@/store/contentManifest';
import { VerseCommentaryDialog } from './VerseCommentaryDialog';

vi.mock('@/kit/openScreen');

const ACTS = '/data/commentary-popup/acts';
/**
 * Verses count from 1, so `crossRefs(12)` leads from Song of Solomon 2:1 to 2:12.
 */
const crossRefs = (count: number) =>
  Array.from({ length: count }, (_, n) => ['song of solomon', 2, n + 1, 5]);

const ALL_REFS = { acts: { 2: { 38: crossRefs(12), 39: crossRefs(8) } } };

/**
 * Verse 38 has two entries of one book, the second with a writer of its own, and two that name no
 * book and so fall to the default commentary: a bare number and an object. Index 9 lies beyond
 * that commentary's only paragraph and adds no text. Verse 39 names a book that has neither texts
 * nor a title.
 */
const VERSES = {
  38: [
    { book: 'short', idx: 0, pn: 40 },
    0,
    { book: 'short', idx: 1, author: 'B. Writer' },
    { idx: 9 },
  ],
  39: [{ book: 'lost', idx: 0 }],
};
const META = { short: { title: 'Short Notes', author: 'A. Writer' } };
const INDEX = { index: { 2: VERSES }, meta: META };
const TEXTS = {
  short: ['First words.', 'Second words.'],
  [defaultPopupCommentary]: ['By default.'],
};

/** Where a part of a file stands in it. */
function placeIn(file: object, part: object): [number, number] {
  // This takes the first match, so the same JSON must not occur earlier in the file. It counts
  // characters, which are as many as the bytes only while the fixtures are plain ASCII.
  const start = JSON.stringify(file).indexOf(JSON.stringify(part));
  return [start, start + JSON.stringify(part).length];
}

const places = Object.entries(TEXTS).map(([id, paragraphs]) => {
  const [start, end] = placeIn(TEXTS, paragraphs);
  // The 0 is the number of the first paragraph. The range leaves out the list's own brackets,
  // since the loader puts a pair around what it reads.
  return [id, [0, start + 1, end - 1]];
});

/**
 * Acts is the only book with cross-references here, so its range is that whole file without the
 * outer braces.
 */
const FILES: Record<string, unknown> = {
  '/data/crossRefs.json': ALL_REFS,
  '/data/crossRefs-books.json': { acts: [1, JSON.stringify(ALL_REFS).length - 1] },
  [`${ACTS}-index.json`]: INDEX,
  [`${ACTS}-index-text.json`]: TEXTS,
  [`${ACTS}-chapters.json`]: {
    meta: META,
    chapters: { 2: { verses: placeIn(INDEX, VERSES), texts: Object.fromEntries(places) } },
  },
};

const onClose = vi.fn();
let requested: string[];

const dialog = (book: string, verse: number, open = true) => (
  <VerseCommentaryDialog open={open} book={book} verse={verse} onClose={onClose} chapter={2} />
);

beforeEach(async () => {
  requested = [];
  // The stub answers with the whole file, whatever range is asked for, and with a 404 for any path
  // that is not in `FILES`.
  vi.stubGlobal('fetch', async (path: string) => {
    requested.push(path);
    return path in FILES ? Response.json(FILES[path]) : new Response('', { status: 404 });
  });
  vi.spyOn(console, 'warn').mockReturnValue();
  setOpenableScreens(() => true);
  // This must follow the stubbing of `fetch`, or the manifest would be asked for over the real
  // one.
  await reloadContentManifest();
});

test('each commentary has a panel, and leads on to its comment in the library', async () => {
  render(dialog('Acts', 38));
  await screen.findByText('2 commentaries in the library');
  screen.getByText('Second words.');
  // The first name comes from the book's `meta`, the second from the entry itself.
  screen.getByText('A. Writer and B. Writer');
  fireEvent.click(screen.getByText('Continue reading Short Notes →'));
  expect(openScreen).toHaveBeenLastCalledWith('LIBRARY', {
    openBookId: 'short',
    snippet: 'Acts 2:38',
    pn: 40,
    quote: 'First words.',
  });
  expect(onClose).toHaveBeenCalled();

  fireEvent.click(screen.getByText(defaultPopupCommentary));
  await screen.findByText('By default.');
  // Only one panel is open at a time, and a folded one leaves the document, so opening the second
  // takes away the words of the first.
  await expect.poll(() => screen.queryByText('Second words.')).toBeNull();
});

test('more than 8 cross references are folded, anew for each verse', async () => {
  const chips = () => screen.getAllByText(/^Song of Solomon/);
  const { rerender } = render(dialog('Acts', 38));
  const all = await screen.findByText('Show all 12');
  expect(chips()).toHaveLength(8);
  fireEvent.click(all);
  expect(chips()).toHaveLength(12);
  fireEvent.click(screen.getByText('Song of Solomon 2:12'));
  expect(openScreen).toHaveBeenLastCalledWith('BIBLE TEXTS', {
    book: 'Song of Solomon',
    chapter: 2,
    verse: 12,
    reference: 'Song of Solomon 2:12',
  });

  // Only the verse changes, and the list unfolded above must not stay so.
  rerender(dialog('Acts', 39));
  await screen.findByText('Cross-references for Acts 2:39');
  expect([chips().length, screen.queryByText(/^Show /)]).toEqual([8, null]);
});

// In turn: a commentary without text still counts as one, a chapter that was read has no entry for
// the verse, and the files for Ruth cannot be had.
test.each([
  ['Acts', 39, '1 commentary in the library'],
  ['Acts', 39, 'Full text available in the reader.'],
  ['Acts', 1, 'No commentary entries found for Acts 2:1 in the indexed works.'],
  ['Ruth', 1, 'No verse-indexed commentaries are available yet for Ruth.'],
])('%s 2:%i says "%s"', async (book, verse, words) => {
  render(dialog(book, verse));
  await screen.findByText(words);
});

test('the comments are let go when the dialog closes', async () => {
  const { rerender } = render(dialog('Acts', 38));
  await screen.findByText('First words.');
  rerender(dialog('Acts', 38, false));
  rerender(dialog('Acts', 38));
  await screen.findByText('First words.');
  // The second request shows that closing the dialog emptied the cache, as a kept chapter would
  // not be read again.
  expect(requested.filter((path) => path === `${ACTS}-chapters.json`)).toHaveLength(2);
});
