/** A scroll position. `path` leads from the tab's container to the element, by child indexes. */
export interface SavedScroll {
  path: number[];
  top: number;
  left: number;
}

const USER_INPUT_EVENTS = ['wheel', 'pointerdown', 'keydown'];

export function pathTo(container: Element, element: Element): number[] {
  const parent = element.parentElement;
  if (element === container || !parent) return [];
  return [...pathTo(container, parent), [...parent.children].indexOf(element)];
}

/**
 * The positions from before the restart, put back as their elements appear in the container. That may
 * take as long as it takes: only the user's first touch ends it.
 */
export function restoreWhenDrawn(container: Element, saved: SavedScroll[]) {
  let pending = saved;
  let stop: (() => void) | undefined;

  function pause(): void {
    stop?.();
    stop = undefined;
  }

  function forget(): void {
    pending = [];
    pause();
  }

  function resume(): void {
    if (pending.length === 0 || stop) return;
    let frame = 0;
    const trySoon = () => {
      cancelAnimationFrame(frame);
      frame = requestAnimationFrame(() => {
        pending = pending.filter((position) => !tryRestore(container, position));
        if (pending.length === 0) pause();
      });
    };

    const watching = new AbortController();
    const options = { capture: true, passive: true, signal: watching.signal };
    for (const act of USER_INPUT_EVENTS) container.addEventListener(act, forget, options);
    container.addEventListener('load', trySoon, options);
    document.fonts?.addEventListener('loadingdone', trySoon, options);
    const drawing = new MutationObserver(trySoon);
    drawing.observe(container, { childList: true, subtree: true });
    trySoon();

    stop = () => {
      watching.abort();
      drawing.disconnect();
      cancelAnimationFrame(frame);
    };
  }

  return { positions: () => pending, resume, pause, forget };
}

/** True when the position needs no further try. */
function tryRestore(container: Element, { path, top, left }: SavedScroll): boolean {
  const element = path.reduce<Element | undefined>((parent, i) => parent?.children[i], container);
  if (!element) return false;
  // The screen has found a position by itself.
  if (element.scrollTop !== 0 || element.scrollLeft !== 0) return true;

  const fits = element.scrollHeight >= top + element.clientHeight - 1;
  // Text is measured anew when its font arrives, and the position would drift.
  if (!fits || document.fonts?.status === 'loading') return false;
  element.scrollTo({ top, left, behavior: 'instant' });
  return true;
}
