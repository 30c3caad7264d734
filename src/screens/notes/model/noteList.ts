/** The notes of the folder: first their names, then their texts, and after that only what changes. */
import { isFailure } from '@contract/notes';
import { oneAtATime } from '@core/oneAtATime';
import { isSyncPath, type NoteFile, toNoteFile, toSyncPath } from '@/store/notes/noteNames';
import { initNotesStore, noteStorage, notesFolderPath, notesStore } from '@/store/notes/notesStore';
import { lastListedNotes, loadNoteTexts, type NoteWithText } from '@/store/notes/noteTexts';
import { rebuildBibleBacklinks } from '@/store/noteText/backlinkUpdates';
import { findNoteByTitle } from '@/store/noteText/findNote';
import { saveLibraryBacklinks } from '@/store/noteText/libraryBacklinks';
import { failedTo } from '@/utils/errorReports';
import { createObservable } from '@/utils/observable';
import { runGeneratorSliced, yieldToEventLoop } from '@/utils/slices';
import { scanNotes } from './noteIndex';

/** For more changes than this, the folder is listed again. */
const MOST_SINGLE_READS = 50;

export interface NoteListState {
  /** False while the notes' storage can't be used. */
  isReady: boolean;
  /** The folder that the user chose is gone, perhaps with its drive. */
  isFolderGone: boolean;
  /** The last changed first; null until the folder has been listed. */
  files: readonly NoteFile[] | null;
  /** The same notes, once they have been read and scanned. */
  notes: readonly NoteWithText[] | null;
}

export function createNoteList(warn: (message: string) => void) {
  const state = createObservable<NoteListState>({
    isReady: false,
    isFolderGone: false,
    files: null,
    notes: null,
  });
  const enqueue = oneAtATime();

  async function openFolder(): Promise<boolean> {
    if (!(await initNotesStore().catch(failedTo('open the notes', false)))) {
      warn('Could not initialize notes storage on this device.');
      return false;
    }
    const folder = notesFolderPath();
    state.set({ isReady: true, files: lastListedNotes(), notes: null });
    if (!(await reachFolder())) return false;
    state.set({ files: await notesStore.listNotes(folder) });
    await readAll();
    return true;
  }

  async function reachFolder(): Promise<boolean> {
    const isFolderGone = !(await notesStore.ensureFolderExists(notesFolderPath()));
    state.set(isFolderGone ? { isFolderGone, files: [], notes: [] } : { isFolderGone });
    return !isFolderGone;
  }

  async function readAll(): Promise<void> {
    if (!(await reachFolder())) return;
    const notes = await loadNoteTexts({ pause: yieldToEventLoop });
    const before = state.get().notes;
    if (before?.length === notes.length && notes.every((note, at) => note === before[at])) return;
    await publish(notes);
    // The page follows its own changes; this finds those of other programs.
    rebuildBibleBacklinks();
  }

  async function readSome(paths: string[]): Promise<void> {
    const { notes } = state.get();
    if (!notes || paths.length > MOST_SINGLE_READS) return readAll();
    const folder = notesFolderPath();
    const inside = paths.filter((path) => isSyncPath(toSyncPath(path, folder)));
    const reads = await noteStorage.read(inside);
    const changed = inside.flatMap((path, at) => {
      const read = reads[at];
      if (!read || isFailure(read)) return [];
      const file = toNoteFile(folder, { ...read, relativePath: toSyncPath(path, folder) });
      return { ...file, content: read.text };
    });
    const others = notes.filter(({ fullPath }) => !inside.includes(fullPath));
    await publish([...changed, ...others].sort(byNewest));
  }

  async function publish(notes: NoteWithText[]): Promise<void> {
    await runGeneratorSliced(scanNotes(notes));
    state.set({ files: notes, notes });
    await yieldToEventLoop();
    await saveLibraryBacklinks(notes);
  }

  /** Also finds a note that came after the list was last read. */
  async function find(title: string): Promise<NoteFile | null> {
    await readAll();
    return findNoteByTitle(state.get().files ?? [], title);
  }

  return {
    state,
    /** False when the folder can't be reached. */
    openFolder: () => enqueue(openFolder),
    refresh: () => enqueue(readAll),
    find: (title: string) => enqueue(() => find(title)),
    update: (paths: string[]) => enqueue(() => readSome(paths)),
  };
}

function byNewest(a: NoteFile, b: NoteFile): number {
  return a.modified === b.modified ? 0 : a.modified < b.modified ? 1 : -1;
}
