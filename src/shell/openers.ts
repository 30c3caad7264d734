import { marks } from '@contract/marks';

/** Fields are left out: what is typed next was not meant for them. */
export const CONTROLS =
  'a[href], button:enabled, [role="button"][tabindex="0"], [role="link"][tabindex="0"]';
const ROWS = `[${marks.matches}], .qm-row, .qm-card`;
const MOST_OPENERS = 10;

/** A row that has opened another view in its screen. Its list may be drawn anew. */
interface Opener {
  name: string;
  /** Among those of its name. */
  index: number;
}

const openersIn = new WeakMap<Element, Opener[]>();

/**
 * Called before a press takes effect. A note or a book takes the place of the list that it was opened from:
 * the returned function finds its row again, if it is the list to which this press has led back.
 */
export function followPress(pressed: Element): () => HTMLElement | undefined {
  const control = pressed.closest<HTMLElement>(CONTROLS);
  const screen = control?.closest(`[${marks.tabContainer}]`);
  if (!control || !screen) return () => undefined;
  const known = openersIn.get(screen) ?? [];
  // What is still there has opened nothing, or was come back to.
  const back = known.findIndex((it) => findIn(screen, it));
  const openers = back < 0 ? known : known.slice(0, back);
  const name = nameOf(control);
  const index = rowsNamed(name, screen).indexOf(control);
  openersIn.set(screen, index < 0 ? openers : [...openers, { name, index }].slice(-MOST_OPENERS));
  return () => openers.map((it) => findIn(screen, it)).findLast(Boolean);
}

const findIn = (screen: Element, { name, index }: Opener) => rowsNamed(name, screen)[index];

function rowsNamed(name: string, screen: Element): HTMLElement[] {
  const isRow = (it: Element) => it.closest(ROWS) && !it.closest('header');
  return [...screen.querySelectorAll<HTMLElement>(CONTROLS)].filter(
    (it) => nameOf(it) === name && isRow(it) && canHaveFocus(it),
  );
}

/** What a row begins with: the rest may tell when it was changed. */
function nameOf(control: Element): string {
  const text = document.createTreeWalker(control, NodeFilter.SHOW_TEXT).nextNode();
  return control.ariaLabel ?? text?.nodeValue ?? '';
}

export function canHaveFocus(element: Element): boolean {
  const isShown = element.isConnected && element.checkVisibility({ visibilityProperty: true });
  return isShown && !element.matches(':disabled');
}
