import { on } from '@contract/events';
import { isFailure } from '@contract/notes';
import { oneAtATime } from '@core/oneAtATime';
import type { NoteFile } from './noteNames';
import { noteStorage, notesFolderPath, notesStore } from './notesStore';

export interface NoteWithText extends NoteFile {
  content: string;
}

interface Options {
  /** Reads every note again. */
  force?: boolean;
  /** Awaited between two reads. */
  pause?: () => Promise<void>;
}

const NOTES_A_READ = 100;

const enqueue = oneAtATime();
let known = new Map<string, NoteWithText>();
let lastListed: { folder: string; files: NoteFile[] } | undefined;

on('qm-account-data-switched', () => {
  known.clear();
  lastListed = undefined;
});
// Two saves can fall into one tick of the disk's clock.
on('qm-note-mutated', ({ path }) => known.delete(path));

/**
 * The notes of the notes folder with their texts, the last changed first. Only what has changed is
 * read again, and a note that has not is the same object as before. An unreadable note is empty.
 */
export function loadNoteTexts({ force, pause }: Options = {}): Promise<NoteWithText[]> {
  return enqueue(async () => {
    const folder = notesFolderPath();
    const files = await notesStore.listNotes(folder);
    lastListed = { folder, files };
    const kept = force ? [] : files.flatMap((file) => unchanged(file) ?? []);
    const notes = new Map(kept.map((note) => [note.fullPath, note]));
    known = new Map(notes);

    const changed = files.filter(({ fullPath }) => !notes.has(fullPath));
    for (let start = 0; start < changed.length; start += NOTES_A_READ) {
      await pause?.();
      for (const note of await read(changed.slice(start, start + NOTES_A_READ))) {
        notes.set(note.fullPath, note);
        known.set(note.fullPath, note);
      }
    }
    return files.map((file) => notes.get(file.fullPath) ?? { ...file, content: '' });
  });
}

/** The notes folder as it was last seen, to show while it is listed again. */
export function lastListedNotes(): NoteFile[] | null {
  return lastListed?.folder === notesFolderPath() ? lastListed.files : null;
}

function unchanged({ fullPath, modified, size }: NoteFile): NoteWithText | undefined {
  const note = known.get(fullPath);
  return note?.modified === modified && note.size === size ? note : undefined;
}

async function read(files: NoteFile[]): Promise<NoteWithText[]> {
  const reads = await noteStorage.read(files.map(({ fullPath }) => fullPath));
  return files.flatMap((file, at) => {
    const read = reads[at];
    return read && !isFailure(read) ? { ...file, content: read.text } : [];
  });
}
