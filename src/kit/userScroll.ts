import { useEffect, useEffectEvent } from 'react';

const USER_MS = 1200;
const INPUTS = ['wheel', 'touchstart', 'touchmove', 'keydown'];
const WATCHING = { capture: true, passive: true };

type Target = Element | (() => Element | null | undefined);

/**
 * Tells whether it is the user who scrolls the element: the pointer is held in it, or it had input
 * a moment ago. Each yes extends that moment, so that a long glide stays the user's to its end.
 */
export function watchUserScroll(target: Target, ms = USER_MS): { isUser(): boolean; stop(): void } {
  const watching = new AbortController();
  let until = 0;
  let isHeld = false;
  const extend = () => {
    until = performance.now() + ms;
  };
  const isInside = ({ target: hit }: Event) => {
    const element = typeof target === 'function' ? target() : target;
    return hit instanceof Node && !!element?.contains(hit);
  };
  const listen = (type: string, listener: (event: Event) => void) =>
    window.addEventListener(type, listener, { ...WATCHING, signal: watching.signal });

  for (const input of INPUTS) listen(input, (event) => isInside(event) && extend());
  listen('pointerdown', (event) => {
    if (!isInside(event)) return;
    isHeld = true;
    extend();
  });
  // A finger that begins to scroll ends in a cancel.
  for (const end of ['pointerup', 'pointercancel'])
    listen(end, () => {
      if (isHeld) extend();
      isHeld = false;
    });

  return {
    isUser() {
      const isUser = isHeld || performance.now() < until;
      if (isUser) extend();
      return isUser;
    },
    stop: () => watching.abort(),
  };
}

/** Where the page itself has last scrolled an element to. */
const scrolledTo = new WeakMap<Element, number>();

/** Scrolls for the user, and not as the user: `useUserScroll` takes no notice. */
export function scrollQuietly(element: Element, distance: number): void {
  element.scrollTop += distance;
  scrolledTo.set(element, element.scrollTop);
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
    const user = watchUserScroll(scroller);
    let frame = 0;
    function onEvent() {
      if (frame || !scroller || scrolledTo.get(scroller) === scroller.scrollTop) return;
      if (!user.isUser()) return;
      frame = requestAnimationFrame(() => {
        frame = 0;
        report(scroller);
      });
    }
    scroller.addEventListener('scroll', onEvent, { passive: true });
    return () => {
      scroller.removeEventListener('scroll', onEvent);
      cancelAnimationFrame(frame);
      user.stop();
    };
  }, [isOn]);
}

/** The nearest element around this one that scrolls up and down, or the element itself. */
export function scrollerOf(element: Element | null): Element | undefined {
  for (let box = element; box && box !== document.body; box = box.parentElement)
    if (/auto|scroll/.test(getComputedStyle(box).overflowY)) return box;
  return undefined;
}
