/*
 * Spoils or deletes single files in the store of one device, the desk, and checks what syncing
 * brings back and what the user is told is lost. Each test gets a desk and a laptop on a new
 * account, while the built program and the test service are shared by all tests here. The desk is
 * killed before its files are touched, and the next act or sync then meets the harmed store.
 */
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { sendToService } from '@contract/account';
import { fileNameForKey } from '@contract/storeFileNames';
import { startTestService } from '@services/account/testService';
import { afterAll, afterEach, beforeEach, describe, expect, test } from 'vitest';
import { buildDevices, type Device, heldByService, makeDevice } from './devices/device';

const NOTES = 'qm_margin_notes';
const INDEX = 'qm_web_bookmarks_ids';

/**
 * Each key completes the title “a file that is …” below, and each function does that harm to one
 * path.
 */
const DAMAGE: Record<string, (path: string) => void> = {
  empty: (path) => writeFileSync(path, ''),
  'cut off': (path) => writeFileSync(path, readFileSync(path).subarray(0, -5)),
  'of the wrong shape': (path) => writeFileSync(path, '{"words":7}'),
  // A folder in the file's place cannot be read as a file, whatever rights the user has. The file
  // has to go first, because mkdirSync fails on a path that exists.
  unreadable(path) {
    rmSync(path);
    mkdirSync(path);
  },
};

const [program, service] = await Promise.all([buildDevices(), startTestService()]);
let accounts = 0;
let desk: Device;
let laptop: Device;
let token: string;

beforeEach(async () => {
  // The service lives through all the tests, so each takes a new address, user1, user2 and so on,
  // and finds an empty account.
  accounts += 1;
  const email = `user${accounts}@example.org`;
  [desk, laptop] = [
    await makeDevice(program, service, email, 'desk'),
    await makeDevice(program, service, email, 'laptop'),
  ];
  token = await service.signIn(email);
});

afterEach(() => Promise.all([desk.remove(), laptop.remove()]));

afterAll(async () => {
  await service.stop();
  rmSync(program, { recursive: true });
});

async function sync(...devices: Device[]): Promise<void> {
  // One device after the other, in the order given: sync(desk, laptop) lets the laptop pull what
  // the desk has just pushed. A device may be named twice.
  for (const device of devices) expect(await device.act('sync')).toMatchObject({ ok: true });
}

const addNote = (device: Device, text: string) => device.act('addMarginNote', 'John', 3, 16, text);
/**
 * The id serves as the text too, so the lists expected below can be written as ids.
 */
const record = (id: string) => ({ id, text: id, updatedAt: new Date().toISOString() });
const storeFolder = () => join(desk.profile, 'qm-store');

async function notesOf(device: Device): Promise<string[]> {
  return (await device.act('getMarginNotes', 'John', 3, 16)).map(({ text }) => text).sort();
}

async function recordsOf(device: Device): Promise<string[]> {
  return (await device.act('listRecords')).map(({ text }) => text).sort();
}

/** What the desk's user is told. */
function losses(): string[] {
  // Read from the disk and not through the device. Without the file there is nothing to tell.
  const file = fileNameForKey('qm_store_losses');
  if (!readdirSync(storeFolder()).includes(file)) return [];
  return JSON.parse(readFileSync(join(storeFolder(), file), 'utf8'));
}

describe.each(Object.entries(DAMAGE))('a file that is %s', (_, spoil) => {
  async function damage(...keys: string[]): Promise<void> {
    await desk.kill();
    for (const key of keys) spoil(join(storeFolder(), fileNameForKey(key)));
  }

  test('is merged with the account’s value and with what was made meanwhile', async () => {
    await addNote(desk, 'synced');
    await desk.act('putRecords', [record('synced')]);
    await sync(desk, laptop);
    await damage(NOTES, INDEX);
    await addNote(desk, 'then');
    await desk.act('putRecords', [record('then')]);
    // Another kill before the sync, so what was written over the damage has to be on the disk by
    // then.
    await desk.kill();
    await sync(desk, laptop);
    for (const device of [desk, laptop]) {
      expect(await notesOf(device)).toEqual(['synced', 'then']);
      expect(await recordsOf(device)).toEqual(['synced', 'then']);
    }
    expect([losses(), await desk.act('waiting')]).toEqual([[], 0]);
  });

  test('comes back although it is never written again', async () => {
    // The ids become part of file names: plain letters, Greek ones, and a text of 6 × 60 = 360
    // characters.
    const ids = ['plain', 'χάρις', 'λόγος', 'λόγος '.repeat(60)];
    await addNote(desk, 'synced');
    await desk.act('putRecords', ids.map(record));
    await sync(desk);
    const before = await desk.act('syncedKeys');
    // Nothing writes to these keys between the damage and the sync, so the sync itself has to
    // notice that they are gone.
    await damage(NOTES, INDEX, ...ids.map((id) => `qm_web_bookmarks:${id}`));
    await sync(desk);
    // The repair must leave the list of synced keys as it was, on the desk and at the service.
    expect(await desk.act('syncedKeys')).toEqual(before);
    expect((await heldByService(service, token)).keys).toEqual(before);
    expect(await recordsOf(desk)).toEqual(ids.sort());
    expect(losses()).toEqual([]);
  });

  test('goes back to its last synced value when it was queued, and the user is told', async () => {
    await addNote(desk, 'synced');
    await sync(desk);
    await addNote(desk, 'unsent');
    await damage(NOTES);
    // Read before any further sync: the last synced value is back already, and “unsent”, which was
    // in no other place, is not.
    expect(await notesOf(desk)).toEqual(['synced']);
    await addNote(desk, 'then');
    await sync(desk, laptop);
    expect(await notesOf(laptop)).toEqual(['synced', 'then']);
    expect(losses()).toEqual(['margin notes']);
  });

  test('does not undo a push whose answer was lost', async () => {
    await addNote(desk, 'synced');
    await sync(desk);
    await addNote(desk, 'unanswered');
    await desk.act('planFaults', { requestsToCut: 3, losesAnswer: true });
    // The desk takes this sync for a failure although the account may have the note by now. If it
    // went back to “synced” and pushed that, the note would vanish for the laptop as well.
    expect(await desk.act('sync')).toMatchObject({ ok: false });
    await damage(NOTES);
    await sync(desk, laptop);
    expect(await notesOf(laptop)).toEqual(['synced', 'unanswered']);
  });

  test('is never pushed when nobody has a copy, and the user is told', async () => {
    await addNote(desk, 'unsent');
    await damage(NOTES);
    await sync(desk);
    expect((await heldByService(service, token)).keys).toEqual({});
    // The damaged note also leaves the queue, so the desk does not go on waiting to send what it
    // no longer has.
    expect([losses(), await desk.act('waiting')]).toEqual([['margin notes'], 0]);
  });

  // Here the notes themselves are whole and the bookkeeping of the sync is hit: the queue, or the
  // base value kept for the notes.
  test.each(['qm_kv_sync_queue', `qm_sync_base:${NOTES}:value`])(
    'costs no unsent work as %s',
    async (key) => {
      await addNote(desk, 'synced');
      await sync(desk, laptop);
      await addNote(laptop, 'laptop');
      await sync(laptop);
      // The desk has not seen “laptop” yet and the account has not seen “desk”, so only a merge
      // gives all three notes.
      await addNote(desk, 'desk');
      await desk.act('putRecords', [record('χάρις')]);
      await damage(key);
      await sync(desk, laptop);
      expect(await notesOf(laptop)).toEqual(['desk', 'laptop', 'synced']);
      expect(await recordsOf(laptop)).toEqual(['χάρις']);
      expect(losses()).toEqual([]);
    },
  );
});

describe('a file that is deleted', () => {
  async function remove(...keys: string[]): Promise<void> {
    await desk.kill();
    // rmSync throws on a missing file, so a key that was never stored fails the test here.
    for (const key of keys) rmSync(join(storeFolder(), fileNameForKey(key)));
  }

  test('comes back, and is merged with what was made meanwhile', async () => {
    await addNote(desk, 'synced');
    await desk.act('putRecords', [record('synced')]);
    await sync(desk, laptop);
    await remove(NOTES, 'qm_web_bookmarks:synced');
    await addNote(desk, 'then');
    await desk.act('putRecords', [record('then')]);
    await sync(desk, laptop);
    for (const device of [desk, laptop]) {
      expect(await notesOf(device)).toEqual(['synced', 'then']);
      expect(await recordsOf(device)).toEqual(['synced', 'then']);
    }
  });

  test('is not suspected at an ordinary start', async () => {
    await addNote(laptop, 'pulled');
    await sync(laptop, desk);
    await desk.act('putRecords', [record('pushed')]);
    await sync(desk);
    await desk.act('putRecords', [record('unsent')]);
    // Without keys this merely kills the desk. One value was pulled, one pushed and one is unsent,
    // and the next sync must fetch none of them again.
    await remove();
    expect(await desk.act('sync')).toMatchObject({ kv: { pull: { received: [] } } });
  });

  test('is not taken for a removal when it was queued, and the user is told', async () => {
    await addNote(desk, 'synced');
    await sync(desk);
    await addNote(desk, 'unsent');
    await remove(NOTES);
    // Were the missing file taken for a removal, the desk would push that and the laptop would
    // lose “synced” too.
    await sync(desk, laptop);
    expect([await notesOf(laptop), losses()]).toEqual([['synced'], ['margin notes']]);
  });

  test.each(['qm_kv_sync_queue', `qm_sync_base:${NOTES}:value`])(
    'costs no unsent change as %s',
    async (key) => {
      await addNote(desk, 'synced');
      await sync(desk, laptop);
      await addNote(laptop, 'laptop');
      await sync(laptop);
      await addNote(desk, 'desk');
      await remove(key);
      await sync(desk, laptop);
      expect(await notesOf(laptop)).toEqual(['desk', 'laptop', 'synced']);
    },
  );
});

test('a damaged value from the account is not taken, and is replaced by a sound one', async () => {
  await addNote(desk, 'synced');
  await sync(desk);
  // JSON that breaks off inside a string, pushed straight to the service under the name of another
  // device.
  const push = { device: 'older', items: [{ key: NOTES, value: '{"John:3":[{"id' }] };
  await sendToService(service.address, 'POST /kv/push', push, token);
  // The laptop has nothing of its own and meets the damaged value first. The desk still has a
  // sound copy and replaces it, and the laptop's second sync fetches that.
  await sync(laptop, desk, laptop);
  expect([await notesOf(desk), await notesOf(laptop)]).toEqual([['synced'], ['synced']]);
});
