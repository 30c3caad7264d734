import { existsSync, mkdirSync, renameSync, statSync } from 'node:fs';
import { join } from 'node:path';
import Sqlite, { type Database } from 'better-sqlite3';

const SCHEMA = `
  create table if not exists accounts (
    id text primary key,
    email text not null unique,
    -- The number of the account's last change.
    revision integer not null default 0,
    web_restricted integer not null default 0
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

  -- Keys and notes. One that was deleted keeps its row, without a text, for the other devices.
  create table if not exists entries (
    account text not null references accounts on delete cascade,
    kind text not null,
    name text not null,
    device text not null,
    revision integer not null,
    text text,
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
`;

const FILE = 'accounts.db';

/** For a database, or a backup, from before pushes had stamps. */
const ADD_HISTORY = `
  alter table entries rename column shelf to kind;
  alter table pushes rename column shelf to kind;
  insert into history
    select account, kind, max(revision), hex(randomblob(8)) from entries group by account, kind;
`;

export function openDatabase(folder: string): Database {
  mkdirSync(folder, { recursive: true, mode: 0o700 });
  const database = new Sqlite(join(folder, FILE));
  database.pragma('journal_mode = WAL');
  // A device forgets what it has pushed as soon as it is answered.
  database.pragma('synchronous = FULL');
  database.pragma('foreign_keys = ON');
  // What a user deletes does not linger in the file's free pages.
  database.pragma('secure_delete = ON');
  database.exec(SCHEMA);
  const isOld = database.prepare("select 1 from pragma_table_info('entries') where name = 'shelf'");
  if (isOld.get()) database.transaction(() => database.exec(ADD_HISTORY))();
  return database;
}

/** Moves a damaged database out of the way, and gives its new path; null for a sound one or none. */
export function setAsideIfDamaged(folder: string): string | null {
  const path = join(folder, FILE);
  if (!existsSync(path) || !isDamaged(path)) return null;
  const aside = `${path}.damaged-${Date.now()}`;
  // The log goes first: left behind, it would be replayed into the new database.
  for (const ending of ['-wal', '-shm', '']) {
    if (existsSync(path + ending)) renameSync(path + ending, aside + ending);
  }
  return aside;
}

function isDamaged(path: string): boolean {
  if (!statSync(path).isFile()) return true;
  const database = new Sqlite(path, { readonly: true });
  try {
    return database.pragma('quick_check(1)', { simple: true }) !== 'ok';
  } catch (error) {
    // A full or busy disk is no reason to give the data up.
    if (/^SQLITE_(NOTADB|CORRUPT)/.test((error as { code: string }).code)) return true;
    throw error;
  } finally {
    database.close();
  }
}
