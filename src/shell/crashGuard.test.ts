/*
 * Plays out how a last page may have ended, by writing its record and suspect tab to localStorage,
 * and then loads the guard as a new page would. Stubbed globals decide whether that page runs on a
 * desktop, in a study window or on a phone. Fake timers make the age of a record and the next
 * heartbeat exact.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

/**
 * A module key followed by digits and a short suffix. The notice strips the tail, which leaves
 * "WORD STUDY".
 */
const TAB = 'WORD STUDY-1700000000000-a1b2c';

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  localStorage.setItem('qm_crash_suspect', TAB);
});

afterEach(() => {
  localStorage.clear();
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

/**
 * The verdict and the "already taken" flags live in module variables, so a fresh import is what
 * makes a new page.
 */
function newPage() {
  vi.resetModules();
  return import('./crashGuard');
}

function lastBeat(running: boolean, secondsAgo: number) {
  const record = { running, at: Date.now() - secondsAgo * 1000 };
  localStorage.setItem('qm_crash_guard', JSON.stringify(record));
}

const isRunning = () => JSON.parse(localStorage.getItem('qm_crash_guard') ?? '{}').running;
const desktop = (invokeSync: () => string | null, isMainWindow = true) =>
  vi.stubGlobal('quillmeridianHost', { invokeSync, isMainWindow });
const crashed = () => desktop(() => 'crashed');
const forcedQuit = () => desktop(() => null);
/**
 * JSON.parse('') throws. A failed question is not the host's null, so the suspect stays held back.
 */
const silentHost = () => desktop(() => JSON.parse(''));
const phone = (type: string) => () => {
  vi.stubGlobal('phoneShell', { isNativePlatform: () => true });
  vi.stubGlobal('performance', { getEntriesByType: () => [{ type }] });
};

// Age matters just for a phone's cold start, where the limit is 15 seconds: 10 counts as a crash,
// 20 does not. A reload or a desktop page counts even after 9999.
test.each([
  ['a crashed page process', crashed, true, 9999, true, TAB],
  ['a forced quit', forcedQuit, true, 1, true, null],
  ['a host that does not answer', silentHost, true, 1, true, TAB],
  ['a page that ended in the background', crashed, false, 1, false, null],
  ['a phone started again soon', phone('navigate'), true, 10, true, TAB],
  ['a phone started again later', phone('navigate'), true, 20, false, null],
  ['a phone page reloaded', phone('reload'), true, 9999, true, TAB],
])('the verdict after %s', async (_, setUp, running, age, isCrash, suspect) => {
  setUp();
  lastBeat(running, age);
  expect((await newPage()).crashGuard()).toEqual({ crashed: isCrash, suspect });
});

test.each(['null', '{broken'])('a record of %s is no crash', async (text) => {
  localStorage.setItem('qm_crash_guard', text);
  expect((await newPage()).takeCrashNotice()).toBeNull();
});

test("a study window neither reads the main window's heartbeat as a crash nor writes over it", async () => {
  desktop(() => 'crashed', false);
  lastBeat(true, 1);
  const guard = await newPage();
  guard.startCrashHeartbeat();
  guard.setCrashSuspect('NOTES-1');
  window.dispatchEvent(new Event('pagehide'));
  expect(guard.crashGuard().crashed).toBe(false);
  expect([isRunning(), localStorage.getItem('qm_crash_suspect')]).toEqual([true, TAB]);
});

test("the heartbeat follows the page, and is not taken for the last page's", async () => {
  const guard = await newPage();
  guard.startCrashHeartbeat();
  // Starting the heartbeat settles the verdict before the first record is written. Otherwise this
  // page would read its own running: true as a crash.
  expect([isRunning(), guard.crashGuard().crashed]).toEqual([true, false]);
  document.dispatchEvent(new Event('freeze'));
  expect(isRunning()).toBe(false);
  // One heartbeat interval, after which a visible page marks itself as running again.
  vi.advanceTimersByTime(3000);
  expect(isRunning()).toBe(true);
  window.dispatchEvent(new Event('pagehide'));
  expect(isRunning()).toBe(false);
});

test('the notice is handed out once', async () => {
  lastBeat(true, 1);
  const { takeCrashNotice } = await newPage();
  expect([takeCrashNotice(), takeCrashNotice()]).toEqual(['WORD STUDY', null]);
});

// The label falls back in steps: the given name, then the key spelled out, where a run of
// underscores becomes one space, then a fixed text for an empty id.
test.each([
  [TAB, 'Studying words'],
  ['MY__NOTES-1700000000000', 'My Notes'],
  ['', 'The last screen'],
])('the tab "%s" is called "%s"', async (id, label) => {
  const labelOf = (key: string) => (key === 'WORD STUDY' ? 'Studying words' : undefined);
  expect((await newPage()).crashNoticeLabel(id, labelOf)).toBe(label);
});
