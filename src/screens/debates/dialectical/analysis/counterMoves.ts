import type { DebateTag } from '@contract/debates';
import { groupBy } from '@core/groupBy';
import { outcomeClass } from '../../corpus';

/** One objection, however often it was made. */
export interface CounterMoveGroup {
  /** Absent where it was withheld: the printed words stand in its place. */
  name?: string;
  /** What mostly became of it; "withheld" when no outcome is supported. */
  outcome: string;
  summary: string;
  debates: number;
  tags: readonly DebateTag[];
  /** Those with that outcome. */
  outcomeTags: readonly DebateTag[];
}

/** The most frequent first. */
export function groupCounterMoves(tags: readonly DebateTag[]): CounterMoveGroup[] {
  const groups = groupBy(tags, (tag) =>
    isNameWithheld(tag) ? `withheld:${tag.id}` : counterMoveName(tag),
  );
  return [...groups.values()].map(toGroup).sort((a, b) => b.tags.length - a.tags.length);
}

function toGroup(tags: DebateTag[]): CounterMoveGroup {
  const [first] = tags;
  const byOutcome = [...groupBy(tags, outcomeClass)].sort(
    ([one, ones], [other, others]) =>
      Number(one === 'withheld') - Number(other === 'withheld') || others.length - ones.length,
  );
  const [[outcome, outcomeTags] = ['open', []]] = byOutcome;
  const evidence = tags.find(({ outcomeEvidence }) => outcomeEvidence?.notes)?.outcomeEvidence;
  return {
    name: first && counterMoveName(first),
    outcome,
    summary: evidence?.notes || first?.notes || '',
    debates: new Set(tags.map(({ debateId }) => debateId).filter(Boolean)).size,
    tags,
    outcomeTags,
  };
}

function counterMoveName(tag: DebateTag): string | undefined {
  if (isNameWithheld(tag) && tag.verbatimText) return undefined;
  return tag.counterMoveName || 'Unspecified objection';
}

function isNameWithheld(tag: DebateTag): boolean {
  return !tag.counterMoveName && !!tag._withheld?.includes('counterMoveName');
}
