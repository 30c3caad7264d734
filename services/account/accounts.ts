import { createHash, randomBytes, randomInt } from 'node:crypto';
import type { Database } from 'better-sqlite3';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

export const CODE_MINUTES = 10;
const TRIES_PER_CODE = 5;
/** Without these, a guesser would simply ask for code after code. */
const CODES_PER_HOUR = 5;
const TRIES_PER_DAY = 20;
/** For all addresses together: the service must not be of use for sending mail to strangers. */
const ALL_CODES_PER_HOUR = 300;

export interface Account {
  id: string;
  email: string;
}

interface Code {
  id: number;
  hash: string;
  made_at: number;
  wrong_tries: number;
}

export type Accounts = ReturnType<typeof openAccounts>;

/** Who may come in. Codes and tokens are kept as hashes only; addresses come in their normal form. */
export function openAccounts(database: Database) {
  const sql = {
    dropOldCodes: database.prepare('delete from codes where made_at < ?'),
    codesSince: database.prepare<[number], number>('select count(*) from codes where made_at > ?'),
    codesOf: database.prepare<[string, number], Code>(
      'select * from codes where email = ? and made_at > ? order by id desc',
    ),
    addCode: database.prepare('insert into codes (email, hash, made_at) values (?, ?, ?)'),
    dropCode: database.prepare(
      'delete from codes where email = ? and hash = ? and wrong_tries = 0',
    ),
    countWrongTry: database.prepare('update codes set wrong_tries = wrong_tries + 1 where id = ?'),
    dropCodesOf: database.prepare('delete from codes where email = ?'),
    addAccount: database.prepare('insert or ignore into accounts (id, email) values (?, ?)'),
    addToken: database.prepare('insert into tokens select ?, id from accounts where email = ?'),
    accountOf: database.prepare<[string], Account>(
      'select id, email from accounts join tokens on account = id where hash = ?',
    ),
    dropAccount: database.prepare('delete from accounts where id = ?'),
  };

  /** The codes of the last day that led to no sign-in, newest first. */
  const unusedCodes = (email: string) => sql.codesOf.all(email, Date.now() - DAY_MS);

  function isBeingGuessed(codes: Code[]): boolean {
    return codes.reduce((sum, code) => sum + code.wrong_tries, 0) >= TRIES_PER_DAY;
  }

  /** A new code, which replaces any earlier one; null when too many have been asked for. */
  function issueCode(email: string): string | null {
    const now = Date.now();
    const codes = unusedCodes(email);
    const ofThisHour = codes.filter(({ made_at }) => made_at > now - HOUR_MS);
    if (ofThisHour.length >= CODES_PER_HOUR || isBeingGuessed(codes)) return null;
    if ((sql.codesSince.pluck().get(now - HOUR_MS) ?? 0) >= ALL_CODES_PER_HOUR) return null;
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    sql.dropOldCodes.run(now - DAY_MS);
    sql.addCode.run(email, hashOf(code), now);
    return code;
  }

  /** Trades the right code for a token, once; the first sign-in makes the account. */
  function signIn(email: string, code: string): string | null {
    const codes = unusedCodes(email);
    const [newest] = codes;
    if (!newest || newest.made_at < Date.now() - CODE_MINUTES * MINUTE_MS) return null;
    if (newest.wrong_tries >= TRIES_PER_CODE || isBeingGuessed(codes)) return null;
    if (newest.hash !== hashOf(code)) {
      sql.countWrongTry.run(newest.id);
      return null;
    }
    sql.dropCodesOf.run(email);
    sql.addAccount.run(randomBytes(12).toString('hex'), email);
    const token = randomBytes(32).toString('base64url');
    sql.addToken.run(hashOf(token), email);
    return token;
  }

  return {
    issueCode: database.transaction(issueCode),
    /** A code that never reached anybody counts against nobody. */
    withdrawCode: (email: string, code: string) => void sql.dropCode.run(email, hashOf(code)),
    signIn: database.transaction(signIn),
    accountOf: (token: string) => sql.accountOf.get(hashOf(token)),
    /** With its tokens, keys and notes. */
    remove: ({ id }: Account) => void sql.dropAccount.run(id),
  };
}

function hashOf(secret: string): string {
  return createHash('sha256').update(secret).digest('hex');
}
