import { emit } from '@contract/events';
import type { NoteMutation } from '@contract/notes';
import { isSyncPath, toSyncPath } from './noteNames';
import { enqueueNoteChange } from './noteQueue';

/** Notifies every window of this device. */
export function announceNoteChanges(mutations: NoteMutation[]): void {
  if (mutations.length === 0) return;
  globalThis.quillmeridianHost?.send('notes-mutated', mutations);
  for (const mutation of mutations) emit('qm-note-mutated', mutation);
}

/** Queues the user's change for the account, if the note is a synced one, and announces it. */
export function reportNoteChange(root: string, mutation: NoteMutation): void {
  const { path, oldPath, deleted } = mutation;
  const isSynced = (path: string) => isSyncPath(toSyncPath(path, root));
  if (oldPath && isSynced(oldPath)) enqueueNoteChange(oldPath, 'del');
  if (isSynced(path)) enqueueNoteChange(path, deleted ? 'del' : 'put');
  announceNoteChanges([mutation]);
}
