import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { openAccounts } from './accounts';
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
