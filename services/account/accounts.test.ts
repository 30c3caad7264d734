/*
 * Checks that members can be signed out and accounts deleted when the disk has no room. The full
 * disk is played in two ways: by an error that lasts as long as the reserve file exists, and by a
 * database trigger that refuses to delete an account that still has entries.
 */
import { existsSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { type Account, openAccounts } from './accounts';
import { openChangeLog } from './changeLog';
import { openDatabase } from './database';
import { writeOnFullDisk } from './diskReserve';

// The trigger's error does not carry the code of a full disk, so accounts.ts is made to take any
// error for one. Calls inside diskReserve itself still reach the real isFull.
vi.mock(import('./diskReserve'), async (original) => ({
  ...(await original()),
  isFull: () => true,
}));

/** As a full disk does to whoever deletes much at once. */
const REFUSE_MUCH = `
  create trigger refuse_much before delete on accounts
  when (select count(*) from entries where account = old.id) > 0
  begin select raise(rollback, 'full'); end`;

test('a member is shut out although the disk is full', () => {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-service-'));
  const database = openDatabase(folder);
  const isShutOut = vi.fn();
  const full = Object.assign(new Error('no space left'), { code: 'ENOSPC' });
  writeOnFullDisk(database, () => {
    // The write succeeds only once the reserve has been given up, so it has to be tried again.
    if (existsSync(join(folder, 'disk-reserve'))) throw full;
    isShutOut();
  });
  expect(isShutOut).toHaveBeenCalledOnce();
  // The reserve is back for the next time.
  expect(existsSync(join(folder, 'disk-reserve'))).toBe(true);
  database.close();
  rmSync(folder, { recursive: true });
});

test('an account goes although the disk is full, and leaves the others alone', () => {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-service-'));
  const database = openDatabase(folder);
  const accounts = openAccounts(database);
  const notes = openChangeLog(database, 'notes');
  const [anna, ben] = ['anna@example.org', 'ben@example.org'].map((email) => {
    const account = accounts.accountOf(accounts.issueToken(email)) as Account;
    // Each text has 5 × 150,000 = 750,000 characters, above the 500,000 of one step, so the log is
    // emptied after each entry.
    const entries = ['a.md', 'b.md'].map((name) => ({ name, text: 'word '.repeat(150_000) }));
    notes.push(account, { device: 'desk' }, entries);
    return account;
  }) as [Account, Account];
  // Deleting Anna's account outright now fails. It works after her entries have gone one by one.
  database.exec(REFUSE_MUCH);

  accounts.remove(anna);
  expect(accounts.withEmail(anna.email)).toBeUndefined();
  expect(notes.textOf(anna, 'a.md')).toBeNull();
  expect(notes.textOf(ben, 'a.md')).toBeTruthy();
  database.close();
  rmSync(folder, { recursive: true });
});
