/**
 * Every colour that more than one place draws with. The build makes a CSS variable of each:
 * `deepPlum` is `var(--qm-deep-plum)`, and at half strength `rgb(from var(--qm-deep-plum) r g b / 0.5)`.
 */
export const COLORS = {
  deepPlum: '#4B0082',
  wisteria: '#7B2FBE',
  /** The ground of a button or a choice that is filled, and what is written on it. */
  fill: '#4B0082',
  onFill: '#ffffff',
  lavender: '#f0ecf7',
  lavenderMid: '#d4c8e8',
  lavenderDark: '#e8e0f5',
  lavenderPale: '#f7f4fb',
  hover: '#F5F1FA',
  white: '#ffffff',
  divider: '#E4E0D9',
  /** Of every shadow: night mode paints them light, for its filter would make a glow of a dark one. */
  shadow: '#000000',
  pageBackground: '#F7F6F3',
  /** What night mode's filter makes of white. */
  nightBackground: '#191919',
  headerBackground: '#5c0f8b',
  presentationBackground: '#2a0a4a',
  darkSurface: '#1E1830',
  textOnDark: '#C4BDD4',
  linkOnDark: '#FFF7E0',

  textPrimary: '#1C1917',
  textSecondary: '#6B6560',
  text: '#333',
  textMuted: '#666',
  textLight: '#999',
  stone: '#78716c',
  stoneDark: '#44403c',

  // What tells the approaches to a sermon apart, with `deepPlum` and `green`.
  teal: '#1b7a6e',
  amber: '#cc5500',
  crimson: '#dc143c',

  // A note, a tag, a passage and a book, wherever notes link to them.
  noteLink: '#4a154b',
  tagLink: '#5b21b6',
  bibleLink: '#065f46',
  libraryLink: '#9a3412',
  brokenLink: '#b91c1c',

  // A hashtag in the library, and its chip.
  hashtag: '#8a5a1a',
  hashtagFill: '#FBEBD0',
  hashtagText: '#6a4410',

  // What tells versions, parts of speech and grammar terms apart.
  blue: '#1565c0',
  green: '#2e7d32',
  orange: '#e65100',
  purple: '#6a1b9a',
  red: '#c62828',
  pink: '#ad1457',
  cyan: '#00838f',
  blueGrey: '#78909c',
} as const;

/** `deepPlum` is `--qm-deep-plum`. */
export const colorVariable = (name: string): string =>
  `--qm-${name.replace(/[A-Z]/g, (capital) => `-${capital.toLowerCase()}`)}`;

/** In the order in which they are offered. In CSS: `var(--qm-highlight-yellow)`. */
export const HIGHLIGHT_COLORS = {
  yellow: '#FFF176',
  green: '#AED581',
  blue: '#81D4FA',
  pink: '#F48FB1',
  orange: '#FFB74D',
} as const;
