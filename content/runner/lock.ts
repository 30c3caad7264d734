import { DatabaseSync } from '../sqlite';

const SQLITE_BUSY = 5;

/**
 * Returns the function that unlocks, or undefined when another process holds the lock. SQLite locks
 * by way of the operating system, which lets go when a process is killed.
 */
export function tryLock(file: string): (() => void) | undefined {
  const database = new DatabaseSync(file, { timeout: 0 });
  try {
    database.exec('PRAGMA journal_mode = MEMORY; BEGIN EXCLUSIVE');
    return () => database.close();
  } catch (error) {
    database.close();
    if ((error as { errcode?: number }).errcode === SQLITE_BUSY) return undefined;
    throw error;
  }
}
