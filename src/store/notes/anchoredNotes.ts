import type { PlainEvent } from '@contract/events';
import type { KeyWith, Values } from '@contract/storedKeys';
import { isPlainObject } from '@core/isPlainObject';
import { recordsWith } from '../fields';
import { storedValue } from '../storedValue';

/** Short notes by their anchor: a chapter, a paragraph. An anchor without any has no key. */
export type AnchoredNotes<Note> = Record<string, Note[]>;

/** Keeps such notes under one key, which two devices may both add to. */
export function createAnchoredNotes<Note extends { id: string }>(
  key: KeyWith<Values['mapOfLists']>,
  { event, defaults }: { event?: PlainEvent; defaults: Partial<Note> },
) {
  const stored = storedValue(key, { fallback: {}, event, normalize: toAnchoredNotes });

  function toAnchoredNotes(byAnchor: AnchoredNotes<Note>): AnchoredNotes<Note> {
    const sound = Object.entries(byAnchor).map(
      ([anchor, notes]) => [anchor, recordsWith(notes, defaults)] as const,
    );
    return Object.fromEntries(sound.filter(([, notes]) => notes.length > 0));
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
      for (const [anchor, offered] of Object.entries(incoming)) {
        if (!Array.isArray(offered)) continue;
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

  function at(anchor: string): Note[] {
    return listAt(stored.get(), anchor);
  }

  function updateAt(anchor: string, change: (notes: Note[]) => Note[]): void {
    update((all) => ({ ...all, [anchor]: change(listAt(all, anchor)) }));
  }

  function listAt(all: AnchoredNotes<Note>, anchor: string): Note[] {
    return Object.hasOwn(all, anchor) ? (all[anchor] ?? []) : [];
  }

  return { all: stored.get, at, updateAt, subscribe: stored.subscribe, update, addMissing };
}
