import type { VerseItem } from '@contract/studySheet';
import { oneLine } from '@core/text/oneLine';
import type { VerseRef } from '../verseRef';
import { popupLabel } from './popupState';
import type { PopupVerseText } from './verseText';

/** Sheets hold numbers, whatever the reference came with, and the passage on one line. */
export function verseSheetItem(ref: VerseRef, passage: PopupVerseText): VerseItem {
  const numbered = passage.verses.map(({ verse, text }) => `${verse} ${text}`).join(' ');
  return {
    kind: 'verse',
    ref: popupLabel(ref),
    book: ref.book,
    chapter: Number(ref.chapter),
    verse: Number(ref.verse) || null,
    rangeEnd: Number(ref.rangeEnd) || null,
    commaVerse: Number(ref.commaVerse) || null,
    translation: passage.translation,
    text: oneLine(numbered || passage.text || ''),
  };
}
