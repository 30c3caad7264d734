/*
 * Renders the shell in a simulated window and works it through clicks, keys and page events. The
 * tests call `start` with a window width and the screens that exist, except the last, which
 * renders by itself under fake timers. The lookup helpers are functions rather than stored
 * elements, so each call sees the page as the previous step left it.
 */
import { emit, on } from '@contract/events';
import type { ModuleKey } from '@contract/navigation';
import { act, cleanup, fireEvent, render, screen, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { AppShell } from './AppShell';
import { stubScreens } from './stubScreens';
// Loaded ahead, so that no test waits for the compiler.
import '@/screens/transcript/IngestionPage';
import './workspace/panes/Panes';

// Vitest lifts this call above the imports, so AppShell already gets the empty `startWorkspace`.
// It returns nothing, which leaves the shell's effect without a cleanup.
vi.mock('./startSteps', () => ({ startWorkspace() {} }));

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
});

// Unmounting comes first, while the fake timers and stubbed globals still stand, so the effects
// are undone in the surroundings they started in. Clearing the store after that also removes what
// was written during unmounting.
afterEach(() => {
  cleanup();
  kvStore.clearAll();
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

/**
 * It renders at once, so a stored setting that a test depends on has to be in `kvStore` before the
 * call.
 */
function start(width: number, ...screens: ModuleKey[]) {
  onTestFinished(stubScreens(screens));
  // The dock needs a page that is laid out.
  kvStore.setItem('qm_dev_dock', '0');
  // The width answers `max-width` queries only: at 768, `(max-width: 768px)` matches, and at 800
  // it does not. A query without `max-width` gives NaN, and a comparison with NaN is false.
  vi.stubGlobal('matchMedia', (query: string) => ({
    matches: width <= Number(query.match(/max-width: ?(\d+)/)?.[1]),
    // The width never changes within a test, so there is no change to report to a listener.
    addEventListener: () => {},
    removeEventListener: () => {},
  }));
  render(<AppShell />);
}

/**
 * `queryByText` gives null instead of throwing, so the same helper can show that the dashboard is
 * there or gone.
 */
const welcome = () => screen.queryByText('Welcome to Quillmeridian');
const shown = (key: ModuleKey) => screen.findByRole('article', { name: key });
const header = () => screen.getAllByRole('banner')[0] as HTMLElement;
const sidebar = () => document.querySelector('[data-qm-sidebar]') as HTMLElement;
const bottomBar = () => screen.getByRole('navigation', { name: 'Main screens' });
/**
 * The search is limited to one part of the page because a name can occur in several: `Collapse
 * sidebar` is in both the header and the sidebar, and `getByRole` throws on two matches.
 */
const press = (name: string, parent = header()) =>
  fireEvent.click(within(parent).getByRole('button', { name }));
const buttonsOf = (parent: HTMLElement) =>
  within(parent)
    .getAllByRole('button')
    .map((button) => button.getAttribute('aria-label') ?? button.textContent?.trim());

test('draws no control whose screen is missing', () => {
  start(1400);
  // The empty string is a button for which `buttonsOf` finds neither an `aria-label` nor text.
  expect(buttonsOf(header())).toEqual(['Collapse sidebar', '', 'Credits & Sources']);
  expect(buttonsOf(sidebar())).toEqual(['Collapse sidebar']);
  expect(buttonsOf(screen.getByRole('main'))).toEqual(['See the works it is built on']);
  expect(screen.queryByTestId('top-search')).toBeNull();
});

test('opens screens from the header and the sidebar, and goes home again', async () => {
  start(1400, 'ACCOUNT', 'NOTES', 'DEBATES');
  press('Account');
  await shown('ACCOUNT');
  expect(welcome()).toBeNull();

  press('Notes', sidebar());
  await shown('NOTES');
  expect(within(sidebar()).getByRole('button', { current: 'page' }).textContent).toBe('Notes');

  press('Home');
  expect(welcome()).toBeTruthy();
  expect(screen.queryByRole('button', { name: 'Home' })).toBeNull();
});

test('hands the text of the header to the Search screen, each time anew', async () => {
  start(1400, 'SEARCH');
  const box = screen.getByRole('combobox', { name: 'Search, or a command' });
  function search(value: string): void {
    fireEvent.change(box, { target: { value } });
    fireEvent.keyDown(box, { key: 'Enter' });
  }
  // A blank text is trimmed to nothing and opens no screen, so the dashboard stays.
  search('  ');
  expect(welcome()).toBeTruthy();

  search(' grace ');
  const results = await shown('SEARCH');
  expect(results.textContent).toBe('{"query":"grace"}');

  // Listening starts after the first search, so the single call expected below belongs to the
  // second. `results` is still the element from the first search: had the pane been mounted anew,
  // that old element would go on saying `grace`.
  const reopen = vi.fn();
  onTestFinished(on('qm-reopen-module', reopen));
  search('mercy');
  expect(results.textContent).toBe('{"query":"mercy"}');
  expect(reopen.mock.calls).toEqual([[{ module: 'SEARCH' }]]);
});

test('remembers the rail, which shows no titles', () => {
  kvStore.setItem('qm_sidebar_rail', '1');
  start(1400, 'NOTES');
  expect([sidebar().dataset.qmSidebar, sidebar().textContent]).toEqual(['rail', '']);
  press('Expand sidebar', sidebar());
  // `textContent` joins without spaces: the section title, the one screen, then the button that
  // folds the sidebar.
  expect(sidebar().textContent).toBe('ANALYSIS & CREATIONNotesCollapse sidebar');
  expect(kvStore.getItem('qm_sidebar_rail')).toBe('0');
});

test('a narrow window has a drawer that takes the keyboard and gives it back', async () => {
  kvStore.setItem('qm_sidebar_rail', '1');
  start(768, 'NOTES');
  const menu = screen.getByRole('button', { name: 'Open menu' });
  // `fireEvent.click` does not move the focus as a real click can, so the button is focused by
  // hand. Otherwise there would be no place to which Escape could give the focus back.
  menu.focus();
  press('Open menu');
  expect(buttonsOf(sidebar())).toEqual(['Notes']);
  expect(document.activeElement?.textContent).toBe('Notes');
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect([sidebar().hasAttribute('inert'), document.activeElement]).toEqual([true, menu]);

  press('Open menu');
  press('Notes', sidebar());
  await shown('NOTES');
  expect(sidebar().hasAttribute('inert')).toBe(true);
});

test('a window of 800 px has the bottom bar beside the full sidebar, and no search box', async () => {
  // This width lies between two layouts: at 768 the sidebar is a drawer, while here it stays in
  // place although the bottom bar is drawn.
  start(800, 'BIBLE TEXTS', 'NOTES', 'DEBATES', 'SEARCH');
  expect(buttonsOf(sidebar())).toEqual(['Bible', 'Debates', 'Notes', 'Collapse sidebar']);
  expect(buttonsOf(bottomBar())).toEqual(['Bible', 'Notes']);
  expect(screen.queryByTestId('top-search')).toBeNull();

  press('Notes', bottomBar());
  await shown('NOTES');
  expect(within(bottomBar()).getByRole('button', { current: 'page' }).textContent).toBe('Notes');
  // The entry may be written after the screen is shown, so the check is repeated until it holds.
  await vi.waitFor(() => expect(localStorage.getItem('qm_perf_log')).toContain('tab-tap NOTES'));
});

test('reads in a transcript, and shows it now or later', async () => {
  // The answer is no, so reading in the file must leave the dashboard in place. The viewer is then
  // opened by the page's own button, which asks nothing.
  const confirm = vi.fn(() => false);
  vi.stubGlobal('confirm', confirm);
  start(1400, 'TRANSCRIPT_VIEWER');
  press('Read in a debate transcript', screen.getByRole('main'));
  const files = [new File(['SMITH: I affirm.'], 'a-debate.txt')];
  const chooser = await screen.findByLabelText('Transcript file');
  fireEvent.change(chooser, { target: { files } });
  await vi.waitFor(() => expect(confirm).toHaveBeenCalledWith('Ingested a debate. Open viewer?'));
  expect(welcome()).toBeTruthy();

  press('Read in a debate transcript', screen.getByRole('main'));
  fireEvent.click(await screen.findByRole('button', { name: 'Open “a debate” again' }));
  await shown('TRANSCRIPT_VIEWER');
});

test('says so when a screen does not exist, and stays where it is', () => {
  // The timers are replaced before rendering, so that the toast's timeout is a fake one too.
  vi.useFakeTimers();
  render(<AppShell />);
  act(() => emit('qm-navigate-module', { module: 'NO SUCH SCREEN' as never }));
  expect(screen.getByRole('status').textContent).toBe('That link could not be opened.');
  expect(welcome()).toBeTruthy();

  // The toast lasts 4500 ms. The same message comes again at 4000, so at 8400 it has stood for
  // 4400 and is still there, and at 8600 it is gone. Had the repeat not restarted the time, it
  // would have vanished at 4500.
  act(() => vi.advanceTimersByTime(4000));
  act(() => emit('qm-link-toast', { message: 'That link could not be opened.' }));
  act(() => vi.advanceTimersByTime(4400));
  expect(screen.queryByRole('status')).toBeTruthy();
  act(() => vi.advanceTimersByTime(200));
  expect(screen.queryByRole('status')).toBeNull();
});
