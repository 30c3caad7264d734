import { plainVerseText, suppliedInBraces } from '@core/bible/verseMarkup';
import { useEffect } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import type { VerseText } from '@/scripture/bibleService';
import { refHeading } from '@/scripture/verseRef';
import { afterPaint } from '@/utils/afterPaint';
import type { Reference } from './reference';

/** The page's Bible screens share one presentation window. */
let presented = '';

/** Tells the host which passage is being read, for the presentation window. */
export function usePresentation(
  { book, chapter, verse }: Reference,
  translation: string,
  shown: readonly VerseText[],
): void {
  const isVisible = useTabVisible();
  const reference = refHeading({ book, chapter });

  useEffect(() => {
    if (!isVisible || shown.length === 0) return;
    return afterPaint(() => {
      const passage = `${reference}:${verse} ${translation}`;
      if (presented === passage) return;
      presented = passage;
      const verses = shown.map(({ num, text }) => ({
        num,
        text: plainVerseText(suppliedInBraces(text)),
      }));
      globalThis.quillmeridianHost?.send('passage-changed', {
        reference,
        translation,
        verses,
        ...(verse && { verse }),
      });
    });
  }, [isVisible, reference, verse, translation, shown]);
}
