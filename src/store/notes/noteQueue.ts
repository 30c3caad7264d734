import type { NoteStamp } from '@contract/notes';
import { kvStore } from '../kvStore';

export const NOTE_QUEUE_KEY = 'qm_notes_sync_queue';

/** A change that has not been pushed yet. */
export interface NoteChange {
  /** The note's full path on this device. */
  path: string;
  op: 'put' | 'del';
  /** Where a renamed note is now, whose old name this is. */
  movedTo?: string;
  /** Epoch milliseconds. */
  at: number;
}

/** Oldest first, one for each path. */
export function pendingNoteChanges(): NoteChange[] {
  const stored = kvStore.getJSON<unknown>(NOTE_QUEUE_KEY, []);
  return Array.isArray(stored) ? stored.filter((change) => typeof change?.path === 'string') : [];
}

/** Of an emptied note nothing is sent. It stays queued, and nobody has to wait for it. */
const emptied = new Set<string>();

export function markEmptied({ path }: NoteChange): void {
  emptied.add(path);
}

export function pendingCount(): number {
  return pendingNoteChanges().filter(({ path }) => !emptied.has(path)).length;
}

/** The workbench queues a note after it has written it. Other programs don't. */
export function isOwnWrite(path: string, { modified }: NoteStamp): boolean {
  return pendingNoteChanges().some(
    (change) => change.path === path && change.at >= Math.floor(modified),
  );
}

export function enqueueNoteChange(path: string, op: NoteChange['op'] = 'put'): void {
  if (path) enqueueNoteChanges([{ path, op }]);
}

/** In one write. Of several changes of one path the last counts. */
export function enqueueNoteChanges(changes: Omit<NoteChange, 'at'>[]): void {
  if (changes.length === 0) return;
  const latest = new Map(changes.map((change) => [change.path, change]));
  for (const path of latest.keys()) emptied.delete(path);
  kvStore.updateItems(() => {
    const others = pendingNoteChanges().filter(({ path }) => !latest.has(path));
    const added = [...latest.values()].map((change) => ({ ...change, at: Date.now() }));
    const queue = [...others, ...added].map((change) => followName(change, latest));
    return [[NOTE_QUEUE_KEY, JSON.stringify(queue)]];
  });
}

/** A renamed note may be renamed again, or deleted, before the account hears of it. */
function followName(change: NoteChange, latest: Map<string, Omit<NoteChange, 'at'>>): NoteChange {
  const next = latest.get(change.movedTo ?? '');
  return next?.op === 'del' ? { ...change, movedTo: next.movedTo } : change;
}
