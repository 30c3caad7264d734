import { NOT_NUMBERED_NOTE } from '@core/bible/verseMarkup';
import { versionLabel } from '@core/bible/versions';
import type { Reader } from '../reader';
import type { ReaderSelection } from './readSelection';

/** "all is vanity. — Ecclesiastes 1:2 (KJV)" */
export function copyTextWithReference(
  { text, verses }: Pick<ReaderSelection, 'text' | 'verses'>,
  shown: Pick<Reader, 'reference' | 'version' | 'text'>,
): string {
  const { book, chapter } = shown.reference;
  const range = verses.length > 1 ? `${verses[0]}-${verses.at(-1)}` : verses[0];
  const unnumbered = shown.text.verses
    .filter(({ num, unnumbered }) => unnumbered && verses.includes(num))
    .map(({ num }) => num);
  return `${text} — ${book} ${chapter}:${range} (${versionLabel(shown.version)}${notice(unnumbered)})`;
}

function notice(unnumbered: number[]): string {
  if (unnumbered.length === 0) return '';
  return `; ${unnumbered.length > 1 ? 'vv.' : 'v.'} ${unnumbered.join(', ')} ${NOT_NUMBERED_NOTE}`;
}
