/**
 * A note that something else has emptied, or filled with what is no text, gets the account's text back.
 * The host keeps the damaged bytes beside it, and an open editor writes its own words over or into it.
 */
import { isFailure } from '@contract/notes';
import { isDamagedText, isSoundText } from '@core/text/isDamagedText';
import { logDamage } from '../damage';
import { announceNoteChanges } from '../notes/noteChanges';
import { isOwnWrite } from '../notes/noteQueue';
import { noteStorage } from '../notes/notesStore';
import { slices } from './batches';
import { equalsBase, hashOf } from './noteBases';
import { fullPathOf, type NoteSyncState } from './noteSyncState';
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
      // Who empties a note again, or in the workbench, means it.
      const [, , , wasRestored] = state.bases.get(path) ?? [];
      const isEmptied = !read.text.trim() && !wasRestored && !isOwnWrite(fullPathOf(path), read);
      if (!isEmptied && !isDamagedText(read.text)) continue;
      checkMaySync(run);
      if (await restore(run, state, { path, text: read.text, isEmptied })) restored.add(path);
    }
  }
  return restored;
}

/** False where the account has no sound text either, or the disk refuses it. */
async function restore(
  run: AbortSignal,
  { bases, persist }: NoteSyncState,
  { path, text, isEmptied }: { path: string; text: string; isEmptied: boolean },
): Promise<boolean> {
  const { content } = await syncRequest(run, 'POST /notes/read', { path });
  if (!content || !isSoundText(content)) return false;
  const fullPath = fullPathOf(path);
  const change = { op: 'writeNote', path: fullPath, oldPath: null, deleted: false };
  announceNoteChanges([{ ...change, damage: 'found' }]);
  const edit = { path: fullPath, text: content, expected: text };
  const [written] = await noteStorage.edit([edit], noteStorage.root);
  if (!written || isFailure(written)) return false;
  const damage = equalsBase(bases, path, content) ? 'mended' : 'mended with news';
  announceNoteChanges([{ ...change, damage }]);
  bases.set(path, [hashOf(content), written.size, written.modified, isEmptied]);
  await persist();
  logDamage(path, 'it is back from the account');
  return true;
}
