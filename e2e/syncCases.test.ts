import { existsSync, mkdirSync, readdirSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { sendToService } from '@contract/account';
import { startTestService } from '@services/account/testService';
import { afterAll, afterEach, beforeEach, expect, test } from 'vitest';
import { buildDevices, type Device, heldByService, makeDevice, textsBelow } from './devices/device';

const [program, service] = await Promise.all([buildDevices(), startTestService()]);
let accounts = 0;
let desk: Device;
let laptop: Device;
let token: string;

beforeEach(async () => {
  accounts += 1;
  const email = `user${accounts}@example.org`;
  desk = await makeDevice(program, service, email, 'desk');
  laptop = await makeDevice(program, service, email, 'laptop');
  token = await service.signIn(email);
});

afterEach(() => Promise.all([desk.remove(), laptop.remove()]));

afterAll(async () => {
  await service.stop();
  rmSync(program, { recursive: true });
});

async function syncInTurn(...devices: Device[]): Promise<void> {
  for (const device of devices) expect(await device.act('sync')).toMatchObject({ ok: true });
}

async function share(notes: Record<string, string>): Promise<void> {
  for (const [note, text] of Object.entries(notes)) desk.writeOutside(note, text);
  await syncInTurn(desk, laptop);
}

function pushFromElsewhere(paths: string[]) {
  const notes = paths.map((path) => ({ path, op: 'put', content: 'foreign' }) as const);
  return sendToService(service.address, 'POST /notes/push', { device: '../x', notes }, token);
}

const marginTexts = async (device: Device) =>
  (await device.act('getMarginNotes', 'John', 3, 16)).map(({ text }) => text).sort();

test('a pulled note whose path leads outside writes nothing, and the run says so', async () => {
  const outside = join(desk.profile, 'outside');
  mkdirSync(outside);
  symlinkSync(outside, desk.pathOf('link'));
  await pushFromElsewhere([
    '../../x.md',
    'link/deep/x.md',
    join(outside, 'x.md'),
    '.trash/x.md',
    'good.md',
  ]);

  const { ok, problems } = await desk.act('sync');
  expect(ok).toBe(false);
  expect(problems).toEqual([
    expect.stringMatching(/^notes download: "..\/..\/x.md" was skipped.*and 1 more$/),
  ]);
  expect([existsSync(join(desk.profile, 'x.md')), readdirSync(outside), desk.trash()]).toEqual([
    false,
    [],
    {},
  ]);
  expect(desk.notes()).toEqual({ 'good.md': 'foreign' });
  await syncInTurn(desk);
});

test('a device that pushes between the other’s pull and push loses nothing', async () => {
  await share({ 'Sermons/Hope.md': 'Hope', 'Same.md': 'old' });
  for (const [device, words] of [
    [desk, ' abides'],
    [laptop, ' endures'],
  ] as const) {
    await device.act('append', device.pathOf('Sermons/Hope.md'), words);
    device.writeOutside('Same.md', 'the same change');
  }
  await desk.act('syncUntilPush');
  await syncInTurn(laptop);
  expect(await desk.act('finishSync')).toMatchObject({
    ok: true,
    notes: { pull: { conflicts: 1 } },
  });
  await syncInTurn(laptop);
  const both = {
    'Same.md': 'the same change',
    'Sermons/Hope.md': 'Hope abides',
    'Sermons/Hope (conflict from laptop).md': 'Hope endures',
  };
  expect([desk.notes(), laptop.notes()]).toEqual([both, both]);
});

test('records are joined one by one, and what was deleted stays so', async () => {
  const record = (id: string) => ({ id, text: id, updatedAt: new Date().toISOString() });
  const old = await desk.act('addMarginNote', 'John', 3, 16, 'old');
  await desk.act('putRecords', [record('old')]);
  await syncInTurn(desk, laptop);

  await laptop.act('deleteMarginNote', 'John', 3, old.id);
  await laptop.act('removeRecord', 'old');
  for (const [device, name] of [
    [desk, 'desk'],
    [laptop, 'laptop'],
  ] as const) {
    await device.act('addMarginNote', 'John', 3, 16, name);
    await device.act('putRecords', [record(name)]);
    await device.act('setItems', [['qm_prefs', name]]);
  }
  await desk.act('syncUntilPush');
  await syncInTurn(laptop);
  await desk.act('finishSync');
  await syncInTurn(laptop);

  for (const device of [desk, laptop]) {
    expect(await marginTexts(device)).toEqual(['desk', 'laptop']);
    expect((await device.act('listRecords')).map(({ id }) => id).sort()).toEqual([
      'desk',
      'laptop',
    ]);
    expect(await device.act('syncedKeys')).toMatchObject({ qm_prefs: 'desk' });
  }
  expect(await desk.act('setAside')).toEqual(['laptop']);
});

test('a push whose answer was lost does not come back as another’s change', async () => {
  const loseAnswer = async (requestsToCut: number) => {
    await desk.act('planFaults', { requestsToCut, losesAnswer: true });
    expect(await desk.act('sync')).toEqual({ ok: false, reason: 'Failed to fetch' });
    await desk.kill();
  };
  desk.writeOutside('Hope.md', 'Hope');
  await loseAnswer(2);
  await desk.act('append', desk.pathOf('Hope.md'), ' abides');
  const { id } = await desk.act('addMarginNote', 'John', 3, 16, 'regretted');
  await loseAnswer(4);
  await desk.act('deleteMarginNote', 'John', 3, id);

  await syncInTurn(desk, laptop);
  expect(laptop.notes()).toEqual({ 'Hope.md': 'Hope abides' });
  expect(await marginTexts(laptop)).toEqual([]);
});

test('a first sync sends everything in batches, and nothing a second time', async () => {
  const many = Array.from({ length: 700 }, (_, n) => n);
  for (const n of many) desk.writeOutside(`${n % 7}/${n}.md`, `Note ${n}`);
  const entries = many.map((n): [string, string] => [`qm_study_sheet:${n}`, `${n}`]);
  await desk.act('setItems', entries);
  await syncInTurn(desk, laptop);
  expect(await desk.act('takePushed')).toEqual([500, 200, 300, 300, 100]);
  expect(laptop.notes()).toEqual(desk.notes());
  expect(await laptop.act('syncedKeys')).toEqual(Object.fromEntries(entries));

  desk.writeOutside('0/0.md', 'Note 0');
  await desk.act('setItems', entries.slice(0, 1));
  await syncInTurn(desk, laptop);
  expect([await desk.act('takePushed'), await laptop.act('takePushed')]).toEqual([[], []]);
});

test('a deletion goes to the other’s trash, gives way to new words, and a restore travels', async () => {
  await share({ 'a/Gone.md': 'first', 'b/Gone.md': 'second', 'Edited.md': 'old', 'Stays.md': 'x' });
  await desk.act('deleteToTrash', desk.pathOf('a/Gone.md'));
  for (const note of ['b/Gone.md', 'Edited.md']) rmSync(desk.pathOf(note));
  laptop.writeOutside('Edited.md', 'new words');
  await syncInTurn(desk, laptop);
  expect(Object.values(laptop.trash()).sort()).toEqual(['first', 'second']);

  await desk.act('restoreFromTrash', desk.pathOf('.trash/Gone.md'));
  await desk.act('writeNote', join(desk.profile, 'Elsewhere.md'), 'not synced');
  expect(await desk.act('pendingNoteChanges')).toMatchObject([
    { path: desk.pathOf('Gone.md'), op: 'put' },
  ]);
  await syncInTurn(desk, laptop);
  const left = { 'Edited.md': 'new words', 'Gone.md': 'first', 'Stays.md': 'x' };
  expect([desk.notes(), laptop.notes()]).toEqual([left, left]);
});

test.runIf(process.platform === 'linux')(
  'a note goes to the system’s trash, and to the workbench’s own when that fails',
  async () => {
    await share({ '[ab].md': 'first', 'a.md': 'second', 'b.md': 'stays' });
    const systemTrash = await desk.offerSystemTrash();
    const trash = (note: string) => desk.act('deleteToTrash', desk.pathOf(note));
    expect(await trash('[ab].md')).toEqual({ ok: true });
    expect(Object.values(textsBelow(join(systemTrash, 'files')))).toEqual(['first']);
    expect(await trash('Missing.md')).toMatchObject({ ok: false });

    rmSync(systemTrash, { recursive: true });
    writeFileSync(systemTrash, 'a file in the folder’s place');
    expect(await trash('a.md')).toMatchObject({ ok: true, appTrash: true });
    expect(desk.trash()).toEqual({ 'a.md': 'second' });
    expect(await desk.act('pendingNoteChanges')).toMatchObject([{ op: 'del' }, { op: 'del' }]);
    await syncInTurn(desk, laptop);
    expect(laptop.notes()).toEqual({ 'b.md': 'stays' });
  },
);

test('a notes folder that has vanished is fetched again, and deletes nothing', async () => {
  await share({ 'Hope.md': 'Hope' });
  rmSync(desk.pathOf(''), { recursive: true });
  await syncInTurn(desk, laptop);
  expect([desk.notes(), laptop.notes()]).toEqual([{ 'Hope.md': 'Hope' }, { 'Hope.md': 'Hope' }]);
});

test('a pulled note that cannot be written is kept until it can', async () => {
  mkdirSync(desk.pathOf('Hope.md'));
  await pushFromElsewhere(['Hope.md']);
  expect((await desk.act('sync')).problems).toEqual([
    expect.stringContaining('"Hope.md" could not be written yet'),
  ]);
  expect(await desk.act('openNote', desk.pathOf('Hope.md'))).toMatchObject({ ok: false });
  await desk.kill();
  rmSync(desk.pathOf('Hope.md'), { recursive: true });
  desk.writeOutside('Hope.md', 'mine');
  await syncInTurn(desk);
  expect((await heldByService(service, token)).notes).toEqual({
    'Hope.md': 'mine',
    'Hope (conflict from x).md': 'foreign',
  });
});

test('a move to another service takes everything along', async () => {
  await desk.act('setItems', [['qm_prefs', 'mine']]);
  await share({ 'Hope.md': 'Hope' });
  const other = await startTestService();
  await desk.signInAt(other);
  await syncInTurn(desk);
  const held = await heldByService(other, await other.signIn(`user${accounts}@example.org`));
  await other.stop();
  expect(held).toEqual({ notes: { 'Hope.md': 'Hope' }, keys: { qm_prefs: 'mine' } });
});

test('a token that opens nothing signs the user out, and the notes stay', async () => {
  await share({ 'Hope.md': 'Hope' });
  await sendToService(
    service.address,
    'POST /delete-account',
    { confirm_congregation: false },
    token,
  );
  expect((await desk.act('sync')).problems).toContain('notes download: signed out: sign in again');
  expect([await desk.act('readSession'), desk.notes()]).toEqual([null, { 'Hope.md': 'Hope' }]);
});
