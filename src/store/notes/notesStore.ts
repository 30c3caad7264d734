import { emit, on } from '@contract/events';
import { failedTo } from '@/utils/errorReports';
import { storedValue } from '../storedValue';
import { createNotesStore } from './createNotesStore';
import { dbNoteStore } from './dbNoteStore';
import { fileNoteStore } from './fileNoteStore';
import { fromSyncPath, splitPath } from './noteNames';

const host = globalThis.quillmeridianHost;

/** For the sync, whose writes must not be queued, and for indexes. Screens use notesStore. */
export const noteStorage = host ? fileNoteStore(host) : dbNoteStore();

export const notesStore = createNotesStore(noteStorage);

host?.on('notes-mutated', (mutations) => {
  for (const mutation of mutations) emit('qm-note-mutated', mutation);
});
on('qm-account-data-switched', reloadNotesCache);
on('qm-local-data-cleared', deleteAllLocalNotes);

export function isMobileNotes(): boolean {
  return !host;
}

export function appDocumentsRoot(): string | null {
  return host ? splitPath(host.folders.notes).folder.slice(0, -1) : null;
}

/** Where the pictures of scanned notes lie. */
export function scansFolder(): string | null {
  const root = appDocumentsRoot();
  return root && `${root}/MarginScans`;
}

export const chosenNotesFolder = storedValue('qm_notes_folder_path', {
  fallback: '',
  normalize: (path) => (/^([/\\]|[a-z]:)/i.test(path) ? path : ''),
});

/** The one notes folder of every screen: the user's choice, or else the default. */
export function notesFolderPath(): string {
  return (host && chosenNotesFolder.get()) || noteStorage.root;
}

/** A folder that the user chose outside the default one does not follow the account. */
export function isNotesFolderSynced(): boolean {
  const withSlashes = (folder: string) => fromSyncPath('', folder).replaceAll('\\', '/');
  return withSlashes(notesFolderPath()).startsWith(withSlashes(noteStorage.root));
}

/** Every operation waits for this by itself; calling it only starts the loading early. */
export async function initNotesStore(): Promise<true> {
  await noteStorage.load();
  return true;
}

export function reloadNotesCache(): Promise<boolean> {
  return initNotesStore().catch(failedTo('open the notes', false));
}

export function deleteAllLocalNotes(): Promise<boolean> {
  return noteStorage.clear();
}
