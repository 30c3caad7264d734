import { marks } from '@contract/marks';
import { pathTo, restoreWhenDrawn, type SavedScroll } from './savedScroll';
import { driftOf, type TopLine, topLineOf } from './topLine';

interface Position {
  top: number;
  left: number;
  line?: TopLine;
}

/** A sliding header shifts the text by less than this; nobody has scrolled then. */
const SMALL_SHIFT_PX = 40;
/** How long headers go on sliding after a change of width. */
const REFLOW_MS = 400;

export type ScrollMemory = ReturnType<typeof createScrollMemory>;

/** The scroll positions inside one tab, kept over moves, changes of width and restarts. */
export function createScrollMemory(container: Element, saved: SavedScroll[]) {
  const pending = restoreWhenDrawn(container, saved);
  const positions = new Map<Element, Position>();
  /** Scrolled since their positions were last read. */
  const scrolled = new Set<Element>();
  /** Put back, and not moved by anybody since. */
  const restored = new Set<Element>();
  let isVisible = false;
  let width = 0;
  let resizedAt = -Infinity;

  function isSmallShift(element: Element): boolean {
    const position = positions.get(element);
    if (!position) return false;
    // Text that gets wider gets shorter, and the browser cuts the position off at its new end.
    const expected = Math.min(position.top, element.scrollHeight - element.clientHeight);
    return Math.abs(element.scrollTop - expected) <= SMALL_SHIFT_PX;
  }

  /** The text has just been set to another width: the line from before is the one to keep. */
  function isMovedByReflow(element: Element): boolean {
    const isResizing =
      Math.abs(container.clientWidth - width) > 1 || performance.now() - resizedAt < REFLOW_MS;
    return isResizing && isSmallShift(element);
  }

  /** Reads only what is visible: a hidden screen would have to be laid out for it. */
  function readPositions(): void {
    if (!isVisible) return;
    for (const element of scrolled) {
      const { scrollTop: top, scrollLeft: left, clientHeight } = element;
      // An element that is not displayed says 0, and will come back where it was.
      if (clientHeight === 0) continue;
      if (isMovedByReflow(element)) continue;
      positions.set(element, { top, left, line: top > 0 ? topLineOf(element) : undefined });
    }
    scrolled.clear();
    for (const element of positions.keys()) {
      if (container.contains(element)) continue;
      positions.delete(element);
      restored.delete(element);
    }
  }

  /** Puts back what a move, or text set to another width, has shifted. */
  function restore(wasMoved = false): void {
    for (const [element, position] of positions) {
      if (!wasMoved && scrolled.has(element) && !isSmallShift(element)) continue;
      scrolled.delete(element);
      const { line, left } = position;
      const drift = line && driftOf(element, line);
      const top = drift === undefined ? position.top : element.scrollTop + drift;
      element.scrollTo({ top, left, behavior: 'instant' });
      position.top = element.scrollTop;
      position.left = element.scrollLeft;
      restored.add(element);
    }
  }

  const resizes = new ResizeObserver(([entry]) => {
    const before = width;
    width = entry?.contentRect.width || before;
    if (!before || width === before) return;
    resizedAt = performance.now();
    restore();
    // A screen learns its width in this frame too, and is drawn for it by the next.
    requestAnimationFrame(() => requestAnimationFrame(() => isVisible && restore()));
  });

  // After a change of width it is too late to see which line stood at the top.
  container.addEventListener('scrollend', readPositions, true);

  return {
    restoreAfterMove: () => restore(true),
    forgetSaved: pending.forget,

    /** False for the scroll event that a restore or a reflow causes, which screens must not get. */
    onScroll(element: Element): boolean {
      if (isMovedByReflow(element)) return false;
      // The user may have scrolled in the same frame as the restore.
      const put = restored.has(element) && positions.get(element);
      if (put && put.top === element.scrollTop && put.left === element.scrollLeft) return false;
      restored.delete(element);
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
      resizes.observe(container);
      pending.resume();
    },

    /** The tab is about to be hidden or moved. */
    pause(): void {
      readPositions();
      isVisible = false;
      resizes.disconnect();
      pending.pause();
    },
  };
}
