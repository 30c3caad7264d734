import { historyStep } from '@core/historyKeys';
import { latinKey } from '../menu';
import { isDialogOpen } from './dialog';

const onMac = navigator.platform.startsWith('Mac');

/** The browser's own keys for new tabs, addresses, history, downloads, printing and saving. */
const BROWSER_KEYS = new Set(['t', 'l', 'h', 'j', 'd', 'o', 'u', 'p', 's', 'e', 'k']);
/** While a dialog is open, the menu takes no keys, and the browser would open or close windows. */
const KEYS_IN_DIALOG = new Set([...BROWSER_KEYS, 'n', 'w']);

const SIDE_BUTTONS: Record<number, string> = { 3: 'browser-backward', 4: 'browser-forward' };
const SIDE_KEYS: Record<string, string> = {
  BrowserBack: 'browser-backward',
  BrowserForward: 'browser-forward',
};

type Call = (channel: string, payload: unknown) => Promise<unknown>;

/** Keeps the window a window of the application, whatever its browser would do by itself. */
export function preventBrowserDefaults(call: Call): void {
  function command(event: Event, name: string | undefined): void {
    if (!name) return;
    event.preventDefault();
    call('app-command', { command: name });
  }

  // The page's own handlers come first: what they have dealt with is left alone.
  window.addEventListener('click', (event) => {
    const link = event.composedPath().find((node) => node instanceof HTMLAnchorElement);
    if (event.defaultPrevented || !link?.href || link.origin === location.origin) return;
    if (link.protocol === 'blob:' || link.protocol === 'data:') return;
    event.preventDefault();
    call('open-outside', { url: link.href });
  });

  window.addEventListener('mouseup', (event) => command(event, SIDE_BUTTONS[event.button]));

  function preventBrowserKey(event: KeyboardEvent, keys = BROWSER_KEYS): void {
    command(event, SIDE_KEYS[event.key]);
    const isBrowserKey = (event.ctrlKey || event.metaKey) && keys.has(latinKey(event));
    const isTaskManagerKey = event.shiftKey && event.key === 'Escape';
    if (isReloadKey(event) && !event.defaultPrevented) call('reload', null);
    if (isBrowserKey || isHistoryKey(event) || isTaskManagerKey || isReloadKey(event)) {
      event.preventDefault();
    }
  }
  window.addEventListener('keydown', (event) => preventBrowserKey(event));
  // A dialog lets none of its key presses out.
  const preventInDialog = (event: KeyboardEvent) =>
    isDialogOpen() && preventBrowserKey(event, KEYS_IN_DIALOG);
  window.addEventListener('keydown', preventInDialog, { capture: true });

  // Only in a field does the browser's own menu offer something of use: pasting and spelling.
  window.addEventListener('contextmenu', (event) => {
    if (!isInField()) event.preventDefault();
  });

  // A file dropped beside its target would take the page's place.
  for (const name of ['dragover', 'drop']) {
    window.addEventListener(name, (event) => {
      if (!event.defaultPrevented) event.preventDefault();
    });
  }
  letFieldTextMove();
}

/**
 * The browser moves selected text within a field, and into a plain one, unless a listener such as the
 * dock's cancels that. Into other formatted text it would also bring the looks of its old place.
 */
function letFieldTextMove(): void {
  const options = { capture: true };
  let from: Element | undefined;
  window.addEventListener(
    'dragstart',
    ({ target }) => {
      from = (target as HTMLElement).draggable ? undefined : fieldAround(target);
    },
    options,
  );
  for (const name of ['dragover', 'drop']) {
    window.addEventListener(
      name,
      (event) => {
        const to = from && fieldAround(event.target);
        if (to && (to === from || to.matches('input, textarea'))) event.stopImmediatePropagation();
      },
      options,
    );
  }
}

function fieldAround(target: EventTarget | null): Element | undefined {
  const element = target instanceof Element ? target : (target as Node).parentElement;
  if (!element?.matches(':read-write')) return undefined;
  return element.closest('input, textarea, [contenteditable]:not(:read-write *)') ?? undefined;
}

/** On a Mac the browser also goes back by Cmd and an arrow, but not where that moves the caret. */
function isHistoryKey(event: KeyboardEvent): boolean {
  const isCmdArrow = onMac && event.metaKey && ['ArrowLeft', 'ArrowRight'].includes(event.key);
  return historyStep(event, onMac) !== undefined || (isCmdArrow && !isInField());
}

const isInField = () => document.activeElement?.matches(':read-write') ?? false;

function isReloadKey(event: KeyboardEvent): boolean {
  if (!event.isTrusted) return false;
  if (event.key === 'F5' || event.key === 'BrowserRefresh') return true;
  return (event.ctrlKey || event.metaKey) && !event.altKey && latinKey(event) === 'r';
}
