import type { GreekChapter } from '@contract/interlinear';
import { type ChapterRef, isSameChapter } from '@core/bible/chapters';
import { useEffect, useState } from 'react';
import { loadGreekChapter } from '@/scripture/originalChapters';

export interface ShownChapter extends ChapterRef {
  verses: GreekChapter;
}

export interface ChapterLoad {
  status: 'loading' | 'ready' | 'missing';
  /** The last chapter that could be had, under its own name. */
  shown?: ShownChapter;
}

export function useGreekChapter({ book, chapter }: ChapterRef): ChapterLoad {
  const [shown, setShown] = useState<ShownChapter>();
  const [missing, setMissing] = useState<ChapterRef>();

  useEffect(() => {
    let isNewest = true;
    loadGreekChapter(book, chapter).then((verses) => {
      if (!isNewest) return;
      setMissing(verses?.length ? undefined : { book, chapter });
      if (verses?.length) setShown({ book, chapter, verses });
    });
    return () => {
      isNewest = false;
    };
  }, [book, chapter]);

  const isShown = shown && isSameChapter(shown, { book, chapter });
  if (isShown) return { status: 'ready', shown };
  const isMissing = missing && isSameChapter(missing, { book, chapter });
  return { status: isMissing ? 'missing' : 'loading', shown };
}
