/*
 * Exercises the book opener of a Library tab with mocked loaders and fake timers. The tests drive
 * requests, shelf picks and search matches, then read the opener's state to see which book is
 * shown and where it starts. Open books and tab holds live in shared modules, so the setup empties
 * them before each test.
 */
import { on } from '@contract/events';
import type { CatalogBook } from '@contract/libraryCatalog';
import type { LibraryChapterMatch } from '@contract/librarySearch';
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { bookFile, paragraphs, times } from '@core/books/parse/testFiles';
import { buildReaderSections } from '@core/books/readerSections';
import type { LoadedBook } from '@core/books/types';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { setLibraryCatalog } from '@/shared/library/catalog';
import { listOpenBooks, openBooks, recordOpenBook } from '@/shared/library/openBooks';
import { loadBookFromXML } from '@/shared/library/xmlLoader';
import { loadFirstSection } from '@/shared/library/xmlWindowLoader';
import { createBookOpener } from './bookOpener';
import { panelHolds } from './panelHolds';

// Without a factory the module's functions become bare mocks; beforeEach gives them their answers.
vi.mock('@/shared/library/xmlLoader');
vi.mock('@/shared/library/xmlWindowLoader');
// The opener previews a first section only in the desktop app, so that one answer is forced and
// the rest of the module stays real.
vi.mock('@/store/platform', async (actual) => ({ ...(await actual()), isDesktopApp: () => true }));

const [ONE, TWO] = [1, 2].map(
  (id) => ({ id, title: `Book ${id}`, xmlUrl: `/xml-v3/book-${id}.xml` }) as CatalogBook,
) as [CatalogBook, CatalogBook];

const prose = paragraphs(
  times(6, (i) => `Paragraph ${i}. ${'Many words follow here. '.repeat(30)}`),
);
/**
 * Counted from 0, 'Of Hope' is section 3 of the file, behind two short title sections that the
 * reader folds together.
 */
const sections = parseSectionsSync(
  bookFile([
    ['A Book', paragraphs(['A Book'])],
    ['By Somebody', paragraphs(['By Somebody'])],
    ...['Of Faith', 'Of Hope', 'Of Charity'].map((title): [string, string] => [title, prose]),
  ]),
);
/**
 * Every id gets the same sections; `more` adds marks such as interim or windowed.
 */
const loaded = (id: unknown, more = {}) => ({ id, sections, ...more }) as LoadedBook;

/** The result ends the next load. */
function holdNextLoad(): (book: LoadedBook) => void {
  // The promise runs its executor at once, so the resolver is already in place when this function
  // returns.
  let finish = (_book: LoadedBook) => {};
  const load = new Promise<LoadedBook>((resolve) => {
    finish = resolve;
  });
  // The held promise serves one call; later loads fall back to the answer set in beforeEach.
  vi.mocked(loadBookFromXML).mockReturnValueOnce(load);
  return finish;
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'info').mockReturnValue();
  vi.mocked(loadBookFromXML).mockImplementation(async (id) => loaded(id));
  vi.mocked(loadFirstSection).mockImplementation(async (id) => loaded(id, { interim: true }));
  setLibraryCatalog([ONE, TWO]);
  openBooks.remove();
  panelHolds.clear();
});
afterEach(() => void vi.useRealTimers());

test('a slow book shows its first section, and never replaces a book opened after it', async () => {
  const opener = createBookOpener('tab');
  const finish = holdNextLoad();
  const slow = opener.openFromShelf(ONE);
  // The whole book is still held back here, so what is on screen can only be the preview.
  await vi.advanceTimersByTimeAsync(600);
  expect(opener.state().shown?.book.meta).toMatchObject({ id: 1, interim: true });

  await opener.openFromShelf(TWO);
  // The first load ends after the second book is shown. Its request is outdated by then, so the
  // result is dropped.
  finish(loaded(1));
  await slow;
  expect(opener.state().shown?.record).toBe(TWO);
});

test('a place goes to its own book only, named by id or by slug', async () => {
  const opener = createBookOpener('tab');
  await opener.handleRequest({ openBookId: '1' });
  const finish = holdNextLoad();
  // A request that names a place gets no preview, so the first book stays on screen with its own
  // start until the load ends.
  const request = opener.handleRequest({ openBookId: 'book-2', sectionIdx: '3', paraIdx: '7' });
  await vi.advanceTimersByTimeAsync(1000);
  expect(opener.state().shown).toMatchObject({ record: ONE, start: { target: null } });

  finish(loaded(2));
  await request;
  // The places were sent as the strings '3' and '7' and come back as numbers.
  expect(opener.state().shown?.start.target).toMatchObject({ sectionIdx: 3, paraIdx: 7 });
  await opener.openFromShelf(ONE);
  expect(opener.state().shown?.start).toMatchObject({ section: 0, target: null });
});

test('another place in a book that was loaded in part loads the book again', async () => {
  const opener = createBookOpener('tab');
  const shownMeta = () => opener.state().shown?.book.meta;
  // Only the first load is partial; a second one would return a book without the windowed mark,
  // which is how the test tells them apart.
  vi.mocked(loadBookFromXML).mockResolvedValueOnce(loaded(1, { windowed: true }));
  await opener.handleRequest({ openBookId: 1, pn: 5 });
  // This request names no place, so the partly loaded book is reused as it stands.
  await opener.handleRequest({ openBookId: 1, _ts: 2 });
  expect(shownMeta()?.windowed).toBe(true);
  await opener.handleRequest({ openBookId: 1, pn: 50 });
  expect(shownMeta()?.windowed).toBeUndefined();
});

test('a section of the book that is open is gone to; the book alone stays where it was left', async () => {
  const opener = createBookOpener('tab');
  const start = () => opener.state().shown?.start;
  // Nothing is open yet, so the section is simply where the reader starts and no target is needed.
  await opener.handleRequest({ openBookId: 1, sectionIdx: 2 });
  expect(start()).toMatchObject({ section: 2, target: null });
  // The reader is already open and ignores a new starting section, so the opener turns it into a
  // target.
  await opener.handleRequest({ openBookId: 1, sectionIdx: 1 });
  expect(start()?.target).toEqual({ sectionIdx: 1 });
  await opener.handleRequest({ openBookId: 1 });
  expect(start()?.target).toBeNull();
});

test('each highlight has its own eight seconds', async () => {
  const opener = createBookOpener('tab');
  await opener.handleRequest({ openBookId: 1, snippet: 'first' });
  vi.advanceTimersByTime(5000);
  // The new request clears the first timer. Left running, it would fire at 8000 ms, 3000 ms into
  // the second highlight; the new one ends at 13000 ms instead.
  await opener.handleRequest({ openBookId: 1, snippet: ' second\n words' });
  vi.advanceTimersByTime(7999);
  expect(opener.state().shown?.start.highlight).toBe('second words');
  vi.advanceTimersByTime(1);
  expect(opener.state().shown?.start.highlight).toBe('');
});

test('a chapter match opens the chapter that it names, behind a merged title page', async () => {
  const opener = createBookOpener('tab');
  const match = { bookId: 'book-1', chapterIndex: 3, snippets: [{ match: 'words' }] };
  // The quoted search differs from the matched text, so the bare matched word becomes the
  // highlight.
  await opener.openChapterMatch(match as LibraryChapterMatch, '"words"');
  const { book, start } = opener.state().shown ?? {};
  expect(start?.section).not.toBe(3);
  expect(buildReaderSections(book)[start?.section ?? 0]?.title).toBe('Of Hope');
  expect(start?.highlight).toBe('words');
});

test('a second tab reopens the latest book that the first does not show, in its old place', async () => {
  recordOpenBook(2, 'Book 2');
  recordOpenBook(1, 'Book 1');
  const tabs = ['a', 'b', 'c'].map(createBookOpener);
  // Each call sets its tab's hold before its first await, so the next tab already sees that book
  // as taken: the first gets 1, the second 2, and nothing is left for the third.
  expect(tabs.map((tab) => tab.reopenRecentBook())).toEqual([true, true, false]);
  await vi.runAllTimersAsync();
  expect(tabs.map((tab) => tab.state().shown?.record.id)).toEqual([1, 2, undefined]);
  // Reopening restores books without moving them, so the order of the row is unchanged.
  expect(listOpenBooks().map(({ id }) => id)).toEqual([1, 2]);
});

test('a retired book leads its tab to the surviving one; an unknown one leads nowhere', async () => {
  const retired = { old: { id: 9, into: 'book-2', file: 'old.json', from: 'v1', to: 'v2' } };
  // Every fetch gets this same answer, whatever its path.
  vi.stubGlobal('fetch', async () => Response.json({ retired }));
  onTestFinished(() => void vi.unstubAllGlobals());
  const updated = vi.fn();
  onTestFinished(on('qm-tab-nav-update', updated));
  const opener = createBookOpener('tab');
  await opener.handleRequest({ openBookId: 404 });
  await opener.handleRequest({ openBookId: 9, pn: 5 });
  // Book 404 emits nothing. Book 9 becomes '2', keeps pn 5 and gains the old version 'v1'. toEqual
  // ignores the cleared fields, which are present but undefined.
  expect(updated.mock.calls).toEqual([
    [{ tabId: 'tab', data: { openBookId: '2', pn: 5, bv: 'v1' } }],
  ]);
});
