import { createHash } from 'node:crypto';
import { cpSync, readdirSync, statSync, utimesSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { type AccountRequest, type RequestOf, sendToService } from '@contract/account';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { administrate } from './administration';
import { copyEveryNight } from './backups';
import { openDatabase } from './database';
import { copyPictures, dropOldCopies } from './pictures';
import { startTestService, type TestService } from './testService';

const PNG = Buffer.from('\x89PNG\r\n\x1a\n and the rest of a map', 'latin1');
const LONG_AGO = new Date(Date.now() - 31 * 86_400_000);

let service: TestService;
let anna: string;
let ben: string;

beforeEach(async () => {
  service = await startTestService();
  [anna, ben] = [await service.signIn('anna@example.org'), await service.signIn('ben@example.org')];
});

afterEach(() => service.stop());

const nameOf = (bytes: Buffer) =>
  `${createHash('sha256').update(bytes).digest('hex')}-${bytes.length}`;
const MAP = nameOf(PNG);

async function ask<R extends AccountRequest>(token: string, request: R, fields: RequestOf<R>) {
  const reply = await sendToService(service.address, request, fields, token);
  return { status: reply.status, ...(await reply.json()) };
}
const check = (token: string, ...names: string[]) => ask(token, 'POST /pictures/check', { names });
const read = (token: string, name = MAP) => ask(token, 'POST /pictures/read', { name });
const add = (token: string, bytes = PNG, name = nameOf(bytes)) =>
  ask(token, 'POST /pictures/add', { name, data: bytes.toString('base64') });
const folderOf = () => {
  const folder = join(service.folder, 'pictures');
  return join(folder, readdirSync(folder)[0] ?? '');
};

test('a picture is there for its own account alone, and gone with it', async () => {
  expect((await check(anna, MAP)).missing).toEqual([MAP]);
  expect(await add(anna)).toMatchObject({ ok: true });
  expect((await check(anna, MAP)).missing).toEqual([]);
  expect((await read(anna)).data).toBe(PNG.toString('base64'));
  expect([(await read(ben)).data, (await check(ben, MAP)).missing]).toEqual([null, [MAP]]);
  expect((await read('')).status).toBe(401);

  const copies = join(service.folder, 'elsewhere');
  await administrate(service.folder, ['backup', join(copies, 'accounts.db')]);
  // Else its new owner would own the service's picture too.
  expect(statSync(join(folderOf(), MAP)).nlink).toBe(1);
  await ask(anna, 'POST /delete-account', { confirm_congregation: false });
  expect(readdirSync(join(service.folder, 'pictures'))).toEqual([]);
  expect(readdirSync(join(copies, 'pictures'), { recursive: true })).toHaveLength(2);
});

test.each([
  ['a page', Buffer.from('<script>alert(1)</script>'), undefined, 415],
  ['a picture that calls itself another', PNG, nameOf(Buffer.from('x')), 400],
  ['a name that leads elsewhere', PNG, '../accounts.db', 400],
  ['more than 10 MB', Buffer.concat([PNG, Buffer.alloc(10_000_000)]), undefined, 413],
])('%s is refused', async (_, bytes, name, status) => {
  expect((await add(anna, bytes, name)).status).toBe(status);
  expect((await check(anna)).room).toBe(500_000_000);
});

test('an account that is full takes more once its notes have not shown a picture for a month', async () => {
  await add(anna);
  const old = Array.from({ length: 5 }, (_, i) => `${String(i).repeat(64)}-99999999`);
  for (const name of old) writeFileSync(join(folderOf(), name), '');
  const another = Buffer.concat([PNG, PNG]);
  expect(await add(anna, another)).toMatchObject({ ok: false, reason: 'no room' });

  for (const name of [...old, MAP]) utimesSync(join(folderOf(), name), LONG_AGO, LONG_AGO);
  expect((await check(anna, MAP)).missing).toEqual([]);
  expect(await add(anna, another)).toMatchObject({ ok: true });
  expect(readdirSync(folderOf()).sort()).toEqual([MAP, nameOf(another)].sort());
});

test('a device that comes back after months without its notes costs no picture', async () => {
  onTestFinished(() => void vi.useRealTimers());
  const pass = (days: number) =>
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + days * 86_400_000 });
  await add(anna);
  for (const names of [[], [MAP], []]) {
    pass(90);
    await check(anna, ...names);
    expect((await read(anna)).data).toBeTruthy();
  }
  pass(31);
  await check(anna);
  expect((await read(anna)).data).toBeNull();
});

test('the nightly copies hold the pictures of a deleted account for their two weeks', async () => {
  await add(anna);
  utimesSync(join(folderOf(), MAP), LONG_AGO, LONG_AGO);
  const copies = join(service.folder, 'copies', 'pictures');
  // Another's file there must not end the copying.
  writeFileSync(join(service.folder, 'pictures', 'notes.txt'), '');
  const database = openDatabase(service.folder);
  onTestFinished(() => void database.close());
  await copyPictures(database, copies, true);
  writeFileSync(join(copies, 'notes.txt'), '');
  const copied = () => readdirSync(copies, { recursive: true }).length;
  await ask(anna, 'POST /delete-account', { confirm_congregation: false });
  dropOldCopies(database, copies, 14);
  expect(copied()).toBe(3);
  onTestFinished(() => void vi.useRealTimers());
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 15 * 86_400_000 });
  dropOldCopies(database, copies, 14);
  expect(copied()).toBe(2);
});

test('a removed member’s pictures are in no later copy, and go again after an old one was put back', async () => {
  await add(anna);
  const [annas] = readdirSync(join(service.folder, 'pictures'));
  await add(ben);
  const [pictures, old, copy] = ['pictures', 'old/pictures', 'copy/pictures'].map((path) =>
    join(service.folder, path),
  ) as [string, string, string];
  for (const name of ['old', 'copy'])
    await administrate(service.folder, ['backup', join(service.folder, name)]);
  await administrate(service.folder, ['remove', 'ben@example.org']);
  await administrate(service.folder, ['backup', join(service.folder, 'copy')]);
  expect(readdirSync(copy)).toEqual([annas]);

  cpSync(old, pictures, { recursive: true });
  expect(readdirSync(pictures)).toHaveLength(2);
  const database = openDatabase(service.folder);
  const stopCopying = copyEveryNight(database, join(service.folder, 'copies'));
  onTestFinished(() => {
    stopCopying();
    database.close();
  });
  await vi.waitFor(() => expect(readdirSync(pictures)).toEqual([annas]));
});
