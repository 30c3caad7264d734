import { createHash, randomBytes } from 'node:crypto';
import { dirname } from 'node:path';
import { type Database, fileOf } from '../sqlite';
import { isFull, keepReserve, releaseReserve, writeOnFullDisk } from './diskReserve';
import { removePictures } from './pictures';

export interface Account {
  id: string;
  email: string;
}

/** So much is deleted in one go on a full disk. */
const STEP_CHARACTERS = 500_000;

/** Tokens are kept as hashes only; addresses come in their normal form. */
export function openAccounts(database: Database) {
  const folder = dirname(fileOf(database));
  const sql = {
    add: database.prepare('insert or ignore into accounts (id, email) values (?, ?)'),
    drop: database.prepare('delete from accounts where id = ?'),
    dropCodes: database.prepare('delete from codes where email = ?'),
    addToken: database.prepare('insert into tokens select ?, id from accounts where email = ?'),
    dropToken: database.prepare('delete from tokens where hash = ?'),
    dropTokens: database.prepare('delete from tokens where account = ?'),
    dropEntry: database.prepare('delete from entries where account = ? and kind = ? and name = ?'),
    entries: database.prepare<[string], { kind: string; name: string; size: number }>(
      'select kind, name, length(text) as size from entries where account = ?',
    ),
    lock: database.prepare('update accounts set email = id where id = ?'),
    withEmail: database.prepare<[string], Account>(
      'select id, email from accounts where email = ?',
    ),
    accountOf: database.prepare<[string], Account>(
      'select id, email from accounts join tokens on account = id where hash = ?',
    ),
  };

  /** The first token makes the account. */
  function issueToken(email: string): string {
    sql.add.run(randomBytes(12).toString('hex'), email);
    const token = randomBytes(32).toString('base64url');
    sql.addToken.run(hashOf(token), email);
    return token;
  }

  /** Emptying the log again and again, since what is deleted passes through it. */
  function removeInSteps({ id, email }: Account): void {
    releaseReserve(folder);
    database.transaction(() => {
      sql.dropTokens.run(id);
      sql.dropCodes.run(email);
      // The next start removes what is left of it, should this one be cut off.
      sql.lock.run(id);
    })();
    let characters = 0;
    for (const { kind, name, size } of sql.entries.all(id)) {
      sql.dropEntry.run(id, kind, name);
      characters += size ?? 0;
      if (characters < STEP_CHARACTERS) continue;
      database.pragma('wal_checkpoint(TRUNCATE)');
      characters = 0;
    }
    sql.drop.run(id);
  }

  return {
    withEmail: (email: string) => sql.withEmail.get(email),
    issueToken: database.transaction(issueToken),
    revokeToken: (token: string) =>
      writeOnFullDisk(database, () => void sql.dropToken.run(hashOf(token))),
    /** Signs all of its devices out. */
    revokeAll: ({ id }: Account) => writeOnFullDisk(database, () => void sql.dropTokens.run(id)),
    accountOf: (token: string) => sql.accountOf.get(hashOf(token)),
    /** With its tokens, keys, notes and pictures, of which nothing stays in the service's files. */
    remove(account: Account): void {
      removePictures(database, account);
      try {
        sql.drop.run(account.id);
        sql.dropCodes.run(account.email);
      } catch (error) {
        if (!isFull(error)) throw error;
        removeInSteps(account);
      }
      writeOnFullDisk(database, () => void database.pragma('wal_checkpoint(TRUNCATE)'));
      keepReserve(folder);
    },
  };
}

export function hashOf(secret: string): string {
  return createHash('sha256').update(secret).digest('hex');
}
