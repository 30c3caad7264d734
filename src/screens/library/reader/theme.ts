/*
 * Keeps each colour role of the reader as a pair, day first and night second, and splits the pairs
 * into two themes. themeVariables then turns one theme, the two font stacks and the text size into
 * CSS custom properties for a style attribute. A role added to the table thereby reaches the type,
 * both themes and the CSS without further changes.
 */
import { COLORS } from '@contract/colors';
import type { CSSProperties } from 'react';
import { scaledTextSize } from '@/kit/scaledTextSize';

/**
 * The listed fonts are the fallback for when --qm-reading-font is not set.
 */
export const readerSerif =
  "var(--qm-reading-font, 'Georgia', 'Times New Roman', 'Palatino Linotype', serif)";
export const readerSans = 'var(--qm-font-controls)';

/** By day and by night. In CSS, `textMuted` is `var(--reader-text-muted)`. */
const ROLES = {
  accentPurple: ['#4B0082', '#9B72CF'],
  accentHover: ['#3A006B', '#7B55A8'],
  purpleLight: ['rgba(75, 0, 130, 0.06)', 'rgba(155, 114, 207, 0.08)'],
  purpleMid: ['rgba(75, 0, 130, 0.12)', 'rgba(155, 114, 207, 0.15)'],
  purpleBorder: ['rgba(75, 0, 130, 0.15)', 'rgba(155, 114, 207, 0.2)'],
  text: ['#2a2a2a', '#d4d0c8'],
  textSec: ['#555', '#aaa'],
  textMuted: ['#999', '#777'],
  bg: ['#FAFAF8', '#1a1a2e'],
  contentBg: ['#FFFFFF', '#1e1e32'],
  sidebar: ['#f5f4f1', '#16162a'],
  sidebarBorder: ['#e0ddd6', '#2a2a44'],
  gold: ['#DAA520', '#DAA520'],
  toolbar: ['#FFFFFF', '#1e1e36'],
  toolbarBorder: ['#e0ddd6', '#2a2a44'],
  progressBg: ['#e8e5de', '#2a2a44'],
  paginationBorder: ['#e8e5de', '#2a2a44'],
  searchBg: ['#fff', '#2a2a44'],
  stepperBg: ['#F2ECFA', '#3A2A52'],
  chipOutline: ['#d4d0c8', '#3a3a55'],
  headingColor: ['#3a2a1a', '#e0d8cc'],
  linkColor: ['#4B0082', '#9B72CF'],
  pageMarkerLine: ['#e0ddd6', '#2a2a44'],
  pageMarkerText: ['#9B8EC4', '#8B7DB6'],
  debateCorrect: ['#2E7D32', '#66BB6A'],
  debateCorrectBg: ['rgba(46, 125, 50, 0.08)', 'rgba(102, 187, 106, 0.12)'],
  debateIncorrect: ['#C62828', '#EF5350'],
  debateIncorrectBg: ['rgba(198, 40, 40, 0.06)', 'rgba(239, 83, 80, 0.1)'],
  tocHover: ['#ede9e3', '#2a2a44'],
  tocActive: ['#E6DCF5', '#9B72CF'],
  tocActiveText: ['#FFFFFF', '#1a1a2e'],
  tocLevel1: ['#2a2a2a', '#e0d8cc'],
  tocLevel2: ['#4a4a4a', '#c0b8ac'],
  tocLevel3: ['#6b6b6b', '#a0a0a0'],
  tocDivider: ['#e0ddd6', '#2a2a44'],
  verseMarkerColor: ['#4B0082', '#9B72CF'],
} as const;

/**
 * The keys follow the table, while the values are widened to string, so that the day and the night
 * colours fit the same type.
 */
export type ReaderTheme = Record<keyof typeof ROLES, string>;

/**
 * Takes one side of every pair. The cast is needed because Object.fromEntries forgets which keys
 * it was given.
 */
const column = (index: 0 | 1) =>
  Object.fromEntries(
    Object.entries(ROLES).map(([role, colors]) => [role, colors[index]]),
  ) as ReaderTheme;

export const readerDayTheme = column(0);
export const readerNightTheme = column(1);

/** The colours, with `--reader-serif`, `--reader-sans` and the text size `--reader-size`. */
export function themeVariables(theme: ReaderTheme, fontSize: number): CSSProperties {
  // The fonts and the size join the colours here so that they get their names in the same way; a
  // role called serif, sans or size would be overwritten.
  const values = { ...theme, serif: readerSerif, sans: readerSans, size: scaledTextSize(fontSize) };
  // Each capital becomes a dash and its small letter, while digits stay attached: tocLevel1 gives
  // toc-level1, and so --reader-toc-level1.
  const dashed = (name: string) => name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);
  // The plum of the other screens, which the application's night mode makes lighter.
  const shown = (value: string) => (value === COLORS.deepPlum ? 'var(--qm-deep-plum)' : value);
  // A value is replaced only if it equals the plum exactly, as text; every other colour, font or
  // size passes unchanged.
  return Object.fromEntries(
    Object.entries(values).map(([name, value]) => [`--reader-${dashed(name)}`, shown(value)]),
  );
}
