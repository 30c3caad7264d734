/*
 * Replaces a bare surname on a tag with the full name of the debater, when the catalogue lists
 * just one bearer of it for the tag's debate; otherwise the speaker is returned as given. Both
 * names are compared by surnameKey, and the names by debate are kept at module level for as long
 * as debateCatalog returns the same array.
 */
import type { Debate, DebateTag } from '@contract/debates';
import { debateCatalog } from './debateData';

const HONORIFIC =
  /^(?:mrs?|rev|reverend|elder|dr|prof|professor|bro|brother|pres|president|judge|hon)\b\.?\s+/i;
const IN_PARENTHESES = /\([^)]*\)/g;

/** A speaker given by surname alone is shown by the full name, if one debater has that surname. */
export function displaySpeaker(tag: DebateTag | null | undefined): string {
  const speaker = tag?.speaker ?? '';
  const name = straighten(speaker).replace(HONORIFIC, '').replace(IN_PARENTHESES, '').trim();
  // A space or dot left here means more than a surname: "J. O’Kane" stays as it is, while "Rev.
  // O`Kane (in reply)" goes on as "O'Kane".
  if (!name || /[\s.]/.test(name)) return speaker;
  const surname = surnameKey(speaker);
  const bearers = namesOf(tag?.debateId).filter((other) => surnameKey(other) === surname);
  // The Set makes one of a name listed twice; two different bearers leave the choice open.
  const [only, second] = new Set(bearers);
  return only && !second && !/not stated/i.test(only) ? only : speaker;
}

let names = new Map<string, string[]>();
let namesFrom: readonly Debate[] | undefined;

function namesOf(debateId = ''): string[] {
  if (namesFrom !== debateCatalog()) {
    namesFrom = debateCatalog();
    names = new Map(namesFrom.map(({ id, participants }) => [id, namesIn(participants)]));
  }
  return names.get(debateId) ?? [];
}

function namesIn(participants: Debate['participants']): string[] {
  if (!Array.isArray(participants)) return [];
  return participants.map((it) => (typeof it === 'string' ? it : it.name));
}

function surnameKey(name: string): string {
  const letters = straighten(name)
    .toLowerCase()
    .replace(IN_PARENTHESES, '')
    .replace(/[^a-z' -]/g, ' ');
  // The last word counts, so "Lee (first name not stated)" gives "lee" once the parentheses are
  // gone.
  return letters.trim().split(/\s+/).at(-1) ?? '';
}

function straighten(name: string): string {
  return name.replace(/[‘’`]/g, "'").trim();
}
