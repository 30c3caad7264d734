import type { DebateProposition } from '@contract/debates';
import { marksOf } from './allMarks';

/** What was debated, for the catalogue; the main question first. */
export function propositionsOf(key: string): DebateProposition[] {
  const propositions = marksOf(key)?.propositions ?? [];
  return propositions.map(({ text, affirmative, negative, at }, index) => ({
    number: index + 1,
    text,
    affirmative,
    negative,
    ...(at && { at: { si: at.tab, idx: at.para } }),
  }));
}
