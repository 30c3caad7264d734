import type { WordHighlight } from '@contract/navigation';
import type { VerseRef } from '@core/bible/references/scriptureRef';
import type { HebrewRef } from '@core/bible/versification';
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
