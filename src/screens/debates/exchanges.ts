import type { DebateTag, DebateTagIndex } from '@contract/debates';
import { groupBy } from '@core/groupBy';
import { oncePer } from '@core/oncePer';
import { debateTags } from '@/shared/debates/verifier';
import { tagsUnder } from './corpus';
import type { Tone } from './tones';

/** A question put by one debater to another, and what became of it. */
export interface Exchange {
  question: DebateTag;
  answer?: DebateTag;
  outcome: CrossExamOutcome;
  tags: readonly DebateTag[];
}

type CrossExamOutcome = 'unanswered' | 'answered-evaded' | 'answered-directly';

export const CROSS_EXAM_TONES: Record<CrossExamOutcome, Tone> = {
  unanswered: 'coral',
  'answered-evaded': 'amber',
  'answered-directly': 'teal',
};

const EVADED = /evad|deflect|change.*subject|did not answer|refused/i;

/** By the words of the answer, or of the note on it. */
function crossExamOutcome(answer?: DebateTag): CrossExamOutcome {
  if (!answer) return 'unanswered';
  return EVADED.test(answer.notes || answer.verbatimText || '')
    ? 'answered-evaded'
    : 'answered-directly';
}

const exchanges = oncePer((index: DebateTagIndex) =>
  groupBy(tagsUnder(index, 'byCategory', 'cross-exam'), exchangeKey),
);

function exchangeKey({ id, debateId, crossExamId }: DebateTag): string {
  return crossExamId ? `${debateId} ${crossExamId}` : id;
}

/** The whole exchange that a tag belongs to, also where only one of the two cites the verse on view. */
export function exchangeOf(tag: DebateTag): Exchange {
  const tags = exchanges(debateTags()).get(exchangeKey(tag)) ?? [tag];
  const question =
    tags.findLast(({ role }) => role === 'question') ?? tags.find(({ role }) => !role) ?? tag;
  const answer = tags.findLast(({ role }) => role === 'answer');
  return { question, answer, outcome: crossExamOutcome(answer), tags };
}
