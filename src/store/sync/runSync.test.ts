/*
 * Checks when runSync starts, refuses, delays and ends a run, and how syncStatus words the result.
 * The exchange itself is mocked: syncKv succeeds throughout, so syncNotes and reconcileAccountData
 * decide how a run goes. The clock is faked, so waits of minutes pass at once. runSync keeps its
 * state in module variables and is therefore loaded anew for each test, while the hoisted mocks
 * and the `request` object outlive a test and have to be set back.
 */
import { emit } from '@contract/events';
import type { KvSynced, NotesSynced } from '@contract/sync';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { sleep } from '@/utils/sleep';
import { kvStore } from '../kvStore';
import { reasonOf, syncStatusText } from './syncStatus';

const notes: NotesSynced = {
  push: { ok: true, pushed: 2 },
  pull: { ok: true, applied: 1, conflicts: 1 },
};
const kv: KvSynced = {
  push: { ok: true, pushed: 1, keys: ['qm_library_tags'] },
  pull: { ok: true, applied: 0, received: [] },
};

/**
 * Vitest lifts `vi.mock` above the imports, so what the factories use must be hoisted with it.
 */
const syncNotes = vi.hoisted(() => vi.fn<(run: AbortSignal) => Promise<NotesSynced>>());
const reconcileAccountData = vi.hoisted(() => vi.fn());
vi.mock('./syncNotes', () => ({ syncNotes }));
/**
 * An object, so that a test can move the deadline later. At 0 it never outlasts `HUNG_MS`, which
 * then decides alone.
 */
const request = vi.hoisted(() => ({ mayLastUntil: 0 }));
vi.mock('./syncRequest', () => ({
  HUNG_MS: 90_000,
  requestMayLastUntil: () => request.mayLastUntil,
}));
vi.mock('./syncKv', () => ({ syncKv: async () => kv }));
vi.mock('../account/accountData', () => ({ reconcileAccountData }));

let runSync: typeof import('./runSync').runSync;
let syncNow: typeof import('./runSync').syncNow;
/**
 * The async variant also lets promises settle between the timers, which the chained awaits of a
 * run need.
 */
const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000);

beforeEach(async () => {
  // Drops `failures`, `lastEnd` and `current` of the test before. With `lastEnd` at 0 again, the
  // first automatic run has nothing to wait for.
  vi.resetModules();
  ({ runSync, syncNow } = await import('./runSync'));
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  localStorage.setItem('qm_auth_session', '{"email":"anna@example.org","token":"t"}');
  // The reset also clears the call count, on which several tests rely.
  syncNotes.mockReset().mockResolvedValue(notes);
  reconcileAccountData.mockResolvedValue({ action: 'none', changed: false });
});

afterEach(() => vi.useRealTimers());

// A blocked run is not counted as a failure and sets no `lastEnd`. Neither refusal gets as far as
// the notes.
test('no run starts without a session, or while the data may be another’s', async () => {
  reconcileAccountData.mockResolvedValue({ action: 'blocked', reason: 'whose?' });
  expect(await runSync('poll')).toEqual({ ok: false, reason: 'whose?' });
  localStorage.clear();
  expect(await runSync('poll')).toEqual({ ok: false, reason: 'not signed in' });
  expect(syncNotes).not.toHaveBeenCalled();
});

// Manual runs skip the wait, so the three failures need no time between them. They make it 10 s *
// 2^3 = 80 s: refused at 79 s, run at 80 s. That success sets the count to 0, so the next is
// refused after 9 s and runs after 10 s. A refusal itself does not start the wait again.
test('after three failures automatic runs wait 80 s, and 10 s again after a success', async () => {
  syncNotes.mockRejectedValue(new Error('offline'));
  for (const _ of [1, 2, 3])
    expect(await runSync('manual')).toEqual({ ok: false, reason: 'offline' });
  syncNotes.mockResolvedValue(notes);
  const reasons: string[] = [];
  for (const wait of [79, 1, 9, 1]) {
    await seconds(wait);
    reasons.push((await runSync('poll')).reason);
  }
  expect(reasons).toEqual(['too soon', 'poll', 'too soon', 'poll']);
});

test('who signs in again does not wait for what failed while the sign-in had ended', async () => {
  syncNotes.mockRejectedValue(new Error('signed out'));
  for (const _ of [1, 2, 3]) await runSync('manual');
  syncNotes.mockResolvedValue(notes);
  // The event takes away only the longer wait of 80 s; the ordinary 10 s must have passed all the
  // same.
  await seconds(10);
  expect((await runSync('login')).reason).toBe('too soon');
  emit('qm-session-changed');
  expect((await runSync('login')).reason).toBe('login');
});

test('a run whose service has gone silent ends by itself after 90 s, and says why', async () => {
  // Settles only through the abort, as a request without an answer would, and hands on the reason
  // that the status line then shows.
  syncNotes.mockImplementationOnce(
    (run) => new Promise((_, reject) => run.addEventListener('abort', () => reject(run.reason))),
  );
  const hung = runSync('manual');
  await seconds(89);
  expect(await runSync('manual')).toEqual({ ok: false, reason: 'already running' });
  await seconds(1);
  const result = await hung;
  expect(syncStatusText(result).text).toBe('Not synced — The account service does not answer');
});

test('who asks for a sync while one is under way gets one that begins after it', async () => {
  syncNotes.mockImplementationOnce(() => sleep(5000).then(() => notes));
  const first = runSync('poll');
  // Both wait for the poll. The first then starts its own run before the second wakes, so the
  // second waits for that one too and runs last.
  const asked = [syncNow(), syncNow()];
  await seconds(4);
  expect(syncNotes).toHaveBeenCalledTimes(1);
  await seconds(1);
  expect(await first).toMatchObject({ ok: true, reason: 'poll' });
  for (const result of asked) expect(await result).toMatchObject({ ok: true, reason: 'manual' });
});

test('runs start at once, after a burst of changes in any window, and every two minutes', async () => {
  (await import('./syncTriggers')).installSyncTriggers();
  const runsAfter = async (count: number) => {
    await seconds(count);
    return syncNotes.mock.calls.length;
  };
  expect(await runsAfter(1)).toBe(1);
  emit('qm-kv-queued', { key: 'qm_tags' });
  emit('qm-kv-queued', { key: 'qm_prefs' });
  // One run for both keys, and no second one in the 20 s after it.
  expect([await runsAfter(8), await runsAfter(1), await runsAfter(20)]).toEqual([1, 2, 2]);
  emit('qm-kv-changed', { keys: ['qm_dock_layout_v1'] });
  expect(await runsAfter(5)).toBe(2);
  emit('qm-kv-changed', { keys: ['qm_highlights'] });
  // The waits so far add up to 120 s, so the third run is owed to the highlights and the fourth to
  // the two minutes.
  expect([await runsAfter(2), await runsAfter(1), await runsAfter(82)]).toEqual([2, 3, 4]);
  // A run has just failed, for want of the sign-in.
  emit('qm-signed-in');
  expect(await runsAfter(10)).toBe(5);
});

// Each row is a result and its whole status line. The last one has no `kv` at all, which reads as
// failed in both directions.
test.each([
  [null, 'Not synced yet this session'],
  [{ ok: false, reason: 'no session' }, 'Not synced — not signed in'],
  [{ ok: false, reason: 'http 502' }, 'Not synced — The account service cannot be reached'],
  [
    { ok: true, reason: 'poll', notes, kv },
    'Synced — notes 2 up, 1 down (1 conflict copy saved); tags sent; bookmarks up to date',
  ],
  [
    { ok: true, reason: 'poll', notes: { ...notes, leftOut: ['a\\b.md', 'c:d.md'] }, kv },
    'Synced — notes 2 up, 1 down (1 conflict copy saved); tags sent; bookmarks up to date; only on this device, until renamed: "a\\b.md", "c:d.md"',
  ],
  [
    {
      ok: false,
      reason: 'poll',
      notes: { ...notes, push: { ok: false, reason: 'signed out', pushed: 0 } },
    },
    'Not synced — notes upload: signed out: sign in again; documents, tags and bookmarks upload: failed; documents, tags and bookmarks download: failed',
  ],
])('the status line %#', (result, text) => expect(syncStatusText(result).text).toBe(text));

// The wording follows the host's settings at the moment of the call, so one and the same result
// reads differently under the two stubs.
test('of an account that lives on this computer nobody is told that it is synced', () => {
  const result = { ok: true, reason: 'poll', notes, kv };
  vi.stubGlobal('quillmeridianHost', { settings: { accountService: '' } });
  expect(syncStatusText(result).text).toMatch(/^Kept on this computer alone/);
  vi.stubGlobal('quillmeridianHost', { settings: { accountService: 'https://church.example' } });
  expect(syncStatusText(result).text).toMatch(/^Synced/);
  const failed = { ok: false, reason: 'http 502' };
  expect(syncStatusText(failed).text).toMatch(/cannot be reached at https:\/\/church.example$/);
  vi.unstubAllGlobals();
});

test('a run goes on while a long text is sent over a slow line', async () => {
  // The run may last until the later of two times: 90 s after its start, or this. The 150 s of the
  // upload lie between them.
  request.mayLastUntil = Date.now() + 200_000;
  syncNotes.mockImplementationOnce(() => sleep(150_000).then(() => notes));
  const slow = runSync('manual');
  await seconds(140);
  expect(await runSync('poll')).toEqual({ ok: false, reason: 'already running' });
  await seconds(10);
  expect(await slow).toMatchObject({ ok: true });
  // Loading the modules anew does not set this back.
  request.mayLastUntil = 0;
});

test('a document that the service refuses is named as its writer knows it', () => {
  // The problem carries only the key; the title has to come from the stored document.
  const key = 'qm_writing_doc:a1';
  kvStore.setItem(key, JSON.stringify({ id: 'a1', title: 'Grace', blocks: [] }));
  expect(reasonOf({ kind: 'too large', key })).toBe(
    '"Documents, Grace" is larger than your account service takes',
  );
});
