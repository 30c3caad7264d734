import { createHash, randomBytes } from 'node:crypto';
import type { Database } from 'better-sqlite3';

export interface Account {
  id: string;
  email: string;
}

/** Tokens are kept as hashes only; addresses come in their normal form. */
export function openAccounts(database: Database) {
  const sql = {
    add: database.prepare('insert or ignore into accounts (id, email) values (?, ?)'),
    drop: database.prepare('delete from accounts where id = ?'),
    dropCodes: database.prepare('delete from codes where email = ?'),
    addToken: database.prepare('insert into tokens select ?, id from accounts where email = ?'),
    dropToken: database.prepare('delete from tokens where hash = ?'),
    dropTokens: database.prepare('delete from tokens where account = ?'),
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

  return {
    withEmail: (email: string) => sql.withEmail.get(email),
    issueToken: database.transaction(issueToken),
    revokeToken: (token: string) => void sql.dropToken.run(hashOf(token)),
    /** Signs all of its devices out. */
    revokeAll: ({ id }: Account) => void sql.dropTokens.run(id),
    accountOf: (token: string) => sql.accountOf.get(hashOf(token)),
    /** With its tokens, keys and notes, of which nothing stays in the database's files. */
    remove({ id, email }: Account): void {
      sql.drop.run(id);
      sql.dropCodes.run(email);
      database.pragma('wal_checkpoint(TRUNCATE)');
    },
  };
}

export function hashOf(secret: string): string {
  return createHash('sha256').update(secret).digest('hex');
}
