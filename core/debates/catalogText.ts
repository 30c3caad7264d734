import type { Debate, DebateTab } from '@contract/debates';
import { oneLine } from '../text/oneLine';

export const NOT_STATED = 'Not stated in the source';

/** The members of a list that are texts; a single text is a list of one. */
export function stringList(value: unknown): string[] {
  const members = Array.isArray(value) ? value : [value];
  return members
    .filter((member) => typeof member === 'string')
    .map((member) => member.trim())
    .filter(Boolean);
}

/** The names of the participants, who are records or plain names. */
export function participantList(participants: unknown): string[] {
  return textsOf(participants, 'name');
}

export function participantNames(debate: Debate): string[] {
  return participantList(debate.participants);
}

function textsOf(value: unknown, field: string): string[] {
  const members = Array.isArray(value) ? value : [value];
  return stringList(members.map((member) => member?.[field] ?? member));
}

export function debatePropositionText(debate: Debate): string {
  const own = debate.proposition?.trim();
  if (own) return own;
  const texts = textsOf(debate.propositions, 'text');
  if (texts.length > 1) return texts.map((text, index) => `(${index + 1}) ${text}`).join(' ');
  return texts[0] ?? NOT_STATED;
}

export function sessionTabTitle(tab: DebateTab | null | undefined): string {
  if (!tab) return '';
  const base = tab.date || tab.title || '';
  if (tab.kind) return tab.title || base;
  return tab.day && tab.day !== '0' ? `Day ${tab.day} - ${base}` : base;
}

/** A tab's name wherever it is not the heading. */
export function plainTabTitle(
  tab: Pick<DebateTab, 'title' | 'date'> | undefined,
  index: number,
): string {
  return oneLine(tab?.title || tab?.date || '') || `Part ${index + 1}`;
}

/** The full stop of a sentence that ends in a name: "Jr." has one already. */
export const stopAfter = (name: string) => (name.endsWith('.') ? '' : '.');
