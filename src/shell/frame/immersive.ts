import { marks } from '@contract/marks';
import { addStyleOnce } from '@/utils/styleOnce';
import { onPageScroll } from '../pageScroll';
import rules from './immersive.css?inline';

interface ScrollState {
  y: number;
  /** Where the present movement began. */
  anchor: number;
  dir: number;
}

export const EXIT_ID = 'qm-immersive-exit';

const CLASS = 'qm-immersive';
const SETTLE_MS = 600;
const MIN_SCROLL = 30;
const NEVER_ABOVE = 160;

const EDITORS = '[contenteditable]:not([contenteditable=false])';
const BUTTONS = 'button, a, input, textarea, select, label, [role=button], .MuiChip-root';
const CONTROLS = `${BUTTONS}, [${marks.tap}]`;
const NOT_EMPTY_SPACE = `.qm-module-toolbar, dialog, [role=dialog], [role=menu], .MuiModal-root,
  ${CONTROLS}, ${EDITORS}`;

const page = document.documentElement;
const scrollStates = new WeakMap<Element, ScrollState>();
let settledAt = 0;

/**
 * Gives a narrow window wholly to the text: header, toolbars and bottom bar make way. It may come
 * of scrolling an element.
 */
export function setImmersive(on: boolean, scrolled?: Element): void {
  if (on === page.classList.contains(CLASS) || (on && document.querySelector(EDITORS))) return;
  page.classList.toggle(CLASS, on);
  // The change itself moves what scrolls, which is not the reader's doing.
  settledAt = Date.now() + SETTLE_MS;
  placeExit(scrolled);
}

/**
 * The way out stands at the top, or at the bottom where it would cover a control. One in what is being
 * scrolled is on its way.
 */
function placeExit(scrolled?: Element): void {
  const exit = document.getElementById(EXIT_ID);
  if (!exit || !page.classList.contains(CLASS)) return;
  exit.removeAttribute('data-low');
  const { left, top, width, height } = exit.getBoundingClientRect();
  const isTaken = [0.1, 0.5, 0.9].some((part) =>
    document
      .elementsFromPoint(left + part * width, top + 0.9 * height)
      .some((it) => it !== exit && it.closest(BUTTONS) && !scrolled?.contains(it)),
  );
  exit.toggleAttribute('data-low', isTaken);
}

/** Follows the reader's scrolling and tapping, until the returned function is called. */
export function watchForImmersion(): () => void {
  addStyleOnce('qm-immersive-css', rules);
  const stopFollowing = onPageScroll(followScroll);
  document.addEventListener('click', flipOnTap);
  return () => {
    stopFollowing();
    document.removeEventListener('click', flipOnTap);
    setImmersive(false);
  };
}

function followScroll(scrolled: Element, y: number, isUser: boolean): void {
  const last = scrollStates.get(scrolled);
  if (!last) {
    scrollStates.set(scrolled, { y, anchor: y, dir: 0 });
    requestAnimationFrame(() => lockSideways(scrolled as HTMLElement));
    return;
  }
  const dir = Math.sign(y - last.y) || last.dir;
  const anchor = dir === last.dir ? last.anchor : last.y;
  const isSettling = !isUser || Date.now() < settledAt;
  const isUp = y < anchor - MIN_SCROLL;
  const isDown = y > anchor + MIN_SCROLL && y > NEVER_ABOVE;
  scrollStates.set(scrolled, { y, dir, anchor: isSettling || isUp || isDown ? y : anchor });
  if (!isSettling && (isUp || isDown)) setImmersive(isDown, scrolled);
}

/** A column of text must not wobble under a thumb. */
function lockSideways(element: HTMLElement): void {
  const scrollsDown = element.scrollHeight > element.clientHeight + 4;
  if (!scrollsDown || element.hasAttribute(marks.sidewaysScroll)) return;
  element.style.overflowX = 'hidden';
  element.style.overscrollBehaviorX = 'none';
}

function flipOnTap({ target }: Event): void {
  // A panel that the tap opens may have its button there.
  requestAnimationFrame(() => placeExit());
  if (!(target instanceof Element) || !target.closest('.qm-main')) return;
  if (!target.closest(NOT_EMPTY_SPACE)) setImmersive(!page.classList.contains(CLASS));
}
