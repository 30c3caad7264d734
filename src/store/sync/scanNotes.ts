/**
 * Compares the notes folder with the bases, to find what another program has done or a crash has
 * kept off the queue. A few missing notes were deleted by the user; many have been lost.
 */
import { isFailure } from '@contract/notes';
import { yieldToEventLoop } from '@/utils/slices';
import { isOddPath, isSyncPath, splitPath } from '../notes/noteNames';
import { type NoteChange, pendingNoteChanges } from '../notes/noteQueue';
import { noteStorage } from '../notes/notesStore';
import { slices } from './batches';
import { saveCopy } from './conflictCopy';
import { restoreDamagedNotes } from './damagedNotes';
import { toAccountPath, toLocalPath } from './localNames';
import { hasBaseStamp, hashOf } from './noteBases';
import { fullPathOf, type NoteSyncState, syncPathOf } from './noteSyncState';
import { setNotesCursor } from './syncMarkers';
import { checkMaySync, syncRequest } from './syncRequest';

const MANY_NOTES = 5;

export async function scanNotes(run: AbortSignal, state: NoteSyncState): Promise<void> {
  const folder = await compareFolder(state);
  const { absent, untouched, lostUnsent } = folder;
  state.oddPaths = folder.odd;
  const restored = await restoreDamagedNotes(run, state, folder.changed);
  const changed = folder.changed.filter((path) => !restored.has(path));
  const moved = await findMoved(state, folder.unexplained, changed);
  const missing = folder.unexplained.filter((path) => !moved.has(path));

  if (lostUnsent.length > 0) {
    // One may have been the new name of a renamed note, so the queued deletions are void too.
    await fetchAgain(run, state, [...absent, ...doubtful(state, changed, untouched)]);
    await state.dequeue(lostUnsent);
  } else if (isMany(missing.length, state.bases.size, untouched.length)) {
    await fetchAgain(run, state, [...missing, ...doubtful(state, changed, untouched)]);
    await state.queue([...moved], 'del');
  } else {
    for (const path of missing) {
      if (await saveToTrash(run, path)) await state.queue([path], 'del');
      else await fetchAgain(run, state, [path]);
    }
    await state.queue([...moved], 'del');
  }
  await state.queue(changed, 'put');
}

/** A note that the user changes while the folder is listed is left to the next scan. */
async function compareFolder({ bases }: NoteSyncState) {
  const idOf = ({ path, at }: NoteChange) => `${at} ${path}`;
  const pathsOf = (changes: NoteChange[]) => new Set(changes.map(({ path }) => syncPathOf(path)));

  const queuedBefore = new Set(pendingNoteChanges().map(idOf));
  const listed = (await noteStorage.list(noteStorage.root)).map((note) => ({
    ...note,
    path: toAccountPath(note.relativePath),
  }));
  await yieldToEventLoop();
  const queue = pendingNoteChanges();
  const recent = pathsOf(queue.filter((change) => !queuedBefore.has(idOf(change))));
  const deleted = pathsOf(queue.filter(({ op }) => op === 'del'));
  const present = new Set(listed.map(({ path }) => path));
  const isAbsent = (path: string) => !present.has(path) && !recent.has(path);

  const untouched: string[] = [];
  const changed: string[] = [];
  for (const note of listed) {
    const { path } = note;
    if (hasBaseStamp(bases, path, note)) untouched.push(path);
    else if (isSyncPath(path) && !recent.has(path)) changed.push(path);
  }
  const absent = [...bases.keys()].filter(isAbsent);
  return {
    untouched,
    changed,
    odd: listed.map(({ path }) => path).filter(isOddPath),
    absent,
    /** Absent, though the workbench did not delete them. */
    unexplained: absent.filter((path) => !deleted.has(path)),
    /** Saved in the workbench, and gone before they were pushed. */
    lostUnsent: queue.filter(({ op, path }) => op === 'put' && isAbsent(syncPathOf(path))),
  };
}

function isMany(missing: number, known: number, untouched: number): boolean {
  return missing >= MANY_NOTES || missing > known / 2 || (missing > 0 && untouched === 0);
}

/** The absent notes whose text now lies under a new name; each new file accounts for one. */
async function findMoved({ bases }: NoteSyncState, absent: string[], changed: string[]) {
  const added = absent.length > 0 ? changed.filter((path) => !bases.has(path)) : [];
  const hashes: (string | undefined)[] = [];
  for (const slice of slices(added)) {
    const reads = await noteStorage.read(slice.map(fullPathOf), noteStorage.root);
    for (const read of reads) if (!isFailure(read)) hashes.push(hashOf(read.text));
  }
  const moved = new Set<string>();
  for (const path of absent) {
    const index = hashes.indexOf(bases.get(path)?.[0]);
    if (index < 0) continue;
    hashes.splice(index, 1);
    moved.add(path);
  }
  return moved;
}

/**
 * After a loss, the changed notes that may not be pushed over the account's text: one in an emptied
 * folder may be a new note under a lost one's name, and one whose base has no stamp has met a
 * conflict, whose copy may be among the lost.
 */
function doubtful({ bases }: NoteSyncState, changed: string[], untouched: string[]): string[] {
  const intactFolders = new Set(untouched.map((path) => splitPath(path).folder));
  return changed.filter(
    (path) => !intactFolders.has(splitPath(path).folder) || bases.get(path)?.length === 1,
  );
}

/** The next pull brings every note, and writes those that have no base. */
async function fetchAgain(run: AbortSignal, state: NoteSyncState, paths: string[]): Promise<void> {
  const known = paths.filter((path) => state.bases.has(path));
  if (known.length === 0) return;
  checkMaySync(run);
  await setNotesCursor('');
  for (const path of known) state.bases.delete(path);
  await state.persist();
}

/** The account may hold the last copy of a note that another program has deleted. */
async function saveToTrash(run: AbortSignal, path: string): Promise<boolean> {
  const { content } = await syncRequest(run, 'POST /notes/read', { path });
  if (content === null) return true;
  const { trashFolder } = noteStorage;
  if (!trashFolder) return false;
  const copy = await saveCopy(
    syncPathOf(`${trashFolder}/${splitPath(toLocalPath(path)).name}`),
    content,
  );
  return typeof copy === 'string';
}
