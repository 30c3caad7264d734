import { kvStore } from '../kvStore';

export const NOTE_QUEUE_KEY = 'qm_notes_sync_queue';

/** A change that has not been pushed yet. */
export interface NoteChange {
  /** The note's full path on this device. */
  path: string;
  op: 'put' | 'del';
  /** Epoch milliseconds. */
  at: number;
}

/** Oldest first, one for each path. */
export function pendingNoteChanges(): NoteChange[] {
  const stored = kvStore.getJSON<unknown>(NOTE_QUEUE_KEY, []);
  return Array.isArray(stored) ? stored.filter((change) => typeof change?.path === 'string') : [];
}

export function pendingCount(): number {
  return pendingNoteChanges().length;
}

export function enqueueNoteChange(path: string, op: NoteChange['op'] = 'put'): void {
  if (path) enqueueNoteChanges([{ path, op }]);
}

/** In one write. Of several changes of one path the last counts. */
export function enqueueNoteChanges(changes: Omit<NoteChange, 'at'>[]): void {
  if (changes.length === 0) return;
  const latest = new Map(changes.map((change) => [change.path, change]));
  kvStore.updateItems(() => {
    const others = pendingNoteChanges().filter(({ path }) => !latest.has(path));
    const added = [...latest.values()].map((change) => ({ ...change, at: Date.now() }));
    return [[NOTE_QUEUE_KEY, JSON.stringify([...others, ...added])]];
  });
}
