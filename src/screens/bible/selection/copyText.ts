/*
 * Turns a selection in the reader into text with its reference, and finds the full verses that a
 * selection touches. The copied text uses the selected words as they are; the full verses are
 * looked up to learn which of them the edition leaves unnumbered.
 */
import { NOT_NUMBERED_NOTE } from '@core/bible/verseMarkup';
import { findChapter, type VerseText } from '@/scripture/bibleService';
import { refHeading } from '@/scripture/verseRef';
import { columnInfo } from '../columns/columnTable';
import type { Reader } from '../reader';
import type { ReaderSelection } from './readSelection';

type Selected = Pick<ReaderSelection, 'text' | 'verses' | 'column'>;
type Shown = Pick<Reader, 'reference' | 'version' | 'text'>;

/** "all is vanity. — Ecclesiastes 1:2 (KJV)" */
export function copyTextWithReference(selected: Selected, shown: Shown): string {
  const { text, verses, column } = selected;
  const { book, chapter } = shown.reference;
  const { label } = columnInfo(column ?? shown.version);
  // The verses come in ascending order, so the first and last make the range: 5, 6, 7 gives "5-7",
  // and a single verse stands alone.
  const range = verses.length > 1 ? `${verses[0]}-${verses.at(-1)}` : verses[0];
  const unnumbered = selectedVerses(selected, shown)
    .filter(({ unnumbered }) => unnumbered)
    .map(({ num }) => num);
  return `${text} — ${refHeading({ book, chapter })}:${range} (${label}${notice(unnumbered)})`;
}

/** The whole verses, in the version that was selected in; none in a Greek or Hebrew edition. */
export function selectedVerses(
  { verses, column }: Pick<Selected, 'verses' | 'column'>,
  { reference, version, text }: Shown,
): VerseText[] {
  const { book, chapter } = reference;
  // The chapter on screen serves unless the words come from another column. A column for which
  // findChapter has no chapter gives no verses, and so no notice.
  const all =
    !column || column === version
      ? text.verses
      : (findChapter(book, chapter, column.toLowerCase())?.verses ?? []);
  return all.filter(({ num }) => verses.includes(num));
}

function notice(unnumbered: number[]): string {
  if (unnumbered.length === 0) return '';
  return `; ${unnumbered.length > 1 ? 'vv.' : 'v.'} ${unnumbered.join(', ')} ${NOT_NUMBERED_NOTE}`;
}
