/**
 * Deleting, too, takes room on the disk: SQLite first writes what it changes into its log. So a file
 * beside the database holds some, which is given up when the disk is full.
 */
import { randomBytes } from 'node:crypto';
import { existsSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { type Database, fileOf, SQLITE, sqliteCode } from '../sqlite';

const RESERVE_BYTES = 8_000_000;

export function isFull(error: unknown): boolean {
  return sqliteCode(error) === SQLITE.FULL || (error as { code?: string }).code === 'ENOSPC';
}

export function keepReserve(database: Database): void {
  const file = reserveOf(database);
  if (existsSync(file)) return;
  try {
    // A disk that compresses its files would keep no room for zeros.
    writeFileSync(file, randomBytes(RESERVE_BYTES), { mode: 0o600 });
  } catch {
    // Ignored: a full disk gets its reserve once there is room again.
    releaseReserve(database);
  }
}

export function releaseReserve(database: Database): void {
  rmSync(reserveOf(database), { force: true });
}

/** For what shuts somebody out, and must not wait for room on the disk. */
export function writeOnFullDisk(database: Database, write: () => void): void {
  try {
    write();
  } catch (error) {
    if (!isFull(error)) throw error;
    releaseReserve(database);
    write();
    keepReserve(database);
  }
}

function reserveOf(database: Database): string {
  return join(dirname(fileOf(database)), 'disk-reserve');
}
