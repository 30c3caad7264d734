/*
 * Narrows the built-in events by era, person and feast, then lays the user's edits over what is
 * left. The search works on that edited list, so it finds the user's own words, and gives back ids
 * only.
 */
import { findTyped } from '@core/search/findTyped';
import { applyEventEdits, type EditedEvent, type EventEdits } from '@/store/eventEdits';
import { TIMELINE_ERAS } from './eras';
import { TIMELINE_EVENTS } from './timelineEvents';

export const ALL = 'all';

/** The choices of the filter, "all" being the first. */
export function timelinePeople(): string[] {
  // Sorting happens before "all" is put in front, so it stays first whatever the names are.
  return [ALL, ...[...new Set(TIMELINE_EVENTS.flatMap(({ people }) => people))].sort()];
}

export function filterTimelineEvents(
  edits: EventEdits,
  era: string,
  person: string,
  feast: string,
): EditedEvent[] {
  return TIMELINE_EVENTS.filter(
    (event) =>
      (era === ALL || event.era === era) &&
      (person === ALL || event.people.includes(person)) &&
      (feast === ALL || event.jewishFeast === feast),
  ).map((event) => applyEventEdits(event, edits));
}

/** The ids of those that have the words anywhere in their texts. */
export function searchTimelineEvents(shown: readonly EditedEvent[], query: string): string[] {
  const wanted = query.trim();
  // An empty query finds nothing rather than everything.
  return wanted ? findTyped(shown, wanted, searchedText).map(({ id }) => id) : [];
}

function searchedText(event: EditedEvent): string {
  const { title, summary, whyMatters, userNotes, era, jewishFeast, refs, people, year } = event;
  // Both id and label are searched, so "ntWritings" and "NT Writings" each find the event.
  const eraNames = [era, TIMELINE_ERAS.find(({ id }) => id === era)?.label];
  return [title, summary, whyMatters, userNotes, ...eraNames, jewishFeast, ...refs, ...people, year]
    .filter(Boolean)
    .join(' ');
}
