/*
 * Mounts the Bible reader in a test DOM and checks it from the outside. A test seeds the stores
 * where it needs to, mounts the screen through show or render, drives it with clicks and contract
 * events, then reads the DOM, the key-value store or recorded calls. What is stored outlives an
 * unmount, and several tests rely on that by mounting a second time. beforeEach empties the store,
 * so any seeding belongs inside the test, before the screen is mounted.
 */
import { emit, on, type PanePlace } from '@contract/events';
import type { NavData } from '@contract/navigation';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { setOpenableScreens } from '@/kit/openable';
import { openScreen } from '@/kit/openScreen';
import { TabVisible } from '@/kit/tabVisible';
import { BiblePreferencesProvider } from '@/scripture/preferences';
import { verseHistory } from '@/scripture/verseHistory';
import { addHighlights } from '@/store/highlights';
import { kvStore } from '@/store/kvStore';
import { addMarginNote } from '@/store/notes/marginNotes';
import { saveBibleBacklinks } from '@/store/noteText/bibleBacklinks';
import { setVersePoint } from '@/store/versePoints';
import BibleReaderScreen from './BibleReaderScreen';
import { verseTokens } from './verses/tokens';

// With no factory, the module is mocked automatically: calls to openScreen are recorded and open
// nothing.
vi.mock('@/kit/openScreen');

// A spy keeps the real tokenizer at work and records its calls, so the first test can tell which
// rows were drawn again.
vi.mock('./verses/tokens', { spy: true });

const PSALM_23 = { book: 'Psalms', chapter: 23 };
const workspace = { onBack() {}, onCloseTab() {} };

beforeEach(() => {
  kvStore.clearAll();
  // No other screen can be opened by default. A test about links to other screens has to switch
  // this on before it mounts the reader.
  setOpenableScreens(() => false);
  Element.prototype.animate = vi.fn();
});

function show(
  navigationData: NavData | null,
  { inSplitScreen = false, savedPlace }: { inSplitScreen?: boolean; savedPlace?(): NavData } = {},
) {
  return render(
    <BibleReaderScreen
      {...workspace}
      navigationData={navigationData}
      panelTabId="1"
      currentModule="BIBLE TEXTS"
      inSplitScreen={inSplitScreen}
      savedPlace={savedPlace}
    />,
    { wrapper: BiblePreferencesProvider },
  );
}

/**
 * A function and not a value, as the text has to be read afresh after each step.
 */
const reference = () => screen.getByTestId('bible-ref-button').textContent;

/**
 * The menu opens on a click, but its row may come later, so the row is awaited. A pattern serves
 * for rows of which only the beginning is fixed.
 */
async function choose(menu: string, row: string | RegExp): Promise<void> {
  fireEvent.click(screen.getByTestId(menu));
  fireEvent.click(await screen.findByText(row));
}

test('a new highlight or a selected verse draws its own row again, and no other', async () => {
  const { container } = show(PSALM_23);
  // Verse 6 is the last of the psalm. Once it is there, all rows have been drawn, and none of
  // those first drawings can slip into the count below.
  await waitFor(() => expect(container.querySelector('[data-vn="6"]')).not.toBeNull());
  // This highlight comes before the count is cleared. What is then measured is a change to a
  // chapter that already has a highlight, and verse 2 must stay untouched by it.
  act(() => addHighlights('bible:Psalms:23', [{ verseNum: 2, startWord: 0, endWord: 1 }], 'blue'));
  vi.mocked(verseTokens).mockClear();

  act(() => addHighlights('bible:Psalms:23', [{ verseNum: 3, startWord: 0, endWord: 1 }], 'pink'));
  fireEvent.click(container.querySelector('[data-vn="6"]') as Element);
  // Twelve characters are enough to tell the verses apart: verse 3 gives "He restoreth" and verse
  // 6 gives "Surely goodn".
  const drawn = vi.mocked(verseTokens).mock.calls.map(([text]) => text.slice(0, 12));
  expect(drawn).toEqual(['He restoreth', 'Surely goodn']);
  expect(reference()).toBe('Psalm 23:6');
});

test('at the end of a book the next one is read before the page is turned', async () => {
  // The spy has no implementation of its own, so requests still go through. Matthew 28 is the last
  // chapter of its book, and the book after it is Mark.
  const fetched = vi.spyOn(globalThis, 'fetch');
  show({ book: 'Matthew', chapter: 28 });
  await waitFor(() => expect(fetched).toHaveBeenCalledWith('/content/data/bibles/KJV/mark.json'));
});

test('the menu of a verse does not open over another tab', async () => {
  // The same tree with another visibility, so that rerender hides and shows one mounted reader and
  // does not build a new one.
  const screenIn = (isVisible: boolean) => (
    <TabVisible value={isVisible}>
      <BibleReaderScreen
        {...workspace}
        navigationData={PSALM_23}
        panelTabId="1"
        currentModule="BIBLE TEXTS"
        inSplitScreen={false}
      />
    </TabVisible>
  );
  const { container, rerender } = render(screenIn(true), { wrapper: BiblePreferencesProvider });
  await waitFor(() => expect(container.querySelector('[data-vn="6"]')).not.toBeNull());
  const click = () => fireEvent.click(container.querySelector('[data-vn="6"]') as Element);
  click();
  rerender(screenIn(false));
  rerender(screenIn(true));
  // The menu's code is awaited before its absence is checked. Otherwise the menu might be missing
  // just because its module had not arrived yet.
  await import('./verseMenu/VerseMenu');
  expect(screen.queryByTestId('verse-menu')).toBeNull();
  // A second click does open the menu, which shows that the check above did not pass for want of a
  // working click.
  click();
  await screen.findByTestId('verse-menu');
});

// Both kinds of note are written to Psalm 23:6 before the reader is mounted, and must lead to the
// same star and the same words.
test.each([
  ['a margin note', () => addMarginNote('Psalms', 23, 6, 'Surely')],
  ['a point', () => setVersePoint('Psalms', 23, 6, 3, 'Surely', '')],
])('%s is in sight or leaves a sign: a star, and beside another text words', async (_, write) => {
  write();
  show(PSALM_23);
  fireEvent.click(await screen.findByTestId('mn-star'));
  await screen.findByText('Surely');
  // Takes down the first reader but leaves the store as it is, so the second one finds the same
  // note. The extra column puts ASV beside the main text, where notes are replaced by a line of
  // explanation.
  cleanup();
  kvStore.setJSON('qm_extra_cols', ['ASV']);
  show(PSALM_23);
  await screen.findByText(/notes on this chapter are hidden/);
});

// John has 21 chapters. The message is read straight after mounting, without waiting, so it must
// not depend on a loaded text.
test('a chapter that is not there says so', () => {
  show({ book: 'John', chapter: 30 });
  expect(screen.getByRole('status').textContent).toBe('Chapter not found: John 30');
});

test('a hand-off that another window leaves is followed', () => {
  // Without fake timers this sets the date alone, and timeouts still run. The hand-off below thus
  // carries the timestamp 0, which must count as a valid time and not as a missing one.
  vi.setSystemTime(0);
  onTestFinished(() => void vi.useRealTimers());
  show(PSALM_23);
  const key = 'quillMeridianBibleTarget';
  kvStore.setJSON(key, { book: 'Jude', chapter: 1, verse: 3, timestamp: Date.now() });
  // Writing to the store is not enough here: the event plays the part of the other window's notice
  // that the key has changed.
  act(() => emit('qm-kv-changed', { keys: [key] }));
  // The key is gone afterwards, so one hand-off is followed once.
  expect([reference(), kvStore.getItem(key)]).toEqual(['Jude 1:3', null]);
});

test('one can go back again and again, however each place was reached', async () => {
  // The chapter and verse are strings here, while the reader uses numbers; both forms must work.
  // The newest entry is the place on show, so the first step back leads past it to Psalm 117:2.
  verseHistory.push({ book: 'Psalms', chapter: '117', verse: '2' });
  verseHistory.push(PSALM_23);
  show(PSALM_23);
  await choose('bible-more', 'Back to the previous verse you visited');
  expect(reference()).toBe('Psalm 117:2');
  const next = () => fireEvent.click(screen.getByText('Next'));
  const back = () => choose('bible-more', 'Back to the previous verse you visited');
  next();
  next();
  expect(reference()).toBe('Psalm 119');
  // From 117:2, Next was pressed twice, by way of 118 to 119. Going back passes through these in
  // reverse and then reaches 23, which was on show at the start.
  for (const place of ['Psalm 118', 'Psalm 117:2', 'Psalm 23']) {
    await back();
    expect(reference()).toBe(place);
  }
  // Next leads from 23 to 24, and one step back returns to 23. A further step gives 119, the place
  // from which the earlier run of steps back began.
  next();
  await back();
  expect(reference()).toBe('Psalm 23');
  await back();
  expect(reference()).toBe('Psalm 119');
});

test('the shown version follows the default one', async () => {
  show(PSALM_23);
  await choose('bible-more', /^Default Bible/);
  // This version has no Old Testament, so with Psalm 23 open the change shows as a notice in place
  // of the verses.
  fireEvent.click(screen.getByText('Rotherham, The Emphasised New Testament'));
  expect(screen.getByText(/New Testament only. Psalms is not in it/)).toBeDefined();
});

test('two pages part the verses after the greater half', async () => {
  const { container } = show({ book: 'Psalms', chapter: 100 });
  await choose('bible-study-tools', 'Two Pages');
  const pages = [...container.querySelectorAll('.qm-twopage > section')];
  // Psalm 100 has five verses. Half of that rounded up is 3, which leaves 2 for the second page.
  expect(pages.map((page) => page.querySelectorAll('[data-vrow]').length)).toEqual([3, 2]);
});

test('the margin that comes back, as the text stands alone again, takes no keys', async () => {
  const { container } = show(PSALM_23);
  const editor = () => container.querySelector('[contenteditable]');
  await choose('bible-study-tools', 'Margins');
  fireEvent.click((await screen.findAllByTestId('mn-add-inline'))[0] as Element);
  await waitFor(() => expect(editor()).not.toBeNull());
  // The words are typed but not confirmed in any way. They must survive the editor being taken
  // away when a second text comes in.
  fireEvent.input(editor() as Element, { target: { innerHTML: 'He leads.' } });
  await choose('bible-study-tools', 'Side-by-Side');
  await waitFor(() => expect(editor()).toBeNull());
  await choose('bible-study-tools', 'Single Page');
  expect(await screen.findByText('He leads.')).toBeDefined();
  // The note is back as text, but its editor stays closed until it is asked for again.
  expect(editor()).toBeNull();
});

test('beside another text the study tools that it hides are named', async () => {
  show(PSALM_23);
  await choose('bible-study-tools', 'CENI');
  // CENI is on at this point, yet nothing is hidden while one text stands alone, so no line may
  // appear.
  expect(screen.queryByText(/^Shown when a text/)).toBeNull();
  await choose('bible-study-tools', 'Side-by-Side');
  await screen.findByText('Shown when a text stands alone: CENI.');
});

test('a text basis that was stored before the reset is off, and counted once it is on', async () => {
  kvStore.setItem('qm_basis_layer_on', '1');
  const first = show(PSALM_23);
  // Mounting turns the old "1" into "0". The choice that follows is a new one, and it has to last
  // into the second mounting, where it makes the count 1.
  await waitFor(() => expect(kvStore.getItem('qm_basis_layer_on')).toBe('0'));
  await choose('bible-study-tools', /^Text basis/);
  first.unmount();
  show(PSALM_23);
  expect(screen.getByTestId('bible-study-tools').title).toBe('Study tools (1 on)');
  expect(screen.getByTestId('bible-version').title).toBe('King James Version · Masoretic Text');
});

test('what leads to another screen is there only when that screen is', async () => {
  const note = { verse: 4, verseEnd: 6, noteTitle: 'Funeral', notePath: '/Funeral.md' };
  saveBibleBacklinks({ 'Psalms 23': [note] }, { full: true });
  // With no other screen to open, the citing note is not listed, and the verse number leads to the
  // commentaries instead.
  const alone = show(PSALM_23);
  expect(screen.queryByText('Funeral')).toBeNull();
  fireEvent.click(screen.getByLabelText('Study verse 4'));
  await screen.findByText('Commentaries on Psalm 23:4');
  alone.unmount();

  setOpenableScreens(() => true);
  show(PSALM_23);
  // The label is built from verse 4 and verseEnd 6 of the saved backlink.
  fireEvent.click(screen.getByText('v4–6'));
  expect(openScreen).toHaveBeenCalledWith(
    'NOTES',
    expect.objectContaining({ openNotePath: '/Funeral.md' }),
  );
  fireEvent.click(screen.getByLabelText('Study verse 4'));
  await choose('bible-study-tools', 'Hebrew OT');
  // The first call, to NOTES, was checked above and is cut off. No verse has been selected, so the
  // Hebrew text is opened at verse 1.
  expect(vi.mocked(openScreen).mock.calls.slice(1)).toMatchObject([
    ['VERSE STUDY', { ...PSALM_23, verse: 4 }, 'beside'],
    ['HEBREW OT', { ...PSALM_23, verse: 1 }, 'beside'],
  ]);
});

test('while looked-up passages stand in place of the chapter, the menus act on them', async () => {
  setOpenableScreens(() => true);
  // Psalm 23 gets a highlight of its own. Without it, the disabled row at the end would prove
  // nothing, as there would be nothing to clear in either place.
  addHighlights('bible:Psalms:23', [{ verseNum: 1, startWord: 0, endWord: 1 }], 'green');
  show(PSALM_23, { inSplitScreen: true });
  const field = screen.getByTestId('bible-search');
  fireEvent.change(field, { target: { value: 'Luke 15:11-32' } });
  fireEvent.submit(field);
  // Verse 32 ends the passage that was asked for, so its number shows that the results are there.
  await screen.findByText('32');
  await choose('bible-study-tools', 'Greek NT');
  const place = { book: 'Luke', chapter: 15, verse: 11 };
  expect(openScreen).toHaveBeenLastCalledWith(
    'ORIGINAL LANGUAGES',
    expect.objectContaining(place),
    'beside',
  );
  // It tells the Bible where it was sent.
  act(() => emit('greekSyncToBible', place));
  screen.getByText('← Back to Psalm 23');
  // The row is disabled because it now speaks for Luke 15, which has no highlights, and not for
  // the psalm behind it.
  const clear = screen.getByText('Clear highlights (this chapter)').closest('li');
  expect(clear?.getAttribute('aria-disabled')).toBe('true');
});

test('beside a reader of another language it follows that reader, and leads it only with news', () => {
  const announced: string[] = [];
  const name = ({ book, chapter, verse }: PanePlace) => `${book} ${chapter}:${verse}`;
  // on returns the function that ends the subscription, and it is run when the test is over, so
  // later tests are not listened to.
  onTestFinished(on('bibleSyncToGreek', (place) => void announced.push(name(place))));
  show({ book: 'John', chapter: 1 }, { inSplitScreen: true });
  const ask = (place: PanePlace) => act(() => emit('greekSyncToBible', place));

  ask({ book: 'John', chapter: 3, verse: 16 });
  // A verse that comes from scrolling in the same chapter leaves the reference at 3:16.
  ask({ book: 'John', chapter: 3, verse: 20, fromScroll: true });
  expect(reference()).toBe('John 3:16');
  ask({ book: 'John', chapter: 3, verse: 17 });
  act(() => emit('syncToggled', { enabled: false }));
  ask({ book: 'John', chapter: 4, verse: 1 });
  expect(reference()).toBe('John 3:17');
  // The opening place and the two places that were followed are announced once each. Neither the
  // scroll to 3:20 nor the request made while sync was off adds an entry.
  expect(announced).toEqual(['John 1:1', 'John 3:16', 'John 3:17']);
  cleanup();
  // Without navigation data the saved place is used, and it is announced like any other opening
  // place.
  show(null, { inSplitScreen: true, savedPlace: () => ({ book: 'Luke', chapter: 15, verse: 20 }) });
  expect(announced.at(-1)).toBe('Luke 15:20');
});

test('the words that render a gloss are marked, but for the commonest', async () => {
  const { container } = show(PSALM_23, { inSplitScreen: true });
  await waitFor(() => expect(container.querySelector('[data-vn="6"]')).not.toBeNull());
  act(() => emit('languageHoverHighlight', { glosses: ['the shepherd, lord'] }));
  const marked = [...container.querySelectorAll('[data-qm-gloss]')].map((it) => it.textContent);
  // The gloss is split into words. "the" is passed over as too common, "lord" matches LORD
  // whatever the case, and a marked word keeps its punctuation, as in "shepherd;".
  expect(marked).toEqual(['LORD', 'shepherd;', 'LORD']);
  act(() => emit('languageHoverClear'));
  expect(container.querySelector('[data-qm-gloss]')).toBeNull();
});
