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
/** A tool row's own words, such as a count, do not scroll by either. */
const FIXED = `${BUTTONS}, .qm-tool-row > *`;
const CONTROLS = `${BUTTONS}, [${marks.tap}]`;
const NOT_EMPTY_SPACE = `.qm-module-toolbar, dialog, [role=dialog], [role=menu], .MuiModal-root,
  ${CONTROLS}, ${EDITORS}`;

const MOST_WOBBLE_PX = 24;
const MOST_COVERED = 0.2;
const CORNERS = ['top', 'bottom', 'left'];
/** After them a control may stand where none was: a header has come back, or a panel is open. */
const CHANGES = ['click', 'focusin', 'scrollend', 'transitionend'];

const page = document.documentElement;
const scrollStates = new WeakMap<Element, ScrollState>();
let settledAt = 0;

/** Gives a narrow window wholly to the text: header, toolbars and bottom bar make way. */
export function setImmersive(on: boolean): void {
  if (on === page.classList.contains(CLASS) || (on && document.querySelector(EDITORS))) return;
  page.classList.toggle(CLASS, on);
  // The change itself moves what scrolls, which is not the reader's doing.
  settledAt = Date.now() + SETTLE_MS;
}

/** The way out stands in the first corner without a control, and goes while each has one. */
function placeExit(): void {
  const exit = document.getElementById(EXIT_ID);
  if (!exit || !page.classList.contains(CLASS)) return;
  const isFree = (corner: string) => {
    exit.dataset.corner = corner;
    return !coversControl(exit);
  };
  exit.dataset.corner = CORNERS.find(isFree) ?? 'none';
}

function coversControl(exit: Element): boolean {
  const own = exit.getBoundingClientRect();
  const { left, top, width, height } = own;
  const isCovered = (it: Element) => {
    const control = it.closest(FIXED);
    // A reference in a text is a word that scrolls by.
    if (!control || control === exit || getComputedStyle(control).display === 'inline')
      return false;
    const box = control.getBoundingClientRect();
    const across = Math.min(own.right, box.right) - Math.max(left, box.left);
    const down = Math.min(own.bottom, box.bottom) - Math.max(top, box.top);
    // The row of a list can be pressed beside it.
    return across * down > MOST_COVERED * box.width * box.height;
  };
  return [0.1, 0.5, 0.9].some((across) =>
    [0.1, 0.9].some((down) =>
      document.elementsFromPoint(left + across * width, top + down * height).some(isCovered),
    ),
  );
}

/** Follows the reader's scrolling and tapping, until the returned function is called. */
export function watchForImmersion(): () => void {
  addStyleOnce('qm-immersive-css', rules);
  const stopFollowing = onPageScroll(followScroll);
  document.addEventListener('click', flipOnTap);
  const placeSoon = () => requestAnimationFrame(placeExit);
  for (const change of CHANGES) document.addEventListener(change, placeSoon, true);
  return () => {
    stopFollowing();
    document.removeEventListener('click', flipOnTap);
    for (const change of CHANGES) document.removeEventListener(change, placeSoon, true);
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
  if (!isSettling && (isUp || isDown)) setImmersive(isDown);
}

/** A column of text must not wobble under a thumb. What is much wider has to be reached. */
function lockSideways(element: HTMLElement): void {
  const scrollsDown = element.scrollHeight > element.clientHeight + 4;
  const isWide = element.scrollWidth > element.clientWidth + MOST_WOBBLE_PX;
  if (!scrollsDown || isWide || element.hasAttribute(marks.sidewaysScroll)) return;
  element.style.overflowX = 'hidden';
  element.style.overscrollBehaviorX = 'none';
}

function flipOnTap({ target }: Event): void {
  if (!(target instanceof Element) || !target.closest('.qm-main')) return;
  if (!target.closest(NOT_EMPTY_SPACE)) setImmersive(!page.classList.contains(CLASS));
}
