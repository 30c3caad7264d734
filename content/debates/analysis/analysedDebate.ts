import type {
  Debate,
  DebateParticipant,
  DebateTab,
  DebateTag,
  ScriptureUsageShard,
} from '@contract/debates';
import { isAddedInPrint, isNamed } from '@core/debates/speakers';
import type { DebateMarks } from '../marks/marks';

/** A debate with all that is known about it. */
export interface AnalysedDebate {
  debate: Debate;
  tabs: DebateTab[];
  marks: DebateMarks;
  usage: ScriptureUsageShard | null;
  /** In printed order. */
  tags: DebateTag[];
}

/** Of an ally, the debater whom he helps; undefined for moderators and strangers. */
export function participantOf(
  { participants = [] }: Debate,
  speaker: string | undefined,
): DebateParticipant | undefined {
  const records = participants.map((each) => (typeof each === 'string' ? { name: each } : each));
  return records.find(({ name }) => speaker && isNamed(name, speaker));
}

/** The first year of the date; undefined when the source states none. */
export function yearOf(debate: Debate): number | undefined {
  const year = /\b1[5-9]\d\d\b/.exec(debate.date ?? '')?.[0];
  return year ? Number(year) : undefined;
}

/** What is said in the debate itself goes before prefaces, appendices and what was added in print. */
export function debateProperFirst<Said extends { tab: number; speaker?: string }>(
  { tabs }: AnalysedDebate,
  said: readonly Said[],
): Said[] {
  const isApart = ({ tab, speaker }: Said) => (tabs[tab]?.kind || isAddedInPrint(speaker) ? 1 : 0);
  return [...said].sort((a, b) => isApart(a) - isApart(b));
}
