/*
 * Turns a reference and its loaded passage into the plain record that a study sheet keeps. Numbers
 * that are missing, zero or unreadable become null, and a passage without separate verses falls
 * back to its whole text, or to an empty string.
 */
import type { VerseItem } from '@contract/studySheet';
import type { VerseRef } from '@core/bible/references/scriptureRef';
import { formatScriptureRef } from '@core/bible/references/scriptureRef';
import { oneLine } from '@core/text/oneLine';
import { numberShown, type PopupVerseText } from './verseText';

/** Sheets hold numbers, whatever the reference came with, and the passage on one line. */
export function verseSheetItem(ref: VerseRef, passage: PopupVerseText): VerseItem {
  const { verses } = passage;
  // The first verse has none before it and shows its bare number; verses 22:30 to 23:1 begin with
  // 30, 31 and 23:1.
  const numbered = verses
    .map((verse, at) => `${numberShown(verse, verses[at - 1])} ${verse.text}`)
    .join(' ');
  return {
    kind: 'verse',
    ref: formatScriptureRef(ref),
    book: ref.book,
    chapter: Number(ref.chapter),
    verse: Number(ref.verse) || null,
    rangeEnd: Number(ref.rangeEnd) || null,
    commaVerse: Number(ref.commaVerse) || null,
    translation: passage.translation,
    text: oneLine(numbered || passage.text || ''),
  };
}
