/**
 * An account's keys, or its notes, in the order in which they last changed. Every push gets a random
 * stamp, and a cursor names a revision with the stamp of its push. A service that was restored from
 * a backup counts the same revisions again, but with other stamps, so no old cursor passes there.
 */
import { randomBytes } from 'node:crypto';
import {
  PULL_PAGE_ITEMS,
  type PullPage,
  type Push,
  type Pushed,
  type Since,
} from '@contract/account';
import type { Database } from '../sqlite';
import type { Account } from './accounts';

const PAGE_CHARACTERS = 2_000_000;

/** A key with its value, or a note's path with its text; null once it is deleted. */
export interface Entry {
  name: string;
  text: string | null;
  /** When a note was last changed, in epoch milliseconds; null where the device did not tell. */
  modified?: number | null;
  /** What a deleted note is called now; null if it was not renamed. */
  movedTo?: string | null;
}

export interface StoredEntry extends Entry {
  device: string;
  revision: number;
}

export interface ChangeLog {
  /** Stores all of the entries, or none. */
  push(account: Account, push: Push, entries: Entry[]): Pushed;
  pull(account: Account, query: Omit<Since, 'v'>): PullPage & { entries: StoredEntry[] };
  textOf(account: Account, name: string): string | null;
}

export function openChangeLog(database: Database, kind: 'kv' | 'notes'): ChangeLog {
  const sql = {
    nextRevision: database.prepare<[string], number>(
      'update accounts set revision = revision + 1 where id = ? returning revision',
    ),
    putEntry: database.prepare(
      `insert or replace into entries
         (account, kind, name, device, revision, text, modified, moved_to)
       values (?, ?, ?, ?, ?, ?, ?, ?)`,
    ),
    followName: database.prepare(
      'update entries set moved_to = ? where account = ? and kind = ? and moved_to = ?',
    ),
    textOf: database.prepare<[string, string, string], string | null>(
      'select text from entries where account = ? and kind = ? and name = ?',
    ),
    changedAfter: database.prepare<[string, string, number], StoredEntry>(
      `select name, text, device, revision, modified, moved_to as movedTo from entries
       where account = ? and kind = ? and revision > ? order by revision`,
    ),
    lastRevision: database.prepare<[string, string], number | null>(
      'select max(revision) from entries where account = ? and kind = ?',
    ),
    addStamp: database.prepare('insert into history values (?, ?, ?, ?)'),
    stampOf: database.prepare<[string, string, number], string>(
      `select stamp from history where account = ? and kind = ? and revision >= ?
       order by revision limit 1`,
    ),
    putPush: database.prepare('insert or replace into pushes values (?, ?, ?, ?)'),
    findPush: database.prepare('select 1 from pushes where account = ? and kind = ? and id = ?'),
  };

  const lastRevision = (account: string) => sql.lastRevision.pluck().get(account, kind) ?? 0;

  function cursorAt(account: string, revision: number): string {
    const stamp = revision === 0 ? 'start' : sql.stampOf.pluck().get(account, kind, revision);
    return `${account}.${revision}.${stamp}`;
  }

  /** Undefined for a cursor of another history. */
  function revisionOf(account: string, cursor: string): number | undefined {
    if (cursor === '') return 0;
    const revision = Number(cursor.split('.')[1]);
    const isKnown = revision <= lastRevision(account) && cursor === cursorAt(account, revision);
    return isKnown ? revision : undefined;
  }

  return {
    push: database.transaction(({ id }: Account, push: Push, entries: Entry[]): Pushed => {
      const { device, since } = push;
      if (since !== undefined && revisionOf(id, since) !== lastRevision(id)) {
        return { ok: false, reason: 'behind' };
      }
      for (const { name, text, modified = null, movedTo } of entries) {
        const revision = Number(sql.nextRevision.pluck().get(id));
        sql.putEntry.run(id, kind, name, device, revision, text, modified, movedTo ?? null);
        // What had moved to this name has moved on, or is deleted.
        if (movedTo !== undefined) sql.followName.run(movedTo, id, kind, name);
      }
      if (entries.length > 0) sql.addStamp.run(id, kind, lastRevision(id), newStamp());
      if (push.id) sql.putPush.run(id, kind, device, push.id);
      return { ok: true, ...(since !== undefined && { cursor: cursorAt(id, lastRevision(id)) }) };
    }),

    pull({ id }, { since, head = '', push }) {
      const after = revisionOf(id, head) === undefined ? undefined : revisionOf(id, since);
      const entries: StoredEntry[] = [];
      let characters = 0;
      let more = false;
      for (const entry of sql.changedAfter.iterate(id, kind, after ?? 0)) {
        more = entries.length === PULL_PAGE_ITEMS || characters > PAGE_CHARACTERS;
        if (more) break;
        entries.push(entry);
        characters += entry.text?.length ?? 0;
      }
      return {
        ok: true,
        entries,
        more,
        cursor: cursorAt(id, entries.at(-1)?.revision ?? after ?? 0),
        head: cursorAt(id, lastRevision(id)),
        ...(push && sql.findPush.get(id, kind, push) ? { landed: true } : {}),
        ...(after === undefined ? { restarted: true } : {}),
      };
    },

    textOf: ({ id }, name) => sql.textOf.pluck().get(id, kind, name) ?? null,
  };
}

function newStamp(): string {
  return randomBytes(8).toString('hex');
}
