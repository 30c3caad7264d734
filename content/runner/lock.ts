import Database from 'better-sqlite3';

/**
 * Returns the function that unlocks, or undefined when another process holds the lock. SQLite locks
 * by way of the operating system, which lets go when a process is killed.
 */
export function tryLock(file: string): (() => void) | undefined {
  const database = new Database(file, { timeout: 0 });
  try {
    database.pragma('journal_mode = MEMORY');
    database.exec('BEGIN EXCLUSIVE');
    return () => database.close();
  } catch (error) {
    database.close();
    if ((error as { code?: string }).code === 'SQLITE_BUSY') return undefined;
    throw error;
  }
}
