import { useEffect } from 'react';
import { useTabVisible } from '@/kit/tabVisible';

/** Who only leafs through a book loads nothing for it. */
const DELAY_MS = 2000;

/** The first menu in a book is to open at once, and with its count. */
export function usePrefetch(book: string): void {
  const isVisible = useTabVisible();
  useEffect(() => {
    if (!isVisible) return;
    const timer = setTimeout(async () => {
      const { libraryVerseIndex } = await import('@/shared/library/libraryVerseIndex');
      await Promise.all([import('./VerseMenu'), libraryVerseIndex.prefetchBook(book)]);
    }, DELAY_MS);
    return () => clearTimeout(timer);
  }, [book, isVisible]);
}
