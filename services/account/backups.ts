import {
  chmodSync,
  existsSync,
  mkdirSync,
  readdirSync,
  renameSync,
  rmSync,
  statfsSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { copySqlite, type Database, fileOf } from '../sqlite';
import { databaseIn, faultOf, prepareFolder } from './database';
import { copyPictures, dropOldCopies, removeStrayPictures } from './pictures';

const HOUR_MS = 3_600_000;
const LOGS = ['-wal', '-shm'];
const COPIES_KEPT = 14;
const COPIES_KEPT_ON_A_FULL_DISK = 3;

/** Makes a sound copy of a database that is in use. Until it is whole, it has another name. */
export async function copyDatabase(database: Database, path: string): Promise<void> {
  const unfinished = `${path}.unfinished`;
  try {
    writeFileSync(unfinished, '', { mode: 0o600 });
    chmodSync(unfinished, 0o600);
    await copySqlite(database, unfinished);
    const fault = faultOf(unfinished);
    if (fault) throw new Error(fault);
    // What was written beside an earlier copy would be replayed into this one.
    for (const ending of LOGS) rmSync(path + ending, { force: true });
    renameSync(unfinished, path);
  } finally {
    for (const ending of ['', ...LOGS]) rmSync(unfinished + ending, { force: true });
  }
}

/** Makes a copy at the start of each day, and at once where today's is missing. */
export function copyEveryNight(database: Database, folder: string): () => void {
  /** The last copy that has its pictures too. */
  let finished = '';

  async function copyToday(): Promise<void> {
    const now = new Date();
    const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()];
    const pictures = join(folder, 'pictures');
    const name = `accounts-${day.map((part) => String(part).padStart(2, '0')).join('-')}.db`;
    if (name === finished) return;
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    if (!existsSync(join(folder, name))) {
      // As much again stays free for what the members write.
      makeRoom(folder, 2 * statSync(fileOf(database)).size);
      await copyDatabase(database, join(folder, name));
    }
    await copyPictures(database, pictures, true);
    // Now that the copies have them too, should it be the wrong database that was put back.
    removeStrayPictures(database);
    dropOldCopies(database, pictures, COPIES_KEPT);
    for (const old of copiesIn(folder).slice(COPIES_KEPT)) rmSync(join(folder, old));
    finished = name;
  }

  const copy = () =>
    copyToday().catch((error: Error) => {
      console.error('[account-service] tonight no copy could be made:', error.message);
    });
  const timer = setInterval(copy, HOUR_MS);
  copy();
  return () => clearInterval(timer);
}

/** Removes the oldest copies until so much is free on their disk. */
export function makeRoom(folder: string, bytes: number): void {
  const old = copiesIn(folder).slice(COPIES_KEPT_ON_A_FULL_DISK).reverse();
  for (const name of old) {
    const { bavail, bsize } = statfsSync(folder);
    if (bavail * bsize >= bytes) return;
    rmSync(join(folder, name));
  }
}

/** The newest first. */
function copiesIn(folder: string): string[] {
  if (!existsSync(folder)) return [];
  const names = readdirSync(folder).filter((name) => /^accounts-\d{4}-\d\d-\d\d\.db$/.test(name));
  return names.sort().reverse();
}

/** Which copy to go on from, or whether to begin anew, is for the administrator to say. */
export function checkDatabase(folder: string, copies: string): void {
  prepareFolder(folder);
  const path = databaseIn(folder);
  const [newest] = copiesIn(copies);
  const isMissing = !existsSync(path);
  // The first start, on a full disk, may have left an empty file.
  if (!newest && (isMissing || statSync(path).size === 0)) return;
  const fault = isMissing ? 'missing' : faultOf(path);
  if (!fault) return;
  throw new Error(
    `${path} is ${isMissing ? fault : `damaged (${fault})`}, so the service does not start. ` +
      (newest
        ? `Its newest copy is ${join(copies, newest)}; docs/congregation.md tells how to put it back.`
        : 'Put a copy back in its place, as docs/congregation.md tells.') +
      (isMissing ? ` To begin without any members, move ${copies} away.` : ''),
  );
}
