import type { WordHighlight } from '@contract/navigation';
import type { HebrewRef } from '@core/bible/versification';
import type { VerseRef } from '../verseRef';
import type { Point } from './placement';

/** What the open pop-up was asked to show, and the point of the window it hangs from. */
export interface PopupState extends VerseRef, Point {
  highlight?: WordHighlight | null;
  heb?: HebrewRef | null;
}

/** "John 3:16-8" is short for "John 3:16-18". */
export function fullRangeEnd({ verse, rangeEnd }: Pick<VerseRef, 'verse' | 'rangeEnd'>) {
  const [first, last] = [Number(verse), Number(rangeEnd)];
  const isShort = last > 0 && last < first && last < 10;
  return isShort ? String(first - (first % 10) + last) : rangeEnd;
}

/** "John 3:16, 18-20" */
export function popupLabel({ book, chapter, verse, commaVerse, rangeEnd }: VerseRef): string {
  if (!verse) return `${book} ${chapter}`;
  const comma = commaVerse ? `, ${commaVerse}` : '';
  return `${book} ${chapter}:${verse}${comma}${rangeEnd ? `-${rangeEnd}` : ''}`;
}
