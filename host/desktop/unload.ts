/**
 * No page is closed or reloaded before it has saved, and the last one not before all is on disk. The menu asks the page first. The window's
 * close button and the browser's own reload do not come by the host: there a page with a save under
 * way objects in `beforeunload`, and the host dismisses the prompt and goes on as the menu does.
 */
import type { AppWindow } from './appWindow';
import { chooseSavePath, showMessage } from './dialogs';
import { type Records, requestSaves } from './saveRequests';

const TITLE = 'Not everything is saved';
const PAGE_FAILED =
  'Your latest changes in this window could not be saved. If you go on, they are lost.';
const BUTTONS = ['Save a copy…', 'Discard changes', 'Cancel'];
const [COPY, DISCARD, CANCEL] = [0, 1, 2];

/** Work that would be lost. */
interface AtStake {
  /** Says so to the user, and why. */
  text: string;
  records: Records;
}

/** What the host itself holds, and no disk has yet. */
interface UnsavedWork {
  /** Null when everything is on disk. */
  find(): Promise<AtStake | null>;
  saveCopy(path: string, records: Records): Promise<void>;
  /** The user has a copy, or does without. */
  letGo(): void;
}

let unsavedWork: UnsavedWork | undefined;
let isLast = (_closing: AppWindow[]) => false;

/** Has the user asked before the host's memory goes with the last window. */
export function guardUnsavedWork(work: UnsavedWork, windows: ReadonlySet<AppWindow>): void {
  unsavedWork = work;
  isLast = (closing) => [...windows].every((window) => closing.includes(window));
}

/** Windows that are being closed or reloaded, and how far that has come. */
const stages = new WeakMap<AppWindow, 'saving' | 'unloading'>();

export function saveAndClose(window: AppWindow): Promise<void> {
  return saveAndUnload(window, saveOrConfirmClose, () => window.close());
}

export function saveAndReload(window: AppWindow): Promise<void> {
  return saveAndUnload(window, saveOrConfirm, () => window.reload());
}

/** Has the windows' pages save. False when one could not, and the user wants to keep its changes. */
export async function saveOrConfirm(windows: AppWindow[]): Promise<boolean> {
  const failed = await saveAll(windows);
  return !failed || (await mayLose(failed.window, failed)) !== 'no';
}

/** The same before the windows close; with the last one, the host's memory goes too. */
export async function saveOrConfirmClose(windows: AppWindow[]): Promise<boolean> {
  if (windows.length === 0) return true;
  const failed = await saveAll(windows);
  const unsaved = isLast(windows) ? await unsavedWork?.find() : null;
  const window = failed?.window ?? windows.find(({ isCrashed }) => !isCrashed);
  if (!window || (!failed && !unsaved)) return true;
  // Where the disk is at fault, its text says all.
  const text = unsaved?.text ?? PAGE_FAILED;
  const records = { ...failed?.records, ...unsaved?.records };
  const decision = await mayLose(window, { text, records });
  if (decision === 'yes') unsavedWork?.letGo();
  return decision !== 'no';
}

async function saveAll(windows: AppWindow[]): Promise<(AtStake & { window: AppWindow }) | null> {
  const results = await requestSaves(windows);
  const window = windows.find((it) => results.get(it)?.outcome === 'failed');
  const records = Object.assign({}, ...[...results.values()].map(({ unsaved }) => unsaved));
  return window ? { window, text: PAGE_FAILED, records } : null;
}

/** `not-asked`: the window has gone meanwhile. */
async function mayLose(
  window: AppWindow,
  { text, records }: AtStake,
): Promise<'yes' | 'no' | 'not-asked'> {
  const message = { title: TITLE, text, buttons: BUTTONS };
  for (;;) {
    const pressed = window.focus().then(() => showMessage(window, message, CANCEL));
    const button = await pressed.catch(() => null);
    if (button === null) return 'not-asked';
    if (button === COPY && (await saveCopy(window, records).catch(() => false))) return 'yes';
    if (button !== COPY) return button === DISCARD ? 'yes' : 'no';
  }
}

async function saveCopy(window: AppWindow, records: Records): Promise<boolean> {
  const path = await chooseSavePath(window, {
    title: 'Save a copy of your unsaved work',
    suggestedName: `quillmeridian-unsaved-${new Date().toISOString().slice(0, 10)}.json`,
    filters: [{ name: 'Backup', extensions: ['json'] }],
  });
  if (!path || !unsavedWork) return false;
  try {
    await unsavedWork.saveCopy(path, records);
    return true;
  } catch (error) {
    const text = `${path}: ${(error as Error).message}`;
    await showMessage(window, { title: 'The copy could not be saved', text, buttons: ['OK'] });
    return false;
  }
}

async function saveAndUnload(
  window: AppWindow,
  mayUnload: (windows: AppWindow[]) => Promise<boolean>,
  unload: () => Promise<void>,
): Promise<void> {
  if (stages.get(window) === 'saving') return;
  stages.set(window, 'saving');
  if (!(await mayUnload([window]))) return void stages.delete(window);
  stages.set(window, 'unloading');
  await unload().catch(() => stages.delete(window));
}

/** Takes the place of the browser's "Leave site?" prompt. */
export function handleBeforeUnload(window: AppWindow): void {
  // The prompt does not say what it is about: without a navigation under way, it is a close.
  let cause: 'close' | 'reload' | 'navigation' = 'close';
  const onNavigation = (frameId: string, kind: string) => {
    if (frameId === window.targetId) cause = kind.startsWith('reload') ? 'reload' : 'navigation';
  };
  const onNavigationEnd = ({ frameId }: { frameId: string }) => {
    if (frameId === window.targetId) cause = 'close';
  };
  window.onProtocol('Page.frameRequestedNavigation', (e) => onNavigation(e.frameId, e.reason));
  window.onProtocol('Page.frameStartedNavigating', (e) =>
    onNavigation(e.frameId, e.navigationType),
  );
  window.onProtocol('Page.frameStoppedLoading', onNavigationEnd);
  window.onProtocol('Page.navigatedWithinDocument', onNavigationEnd);
  window.on('ready', () => stages.delete(window));

  window.onProtocol('Page.javascriptDialogOpening', ({ type }) => {
    if (type !== 'beforeunload') return;
    // Another address opens outside, and the page stays.
    const accept = cause === 'navigation' || stages.get(window) === 'unloading';
    const retry = cause === 'reload' ? saveAndReload : saveAndClose;
    cause = 'close';
    const handled = window.command('Page.handleJavaScriptDialog', { accept });
    handled.then(() => (accept ? undefined : retry(window))).catch(() => {});
  });
}
