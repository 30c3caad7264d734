/** What the user has changed in the built-in events, by the id of the event. */
import type { TimelineEvent } from '@contract/timeline';
import { isPlainObject } from '@core/isPlainObject';
import { ownValue } from '@core/ownValue';
import * as v from 'valibot';
import type { EventTexts } from '@/store/customTimelines';
import { withFields } from '@/store/fields';
import { mapOf } from '@/store/schemas';
import { storedValue } from '@/store/storedValue';

export type TimelineEventEdit = EventTexts;
export type EventEdits = Record<string, Partial<TimelineEventEdit>>;

export type EditedEvent = TimelineEvent & { userNotes?: string };

export const eventEdits = storedValue<EventEdits>({
  key: 'qm_timeline_event_edits',
  schema: mapOf(v.custom<Partial<TimelineEventEdit>>(isPlainObject)),
  fallback: {},
});

/**
 * An event without an edit comes back as the same object. Otherwise the edit's fields win over the
 * built-in ones, and the event itself is not changed.
 */
export function applyEventEdits(event: TimelineEvent, edits: EventEdits): EditedEvent {
  const edit = ownValue(edits, event.id);
  if (!edit) return event;
  const { title, year, summary, whyMatters, refs } = event;
  // The built-in texts go along as a second argument, with empty notes because a built-in event
  // has none.
  const texts = { title, year, summary, whyMatters, refs, userNotes: '' };
  return withFields<EditedEvent>({ ...event, ...edit }, texts);
}

export function saveEventEdit(eventId: string, texts: TimelineEventEdit): void {
  // Fields saved earlier stay unless `texts` has them too; other events keep their edits.
  eventEdits.update((edits) => ({ ...edits, [eventId]: { ...edits[eventId], ...texts } }));
}

export function resetEventEdit(eventId: string): void {
  // Takes the event's key out and stores the rest, so the built-in texts show again.
  eventEdits.update(({ [eventId]: _reset, ...others }) => others);
}
