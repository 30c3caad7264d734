import {
  accessSync,
  chmodSync,
  closeSync,
  constants,
  existsSync,
  mkdirSync,
  openSync,
  readdirSync,
  renameSync,
  statSync,
} from 'node:fs';
import { dirname, join } from 'node:path';
import { type Database, openSqlite, SQLITE, sqliteCode } from '../sqlite';
import { keepReserve } from './diskReserve';

const SCHEMA = `
  create table if not exists accounts (
    id text primary key,
    email text not null unique,
    -- The number of the account's last change.
    revision integer not null default 0
  ) strict;

  create table if not exists codes (
    id integer primary key,
    email text not null,
    hash text not null,
    made_at integer not null,
    wrong_tries integer not null default 0
  ) strict;
  create index if not exists codes_by_email on codes (email);

  create table if not exists tokens (
    hash text primary key,
    account text not null references accounts on delete cascade
  ) strict;

  -- Who may not come back.
  create table if not exists removed_members (email text primary key) strict;

  -- Who may open approved sites only, also with a new account.
  create table if not exists restricted_members (email text primary key) strict;

  -- Keys and notes. One that was deleted keeps its row, without a text, for the other devices.
  create table if not exists entries (
    account text not null references accounts on delete cascade,
    kind text not null,
    name text not null,
    device text not null,
    revision integer not null,
    text text,
    modified real,
    -- The new name of a renamed note, whose old one is deleted.
    moved_to text,
    primary key (account, kind, name)
  ) strict;
  create index if not exists entries_by_revision on entries (account, kind, revision);

  -- The last revision of every push, with the random stamp that its cursors carry.
  create table if not exists history (
    account text not null references accounts on delete cascade,
    kind text not null,
    revision integer not null,
    stamp text not null,
    primary key (account, kind, revision)
  ) strict, without rowid;

  -- Each device's last push, for when its answer was lost.
  create table if not exists pushes (
    account text not null references accounts on delete cascade,
    kind text not null,
    device text not null,
    id text not null,
    primary key (account, kind, device)
  ) strict;

  create table if not exists congregation (
    limits_members integer not null,
    allowlist text not null
  ) strict;
  insert into congregation select 0, '[]' where not exists (select 1 from congregation);

  -- A deletion on a full disk was cut off.
  delete from accounts where email = id;
`;

/** For a database, or a backup, from before pushes had stamps. */
const ADD_HISTORY = `
  alter table entries rename column shelf to kind;
  alter table pushes rename column shelf to kind;
  insert into history
    select account, kind, max(revision), hex(randomblob(8)) from entries group by account, kind;
`;

/** For one from before notes had the time of their last change. */
const ADD_MODIFIED = 'alter table entries add column modified real';

/** For one from before renamed notes said their new names. */
const ADD_NEW_NAMES = 'alter table entries add column moved_to text';

/** For one from before that mark outlived an account. */
const MOVE_MARKS = `
  insert or ignore into restricted_members select email from accounts where web_restricted = 1;
  alter table accounts drop column web_restricted;
`;

export function openDatabase(folder: string, { mustExist = false } = {}): Database {
  const path = databaseIn(folder);
  if (mustExist && !existsSync(path)) {
    throw new Error(`There is no ${path}, or this user may not read it`);
  }
  prepareFolder(folder);
  // To close one that this process has open would drop SQLite's locks on it, and the next program that looks
  // into it would clear the log away.
  if (!existsSync(path)) closeSync(openSync(path, 'a', 0o600));
  const database = openSqlite(path);
  database.pragma('journal_mode = WAL');
  // A device forgets what it has pushed as soon as it is answered.
  database.pragma('synchronous = FULL');
  database.pragma('foreign_keys = ON');
  // What a user deletes does not linger in the file's free pages.
  database.pragma('secure_delete = ON');
  database.exec(SCHEMA);
  const column = database.prepare('select 1 from pragma_table_info(?) where name = ?');
  if (column.get('entries', 'shelf')) database.transaction(() => database.exec(ADD_HISTORY))();
  if (!column.get('entries', 'modified')) database.exec(ADD_MODIFIED);
  if (!column.get('entries', 'moved_to')) database.exec(ADD_NEW_NAMES);
  if (column.get('accounts', 'web_restricted'))
    database.transaction(() => database.exec(MOVE_MARKS))();
  return database;
}

/** Before its database is opened, be it only to look whether it is sound. */
export function prepareFolder(folder: string): void {
  try {
    makeFolder(folder);
    readdirSync(folder);
    accessSync(folder, constants.W_OK);
  } catch (error) {
    const { code } = error as NodeJS.ErrnoException;
    throw new Error(
      `The service can't keep its data in ${folder} (${code}). Its user must be able to write there, or QM_SERVICE_DATA name another folder.`,
    );
  }
  closeToOthers(folder);
  keepReserve(folder);
}

/**
 * An older version had left its files open to the machine's other users. Only their owner can close
 * them, and a copy that was put back may belong to the administrator.
 */
function closeToOthers(folder: string): void {
  for (const file of filesOf(databaseIn(folder))) {
    try {
      chmodSync(file, 0o600);
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== 'EPERM') throw error;
      throw new Error(
        `${file} does not belong to this user. Give the service's own user all of it: sudo chown -R USER ${folder}`,
      );
    }
  }
}

/** Node.js would try for ever to make a folder with its parents where the system takes none. */
export function makeFolder(path: string): void {
  if (existsSync(path)) return;
  // A drive that isn't there is its own parent.
  if (dirname(path) !== path) makeFolder(dirname(path));
  mkdirSync(path, { mode: 0o700 });
}

/** Moves a damaged database out of the way, and gives its new path; null for a sound one or none. */
export function setAsideIfDamaged(folder: string): string | null {
  const path = databaseIn(folder);
  if (!existsSync(path)) return null;
  prepareFolder(folder);
  if (!faultOf(path)) return null;
  const aside = `${path}.damaged-${Date.now()}`;
  for (const file of filesOf(path)) renameSync(file, file.replace(path, aside));
  return aside;
}

/** What is wrong with a database file; null for a sound one. */
export function faultOf(path: string): string | null {
  if (!statSync(path).isFile()) return 'it is no file';
  const database = openSqlite(path, { readOnly: true });
  try {
    const found = database.pragma('quick_check(1)', { simple: true });
    if (found !== 'ok') return String(found);
    // So is the copy of a file whose changes still lay in the log beside it.
    const accounts = database.prepare("select 1 from sqlite_schema where name = 'accounts'");
    return accounts.get() ? null : 'it is empty';
  } catch (error) {
    // A full or busy disk is no reason to give the data up.
    const isDamaged = [SQLITE.NOT_A_DATABASE, SQLITE.CORRUPT].includes(sqliteCode(error) ?? 0);
    if (isDamaged) return (error as Error).message;
    throw error;
  } finally {
    database.close();
  }
}

export function databaseIn(folder: string): string {
  return join(folder, 'accounts.db');
}

/** The log comes first: left behind, it would be replayed into a new database. */
function filesOf(path: string): string[] {
  return [`${path}-wal`, `${path}-shm`, path].filter((file) => existsSync(file));
}
