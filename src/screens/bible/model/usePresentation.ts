import type { ChapterRef } from '@core/bible/chapters';
import { plainVerseText, suppliedInBraces } from '@core/bible/verseMarkup';
import { useEffect } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import type { VerseText } from '@/scripture/bibleService';
import { afterPaint } from '@/utils/afterPaint';

/** The page's Bible screens share one presentation window. */
let presented = '';

/** Tells the host which passage is being read, for the presentation window. */
export function usePresentation(
  { book, chapter }: ChapterRef,
  translation: string,
  shown: readonly VerseText[],
): void {
  const isVisible = useTabVisible();
  const reference = `${book} ${chapter}`;

  useEffect(() => {
    if (!isVisible || shown.length === 0) return;
    return afterPaint(() => {
      if (presented === `${reference} ${translation}`) return;
      presented = `${reference} ${translation}`;
      const verses = shown.map(({ num, text }) => ({
        num,
        text: plainVerseText(suppliedInBraces(text)),
      }));
      globalThis.quillmeridianHost?.send('passage-changed', { reference, translation, verses });
    });
  }, [isVisible, reference, translation, shown]);
}
