/** Where an element stood, and the way to it from its tab's host: its place among its siblings. */
export interface ScrollPlace {
  path: number[];
  top: number;
  left: number;
}

/** How long a screen may take to draw what it showed before the restart. */
const TIMEOUT_MS = 10_000;
const USER_ACTS = ['wheel', 'pointerdown', 'keydown'];

export function pathTo(host: Element, element: Element): number[] {
  const parent = element.parentElement;
  if (element === host || !parent) return [];
  return [...pathTo(host, parent), [...parent.children].indexOf(element)];
}

/** The places from before the restart, put back as their elements appear in the host. */
export function awaitPlaces(host: Element, saved: ScrollPlace[]) {
  let awaited = saved;
  let stop: (() => void) | undefined;

  function pause(): void {
    stop?.();
    stop = undefined;
  }

  function forget(): void {
    awaited = [];
    pause();
  }

  function resume(): void {
    if (awaited.length === 0 || stop) return;
    let frame = 0;
    const trySoon = () => {
      cancelAnimationFrame(frame);
      frame = requestAnimationFrame(() => {
        awaited = awaited.filter((place) => !reach(host, place));
        if (awaited.length === 0) pause();
      });
    };

    const watching = new AbortController();
    const options = { capture: true, passive: true, signal: watching.signal };
    for (const act of USER_ACTS) host.addEventListener(act, forget, options);
    host.addEventListener('load', trySoon, options);
    document.fonts?.addEventListener('loadingdone', trySoon, options);
    const drawing = new MutationObserver(trySoon);
    drawing.observe(host, { childList: true, subtree: true });
    const timer = setTimeout(forget, TIMEOUT_MS);
    trySoon();

    stop = () => {
      watching.abort();
      drawing.disconnect();
      clearTimeout(timer);
      cancelAnimationFrame(frame);
    };
  }

  return { places: () => awaited, resume, pause, forget };
}

/** True when the place needs no further try. */
function reach(host: Element, { path, top, left }: ScrollPlace): boolean {
  const element = path.reduce<Element | undefined>((parent, i) => parent?.children[i], host);
  if (!element) return false;
  // The screen has found a place by itself.
  if (element.scrollTop !== 0 || element.scrollLeft !== 0) return true;

  const fits = element.scrollHeight >= top + element.clientHeight - 1;
  // Text is measured anew when its font arrives, and the position would drift.
  if (!fits || document.fonts?.status === 'loading') return false;
  element.scrollTo({ top, left, behavior: 'instant' });
  return true;
}
