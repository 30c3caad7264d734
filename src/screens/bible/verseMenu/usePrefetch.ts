import type { ChapterRef } from '@core/bible/chapters';
import { useEffect } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { refLabel } from '@/scripture/verseRef';

/** Who only leafs through the chapters loads nothing for them. */
const DELAY_MS = 2000;

/** The first menu in a chapter is to open at once, and with its count. */
export function usePrefetch({ book, chapter }: ChapterRef): void {
  const isVisible = useTabVisible();
  useEffect(() => {
    if (!isVisible) return;
    const timer = setTimeout(async () => {
      const { booksForVerse } = await import('@/shared/library/libraryVerseIndex');
      // All verses of a chapter come with the first. A whole book would hold up the page.
      const citations = booksForVerse(refLabel({ book, chapter, verse: 1 }));
      await Promise.all([import('./VerseMenu'), citations]);
    }, DELAY_MS);
    return () => clearTimeout(timer);
  }, [book, chapter, isVisible]);
}
