/*
 * Passes each storage operation to the desktop host and keeps no notes in memory. A rejected call
 * becomes a value of the kind its caller awaits.
 */
import type { HostBridge } from '@contract/channels';
import type { NoteFailure } from '@contract/notes';
import { fromSyncPath } from './noteNames';
import type { NoteStorage } from './noteStorage';

/** One Markdown file a note, in a folder of the user's documents. */
export function fileNoteStore(host: HostBridge): NoteStorage {
  return {
    root: host.folders.notes,
    trashFolder: fromSyncPath('.trash', host.folders.notes),
    load: async () => {},
    clear: async () => false,
    makeFolder: (path) =>
      host.invoke('folder-make', { path }).then(() => true, logged('ensureFolderExists', false)),
    list: (folder) => host.invoke('notes-list', { folder }).catch(logged('listNotes', [])),
    // If the host fails, the paths stay spelled as they were given.
    respell: (folder, paths) =>
      host.invoke('notes-respell', { folder, paths }).catch(logged('respell', paths)),
    read: (paths, within) => host.invoke('notes-read', { paths, within }).catch(failEach(paths)),
    edit: (edits, within) => host.invoke('notes-edit', { edits, within }).catch(failEach(edits)),
    // False makes `deleteToTrash` move the note to the app's own trash folder instead.
    toSystemTrash: (path) =>
      host.invoke('notes-trash', { path }).catch(({ message }: Error) => {
        console.warn('OS trash failed, using app trash:', message);
        return false;
      }),
  };
}

function logged<T>(operation: string, fallback: T) {
  return (error: Error) => {
    console.error(`${operation} failed:`, error.message);
    return fallback;
  };
}

/**
 * Callers match outcomes to entries by position, so one failed call for three paths gives three
 * failures with the same message.
 */
function failEach(entries: unknown[]) {
  return ({ message }: Error) => entries.map((): NoteFailure => ({ failure: 'error', message }));
}
