import { execFile, execFileSync, spawn, spawnSync } from 'node:child_process';
import { createPublicKey, generateKeyPairSync } from 'node:crypto';
import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { packagedSettings } from '@host/settings';
import { isNewer, OutOfReach, readFeed, readUpdateSettings } from '@host/updates/feed';
import { install } from '@host/updates/install';
import { failedVersion, installedVersion, removeOldVersions } from '@host/updates/installation';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { makePackage, type PackageOptions } from './makePackage.mjs';

/** In these packages the program is a script that says its version. */
const scratch = mkdtempSync(join(tmpdir(), 'quillmeridian-package-'));
const published = join(scratch, 'published');
const home = join(scratch, 'quillmeridian');
const downloads = join(scratch, 'downloads');
const restart = join(scratch, 'restart');
type Reply = (bytes: Buffer, response: ServerResponse, from: number) => void;
const sendRest: Reply = (bytes, response, from) => {
  response.writeHead(206, { 'content-length': bytes.length - from }).end(bytes.subarray(from));
};
let reply = sendRest;
const server = createServer(({ url, headers }, response) => {
  const file = join(published, url ?? '');
  const from = /^bytes=(\d+)-$/.exec(headers.range ?? '')?.[1];
  if (!existsSync(file)) response.writeHead(404).end();
  else if (from === undefined) response.end(readFileSync(file));
  else reply(readFileSync(file), response, Number(from));
});
let feed = '';

function makeKey(name: string): string {
  const key = generateKeyPairSync('ed25519').privateKey;
  writeFileSync(join(scratch, name), key.export({ type: 'pkcs8', format: 'pem' }));
  return join(scratch, name);
}

function publish(
  version: string,
  signingKey = join(scratch, 'publisher'),
  script = `echo ${version}\nif rm "${restart}" 2>/dev/null; then exit 75; fi`,
  more: Partial<PackageOptions> = {},
): Promise<string> {
  const node = join(scratch, `node-${version}`);
  writeFileSync(node, `#!/bin/sh\n${script}\n`, { mode: 0o755 });
  return makePackage({
    version,
    parts: { node },
    feed,
    downloadPage: '',
    signingKey,
    folder: published,
    ...more,
  });
}

function waitAnHour(): void {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_700_000 });
}

async function update(): Promise<void> {
  const settings = readUpdateSettings(join(home, 'versions', '1.9.0'));
  const running = readFileSync(join(home, 'current'), 'utf8').trim();
  await install(await readFeed(settings), settings.feed, { home, running, downloads });
}

const run = (environment = {}) => {
  const env = { ...process.env, NODE_EXTRA_CA_CERTS: '', XDG_CACHE_HOME: scratch, ...environment };
  return execFileSync(join(home, 'quillmeridian'), { encoding: 'utf8', env });
};
const versions = () => readdirSync(join(home, 'versions'));

let first = '';

beforeAll(async () => {
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  feed = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
  makeKey('publisher');
  first = await publish('1.9.0');
});
beforeEach(() => {
  reply = sendRest;
  for (const folder of [home, downloads]) rmSync(folder, { recursive: true, force: true });
  execFileSync('tar', ['-xzf', first, '-C', scratch]);
});
afterEach(() => vi.useRealTimers());
afterAll(() => {
  server.close();
  rmSync(scratch, { recursive: true });
});

test('a key that cannot sign is named before anything is built', () => {
  const key = makeKey('own');
  const publicKey = createPublicKey(readFileSync(key)).export({ type: 'spki', format: 'pem' });
  writeFileSync(`${key}.pub`, publicKey);
  const complaints = [key, `${key}.pub`].map((QM_SIGNING_KEY) => {
    const env = { ...process.env, QM_RELEASE_FEED: '', QM_SIGNING_KEY };
    const { stderr } = spawnSync(process.execPath, ['setup/package.mjs'], { env });
    return `${stderr}`.includes('QM_SIGNING_KEY');
  });
  expect(complaints).toEqual([false, true]);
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
  expect(versions()).toHaveLength(3);
  waitAnHour();
  await removeOldVersions(home, '1.10.0');
  expect(versions()).toEqual(['1.10.0']);
});

onUnix.each([
  ['ends with an error', 'exit 1'],
  ['crashes', 'kill -SEGV $$'],
  ['is of another system', 'exec /no/such/program'],
])('a new version that %s gives way to the one before it', async (_, script) => {
  await publish('1.10.0', undefined, script);
  await update();
  expect(run()).toBe('1.9.0\n');
  expect([installedVersion(home), failedVersion(home)]).toEqual(['1.9.0', '1.10.0']);
  expect(run()).toBe('1.9.0\n');
});

onUnix('a version that has proved itself may fail later, and nobody goes back', async () => {
  await publish('1.10.0', undefined, 'echo 1.10.0; exit 1');
  await update();
  await removeOldVersions(home, '1.10.0');
  expect(() => run()).toThrow();
  expect(installedVersion(home)).toBe('1.10.0');
});

onUnix('a version that another user runs stays', async () => {
  await publish('1.10.0', undefined, 'echo started; sleep 60');
  await update();
  const other = spawn(join(home, 'quillmeridian'), { detached: true });
  await once(other.stdout, 'data');
  await publish('1.11.0');
  await update();
  await removeOldVersions(home, '1.11.0');
  waitAnHour();
  await removeOldVersions(home, '1.11.0');
  expect(versions()).toEqual(['1.10.0', '1.11.0']);
  process.kill(-(other.pid as number));
});

onUnix.each<[string, Reply, Reply]>([
  [
    'a download that broke off goes on where it stopped',
    (bytes, response) => {
      response.writeHead(206, { 'content-length': bytes.length });
      response.write(bytes.subarray(0, 200), () => response.destroy());
    },
    (bytes, response, from) => sendRest(bytes, response, from && 200),
  ],
  [
    'a server that knows no parts sends all again',
    (bytes, response) => response.write(bytes.subarray(0, 200), () => response.destroy()),
    (bytes, response) => response.end(bytes),
  ],
  [
    'the login page of a guest network is no damaged update',
    (_, response) => response.setHeader('content-type', 'text/html').end('<p>Welcome!</p>'),
    (bytes, response) => response.end(bytes),
  ],
])('%s', async (_, breakOff, goOn) => {
  await publish('1.10.0');
  reply = breakOff;
  await expect(update()).rejects.toThrow(OutOfReach);
  reply = goOn;
  await update();
  expect([run(), existsSync(downloads)]).toEqual(['1.10.0\n', false]);
});

test.each(['<p>Welcome!</p>', 'null', '{"login":true}'])('%s is no feed', async (text) => {
  const file = join(published, `${process.platform}-${process.arch}.json`);
  writeFileSync(file, text);
  await expect(update()).rejects.toThrow(OutOfReach);
});

onUnix('a package brings the settings and the authorities of its congregation', async () => {
  const authorities = join(scratch, 'authority.pem');
  const ours = '-----BEGIN CERTIFICATE-----\nours\n-----END CERTIFICATE-----\n';
  writeFileSync(authorities, `-----BEGIN PRIVATE KEY-----\nsecret\n${ours}`);
  const settings = { QM_ACCOUNT_SERVICE: 'https://accounts.example.org' };
  await publish('1.10.0', undefined, 'cat "$NODE_EXTRA_CA_CERTS"', { settings, authorities });
  await update();
  expect(run()).toBe(ours);
  const named = join(scratch, 'named.pem');
  writeFileSync(named, 'those of this computer'.padEnd(500_000));
  const all = `${ours}\n${readFileSync(named, 'utf8')}`;
  expect(run({ NODE_EXTRA_CA_CERTS: named })).toBe(all);
  const env = { ...process.env, NODE_EXTRA_CA_CERTS: named, XDG_CACHE_HOME: scratch };
  const starts = Array.from({ length: 20 }, () =>
    promisify(execFile)(join(home, 'quillmeridian'), { env }),
  );
  for (const start of starts) expect((await start).stdout === all).toBe(true);
  expect(packagedSettings(join(home, 'versions', '1.10.0'))).toEqual(settings);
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
