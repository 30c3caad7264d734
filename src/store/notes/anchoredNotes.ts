import type { PlainEvent } from '@contract/events';
import type { KeyWith, Values } from '@contract/storedKeys';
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
    return withoutEmpty(Object.fromEntries(sound));
  }

  /** The change may be made more than once: it must depend on nothing but the notes it is given. */
  function update(change: (byAnchor: AnchoredNotes<Note>) => AnchoredNotes<Note>): void {
    stored.update((byAnchor) => withoutEmpty(change(byAnchor)));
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

  return { all: stored.get, at, updateAt, subscribe: stored.subscribe, update };
}

function withoutEmpty<Note>(byAnchor: AnchoredNotes<Note>): AnchoredNotes<Note> {
  return Object.fromEntries(Object.entries(byAnchor).filter(([, notes]) => notes.length > 0));
}
