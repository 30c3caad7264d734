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
  if (!path) return;
  kvStore.updateItems(() => {
    const others = pendingNoteChanges().filter((change) => change.path !== path);
    return [[NOTE_QUEUE_KEY, JSON.stringify([...others, { path, op, at: Date.now() }])]];
  });
}
