import { bookCode, findBook } from '@core/bible/books';
import { type ChapterRef, stepChapter } from '@core/bible/chapters';
import { useEffect } from 'react';
import { preloadBuiltInBook } from '@/data/bibleFiles';
import { useTabVisible } from '@/kit/tabVisible';
import { ensureRemoteBook, isRemoteVersion } from '@/scripture/remoteBooks';

/** At either end of a book, reads the one beyond it: the page is then turned at once there too. */
export function useNextBook({ book, chapter }: ChapterRef, version: string): void {
  const isVisible = useTabVisible();
  useEffect(() => {
    if (!isVisible) return;
    for (const delta of [-1, 1] as const) {
      const next = findBook(stepChapter({ book, chapter }, delta)?.book ?? book);
      if (!next || next.name === book) continue;
      if (isRemoteVersion(version)) ensureRemoteBook(next.name, version);
      else preloadBuiltInBook(version, bookCode(next));
    }
  }, [book, chapter, version, isVisible]);
}
