import { COLORS } from '@contract/colors';
import type { SheetItem } from '@contract/studySheet';
import type { CSSProperties } from 'react';

export const SHEET_KIND_STYLES = {
  verse: { label: 'Verse', color: '#1a5a8a' },
  para: { label: 'Library', color: COLORS.green },
  person: { label: 'Person', color: '#1a6a3a' },
  note: { label: 'Note', color: COLORS.hashtag },
  text: { label: 'Commentary', color: COLORS.deepPlum },
  web: { label: 'Web', color: '#0b6e75' },
} as const;

/** A sheet from a later version may hold kinds that this one doesn't know. */
export function kindStyle({ kind }: SheetItem) {
  return SHEET_KIND_STYLES[kind] ?? SHEET_KIND_STYLES.text;
}

/** Hands the colour to the style sheet. */
export function kindColor(item: SheetItem): CSSProperties {
  return { '--kind': kindStyle(item).color } as CSSProperties;
}
