import { marks } from '@contract/marks';
import { awaitPlaces, pathTo, type ScrollPlace } from './savedPlaces';
import { driftOf, type TopLine, topLineOf } from './topLine';

interface Position {
  top: number;
  left: number;
  line?: TopLine;
}

/** A sliding header shifts the text by less than this; nobody has scrolled then. */
const NUDGE_PX = 40;

export type ScrollMemory = ReturnType<typeof createScrollMemory>;

/** The scroll positions inside one tab's host, kept over moves, changes of width and restarts. */
export function createScrollMemory(host: Element, saved: ScrollPlace[]) {
  const awaited = awaitPlaces(host, saved);
  const positions = new Map<Element, Position>();
  /** Scrolled since their positions were last read. */
  const scrolled = new Set<Element>();
  /** Put back, and not moved by anybody since. */
  const restored = new Set<Element>();
  let isOnView = false;
  let width = 0;

  function isNudged(element: Element): boolean {
    const position = positions.get(element);
    return !!position && Math.abs(element.scrollTop - position.top) <= NUDGE_PX;
  }

  /** Reads only what is on view: a hidden screen would have to be laid out for it. */
  function note(): void {
    if (!isOnView) return;
    for (const element of scrolled) {
      const { scrollTop: top, scrollLeft: left, clientHeight } = element;
      // An element that is not displayed says 0, and will come back where it was.
      if (clientHeight === 0) continue;
      // The text has just been set to another width: the line from before is the one to keep.
      if (isNudged(element) && Math.abs(host.clientWidth - width) > 1) continue;
      positions.set(element, { top, left, line: top > 0 ? topLineOf(element) : undefined });
    }
    scrolled.clear();
    for (const element of positions.keys()) {
      if (host.contains(element)) continue;
      positions.delete(element);
      restored.delete(element);
    }
  }

  /** Puts back what a move, or text set to another width, has shifted. */
  function restore(wasMoved = false): void {
    for (const [element, position] of positions) {
      if (!wasMoved && scrolled.has(element) && !isNudged(element)) continue;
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
    restore();
    // A screen hears of its width in this frame too, and is drawn for it by the next.
    requestAnimationFrame(() => requestAnimationFrame(() => isOnView && restore()));
  });

  return {
    restoreAfterMove: () => restore(true),
    forgetSaved: awaited.forget,

    /** False for the echo of a restored position, which is nobody's business. */
    onScroll(element: Element): boolean {
      // The one look at the page, after a move only: the user may have scrolled in the same frame.
      const put = restored.has(element) && positions.get(element);
      if (put && put.top === element.scrollTop && put.left === element.scrollLeft) return false;
      restored.delete(element);
      scrolled.add(element);
      return true;
    },

    /** What the next start is to put back. */
    places(): ScrollPlace[] {
      note();
      const away = [...positions].filter(([, { top, left }]) => top || left);
      if (away.length > 0 && host.querySelector(`[${marks.keepsPlace}]`)) return [];
      const reached = away.map(([it, { top, left }]) => ({ path: pathTo(host, it), top, left }));
      return [...awaited.places(), ...reached];
    },

    /** The tab has come on view. */
    resume(): void {
      isOnView = true;
      resizes.observe(host);
      awaited.resume();
    },

    /** The tab is about to be hidden or moved. */
    rest(): void {
      note();
      isOnView = false;
      resizes.disconnect();
      awaited.pause();
    },
  };
}
