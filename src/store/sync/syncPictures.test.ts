/*
 * Runs `syncPictures` against a service that is one mocked function, while the records of pictures
 * are the real ones. Each test sets what lies on the disk in `files`, lets an exchange run, and
 * looks at the requests made or at the records left behind. The order of the tests matters: the
 * records, and the times that `syncPictures` keeps between runs, carry over from one to the next.
 * The third and fourth, for example, take the name of their picture from what the first one
 * recorded.
 */
import { emit } from '@contract/events';
import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { claimPage } from '../account/pageOwner';
import { SESSION_KEY } from '../account/session';
import { resolveConflict } from '../conflicts';
import { kvStore } from '../kvStore';
import type { PictureFile } from '../notes/notePictures';
import { useDifferingText, usePicturesLeftOut } from './accountPictures';
import { accountPictures, differingPictures, settledPictures } from './pictureRecords';
import { queueAllKeys } from './queueAllKeys';
import { deviceName } from './syncMarkers';
import { syncPictures } from './syncPictures';
import { TransferFailure } from './syncRequest';

/**
 * Names of pictures end in their length in bytes, so the name of this one ends in `-8`.
 */
const PNG = Uint8Array.of(0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a);
const files = new Map<string, PictureFile>();
const requests = vi.hoisted(() => vi.fn());

// The rest of the module stays real, so that `instanceof TransferFailure` holds for the errors
// thrown here.
vi.mock('./syncRequest', async (load) => ({ ...(await load<object>()), syncRequest: requests }));
vi.mock('../account/localAccount', () => ({ isAccountLocal: () => false }));
vi.mock('./shownPictures', () => ({
  listSyncedFiles: async () => files,
  // Shows the first path alone, as a note that names a picture without its folder can mean only
  // one of several. The order in which `syncPictures` lists the paths therefore decides which one
  // counts.
  findShownPictures: async (paths: string[]) => new Set(paths.slice(0, 1)),
  isSyncedPicture: () => true,
}));
vi.mock('../notes/notePictures', async (load) => ({
  ...(await load<object>()),
  // Whatever the path, the bytes are the same, so a file that moves keeps its name.
  readPicture: async () => PNG,
}));

test('a picture that is moved has a place at the account all the while', async () => {
  // Without a host `syncPictures` returns at once, so the later tests rely on this too.
  vi.stubGlobal('quillmeridianHost', {});
  const places: string[][] = [];
  const putAt = (path: string) => {
    files.clear();
    files.set(path, { path, size: PNG.length, modified: 1 });
  };
  requests.mockImplementation(async () => {
    places.push(Object.keys(accountPictures.get()));
    // While the first exchange is still under way.
    if (places.length === 1) {
      // The call below finds an exchange running and only marks another as due. The outer
      // `syncPictures` ends after both, so it must not be awaited here: the exchange would wait
      // for itself.
      putAt('Maps/map.png');
      syncPictures(false);
    }
    return { ok: true, missing: [], room: 1e9 };
  });
  putAt('assets/map.png');
  await syncPictures(true);
  // The second check still sees the old place. It is dropped only after the new one is recorded,
  // so no moment passes with neither.
  expect(places).toEqual([[], ['assets/map.png']]);
  expect(Object.keys(accountPictures.get())).toEqual(['Maps/map.png']);
});

test('why pictures did not reach the account is said, and not only logged', async () => {
  // Status 404 has a text of its own, that of an older service; others, such as 507, are told by
  // their reason. The failure also ends the exchange before it forgets paths, so `Maps/map.png`
  // stays recorded for the next test.
  requests.mockRejectedValue(new TransferFailure({ kind: 'http', status: 507 }));
  files.clear();
  files.set('new.png', { path: 'new.png', size: PNG.length, modified: 2 });
  await syncPictures(true);
  const { result } = renderHook(usePicturesLeftOut);
  expect(result.current).toEqual(['Pictures: the disk of the account service is full.']);
});

test('a picture that the service has lost is sent until it has it again', async () => {
  // A finished check puts off the next by one day. Two days on, the service is asked again though
  // nothing here has changed.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 2 * 86_400_000 });
  const name = Object.values(accountPictures.get())[0];
  files.clear();
  files.set('Maps/map.png', { path: 'Maps/map.png', size: PNG.length, modified: 1 });
  let isBroken = true;
  let isHeld = false;
  requests.mockImplementation(async (_, request) => {
    if (request !== 'POST /pictures/add')
      return { ok: true, missing: isHeld ? [] : [name], room: 1e9 };
    if (isBroken) throw new TransferFailure({ kind: 'http', status: 500 });
    isHeld = true;
    return { ok: true };
  });
  // The failed upload leaves the time of the next check as it was, so the second run asks again
  // and sends.
  await syncPictures(true);
  isBroken = false;
  await syncPictures(true);
  vi.useRealTimers();
  expect(isHeld).toBe(true);
});

test('who signs in again, to an account that begins anew, has the pictures sent there at once', async () => {
  const name = Object.values(accountPictures.get())[0] ?? '';
  const sent: unknown[] = [];
  // After a failure, runs that nobody asked for return at once for ten minutes. The event below
  // ends that pause, or `syncPictures(false)` would do nothing.
  requests.mockRejectedValue(new TransferFailure({ kind: 'signed out' }));
  await syncPictures(true);
  requests.mockImplementation(async (_, request, fields) => {
    if (request === 'POST /pictures/add') sent.push(fields.name);
    return { ok: true, missing: sent.length > 0 ? [] : [name], room: 1e9 };
  });
  const email = 'anna@example.org';
  claimPage(email);
  kvStore.setJSON(SESSION_KEY, { email });
  emit('qm-session-changed');
  await queueAllKeys(new AbortController().signal);
  await syncPictures(false);
  expect(sent).toEqual([name]);
});

test('a picture whose name another device has taken first is not written over, and all devices learn of it', async () => {
  // Has the form of a real name, 64 hex digits and the length, but differs from the one that `PNG`
  // gets.
  const [mine, theirs] = ['mine.png', `${'0'.repeat(64)}-8`];
  files.clear();
  files.set(mine, { path: mine, size: PNG.length, modified: 3 });
  // One reply serves every request: with nothing missing no file is uploaded, and `data: null`
  // gives a read no picture.
  requests.mockImplementation(async () => ({ ok: true, missing: [], room: 1e9, data: null }));
  await syncPictures(true);
  expect(accountPictures.get()[mine]).toBeTruthy();
  // Both have sent theirs, and the record of the other one came to the account first.
  const record = { mine: kvStore.getItem(accountPictures.key), base: null };
  const both = { ...record, theirs: JSON.stringify({ [mine]: theirs }) };
  kvStore.setItem(accountPictures.key, resolveConflict(accountPictures.key, both).value ?? '');
  expect(accountPictures.get()[mine]).toBe(theirs);
  requests.mockClear();
  await syncPictures(true);
  expect(requests.mock.calls.map(([, request]) => request)).not.toContain('POST /pictures/read');
  const told = () => Object.keys(differingPictures.get());
  expect(told()).toEqual([mine]);
  // A device rewrites only its own entries. `mine.png` goes once its file is gone, while the entry
  // of the other device has to stay.
  differingPictures.update((now) => ({ ...now, 'theirs.png': 'another device' }));
  files.clear();
  await syncPictures(true);
  expect(told()).toEqual(['theirs.png']);
});

test('where the account that begins anew lacks the picture of a disputed name, the one that is here takes it', async () => {
  const [path, lost] = ['yard.png', `${'0'.repeat(64)}-8`];
  files.clear();
  files.set(path, { path, size: PNG.length, modified: 4 });
  accountPictures.set({ [path]: lost });
  differingPictures.set({ [path]: deviceName() });
  // With nothing settled, this counts as the first exchange with the account. Only then may a
  // picture here take a place whose own picture the service lacks.
  settledPictures.set({});
  const sent: string[] = [];
  requests.mockImplementation(async (_, request, { names = [], name }) => {
    if (request === 'POST /pictures/add') sent.push(name);
    return { ok: true, missing: names.filter((one: string) => !sent.includes(one)), room: 1e9 };
  });
  await syncPictures(false);
  expect(sent).toHaveLength(1);
  expect(accountPictures.get()).toEqual({ [path]: sent[0] });
  expect(differingPictures.get()).toEqual({});
});

test('a picture that another device has sent under the same name meanwhile keeps it', async () => {
  const [path, theirs] = ['barn.png', `${'1'.repeat(64)}-8`];
  files.clear();
  files.set(path, { path, size: PNG.length, modified: 5 });
  accountPictures.set({});
  requests.mockImplementation(async (_, request, { names }) => {
    // The other record arrives during the upload. The place was empty when the exchange began and
    // now holds `theirs`, so the sent name is neither recorded nor settled.
    if (request === 'POST /pictures/add') accountPictures.set({ [path]: theirs });
    return { ok: true, missing: names, room: 1e9 };
  });
  await syncPictures(true);
  expect(accountPictures.get()).toEqual({ [path]: theirs });
  requests.mockClear();
  // `yard.png`, still settled from the test before, keeps this from being a first exchange, in
  // which the missing `theirs` would lose its place.
  await syncPictures(true);
  expect(requests.mock.calls.map(([, request]) => request)).not.toContain('POST /pictures/read');
});

test('another device’s picture is told of at its own path alone, and while the account has one there', () => {
  // Both files are called `photo.png`, so a lookup by that name alone would warn in the wrong
  // folder.
  accountPictures.set({ 'Maps/photo.png': 'one', 'Trips/photo.png': 'other' });
  differingPictures.set({ 'Trips/photo.png': 'another device' });
  const textAt = (folder: string) =>
    renderHook(() => useDifferingText('photo.png', folder)).result.current;
  expect(textAt('Trips')).toContain('"Trips/photo.png" is another picture');
  expect(textAt('Maps')).toBe('');
  const leftOut = () => renderHook(usePicturesLeftOut).result.current;
  expect(leftOut()).toEqual([textAt('Trips')]);
  // It was given another name here, and the other device may never sync again.
  accountPictures.set({ 'Maps/photo.png': 'one' });
  // The entry in `differingPictures` is still there; that the account has no picture at that path
  // is enough to silence it.
  expect(leftOut()).toEqual([]);
});
