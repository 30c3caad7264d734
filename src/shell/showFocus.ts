import { scrollerOf } from '@/kit/userScroll';

const GAP_PX = 6;
/** By then a header that comes back as one scrolls up is in its place, and a long text has its true height. */
const SETTLED_MS = 250;
/** What is higher shows enough of itself, or has its caret elsewhere. */
const MOST_PX = 100;

/**
 * What gets the focus with the keys comes into sight, also from under a head that stays in place while
 * its text scrolls, until the returned function is called.
 */
export function showFocus(): () => void {
  const scope = new AbortController();
  let frame = 0;
  let settling: ReturnType<typeof setTimeout> | undefined;
  const giveUp = () => {
    cancelAnimationFrame(frame);
    clearTimeout(settling);
  };
  // "Next", pressed at once, has the focus still, and stands at the end of the next chapter. Who scrolls reads on.
  for (const input of ['keydown', 'touchmove', 'wheel'])
    window.addEventListener(input, giveUp, { signal: scope.signal, capture: true, passive: true });
  document.addEventListener(
    'focusin',
    ({ target }) => {
      // Chromium scrolls to it first.
      if (!(target instanceof Element && target.matches(':focus-visible'))) return;
      const show = () => {
        if (document.activeElement !== target) return;
        scrollIntoWindow(target);
        scrollBelowHead(target);
      };
      frame = requestAnimationFrame(show);
      settling = setTimeout(show, SETTLED_MS);
    },
    { signal: scope.signal },
  );
  return () => scope.abort();
}

/** Chromium scrolls a list to it, and may leave that part of the list below the window. */
function scrollIntoWindow(focused: Element): void {
  const { top, bottom } = focused.getBoundingClientRect();
  const middle = (top + bottom) / 2;
  if (middle < 0 || middle > innerHeight) focused.scrollIntoView({ block: 'nearest' });
}

function scrollBelowHead(focused: Element): void {
  const scroller = scrollerOf(focused.parentElement);
  const { left, top, width, height } = focused.getBoundingClientRect();
  const covering = document.elementFromPoint(left + width / 2, top + 1);
  const head = covering && !focused.contains(covering) && stickyAround(covering);
  if (!scroller || !head || head.contains(focused) || !scroller.contains(head)) return;
  if (height < MOST_PX) scroller.scrollTop -= head.getBoundingClientRect().bottom + GAP_PX - top;
}

function stickyAround(element: Element): Element | undefined {
  for (let it: Element | null = element; it; it = it.parentElement)
    if (getComputedStyle(it).position === 'sticky') return it;
  return undefined;
}
