import { on } from '@contract/events';
import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { scrollerOf } from '@/kit/userScroll';
import type { Position, ScrollTarget } from './position';
import type { Reference } from './reference';
import { holdAtTop, scrollToTop, topVerse } from './scrolling';

const DEBOUNCE_MS = 400;

/** Scrolls to where the position says, and has it stored where the reader has come to. */
export function useScrollPosition(
  root: RefObject<HTMLElement | null>,
  { reference: { book, chapter }, version, target }: Position,
  isDrawn: boolean,
  store: (place: Reference) => void,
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
    store({ book, chapter, verse });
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
  const resized = useRef({ width: 0, at: 0 });
  useEffect(() => {
    const element = root.current;
    if (!element) return;
    resized.current.width = element.clientWidth;
    const resizes = new ResizeObserver(() => {
      const width = element.clientWidth;
      if (!width || width === resized.current.width) return;
      resized.current = { width, at: performance.now() };
      if (timer.current !== undefined || storedAtWidth.current === width) storeSoon();
    });
    resizes.observe(element);
    return () => resizes.disconnect();
  }, [root]);

  // A window that closes so soon after it keeps the verse that was stored before.
  const storeBeforeClose = useEffectEvent(() => {
    const { width, at } = resized.current;
    const isSettled = root.current?.clientWidth === width && performance.now() - at > DEBOUNCE_MS;
    if (isSettled) storeNow();
  });

  useEffect(() => {
    const watching = new AbortController();
    if (root.current) scrollerOf(root.current)?.addEventListener('scroll', storeSoon, watching);
    const unsubscribe = on('qm-save-request', () => storeBeforeClose());
    return () => {
      watching.abort();
      unsubscribe();
      storeNow();
    };
  }, [root]);
}
