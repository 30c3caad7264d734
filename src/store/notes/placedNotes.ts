import { kvStore } from '../kvStore';
import { mergeByRecord, registerMerge } from '../merges';

/** Short notes by the place they stand at: a chapter, a paragraph. A place without any has no key. */
export type PlacedNotes<Note> = Record<string, Note[]>;

/** Keeps such notes under one key, which two devices may both add to. */
export function createPlacedNotes<Note extends { id: string }>(key: string) {
  registerMerge(key, mergeByRecord({ tidy: toPlaces }));

  function toPlaces(value: unknown): PlacedNotes<Note> {
    const places = Object.entries(isMap(value) ? value : {});
    return Object.fromEntries(
      places.filter(([, notes]) => Array.isArray(notes) && notes.length > 0),
    );
  }

  /** The change may be made more than once: it must depend on nothing but the notes it is given. */
  function update(change: (places: PlacedNotes<Note>) => PlacedNotes<Note>): void {
    kvStore.updateJSON<unknown>(key, {}, (stored) => toPlaces(change(toPlaces(stored))));
  }

  /** Takes the notes whose ids are new at their place. */
  function addMissing(incoming: unknown): { added: number; skipped: number } {
    let counts = { added: 0, skipped: 0 };
    if (!isMap(incoming)) return counts;
    update((stored) => {
      counts = { added: 0, skipped: 0 };
      const places = new Map(Object.entries(stored));
      for (const [place, offered] of Object.entries(toPlaces(incoming))) {
        const notes = places.get(place) ?? [];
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

  return { all: () => toPlaces(kvStore.getJSON<unknown>(key, {})), update, addMissing };
}

function isMap(value: unknown): value is object {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
