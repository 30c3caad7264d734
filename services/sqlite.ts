/**
 * SQLite for the services and the host. The package brings its binaries along, also for Node.js 20, and
 * has the calls of `node:sqlite`, which can take its place once the oldest supported Node.js has that.
 */
import { backup, DatabaseSync, enhance } from '@photostructure/sqlite';

type Value = string | number | null;

export interface Statement<Values extends unknown[], Row> {
  run(...values: Values): { changes: number; lastInsertRowid: number | bigint };
  get(...values: Values): Row | undefined;
  all(...values: Values): Row[];
  iterate(...values: Values): IterableIterator<Row>;
  /** Gives only the first column of each row from now on. */
  pluck(): this;
}

export interface Database {
  location(): string | null;
  prepare<Values extends unknown[] = Value[], Row = unknown>(sql: string): Statement<Values, Row>;
  exec(sql: string): void;
  /** Lets queries call one of ours. */
  function<Values extends Value[]>(
    name: string,
    options: { deterministic?: boolean },
    call: (...values: Values) => Value,
  ): void;
  pragma(source: string, options?: { simple?: boolean }): unknown;
  /** A function that does all of its changes, or none. */
  transaction<Values extends unknown[], Result>(
    change: (...values: Values) => Result,
  ): (...values: Values) => Result;
  close(): void;
}

const BUSY_TIMEOUT_MS = 5000;

export function openSqlite(path: string, { readOnly = false } = {}): Database {
  return enhance(new DatabaseSync(path, { readOnly, timeout: BUSY_TIMEOUT_MS })) as Database;
}

/** Reads the words of a full-text index through `temp.words`, a table in memory: the file stays as it is. */
export function listIndexedWords(database: Database, index: string): void {
  database.pragma('query_only = false');
  database.exec(`CREATE VIRTUAL TABLE temp.words USING fts5vocab(main, ${index}, 'row')`);
  database.pragma('query_only = true');
}

export function fileOf(database: Database): string {
  return database.location() ?? '';
}

/** In one step: a copy made in several starts again whenever another process writes. */
export async function copySqlite(database: Database, path: string): Promise<void> {
  await backup(database as unknown as Parameters<typeof backup>[0], path, { rate: 2 ** 31 - 1 });
}

/** The failures that are told apart here. */
export const SQLITE = { ERROR: 1, CORRUPT: 11, FULL: 13, NOT_A_DATABASE: 26 };

/** Undefined for an error of another kind. */
export function sqliteCode(error: unknown): number | undefined {
  const { errcode } = error as { errcode?: number };
  // The upper bits tell the kinds of one failure apart.
  return errcode === undefined ? undefined : errcode & 0xff;
}
