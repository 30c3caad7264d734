/*
 * Turns a verse label of the corpus into a place in the English Bible and hands it, with the
 * studied word to mark, to the first way of opening that is there: the panes, then the popup, then
 * the Bible screen.
 */
import { hebrewToEnglishRef } from '@core/bible/versification';
import type { MouseEvent } from 'react';
import { openAtVerse } from '@/scripture/navigation';
import { useVersePopup } from '@/scripture/popup/useVersePopup';
import { parseVerseLabel } from '@/scripture/verseRef';
import { useStudy } from '../studyContext';

/** Opens a verse of the corpus in English, with the studied word marked. */
export function useOpenVerse() {
  const { row, hebrew, panes } = useStudy();
  const popup = useVersePopup();
  return (reference: string, event: MouseEvent) => {
    const place = parseVerseLabel(reference);
    // A label that cannot be parsed opens nothing.
    if (!place) return;
    const { book, chapter, verse } = place;
    const ref = hebrew ? hebrewToEnglishRef(book, chapter, verse) : place;
    const lang = hebrew ? 'hebrew' : 'greek';
    // A word without a number opens the verse with no highlight, even if its lemma is known.
    const highlight = row.num ? ({ strong: row.num, lemma: row.lemma, lang } as const) : null;
    if (panes) panes.open('english', ref, highlight);
    else if (popup)
      popup.showPopup(ref.book, ref.chapter, ref.verse, event, null, null, { highlight });
    else openAtVerse('bible', ref, highlight ? { highlight } : undefined);
  };
}
