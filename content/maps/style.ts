/*
 * Holds the look of the maps as constants: colours, tints for lands, font names and the text style
 * for each kind of name. The text styles are built from the colours and font names above them, so
 * a change there reaches them too.
 */
import type { Name } from './plan';

/** One calm style for all maps: quiet land, and the names on top. */
export const COLORS = {
  sea: '#d7e4ea',
  coast: '#8fa9b5',
  river: '#9cbccb',
  land: '#f6f1e5',
  border: '#8d7f6a',
  town: '#3c342a',
  text: '#2c261f',
  halo: '#fbf8f0',
  seaText: '#4f7485',
  landText: '#6d5f49',
  desertText: '#a08d6c',
  road: '#a5734a',
  frame: '#c9bfa9',
};

/**
 * The keys repeat the Tint type of the plans, so a new tint belongs in both. These are the full
 * colours; on the land they appear paler through AREA_ALPHA.
 */
export const TINTS = {
  red: '#c8553d',
  orange: '#e09f3e',
  yellow: '#e3c94b',
  green: '#6f9f5a',
  teal: '#3f9c93',
  blue: '#4f7cac',
  violet: '#8367a8',
  pink: '#c9729f',
  brown: '#9a6a45',
  grey: '#8a8f98',
};

/** The tint of a land lets the ground through. */
export const AREA_ALPHA = 0.3;

/**
 * These must equal the family names under which the fonts are registered, or the canvas falls back
 * to another font.
 */
export const SANS = 'Map Sans';
export const BOLD = 'Map Sans Bold';
export const SERIF = 'Map Serif';

/**
 * The font is a function of the size because a name in a plan may set its own; size is the one to
 * use otherwise.
 */
interface TextStyle {
  font: (size: number) => string;
  size: number;
  color: string;
  spacing?: number;
}

/**
 * Keyed by the kinds of Name, so the compiler asks for a style when a kind is added. A river at
 * its usual size gets italic 11px "Map Serif".
 */
export const NAMES: Record<Name['kind'], TextStyle> = {
  sea: {
    font: (size) => `italic ${size}px "${SERIF}"`,
    size: 19,
    color: COLORS.seaText,
    spacing: 1.5,
  },
  river: { font: (size) => `italic ${size}px "${SERIF}"`, size: 11, color: COLORS.seaText },
  land: {
    font: (size) => `600 ${size}px "${SERIF}"`,
    size: 19,
    color: COLORS.landText,
    spacing: 2.5,
  },
  people: {
    font: (size) => `600 ${size}px "${SERIF}"`,
    size: 14,
    color: COLORS.landText,
    spacing: 1,
  },
  desert: {
    font: (size) => `italic ${size}px "${SERIF}"`,
    size: 14,
    color: COLORS.desertText,
    spacing: 1,
  },
};
