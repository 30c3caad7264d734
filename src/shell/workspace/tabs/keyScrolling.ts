/**
 * Chromium scrolls only what lies around the focus, and a screen's text lies inside the focused
 * tab. So as a scroll key goes down the focus moves to that text, and Chromium does the scrolling.
 */
import { marks } from '@contract/marks';
import { TAB_STOPS } from '@/kit/tabStops';
import { scrolledAwayFrom } from '@/kit/userScroll';
import { isTextBox } from '@/utils/caret';

const SCROLL_KEYS = ['ArrowUp', 'ArrowDown', 'PageUp', 'PageDown', 'Home', 'End', ' '];

/** These have no use for the scroll keys, except for Space, which presses them. */
const PLAIN_CONTROLS = 'button:not([role]), a:not([role]), [role=button], [role=tab]';

/** A share of the height: what stays at the top of a screen ends above it. */
const NEAR_TOP = 0.2;

const POPUPS = '[popover], [role=menu]';
const DIALOG = `dialog, [role=dialog], [${marks.overlay}]:not([hidden])`;

/** The dialog, or the panel over the workspace, that has the focus, itself or in what it holds or is held by. */
export function dialogAt(focused: EventTarget | null): HTMLElement | null {
  if (!(focused instanceof Element)) return null;
  return focused.closest<HTMLElement>(DIALOG) ?? focused.querySelector(`:scope > :is(${DIALOG})`);
}

/** A key that scrolls, pressed where it would do nothing. */
export function isUnusedScrollKey(event: KeyboardEvent): boolean {
  const { key, target } = event;
  if (!SCROLL_KEYS.includes(key) || event.defaultPrevented || event.altKey) return false;
  if (!(target instanceof Element)) return false;
  const dialog = dialogAt(target);
  if (dialog ? target.contains(dialog) : target === document.body) return true;
  if (!dialog && target.closest(POPUPS)) return false;
  if (target.hasAttribute(marks.tabContainer)) return true;
  if (key === ' ' || !target.matches(PLAIN_CONTROLS)) return false;
  // A header that slides away would take the focus along.
  return !scrollerAround(target) || target.closest(`[${marks.moduleHeader}]`) !== null;
}

/** The scrolling element that was last pressed in, or else the largest. */
export function focusScroller(element: HTMLElement, lastPressed?: Element): void {
  const pressed = lastPressed?.isConnected ? scrollerAround(lastPressed) : undefined;
  const scroller = pressed ?? largestScroller(element);
  if (!(scroller instanceof HTMLElement)) return;
  if (!scroller.hasAttribute('tabindex')) makeFocusable(scroller);
  scroller.focus({ preventScroll: true });
}

/** Since the last other input, when the page may still be gliding to what Tab has brought the focus to. */
let isTabbing = false;
for (const type of ['keydown', 'wheel', 'touchmove', 'pointerdown'] as const)
  window.addEventListener(
    type,
    (event) => {
      if (!('key' in event && event.key === 'Tab')) isTabbing = false;
    },
    { capture: true, passive: true },
  );

/**
 * Whoever has read on goes on with Tab from there, and not from the beginning of the text, nor from
 * where the focus was left. A field that is written in keeps it.
 */
export function startTabInView(event: KeyboardEvent): void {
  const { key, shiftKey, target } = event;
  if (key !== 'Tab') return;
  const isOnItsWay = isTabbing;
  isTabbing = true;
  if (isOnItsWay || shiftKey || event.defaultPrevented) return;
  if (!(target instanceof HTMLElement) || document.activeElement !== target) return;
  const scroller = scrollerReadIn(target);
  if (!scroller) return;
  const { top, bottom, height } = scroller.getBoundingClientRect();
  const isAhead = (it: HTMLElement) =>
    it.getBoundingClientRect().bottom > top + height * NEAR_TOP &&
    it.checkVisibility({ visibilityProperty: true }) &&
    !staysInPlace(it, scroller);
  const stop = [...scroller.querySelectorAll<HTMLElement>(TAB_STOPS)].find(isAhead);
  if (!stop) return;
  event.preventDefault();
  stop.focus({ preventScroll: true });
  if (stop.getBoundingClientRect().top >= bottom) stop.scrollIntoView({ block: 'center' });
}

/** As a bar over the text does. */
function staysInPlace(element: Element | null, scroller: Element): boolean {
  if (!element || element === scroller) return false;
  const { position } = getComputedStyle(element);
  return /sticky|fixed/.test(position) || staysInPlace(element.parentElement, scroller);
}

function scrollerReadIn(focused: HTMLElement): Element | undefined {
  if (isTextBox(focused) || focused.isContentEditable) return undefined;
  if (canScroll(focused) && focused.scrollTop) return focused;
  if (!focused.hasAttribute(marks.tabContainer)) return scrolledAwayFrom(focused);
  const scroller = largestScroller(focused);
  return scroller?.scrollTop ? scroller : undefined;
}

/** Only until the focus leaves: a lasting `tabindex` would take it out of the Tab key's order. */
function makeFocusable(element: HTMLElement): void {
  element.tabIndex = -1;
  element.toggleAttribute(marks.keyScroller, true);
  const undo = () => {
    element.removeAttribute('tabindex');
    element.removeAttribute(marks.keyScroller);
  };
  element.addEventListener('blur', undo, { once: true });
}

function scrollerAround(element: Element | null): Element | undefined {
  if (!element || element.hasAttribute(marks.tabContainer)) return undefined;
  return canScroll(element) ? element : scrollerAround(element.parentElement);
}

function largestScroller(element: Element): Element | undefined {
  const area = (it: Element) => it.clientWidth * it.clientHeight;
  return scrollersIn(element).sort((a, b) => area(b) - area(a))[0];
}

function scrollersIn(parent: Element): Element[] {
  return [...parent.children].flatMap((child) => (canScroll(child) ? child : scrollersIn(child)));
}

export function canScroll(element: Element): boolean {
  const overflows = element.scrollHeight > element.clientHeight;
  return overflows && /auto|scroll/.test(getComputedStyle(element).overflowY);
}
