import { focusPassage } from '@/kit/focusPassage';
import { jumpBy, scrollerOf, scrollToStart } from '@/kit/userScroll';
import { findRow, rowsIn, verseOfRow } from '../verses/elements';

const GAP_PX = 8;
/** A verse that shows less of itself than this has been read. */
const STILL_READING_PX = 20;
/** A verse that shows less of itself at the bottom is not in view yet. */
const LEAST_IN_VIEW_PX = 40;
const HOLD_MS = 2500;
const USER_INPUTS = ['wheel', 'touchstart', 'pointerdown', 'keydown'];

const FLASH = [{ background: 'rgb(224 160 255 / 0.55)' }, { background: 'transparent' }];

/** Where the screen itself last scrolled to, and for which verse. */
const aligned = new WeakMap<Element, { scrollTop: number; verse: number }>();

/** Whether the text stands where the screen itself has brought it. */
export function isAligned(root: Element): boolean {
  const scroller = scrollerOf(root);
  return !!scroller && aligned.get(scroller)?.scrollTop === scroller.scrollTop;
}

/** The verse that the reader has at the top, or the last one below it; none without a text. */
export function topVerse(root: Element): number | null {
  const scroller = scrollerOf(root);
  if (!scroller?.clientHeight) return null;
  const rows = rowsIn(root);
  // A header that has slid away, or the chapter's end, leaves earlier verses in sight above it.
  const last = aligned.get(scroller);
  if (rows.length > 0 && last && isAligned(root)) return last.verse;

  const top = topOfText(scroller, root);
  const isUnread = (it: Element) => it.getBoundingClientRect().bottom > top + STILL_READING_PX;
  // In a low pane what follows the chapter may fill all there is to see.
  const row = rows.find(isUnread) ?? rows.at(-1);
  return row ? verseOfRow(row) : null;
}

/** How far below the top of the visible text the verse begins; 0 for one that begins above it. */
export function distanceFromTop(root: Element, verse: number): number {
  const [scroller, row] = [scrollerOf(root), findRow(root, verse)];
  if (!scroller || !row) return 0;
  return Math.max(0, Math.round(row.getBoundingClientRect().top - topOfText(scroller, root)));
}

/** Leaves the text where it is when the verse begins in sight. */
export function bringIntoView(root: Element, verse: number): void {
  const [scroller, row] = [scrollerOf(root), findRow(root, verse)];
  if (!scroller?.clientHeight || !row) return;
  const { top } = row.getBoundingClientRect();
  const isAbove = top < topOfText(scroller, root);
  const isBelow = top > scroller.getBoundingClientRect().bottom - LEAST_IN_VIEW_PX;
  if (isAbove || isBelow) alignRow(root, scroller, row);
}

export function scrollToTop(root: Element): void {
  const scroller = scrollerOf(root);
  if (!scroller) return;
  aligned.delete(scroller);
  scrollToStart(scroller);
}

/**
 * Brings a verse to the top, as soon as its text is there, and holds it until typefaces, columns
 * and panes have settled. The user's first touch of the text ends that, and so does the returned
 * function.
 */
export function holdAtTop(
  root: Element,
  { verse, flash }: { verse: number; flash: boolean },
  onReached: () => void,
): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isReached = false;

  function align() {
    const [scroller, row] = [scrollerOf(root), findRow(root, verse)];
    if (!scroller || !row) return;
    const isAtTop = alignRow(root, scroller, row);
    if (!isReached) {
      onReached();
      if (flash) row.animate(FLASH, { duration: 1800, easing: 'ease-out' });
      focusPassage(row, !flash);
    }
    isReached = true;
    clearTimeout(timer);
    // The last verses can only come up when something opens below them, however late.
    if (isAtTop) timer = setTimeout(release, HOLD_MS);
  }
  function letGo() {
    // Before the text is there, a touch is meant for something else.
    if (rowsIn(root).length === 0) return;
    onReached();
    release();
  }
  function release() {
    resizes.disconnect();
    clearTimeout(timer);
    for (const input of USER_INPUTS) removeEventListener(input, letGo, { capture: true });
  }

  // A text that arrives makes the screen higher.
  const resizes = new ResizeObserver(align);
  resizes.observe(root);
  for (const input of USER_INPUTS) addEventListener(input, letGo, { capture: true, passive: true });
  align();
  return release;
}

/** False when the text ends too soon below the verse for it to reach the top. */
function alignRow(root: Element, scroller: Element, row: HTMLElement): boolean {
  const header = Math.max(0, ...stickyBars(root).map((bar) => bar.offsetHeight));
  const covered = heads(root).reduce((sum, head) => sum + head.offsetHeight, header);
  const top = scroller.getBoundingClientRect().top + covered + GAP_PX;
  const distance = row.getBoundingClientRect().top - top;
  const wanted = scroller.scrollTop + distance;
  jumpBy(scroller, distance);
  aligned.set(scroller, { scrollTop: scroller.scrollTop, verse: verseOfRow(row) });
  return scroller.scrollTop > wanted - 1;
}

/** A header that slides away counts as gone from the start, however long that takes. */
function topOfText(scroller: Element, root: Element): number {
  const [bar] = stickyBars(root);
  const header = bar
    ? Number.parseFloat(getComputedStyle(bar).getPropertyValue('--below-header'))
    : 0;
  const covered = heads(root).reduce((sum, head) => sum + head.offsetHeight, header);
  return scroller.getBoundingClientRect().top + covered;
}

/** What stays beneath the header: the names of texts side by side, the way back to what was found. */
function heads(root: Element): HTMLElement[] {
  return [...root.querySelectorAll<HTMLElement>('[data-heads]')];
}

function stickyBars(root: Element): HTMLElement[] {
  const children = [...root.children] as HTMLElement[];
  return children.filter((child) => getComputedStyle(child).position === 'sticky');
}
