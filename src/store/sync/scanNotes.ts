/**
 * Compares the notes folder with the bases, to find what another program has done or a crash has
 * kept off the queue. A few missing notes were deleted by the user; many have been lost.
 */
import { isFailure } from '@contract/notes';
import { nextTask } from '@/utils/slices';
import { isSyncPath, splitPath } from '../notes/noteNames';
import { type NoteChange, pendingNoteChanges } from '../notes/noteQueue';
import { noteStorage } from '../notes/notesStore';
import { slices } from './batches';
import { saveCopy } from './conflictCopy';
import { hasBaseStamp, hashOf } from './noteBases';
import { fullPathOf, type NoteSyncState, syncPathOf } from './noteSyncState';
import { setNotesCursor } from './syncMarkers';
import { checkMaySync, syncRequest, TransferFailure } from './syncRequest';

const MANY_NOTES = 5;

export async function scanNotes(run: AbortSignal, state: NoteSyncState): Promise<void> {
  const { bases } = state;
  const queuedBefore = new Set(pendingNoteChanges().map(({ path, at }) => `${at} ${path}`));
  const listed = await noteStorage.list(noteStorage.root);
  await nextTask();
  const untouched: string[] = [];
  const changed: string[] = [];
  for (const note of listed.filter(({ relativePath }) => isSyncPath(relativePath))) {
    const path = note.relativePath;
    (hasBaseStamp(bases, path, note) ? untouched : changed).push(path);
  }

  // What the user has done since the listing began is no sign of a loss.
  const queue = pendingNoteChanges();
  const isRecent = ({ path, at }: NoteChange) => !queuedBefore.has(`${at} ${path}`);
  const pathsWhere = (fits: (change: NoteChange) => boolean) =>
    new Set(queue.filter(fits).map(({ path }) => syncPathOf(path)));
  const explained = pathsWhere((change) => change.op === 'del' || isRecent(change));
  const recent = pathsWhere(isRecent);

  const present = new Set([...untouched, ...changed]);
  const absent = [...bases.keys()].filter((path) => !present.has(path));
  const unexplained = absent.filter((path) => !explained.has(path));
  const moved = await findMoved(state, unexplained, changed);
  const missing = unexplained.filter((path) => !moved.has(path));
  const lostUnsent = queue.filter(
    (change) => change.op === 'put' && !isRecent(change) && !present.has(syncPathOf(change.path)),
  );

  if (lostUnsent.length > 0) {
    // One may have been the new name of a renamed note, so the queued deletions are void too.
    await fetchAgain(run, state, [...absent, ...doubtful(state, changed, untouched)]);
    await state.dequeue(lostUnsent);
  } else if (isMany(missing.length, bases.size, untouched.length)) {
    await fetchAgain(run, state, [...missing, ...doubtful(state, changed, untouched)]);
    await state.queue([...moved], 'del');
  } else {
    for (const path of missing) await saveToTrash(run, path);
    await state.queue([...moved, ...missing], 'del');
  }
  await state.queue(
    changed.filter((path) => !recent.has(path)),
    'put',
  );
}

function isMany(missing: number, known: number, untouched: number): boolean {
  return missing >= MANY_NOTES || missing > known / 2 || (missing > 0 && untouched === 0);
}

/** The absent notes whose text now lies under a new name. */
async function findMoved({ bases }: NoteSyncState, absent: string[], changed: string[]) {
  const added = absent.length > 0 ? changed.filter((path) => !bases.has(path)) : [];
  const hashes = new Set<string | undefined>();
  for (const slice of slices(added)) {
    const reads = await noteStorage.read(slice.map(fullPathOf), noteStorage.root);
    for (const read of reads) if (!isFailure(read)) hashes.add(hashOf(read.text));
  }
  return new Set(absent.filter((path) => hashes.has(bases.get(path)?.[0])));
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
async function saveToTrash(run: AbortSignal, path: string): Promise<void> {
  if (!noteStorage.trashFolder) return;
  const { content } = await syncRequest(run, 'POST /notes/read', { path });
  if (content === null) return;
  const name = splitPath(path).name;
  const copy = await saveCopy(syncPathOf(`${noteStorage.trashFolder}/${name}`), content);
  if (typeof copy !== 'string') throw new TransferFailure(copy.message);
}
