import { randomBytes } from 'node:crypto';
import { existsSync, mkdtempSync, readFileSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { openTokenFile } from './tokenFile';

const TOKEN = 'the-token';
const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-token-'));
const path = join(folder, 'sign-in');
const unreachable = () => Promise.reject(new Error('no key store'));

afterAll(() => rmSync(folder, { recursive: true }));

test('with a key store the token is encrypted, and comes back once the store is unlocked', async () => {
  const key = randomBytes(32);
  await openTokenFile(path, async () => key).keep(TOKEN);
  expect(readFileSync(path, 'utf8')).not.toContain(TOKEN);
  expect(await openTokenFile(path, async () => randomBytes(32)).read()).toBeNull();

  let isLocked = true;
  const later = openTokenFile(path, async () => (isLocked ? unreachable() : key));
  expect(await later.read()).toBeNull();
  isLocked = false;
  expect(await later.read()).toBe(TOKEN);
});

test('without one it lies in a file that only the user can read, until the sign-out', async () => {
  await openTokenFile(path, unreachable).keep(TOKEN);
  if (process.platform !== 'win32') expect(statSync(path).mode & 0o777).toBe(0o600);
  const later = openTokenFile(path, unreachable);
  expect(await later.read()).toBe(TOKEN);
  await later.keep(null);
  expect([await later.read(), existsSync(path)]).toEqual([null, false]);
});
