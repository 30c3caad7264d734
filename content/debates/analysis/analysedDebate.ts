import type { Debate, DebateTab, DebateTag, ScriptureUsageShard } from '@contract/debates';
import { speakerKey } from '@core/debates/speakers';
import { oncePer } from '@core/oncePer';
import type { DebateMarks } from './marks';

/** A debate with all that is known about it. */
export interface AnalysedDebate {
  debate: Debate;
  tabs: DebateTab[];
  marks: DebateMarks;
  usage: ScriptureUsageShard | null;
  /** In printed order. */
  tags: DebateTag[];
}

export type Side = 'affirmative' | 'negative';

const sides = oncePer(({ participants = [] }: Debate) => {
  const positions = new Map<string, Side>();
  for (const participant of participants) {
    if (typeof participant === 'string') continue;
    const side = /affirmative|negative/i.exec(participant.position ?? '')?.[0].toLowerCase();
    if (side) positions.set(speakerKey(participant.name), side as Side);
  }
  return positions;
});

/** For which side somebody speaks; undefined for moderators and strangers. */
export function sideOf(debate: Debate, speaker: string | undefined): Side | undefined {
  return speaker ? sides(debate).get(speakerKey(speaker)) : undefined;
}

/** The first year of the date; undefined when the source states none. */
export function yearOf(debate: Debate): number | undefined {
  const year = /\b1[5-9]\d\d\b/.exec(debate.date ?? '')?.[0];
  return year ? Number(year) : undefined;
}
