import { on } from '@contract/events';
import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { isUserScrolling, scrollerOf } from '@/kit/userScroll';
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
  const read = useRef<Reference & { size: string }>(undefined);
  const hasScrolled = useRef(false);

  useLayoutEffect(() => {
    if (!root.current || !isVisible || passageShown.current === `${book} ${chapter}`) return;
    passageShown.current = `${book} ${chapter}`;
    scrollToTop(root.current);
  }, [root, book, chapter, isVisible]);

  useLayoutEffect(() => {
    if (!root.current || !target || !isDrawn || !isVisible || reached.current === target) return;
    return holdAtTop(root.current, target, () => {
      reached.current = target;
      hasScrolled.current = true;
      look();
    });
  }, [root, target, isDrawn, isVisible]);

  const look = useEffectEvent(() => {
    const verse = root.current && topVerse(root.current);
    if (verse) read.current = { book, chapter, verse, size: sizeAround(root.current) };
  });

  /** The verse that was read stays the same in the new size, until somebody scrolls. */
  const keepVerse = useEffectEvent(() => {
    if (read.current) read.current.size = sizeAround(root.current);
  });
  const isSameSize = useEffectEvent(() => read.current?.size === sizeAround(root.current));

  /** Only scrolling changes it, and not a text that is set anew, or a higher pane, which may show more. */
  const verseRead = useEffectEvent((): number | null => {
    const isOfPassage = () => read.current?.book === book && read.current.chapter === chapter;
    // Once more, for the header may have slid away since the end of the scrolling.
    if (!isOfPassage() || (hasScrolled.current && isSameSize())) look();
    if (!read.current || !isOfPassage()) return null;
    hasScrolled.current = false;
    return read.current.verse;
  });

  // A write waits for the disk, so it is made when paging and scrolling have stopped.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const storeNow = useEffectEvent(() => {
    if (timer.current === undefined) return;
    clearTimeout(timer.current);
    timer.current = undefined;
    // A hidden tab has not been scrolled to its verse yet.
    const awaited = target !== reached.current ? target?.verse : undefined;
    store({ book, chapter, verse: awaited ?? verseRead() });
  });
  const storeSoon = useEffectEvent(() => {
    clearTimeout(timer.current);
    timer.current = setTimeout(storeNow, DEBOUNCE_MS);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what is stored.
  useEffect(() => storeSoon(), [book, chapter, version]);

  useEffect(() => {
    const watching = new AbortController();
    const scroller = root.current && scrollerOf(root.current);
    const onScroll = () => {
      // A text that is being set anew moves by itself.
      if (scroller && (isSameSize() || isUserScrolling(scroller))) hasScrolled.current = true;
      storeSoon();
    };
    const onScrollEnd = () => {
      if (hasScrolled.current) look();
    };
    let settling: ReturnType<typeof setTimeout> | undefined;
    const resizes = new ResizeObserver(() => {
      clearTimeout(settling);
      settling = setTimeout(() => {
        storeNow();
        keepVerse();
      }, DEBOUNCE_MS);
    });
    if (scroller) resizes.observe(scroller);
    scroller?.addEventListener('scroll', onScroll, watching);
    scroller?.addEventListener('scrollend', onScrollEnd, watching);
    const unsubscribe = on('qm-save-request', () => storeNow());
    return () => {
      watching.abort();
      clearTimeout(settling);
      resizes.disconnect();
      unsubscribe();
      storeNow();
    };
  }, [root]);
}

function sizeAround(root: HTMLElement | null): string {
  const { clientWidth, clientHeight } = (root && scrollerOf(root)) ?? {};
  return `${clientWidth} × ${clientHeight}`;
}
