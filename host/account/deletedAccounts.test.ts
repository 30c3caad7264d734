import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openDeletedAccounts, removeAll, removeBrowserTraces } from './deletedAccounts';

vi.mock('node:fs/promises', async (original) => {
  const fs = await original<typeof import('node:fs/promises')>();
  const rm: typeof fs.rm = async (path, options) => {
    const holdsLocked = existsSync(join(String(path), 'locked.md'));
    if (holdsLocked || String(path).endsWith('locked.md')) throw new Error('EBUSY');
    return fs.rm(path, options);
  };
  return { ...fs, rm };
});

const ANNA = 'anna@example.org';
const BEN = 'ben@example.org';
let profile: string;

beforeEach(() => {
  profile = mkdtempSync(join(tmpdir(), 'quillmeridian-deleted-'));
});
afterEach(() => rmSync(profile, { recursive: true }));

function put(name: string, text = ''): string {
  const path = join(profile, name);
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, text);
  return path;
}

test('what can be removed is, and the rest is named', async () => {
  const [locked, other] = [put('Notes/locked.md'), put('Notes/Sermons/Hope.md')];
  expect(await removeAll(join(profile, 'Notes'))).toEqual([locked]);
  expect([existsSync(locked), existsSync(other)]).toEqual([true, false]);
});

test('the browser’s files go once after a deletion, with the account’s folders', async () => {
  const grants = [ANNA, BEN].map((account) => ({ account, path: '/sermons' }));
  const grantsFile = put('granted-folders.json', JSON.stringify(grants));
  const storage = put('browser/Default/Local Storage', 'of Ben');
  await removeBrowserTraces(profile);
  expect(existsSync(storage)).toBe(true);

  const { deleted } = openDeletedAccounts(profile);
  await deleted.add(BEN);
  await removeBrowserTraces(profile);
  expect(existsSync(storage)).toBe(false);
  expect(JSON.parse(readFileSync(grantsFile, 'utf8'))).toEqual([grants[0]]);
  expect(deleted.read()).toEqual([]);
});
