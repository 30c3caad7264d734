/*
 * Settles which categories of tags the sidebar lists, their colours, and the summary shown for a
 * tag.
 */
import type { DebateTag, TagCategory } from '@contract/debates';
import type { CSSProperties } from 'react';
import { DIALECTICAL_CATEGORIES } from '@/shared/debates/categories';
import { outcomeLabel } from '../../tones';

/**
 * The order of the keys is also the order of the groups in the list, and a category without an
 * entry is not listed, so a change here affects more than colours.
 */
const INKS: Partial<Record<TagCategory, { text: string; border: string }>> = {
  proposition: { text: '#3C3489', border: '#7F77DD' },
  premise: { text: '#854F0B', border: '#EF9F27' },
  conclusion: { text: '#0F6E56', border: '#1D9E75' },
  'counter-move': { text: '#791F1F', border: '#E24B4A' },
  concession: { text: '#8A248A', border: '#C04AA8' },
  'cross-exam': { text: '#0C447C', border: '#185FA5' },
  'hermeneutical-stance': { text: '#246E8A', border: '#3D89A8' },
};

/** In the order in which the drawer has them. */
export const LISTED_CATEGORIES = Object.keys(INKS) as TagCategory[];

/**
 * The cast is needed because CSSProperties does not know custom properties. A category without
 * inks leaves text and border undefined, and React then sets neither.
 */
export function categoryStyle(category: TagCategory): CSSProperties {
  const { text, border } = INKS[category] ?? {};
  const background = DIALECTICAL_CATEGORIES[category]?.pale;
  return { '--background': background, '--text': text, '--border': border } as CSSProperties;
}

/** What the tag says, in our words. */
export function tagSummary(tag: DebateTag): string | undefined {
  // Every entry is evaluated before one is picked, so each has to bear a tag of another category,
  // whose fields may be absent.
  return {
    proposition: tag.propositionText,
    premise: tag.premiseText,
    conclusion: tag.conclusionText,
    'counter-move': tag.counterMoveName && tag.counterMoveName + outcomeNote(tag),
    'cross-exam': tag.questionText,
    concession: tag.concedesTo,
    'hermeneutical-stance': tag.stance && `Stance: ${tag.stance}`,
    'lexical-pivot': undefined,
    'proposition-genealogy': undefined,
  }[tag.category];
}

/** " (stalemated, machine-assessed)" */
function outcomeNote({ outcome, reviewed, _outcomeUnverified }: DebateTag): string {
  // An empty string, so that the name can be joined to it without a check.
  if (!outcome) return '';
  const label = outcomeLabel(outcome);
  // Comes before the test of `reviewed`, so an unverified outcome is labelled so even on a
  // reviewed tag.
  if (_outcomeUnverified) return ` (${label}, machine-assessed, unverified)`;
  return reviewed === true ? ` (${label})` : ` (${label}, machine-assessed)`;
}
