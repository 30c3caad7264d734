import type { PlainEvent } from '@contract/events';
import { isPlainObject } from '@core/isPlainObject';
import { listOfRecords, mapOf } from '../schemas';
import { storedValue } from '../storedValue';

/** Short notes by the place they stand at: a chapter, a paragraph. A place without any has no key. */
export type PlacedNotes<Note> = Record<string, Note[]>;

/** Keeps such notes under one key, which two devices may both add to. */
export function createPlacedNotes<Note extends { id: string }>(key: string, event?: PlainEvent) {
  const stored = storedValue({
    key,
    event,
    schema: mapOf(listOfRecords<Note>()),
    fallback: {},
    normalize: toPlaces,
  });

  function toPlaces(value: unknown): PlacedNotes<Note> {
    const places = Object.entries(isPlainObject(value) ? value : {});
    return Object.fromEntries(
      places.filter(([, notes]) => Array.isArray(notes) && notes.length > 0),
    ) as PlacedNotes<Note>;
  }

  /** The change may be made more than once: it must depend on nothing but the notes it is given. */
  function update(change: (places: PlacedNotes<Note>) => PlacedNotes<Note>): void {
    stored.update((places) => toPlaces(change(places)));
  }

  /** Takes the notes whose ids are new at their place. */
  function addMissing(incoming: unknown): { added: number; skipped: number } {
    let counts = { added: 0, skipped: 0 };
    if (!isPlainObject(incoming)) return counts;
    update((current) => {
      counts = { added: 0, skipped: 0 };
      const places = new Map(Object.entries(current));
      for (const [place, offered] of Object.entries(toPlaces(incoming))) {
        const notes = [...(places.get(place) ?? [])];
        places.set(place, notes);
        for (const note of offered) {
          const isNew = Boolean(note?.id) && !notes.some(({ id }) => id === note.id);
          if (isNew) notes.push(note);
          counts[isNew ? 'added' : 'skipped'] += 1;
        }
      }
      return Object.fromEntries(places);
    });
    return counts;
  }

  return { all: stored.get, update, addMissing };
}
