/**
 * Deleting, too, takes room on the disk: SQLite first writes what it changes into its log. So a file
 * beside the database holds some, which is given up when the disk is full.
 */
import { randomBytes } from 'node:crypto';
import { appendFileSync, rmSync, statfsSync, statSync, truncateSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { type Database, fileOf, SQLITE, sqliteCode } from '../sqlite';

const RESERVE_BYTES = 8_000_000;
/** SQLite makes files of its own to open a database. */
const BYTES_TO_OPEN = 250_000;

export function isFull(error: unknown): boolean {
  return sqliteCode(error) === SQLITE.FULL || (error as { code?: string }).code === 'ENOSPC';
}

/** Leaves the room that the database needs to be opened, and takes no more than there is beside that. */
export function keepReserve(folder: string): void {
  const file = reserveIn(folder);
  const held = statSync(file, { throwIfNoEntry: false })?.size ?? 0;
  const { bavail, bsize } = statfsSync(folder);
  const spare = Math.max(0, held + bavail * bsize - BYTES_TO_OPEN);
  const size = Math.min(RESERVE_BYTES, spare);
  try {
    // A disk that compresses its files would keep no room for zeros.
    if (size > held) appendFileSync(file, randomBytes(size - held), { mode: 0o600 });
    if (size < held) truncateSync(file, size);
  } catch {
    // Ignored: somebody else has filled the disk meanwhile, or owns the file.
    releaseReserve(folder);
  }
}

export function releaseReserve(folder: string): void {
  rmSync(reserveIn(folder), { force: true });
}

/** For what shuts somebody out, and must not wait for room on the disk. */
export function writeOnFullDisk(database: Database, write: () => void): void {
  const folder = dirname(fileOf(database));
  try {
    write();
  } catch (error) {
    if (!isFull(error)) throw error;
    releaseReserve(folder);
    write();
    keepReserve(folder);
  }
}

function reserveIn(folder: string): string {
  return join(folder, 'disk-reserve');
}
