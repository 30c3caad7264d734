import type { IncomingNote } from '@contract/account';
import { kvStore } from '../kvStore';
import { fromSyncPath, toSyncPath } from '../notes/noteNames';
import { NOTE_QUEUE_KEY, type NoteChange, pendingNoteChanges } from '../notes/noteQueue';
import { noteStorage } from '../notes/notesStore';
import { LONGEST_TEXT_BYTES } from './batches';
import type { SyncState } from './exchange';
import { toAccountPath, toLocalPath } from './localNames';
import { type NoteBase, type NoteBases, setBase } from './noteBases';
import { save } from './syncRequest';

const BASES_KEY = 'qm_notes_ledger';
const RETRY_KEY = 'qm_notes_retry';

/** A queued change, and the note's base once the account has taken it. */
export interface SentNote {
  change: NoteChange;
  base?: NoteBase;
}

export interface Renamed {
  /** The paths that the note had since the last sync, the account's first. */
  from: string[];
  /** By another device. */
  isElsewhere?: boolean;
}

export interface NoteSyncState extends Omit<SyncState<SentNote>, 'reset'> {
  bases: NoteBases;
  /** By path, the pulled notes that could not be written yet, whole: the cursor has passed them. */
  retry: Map<string, IncomingNote>;
  /** By the path that a note has now. */
  renamed: Map<string, Renamed>;
  /** The notes in the folder whose names keep them on this device. */
  oddPaths: string[];
  /** Whether both are stored and readable. The cursor is worth nothing without them. */
  isIntact(): boolean;
  /** Stores the bases and the retry list. */
  persist(): Promise<void>;
  /** Queues, by their sync paths, those of the notes that are not queued with this operation yet. */
  queue(paths: string[], op: NoteChange['op']): Promise<void>;
  dequeue(done: NoteChange[]): Promise<void>;
}

export const fullPathOf = (path: string) => fromSyncPath(toLocalPath(path), noteStorage.root);
export const syncPathOf = (path: string) => toAccountPath(toSyncPath(path, noteStorage.root));

/** What the sync knows of the notes, for the length of one run. */
export function loadNoteSyncState(run: AbortSignal): NoteSyncState {
  const [storedBases, storedRetry] = [
    readMap<NoteBase>(BASES_KEY),
    readMap<IncomingNote>(RETRY_KEY),
  ];
  const bases: NoteBases = storedBases ?? new Map();
  const retry = storedRetry ?? new Map<string, IncomingNote>();
  let isIntact = storedBases !== null && storedRetry !== null;

  async function persist(): Promise<void> {
    await save(run, () => [
      [BASES_KEY, JSON.stringify([...bases])],
      [RETRY_KEY, JSON.stringify([...retry])],
    ]);
    isIntact = true;
  }

  function changeQueue(change: (queue: NoteChange[]) => NoteChange[]): Promise<void> {
    return save(run, () => [[NOTE_QUEUE_KEY, JSON.stringify(change(pendingNoteChanges()))]]);
  }

  return {
    kind: 'notes',
    mostBytes: LONGEST_TEXT_BYTES,
    bases,
    retry,
    renamed: new Map(
      pendingNoteChanges().flatMap(({ path, movedTo }) =>
        movedTo ? [[syncPathOf(movedTo), { from: [syncPathOf(path)] }]] : [],
      ),
    ),
    oddPaths: [],
    isIntact: () => isIntact,
    persist,
    async acknowledge(sent) {
      for (const { change, base } of sent) setBase(bases, syncPathOf(change.path), base);
      await persist();
    },
    async queue(paths, op) {
      if (paths.length === 0) return;
      const wanted = new Set(paths.map(fullPathOf));
      await changeQueue((changes) => {
        const kept = changes.filter((change) => change.op === op || !wanted.has(change.path));
        const queued = new Set(kept.map(({ path }) => path));
        const added = [...wanted].filter((path) => !queued.has(path));
        return [...kept, ...added.map((path) => ({ path, op, at: Date.now() }))];
      });
    },
    async dequeue(done) {
      if (done.length === 0) return;
      // A note that was changed again meanwhile has a later time, and stays.
      const times = new Map(done.map(({ path, at }) => [path, at]));
      await changeQueue((changes) => changes.filter(({ path, at }) => times.get(path) !== at));
    },
  };
}

/** Null for one that is missing or damaged. */
function readMap<Value>(key: string): Map<string, Value> | null {
  const stored = kvStore.getJSON<unknown>(key, null);
  const isPair = (pair: unknown) => Array.isArray(pair) && typeof pair[0] === 'string' && pair[1];
  return Array.isArray(stored) && stored.every(isPair) ? new Map(stored) : null;
}
