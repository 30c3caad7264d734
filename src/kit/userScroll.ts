import { useEffect, useEffectEvent } from 'react';

const USER_MS = 1200;
/** How long a key or a turn of the wheel goes on scrolling at most. */
const GLIDE_MS = 400;
const SCROLL_KEYS = /^(Arrow|Page|Home$|End$| $)/;

/** What the latest input that can scroll was in. */
let scrolled = new WeakSet<EventTarget>();
let until = 0;
let isHeld = false;

const extend = () => {
  until = performance.now() + USER_MS;
};
const listen = <Type extends keyof WindowEventMap>(
  type: Type,
  listener: (event: WindowEventMap[Type]) => void,
) => window.addEventListener(type, listener, { capture: true, passive: true });

for (const type of ['wheel', 'touchmove', 'keydown'] as const)
  listen(type, (event) => {
    if ('key' in event && !SCROLL_KEYS.test(event.key)) return;
    scrolled = new WeakSet(event.composedPath());
    extend();
  });
// A click scrolls nothing itself: it may have the page do so.
listen('pointerdown', (event) => {
  scrolled = new WeakSet(event.composedPath());
  isHeld = true;
  until = 0;
});
listen('pointerup', () => {
  isHeld = false;
});
// A finger that begins to scroll ends in a cancel.
listen('pointercancel', () => {
  isHeld = false;
  extend();
});

/**
 * Tells whether it is the user who scrolls the element: the pointer is held in it, or it had input
 * a moment ago. Each yes extends that moment, so that a long glide stays the user's to its end.
 */
export function isUserScrolling(element: Element): boolean {
  if (scrolledTo.get(element) === element.scrollTop) return false;
  const isUser = hasHadInput(element);
  if (isUser) extend();
  return isUser;
}

const hasHadInput = (element: Element) =>
  scrolled.has(element) && (isHeld || performance.now() < until);

/** Where the page itself has last scrolled an element to. */
const scrolledTo = new WeakMap<Element, number>();

/** Scrolls for the user, and not as the user: `useUserScroll` takes no notice. */
export function scrollQuietly(element: Element, distance: number): void {
  element.scrollTop += distance;
  noteOwnScroll(element);
}

/** Right after the page itself has scrolled the element: its event is not the user's. */
export function noteOwnScroll(element: Element): void {
  scrolledTo.set(element, element.scrollTop);
}

/**
 * Jumps to another place, or in another text. Chromium takes a scroll that still runs to its end,
 * whatever the page does meanwhile: that is undone, or it would lead away from there.
 */
export function jumpBy(element: Element, distance: number): void {
  const isRunning = hasHadInput(element);
  scrollQuietly(element, distance);
  if (!isRunning) return;
  const noInput = new WeakSet<EventTarget>();
  scrolled = noInput;
  const undo = () => {
    if (scrolled === noInput) element.scrollTop = scrolledTo.get(element) ?? 0;
  };
  element.addEventListener('scroll', undo);
  // On a busy machine its last step comes late, but before the next frame.
  const stop = () => element.removeEventListener('scroll', undo);
  setTimeout(() => requestAnimationFrame(stop), GLIDE_MS);
}

/** For another text, which is read from its beginning. */
export function scrollToStart(element: Element | null | undefined): void {
  if (element) jumpBy(element, -element.scrollTop);
}

/** Calls back while the user scrolls, once for each frame at most. */
export function useUserScroll(
  findScroller: () => Element | null | undefined,
  isOn: boolean,
  onScroll: (scroller: Element) => void,
): void {
  const find = useEffectEvent(findScroller);
  const report = useEffectEvent(onScroll);

  useEffect(() => {
    const scroller = isOn && find();
    if (!scroller) return;
    let frame = 0;
    function onEvent() {
      if (frame || !scroller || !isUserScrolling(scroller)) return;
      frame = requestAnimationFrame(() => {
        frame = 0;
        report(scroller);
      });
    }
    scroller.addEventListener('scroll', onEvent, { passive: true });
    return () => {
      scroller.removeEventListener('scroll', onEvent);
      cancelAnimationFrame(frame);
    };
  }, [isOn]);
}

/** The nearest element around this one that scrolls up and down, or the element itself. */
export function scrollerOf(element: Element | null): Element | undefined {
  for (let box = element; box && box !== document.body; box = box.parentElement)
    if (/auto|scroll/.test(getComputedStyle(box).overflowY)) return box;
  return undefined;
}

/** What scrolls, and shows another part of itself than the one with this element. */
export function scrolledAwayFrom(element: Element): Element | undefined {
  const { top, bottom } = element.getBoundingClientRect();
  for (let box: Element | null = element; box; box = box.parentElement) {
    const { position, overflowY } = getComputedStyle(box);
    const view = box.getBoundingClientRect();
    const isOutside = bottom < view.top || top > view.bottom;
    if (isOutside && /auto|scroll/.test(overflowY)) return box;
    // It stands over the window, whatever holds it.
    if (position === 'fixed') return undefined;
  }
  return undefined;
}
