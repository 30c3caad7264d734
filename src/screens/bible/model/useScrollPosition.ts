/*
 * Brings the page to the verse that the position asks for, and stores the verse that the reader
 * has come to. A target is held at the top until it is reached, and only then does `verseRead`
 * take over as the source of the verse. Scrolling, a new passage and a new version start a timer;
 * a resize, a save request and unmounting write at once whatever is still waiting.
 */
import { on } from '@contract/events';
import {
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { scrollerOf } from '@/kit/userScroll';
import type { Position, ScrollTarget } from './position';
import type { Reference } from './reference';
import { holdAtTop, scrollToTop } from './scrolling';
import { createVerseRead } from './verseRead';

const DEBOUNCE_MS = 400;

/** Scrolls to where the position says, and has it stored where the reader has come to. */
export function useScrollPosition(
  root: RefObject<HTMLElement | null>,
  { reference: { book, chapter }, version, target }: Position,
  isDrawn: boolean,
  store: (place: Reference) => void,
): void {
  const isVisible = useTabVisible();
  const passage = `${book} ${chapter}`;
  const passageShown = useRef(passage);
  // The target object itself and not its verse, so that asking for the same verse again scrolls
  // again.
  const reached = useRef<ScrollTarget>(undefined);
  const [verseRead] = useState(() => createVerseRead(root));

  // Must stand before the effect for the target: effects run in order, and the jump to the top
  // would otherwise undo the scroll to the verse. A hidden tab does not note the passage, so the
  // jump is made when it is shown.
  useLayoutEffect(() => {
    if (!root.current || !isVisible || passageShown.current === passage) return;
    passageShown.current = passage;
    scrollToTop(root.current);
  }, [root, passage, isVisible]);

  const onReached = useEffectEvent(() => {
    reached.current = target;
    verseRead.onReached(passage);
  });
  useLayoutEffect(() => {
    if (!root.current || !target || !isDrawn || !isVisible || reached.current === target) return;
    // The cleanup ends the hold when the tab is hidden. As `reached` is not set by then, the hold
    // starts afresh when the tab is shown.
    return holdAtTop(root.current, target, () => onReached());
  }, [root, target, isDrawn, isVisible]);

  // A write waits for the disk, so it is made when paging and scrolling have stopped.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // An undefined timer means that nothing has changed since the last write. If verse 36 is asked
  // for but not reached, 36 is stored and not the verse that happens to be on top.
  const storeNow = useEffectEvent(() => {
    if (timer.current === undefined) return;
    clearTimeout(timer.current);
    timer.current = undefined;
    // A hidden tab has not been scrolled to its verse yet.
    const awaited = target !== reached.current ? target?.verse : undefined;
    store({ book, chapter, verse: awaited ?? verseRead.verseOf(passage) });
  });
  // Each call starts the wait again: scrolls at 0, 300 and 600 ms give one write at 1000.
  const storeSoon = useEffectEvent(() => {
    clearTimeout(timer.current);
    timer.current = setTimeout(storeNow, DEBOUNCE_MS);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what is stored.
  useEffect(() => storeSoon(), [passage, version]);

  const onScrollEnd = useEffectEvent(() => verseRead.onScrollEnd(passage));
  useEffect(() => {
    const watching = new AbortController();
    const scroller = root.current && scrollerOf(root.current);
    const onScroll = () => {
      verseRead.onScroll();
      storeSoon();
    };
    let settling: ReturnType<typeof setTimeout> | undefined;
    const resizes = new ResizeObserver(() => {
      clearTimeout(settling);
      settling = setTimeout(() => {
        // What is pending is stored first, while `verseRead` still knows the old size; `onResized`
        // then takes the new one and may scroll.
        storeNow();
        verseRead.onResized();
      }, DEBOUNCE_MS);
    });
    if (scroller) resizes.observe(scroller);
    // The controller serves as the options, since it has a `signal`; one `abort` removes both
    // listeners.
    scroller?.addEventListener('scroll', onScroll, watching);
    scroller?.addEventListener('scrollend', () => onScrollEnd(), watching);
    const unsubscribe = on('qm-save-request', () => storeNow());
    return () => {
      watching.abort();
      clearTimeout(settling);
      resizes.disconnect();
      unsubscribe();
      // Comes last, so that a place still waiting for its timer is not lost when the screen
      // closes.
      storeNow();
    };
  }, [root, verseRead]);
}
