import type { DebateTag } from '@contract/debates';
import type { DialecticalAction } from '@contract/screens/debates';
import { debateTags } from '@/shared/debates/verifier';
import { tagsOnVerse, tagsUnder } from '../../corpus';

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
