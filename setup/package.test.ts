import { execFileSync } from 'node:child_process';
import { generateKeyPairSync } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { isNewer, OutOfReach, readFeed, readUpdateSettings } from '@host/updates/feed';
import { install, removeOldVersions } from '@host/updates/install';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { makePackage } from './makePackage.mjs';

/** In these packages the program is a script that says its version. */
const scratch = mkdtempSync(join(tmpdir(), 'quillmeridian-package-'));
const published = join(scratch, 'published');
const home = join(scratch, 'quillmeridian');
const restart = join(scratch, 'restart');
const server = createServer(({ url }, response) => {
  const file = join(published, url ?? '');
  if (existsSync(file)) response.end(readFileSync(file));
  else response.writeHead(404).end();
});
let feed = '';

function makeKey(name: string): string {
  const key = generateKeyPairSync('ed25519').privateKey;
  writeFileSync(join(scratch, name), key.export({ type: 'pkcs8', format: 'pem' }));
  return join(scratch, name);
}

function publish(version: string, signingKey = join(scratch, 'publisher')): Promise<string> {
  const node = join(scratch, `node-${version}`);
  writeFileSync(
    node,
    `#!/bin/sh\necho ${version}\nif rm "${restart}" 2>/dev/null; then exit 75; fi\n`,
    {
      mode: 0o755,
    },
  );
  return makePackage({
    version,
    parts: { node },
    feed,
    downloadPage: '',
    signingKey,
    folder: published,
  });
}

async function update(): Promise<void> {
  const settings = readUpdateSettings(join(home, 'versions', '1.9.0'));
  await install(await readFeed(settings), settings.feed, home);
}

const run = () => execFileSync(join(home, 'quillmeridian'), { encoding: 'utf8' });
const versions = () => readdirSync(join(home, 'versions'));

beforeAll(async () => {
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  feed = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
  makeKey('publisher');
  execFileSync('tar', ['-xzf', await publish('1.9.0'), '-C', scratch]);
});
afterAll(() => {
  server.close();
  rmSync(scratch, { recursive: true });
});

const onUnix = test.skipIf(process.platform === 'win32');

onUnix.each([
  [
    'a changed byte',
    async () => {
      const archive = await publish('1.10.0');
      const bytes = readFileSync(archive);
      bytes[100] = (bytes[100] ?? 0) ^ 1;
      writeFileSync(archive, bytes);
    },
    'checksum',
  ],
  ['another signature', () => publish('1.10.0', makeKey('stranger')), 'not signed'],
  ['a missing package', async () => rmSync(await publish('1.10.0')), OutOfReach],
])('%s installs nothing', async (_, spoil, reason) => {
  await spoil();
  await expect(update()).rejects.toThrow(reason);
  expect([run(), versions()]).toEqual(['1.9.0\n', ['1.9.0']]);
});

onUnix('the newer package runs from the next start, also after a killed installation', async () => {
  for (const left of ['1.10.0', '1.10.0.Xa3b9z']) {
    mkdirSync(join(home, 'versions', left, 'half'), { recursive: true });
  }
  expect(run()).toBe('1.9.0\n');
  await publish('1.10.0');
  await update();
  writeFileSync(restart, '');
  expect(run()).toBe('1.10.0\n1.10.0\n');
  await removeOldVersions(home, '1.10.0');
  expect(versions()).toEqual(['1.10.0']);
});

test('nothing comes over an open connection', async () => {
  const settings = { feed: 'http://example.org/', publicKey: '', downloadPage: '' };
  await expect(readFeed(settings)).rejects.toThrow('https only');
});

test.each([
  ['1.10.0', '1.9.0', true],
  ['1.9.0', '1.10.0', false],
  ['1.9.0', '1.9.0', false],
])('%s is newer than %s: %s', (version, current, expected) => {
  expect(isNewer(version, current)).toBe(expected);
});
