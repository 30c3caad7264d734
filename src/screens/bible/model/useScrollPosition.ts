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
  const read = useRef<Reference>(undefined);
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
    });
  }, [root, target, isDrawn, isVisible]);

  /** Only scrolling changes it, and not a text that is set anew, or a higher pane, which may show more. */
  const verseRead = useEffectEvent((): number | null => {
    const { current: last } = read;
    const isSamePassage = last?.book === book && last.chapter === chapter;
    if (isSamePassage && !hasScrolled.current) return last.verse;
    const verse = root.current && topVerse(root.current);
    if (!verse) return null;
    hasScrolled.current = false;
    read.current = { book, chapter, verse };
    return verse;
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
      hasScrolled.current = true;
      storeSoon();
    };
    scroller?.addEventListener('scroll', onScroll, watching);
    scroller?.addEventListener('scrollend', verseRead, watching);
    const unsubscribe = on('qm-save-request', () => storeNow());
    return () => {
      watching.abort();
      unsubscribe();
      storeNow();
    };
  }, [root]);
}
