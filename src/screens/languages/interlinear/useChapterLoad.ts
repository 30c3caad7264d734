import { type ChapterRef, isSameChapter } from '@core/bible/chapters';
import { useEffect, useState } from 'react';

export interface ChapterLoad<Chapter extends ChapterRef> {
  status: 'loading' | 'ready' | 'missing';
  /** The last chapter that could be had, under its own name: it stands until the next is there. */
  shown?: Chapter;
}

/** `load` is always the same function, and gives null for a chapter that cannot be had. */
export function useChapterLoad<Chapter extends ChapterRef>(
  { book, chapter }: ChapterRef,
  load: (place: ChapterRef) => Promise<Chapter | null>,
): ChapterLoad<Chapter> {
  const [shown, setShown] = useState<Chapter>();
  const [missing, setMissing] = useState<ChapterRef>();

  useEffect(() => {
    let isNewest = true;
    load({ book, chapter }).then((loaded) => {
      if (!isNewest) return;
      setMissing(loaded ? undefined : { book, chapter });
      if (loaded) setShown(loaded);
    });
    return () => {
      isNewest = false;
    };
  }, [book, chapter, load]);

  if (shown && isSameChapter(shown, { book, chapter })) return { status: 'ready', shown };
  const isMissing = missing && isSameChapter(missing, { book, chapter });
  return { status: isMissing ? 'missing' : 'loading', shown };
}
