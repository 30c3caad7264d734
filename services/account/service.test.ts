import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import {
  type AccountRequest,
  PUSH_LIMIT_BYTES,
  type Refusal,
  type RequestOf,
  type ResponseOf,
  sendToService,
} from '@contract/account';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openDatabase } from './database';
import { startTestService, type TestService } from './testService';

const ANNA = 'anna@example.org';
const BEN = 'ben@example.org';
const MINUTE = 60_000;

let service: TestService;

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  service = await startTestService({ administrators: [ANNA], blockedSites: ['bad.example'] });
});

afterEach(async () => {
  vi.useRealTimers();
  await service.stop();
});

async function ask<R extends AccountRequest>(request: R, fields: RequestOf<R>, token?: string) {
  const reply = await sendToService(service.address, request, fields, token);
  return { status: reply.status, ...((await reply.json()) as ResponseOf<R> & Omit<Refusal, 'ok'>) };
}

const requestCode = (email: string) => ask('POST /request-login-code', { email });
const verify = (email: string, code: string) =>
  ask('POST /verify-code', { email, code, client_version: '1', client_platform: 'web' });
const pullKeys = (token: string, since = '') => ask('GET /kv/pull', { v: '2', since }, token);
const pullNotes = (token: string, since = '') => ask('GET /notes/pull', { v: '2', since }, token);
const pushKey = (token: string, key: string, value: string | null) =>
  ask('POST /kv/push', { device: 'desk', items: [{ key, value }] }, token);
const wrongCode = (email: string, offset = 1) =>
  String((Number(service.codeFor(email).slice(-6)) + offset) % 1_000_000).padStart(6, '0');
const pass = (time: number) => vi.setSystemTime(Date.now() + time);

test('a code opens its own account once, however the address is written', async () => {
  await requestCode(' Anna@Example.org');
  await requestCode(BEN);
  const code = service.codeFor(ANNA);
  expect(code).toMatch(/^\d{6}$/);
  expect((await verify('carl@example.org', code)).status).toBe(400);
  const { token } = await verify('ANNA@example.org', code);
  expect((await pullKeys(token)).status).toBe(200);
  expect((await verify(ANNA, code)).status).toBe(400);
});

test.each([
  ['nine minutes and four wrong tries', 9, 4, 200],
  ['eleven minutes', 11, 0, 400],
  ['five wrong tries', 0, 5, 400],
])('the right code after %s', async (_, minutes, tries, status) => {
  await requestCode(ANNA);
  pass(minutes * MINUTE);
  for (let i = 0; i < tries; i += 1) await verify(ANNA, wrongCode(ANNA));
  expect((await verify(ANNA, service.codeFor(ANNA))).status).toBe(status);
});

test('a stranger who asks for codes and guesses at them never locks a member out', async () => {
  await service.signIn(ANNA);
  const shortCodes = new Set<string>();
  for (let minute = 0; minute < 180; minute += 7) {
    await requestCode(ANNA);
    if (service.codeFor(ANNA).length === 6) shortCodes.add(service.codeFor(ANNA));
    for (let i = 0; i < 5; i += 1) await verify(ANNA, wrongCode(ANNA));
    pass(7 * MINUTE);
  }
  expect(shortCodes.size).toBe(1);

  expect(await requestCode(ANNA)).toMatchObject({ status: 200, digits: 16 });
  const code = service.codeFor(ANNA);
  for (let i = 0; i < 20; i += 1) await requestCode(ANNA);
  for (let i = 0; i < 20; i += 1) await verify(ANNA, String(i).padStart(i % 2 ? 6 : 16, '0'));
  expect((await verify(ANNA, code)).status).toBe(200);
  expect((await requestCode(ANNA)).digits).toBe(6);
});

test('a mailbox gets five codes an hour, and the last is good until there can be another', async () => {
  const replies = [];
  for (let i = 0; i < 6; i += 1) replies.push(await requestCode(ANNA));
  expect(replies.map(({ digits }) => digits)).toEqual([6, 6, 6, 6, 16, 16]);
  expect(replies.filter(({ sent_earlier }) => sent_earlier)).toHaveLength(1);
  pass(59 * MINUTE);
  expect((await verify(ANNA, service.codeFor(ANNA))).status).toBe(200);
});

test('requests for made-up addresses stop mail to strangers, not to members', async () => {
  await service.signIn(BEN);
  for (let i = 0; i < 300; i += 1) await requestCode(`nobody${i}@example.org`);
  expect((await requestCode('one.more@example.org')).status).toBe(429);
  expect(await service.signIn(BEN)).toBeTruthy();
  expect(await service.signIn(ANNA)).toBeTruthy();
});

test.each([
  [BEN, 200],
  ['clara@chapel.example', 200],
  ['clara+1@chapel.example', 403],
  ['carl%stranger.example@chapel.example', 422],
  [ANNA, 200],
  ['carl@example.org', 403],
  ['clara@not-chapel.example', 403],
  ['clara@chapel.example.org', 403],
])('with a list of members, a code for %s: %i', async (email, status) => {
  await service.stop();
  service = await startTestService({ administrators: [ANNA], members: [BEN, '@chapel.example'] });
  expect((await requestCode(email)).status).toBe(status);
  expect((await verify(email, service.codeFor(email))).status).toBe(status);
});

test('signing out revokes that token alone', async () => {
  const [desk, laptop] = [await service.signIn(ANNA), await service.signIn(ANNA)];
  await ask('POST /sign-out', { token: desk });
  expect([(await pullKeys(desk)).status, (await pullKeys(laptop)).status]).toEqual([401, 200]);
});

test('who sits before the computer of the account is shown as many codes as are asked for', async () => {
  await service.stop();
  const messenger = { usesMail: false, isOnScreen: true, deliver() {} };
  service = await startTestService({ messenger });
  const replies = [];
  for (let i = 0; i < 8; i += 1) replies.push(await requestCode(ANNA));
  expect(new Set(replies.map(({ digits }) => digits))).toEqual(new Set([6]));
});

test('ten thousand requests with wrong codes or foreign tokens open no account', async () => {
  const own = await service.signIn(ANNA);
  await pushKey(own, 'qm_tags', 'mine');
  const elsewhere = await startTestService();
  const foreign = await elsewhere.signIn(ANNA);
  await elsewhere.stop();
  await requestCode(ANNA);

  const tokens = [foreign, own.slice(1), `${own}A`, own.toUpperCase(), "' or 1=1 --", undefined];
  const attempts = [
    (i: number) => verify(ANNA, wrongCode(ANNA, i + 1)),
    (_: number, token?: string) => ask('GET /kv/pull', { v: '2', since: '' }, token),
    (_: number, token?: string) => ask('GET /notes/pull', { v: '2', since: '' }, token),
    (_: number, token?: string) =>
      ask('POST /kv/push', { device: 'x', items: [{ key: 'qm_tags', value: 'theirs' }] }, token),
    (_: number, token?: string) =>
      ask('POST /delete-account', { confirm_congregation: true }, token),
  ];
  const statuses = new Set<number>();
  const CALLERS = 8;
  const call = async (first: number) => {
    for (let i = first; i < 10_000; i += CALLERS) {
      const reply = await attempts[i % attempts.length]?.(i, tokens[i % tokens.length]);
      statuses.add(reply?.status ?? 0);
    }
  };
  await Promise.all(Array.from({ length: CALLERS }, (_, first) => call(first)));

  expect([...statuses].sort()).toEqual([400, 401]);
  // A guess that hit now would be worth nothing.
  expect((await verify(ANNA, service.codeFor(ANNA))).status).toBe(400);
  expect((await pullKeys(own)).items).toEqual([{ key: 'qm_tags', value: 'mine' }]);
});

test('the files of the service hold no token', async () => {
  const token = await service.signIn(ANNA);
  const files = readdirSync(service.folder).map((name) => readFileSync(join(service.folder, name)));
  const stored = Buffer.concat(files);
  expect(stored.includes(ANNA)).toBe(true);
  expect(stored.includes(token)).toBe(false);
});

test('each account sees its own data only, also with the cursor of another', async () => {
  const [anna, ben] = [await service.signIn(ANNA), await service.signIn(BEN)];
  await pushKey(ben, 'qm_tags', 'of Ben');
  await pushKey(anna, 'qm_tags', 'of Anna');
  const modified = Date.parse('2015-03-01');
  const notes = [{ path: 'Easter.md', op: 'put' as const, content: 'Risen', modified }];
  await ask('POST /notes/push', { device: 'desk', notes }, anna);

  const { cursor } = await pullKeys(anna);
  expect((await pullKeys(ben, cursor)).items).toEqual([{ key: 'qm_tags', value: 'of Ben' }]);
  expect((await pullNotes(ben)).notes).toEqual([]);
  expect((await pullNotes(anna)).notes).toEqual([{ ...notes[0], device: 'desk' }]);
});

test('a pull comes in pages, and then brings only what changed, deletions too', async () => {
  const token = await service.signIn(ANNA);
  const items = Array.from({ length: 700 }, (_, i) => ({ key: `qm_verse_${i}`, value: `${i}` }));
  await ask('POST /kv/push', { device: 'desk', items }, token);
  const first = await pullKeys(token);
  const second = await pullKeys(token, first.cursor);
  expect([first.items.length, first.more, second.more]).toEqual([500, true, false]);
  expect([...first.items, ...second.items]).toEqual(items);

  await pushKey(token, 'qm_verse_3', null);
  const third = await pullKeys(token, second.cursor);
  expect(third.items).toEqual([{ key: 'qm_verse_3', value: null }]);
  expect(await pullKeys(token, third.cursor)).toMatchObject({ items: [], cursor: third.cursor });
});

test('a database from before the stamps keeps its entries, and its old cursors start over', async () => {
  const token = await service.signIn(ANNA);
  await pushKey(token, 'qm_tags', 'mine');
  const oldCursor = (await pullKeys(token)).cursor.replace(/\.\w+$/, '');
  const old = openDatabase(service.folder);
  old.exec(`drop table history;
    alter table entries drop column modified;
    alter table entries drop column moved_to;
    alter table entries rename column kind to shelf;
    alter table pushes rename column kind to shelf;`);
  old.close();
  openDatabase(service.folder).close();

  const page = await pullKeys(token, oldCursor);
  expect(page).toMatchObject({ restarted: true, items: [{ key: 'qm_tags', value: 'mine' }] });
  await pushKey(token, 'qm_prefs', 'later');
  expect((await pullKeys(token, page.cursor)).items).toEqual([{ key: 'qm_prefs', value: 'later' }]);
});

test('a renamed note says what it is called now, until that is deleted', async () => {
  const token = await service.signIn(ANNA);
  const newNameOfA = async (path: string, movedTo?: string) => {
    const notes = [{ path, op: 'del' as const, movedTo }];
    await ask('POST /notes/push', { device: 'desk', notes }, token);
    return (await pullNotes(token)).notes.find((note: { path: string }) => note.path === 'A.md');
  };
  expect(await newNameOfA('A.md', 'B.md')).toMatchObject({ op: 'del', movedTo: 'B.md' });
  expect(await newNameOfA('B.md', 'C.md')).toMatchObject({ op: 'del', movedTo: 'C.md' });
  expect(await newNameOfA('C.md')).toEqual({ path: 'A.md', op: 'del', device: 'desk' });
});

test('what is malformed or too large is refused whole', async () => {
  const token = await service.signIn(ANNA);
  const items = [{ key: 'qm_tags', value: '1' }, { key: 7 }] as never;
  expect((await ask('POST /kv/push', { device: 'desk', items }, token)).status).toBe(400);
  expect((await pushKey(token, 'qm_tags', 'x'.repeat(PUSH_LIMIT_BYTES))).status).toBe(413);
  expect((await requestCode('x'.repeat(200_000))).status).toBe(413);
  for (const address of ['anna', `${ANNA}.`, `${ANNA}, ${BEN}`, `${ANNA}\nBcc: ${BEN}`]) {
    expect((await requestCode(address)).status).toBe(422);
  }
  expect((await pullKeys(token)).items).toEqual([]);
});

test('a page learns that the service is older than a request', async () => {
  const reply = await fetch(`${service.address}/ai/translate`, { method: 'POST', body: '{}' });
  expect(reply.status).toBe(404);
  expect(reply.headers.get('access-control-allow-origin')).toBe('*');
});

test('an administrator confirms a deletion, after which nothing of the account is left', async () => {
  const [token, otherDevice] = [await service.signIn(ANNA), await service.signIn(ANNA)];
  await pushKey(token, 'qm_tags', 'mine');
  const remove = (confirm_congregation: boolean) =>
    ask('POST /delete-account', { token, confirm_congregation } as never);
  expect(await remove(false)).toMatchObject({ status: 409, congregation: true });
  expect((await remove(true)).status).toBe(200);
  const files = readdirSync(service.folder).map((name) => readFileSync(join(service.folder, name)));
  expect(['mine', ANNA].filter((word) => Buffer.concat(files).includes(word))).toEqual([]);
  expect((await pullKeys(otherDevice)).status).toBe(401);
  expect((await pullKeys(await service.signIn(ANNA))).items).toEqual([]);
});

test('an administrator, and nobody else, holds marked members to approved sites', async () => {
  const [anna, ben] = [await service.signIn(ANNA), await service.signIn(BEN)];
  const policyOf = (token?: string) => ask('GET /web-policy', { client_platform: 'web' }, token);
  const save = (token: string, enabled: boolean) =>
    ask('POST /org/web-policy', { enabled, allowlist: ['good.example'] }, token);
  const mark = (token: string, restricted: boolean) =>
    ask('POST /org/member-web-restricted', { email: BEN, restricted }, token);

  await mark(anna, true);
  expect((await policyOf(ben)).allowlist).toBeNull();
  expect(await save(anna, true)).toMatchObject({ restricted: [BEN], members: [ANNA, BEN] });
  expect([(await save(ben, false)).status, (await mark(ben, false)).status]).toEqual([403, 403]);
  expect((await policyOf(ben)).allowlist).toEqual(['good.example']);
  expect((await policyOf(anna)).allowlist).toBeNull();
  expect(await policyOf()).toMatchObject({ blocklist: ['bad.example'], allowlist: null });

  await ask('POST /delete-account', { confirm_congregation: false }, ben);
  const benAgain = await service.signIn(BEN);
  expect((await policyOf(benAgain)).allowlist).toEqual(['good.example']);
  await mark(anna, false);
  expect((await policyOf(benAgain)).allowlist).toBeNull();
});
