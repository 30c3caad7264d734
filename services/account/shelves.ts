/*
 * Stores one kind of an account's data in SQLite and hands it out in pages, by order of last
 * change. A write gives each entry the account's next revision, and a reader passes back the
 * cursor of its last page to get what changed after it. The cursor is the account's id and a
 * revision, joined by a dot.
 */
import { PULL_PAGE_ITEMS, type PullPage, type Push, type Pushed } from '@contract/account';
import type { Database } from 'better-sqlite3';
import type { Account } from './accounts';

/**
 * Checked before an entry is added, so a page may exceed this by its last text, and a single huge
 * text still gets through.
 */
const PAGE_CHARACTERS = 2_000_000;

/** A key with its value, or a note's path with its text; null once it is deleted. */
export interface Entry {
  name: string;
  text: string | null;
}

export interface StoredEntry extends Entry {
  device: string;
  revision: number;
}

export interface Shelf {
  /** Keeps all of the entries, or none. */
  put(account: Account, push: Push, entries: Entry[]): Pushed;
  since(account: Account, cursor: string, push?: string): PullPage & { entries: StoredEntry[] };
}

/** One kind of the accounts' data, in the order in which it last changed. */
export function openShelf(database: Database, shelf: 'kv' | 'notes'): Shelf {
  // Both shelves draw on this one counter, so revisions within a shelf rise but may have gaps:
  // "kv" may hold 1 and 3 while "notes" holds 2.
  const nextRevision = database.prepare<[string], number>(
    'update accounts set revision = revision + 1 where id = ? returning revision',
  );
  const keep = database.prepare(
    `insert or replace into entries (account, shelf, name, device, revision, text)
     values (?, ?, ?, ?, ?, ?)`,
  );
  const changedAfter = database.prepare<[string, string, number], StoredEntry>(
    `select name, text, device, revision from entries
     where account = ? and shelf = ? and revision > ? order by revision`,
  );
  const lastChange = database.prepare<[string, string], number | null>(
    'select max(revision) from entries where account = ? and shelf = ?',
  );
  // Names no columns, so the values must be passed in the table's own column order.
  const keepPush = database.prepare('insert or replace into pushes values (?, ?, ?, ?)');
  const findPush = database.prepare(
    'select 1 from pushes where account = ? and shelf = ? and id = ?',
  );

  const newestOf = (account: string) => lastChange.pluck().get(account, shelf) ?? 0;

  /** None for a cursor of another service, of an earlier account or from before a restored backup. */
  function revisionOf(cursor: string, account: string): number | undefined {
    if (cursor === '') return 0;
    const [owner, revision] = cursor.split('.');
    // A missing or unreadable number becomes NaN, which fails the comparison and so also gives
    // undefined.
    return owner === account && Number(revision) <= newestOf(account)
      ? Number(revision)
      : undefined;
  }

  return {
    put: database.transaction(({ id }: Account, push: Push, entries: Entry[]): Pushed => {
      const { device, since } = push;
      // With 7 as the newest revision, a cursor at 5 is behind, and so is one that is not
      // recognised. Nothing has been written yet at this point.
      if (since !== undefined && revisionOf(since, id) !== newestOf(id)) {
        return { ok: false, reason: 'behind' };
      }
      for (const { name, text } of entries) {
        keep.run(id, shelf, name, device, nextRevision.pluck().get(id), text);
      }
      // Recorded in the same transaction as the entries, so a push found later by its id did land.
      if (push.id) keepPush.run(id, shelf, device, push.id);
      // A push without `since` was not checked against newer changes; a cursor here could make its
      // device skip them.
      return since === undefined ? { ok: true } : { ok: true, cursor: `${id}.${newestOf(id)}` };
    }),

    since({ id }, cursor, push) {
      const after = revisionOf(cursor, id);
      const entries: StoredEntry[] = [];
      let characters = 0;
      let more = false;
      for (const entry of changedAfter.iterate(id, shelf, after ?? 0)) {
        // Looked at only when a further entry exists, so a page that ends exactly at the limit
        // does not promise more.
        more = entries.length === PULL_PAGE_ITEMS || characters > PAGE_CHARACTERS;
        if (more) break;
        entries.push(entry);
        characters += entry.text?.length ?? 0;
      }
      // An empty page hands back the revision it was asked from; an unrecognised cursor starts
      // again from 0 and is reported as `restarted`.
      return {
        ok: true,
        entries,
        more,
        cursor: `${id}.${entries.at(-1)?.revision ?? after ?? 0}`,
        ...(push && findPush.get(id, shelf, push) ? { landed: true } : {}),
        ...(after === undefined ? { restarted: true } : {}),
      };
    },
  };
}
