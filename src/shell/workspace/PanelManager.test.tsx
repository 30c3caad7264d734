/*
 * Runs the panel manager with the shell's real navigation over stub screens, and checks what is
 * drawn, what is stored and what the user is told. One probe stands in for each screen and records
 * its props, draws and mounts in module-level lists, which are emptied after each test. Workspaces
 * are written as short pictures, both to fill the store before mounting and to compare with what
 * was saved. Window width is faked by one shared media object, and the store persists between
 * mounts within a test, which is how a restart is played.
 */
import { emit, on } from '@contract/events';
import type { ModuleKey } from '@contract/navigation';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useEffect } from 'react';
import { createPortal } from 'react-dom';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openScreen } from '@/kit/openScreen';
import { type ScreenProps, useOpenTabs } from '@/kit/screenProps';
import { verseHistory } from '@/scripture/verseHistory';
import { kvStore } from '@/store/kvStore';
import { launchModule } from '../navigation/launchModule';
import type { Navigation } from '../navigation/navigation';
import { useNavigation } from '../navigation/useNavigation';
import { stubScreens } from '../stubScreens';
import { dockModeEnabled } from './dockMode';
import { panelsOf, pictureOf, TEST_KEYS, workspaceOf } from './list/testPanels';
import { PanelManager } from './PanelManager';
import { buildDock } from './saved/dockGrid';
import { DOCK_LAYOUT_KEY, serializeDockLayout } from './saved/dockRecord';
import { SESSION_PANELS_KEY, serializeSessionPanels } from './saved/sessionPanels';

vi.mock('../navigation/launchModule');

/**
 * Keeps the output quiet, and is read by the test that looks for the reason of a close.
 */
const log = vi.spyOn(console, 'log').mockImplementation(() => {});
/**
 * Holds the latest props by module, so of two tabs with the same module the one drawn last is
 * found here.
 */
const given = new Map<string, ScreenProps>();
/**
 * Gets an entry at each draw, while the list below gets one at each mount; the difference shows
 * whether a screen was merely redrawn or built anew.
 */
const drawn: string[] = [];
const mounted: string[] = [];
const media = Object.assign(new EventTarget(), { matches: false });

function Probe(props: ScreenProps) {
  const { panelTabId, currentModule } = props;
  given.set(currentModule, props);
  drawn.push(panelTabId);
  // The void drops the number that push returns, since an effect may return nothing but a clean-up
  // function.
  useEffect(() => void mounted.push(panelTabId), [panelTabId]);
  return currentModule === 'NOTES' ? <OpenTabsList /> : <Dialog of={panelTabId} />;
}

/** Drawn outside its tab, as dialogs and menus are. */
const Dialog = ({ of }: { of: string }) =>
  createPortal(
    <button type="button" onClick={() => asked()}>
      Ask from {of}
    </button>,
    document.body,
  );

/** What the next click on such a button does. */
let asked = () => {};
/**
 * Clicks inside the portal, so the request is made during an event that React passes up through
 * the tab's components, although the button lies outside the tab in the page.
 */
function askFrom(tabId: string, ask: () => void): void {
  asked = ask;
  fireEvent.click(screen.getByText(`Ask from ${tabId}`));
}

const OpenTabsList = () => <output>{useOpenTabs().join()}</output>;

beforeEach(() => {
  // Each query gets the same object, so a single change of its matches value reaches whoever
  // listens.
  vi.stubGlobal('matchMedia', () => media);
  // The dock is off unless a test says otherwise, because without a stored value it is on.
  kvStore.setItem('qm_dev_dock', '0');
  // Vitest runs a function returned from here as the clean-up after the test.
  return stubScreens(Object.values(TEST_KEYS), Probe);
});

afterEach(() => {
  // Unmounts before the store is emptied, so that no mounted workspace is left to react to it.
  cleanup();
  kvStore.clearAll();
  given.clear();
  drawn.length = 0;
  mounted.length = 0;
  media.matches = false;
});

/** The workspace of this picture, with the shell's navigation. */
async function mount(picture: string, initialModule: ModuleKey) {
  // An empty picture leaves the store as it is, for tests that restart or bring a saved record of
  // their own. In a picture, | parts the panels, * marks the front tab of a panel with several,
  // and + ends a tab that was added during the test.
  if (picture) {
    kvStore.setItem(SESSION_PANELS_KEY, serializeSessionPanels(workspaceOf(panelsOf(picture))));
  }
  vi.mocked(launchModule).mockReturnValue(initialModule);
  const onReady = vi.fn<(navigation: Navigation) => void>();
  render(<Shell onReady={onReady} />);
  // Returns only when the first screen has been drawn, so tests can use its props at once.
  await waitFor(() => expect(given.has(initialModule)).toBe(true));
  return onReady.mock.lastCall?.[0] as Navigation;
}

function Shell({ onReady }: { onReady(navigation: Navigation): void }) {
  const { navigation, store, state } = useNavigation(() => {});
  onReady(navigation);
  return <PanelManager store={store} navigation={navigation} {...state} />;
}

/**
 * Reads the store and not the page, so these checks cover saving as well. Without a record the
 * picture is ''.
 */
const saved = (key = SESSION_PANELS_KEY) => pictureOf(kvStore.getJSON(key, { panels: [] }).panels);

function resize(narrow: boolean): void {
  // The value is set before the event goes out, because listeners may read it from the object.
  media.matches = narrow;
  act(() => void media.dispatchEvent(new Event('change')));
}

test('a screen behind another is not drawn, and a new tab and a move of the shell draw none again', async () => {
  const navigation = await mount('b1 l1 | n1', 'BIBLE TEXTS');
  // l1 is missing because it stands behind b1 and has not been built.
  expect(mounted).toEqual(['b1', 'n1']);
  // Forgets the draws of mounting, so that the check below sees those caused by the navigation
  // alone.
  drawn.length = 0;
  act(() => navigation.navigateToModule('VERSE STUDY', { book: 'John', chapter: 3, verse: 16 }));
  expect(saved()).toBe('b1 l1 *v+ | n1');
  expect(drawn.filter((id) => !id.startsWith('VERSE STUDY'))).toEqual([]);
  expect(given.get('BIBLE TEXTS')?.navigationData).toBeNull();
  expect(document.querySelector('output')?.textContent).toBe(
    'BIBLE TEXTS,LIBRARY,VERSE STUDY,NOTES',
  );
});

test('a screen that asks for a new tab gets just one, in its own panel', async () => {
  await mount('b1 | l1', 'LIBRARY');
  const data = { book: 'Ruth', chapter: 1, _alwaysNew: true };
  askFrom('l1', () => openScreen('BIBLE TEXTS', data));
  expect(saved()).toBe('b1 | l1 *b+');
});

test('the Bible can go back to every passage that it was sent to', async () => {
  await mount('b1 | l1', 'LIBRARY');
  const [ruth, jude] = [
    { book: 'Ruth', chapter: 1 },
    { book: 'Jude', chapter: 1, verse: 3 },
  ];
  act(() => openScreen('BIBLE TEXTS', ruth));
  act(() => emit('qm-open-in-quadrant', { module: 'BIBLE TEXTS', data: jude }));
  // The newest comes first, and both ways of asking are recorded. A passage without a verse is
  // labelled by its chapter, as “Ruth 1”.
  expect(verseHistory.getAll().map(verseHistory.label)).toEqual(['Jude 1:3', 'Ruth 1']);
});

test('Notes gets the data of a request for another panel as well as the shell’s', async () => {
  const navigation = await mount('b1', 'BIBLE TEXTS');
  act(() => emit('qm-open-in-quadrant', { module: 'NOTES', data: { openNotePath: 'a.md' } }));
  expect(given.get('NOTES')?.navigationData).toEqual({ openNotePath: 'a.md' });
  act(() => navigation.navigateToModule('NOTES', { openNotePath: 'b.md' }));
  expect(given.get('NOTES')?.navigationData).toEqual({ openNotePath: 'b.md' });
  // Data that came through the shell's navigation reaches the screen but is not written to the
  // session.
  expect(kvStore.getItem(SESSION_PANELS_KEY)).not.toContain('b.md');
});

test('a screen that the registry lacks makes no pane, and the user is told', async () => {
  await mount('b1', 'BIBLE TEXTS');
  const toast = vi.fn();
  const stop = on('qm-link-toast', toast);
  act(() => {
    emit('qm-open-in-quadrant', { module: 'NOWHERE' as never });
    // A name that plain objects inherit: a bare property lookup in a registry object would find
    // something under it.
    emit('qm-reopen-module', { module: 'constructor' as never });
    emit('qm-open-study-list');
    openScreen('NOWHERE' as never, null, 'beside');
  });
  stop();
  expect(saved()).toBe('b1');
  // Four requests by four ways, and one message for each.
  expect(toast.mock.calls).toEqual(Array(4).fill([{ message: 'That link could not be opened.' }]));
});

test('what a screen reports is merged into the data of its tab, and saved', async () => {
  await mount('l1', 'LIBRARY');
  act(() => {
    emit('qm-tab-nav-update', { tabId: 'l1', data: { openBookId: 12 } });
    emit('qm-tab-nav-update', { tabId: 'l1', data: { page: 3 } });
  });
  // The second report adds to the first and does not replace it, and the numeric book id 12
  // arrives as the string '12'.
  expect(given.get('LIBRARY')?.navigationData).toEqual({ openBookId: '12', page: 3 });
  expect(kvStore.getItem(SESSION_PANELS_KEY)).toContain('{"openBookId":"12","page":3}');
});

test('a tab is called by the book that it shows, also after a restart', async () => {
  await mount('l1 b1', 'LIBRARY');
  act(() => emit('qm-tab-title', { tabId: 'l1', title: 'The Stromata' }));
  screen.getByRole('tab', { name: 'The Stromata' });
  expect(kvStore.getItem(SESSION_PANELS_KEY)).toContain('"title":"The Stromata"');
  // A report without a title takes the book's name away, and the tab is called by its screen
  // again.
  act(() => emit('qm-tab-title', { tabId: 'l1' }));
  screen.getByRole('tab', { name: 'Library' });
});

test('a screen finds the user’s place again, until it is asked for something else', async () => {
  await mount('l1 b1', 'LIBRARY');
  const place = () => given.get('LIBRARY')?.savedPlace?.();
  expect(place()).toBeUndefined();
  act(() => emit('qm-tab-place', { tabId: 'l1', place: { shelf: 3 } }));
  expect(kvStore.getItem(SESSION_PANELS_KEY)).toContain('"place":{"shelf":3}');
  // Unmounting and mounting with an empty picture plays a restart: the place can then come only
  // from the store.
  cleanup();
  await mount('', 'LIBRARY');
  expect(place()).toEqual({ shelf: 3 });
  act(() => openScreen('LIBRARY', { openBookId: '9' }));
  expect(place()).toBeUndefined();
});

test('a pinned word keeps its tab, and the pin brings no tab to the front', async () => {
  await mount('b1 w1', 'BIBLE TEXTS');
  fireEvent.click(screen.getByTestId('ws-tab-pin'));
  expect(saved()).toBe('*b1 w1');
  act(() => emit('qm-open-in-quadrant', { module: 'WORD STUDY', data: { strong: 'G26' } }));
  expect(saved()).toBe('b1 w1 *w+');
});

test('closing the last tab sends the shell back, once and with its reason', async () => {
  const navigation = await mount('b1 l1', 'BIBLE TEXTS');
  act(() => given.get('BIBLE TEXTS')?.onCloseTab('LIBRARY'));
  // The props are fetched again for the second close, as the first one may have brought a new
  // draw.
  act(() => given.get('BIBLE TEXTS')?.onCloseTab('BIBLE TEXTS'));
  screen.getByText('Select a module to begin.');
  await waitFor(() => expect(navigation.state().current).toBeNull());
  // With the g flag, match returns each occurrence, so the length proves that the reason was
  // logged exactly once.
  expect(log.mock.calls.join().match(/reason=last-tab-closed.*?tab=b1/g)).toHaveLength(1);
  expect(document.querySelector('[data-qm-tab-host]')).toBeNull();
});

test('a narrow window folds without building a screen anew, and opens no second panel', async () => {
  await mount('b1 | l1', 'BIBLE TEXTS');
  resize(true);
  act(() => emit('qm-open-in-quadrant', { module: 'BIBLE TEXTS', data: { _alwaysNew: true } }));
  resize(false);
  // The two panels became one while the window was narrow, the new tab joined it, and widening
  // does not part them again.
  expect(saved()).toBe('b1 l1 *b+');
  // One mount each for b1, l1 and the new tab; a screen rebuilt by folding or widening would make
  // a fourth.
  expect(mounted).toHaveLength(3);
});

test('a window that starts narrow folds the saved dock, and saves what is opened then', async () => {
  const docked = workspaceOf(panelsOf('b1 | l1'));
  const record = { ...buildDock(docked.panels, docked), panels: docked.panels, oldSig: '' };
  kvStore.setItems([
    [DOCK_LAYOUT_KEY, serializeDockLayout(record)],
    ['qm_dev_dock', null],
  ]);
  media.matches = true;
  await mount('', 'NOTES');
  expect(document.querySelector('output')?.textContent).toBe('BIBLE TEXTS,LIBRARY,NOTES');
  // The tab opened while folded is written into the dock's record, in the first of its two panels,
  // and the session record stays empty.
  expect([saved(), saved(DOCK_LAYOUT_KEY)]).toEqual(['', 'b1 *n+ | l1']);
  resize(false);
  await waitFor(() => expect(saved(DOCK_LAYOUT_KEY)).toBe('b1 *n+ | l1'));
});

// A 1 or 0 in the address outranks the store, any other value there is ignored, and with neither
// the dock is on.
test.each([
  ['', null, true],
  ['', '0', false],
  ['?qm_dock=1', '0', true],
  ['?qm_dock=0', '1', false],
  ['?qm_dock=no', '0', false],
])('the dock switch, with the address "%s" and %s in the store', (search, stored, isOn) => {
  history.replaceState(null, '', `/${search}`);
  kvStore.setItems([['qm_dev_dock', stored]]);
  expect(dockModeEnabled()).toBe(isOn);
  // The tests share one address, so the query must not stay for the next.
  history.replaceState(null, '', '/');
});
