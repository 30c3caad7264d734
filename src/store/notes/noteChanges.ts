import { emit } from '@contract/events';
import type { NoteMutation } from '@contract/notes';
import { isSyncPath, toSyncPath } from './noteNames';
import { enqueueNoteChanges } from './noteQueue';

/** Notifies every window of this device. */
export function announceNoteChanges(mutations: NoteMutation[]): void {
  if (mutations.length === 0) return;
  globalThis.quillmeridianHost?.send('notes-mutated', mutations);
  for (const mutation of mutations) emit('qm-note-mutated', mutation);
}

/** Queues the user's changes of synced notes for the account, and announces all. */
export function reportNoteChanges(root: string, mutations: NoteMutation[]): void {
  const changes = mutations.flatMap(({ path, oldPath, deleted }) => [
    ...(oldPath ? [{ path: oldPath, op: 'del' as const, movedTo: path }] : []),
    { path, op: deleted ? ('del' as const) : ('put' as const) },
  ]);
  enqueueNoteChanges(changes.filter(({ path }) => isSyncPath(toSyncPath(path, root))));
  announceNoteChanges(mutations);
}
