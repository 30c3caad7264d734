/**
 * A note that one device has renamed and another has edited goes on as one, under its new name: what
 * was written under the old one follows, and meets the usual rules there. The account knows a renamed
 * note as a deleted one that says its new name. Texts tell nothing: many notes begin as one form.
 */
import type { IncomingNote } from '@contract/account';
import { isFailure } from '@contract/notes';
import { moveDrafts } from '../notes/drafts';
import { announceNoteChanges } from '../notes/noteChanges';
import { isSyncPath } from '../notes/noteNames';
import { pendingNoteChanges } from '../notes/noteQueue';
import { noteStorage } from '../notes/notesStore';
import { type ApplyResult, applyNotes } from './applyNotes';
import { equalsBase, type NoteBase, toBase } from './noteBases';
import { fullPathOf, type NoteSyncState, syncPathOf } from './noteSyncState';
import { checkMaySync } from './syncRequest';

/**
 * Renamed elsewhere: the file takes its new name before that arrives, also where it was renamed here
 * meanwhile. Gives the number of such files.
 */
export async function followRenames(
  run: AbortSignal,
  state: NoteSyncState,
  notes: IncomingNote[],
): Promise<number> {
  const { bases, renamed } = state;
  const moved: string[] = [];
  for (const note of notes) {
    const { path } = note;
    const base = bases.get(path);
    const to = note.op === 'del' ? note.movedTo : undefined;
    if (!to || !base || bases.has(to) || !isSyncPath(to)) continue;
    checkMaySync(run);
    const [here = path] = [...renamed.keys()].filter((it) => renamed.get(it)?.from.includes(path));
    if (!(await moveFile(here, to))) continue;
    bases.set(to, base);
    bases.delete(path);
    renamed.delete(here);
    renamed.set(to, { from: [...new Set([path, here])], isElsewhere: true });
    await state.dequeue(
      pendingNoteChanges().filter((change) => [path, here].includes(syncPathOf(change.path))),
    );
    moved.push(to);
  }
  await state.queue(moved, 'put');
  return moved.length;
}

/** False where the note is gone, or another one has the name. */
async function moveFile(path: string, newPath: string): Promise<boolean> {
  const [from, to] = [fullPathOf(path), fullPathOf(newPath)];
  const [spelled = newPath] = await noteStorage.respell(noteStorage.root, [newPath]);
  if (![path, newPath].includes(spelled)) return false;
  const [moved] = await noteStorage.edit(
    [{ path: from, text: null, moveTo: to }],
    noteStorage.root,
  );
  if (!moved || isFailure(moved)) return false;
  moveDrafts(from, to);
  announceNoteChanges([{ op: 'renameNote', path: to, oldPath: from, deleted: false }]);
  return true;
}

/** Edited elsewhere, renamed here: the new text goes to the new name. */
export async function applyUnderNewNames(
  run: AbortSignal,
  state: NoteSyncState,
  notes: IncomingNote[],
): Promise<ApplyResult[]> {
  const { bases } = state;
  const newNames = new Map(
    pendingNoteChanges().map(({ path, movedTo }) => [
      syncPathOf(path),
      movedTo && syncPathOf(movedTo),
    ]),
  );
  const results: ApplyResult[] = [];
  for (const note of notes) {
    const path = newNames.get(note.path);
    const base = bases.get(note.path);
    if (note.op === 'del' || !path || !base || bases.has(path)) continue;
    if (equalsBase(bases, note.path, note.content)) continue;
    bases.set(path, [base[0]]);
    results.push(...(await applyNotes(run, state, [{ ...note, path }])));
    // The account has yet to hear of the new name.
    bases.delete(path);
    bases.set(note.path, toBase(note.content) as NoteBase);
  }
  return results;
}
