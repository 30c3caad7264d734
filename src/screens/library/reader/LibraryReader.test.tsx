/*
 * Renders the whole reader on a small book of three sections and checks where it lands and what it
 * says. `show` mounts one reader and returns queries limited to it, so a test can hold several
 * side by side. Most checks read the heading of the open section, which tells which page is shown.
 * Saved places, text size and similar settings go through `kvStore`, which is emptied before each
 * test.
 */
import type { BookSection, LoadedBook, ReaderBook } from '@core/books/types';
import { cleanup, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { TabVisible } from '@/kit/tabVisible';
import { getBookProgress, setBookProgress } from '@/shared/library/readingProgress';
import { loadBookFromXML } from '@/shared/library/xmlLoader';
import { kvStore } from '@/store/kvStore';
import { buildHitPlan } from './hits/hitPlan';
import { LibraryReader } from './LibraryReader';
import type { LibraryReaderProps } from './props';
import { PROSE, sectionsOf } from './testBooks';

// Replaces the loader's functions with mocks, so no book is fetched; the test of a book loaded in
// part gives `loadBookFromXML` its result.
vi.mock('@/shared/library/xmlLoader');

/**
 * The order matters: tests count on Preface, MATTHEW 5 and Hope being sections 0, 1 and 2, and on
 * "meek" standing in the last two.
 */
const sections = sectionsOf(
  ['Preface', PROSE],
  ['MATTHEW 5', PROSE, 'Blessed are the meek.'],
  ['Hope', PROSE, 'The meek shall inherit.'],
);
const meta = { id: 'sermons', title: 'Sermons', author: 'A. Preacher' };
const BOOK: ReaderBook = { meta, sections };

beforeEach(() => {
  // Progress and text size left by one test would otherwise decide where the next reader opens.
  kvStore.clearAll();
  // This page lays nothing out, and a view without height counts as hidden.
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(600);
});

function show(props: Partial<LibraryReaderProps> = {}, isVisible = true) {
  // Later props are laid over those first given to `show`, not over those of an earlier `change`.
  // A changed `bookData` thus keeps the first `initialTarget`, while a prop set by one `change` is
  // gone at the next unless repeated.
  const reader = (more: Partial<LibraryReaderProps>) => (
    <TabVisible value={isVisible}>
      <LibraryReader bookData={BOOK} {...props} {...more} />
    </TabVisible>
  );
  const { container, rerender } = render(reader({}));
  const { getByTestId } = within(container);
  return {
    ...within(container),
    view: () => getByTestId('library-reader-content'),
    title: () => getByTestId('library-reader-content').querySelector('h2')?.textContent,
    change: (more: Partial<LibraryReaderProps>) => rerender(reader(more)),
  };
}

/**
 * By default the key is pressed on the body, outside every reader, so the readers themselves must
 * settle which of them turns.
 */
const right = (target: Element = document.body) => fireEvent.keyDown(target, { key: 'ArrowRight' });

test('an arrow turns only the visible reader last used, and not from a field or slider', () => {
  const [first, second, hidden] = [show(), show(), show({}, false)];
  // Makes the first reader the last one used, although the second was mounted after it.
  fireEvent.pointerDown(first.view());
  right(first.getByPlaceholderText('Filter sections…'));
  right(first.getByRole('slider'));
  right();
  // Three arrows were pressed, but the first reader has moved by one section only: those from the
  // field and the slider did not count.
  expect([first, second, hidden].map((it) => it.title())).toEqual([
    'MATTHEW 5',
    'Preface',
    'Preface',
  ]);
});

test('the title of a part is no page: it is passed over in both directions', () => {
  const parts = sectionsOf(['Preface', PROSE], ['Part I'], ['Hope', PROSE], ['Part II']);
  // Index 1 is the bare title "Part I", so the reader opens at the next section with text.
  const reader = show({ bookData: { meta, sections: parts }, initialSectionIndex: 1 });
  expect(reader.title()).toBe('Hope');
  // Only "Part II" follows, and it has no text, so there is no next page.
  expect(reader.getByText<HTMLButtonElement>('Next').disabled).toBe(true);
  fireEvent.click(reader.getByText('Previous'));
  expect(reader.title()).toBe('Preface');
  right();
  expect(reader.title()).toBe('Hope');
});

test('the hit bar wraps, takes the arrows, and is dismissed in every reader of the book', async () => {
  const initialHits = buildHitPlan({ hits: [{ pn: 0 }, { pn: 2 }, { pn: 4 }] });
  const [other, reader] = [show({ initialHits }), show({ initialHits })];
  // One step back from the first hit wraps to the third.
  fireEvent.click(reader.getByLabelText('Previous hit'));
  reader.getByText('Hit 3 of 3');
  expect(reader.title()).toBe('Hope');
  // From within the hit bar the arrow steps through hits: hit 3 is followed by hit 1, back in the
  // Preface. Turning a section could not lead there, as Hope is the last.
  right(reader.getByLabelText('Next hit'));
  reader.getByText('Hit 1 of 3');
  expect(reader.title()).toBe('Preface');

  fireEvent.click(reader.getByLabelText('Dismiss hits'));
  // The dismissal is stored under the key of the book, so the bar also goes from the reader that
  // was not touched.
  expect(other.queryByTestId('lib-hit-nav')).toBeNull();
});

test('a missing passage is said to be so, with the places that have its first words', async () => {
  const reader = show({ initialTarget: { pn: 99, snippet: 'Words of another book' } });
  await reader.findByText('No place in this book has those words.');

  // The passage begins with words that the book has and ends with others, so it is missing as a
  // whole but its beginning can be searched for.
  const snippet = 'The brethren met on the first day of some other month';
  reader.change({ initialTarget: { pn: 99, snippet } });
  const places = await reader.findByTestId('passage-not-found-results');
  within(places).getByText('21 places in this book with these words');
  // The count covers every place found, while only eight are offered as buttons.
  expect(within(places).getAllByRole('button')).toHaveLength(8);

  reader.change({ initialTarget: { pn: 4 } });
  expect(reader.queryByTestId('passage-not-found')).toBeNull();
  expect(reader.title()).toBe('Hope');
  // A target with a section alone has no words that could be missing.
  reader.change({ initialTarget: { sectionIdx: 1 } });
  expect(reader.queryByTestId('passage-not-found')).toBeNull();
  expect(reader.title()).toBe('MATTHEW 5');
});

test('a target waits for the rest of a book that is still loading', () => {
  // The first part holds one section and so not paragraph 4, yet nothing is reported missing while
  // `interim` is set. The same target is then resolved when the full book arrives.
  const interim = { meta: { ...meta, interim: true }, sections: sections.slice(0, 1) };
  const reader = show({ bookData: interim, initialTarget: { pn: 4, snippet: 'The meek shall' } });
  expect(reader.queryByTestId('passage-not-found')).toBeNull();
  reader.change({ bookData: BOOK });
  expect(reader.title()).toBe('Hope');
});

test('the saved place is resumed, but not over a Bible chapter, whose place is saved in turn', async () => {
  setBookProgress('sermons', {
    section: 2,
    scrollTop: 0,
    totalSections: 3,
    percent: 100,
    timestamp: 1,
  });
  show();
  screen.getByText('Resumed at Hope (100% complete)');
  // Removes the first reader, so that the progress read below is not saved by it.
  cleanup();

  expect(show({ initialBibleBook: 'Matthew', initialChapter: '5' }).title()).toBe('MATTHEW 5');
  await waitFor(() =>
    expect(getBookProgress('sermons')).toMatchObject({ section: 1, percent: 50 }),
  );
});

test('words handed over later take the place of earlier ones', async () => {
  const reader = show({ searchHighlight: 'meek' });
  await reader.findAllByText('1 of 2');
  expect(reader.title()).toBe('MATTHEW 5');
  reader.change({ searchHighlight: 'inherit' });
  await reader.findAllByText('1 of 1');
  expect(reader.title()).toBe('Hope');
});

test('a reference leads to the comment on it, and only without one to a mention', async () => {
  const [preface, ...others] = sections;
  // This Preface mentions both verses. Matthew 5:9 has a chapter section of its own, which wins
  // although the mention comes earlier; Mark 2:1 has none, so its mention is opened.
  const cites = sectionsOf(['Preface', 'On Matthew 5:9 and Mark 2:1.']);
  const reader = show({
    bookData: { meta, sections: [...cites, ...others] },
    searchHighlight: 'Matt. 5:9',
  });
  await waitFor(() => expect(reader.title()).toBe('MATTHEW 5'));
  reader.change({ searchHighlight: 'Mark 2:1' });
  await waitFor(() => expect(reader.title()).toBe(preface?.title));
});

test('a book loaded in part fetches a section when it is shown', async () => {
  const stub = {
    title: 'MATTHEW 5',
    stub: true,
    paragraphs: [{ text: 'Loading…', ui: true, _raw: 1 }],
  };
  const loadSection = vi.fn(async (index: number) => sections[index] as BookSection);
  // `with` copies the list, so the stub does not get into the sections that the other tests share.
  const reader = show({
    bookData: { meta: { ...meta, windowed: true, loadSection }, sections: sections.with(1, stub) },
  });
  right();
  await reader.findByText('Blessed are the meek.');
  // One call, for the section shown: its neighbours are not fetched along with it.
  expect(loadSection.mock.calls).toEqual([[1]]);
});

test('a book loaded in part is soon whole: it stays in its section, is searched and keeps the place', async () => {
  // The first two become one title page, once they are known to be empty.
  const whole = [{ title: 'Sermons' }, { title: 'Boston' }, ...sections].map((section, xmlIdx) => ({
    paragraphs: [],
    ...section,
    xmlIdx,
  }));
  // The whole book has five sections, with Hope at index 4. When the two empty ones at the front
  // become one, Hope moves to index 3 of 4, which is what the saved progress must say.
  vi.mocked(loadBookFromXML).mockResolvedValue({
    ...meta,
    sections: whole,
  } as unknown as LoadedBook);
  const part = whole.map(({ title, xmlIdx: rawIdx }) => ({
    title,
    rawIdx,
    paragraphs: [{ text: 'Loading…', ui: true }],
  }));
  const reader = show({
    bookData: { meta: { ...meta, windowed: true, sourceUrl: '/sermons.xml' }, sections: part },
    initialSectionIndex: 4,
  });
  expect(reader.title()).toBe('Hope');
  fireEvent.change(reader.getByPlaceholderText('Search this book…'), { target: { value: 'meek' } });
  await reader.findAllByText('1 of 2');
  // The search leaves the reader where it is, although "meek" also stands in an earlier section.
  expect(reader.title()).toBe('Hope');
  expect(getBookProgress('sermons')).toMatchObject({ section: 3, totalSections: 4 });
});

test('a text size out of range opens at 16, and none goes past 24', () => {
  kvStore.setItem('readerFontSize', '25');
  const larger = show().getByTitle('Larger text');
  fireEvent.click(larger);
  expect(kvStore.getItem('readerFontSize')).toBe('17');
  // Nine more steps from 17 would reach 26, so the limit is what stops the size at 24.
  for (let i = 0; i < 9; i++) fireEvent.click(larger);
  expect(kvStore.getItem('readerFontSize')).toBe('24');
});

test.each([
  [null, 'Data structure missing or volume failed to load.'],
  [{ title: 'Hymns', notOnServer: true }, 'Hymns: Coming in the next update.'],
])('a book without text says why (%#)', (bookData, message) => {
  show({ bookData });
  screen.getByText(message);
});
