import type { RefObject } from 'react';
import { isUserScrolling, scrollerOf } from '@/kit/userScroll';
import { bringIntoView, isAligned, topVerse } from './scrolling';

/**
 * Knows which verse of a passage is being read. Only scrolling changes it, and not a text that is set
 * anew, which moves by itself, or a higher pane, which may show more.
 */
export function createVerseRead(root: RefObject<HTMLElement | null>) {
  let read: { passage: string; verse: number; size: string; isAligned: boolean } | undefined;
  let hasScrolled = false;

  const scroller = () => root.current && scrollerOf(root.current);
  const size = () => `${scroller()?.clientWidth} × ${scroller()?.clientHeight}`;
  const isSameSize = () => read?.size === size();
  function isScrolled(): boolean {
    const moved = scroller();
    return !!moved && (isSameSize() || isUserScrolling(moved));
  }

  function look(passage: string): void {
    const verse = root.current && topVerse(root.current);
    if (root.current && verse)
      read = { passage, verse, size: size(), isAligned: isAligned(root.current) };
  }

  /** In a size that is still new, another pane may have led the text to another verse. */
  const isLedOn = () =>
    !!root.current && isAligned(root.current) && topVerse(root.current) !== read?.verse;

  return {
    onScroll(): void {
      if (isScrolled()) hasScrolled = true;
    },
    onScrollEnd(passage: string): void {
      if (hasScrolled && isScrolled()) look(passage);
    },
    onReached(passage: string): void {
      hasScrolled = true;
      look(passage);
    },
    /** The verse stays the same in the new size, until somebody scrolls. */
    onResized(): void {
      if (!read) return;
      if (isLedOn()) look(read.passage);
      read.size = size();
      // In a narrower pane more may stand over the text.
      if (read.isAligned && root.current) bringIntoView(root.current, read.verse);
    },
    verseOf(passage: string): number | null {
      // Once more, for the header may have slid away since the end of the scrolling.
      if (read?.passage !== passage || isLedOn() || (hasScrolled && isSameSize())) look(passage);
      if (read?.passage !== passage) return null;
      hasScrolled = false;
      return read.verse;
    },
  };
}
