import type { RefObject } from 'react';
import { isUserScrolling, scrollerOf } from '@/kit/userScroll';
import { topVerse } from './scrolling';

/**
 * Knows which verse of a passage is being read. Only scrolling changes it, and not a text that is set
 * anew, which moves by itself, or a higher pane, which may show more.
 */
export function createVerseRead(root: RefObject<HTMLElement | null>) {
  let read: { passage: string; verse: number; size: string } | undefined;
  let hasScrolled = false;

  const scroller = () => root.current && scrollerOf(root.current);
  const size = () => `${scroller()?.clientWidth} × ${scroller()?.clientHeight}`;
  const isSameSize = () => read?.size === size();

  function look(passage: string): void {
    const verse = root.current && topVerse(root.current);
    if (verse) read = { passage, verse, size: size() };
  }

  return {
    onScroll(): void {
      const moved = scroller();
      if (moved && (isSameSize() || isUserScrolling(moved))) hasScrolled = true;
    },
    onScrollEnd(passage: string): void {
      if (hasScrolled) look(passage);
    },
    onReached(passage: string): void {
      hasScrolled = true;
      look(passage);
    },
    /** The verse stays the same in the new size, until somebody scrolls. */
    onResized(): void {
      if (read) read.size = size();
    },
    verseOf(passage: string): number | null {
      // Once more, for the header may have slid away since the end of the scrolling.
      if (read?.passage !== passage || (hasScrolled && isSameSize())) look(passage);
      if (read?.passage !== passage) return null;
      hasScrolled = false;
      return read.verse;
    },
  };
}
