import type { PlainEvent } from '@contract/events';
import { isPlainObject } from '@core/isPlainObject';
import { listOfRecords, mapOf } from '../schemas';
import { storedValue } from '../storedValue';

/** Short notes by their anchor: a chapter, a paragraph. An anchor without any has no key. */
export type AnchoredNotes<Note> = Record<string, Note[]>;

/** Keeps such notes under one key, which two devices may both add to. */
export function createAnchoredNotes<Note extends { id: string }>(key: string, event?: PlainEvent) {
  const stored = storedValue({
    key,
    event,
    schema: mapOf(listOfRecords<Note>()),
    fallback: {},
    normalize: toAnchoredNotes,
  });

  function toAnchoredNotes(value: unknown): AnchoredNotes<Note> {
    const byAnchor = Object.entries(isPlainObject(value) ? value : {});
    return Object.fromEntries(
      byAnchor.filter(([, notes]) => Array.isArray(notes) && notes.length > 0),
    ) as AnchoredNotes<Note>;
  }

  /** The change may be made more than once: it must depend on nothing but the notes it is given. */
  function update(change: (byAnchor: AnchoredNotes<Note>) => AnchoredNotes<Note>): void {
    stored.update((byAnchor) => toAnchoredNotes(change(byAnchor)));
  }

  /** Takes the notes whose ids are new at their anchor. */
  function addMissing(incoming: unknown): { added: number; skipped: number } {
    let counts = { added: 0, skipped: 0 };
    if (!isPlainObject(incoming)) return counts;
    update((current) => {
      counts = { added: 0, skipped: 0 };
      const byAnchor = new Map(Object.entries(current));
      for (const [anchor, offered] of Object.entries(toAnchoredNotes(incoming))) {
        const notes = [...(byAnchor.get(anchor) ?? [])];
        byAnchor.set(anchor, notes);
        for (const note of offered) {
          const isNew = Boolean(note?.id) && !notes.some(({ id }) => id === note.id);
          if (isNew) notes.push(note);
          counts[isNew ? 'added' : 'skipped'] += 1;
        }
      }
      return Object.fromEntries(byAnchor);
    });
    return counts;
  }

  /** An odd entry, which a file or another device may have brought, is passed over. */
  function at(anchor: string): Note[] {
    return listAt(stored.get(), anchor);
  }

  function updateAt(anchor: string, change: (notes: Note[]) => Note[]): void {
    update((all) => ({ ...all, [anchor]: change(listAt(all, anchor)) }));
  }

  function listAt(all: AnchoredNotes<Note>, anchor: string): Note[] {
    return Object.hasOwn(all, anchor) ? (all[anchor] ?? []).filter(isPlainObject) : [];
  }

  return { all: stored.get, at, updateAt, subscribe: stored.subscribe, update, addMissing };
}
