import {
  chmodSync,
  existsSync,
  mkdirSync,
  readdirSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import type { Database } from 'better-sqlite3';
import { faultOf } from './database';

const HOUR_MS = 3_600_000;
const COPIES_KEPT = 14;

/** Makes a sound copy of a database that is in use. Until it is whole, it has another name. */
export async function copyDatabase(database: Database, path: string): Promise<void> {
  const unfinished = `${path}.unfinished`;
  try {
    writeFileSync(unfinished, '', { mode: 0o600 });
    chmodSync(unfinished, 0o600);
    // In one step: a copy made in several starts again whenever another process writes.
    await database.backup(unfinished, { progress: ({ totalPages }) => totalPages });
    const fault = faultOf(unfinished);
    if (fault) throw new Error(fault);
    renameSync(unfinished, path);
  } finally {
    for (const ending of ['', '-wal', '-shm']) rmSync(unfinished + ending, { force: true });
  }
}

/** Makes a copy at the start of each day, and at once where today's is missing. */
export function copyEveryNight(database: Database, folder: string): () => void {
  async function copyToday(): Promise<void> {
    const now = new Date();
    const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()];
    const name = `accounts-${day.map((part) => String(part).padStart(2, '0')).join('-')}.db`;
    if (existsSync(join(folder, name))) return;
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    await copyDatabase(database, join(folder, name));
    for (const old of copiesIn(folder).slice(COPIES_KEPT)) rmSync(join(folder, old));
  }

  const copy = () =>
    copyToday().catch((error: Error) => {
      console.error('[account-service] tonight no copy could be made:', error.message);
    });
  const timer = setInterval(copy, HOUR_MS);
  copy();
  return () => clearInterval(timer);
}

/** The newest first. */
export function copiesIn(folder: string): string[] {
  if (!existsSync(folder)) return [];
  const names = readdirSync(folder).filter((name) => /^accounts-\d{4}-\d\d-\d\d\.db$/.test(name));
  return names.sort().reverse();
}
