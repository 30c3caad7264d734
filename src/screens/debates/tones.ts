/*
 * Turns debate outcomes, tag categories and sides into named tones, and a tone into the CSS custom
 * properties that a stylesheet reads. The lookups return a tone's name and toneStyle alone
 * resolves it to colours, so a palette can change without touching them. Outcomes and categories
 * that have no entry fall to gray.
 */
import type { TagCategory } from '@contract/debates';
import type { CSSProperties } from 'react';

/** The colours that tell outcomes and categories apart. The border's is also that of links. */
export const TONE_COLORS = {
  teal: { background: '#E1F5EE', border: '#1D9E75', badge: '#9FE1CB', text: '#04342C' },
  amber: { background: '#FAEEDA', border: '#BA7517', badge: '#FAC775', text: '#412402' },
  coral: { background: '#FAECE7', border: '#D85A30', badge: '#F5C4B3', text: '#4A1B0C' },
  pink: { background: '#FBEAF0', border: '#D4537E', badge: '#F4C0D1', text: '#4B1528' },
  purple: { background: '#EFEDF7', border: '#534AB7', badge: '#534AB7', text: '#1E1A4F' },
  blue: { background: '#E5EFFA', border: '#185FA5', badge: '#185FA5', text: '#0F3866' },
  gray: { background: '#F1EFE8', border: '#D3D1C7', badge: '#D3D1C7', text: '#3D3D3D' },
};
export type Tone = keyof typeof TONE_COLORS;

/**
 * Outcomes are matched exactly, capitals included, so those of two words are entered with a hyphen
 * and with an underscore.
 */
const COUNTER_MOVE_TONES: Record<string, Tone> = {
  'forced-retraction': 'teal',
  forced_retraction: 'teal',
  affirmed: 'teal',
  stalemated: 'amber',
  deflected: 'amber',
  ignored: 'pink',
  'ignored-historic': 'pink',
  ignored_historic: 'pink',
  open: 'coral',
  unresolved: 'coral',
};

/**
 * Partial, so a new category compiles without an entry here and shows as gray until it gets one.
 */
const CATEGORY_TONES: Partial<Record<TagCategory, Tone>> = {
  'counter-move': 'coral',
  'cross-exam': 'amber',
  'lexical-pivot': 'purple',
  'proposition-genealogy': 'purple',
  'hermeneutical-stance': 'blue',
  concession: 'amber',
  conclusion: 'teal',
};

/** Grey without an outcome, also when it was withheld. */
export function counterMoveTone(outcome = ''): Tone {
  return COUNTER_MOVE_TONES[outcome] ?? 'gray';
}

export function categoryTone(category: TagCategory): Tone {
  return CATEGORY_TONES[category] ?? 'gray';
}

/** A debate's first side, and the others. */
export function sideTone(place: number): Tone {
  // Counted from zero: place 0 is teal, and places 1, 2 and beyond share coral.
  return place === 0 ? 'teal' : 'coral';
}

/** For the rules of `tones.module.css`. */
export function toneStyle(tone: Tone): CSSProperties {
  // Purple and blue use their dark border colour as the badge too, so the badge text has to be
  // white to be read. The other badges are light and take the tone's dark text.
  const { background, border, badge, text } = TONE_COLORS[tone];
  return {
    '--tone-background': background,
    '--tone-border': border,
    '--tone-badge': badge,
    '--tone-badge-text': tone === 'purple' || tone === 'blue' ? 'white' : text,
    '--tone-text': text,
  } as CSSProperties;
}

/** "forced retraction" */
export function outcomeLabel(outcome?: string): string {
  // A missing or empty outcome reads as "open". Hyphens and underscores become spaces, and a full
  // stop becomes a spaced dot, so "ignored_historic" gives "ignored historic" and "a.b" gives "a ·
  // b".
  return (outcome || 'open').replace(/[-_]/g, ' ').replaceAll('.', ' · ');
}
