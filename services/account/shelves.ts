import type { Database } from 'better-sqlite3';
import { PULL_PAGE_ITEMS, type PullPage } from '../../contract/account';
import type { Account } from './accounts';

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
  put(account: Account, device: string, entries: Entry[]): void;
  since(account: Account, cursor: string): PullPage & { entries: StoredEntry[] };
}

/** One kind of the accounts' data, in the order in which it last changed. */
export function openShelf(database: Database, shelf: 'kv' | 'notes'): Shelf {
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

  return {
    put: database.transaction(({ id }: Account, device: string, entries: Entry[]) => {
      for (const { name, text } of entries) {
        keep.run(id, shelf, name, device, nextRevision.pluck().get(id), text);
      }
    }),

    since({ id }, cursor) {
      const after = revisionOf(cursor, id);
      const entries: StoredEntry[] = [];
      let characters = 0;
      let more = false;
      for (const entry of changedAfter.iterate(id, shelf, after)) {
        more = entries.length === PULL_PAGE_ITEMS || characters > PAGE_CHARACTERS;
        if (more) break;
        entries.push(entry);
        characters += entry.text?.length ?? 0;
      }
      return { ok: true, entries, more, cursor: `${id}.${entries.at(-1)?.revision ?? after}` };
    },
  };
}

/** A cursor that another service gave, or an earlier account of this address, stands for the start. */
function revisionOf(cursor: string, account: string): number {
  const [owner, revision] = cursor.split('.');
  return (owner === account && Number(revision)) || 0;
}
