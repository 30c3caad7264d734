import type { SentenceBreakdown } from '@contract/breakdown';
import type { GreekChapter } from '@contract/interlinear';
import { type ChapterRef, isSameChapter } from '@core/bible/chapters';
import { useEffect, useState } from 'react';
import { loadContentFile } from '@/scripture/contentFile';
import { loadGreekChapter } from '@/scripture/originalChapters';
import { alignBreakdownGlosses } from '@/shared/words/glosses';
import { isPhoneApp } from '@/store/platform';

export interface ShownChapter extends ChapterRef {
  verses: GreekChapter;
  /** For each verse, the glosses that fit the place of its words. */
  glosses: ReturnType<typeof alignBreakdownGlosses>;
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
    // Together, or the glosses would change under the reader's eyes.
    const loading = [loadGreekChapter(book, chapter), loadBreakdown(book, chapter)] as const;
    Promise.all(loading).then(([verses, breakdown]) => {
      if (!isNewest) return;
      setMissing(verses?.length ? undefined : { book, chapter });
      if (!verses?.length) return;
      setShown({ book, chapter, verses, glosses: alignBreakdownGlosses(verses, breakdown) });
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

/** Null where there is none: each word then has its own gloss. */
async function loadBreakdown(book: string, chapter: number): Promise<SentenceBreakdown | null> {
  if (isPhoneApp()) return null;
  const name = book.toLowerCase().replace(/\s/g, '');
  return loadContentFile<SentenceBreakdown>(`/data/breakdown/${name}-${chapter}.json`).catch(
    () => null,
  );
}
