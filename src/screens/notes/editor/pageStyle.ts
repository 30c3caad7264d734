import type { CSSProperties } from 'react';
import { NOTE_THEMES, type NoteFormat } from '@/store/noteText/noteFormat';

/** Not every system has these fonts; the next best is of the same kind. */
function fallbackFor(font: string): string {
  if (/Mono|Menlo/.test(font)) return 'ui-monospace, monospace';
  return /Helvetica|Arial|Verdana/.test(font) ? 'Inter, sans-serif' : '"Source Serif 4", serif';
}

export function pageStyle({
  fontFamily,
  fontSize,
  lineHeight,
  align,
  theme,
}: NoteFormat): CSSProperties {
  const { text, background } = NOTE_THEMES.get(theme) ?? {};
  return {
    fontFamily: `${JSON.stringify(fontFamily)}, ${fallbackFor(fontFamily)}`,
    fontSize,
    lineHeight,
    textAlign: align as CSSProperties['textAlign'],
    color: text,
    background,
  };
}

/** The dark theme would turn light at night. */
export function pageClass({ theme }: NoteFormat): string {
  return theme === 'night' ? 'qm-noinvert' : '';
}
