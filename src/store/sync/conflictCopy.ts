import type { IncomingNote } from '@contract/account';
import { isFailure, type NoteFailure } from '@contract/notes';
import { noteTitleFromPath, numberedTitle, sanitizeNoteTitle, splitPath } from '../notes/noteNames';
import { noteStorage } from '../notes/notesStore';
import { fullPathOf } from './noteSyncState';

/** With the device's name and a number, the copy's name still fits every file system. */
const TITLE_BYTES = 140;
const DEVICE_LETTERS = 24;

/** Gives the copy's sync path. One that an interrupted run has left is not made again. */
export async function saveConflictCopy(
  note: IncomingNote,
  text: string,
): Promise<string | NoteFailure> {
  for (let number = 1; ; number += 1) {
    const copy = `${splitPath(note.path).folder}${numberedTitle(titleOf(note), number)}.md`;
    const path = fullPathOf(copy);
    const [made] = await noteStorage.edit([{ path, text, expected: null }], noteStorage.root);
    if (!made || !isFailure(made)) return copy;
    if (made.failure !== 'changed') return made;
    const [found] = await noteStorage.read([path], noteStorage.root);
    if (found && !isFailure(found) && found.text === text) return copy;
  }
}

function titleOf({ path, device }: IncomingNote): string {
  const title = noteTitleFromPath(path);
  const { read } = new TextEncoder().encodeInto(title, new Uint8Array(TITLE_BYTES));
  const from = [...sanitizeNoteTitle(device ?? '')].slice(0, DEVICE_LETTERS).join('');
  return `${title.slice(0, read)} (conflict from ${from || 'another device'})`;
}
