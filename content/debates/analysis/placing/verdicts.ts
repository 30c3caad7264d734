import type { DebateMarks, MarkedTag, Verdict } from '../../marks/marks';

/** What a second reader said of a field of a tag, of a "sentence" or of a "reply". */
export interface VerdictRecord {
  id: string;
  field: string;
  verdict: Verdict;
}

/** Adds the verdicts to the marks, and keeps earlier ones on texts that are still the same. */
export function addVerdicts(
  marks: DebateMarks,
  earlier: DebateMarks | undefined,
  records: readonly VerdictRecord[],
): DebateMarks {
  const verdicts = new Map<string, Record<string, Verdict>>();
  const add = (id: string, given: Record<string, Verdict>) =>
    verdicts.set(id, { ...verdicts.get(id), ...given });

  const tags = new Map(marks.tags.map((tag) => [tag.id, tag]));
  for (const old of earlier?.tags ?? []) {
    const tag = tags.get(old.id);
    const kept = Object.entries(old.verdicts ?? {}).filter(
      ([field]) => tag && textOf(tag, field) === textOf(old, field),
    );
    if (kept.length) add(old.id, Object.fromEntries(kept));
  }
  // The id of a sentence or reply is made of its words.
  for (const { id, verdict } of earlier?.summaries.flatMap(({ sentences }) => sentences) ?? []) {
    if (verdict) add(id, { sentence: verdict });
  }
  for (const { id, verdict } of earlier?.replies ?? []) {
    if (verdict) add(id, { reply: verdict });
  }
  for (const { id, field, verdict } of records) add(id, { [field]: verdict });

  const withVerdict = <Mark extends { id: string }>(mark: Mark, field: string) => {
    const verdict = verdicts.get(mark.id)?.[field];
    return verdict ? { ...mark, verdict } : mark;
  };
  return {
    ...marks,
    tags: marks.tags.map((tag) => {
      const given = verdicts.get(tag.id);
      return given ? { ...tag, verdicts: given } : tag;
    }),
    summaries: marks.summaries.map((summary) => ({
      ...summary,
      sentences: summary.sentences.map((sentence) => withVerdict(sentence, 'sentence')),
    })),
    replies: marks.replies.map((reply) => withVerdict(reply, 'reply')),
  };
}

function textOf(tag: MarkedTag, field: string): unknown {
  return field === 'outcomeEvidence.notes' ? tag.evidenceNotes : tag[field as keyof MarkedTag];
}
