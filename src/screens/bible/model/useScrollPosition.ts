import { on } from '@contract/events';
import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { scrollerOf } from '@/kit/userScroll';
import type { Position, ScrollTarget } from './position';
import { holdAtTop, scrollToTop, topVerse } from './scrolling';
import { storePosition } from './settings';

const DEBOUNCE_MS = 400;

/** Scrolls to where the position says, and stores where the reader has come to. */
export function useScrollPosition(
  root: RefObject<HTMLElement | null>,
  { reference: { book, chapter }, version, target }: Position,
  isDrawn: boolean,
): void {
  const isVisible = useTabVisible();
  const reached = useRef<ScrollTarget>(undefined);
  const passageShown = useRef(`${book} ${chapter}`);

  useLayoutEffect(() => {
    if (!root.current || !isVisible || passageShown.current === `${book} ${chapter}`) return;
    passageShown.current = `${book} ${chapter}`;
    scrollToTop(root.current);
  }, [root, book, chapter, isVisible]);

  useLayoutEffect(() => {
    if (!root.current || !target || !isDrawn || !isVisible || reached.current === target) return;
    return holdAtTop(root.current, target, () => {
      reached.current = target;
    });
  }, [root, target, isDrawn, isVisible]);

  // A write waits for the disk, so it is made when paging and scrolling have stopped.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const storedAtWidth = useRef(0);
  const storeNow = useEffectEvent(() => {
    if (timer.current === undefined) return;
    clearTimeout(timer.current);
    timer.current = undefined;
    // A hidden tab has not been scrolled to its verse yet.
    const awaited = target !== reached.current ? target?.verse : undefined;
    const verse = awaited ?? (root.current && topVerse(root.current));
    storePosition({ book, chapter, verse }, version);
    storedAtWidth.current = root.current?.clientWidth ?? 0;
  });
  const storeSoon = useEffectEvent(() => {
    clearTimeout(timer.current);
    timer.current = setTimeout(storeNow, DEBOUNCE_MS);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what is stored.
  useEffect(() => storeSoon(), [book, chapter, version]);

  // After a change of width the workspace scrolls the text back without a scroll event. A verse
  // that is read before it has done so is the wrong one, and is stored again.
  useEffect(() => {
    const element = root.current;
    if (!element) return;
    let width = element.clientWidth;
    const resizes = new ResizeObserver(() => {
      if (!element.clientWidth || element.clientWidth === width) return;
      width = element.clientWidth;
      if (timer.current !== undefined || storedAtWidth.current === width) storeSoon();
    });
    resizes.observe(element);
    return () => resizes.disconnect();
  }, [root]);

  useEffect(() => {
    const watching = new AbortController();
    if (root.current) scrollerOf(root.current)?.addEventListener('scroll', storeSoon, watching);
    const unsubscribe = on('qm-save-request', () => storeNow());
    return () => {
      watching.abort();
      unsubscribe();
      storeNow();
    };
  }, [root]);
}
