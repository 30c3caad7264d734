import { NOT_NUMBERED_NOTE } from '@core/bible/verseMarkup';
import { getChapter } from '@/scripture/bibleService';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { columnInfo } from '../columns/columnTable';
import type { Reader } from '../reader';
import type { ReaderSelection } from './readSelection';

/** "all is vanity. — Ecclesiastes 1:2 (KJV)" */
export function copyTextWithReference(
  { text, verses, column }: Pick<ReaderSelection, 'text' | 'verses' | 'column'>,
  shown: Pick<Reader, 'reference' | 'version' | 'text'>,
): string {
  const { book, chapter } = shown.reference;
  const version = column ?? shown.version;
  const chapterVerses =
    version === shown.version
      ? shown.text.verses
      : (ignoreErrors(() => getChapter(book, chapter, version.toLowerCase()).verses) ?? []);
  const range = verses.length > 1 ? `${verses[0]}-${verses.at(-1)}` : verses[0];
  const unnumbered = chapterVerses
    .filter(({ num, unnumbered }) => unnumbered && verses.includes(num))
    .map(({ num }) => num);
  return `${text} — ${book} ${chapter}:${range} (${columnInfo(version).label}${notice(unnumbered)})`;
}

function notice(unnumbered: number[]): string {
  if (unnumbered.length === 0) return '';
  return `; ${unnumbered.length > 1 ? 'vv.' : 'v.'} ${unnumbered.join(', ')} ${NOT_NUMBERED_NOTE}`;
}
