import type { DebateTag, TagCategory } from '@contract/debates';
import type { DialecticalAction } from '@contract/screens/debates';
import { DIALECTICAL_CATEGORIES } from '@/shared/debates/categories';
import { debateTags } from '@/shared/debates/verifier';
import { tagsOnVerse, tagsUnder } from '../../corpus';
import { outcomeLabel } from '../../tones';

export interface CorpusFilter {
  type: Exclude<DialecticalAction['type'], 'tag'> | 'stance';
  value: string;
}

/** The tags that the filter finds, in one debate if that is given. */
export function filteredTags({ type, value }: CorpusFilter, debateId?: string): DebateTag[] {
  const index = debateTags();
  const tags = {
    verse: () => tagsOnVerse(index, value),
    proposition: () => tagsUnder(index, 'byProposition', value),
    speaker: () => tagsUnder(index, 'bySpeaker', value),
    category: () => tagsUnder(index, 'byCategory', value),
    stance: () =>
      tagsUnder(index, 'byCategory', 'hermeneutical-stance').filter((tag) => tag.stance === value),
  }[type]();
  return debateId ? tags.filter((tag) => tag.debateId === debateId) : tags;
}

/** How many tags a choice on the card of a tag leads to. */
export function dialecticalFilterCount(choice: CorpusFilter): number {
  return filteredTags(choice).length;
}

interface Colors {
  background: string;
  text: string;
  border: string;
}

const INKS: Partial<Record<TagCategory, Omit<Colors, 'background'>>> = {
  proposition: { text: '#3C3489', border: '#7F77DD' },
  premise: { text: '#854F0B', border: '#EF9F27' },
  conclusion: { text: '#0F6E56', border: '#1D9E75' },
  'counter-move': { text: '#791F1F', border: '#E24B4A' },
  concession: { text: '#8A248A', border: '#C04AA8' },
  'cross-exam': { text: '#0C447C', border: '#185FA5' },
  'hermeneutical-stance': { text: '#246E8A', border: '#3D89A8' },
};

/** In the order in which the drawer lists them. */
export const LISTED_CATEGORIES = Object.keys(INKS) as TagCategory[];

export function categoryColors(category: TagCategory): Colors {
  const background = DIALECTICAL_CATEGORIES[category]?.pale ?? '#F5F5F7';
  return { background, ...(INKS[category] ?? { text: '#3F3F45', border: '#7A7A82' }) };
}

/** What the tag says, in our words. */
export function tagSummary(tag: DebateTag): string | undefined {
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
  if (!outcome) return '';
  const label = outcomeLabel(outcome);
  if (_outcomeUnverified) return ` (${label}, machine-assessed, unverified)`;
  return reviewed === true ? ` (${label})` : ` (${label}, machine-assessed)`;
}
