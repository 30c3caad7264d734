import type { ChapterRef } from '@core/bible/chapters';
import { useMemo, useState } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import {
  type ChapterDebates,
  DEBATE_VERSES,
  getDebateRefsForChapter,
  loadDebateVerseBook,
} from '@/shared/debates/ofVerse/debateVerseIndex';

export interface Debates {
  /** By verse. They are there whether the layer is on or not. */
  ofChapter: ChapterDebates;
  /** By the number of the verse, which of its debates is open. Other chapters share the numbers. */
  open: Readonly<Record<number, number>>;
  setOpen(verse: number, debate?: number): void;
}

const NONE: ChapterDebates = {};

export function useDebates({ book, chapter }: ChapterRef): Debates {
  const isMissing = Boolean(useContentStatus()(DEBATE_VERSES));
  const index = useSettled(
    useMemo(() => (isMissing ? undefined : loadDebateVerseBook(book)), [isMissing, book]),
  );
  const ofChapter = useMemo(
    () => (index ? getDebateRefsForChapter(index, { book, chapter }) : NONE),
    [index, book, chapter],
  );
  const [open, setAllOpen] = useState<Record<number, number>>({});

  function setOpen(verse: number, debate?: number): void {
    const { [verse]: _, ...others } = open;
    setAllOpen(debate === undefined ? others : { ...others, [verse]: debate });
  }

  return { ofChapter, open, setOpen };
}
