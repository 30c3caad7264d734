/*
 * Drives the updater through its channel handlers and a fake clock, with the feed, the installer,
 * the files of the installation and the dialogs all mocked. Each test sets what the mocks answer,
 * calls `start`, moves the clock on, and then looks at the dialogs shown and the calls made.
 * Advancing by 0 ms lets pending promises settle, which matters because checks and downloads run
 * on in the background.
 */
import type { MessageBoxOptions } from '@contract/dialogs';
import { beforeEach, expect, test, vi } from 'vitest';
import { handlerOf } from '../desktop/channels';
import { isInstalled, OutOfReach, readFeed } from './feed';
import { install } from './install';
import { failedVersion, installedVersion, isWritable, versionThatJustFailed } from './installation';
import { serveUpdates } from './serveUpdates';

// `isNewer` and `OutOfReach` stay the real ones, so versions are really compared and `instanceof`
// in `report` still works.
vi.mock(import('./feed'), async (original) => ({
  ...(await original()),
  isInstalled: vi.fn(() => true),
  readUpdateSettings: () => ({ feed: '', publicKey: '', downloadPage: 'https://example.org/get' }),
  readFeed: vi.fn(),
}));
vi.mock('./install', () => ({ install: vi.fn() }));
vi.mock('./installation', () => ({
  homeOf: () => '/',
  installedVersion: vi.fn(() => '1.0.0'),
  failedVersion: vi.fn(() => ''),
  versionThatJustFailed: vi.fn(() => ''),
  isWritable: vi.fn(async () => true),
  removeOldVersions: async () => {},
}));
vi.mock('../log');
vi.spyOn(console, 'log').mockImplementation(() => {});
vi.spyOn(console, 'error').mockImplementation(() => {});
vi.useFakeTimers();

const MINUTE = 60_000;
/**
 * The index of "Later" in the buttons of the restart dialog; it is the default answer, so a test
 * that wants a restart has to say 0.
 */
const LATER = 1;
const restart = vi.fn(async () => {});
const showMessage = vi.fn(async (_: MessageBoxOptions) => LATER);
const titles = () => showMessage.mock.calls.map(([{ title }]) => title);
const ask = (channel: string) => handlerOf(channel)?.(undefined as never, undefined as never);
const check = () => ask('update-check');
const findRelease = (version: string) =>
  vi.mocked(readFeed).mockResolvedValue({ version, file: '', size: 0, sha256: '' });

function start(isOff = false): void {
  // Already resolved, so the work that waits for the first page runs as soon as promises settle.
  const firstPage = Promise.resolve();
  const installed = { program: '/p', version: '1.0.0', downloads: '/d', firstPage };
  serveUpdates({ ...installed, isOff, showMessage, restart }).start();
}

beforeEach(() => {
  // The timers of an earlier test's updater would otherwise go on calling `readFeed` and spoil the
  // counts.
  vi.clearAllTimers();
  vi.clearAllMocks();
  // Clearing the mocks forgets their calls but not a value given by `mockReturnValue`, so this one
  // is set back by hand.
  vi.mocked(installedVersion).mockReturnValue('1.0.0');
});

test('looks at the start, after five minutes, and then every six hours', async () => {
  findRelease('0.9.0');
  start();
  const counts = [];
  // The steps add up to minutes 0, 4, 5, 364, 365 and 725; checks fall on 0, 5, 365 and 725.
  for (const minutes of [0, 4, 1, 359, 1, 360]) {
    await vi.advanceTimersByTimeAsync(minutes * MINUTE);
    counts.push(vi.mocked(readFeed).mock.calls.length);
  }
  expect(counts).toEqual([1, 1, 2, 2, 3, 4]);
  expect(await check()).toEqual({ ok: true, current: '1.0.0', remote: '0.9.0', available: false });
  expect(install).not.toHaveBeenCalled();
});

test('whoever chose "Later" is asked again only when he looks himself', async () => {
  findRelease('1.1.0');
  start();
  await vi.advanceTimersByTimeAsync(0);
  // The mocked `install` writes no `current`, so the test plays the part of `switchTo` here.
  vi.mocked(installedVersion).mockReturnValue('1.1.0');
  await vi.advanceTimersByTimeAsync(5 * MINUTE);
  expect(titles()).toEqual(['Update ready']);
  showMessage.mockResolvedValueOnce(0);
  expect(await check()).toMatchObject({ remote: '1.1.0', available: true });
  await vi.advanceTimersByTimeAsync(0);
  // One install, from the first check: the second finds 1.1.0 in place and goes straight to the
  // dialog, where 0 restarts.
  expect([install, restart].map((it) => vi.mocked(it).mock.calls.length)).toEqual([1, 1]);
});

test('a version that did not start is named once, and tried again only by a user who looks', async () => {
  findRelease('1.1.0');
  vi.mocked(failedVersion).mockReturnValue('1.1.0');
  // Only the first call names it, as if later starts came too late to count as just after the
  // failure.
  vi.mocked(versionThatJustFailed).mockReturnValueOnce('1.1.0');
  start();
  await vi.advanceTimersByTimeAsync(5 * MINUTE);
  expect(showMessage.mock.calls.map(([{ text }]) => text)).toEqual([
    expect.stringContaining('1.1.0 did not start on this computer, so 1.0.0 is open again'),
  ]);
  expect(install).not.toHaveBeenCalled();
  await check();
  // No clock step is needed: `install` is called before `check` gives its answer.
  expect(install).toHaveBeenCalled();
  // `beforeEach` does not restore this value, and the following tests need it empty.
  vi.mocked(failedVersion).mockReturnValue('');
});

test('a copy that its user may not change looks for no updates', async () => {
  vi.mocked(isWritable).mockResolvedValue(false);
  findRelease('1.1.0');
  start();
  // A day covers five checks, at the start, after five minutes and then three at six-hour
  // intervals; each stops before the feed.
  await vi.advanceTimersByTimeAsync(24 * 60 * MINUTE);
  expect(readFeed).not.toHaveBeenCalled();
  expect(await check()).toMatchObject({ ok: false });
  vi.mocked(isWritable).mockResolvedValue(true);
});

test.each([
  [new OutOfReach('no network'), []],
  [new Error('not signed'), ['Update could not be installed']],
])('after "%s" the user is told: %s', async (error, shown) => {
  vi.mocked(readFeed).mockRejectedValue(error);
  start();
  await vi.advanceTimersByTimeAsync(0);
  expect(titles()).toEqual(shown);
  // Even when asked for, an unreachable feed comes back as the reason in the answer, not as a
  // dialog.
  expect(await check()).toEqual({ ok: false, reason: error.message });
});

test('whoever asked for an update is told what came of its download', async () => {
  vi.mocked(install).mockRejectedValueOnce(new OutOfReach('the download broke off'));
  findRelease('1.1.0');
  start();
  await vi.advanceTimersByTimeAsync(0);
  // Nobody asked for this first attempt, so a lost connection stays silent.
  expect(titles()).toEqual([]);
  vi.mocked(install).mockRejectedValueOnce(new OutOfReach('the download broke off'));
  await check();
  await vi.advanceTimersByTimeAsync(0);
  expect(titles()).toEqual(['Update could not be installed']);
  // The failed download gives false rather than a rejection; the next check replaces that promise
  // with one that gives true.
  expect(await ask('update-downloaded')).toBe(false);
  await check();
  expect(await ask('update-downloaded')).toBe(true);
});

test.each([
  [false, false, 'dev build — no update feed'],
  [true, true, 'test build (QM_NO_UPDATE=1) — updates off'],
])('installed %s, updates off %s: "%s"', async (installed, isOff, reason) => {
  vi.mocked(isInstalled).mockReturnValue(installed);
  start(isOff);
  expect(await check()).toEqual({ ok: false, reason });
  await vi.advanceTimersByTimeAsync(24 * 60 * MINUTE);
  expect(readFeed).not.toHaveBeenCalled();
});
