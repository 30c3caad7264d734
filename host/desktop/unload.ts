/**
 * No page is closed or reloaded before it has saved. The menu asks the page first. The window's
 * close button and the browser's own reload do not come by the host: there a page with a save under
 * way objects in `beforeunload`, and the host dismisses the prompt and goes on as the menu does.
 */
import type { AppWindow } from './appWindow';
import { showMessage } from './dialogs';
import { requestSave } from './saveRequests';

const NOT_SAVED = {
  title: 'Not everything is saved',
  text: 'Your latest changes in this window could not be saved. If you go on, they are lost.',
  buttons: ['Discard changes', 'Cancel'],
};
const [DISCARD, CANCEL] = [0, 1];

/** Windows that are being closed or reloaded, and how far that has come. */
const stages = new WeakMap<AppWindow, 'saving' | 'unloading'>();

export function saveAndClose(window: AppWindow): Promise<void> {
  return saveAndUnload(window, () => window.close());
}

export function saveAndReload(window: AppWindow): Promise<void> {
  return saveAndUnload(window, () => window.reload());
}

/** False when a save failed and the user wants to keep the window. */
export async function saveOrConfirm(window: AppWindow): Promise<boolean> {
  if ((await requestSave(window, 'unload')) !== 'failed') return true;
  const pressed = window.focus().then(() => showMessage(window, NOT_SAVED, CANCEL));
  return (await pressed.catch(() => DISCARD)) === DISCARD;
}

export async function saveAllOrConfirm(windows: Iterable<AppWindow>): Promise<boolean> {
  return !(await Promise.all([...windows].map(saveOrConfirm))).includes(false);
}

async function saveAndUnload(window: AppWindow, unload: () => Promise<void>): Promise<void> {
  if (stages.get(window) === 'saving') return;
  stages.set(window, 'saving');
  if (!(await saveOrConfirm(window))) return void stages.delete(window);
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
