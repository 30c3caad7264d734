import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { openAccounts } from './accounts';
import { checkDatabase } from './backups';
import { openCongregation } from './congregation';
import { databaseIn, openDatabase, setAsideIfDamaged } from './database';

const ANNA = 'anna@example.org';

test.each<[string, boolean, (bytes: Buffer) => Buffer]>([
  ['sound', false, (bytes) => bytes],
  ['written over', true, (bytes) => bytes.fill('x')],
  ['cut short', true, (bytes) => bytes.subarray(0, 10_000)],
  ['damaged past its first page', true, (bytes) => bytes.fill('x', 4096, 12_288)],
])('a database that is %s is set aside: %s', (_, isDamaged, damage) => {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-service-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const first = openDatabase(folder);
  openAccounts(first).issueToken(ANNA);
  first.close();
  const bytes = damage(readFileSync(databaseIn(folder)));
  writeFileSync(databaseIn(folder), bytes);

  const aside = setAsideIfDamaged(folder);
  expect(aside !== null && readFileSync(aside).equals(bytes)).toBe(isDamaged);
  const second = openDatabase(folder);
  expect(openAccounts(second).withEmail(ANNA) === undefined).toBe(isDamaged);
  second.close();
});

test.each([
  ['missing', false, undefined],
  ['missing', true, /missing.*accounts-2026-12-30\.db/],
  ['empty', false, undefined],
  ['empty', true, /empty.*accounts-2026-12-30\.db/],
])(
  'a database that is %s, with copies beside it: %s, keeps the service from starting: %s',
  (state, hasCopies, fault) => {
    const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-service-'));
    onTestFinished(() => rmSync(folder, { recursive: true }));
    const copies = join(folder, 'copies');
    if (state === 'empty') writeFileSync(databaseIn(folder), '');
    if (hasCopies) {
      mkdirSync(copies);
      writeFileSync(join(copies, 'accounts-2026-12-30.db'), '');
    }
    const check = () => checkDatabase(folder, copies);
    if (fault) expect(check).toThrow(fault);
    else expect(check).not.toThrow();
  },
);

test('a mark from before it outlived its account is still there', () => {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-service-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const older = openDatabase(folder);
  openAccounts(older).issueToken(ANNA);
  older.exec('alter table accounts add column web_restricted integer not null default 0');
  older.exec('update accounts set web_restricted = 1');
  older.close();

  for (let start = 1; start <= 2; start += 1) {
    const database = openDatabase(folder);
    expect(openCongregation(database, () => true).policy().restricted).toEqual([ANNA]);
    database.close();
  }
});

test.runIf(existsSync('/proc/locks'))(
  'a database that is opened once more stays locked, so that no other program clears its log away',
  () => {
    const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-service-'));
    onTestFinished(() => rmSync(folder, { recursive: true }));
    const service = openDatabase(folder);
    openAccounts(service).issueToken(ANNA);
    openDatabase(folder).close();
    const { ino } = statSync(databaseIn(folder));
    expect(readFileSync('/proc/locks', 'utf8')).toContain(`:${ino} `);
    service.close();
  },
);
