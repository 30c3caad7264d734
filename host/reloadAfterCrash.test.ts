/*
 * Drives the crash handler with a bare event emitter in the window's place and with a fake clock,
 * which moves `Date.now` as well as the timers.
 */
import { EventEmitter } from 'node:events';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { AppWindow } from './desktop/appWindow';
import { reloadAfterCrash } from './reloadAfterCrash';

vi.mock('./log', () => ({ log: { error: vi.fn() } }));

const reload = vi.fn(async () => {});
const onGone = vi.fn();
let window: AppWindow;

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  window = Object.assign(new EventEmitter(), { reload }) as unknown as AppWindow;
  reloadAfterCrash(window, onGone);
});

afterEach(() => vi.useRealTimers());

function end(reason: string): void {
  window.emit('gone', { reason, exitCode: 5 });
  // Exactly the handler's delay, so a reload that was planned has been called when this returns.
  vi.advanceTimersByTime(500);
}

test('a crashed page is reloaded, but not again within a minute', () => {
  end('crashed');
  expect(reload).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(30_000);
  end('oom');
  expect(reload).toHaveBeenCalledTimes(1);
  // The three ends come at 0, 30,500 and 91,000 ms. The second lies within 60,000 ms of the last
  // reload, the third does not.
  vi.advanceTimersByTime(60_000);
  end('crashed');
  expect(reload).toHaveBeenCalledTimes(2);
  expect(onGone.mock.calls).toEqual([['crashed'], ['oom'], ['crashed']]);
});

test('a page that ended in good order is left alone', () => {
  end('clean-exit');
  expect(reload).not.toHaveBeenCalled();
  expect(onGone).not.toHaveBeenCalled();
});

test('an end without a reason counts as a crash', () => {
  end('');
  expect(onGone).toHaveBeenCalledWith('crashed');
});
