/**
 * Sign-in codes. Anybody can ask for a code for any address, or guess at one, and that must neither
 * open the account nor lock its owner out. So an address under attack gets codes that are too long
 * to guess; these need no limit on tries, and no later code replaces them.
 */
import { randomInt } from 'node:crypto';
import { CODE_DIGITS, LONG_CODE_DIGITS } from '@contract/account';
import type { Database } from '../sqlite';
import { hashOf } from './accounts';

const MINUTE_MS = 60_000;
export const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

const WRONG_TRIES_PER_DAY = 5;
/** The last of them is a long one, which is good until another can be asked for. */
const CODES_PER_HOUR = 5;

interface StoredCode {
  id: number;
  hash: string;
  made_at: number;
  wrong_tries: number;
}

export function minutesValid(code: string): number {
  return code.length === LONG_CODE_DIGITS ? 60 : 10;
}

/** Codes are kept as hashes only; addresses come in their normal form. */
export function openCodes(database: Database) {
  const sql = {
    dropOld: database.prepare('delete from codes where made_at < ?'),
    countSince: database.prepare<[number], number>('select count(*) from codes where made_at > ?'),
    since: database.prepare<[string, number], StoredCode>(
      'select * from codes where email = ? and made_at > ? order by id desc',
    ),
    add: database.prepare('insert into codes (email, hash, made_at) values (?, ?, ?)'),
    drop: database.prepare('delete from codes where email = ? and hash = ? and wrong_tries = 0'),
    countWrongTry: database.prepare('update codes set wrong_tries = wrong_tries + 1 where id = ?'),
    dropAll: database.prepare('delete from codes where email = ?'),
  };

  /** The codes that led to no sign-in, newest first. */
  const unusedCodes = (email: string, age: number) => sql.since.all(email, Date.now() - age);

  function isBeingGuessed(email: string): boolean {
    const tries = unusedCodes(email, DAY_MS).reduce((sum, code) => sum + code.wrong_tries, 0);
    return tries >= WRONG_TRIES_PER_DAY;
  }

  /**
   * null when the address has had its codes for this hour; the last one is still good then. Where no
   * mailbox can be flooded with them, there is no such limit.
   */
  function issue(email: string, isMailed = true): string | null {
    const left = isMailed ? CODES_PER_HOUR - unusedCodes(email, HOUR_MS).length : CODES_PER_HOUR;
    if (left <= 0) return null;
    const length = left === 1 || isBeingGuessed(email) ? LONG_CODE_DIGITS : CODE_DIGITS;
    const code = Array.from({ length }, () => randomInt(10)).join('');
    sql.dropOld.run(Date.now() - DAY_MS);
    sql.add.run(email, hashOf(code), Date.now());
    return code;
  }

  /** True for a right code, once. */
  function redeem(email: string, code: string): boolean {
    const isShort = code.length !== LONG_CODE_DIGITS;
    if (isShort && isBeingGuessed(email)) return false;
    const valid = unusedCodes(email, minutesValid(code) * MINUTE_MS);
    const isRight = valid.some(({ hash }) => hash === hashOf(code));
    if (isRight) sql.dropAll.run(email);
    else if (isShort && valid[0]) sql.countWrongTry.run(valid[0].id);
    return isRight;
  }

  return {
    issue: database.transaction(issue),
    redeem: database.transaction(redeem),
    /** A code that never reached anybody counts against nobody. */
    withdraw: (email: string, code: string) => void sql.drop.run(email, hashOf(code)),
    /** For all addresses together. */
    countOfLastHour: () => sql.countSince.pluck().get(Date.now() - HOUR_MS) ?? 0,
  };
}
