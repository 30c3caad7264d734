/*
 * Runs the administrator's commands on the folder of a running account service, then asks that
 * service what a member may still do. Some tests start a second service, on the same folder with
 * other settings or on a copy, to see what its data is worth there. The tests of copies rely on
 * faultOf, which gives null for a sound database and otherwise a text that says what is wrong.
 */
import {
  copyFileSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  truncateSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, relative } from 'node:path';
import { sendToService } from '@contract/account';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { administrate, COMMANDS } from './administration';
import { makeRoom } from './backups';
import { databaseIn, faultOf, openDatabase } from './database';
import { checkMembers } from './members';
import { startAccountService } from './service';
import type { Messenger } from './signInRoutes';
import { startTestService, type TestService } from './testService';

const ANNA = 'anna@example.org';
const BEN = 'ben@example.org';
const silent: Messenger = { usesMail: true, deliver: () => {} };

let service: TestService;
beforeEach(async () => {
  service = await startTestService({ administrators: [ANNA] });
});
afterEach(() => service.stop());

/**
 * The address can be that of a second service, to try there a token that the first one issued.
 */
const push = (token: string, value: string, address = service.address) =>
  sendToService(
    address,
    'POST /kv/push',
    { device: 'desk', items: [{ key: 'qm_tags', value }] },
    token,
  );
/**
 * Gives two answers: whether the address may ask for a new login code, and whether a token it
 * already has can still write.
 */
const mayIn = async (address: string, email: string, token: string) => [
  (await sendToService(address, 'POST /request-login-code', { email })).ok,
  (await push(token, 'mine', address)).ok,
];

test('who is taken off the list of members is out, but can still delete the account', async () => {
  const [anna, ben] = [await service.signIn(ANNA), await service.signIn(BEN)];
  const { folder } = service;
  const members = ['carl@example.org'];
  // It shares the folder with the first service, so the tokens from there are known here too.
  const later = await startAccountService({
    folder,
    messenger: silent,
    administrators: [ANNA],
    members,
  });
  expect(await mayIn(later.address, BEN, ben)).toEqual([false, false]);
  // Anna is not on the list either. Being an administrator lets her in.
  expect(await mayIn(later.address, ANNA, anna)).toEqual([true, true]);
  const fields = { confirm_congregation: false };
  // The token that was refused for a push is still good for this one request.
  expect((await sendToService(later.address, 'POST /delete-account', fields, ben)).ok).toBe(true);
  await later.stop();
  const database = openDatabase(folder);
  const emails = database.prepare('select email from accounts').pluck().all();
  database.close();
  expect(emails).toEqual([ANNA]);
});

test('a list of members that shuts out those who are there is named', async () => {
  await service.signIn(ANNA);
  await service.signIn(BEN);
  const database = openDatabase(service.folder);
  const check = (...members: string[]) => checkMembers(database, { members });
  // Without a list nobody is shut out, so there is nothing to report.
  expect(check()).toEqual([]);
  expect(check('@example.org', 'carl@other.org')).toEqual([]);
  // The misspelt domain matches no account. Anna is named by her full address, so Ben is the one
  // of two who is shut out.
  expect(check('@exmaple.org', ANNA)).toEqual([
    'QM_MEMBERS: nobody who has an account here has an address of exmaple.org',
    expect.stringMatching(/^QM_MEMBERS shuts out 1 account of 2\./),
  ]);
  database.close();
});

test('an administrator signs a member out, removes one and admits one, while the service runs', async () => {
  const tokens = [await service.signIn(BEN), await service.signIn(BEN)];
  // The space and the capitals must not matter, since the address is brought into its normal form
  // first.
  await administrate(service.folder, ['sign-out', ' Ben@Example.org']);
  for (const token of tokens) expect((await push(token, 'theirs')).status).toBe(401);
  const next = await service.signIn(BEN);
  // Anna shows that a removal also counts for an administrator.
  for (const [member, token] of [
    [BEN, next],
    [ANNA, await service.signIn(ANNA)],
  ] as const) {
    await administrate(service.folder, ['remove', member]);
    expect(await mayIn(service.address, member, token)).toEqual([false, false]);
    await administrate(service.folder, ['admit', member]);
    // The old token went with the account, so the member signs in anew after being admitted.
    expect(await service.signIn(member)).toBeTruthy();
  }
  for (const named of ['Ben', '*@example.org'])
    await expect(administrate(service.folder, ['remove', named])).rejects.toThrow('not an email');
  // The command must fail where there is no database, not create an empty one.
  await expect(administrate(join(service.folder, 'x'), ['remove', BEN])).rejects.toThrow('no');
});

test('a copy that is made under load is sound, and for its owner alone', async () => {
  const token = await service.signIn(BEN);
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-service-'));
  let isDone = false;
  // Not awaited here, so the pushes go on while the copies are made. Each value differs from the
  // last, so there is something new to write each time.
  const load = (async () => {
    for (let i = 0; !isDone; i += 1) await push(token, `${i}`.repeat(50_000));
  })();
  for (let i = 0; i < 5; i += 1) {
    // From the second round on, the copy replaces the one before it.
    await administrate(service.folder, ['backup', databaseIn(folder)]);
    expect(faultOf(databaseIn(folder))).toBeNull();
  }
  isDone = true;
  // The last push has to end before the service is stopped.
  await load;
  // The mask keeps the rights of the group and of others: 0o600 gives 0, while 0o644 would give
  // 0o044.
  expect(statSync(databaseIn(folder)).mode & 0o077).toBe(0);
  expect(statSync(databaseIn(service.folder)).mode & 0o077).toBe(0);
  const restored = await startAccountService({ folder, messenger: silent });
  // The token was issued by the first service, and works here because its hash was copied along.
  expect((await push(token, 'later', restored.address)).status).toBe(200);
  await restored.stop();
  rmSync(folder, { recursive: true });
});

test('a copy goes to a new folder, and never over the data itself or another file', async () => {
  const token = await service.signIn(BEN);
  const copy = join(service.folder, 'a', 'new one', 'accounts.db');
  await administrate(service.folder, ['backup', copy]);
  expect(faultOf(copy)).toBeNull();
  const there = mkdtempSync(join(service.folder, 'there'));
  // A folder that exists, a new one with a slash at its end and a new one without: none ends in
  // .db, so each gets an accounts.db inside.
  for (const folder of [there, `${service.folder}/new/`, `${service.folder}/newer`]) {
    await administrate(service.folder, ['backup', folder]);
    expect(faultOf(databaseIn(folder))).toBeNull();
  }
  // A look into the last copy leaves an empty log beside it.
  await administrate(service.folder, ['backup', there]);
  expect(readdirSync(there).filter((name) => name.startsWith('accounts'))).toEqual(['accounts.db']);
  const letter = join(there, 'letter.txt');
  writeFileSync(letter, 'Dear Anna');
  // The first four lie in places that the service uses itself. The letter is a file but no
  // database, and no folder can be made beneath a file.
  for (const [path, fault] of [
    ['', 'Name another folder'],
    ['accounts.db', 'Name another folder'],
    ['pictures', 'Name another folder'],
    ['copies/new', 'Name another folder'],
    [relative(service.folder, letter), 'Name another file'],
    [
      relative(service.folder, join(letter, 'new')),
      "can't take the copy: no folder can be made there",
    ],
  ] as const) {
    const backUp = administrate(service.folder, ['backup', join(service.folder, path)]);
    await expect(backUp).rejects.toThrow(fault);
  }
  expect(readFileSync(letter, 'utf8')).toBe('Dear Anna');
  // The refusal came before a folder was made.
  expect(readdirSync(service.folder)).not.toContain('copies');
  // A word that begins with a dash is not taken for a path.
  await expect(administrate(service.folder, ['backup', '--help'])).rejects.toThrow(COMMANDS);
  expect((await push(token, 'still there')).status).toBe(200);
});

test('where the disk gets full, old copies make room, but for the last three', () => {
  const copies = join(service.folder, 'copies');
  mkdirSync(copies);
  const names = [1, 2, 3, 4, 5].map((day) => `accounts-2026-01-0${day}.db`);
  // Empty files will do, since makeRoom goes by the names and the free space.
  for (const name of names) writeFileSync(join(copies, name), '');
  // One free byte is enough, so nothing is removed.
  makeRoom(copies, 1);
  expect(readdirSync(copies).sort()).toEqual(names);
  // No disk has so much room, so all go that may go: days 1 and 2, while 3 to 5 stay.
  makeRoom(copies, Number.POSITIVE_INFINITY);
  expect(readdirSync(copies).sort()).toEqual(names.slice(2));
});

test('a copy without the log that lay beside its file is found out', async () => {
  const copy = join(service.folder, 'elsewhere', 'copy.db');
  mkdirSync(dirname(copy));
  // The service is still running, and what it wrote last may lie in the log, which is not copied
  // here.
  copyFileSync(databaseIn(service.folder), copy);
  expect(faultOf(copy)).toBeTruthy();
  writeFileSync(copy, '');
  expect(faultOf(copy)).toBe('it is empty');
  // The backup command leaves a faulty file in place and refuses, so the empty one has to go
  // first.
  rmSync(copy);
  await administrate(service.folder, ['backup', copy]);
  // Cuts off the end, 4096 bytes being SQLite's default page size.
  truncateSync(copy, statSync(copy).size - 4096);
  expect(faultOf(copy)).toBeTruthy();
});
