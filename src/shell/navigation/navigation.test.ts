/*
 * Drives the navigation together with a real workspace store and checks the current screen, its
 * data, the steps for Back and the events sent out. Tests begin with `startAt`, act through the
 * returned methods, the store or page events, and read the outcome with `at` and `back`. Listeners
 * collect in `stops`, which is emptied after each test along with storage, timers and mocks, so no
 * test hears the events of another. Work that the navigation puts off with setTimeout needs fake
 * timers set before it is scheduled.
 */
import { emit, on, type PageEvent } from '@contract/events';
import type { ModuleKey } from '@contract/navigation';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { verseHistory } from '@/scripture/verseHistory';
import { kvStore } from '@/store/kvStore';
import { markNavReason } from '@/utils/navigationLog';
import { stubScreens } from '../stubScreens';
import { allTabs, selectTab, updateTabNavData } from '../workspace/list/panels';
import { pictureOf } from '../workspace/list/testPanels';
import { closeTab, tabInFront } from '../workspace/list/workspace';
import { createWorkspaceStore } from '../workspace/workspaceStore';
import { createNavigation } from './navigation';
import { handleNavigationEvents } from './requests';

const JOHN = { book: 'John', chapter: 3, verse: 16, _ts: 1 };
const onDesktopOnly = vi.fn();
const log = vi.spyOn(console, 'log').mockImplementation(() => {});
const stops: (() => void)[] = [];

beforeEach(() =>
  stubScreens(['BIBLE TEXTS', 'NOTES', 'LIBRARY', 'CURRICULUM_STUDIO', 'WORD STUDY']),
);

afterEach(() => {
  // `splice(0)` hands over the stops and empties the list in one go, so the next test does not
  // call them a second time.
  for (const stop of stops.splice(0)) stop();
  kvStore.clearAll();
  localStorage.clear();
  vi.useRealTimers();
  vi.clearAllMocks();
  vi.unstubAllGlobals();
});

function startAt(first: ModuleKey | null) {
  // Set before the store is created, so that it is already in place while the store is being
  // built.
  kvStore.setItem('qm_dev_dock', '0');
  const store = createWorkspaceStore(first);
  const navigation = createNavigation(first, store, { onChange: () => {}, onDesktopOnly });
  stops.push(navigation.start(), handleNavigationEvents(navigation));
  // Has to ask `state()` anew each time: the navigation replaces its state object with every
  // change, and a kept one would show the past.
  const at = () => [navigation.state().current, navigation.state().navigationData];
  const back = () => {
    navigation.onBack();
    return at();
  };
  return { ...navigation, store, at, back };
}

/**
 * Returns the array that goes on filling as events arrive, so call it before the action and read
 * it afterwards.
 */
function recordEvents(event: PageEvent): unknown[] {
  const details: unknown[] = [];
  stops.push(on(event, (detail) => details.push(detail)));
  return details;
}

test('Back retraces every step with its data, and ends at home with the reason', () => {
  const { navigateToModule, showModule, back } = startAt(null);
  navigateToModule('BIBLE TEXTS', JOHN);
  navigateToModule('NOTES', { path: 'a.md' });
  // `navigateToModule` records the data of the screen it leaves, but `showModule` records null.
  // The steps are now BIBLE TEXTS with JOHN, then NOTES with null, which is why NOTES comes back
  // without its path.
  showModule('LIBRARY');
  // The third Back finds no step left and goes home; it then takes this reason in place of its
  // default one.
  markNavReason('last-tab-closed', 'tab=1');
  expect([back(), back(), back()]).toEqual([
    ['NOTES', null],
    ['BIBLE TEXTS', JOHN],
    [null, null],
  ]);
  expect(log.mock.lastCall?.join(' ')).toContain('reason=last-tab-closed from=BIBLE TEXTS');
});

test('the step after a Back within one screen is recorded like any other', () => {
  const { navigateToModule, openFromSidebar, back } = startAt('NOTES');
  const _returnContext = { moduleKey: 'NOTES', navigationData: { path: 'list' } };
  // The given `_returnContext` is recorded instead of the screen being left. Back takes that step
  // away and adds none, so the next move starts from an empty list and must record NOTES itself.
  navigateToModule('NOTES', { path: 'a.md', _returnContext });
  expect(back()).toEqual(['NOTES', { path: 'list' }]);
  openFromSidebar('LIBRARY');
  expect(back()).toEqual(['NOTES', null]);
});

test('the last tab does not come straight back when it is closed', () => {
  // Going Back from an emptied workspace happens in a timeout. Closing NOTES first makes BIBLE
  // TEXTS current; when that closes too, its own step is dropped from the list, and with nothing
  // left Back ends at home.
  vi.useFakeTimers();
  const { showModule, store, at } = startAt('BIBLE TEXTS');
  showModule('NOTES');
  for (const { id } of allTabs(store.get().panels).reverse())
    store.change((now) => closeTab(now, id));
  vi.runOnlyPendingTimers();
  expect(at()).toEqual([null, null]);
});

test('the tab that the user turns to is the current screen, and Back leads there', () => {
  const { navigateToModule, showModule, store, at, back } = startAt('BIBLE TEXTS');
  showModule('NOTES');
  const bible = allTabs(store.get().panels)[0]?.id ?? '';
  // Changes the workspace directly, as a click on a tab would, without asking the navigation. Its
  // subscription to the store has to notice the new tab in front.
  store.changePanels((panels) => selectTab(panels, bible));
  expect(at()[0]).toBe('BIBLE TEXTS');
  navigateToModule('LIBRARY');
  expect(back()[0]).toBe('BIBLE TEXTS');
  store.change((now) => closeTab(now, bible));
  expect(at()[0]).toBe('LIBRARY');
});

test('a request for a new tab gets one, and Back and the sidebar find it again', () => {
  const { navigateToModule, openFromSidebar, back, store } = startAt('NOTES');
  // `_alwaysNew` counts for this opening only. The sidebar and the second Back both return to
  // LIBRARY and must find this tab: the steps are NOTES, LIBRARY, NOTES, so two Backs end on
  // LIBRARY.
  navigateToModule('LIBRARY', { openBookId: '1', _alwaysNew: true });
  navigateToModule('NOTES');
  openFromSidebar('LIBRARY');
  back();
  back();
  expect(pictureOf(store.get().panels)).toBe('n+ *l+');
});

test('the Library is told when it has become the current screen, and only then', () => {
  vi.useFakeTimers();
  const selected = recordEvents('qm-library-selected');
  const { navigateToModule } = startAt('NOTES');
  navigateToModule('LIBRARY');
  // LIBRARY is already current here, so new data reaches its tab but no second notice is
  // scheduled.
  navigateToModule('LIBRARY', { openBookId: '1' });
  vi.runOnlyPendingTimers();
  expect(selected).toHaveLength(1);
});

test('the sidebar opens a screen with the data it last had, the header with none', () => {
  const { navigateToModule, openFromSidebar, showModule, store, at } = startAt(null);
  navigateToModule('BIBLE TEXTS', JOHN);
  // The key `_returnContext` must vanish even when it is undefined; `toStrictEqual` below would
  // notice it, `toEqual` would not.
  navigateToModule('NOTES', { path: 'a.md', _returnContext: undefined });
  expect(at()[1]).toStrictEqual({ path: 'a.md' });
  // With its tab closed, BIBLE TEXTS can get its data only from the last step recorded for it,
  // which holds JOHN.
  store.change((now) => closeTab(now, allTabs(now.panels)[0]?.id ?? ''));
  openFromSidebar('BIBLE TEXTS');
  expect(at()).toEqual(['BIBLE TEXTS', JOHN]);
  showModule('LIBRARY');
  expect(at()).toEqual(['LIBRARY', null]);
  openFromSidebar('DASHBOARD');
  expect(at()).toEqual([null, null]);
});

test('Back and the sidebar bring an open tab forward as it was left', () => {
  const { navigateToModule, openFromSidebar, onBack, store } = startAt(null);
  const dataOfTabs = () => allTabs(store.get().panels).map((tab) => tab.initialNavData);
  navigateToModule('BIBLE TEXTS', JOHN);
  navigateToModule('LIBRARY', { openBookId: '1' });
  const [bible, library] = allTabs(store.get().panels);
  // Stands for a screen that has moved on since it was opened. Leaving it must record book 2 from
  // the tab, not book 1 from the request.
  store.changePanels((now) => updateTabNavData(now, library?.id ?? '', { openBookId: '2' }));
  // Taken before NOTES opens a third tab, so the comparison at the end covers only the first two.
  const before = dataOfTabs();
  navigateToModule('NOTES');
  onBack();
  expect(tabInFront(store.get())?.id).toBe(library?.id);
  openFromSidebar('BIBLE TEXTS');
  expect(tabInFront(store.get())?.id).toBe(bible?.id);
  // The very same records: a screen goes anew to a place that it is given anew.
  expect(dataOfTabs().map((data, i) => i > 1 || data === before[i])).toEqual([true, true, true]);
});

test('picking the current screen brings its tab forward and records no step', () => {
  const reopened = recordEvents('qm-reopen-module');
  const { openFromSidebar, back } = startAt('NOTES');
  // The current screen is asked for without data, so only the event goes out. No step is recorded,
  // and Back leads straight home.
  openFromSidebar('NOTES');
  expect(reopened).toEqual([{ module: 'NOTES' }]);
  expect(back()).toEqual([null, null]);
});

// John 3 ends at verse 36 and Jude has a single chapter, so these places are refused although the
// books exist. The row with 'john' and text numbers shows that a reference is put in order before
// it is checked, since the message says 'John 3:37'.
test.each([
  ['qm-navigate-module', { module: 'NOWHERE' }, 'That link could not be opened.'],
  [
    'qm-navigate-module',
    { module: 'BIBLE TEXTS', data: { ...JOHN, verse: 99 } },
    'John 3:99 does not exist in this text.',
  ],
  [
    'qm-navigate-module',
    { module: 'BIBLE TEXTS', data: { book: 'john', chapter: '3', verse: '37' } },
    'John 3:37 does not exist in this text.',
  ],
  ['openScripture', { book: 'Jude', chapter: 2 }, 'Jude 2 does not exist in this text.'],
  ['openScripture', { ...JOHN, module: 'NOWHERE' }, 'That reader is not available.'],
  ['openScripture', null, 'That reference could not be read.'],
] as const)('%s %j opens nothing and says why', (event, detail, message) => {
  const [toasts, opened] = [recordEvents('qm-link-toast'), recordEvents('qm-open-in-quadrant')];
  const { at } = startAt('NOTES');
  // A plain window event carries any detail, even null or a wrong shape.
  window.dispatchEvent(new CustomEvent(event, { detail }));
  expect([at(), toasts, opened]).toEqual([['NOTES', null], [{ message }], []]);
});

test('a verse opens the Bible from home, and beside whatever else is open', () => {
  const opened = recordEvents('qm-open-in-quadrant');
  const { showModule, at } = startAt(null);
  emit('openScripture', JOHN);
  expect([at(), opened]).toEqual([['BIBLE TEXTS', JOHN], []]);

  showModule('NOTES');
  emit('openScripture', JOHN);
  expect(opened).toEqual([{ module: 'BIBLE TEXTS', data: JOHN, minIndex: 0 }]);
  expect([at()[0], localStorage.getItem('qm_notes_sent_to')]).toEqual(['NOTES', 'BIBLE TEXTS']);
  // The verse was opened twice but is listed once.
  expect(verseHistory.getAll().map(verseHistory.label)).toEqual(['John 3:16']);
});

// The first text has 16 words, of which 14 are kept, with runs of spaces and the line break
// reduced to single spaces. A snippet wins over matched terms; a blank text leaves none, so the
// first term, 'grace', is used.
test.each([
  [
    { text: ' a  b\nc d e f g h i j k l m n o p', matchedTerms: ['x'] },
    { snippet: 'a b c d e f g h i j k l m n' },
  ],
  [
    { text: 'a b', chunkId: 'acts:3:77' },
    { snippet: 'a b', pn: 77 },
  ],
  [{ text: ' ', matchedTerms: ['grace', 'law'] }, { searchTerm: 'grace' }],
  [undefined, {}],
])('the Commentary Reader’s target %j opens the Library', (scrollTarget, passage) => {
  const { navigateToModule, at } = startAt(null);
  navigateToModule('TEXT_VIEWER', { activeDoc: { id: '12' }, scrollTarget });
  expect(at()).toStrictEqual(['LIBRARY', { openBookId: '12', ...passage }]);
});

test('a commentary that is not named by its number takes its title to the Library', () => {
  const { navigateToModule, at } = startAt(null);
  navigateToModule('TEXT_VIEWER', { activeDoc: { id: 'old_acts', title: 'Acts' } });
  expect(at()).toEqual(['LIBRARY', { openBookId: 'old_acts', bookTitle: 'Acts' }]);
});

test('a key of an earlier version opens the screen of today', () => {
  const { navigateToModule, at } = startAt(null);
  // The data is carried over along with the key: what the old screen took directly now lies under
  // `search`.
  navigateToModule('MORPH SEARCH', { strong: 'G26' });
  expect(at()).toEqual(['WORD STUDY', { view: 'search', search: { strong: 'G26' } }]);
});

test('the phone application names a screen of the desktop instead of opening it', () => {
  vi.stubGlobal('phoneShell', { isNativePlatform: () => true });
  const { openFromSidebar, at } = startAt('NOTES');
  // The refusal comes before the tab is opened and the state is set, so NOTES stays current. The
  // listener is given the label, not the key.
  openFromSidebar('CURRICULUM_STUDIO');
  expect([at()[0], onDesktopOnly.mock.calls]).toEqual(['NOTES', [['Curriculum Studio']]]);
});
