/** Content files that the build may write, or replace, while the program runs. */
import { readFileSync, statSync } from 'node:fs';
import { LRUCache } from 'lru-cache';
import { type Database, openSqlite } from '../sqlite';

const CLOSE_AFTER_MS = 30_000;

/** Changes when the file is replaced; undefined when there is none. */
function fileVersion(file: string): string | undefined {
  const stats = statSync(file, { throwIfNoEntry: false });
  return stats && `${file}:${stats.ino}:${stats.mtimeMs}:${stats.size}`;
}

/** Reads the file again only when it was replaced. */
export function followBytes<T>(file: string, read: (bytes: Buffer) => T): () => T | undefined {
  let last: { version?: string; value?: T } = {};
  return () => {
    const version = fileVersion(file);
    if (version !== last.version) {
      last = { version, value: version ? read(readFileSync(file)) : undefined };
    }
    return last.value;
  };
}

export const followFile = <T>(file: string, read: (text: string) => T) =>
  followBytes(file, (bytes) => read(bytes.toString('utf8')));

/** Follows whatever files are asked for, and forgets all but the last ones. */
export function followEach<T>(follow: (file: string) => () => T, most: number) {
  const followed = new LRUCache<string, () => T>({ max: most });
  return (file: string): T => {
    const read = followed.get(file) ?? follow(file);
    followed.set(file, read);
    return read();
  };
}

export const followJson = <T>(file: string) => followFile<T>(file, JSON.parse);

/**
 * Opens the database when it is asked for, and again when it was replaced; throws when there is none.
 * `prepare` makes what its user keeps of it.
 */
export function followDatabase<Prepared>(
  file: string,
  prepare: (database: Database) => Prepared,
  log: (line: string) => void = () => {},
): () => Prepared {
  let opened: { version: string; database: Database; prepared: Prepared } | undefined;
  // On Windows the content build cannot replace a file that is open.
  const idle = setTimeout(close, CLOSE_AFTER_MS).unref();

  function close(): void {
    opened?.database.close();
    opened = undefined;
  }

  return () => {
    const version = fileVersion(file);
    idle.refresh();
    if (opened && opened.version === version) return opened.prepared;
    close();
    if (!version) throw new Error(`not found in: ${file}`);
    log(`Opening: ${file}`);
    const database = openReadOnly(file);
    try {
      opened = { version, database, prepared: prepare(database) };
    } catch (error) {
      database.close();
      throw error;
    }
    return opened.prepared;
  };
}

function openReadOnly(file: string): Database {
  let database: Database | undefined;
  try {
    database = openSqlite(file, { readOnly: true });
    database.pragma('query_only = true');
    // SQLite reads nothing until it must, so this is what finds a file that is no database.
    database.pragma('schema_version');
    return database;
  } catch (error) {
    database?.close();
    throw new Error(`Failed to open: ${(error as Error).message}`);
  }
}
