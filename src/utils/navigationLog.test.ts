/*
 * Checks the lines that `navigationLog` writes to the console, local storage and the host, and the
 * two short-lived notes it keeps: the reason for a navigation and the last tapped link. Time is
 * faked and moves only by hand, so timestamps and expiry can be tested exactly.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  logHomeNav,
  markNavReason,
  markTappedLink,
  printPreviousHomeNavLog,
  recentTappedLink,
  takeNavReason,
} from './navigationLog';

const NOW = new Date('2024-05-06T07:08:09.000Z');

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  localStorage.clear();
  // The tapped link lives in the module, not in local storage, and would otherwise show up in the
  // next test's lines.
  markTappedLink(null);
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test('a line goes to the console, the stored log and the host', () => {
  const send = vi.fn();
  vi.stubGlobal('quillmeridianHost', { send });
  const line = '[HomeNav] reason=- from=app detail=-';
  expect(logHomeNav(null, 'app', '')).toBe(line);
  expect(console.log).toHaveBeenCalledWith(line);
  expect(printPreviousHomeNavLog()).toEqual([`2024-05-06T07:08:09.000Z ${line}`]);
  const report = { where: 'HomeNav', message: line, stack: '', level: 'info' };
  expect(send).toHaveBeenCalledWith('renderer-error', report);
});

test('a full local storage still leaves the console line', () => {
  vi.stubGlobal('localStorage', {
    getItem: () => null,
    setItem: () => {
      throw new Error('full');
    },
  });
  expect(console.log).toHaveBeenCalledWith(logHomeNav('signed out', 'app', ''));
});

// A detail that already names a link, with `link=` as a word of its own, is left alone. In
// `blink=1` a letter stands before it, so the tapped link is still added.
test.each([
  ['', 'tapped-link=John 3:16'],
  ['closed', 'closed tapped-link=John 3:16'],
  ['blink=1', 'blink=1 tapped-link=John 3:16'],
  ['link=Luke 1:1 error=x', 'link=Luke 1:1 error=x'],
  ['no link=Luke 1:1', 'no link=Luke 1:1'],
])('after a tap on a link the detail %j is written as %j', (detail, written) => {
  markTappedLink('John 3:16');
  // The limit itself is excluded: after 3999 ms the link still counts, at 4000 ms it is gone.
  vi.advanceTimersByTime(3999);
  expect(logHomeNav('back', 'app', detail)).toBe(
    `[HomeNav] reason=back from=app detail=${written}`,
  );
  vi.advanceTimersByTime(1);
  expect(recentTappedLink()).toBeNull();
});

test('values stay on one line and are cut', () => {
  const line = logHomeNav('a\n\n b', 'f'.repeat(200), 'd'.repeat(400));
  expect(line).toBe(`[HomeNav] reason=a b from=${'f'.repeat(160)} detail=${'d'.repeat(300)}`);
});

test('the last 30 lines are kept and the last 10 printed; a damaged log starts anew', () => {
  localStorage.setItem('qm_homenav_log', '{"not":"a log"');
  for (let i = 1; i <= 31; i++) logHomeNav(`line ${i}`, '', '');
  const lines = printPreviousHomeNavLog();
  expect(lines).toHaveLength(30);
  expect(lines[0]).toMatch(/ reason=line 2 /);
  // The heading and the lines are printed in a single call, so the last call holds them all.
  const printed = vi.mocked(console.log).mock.lastCall?.[0].split('\n');
  expect(printed).toEqual(['[HomeNav] previous log (30 lines):', ...lines.slice(-10)]);
});

test('a navigation reason is good for 5 seconds and one taking', () => {
  markNavReason('last-tab-closed', 'tab=7');
  vi.advanceTimersByTime(4000);
  expect(takeNavReason()).toMatchObject({ reason: 'last-tab-closed', detail: 'tab=7' });
  // The first taking has emptied the note, though it is still young enough.
  expect(takeNavReason()).toBeNull();
  markNavReason('last-tab-closed');
  vi.advanceTimersByTime(6000);
  expect(takeNavReason()).toBeNull();
});
