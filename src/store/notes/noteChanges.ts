import { emit } from '@contract/events';
import type { NoteMutation } from '@contract/notes';
import { isSyncPath, toSyncPath } from './noteNames';
import { enqueueNoteChange } from './noteQueue';

/** Tells every window of this device. */
export function announceNoteChanges(mutations: NoteMutation[]): void {
  if (mutations.length === 0) return;
  globalThis.quillmeridianHost?.send('notes-mutated', mutations);
  for (const mutation of mutations) emit('qm-note-mutated', mutation);
}

/** Queues the user's change for the account, if the note is one that follows it, and announces it. */
export function reportNoteChange(root: string, mutation: NoteMutation): void {
  const { path, oldPath, deleted } = mutation;
  const follows = (path: string) => isSyncPath(toSyncPath(path, root));
  if (oldPath && follows(oldPath)) enqueueNoteChange(oldPath, 'del');
  if (follows(path)) enqueueNoteChange(path, deleted ? 'del' : 'put');
  announceNoteChanges([mutation]);
}
