import { randomLetters } from '@/utils/ids';
import { withEdit } from './edits';
import { type StoredValue, storedValue } from './storedValue';

/** What the user writes on a verse that debates were fought over. */
export interface DialecticalNote {
  id: string;
  /** HTML of the small rich-text editor. */
  text: string;
  verseRef: string;
  /** Epoch milliseconds. */
  created: number;
}

/** By verse, as the debates' tags name it: "Acts 2:38", "Genesis 26:3-4". */
type DialecticalNotesMap = Readonly<Record<string, readonly DialecticalNote[]>>;

const stored: StoredValue<DialecticalNotesMap> = storedValue('qm_dialectical_notes', {
  fallback: {},
});

export const allDialecticalNotes = stored.get;
export const subscribeDialecticalNotes = stored.subscribe;

export function getDialecticalNotes(verseRef: string): readonly DialecticalNote[] {
  return notesIn(stored.get(), verseRef).filter((note) => typeof note?.text === 'string');
}

function notesIn(all: DialecticalNotesMap, verseRef: string): readonly DialecticalNote[] {
  return Object.hasOwn(all, verseRef) ? (all[verseRef] ?? []) : [];
}

/** Nothing when the note could not be stored. */
export function addDialecticalNote(
  verseRef: string,
  text: string,
  id = `dn_${Date.now()}_${randomLetters(5)}`,
): DialecticalNote | undefined {
  const note = { id, text, verseRef, created: Date.now() };
  change(verseRef, (notes) => [...notes, note]);
  return findNote(verseRef, note.id);
}

/**
 * `known` is the text that this one was made from. A note goes with its last word, whoever wrote it.
 * False when the note does not hold the text now: it could not be stored, or the note is gone.
 */
export function editDialecticalNote(
  verseRef: string,
  id: string,
  text: string,
  known: string,
): boolean {
  const edit = { typed: { text }, read: { text: known } };
  let edited: DialecticalNote | undefined;
  change(verseRef, (notes) =>
    notes.flatMap((note) => {
      if (note?.id !== id) return note;
      edited = withEdit(stored.key, note, edit);
      return edited.text ? edited : [];
    }),
  );
  return edited !== undefined && (findNote(verseRef, id)?.text ?? '') === edited.text;
}

export function deleteDialecticalNote(verseRef: string, id: string): void {
  change(verseRef, (notes) => notes.filter((note) => note && note.id !== id));
}

function findNote(verseRef: string, id: string): DialecticalNote | undefined {
  return getDialecticalNotes(verseRef).find((note) => note.id === id);
}

/** A verse without notes has no entry. */
function change(
  verseRef: string,
  make: (notes: readonly DialecticalNote[]) => DialecticalNote[],
): void {
  stored.update((all) => {
    const { [verseRef]: _, ...others } = all;
    const notes = make(notesIn(all, verseRef));
    return notes.length > 0 ? { ...all, [verseRef]: notes } : others;
  });
}
