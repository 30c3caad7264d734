/*
 * Checks that a saved scroll position waits without a time limit for its element to appear.
 */
import { expect, test, vi } from 'vitest';
import { restoreWhenDrawn } from './savedScroll';

test('a screen that takes a minute to draw is still scrolled to where it was', async () => {
  // Animation frames stay real, since the restoring itself runs in one.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const container = document.createElement('div');
  restoreWhenDrawn(container, [{ path: [0], top: 500, left: 0 }]).resume();
  vi.advanceTimersByTime(60_000);

  const text = document.createElement('div');
  Object.defineProperty(text, 'scrollHeight', { value: 2000 });
  container.append(text);
  await vi.waitFor(() => expect(text.scrollTop).toBe(500));
});
