import type { IncomingNote } from '@contract/account';
import { nextTask } from '@/utils/slices';
import { kvStore } from '../kvStore';
import { fromSyncPath, isSyncPath, toSyncPath } from '../notes/noteNames';
import { NOTE_QUEUE_KEY, type NoteChange, pendingNoteChanges } from '../notes/noteQueue';
import { noteStorage } from '../notes/notesStore';
import type { SyncState } from './exchange';
import { hasBaseStamp, type NoteBase, type NoteBases, setBase } from './noteBases';
import { setNotesCursor } from './syncMarkers';
import { save } from './syncRequest';

const BASES_KEY = 'qm_notes_ledger';
const RETRY_KEY = 'qm_notes_retry';

/** A queued change, and what the account holds once it has taken it. */
export interface SentNote {
  change: NoteChange;
  base?: NoteBase;
}

export interface NoteSyncState extends SyncState<SentNote> {
  bases: NoteBases;
  /** The cursor stays with the device, and is worth nothing without the bases it was moved for. */
  isIntact(): boolean;
  /** By path, the pulled notes that could not be written yet, whole: the cursor has passed them. */
  retry: Map<string, IncomingNote>;
  /** Stores the bases and the retry list. */
  persist(): Promise<void>;
  /** Queues, by their sync paths, those of the notes that are not queued yet. */
  queue(paths: string[], op: NoteChange['op']): Promise<void>;
  dequeue(done: NoteChange[]): Promise<void>;
  /** Finds by their stamps the notes that another program changed, or a crash kept off the queue. */
  queueChanged(): Promise<void>;
}

export const fullPathOf = (path: string) => fromSyncPath(path, noteStorage.root);
export const syncPathOf = (fullPath: string) => toSyncPath(fullPath, noteStorage.root);

/** What the sync knows of the notes, for the length of one run. */
export function loadNoteSyncState(run: AbortSignal): NoteSyncState {
  const bases: NoteBases = new Map(kvStore.getJSON(BASES_KEY, []));
  const retry = new Map<string, IncomingNote>(kvStore.getJSON(RETRY_KEY, []));

  function persist(): Promise<void> {
    return save(run, () => [
      [BASES_KEY, JSON.stringify([...bases])],
      [RETRY_KEY, retry.size > 0 ? JSON.stringify([...retry]) : null],
    ]);
  }

  function changeQueue(change: (queue: NoteChange[]) => NoteChange[]): Promise<void> {
    return save(run, () => [[NOTE_QUEUE_KEY, JSON.stringify(change(pendingNoteChanges()))]]);
  }

  async function queue(paths: string[], op: NoteChange['op']): Promise<void> {
    if (paths.length === 0) return;
    await changeQueue((changes) => {
      const queued = new Set(changes.map(({ path }) => path));
      const fresh = paths.map(fullPathOf).filter((path) => !queued.has(path));
      return [...changes, ...fresh.map((path) => ({ path, op, at: Date.now() }))];
    });
  }

  async function queueChanged(): Promise<void> {
    const listed = await noteStorage.list(noteStorage.root);
    const present = new Set(listed.map(({ relativePath }) => relativePath));
    const gone = [...bases.keys()].filter((path) => !present.has(path));
    if (listed.length === 0) return fetchAgain(gone);
    const changed = listed.filter((note) => !hasBaseStamp(bases, note.relativePath, note));
    const paths = changed.map(({ relativePath }) => relativePath).filter(isSyncPath);
    await nextTask();
    await queue(paths, 'put');
    await queue(gone, 'del');
  }

  /** A folder that was moved away or lost is no wish to delete every note everywhere. */
  async function fetchAgain(gone: string[]): Promise<void> {
    const queued = new Set(pendingNoteChanges().map(({ path }) => syncPathOf(path)));
    const lost = gone.filter((path) => !queued.has(path));
    if (lost.length === 0) return;
    await setNotesCursor('');
    for (const path of lost) bases.delete(path);
    await persist();
  }

  return {
    bases,
    retry,
    persist,
    queue,
    queueChanged,
    kind: 'notes',
    isIntact: () => kvStore.getItem(BASES_KEY) !== null,
    async reset() {
      bases.clear();
      await persist();
      await queueChanged();
    },
    async acknowledge(sent) {
      for (const { change, base } of sent) setBase(bases, syncPathOf(change.path), base);
      await persist();
    },
    dequeue(done) {
      // A note that was changed again meanwhile has a later time, and stays.
      const times = new Map(done.map(({ path, at }) => [path, at]));
      return changeQueue((changes) => changes.filter(({ path, at }) => times.get(path) !== at));
    },
  };
}
