import { on } from '@contract/events';
import { type ChapterRef, isSameChapter } from '@core/bible/chapters';
import { useEffect, useState } from 'react';

export interface ChapterLoad<Chapter extends ChapterRef> {
  status: 'loading' | 'ready' | 'missing';
  /** The last chapter that could be had, under its own name: it stands until the next is there. */
  shown?: Chapter;
}

/**
 * `load` is always the same function, and gives null for a chapter that cannot be had, or says why in
 * its `error`. Such a chapter is asked for again when the content has changed.
 */
export function useChapterLoad<Chapter extends ChapterRef & { error?: string }>(
  { book, chapter }: ChapterRef,
  load: (place: ChapterRef) => Promise<Chapter | null>,
): ChapterLoad<Chapter> {
  const [shown, setShown] = useState<Chapter>();
  const [missing, setMissing] = useState<ChapterRef>();

  useEffect(() => {
    let isNewest = true;
    let hasFailed = false;
    const start = () =>
      load({ book, chapter }).then((loaded) => {
        if (!isNewest) return;
        hasFailed = !loaded || loaded.error !== undefined;
        setMissing(loaded ? undefined : { book, chapter });
        if (loaded) setShown(loaded);
      });
    start();
    const stop = on('qm-content-changed', () => void (hasFailed && start()));
    return () => {
      isNewest = false;
      stop();
    };
  }, [book, chapter, load]);

  if (shown && isSameChapter(shown, { book, chapter })) return { status: 'ready', shown };
  const isMissing = missing && isSameChapter(missing, { book, chapter });
  return { status: isMissing ? 'missing' : 'loading', shown };
}
