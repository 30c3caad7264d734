import { type RefObject, useLayoutEffect, useRef } from 'react';
import { focusPassage } from '@/kit/focusPassage';
import { useTabVisible } from '@/kit/tabVisible';
import { keepOneTabStop, wordsIn } from '@/shared/words/wordElements';
import { nearestVerse, scrollToElement } from './verseElements';

/** A verse to scroll to, and its distance from the top of the pane. Each new object scrolls again. */
export interface ScrollTarget {
  verse: number;
  top?: number;
}

/** More than any heading over the first verse takes. */
const FIRST_VERSE_PX = 200;

/** Scrolls to each new target once its verse is there. */
export function useScrollTarget(
  pane: RefObject<HTMLElement | null>,
  idPrefix: string,
  target: ScrollTarget | undefined,
  isReady: boolean,
): void {
  const isVisible = useTabVisible();
  const reached = useRef<ScrollTarget>(undefined);
  useLayoutEffect(() => {
    if (!target || !isReady || !isVisible || reached.current === target) return;
    // What stands over the first verse belongs to it.
    const top = target.top ?? (target.verse === 1 ? FIRST_VERSE_PX : 0);
    const verse = nearestVerse(pane.current, idPrefix, target.verse);
    if (!pane.current || !verse) return;
    scrollToElement(pane.current, verse, top);
    // Tab comes to this verse, and not back to the first one.
    keepOneTabStop(pane.current, wordsIn(verse)[0]);
    focusPassage(verse, true);
    reached.current = target;
  });
}
