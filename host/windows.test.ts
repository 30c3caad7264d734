/*
 * Checks that openMain and showMain share one opening while it is under way.
 */
import { expect, test, vi } from 'vitest';
import type { Desktop } from './desktop/desktop';
import { createWindows } from './windows';

test('a second start while the window opens opens no other', () => {
  // This promise never settles, so the first opening is still pending when showMain asks.
  const openWindow = vi.fn(() => new Promise(() => {}));
  const desktop = { openWindow, isQuitting: false } as unknown as Desktop;
  const windows = createWindows(desktop, {
    testMode: true,
    isNight: false,
    onMain() {},
    onMainGone() {},
  });
  windows.openMain();
  expect(windows.showMain()).toBe(true);
  expect(openWindow).toHaveBeenCalledOnce();
});
