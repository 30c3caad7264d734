import {
  cpSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { NOBODY } from '@contract/accountData';
import { finishHandOver, handOver, ownerOf } from '@core/handOver';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { folderNameOf, openAccountFiles } from './accountFiles';

const watch = vi.hoisted(() => ({
  beforeChange: () => {},
  watched:
    <Args extends unknown[], Result>(change: (...args: Args) => Result) =>
    (...args: Args) => {
      watch.beforeChange();
      return change(...args);
    },
}));

vi.mock('node:fs', async (original) => {
  const fs = await original<typeof import('node:fs')>();
  const { rmdirSync, openSync } = fs;
  return { ...fs, rmdirSync: watch.watched(rmdirSync), openSync: watch.watched(openSync) };
});
vi.mock('node:fs/promises', async (original) => {
  const fs = await original<typeof import('node:fs/promises')>();
  return { ...fs, rename: watch.watched(fs.rename) };
});

const ANNA = 'anna@example.org';
const BEN = 'ben@example.org';

const OF_DEVICE = {
  'qm-store/qm_auth_session.json': 'session',
  'qm-store/qm_kv_seeded_anna_example.org.json': 'marker',
  'qm-store/qm_dock_on.json': '1',
};
const OF_ANNA = {
  'qm-store/qm_highlights.json': 'Anna’s highlights',
  'qm-store/qm_kv_sync_queue.json': 'Anna’s queue',
  'qm-store/qm_study_sheet_turned_on.json': 'Anna’s sheet',
  'Notes/Easter.md': 'Anna on Easter',
  'Notes/Sermons/Hope.md': 'Anna on hope',
  'Notes/.trash/Old.md': 'Anna’s trash',
  'MarginScans/John-3-16-1.png': 'Anna’s handwriting',
};
const OF_BEN = {
  'qm-store/qm_highlights.json': 'Ben’s highlights',
  'qm-store/qm_session_panels.json': 'Ben’s panels',
  'Notes/Easter.md': 'Ben on Easter',
};

let root: string;
let device: string;

beforeEach(async () => {
  root = mkdtempSync(join(tmpdir(), 'quillmeridian-accounts-'));
  device = join(root, 'device');
  put({ ...OF_DEVICE, ...OF_BEN });
  await handOver(filesOf(device), BEN, ANNA);
  put(OF_ANNA);
});

afterEach(() => {
  watch.beforeChange = () => {};
  rmSync(root, { recursive: true });
});

function filesOf(folder: string) {
  return openAccountFiles({ store: join(folder, 'qm-store'), notes: join(folder, 'Notes') });
}

function put(texts: Record<string, string>): void {
  for (const [name, text] of Object.entries(texts)) {
    mkdirSync(dirname(join(device, name)), { recursive: true });
    writeFileSync(join(device, name), text);
  }
}

/** What a user of the device would see. */
function inPlace(folder = device): Record<string, string> {
  const names = ['qm-store', 'Notes', 'MarginScans']
    .filter((top) => existsSync(join(folder, top)))
    .flatMap((top) => readdirSync(join(folder, top), { recursive: true }).map((n) => `${top}/${n}`))
    .filter((name) => statSync(join(folder, name)).isFile());
  return Object.fromEntries(names.map((name) => [name, readFileSync(join(folder, name), 'utf8')]));
}

test('wherever a switch is cut off, the next start has one account’s data whole', async () => {
  const cutOff: string[] = [];
  watch.beforeChange = () => {
    const copy = join(root, `cut-${cutOff.length}`);
    cpSync(device, copy, { recursive: true });
    cutOff.push(copy);
  };
  await handOver(filesOf(device), ANNA, BEN);
  watch.beforeChange = () => {};

  const owners = new Set();
  for (const folder of [...cutOff, device]) {
    const files = filesOf(folder);
    await finishHandOver(files);
    const owner = files.getOwner();
    owners.add(owner);
    expect(inPlace(folder)).toEqual({ ...OF_DEVICE, ...(owner === ANNA ? OF_ANNA : OF_BEN) });
    expect(files.getJournal()).toBeNull();
    await handOver(files, owner, ANNA);
    expect(inPlace(folder)).toEqual({ ...OF_DEVICE, ...OF_ANNA });
  }
  expect(cutOff.length).toBeGreaterThan(15);
  expect([...owners]).toEqual([ANNA, BEN]);
});

test('data that cannot be put away stays its owner’s, all of it', async () => {
  put({ [`.accounts/${encodeURIComponent(ANNA)}`]: 'a file in the way of the notes' });
  const files = filesOf(device);
  await expect(handOver(files, ANNA, BEN)).rejects.toThrow();
  expect(ownerOf(files)).toBe(ANNA);
  expect(await finishHandOver(files)).toBe(0);
  expect(inPlace()).toEqual({ ...OF_DEVICE, ...OF_ANNA });
});

test('what is present is never written over by what comes back', async () => {
  const files = filesOf(device);
  await handOver(files, ANNA, NOBODY);
  expect(inPlace()).toEqual(OF_DEVICE);
  const since = {
    'qm-store/qm_highlights.json': 'newer',
    'Notes/Easter.md': 'dropped in by hand',
    'Notes/Easter (restored).md': 'this too',
  };
  put(since);
  await handOver(files, NOBODY, ANNA);
  const restored = { 'Notes/Easter (restored 2).md': 'Anna on Easter' };
  expect(inPlace()).toEqual({ ...OF_DEVICE, ...OF_ANNA, ...since, ...restored });
  expect(await handOver(files, ANNA, ANNA)).toBe(0);

  rmSync(join(device, 'qm-store', 'qm_highlights.json'));
  expect(await handOver(files, ANNA, ANNA)).toBe(1);
});

test('a notes folder that is a link goes and comes as one', async () => {
  const files = filesOf(device);
  put({ 'Elsewhere/Far.md': 'far' });
  rmSync(join(device, 'Notes'), { recursive: true });
  symlinkSync('Elsewhere', join(device, 'Notes'));
  await handOver(files, ANNA, BEN);
  expect(inPlace()).toEqual({ ...OF_DEVICE, ...OF_BEN });
  await handOver(files, BEN, ANNA);
  expect(inPlace()['Notes/Far.md']).toBe('far');
});

test('values of the page’s own storage are kept until their key is free', async () => {
  const files = filesOf(device);
  await handOver(files, ANNA, NOBODY);
  await files.keepLocal(ANNA, { qm_highlights: 'has a file', qm_log: 'log', qm_draft: 'draft' });
  expect(await files.takeLocal(BEN, [])).toEqual({});
  expect(await files.takeLocal(ANNA, ['qm_draft'])).toEqual({ qm_log: 'log' });
  expect(await files.takeLocal(ANNA, [])).toEqual({ qm_draft: 'draft' });
});

test('of a deleted account nothing stays, nor in a database that was set aside', async () => {
  const files = filesOf(device);
  await handOver(files, ANNA, BEN);
  const texts = (database: string) => ({ [database]: 'Anna’s and Ben’s texts' });
  put(texts('account-service/accounts.db'));
  put(texts('account-service/accounts.db.damaged-1798'));
  put(texts('account-service.before-1798/accounts.db'));
  expect(await files.remove(ANNA)).toEqual([]);
  const left = readdirSync(device, { recursive: true }).map(String);
  expect(left.filter((name) => /anna%40|accounts\.db/.test(name))).toEqual([
    'account-service/accounts.db',
  ]);
  expect(inPlace()).toEqual({ ...OF_DEVICE, ...OF_BEN });
});

test.each([
  ['anna@example.org', 'anna%40example.org'],
  ['con.murphy@example.org', '%63on.murphy%40example.org'],
  ['a*b@example.org', '%61%2Ab%40example.org'],
])('Windows takes the folder of %s as %s', (email, name) => {
  expect(folderNameOf(email, 'win32')).toBe(name);
  expect(folderNameOf(email, 'linux')).toBe(encodeURIComponent(email));
});
