import type { PresentationPassage } from '@contract/passage';
import { plainVerseText } from '@core/bible/verseMarkup';
import { useEffect, useMemo } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { useSettled } from '@/kit/useSettled';
import type { VerseText } from '@/scripture/bibleService';
import { refHeading } from '@/scripture/verseRef';
import { isMainWindow } from '@/store/platform';
import { afterPaint } from '@/utils/afterPaint';
import { passagesToPresent } from '../search/passages';
import type { SearchPanel } from '../search/useBibleSearch';
import type { Reference } from './reference';

/** The page's Bible screens share one presentation window. */
let presented = '';

/**
 * Tells the host what is being read, for the presentation window: the chapter, or the passages that were
 * looked up and stand in its place. What the preacher reads in a further window is no matter of the class.
 */
export function usePresentation(
  { book, chapter, verse }: Reference,
  translation: string,
  shown: readonly VerseText[],
  panel: SearchPanel | undefined,
): void {
  const isVisible = useTabVisible();
  const reference = refHeading({ book, chapter });
  const lookedUp = useSettled(
    useMemo(() => panel && passagesToPresent(panel.query, translation), [panel, translation]),
  );

  useEffect(() => {
    if (!isMainWindow() || !isVisible || shown.length === 0) return;
    return afterPaint(() => {
      // While the preacher searches for words, the class goes on with what it has.
      const passage = panel ? lookedUp : chapterToPresent();
      if (!passage) return;
      const id = `${passage.reference}:${passage.verse} ${passage.translation}`;
      if (presented === id) return;
      presented = id;
      globalThis.quillmeridianHost?.send('passage-changed', passage);
    });

    function chapterToPresent(): PresentationPassage {
      const verses = shown.map(({ num, text }) => ({
        num,
        text: plainVerseText(text),
      }));
      return { reference, translation, verses, ...(verse && { verse }) };
    }
  }, [isVisible, reference, verse, translation, shown, panel, lookedUp]);
}
