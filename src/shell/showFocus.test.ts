/*
 * Focuses a button above the window under a fake clock, and counts the scrolls with and without a
 * key pressed right after.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { showFocus } from './showFocus';

test.each([
  ['comes into sight', undefined, 1],
  ['stays where the next key has put it', 'Enter', 0],
])('what has the focus %s', (_, key, times) => {
  vi.useFakeTimers();
  onTestFinished(showFocus());
  onTestFinished(() => void vi.useRealTimers());
  document.body.innerHTML = '<button>Next</button>';
  const next = document.querySelector('button') as HTMLElement;
  // Its middle is at -90, above the window. The mocked scroll moves it to 10, so the later,
  // settled check does not scroll again.
  next.getBoundingClientRect = () => new DOMRect(0, -100, 50, 20);
  next.scrollIntoView = vi.fn(() => {
    next.getBoundingClientRect = () => new DOMRect(0, 0, 50, 20);
  });
  next.focus();
  if (key) next.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  vi.runAllTimers();
  expect(next.scrollIntoView).toHaveBeenCalledTimes(times);
});
