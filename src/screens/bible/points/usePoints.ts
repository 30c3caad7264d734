import type { ChapterRef } from '@core/bible/chapters';
import { useState, useSyncExternalStore } from 'react';
import { getAllVersePoints, type PointsOfVerse, subscribeVersePoints } from '@/store/versePoints';

export interface Points {
  /** The same object until a point of the verse changes. */
  of(verse: number): PointsOfVerse | undefined;
  /** Whether any verse of the chapter has points. */
  hasAny: boolean;
  /** The verse whose points are shown though their layer is off. */
  openVerse?: number;
  /** Shows the points of one verse, or hides them again. */
  toggleVerse(verse: number): void;
}

export function usePoints({ book, chapter }: ChapterRef): Points {
  const all = useSyncExternalStore(subscribeVersePoints, getAllVersePoints);
  const [open, setOpen] = useState<ChapterRef & { verse: number }>();
  const openVerse = open?.book === book && open.chapter === chapter ? open.verse : undefined;
  return {
    hasAny: Object.keys(all).some((key) => key.startsWith(`${book}:${chapter}:`)),
    of: (verse) => all[`${book}:${chapter}:${verse}`],
    openVerse,
    toggleVerse: (verse) => setOpen(verse === openVerse ? undefined : { book, chapter, verse }),
  };
}
