/**
 * A note that something else has emptied, or filled with what is no text, gets the account's text back.
 * The host keeps the damaged bytes beside it.
 */
import { isFailure, type NoteStamp } from '@contract/notes';
import { isDamagedText } from '@core/text/isDamagedText';
import { logDamage } from '../damage';
import { pendingNoteChanges } from '../notes/noteQueue';
import { noteStorage } from '../notes/notesStore';
import { applyNotes } from './applyNotes';
import { slices } from './batches';
import { equalsBase } from './noteBases';
import { fullPathOf, type NoteSyncState, syncPathOf } from './noteSyncState';
import { checkMaySync, syncRequest } from './syncRequest';

/** Of the notes that have changed since the last sync, gives those that are sound again. */
export async function restoreDamagedNotes(
  run: AbortSignal,
  state: NoteSyncState,
  changed: string[],
): Promise<Set<string>> {
  const restored = new Set<string>();
  for (const slice of slices(changed.filter((path) => state.bases.has(path)))) {
    const reads = await noteStorage.read(slice.map(fullPathOf), noteStorage.root);
    for (const [at, path] of slice.entries()) {
      const read = reads[at];
      if (!read || isFailure(read)) continue;
      const isEmptied = read.text === '' && wasEmptiedElsewhere(state, path, read);
      if (!isEmptied && !isDamagedText(read.text)) continue;
      checkMaySync(run);
      const { content } = await syncRequest(run, 'POST /notes/read', { path });
      if (!content || isDamagedText(content)) continue;
      state.bases.delete(path);
      await applyNotes(run, state, [{ path, op: 'put', content, device: '' }]);
      const [hash = '', size, modified] = state.bases.get(path) ?? [];
      if (isEmptied) state.bases.set(path, [hash, size, modified, true]);
      await state.persist();
      restored.add(path);
      logDamage(path, 'it is back from the account');
    }
  }
  return restored;
}

/**
 * The workbench queues a note after it has written it. Another program may have lost the text, or have
 * saved what the user deleted: who empties a note again means it.
 */
function wasEmptiedElsewhere({ bases }: NoteSyncState, path: string, { modified }: NoteStamp) {
  const isOwn = pendingNoteChanges().some(
    (change) => syncPathOf(change.path) === path && change.at >= Math.floor(modified),
  );
  const [, , , wasRestored] = bases.get(path) ?? [];
  return !isOwn && !wasRestored && !equalsBase(bases, path, '');
}
