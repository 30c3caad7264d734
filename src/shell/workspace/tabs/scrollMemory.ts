import { marks } from '../../../../contract/marks';

/** Where an element stood, and the way to it from its tab's host: its place among its siblings. */
export interface ScrollPlace {
  path: number[];
  top: number;
  left: number;
}

type Offsets = Omit<ScrollPlace, 'path'>;

const SWALLOW_MS = 300;
/** How long a screen may take to draw what it showed before the restart. */
const PATIENCE_MS = 10_000;
const USER_ACTS = ['wheel', 'pointerdown', 'keydown'];

/** The scroll positions inside one tab's host, kept over moves and restarts. */
export class ScrollMemory {
  #host: Element;
  #offsets = new Map<Element, Offsets>();
  /** Scrolled since their offsets were last read. */
  #scrolled = new Set<Element>();
  #swallowed = new Set<Element>();
  #swallowUntil = 0;
  #isOnView = false;
  /** Places from before the restart, whose elements are not drawn yet. */
  #awaited: ScrollPlace[];
  #stopWaiting: (() => void) | undefined;

  constructor(host: Element, saved: ScrollPlace[]) {
    this.#host = host;
    this.#awaited = saved;
  }

  /** False for the echo of a restored position, which is nobody's business. */
  hear(element: Element): boolean {
    if (this.#swallowed.delete(element) && Date.now() < this.#swallowUntil) return false;
    this.#scrolled.add(element);
    return true;
  }

  /** Reads only what is on view: a hidden screen would have to be laid out for it. */
  #note(): void {
    if (!this.#isOnView) return;
    for (const element of this.#scrolled) {
      // An element that is not displayed says 0, and will come back where it was.
      if (element.clientHeight === 0 && element.scrollTop === 0) continue;
      this.#offsets.set(element, { top: element.scrollTop, left: element.scrollLeft });
    }
    this.#scrolled.clear();
    for (const element of this.#offsets.keys()) {
      if (!this.#host.contains(element)) this.#offsets.delete(element);
    }
  }

  /** Puts back what a move has shifted. */
  restore(): void {
    this.#swallowed.clear();
    this.#swallowUntil = Date.now() + SWALLOW_MS;
    for (const [element, offsets] of this.#offsets) {
      const isThere = element.scrollTop === offsets.top && element.scrollLeft === offsets.left;
      if (isThere || this.#scrolled.has(element)) continue;
      this.#swallowed.add(element);
      element.scrollTo({ ...offsets, behavior: 'instant' });
    }
  }

  /** What the next start is to put back. */
  places(): ScrollPlace[] {
    this.#note();
    const kept = [...this.#offsets].filter(([, { top, left }]) => top || left);
    if (kept.length > 0 && this.#host.querySelector(`[${marks.keepsPlace}]`)) return [];
    const reached = kept.map(([element, offsets]) => ({ path: this.#pathTo(element), ...offsets }));
    return [...this.#awaited, ...reached];
  }

  /** The tab is on view: saved places are put back as they appear, unless the user is quicker. */
  resume(): void {
    this.#isOnView = true;
    if (this.#awaited.length === 0 || this.#stopWaiting) return;
    let frame = 0;
    const trySoon = () => {
      cancelAnimationFrame(frame);
      frame = requestAnimationFrame(() => {
        this.#awaited = this.#awaited.filter((place) => !this.#reach(place));
        if (this.#awaited.length === 0) this.#stopWaiting?.();
      });
    };
    const giveUp = () => this.forgetSaved();

    const watching = new AbortController();
    const options = { capture: true, passive: true, signal: watching.signal };
    for (const act of USER_ACTS) this.#host.addEventListener(act, giveUp, options);
    this.#host.addEventListener('load', trySoon, options);
    document.fonts?.addEventListener('loadingdone', trySoon, options);
    const drawing = new MutationObserver(trySoon);
    drawing.observe(this.#host, { childList: true, subtree: true });
    const timer = setTimeout(giveUp, PATIENCE_MS);
    trySoon();

    this.#stopWaiting = () => {
      watching.abort();
      drawing.disconnect();
      clearTimeout(timer);
      cancelAnimationFrame(frame);
      this.#stopWaiting = undefined;
    };
  }

  forgetSaved(): void {
    this.#awaited = [];
    this.#stopWaiting?.();
  }

  /** The tab is about to be hidden or moved. */
  rest(): void {
    this.#note();
    this.#isOnView = false;
    this.#stopWaiting?.();
  }

  /** True when the place needs no further try. */
  #reach({ path, top, left }: ScrollPlace): boolean {
    const step = (parent: Element | undefined, index: number) => parent?.children[index];
    const element = path.reduce(step, this.#host);
    if (!element) return false;
    // The screen has found a place by itself.
    if (element.scrollTop !== 0 || element.scrollLeft !== 0) return true;

    const fits = element.scrollHeight >= top + element.clientHeight - 1;
    // Text is measured anew when its font arrives, and the position would drift.
    if (!fits || document.fonts?.status === 'loading') return false;
    element.scrollTo({ top, left, behavior: 'instant' });
    this.#offsets.set(element, { top, left });
    return true;
  }

  #pathTo(element: Element): number[] {
    const parent = element.parentElement;
    if (element === this.#host || !parent) return [];
    return [...this.#pathTo(parent), [...parent.children].indexOf(element)];
  }
}
