/** What the user has changed in the built-in events, by the id of the event. */
import type { TimelineEvent } from '@contract/timeline';
import { ownValue } from '@core/ownValue';
import { type EventTexts, withWholeReferences } from './customTimelines';
import { type Edit, withEdit } from './edits';
import { withFields } from './fields';
import { type StoredValue, storedValue } from './storedValue';

/** Only the texts that the user has changed: the others are corrected in later versions. */
export type EventEdits = Record<string, Partial<EventTexts>>;

export type EditedEvent = TimelineEvent & { userNotes?: string };

/**
 * Holds an entry just for events that were edited; an event without one is shown as it was built
 * in.
 */
export const eventEdits: StoredValue<EventEdits> = storedValue('qm_timeline_event_edits', {
  fallback: {},
  normalize: (edits: EventEdits) =>
    Object.fromEntries(
      Object.entries(edits).map(([id, texts]) => [id, withWholeReferences(texts)]),
    ),
});

/**
 * An event without an edit comes back as the same object. Otherwise the edit is laid over it, and
 * the built-in texts serve as defaults: a stored title of 5 differs in type from the built-in
 * string, so the built-in title is shown. Notes that are missing become an empty string.
 */
export function applyEventEdits(event: TimelineEvent, edits: EventEdits): EditedEvent {
  const edit = ownValue(edits, event.id);
  if (!edit) return event;
  const { title, year, summary, whyMatters, refs } = event;
  const texts = { title, year, summary, whyMatters, refs, userNotes: '' };
  return withFields<EditedEvent>({ ...event, ...edit }, texts);
}

export function saveEventEdit(eventId: string, edit: Edit<EventTexts>): void {
  // Nothing typed means nothing to store: without this an untouched form would leave an entry for
  // its event.
  if (Object.keys(edit.typed).length === 0) return;
  eventEdits.update((edits) => {
    // Looked up in the edits that the update hands over, so that the edits of other events are
    // carried along.
    const before = ownValue(edits, eventId) ?? {};
    return { ...edits, [eventId]: withEdit(eventEdits.key, before, edit) };
  });
}

export function resetEventEdit(eventId: string): void {
  eventEdits.update(({ [eventId]: _reset, ...others }) => others);
}
