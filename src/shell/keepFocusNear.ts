import { marks } from '@contract/marks';
import { scrolledAwayFrom } from '@/kit/userScroll';
import { CONTROLS, canHaveFocus, followPress } from './openers';

const TEXTS = 'textarea, input:not([type="checkbox"], [type="radio"]), [contenteditable]';
/** With them one closes the field in which one writes. */
const CLOSING_KEYS = ['Enter', 'Escape'];
const PRESSING_KEYS = ['Enter', ' '];
/** A whole screen has none that stays: it would frame each one that is opened. */
const RING = {
  outline: ['3px solid var(--qm-deep-plum)', '3px solid transparent'],
  outlineOffset: ['-3px', '-3px'],
};
const RING_MS = { duration: 2000, easing: 'ease-in' };
/** More than a row of a list has. */
const MOST = 20;

/**
 * Keeps the keyboard where it was, until the returned function is called. What is deleted or disabled
 * loses the focus, as does a menu or dialog whose opener is gone, and the browser then gives it to the
 * whole page, from where no key reaches the screen.
 */
export function keepFocusNear(): () => void {
  const root = document.getElementById('root');
  /** The latest focus outside MUI’s menus and dialogs, which keep it, and after it where else it may go. */
  let places: HTMLElement[] = [];
  let place: PlaceInText | undefined;
  /** The page, or the dialog, in which they are. */
  let area: HTMLElement | null = root;
  let left: EventTarget | null = null;
  let wasDisabled = false;
  let keyDown = '';
  let isWriting = false;
  let comingBack: MutationObserver | undefined;
  let findOpener: (() => HTMLElement | undefined) | undefined;

  function remember({ target }: FocusEvent): void {
    if (!(target instanceof HTMLElement)) return;
    area = target.closest('dialog') ?? root;
    if (!area?.contains(target)) return;
    places = [target, ...placesNear(target, area)];
    place = placeInText(target, area);
  }

  function follow({ target, relatedTarget }: FocusEvent): void {
    left = relatedTarget ? null : target;
    wasDisabled = (target as Element).matches(':disabled');
    isWriting = (target as Element).matches(TEXTS) && !CLOSING_KEYS.includes(keyDown);
    // Once what has removed it has drawn all else, and has perhaps given the focus on.
    if (left) queueMicrotask(goOn);
  }

  /** Not while a key is down: the one that has deleted something would press the next button too. */
  function goOn(): void {
    if (keyDown || document.activeElement !== document.body || !(left instanceof HTMLElement))
      return;
    if (canHaveFocus(left)) {
      if (wasDisabled) left.focus({ preventScroll: true });
      return;
    }
    const [last] = places;
    const isGone = left === last && !left.isConnected;
    const drawnAnew = isGone && area && place ? controlAt(place, area) : undefined;
    if (drawnAnew && !scrolledAwayFrom(drawnAnew)) {
      drawnAnew.focus({ preventScroll: true });
      return;
    }
    const opener = findOpener?.();
    if (opener) {
      opener.focus();
      return;
    }
    const isDisabled = last?.isConnected && last.matches(':disabled');
    // Another device may delete a text under the hands that write it: the next space presses no button.
    // Nor does a second Enter on "Sync now", disabled while it works, clear what stands further down.
    const near = places.filter(
      (it, at) =>
        at === places.length - 1 ||
        (!isWriting && !(isDisabled && it.parentElement !== last.parentElement)),
    );
    // What is out of sight would be scrolled to: from the screen Tab goes on in view.
    const next = near.find((it) => canHaveFocus(it) && !scrolledAwayFrom(it));
    next?.focus({ preventScroll: true });
    if (next?.hasAttribute(marks.tabContainer) && next.matches(':focus-visible'))
      next.animate?.(RING, RING_MS);
    if (isDisabled) comeBackTo(last, next);
  }

  /** Once it is enabled again, unless a key or the mouse was pressed on the screen since. */
  function comeBackTo(disabled: HTMLElement, from: Element = document.body): void {
    comingBack = new MutationObserver(() => {
      if (!canHaveFocus(disabled) || document.activeElement !== from) return;
      comingBack?.disconnect();
      disabled.focus({ preventScroll: true });
    });
    comingBack.observe(disabled, { attributeFilter: ['disabled'] });
  }

  function press(event: Event): void {
    const target = event.target as Element;
    const isKey = event instanceof KeyboardEvent;
    if (isKey) keyDown = event.key;
    // The answer in a dialog goes on with the press that has asked.
    if (!root?.contains(target)) return;
    comingBack?.disconnect();
    if (!isKey || (PRESSING_KEYS.includes(event.key) && !event.repeat))
      findOpener = followPress(target);
  }

  function release(): void {
    keyDown = '';
    goOn();
  }

  const scope = new AbortController();
  const options = { signal: scope.signal, capture: true };
  document.addEventListener('focusin', remember, options);
  document.addEventListener('focusout', follow, options);
  document.addEventListener('keydown', press, options);
  document.addEventListener('pointerdown', press, options);
  document.addEventListener('keyup', release, options);
  return () => {
    comingBack?.disconnect();
    scope.abort();
  };
}

/**
 * A text is drawn anew when searched words are marked in it or persons linked. The key that is pressed
 * next is still meant for the name or the reference that had the focus.
 */
interface PlaceInText {
  className: string;
  words: string | null;
  text: string | null | undefined;
  /** Among those that are the same: a text may name a man twice. */
  index: number;
}

function placeInText(element: HTMLElement, root: HTMLElement): PlaceInText {
  const { className, textContent: words, parentElement } = element;
  const place = { className, words, text: parentElement?.textContent, index: 0 };
  return { ...place, index: controlsLike(place, root).indexOf(element) };
}

function controlAt(place: PlaceInText, root: HTMLElement): HTMLElement | undefined {
  return controlsLike(place, root)[place.index];
}

function controlsLike({ className, words, text }: PlaceInText, root: HTMLElement): HTMLElement[] {
  if (!words) return [];
  return [...root.querySelectorAll<HTMLElement>(CONTROLS)].filter(
    (it) =>
      it.className === className &&
      it.textContent === words &&
      it.parentElement?.textContent === text,
  );
}

/**
 * The controls that follow, those of its kind before it, as in the row above, and then its panel and
 * the screen.
 * Only what is there already: in a view that takes the place of this one the first button may lead
 * back, or clear what was asked, and the space bar is meant to scroll.
 */
function placesNear(element: HTMLElement, root: HTMLElement): HTMLElement[] {
  const inScreen = element.closest<HTMLElement>(`[${marks.tabContainer}]`);
  // The workspace itself goes on from a tab that closes.
  if (!inScreen && element.role === 'tab') return [];
  const screen = inScreen ?? root;
  const controls = [...screen.querySelectorAll<HTMLElement>(CONTROLS)];
  const isAfter = (it: Element) =>
    Boolean(element.compareDocumentPosition(it) & Node.DOCUMENT_POSITION_FOLLOWING);
  const next = controls.findIndex(isAfter);
  const at = next < 0 ? controls.length : next;
  const before = controls.slice(Math.max(0, at - MOST), at).reverse();
  const alike = before.filter(
    (it) => it.className === element.className && !it.closest(`[${marks.moduleHeader}]`),
  );
  // Escape still closes it.
  const panel = element.parentElement?.closest<HTMLElement>('[tabindex="-1"]') ?? screen;
  return [...controls.slice(at, at + MOST), ...alike, panel, screen];
}
