/**
 * Twins are paths that differ only in letter case, and so are one file on macOS and Windows. To the
 * sync a note exists only under its exact spelling, on every system.
 */
import { isFailure, type NoteRead } from '@contract/notes';
import { foldName } from '@core/text/letterCase';
import { noteStorage } from '../notes/notesStore';
import { toLocalPath } from './localNames';
import { fullPathOf } from './noteSyncState';

const { root } = noteStorage;

export interface ExactRead {
  read: NoteRead;
  /** The path as this device spells it, where that differs. */
  twin?: string;
}

export async function readExactly(paths: string[]): Promise<ExactRead[]> {
  const local = paths.map(toLocalPath);
  const [reads, spelled] = await Promise.all([
    noteStorage.read(paths.map(fullPathOf), root),
    noteStorage.respell(root, local),
  ]);
  return reads.map((read, index) =>
    spelled[index] === local[index]
      ? { read }
      : { read: { failure: 'missing', message: 'note not found' }, twin: spelled[index] },
  );
}

/**
 * Gives a folder that holds no words the spelling of the incoming paths. Otherwise two devices would
 * move a folder's notes to and fro for ever, each into the empty folder that it has left.
 */
export async function renameEmptyTwinFolders(accountPaths: string[]): Promise<void> {
  const paths = accountPaths.map(toLocalPath);
  const tried = new Set<string>();
  for (;;) {
    const spelled = await noteStorage.respell(root, paths);
    const pair = paths
      .flatMap((path, index) => twinFolders(path, spelled[index] ?? path))
      .find(({ mine }) => !tried.has(foldName(mine)));
    if (!pair) return;
    tried.add(foldName(pair.mine));
    const path = fullPathOf(pair.mine);
    if ((await noteStorage.list(path)).some(({ size }) => size > 0)) continue;
    const [moved] = await noteStorage.edit([{ path, text: null, moveTo: fullPathOf(pair.theirs) }]);
    if (moved && isFailure(moved) && moved.failure === 'error')
      console.warn('[sync]', moved.message);
  }
}

/** The topmost folder that the two spellings differ in, if any. */
function twinFolders(theirPath: string, myPath: string): { mine: string; theirs: string }[] {
  const [theirs, mine] = [theirPath.split('/'), myPath.split('/')];
  const depth = 1 + theirs.slice(0, -1).findIndex((name, index) => name !== mine[index]);
  if (depth === 0) return [];
  return [{ mine: mine.slice(0, depth).join('/'), theirs: theirs.slice(0, depth).join('/') }];
}
