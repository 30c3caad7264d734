import { COLORS } from '@contract/colors';
import type { InterlinearWord } from '@contract/interlinear';

/** The first part of a parsing code, as patterns of Greek words are written with it. */
export function posTagOf({ m }: Pick<InterlinearWord, 'm'>): string {
  return m?.split('-', 1)[0] || '?';
}

const TAGS = new Map([
  ['V', { label: 'Verb', color: COLORS.blue }],
  ['N', { label: 'Noun', color: COLORS.green }],
  ['A', { label: 'Adj', color: COLORS.orange }],
  ['ART', { label: 'Art', color: COLORS.blueGrey }],
  ['P', { label: 'Pron', color: COLORS.cyan }],
  ['PREP', { label: 'Prep', color: COLORS.purple }],
  ['CONJ', { label: 'Conj', color: '#37474f' }],
  ['ADV', { label: 'Adv', color: '#9c27b0' }],
  ['R', { label: 'Rel', color: COLORS.cyan }],
  ['PRT', { label: 'Particle', color: '#607d8b' }],
  ['INJ', { label: 'Intj', color: '#d84315' }],
]);

/** A tag without a name is shown as it is. */
export function describePosTag(tag: string): { label: string; color: string } {
  return TAGS.get(tag) ?? { label: tag, color: COLORS.textMuted };
}
