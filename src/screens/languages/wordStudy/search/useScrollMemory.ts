/*
 * Brings a scrolled view back to a stored offset and afterwards reports where it comes to rest.
 * One ref joins the two effects: while it holds an offset still to be restored, nothing is
 * reported, so positions on the way cannot replace the stored one.
 */
import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { restoreScroll } from '../tab/restoreScroll';

const REST_MS = 250;

/** Scrolls the view to where it was left once it is ready, and reports where scrolling rests. */
export function useScrollMemory(
  view: RefObject<HTMLElement | null>,
  stored: number | undefined,
  isReady: boolean,
  onScroll: (offset: number) => void,
): void {
  const wanted = useRef(stored);
  const report = useEffectEvent((offset: number) => {
    if (!wanted.current) onScroll(Math.round(offset));
  });

  useEffect(() => {
    const element = view.current;
    // An offset of 0 or none needs no restoring, and reports are then open from the start.
    if (!isReady || !element || !wanted.current) return;
    return restoreScroll(
      element,
      () => element,
      wanted.current,
      () => {
        wanted.current = undefined;
      },
    );
  }, [view, isReady]);

  useEffect(() => {
    const element = view.current;
    if (!element) return;
    let timer: ReturnType<typeof setTimeout>;
    const rest = () => {
      clearTimeout(timer);
      // Each scroll event starts the 250 ms again. A view without height is hidden, and its offset
      // is not reported.
      timer = setTimeout(() => element.clientHeight > 0 && report(element.scrollTop), REST_MS);
    };
    element.addEventListener('scroll', rest, { passive: true });
    return () => {
      clearTimeout(timer);
      element.removeEventListener('scroll', rest);
    };
  }, [view]);
}
