import type { IncomingNote } from '@contract/account';
import { isFailure, type NoteEdited, type NoteFailure, type NoteRead } from '@contract/notes';
import {
  fitting,
  noteTitleFromPath,
  numberedTitle,
  sanitizeNoteTitle,
  splitPath,
} from '../notes/noteNames';
import { noteStorage } from '../notes/notesStore';
import { toLocalPath } from './localNames';
import { fullPathOf } from './noteSyncState';

/** With the device's name and a number, the copy's name still fits every file system. */
const TITLE_BYTES = 140;
const DEVICE_LETTERS = 24;

const { root } = noteStorage;

export function conflictPath({ path, device }: IncomingNote): string {
  const from = [...sanitizeNoteTitle(device ?? '')].slice(0, DEVICE_LETTERS).join('');
  const { folder } = splitPath(toLocalPath(path));
  const title = fitting(noteTitleFromPath(path), TITLE_BYTES);
  return `${folder}${title} (conflict from ${from || 'another device'}).md`;
}

/**
 * Saves the text under the sync path, with a number if that is taken, and gives the path it got.
 * A copy that an interrupted run has left is not made again.
 */
export async function saveCopy(wanted: string, text: string): Promise<string | NoteFailure> {
  const { folder } = splitPath(wanted);
  for (let number = 1; ; number += 1) {
    const numbered = `${folder}${numberedTitle(noteTitleFromPath(wanted), number)}.md`;
    const [copy = numbered] = await noteStorage.respell(root, [numbered]);
    const path = fullPathOf(copy);
    const made = (await noteStorage.edit([{ path, text, expected: null }], root))[0] as NoteEdited;
    if (!isFailure(made)) return copy;
    if (made.failure !== 'changed') return made;
    const found = (await noteStorage.read([path], root))[0] as NoteRead;
    if (!isFailure(found) && found.text === text) return copy;
  }
}
