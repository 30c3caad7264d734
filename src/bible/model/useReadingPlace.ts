/*
 * Ties the reader's scroll position to the passage on display, in both directions. Two layout
 * effects scroll before the browser paints: to the top for a new passage, then to a target verse
 * if there is one. Two later effects store the passage, and the top verse once scrolling has
 * rested.
 */
import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react';
import { useTabVisible } from '../../kit/tabVisible';
import { afterPaint } from '../../utils/afterPaint';
import type { Position, ScrollTarget } from './position';
import { holdAtTop, scrollerOf, scrollToTop, topVerse } from './scrolling';
import { storePassage, storeTopVerse } from './settings';

const REST_MS = 400;

/** Scrolls to where the position says, and stores where the reader has come to. */
export function useReadingPlace(
  root: RefObject<HTMLElement | null>,
  { place: { book, chapter }, version, target }: Position,
  isDrawn: boolean,
): void {
  const isVisible = useTabVisible();
  const reached = useRef<ScrollTarget>(undefined);
  // Starts with the first passage, so mounting alone does not scroll to the top.
  const passageShown = useRef(`${book} ${chapter}`);

  useLayoutEffect(() => {
    // A hidden tab returns before the ref is updated, so the scroll is made up for when the tab is
    // shown.
    if (!root.current || !isVisible || passageShown.current === `${book} ${chapter}`) return;
    passageShown.current = `${book} ${chapter}`;
    scrollToTop(root.current);
  }, [root, book, chapter, isVisible]);

  useLayoutEffect(() => {
    // Targets are compared by identity: a new object for the same verse scrolls again, while a tab
    // that is shown again does not repeat the old one.
    if (!root.current || !target || !isDrawn || !isVisible || reached.current === target) return;
    reached.current = target;
    return holdAtTop(root.current, target.verse, target.flash);
  }, [root, target, isDrawn, isVisible]);

  useEffect(
    () => afterPaint(() => storePassage({ book, chapter }, version)),
    [book, chapter, version],
  );

  useEffect(() => {
    const screen = root.current;
    const scroller = screen && scrollerOf(screen);
    if (!scroller) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const store = () => {
      const verse = topVerse(screen);
      if (verse) storeTopVerse({ book, chapter }, verse);
    };
    const storeAtRest = () => {
      clearTimeout(timer);
      timer = setTimeout(store, REST_MS);
    };
    scroller.addEventListener('scroll', storeAtRest, { passive: true });
    return () => {
      // Without this, a timer from the old chapter could store a verse read from the new one under
      // the old chapter's name.
      clearTimeout(timer);
      scroller.removeEventListener('scroll', storeAtRest);
    };
  }, [root, book, chapter]);
}
