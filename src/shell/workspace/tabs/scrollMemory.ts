import { marks } from '@contract/marks';
import { isUserScrolling, noteOwnScroll } from '@/kit/userScroll';
import { pathTo, restoreWhenDrawn, type SavedScroll } from './savedScroll';
import { driftOf, type TopLine, topLineOf } from './topLine';

interface Position {
  top: number;
  left: number;
  line?: TopLine;
  /** How large it was set. */
  size: Size;
}

type Size = [width: number, lineHeight: number | undefined];

/** The browser counts in whole pixels, or nearly so. */
const ROUNDING_PX = 2;

export type ScrollMemory = ReturnType<typeof createScrollMemory>;

/**
 * The scroll positions inside one tab, kept over moves, changes of width and restarts. The line at
 * the top is noted when somebody has scrolled, and never after the text was set anew: so it is the
 * same line after any number of changes.
 */
export function createScrollMemory(container: Element, saved: SavedScroll[]) {
  const pending = restoreWhenDrawn(container, saved);
  const positions = new Map<Element, Position>();
  /** Scrolled since their positions were last read. */
  const scrolled = new Set<Element>();
  let isVisible = false;
  let nextFrame = 0;

  /** Reads only what is visible: a hidden screen would have to be laid out for it. */
  function readPositions(): void {
    if (!isVisible || scrolled.size === 0) return;
    for (const element of scrolled) {
      const { scrollTop: top, scrollLeft: left, clientHeight } = element;
      // An element that is not displayed says 0, and will come back where it was.
      if (clientHeight === 0) continue;
      const line = top > 0 ? topLineOf(element) : undefined;
      positions.set(element, { top, left, line, size: sizeOf(element, line) });
    }
    scrolled.clear();
    for (const element of positions.keys())
      if (!container.contains(element)) positions.delete(element);
    watchReflows();
  }

  /** Whether nobody has scrolled, though the text may have been set anew. */
  function hasStayed(element: Element, position: Position): boolean {
    const drift = position.line && driftOf(element, position.line);
    if (drift === undefined) return position.top === element.scrollTop;
    // A line that is about to be put back has not been left, nor one that the text's end keeps down.
    const isKeptDown = drift > 0 && isAtEnd(element);
    return Math.abs(drift) < ROUNDING_PX || isKeptDown || isSetAnew(element, position);
  }

  /** Puts back what a move, or text set to another width, has shifted. */
  function restore(wasMoved = false): void {
    for (const [element, position] of positions) {
      if (!wasMoved && scrolled.has(element)) continue;
      const { line, left } = position;
      const drift = line && driftOf(element, line);
      if (drift === undefined && !wasMoved) continue;
      // The page has scrolled, and its event is still to come.
      const isLeft = position.top !== element.scrollTop && !isSetAnew(element, position);
      if (isLeft && !wasMoved) continue;
      scrolled.delete(element);
      position.size = sizeOf(element, line);
      if (drift !== undefined && Math.abs(drift) < 1) continue;
      const before = element.scrollTop;
      const top = drift === undefined ? position.top : before + drift;
      element.scrollTo({ top, left, behavior: 'instant' });
      // Taken for the user's, it would hide or show the header, which moves the text again, for ever.
      noteOwnScroll(element);
      position.top = element.scrollTop;
      // What has come near the view gets its true height by the next frame, and moves the line.
      if (position.top !== before) restoreAgain();
    }
  }

  function restoreAgain(): void {
    cancelAnimationFrame(nextFrame);
    nextFrame = requestAnimationFrame(() => isVisible && restore());
  }

  const reflows = new ResizeObserver(() => restore());

  /** The browser itself keeps an element in its place when what is above it grows, but not a line. */
  function watchReflows(): void {
    reflows.disconnect();
    reflows.observe(container);
    for (const [scroller, { line }] of positions) {
      reflows.observe(scroller);
      if (line?.elements[0]) reflows.observe(line.elements[0]);
    }
  }

  /**
   * Tab scrolls at once, and its event comes after the next reflow. That may be of its own making: the
   * paragraph that one leaves puts its buttons away.
   */
  function noteFocusScroll({ target }: Event): void {
    for (const [element, { top }] of positions)
      if (element.scrollTop !== top && element.contains(target as Node)) scrolled.add(element);
    readPositions();
  }

  container.addEventListener('scrollend', readPositions, true);
  container.addEventListener('focusin', (event) =>
    requestAnimationFrame(() => noteFocusScroll(event)),
  );

  return {
    restoreAfterMove: () => restore(true),
    forgetSaved: pending.forget,

    /** False for the scroll event that a restore or a reflow causes, which screens must not get. */
    onScroll(element: Element): boolean {
      if (!isVisible) return false;
      const position = positions.get(element);
      if (position && !isUserScrolling(element) && hasStayed(element, position)) {
        position.top = element.scrollTop;
        return false;
      }
      scrolled.add(element);
      return true;
    },

    /** What the next start is to put back. */
    toSaved(): SavedScroll[] {
      readPositions();
      const away = [...positions].filter(([, { top, left }]) => top || left);
      if (away.length > 0 && container.querySelector(`[${marks.keepsPlace}]`)) return [];
      const reached = away.map(([it, { top, left }]) => ({
        path: pathTo(container, it),
        top,
        left,
      }));
      return [...pending.positions(), ...reached];
    },

    /** The tab has become visible. */
    resume(): void {
      isVisible = true;
      watchReflows();
      pending.resume();
    },

    /** The tab is about to be hidden or moved. */
    pause(): void {
      readPositions();
      isVisible = false;
      reflows.disconnect();
      pending.pause();
    },
  };
}

function sizeOf(scroller: Element, line?: TopLine): Size {
  const [block] = line?.elements ?? [];
  // What one writes in grows and shrinks by that.
  const isSet = block?.isConnected && !block.contains(document.activeElement);
  return [scroller.clientWidth, isSet ? block.clientHeight : undefined];
}

function isAtEnd({ scrollTop, clientHeight, scrollHeight }: Element): boolean {
  return scrollTop + clientHeight > scrollHeight - ROUNDING_PX;
}

/** Whether the text has been set in another width or size since its place was noted. */
function isSetAnew(scroller: Element, { line, size }: Position): boolean {
  const [width, height] = sizeOf(scroller, line);
  return width !== size[0] || (height !== undefined && height !== size[1]);
}
