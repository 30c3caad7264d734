import { on } from '@contract/events';
import { fireEvent, render } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { setOpenableScreens } from '@/kit/openable';
import { isClickSuppressed } from './guards';
import { useWordLongPress } from './useWordLongPress';

function Verse() {
  return (
    <p {...useWordLongPress()}>
      <span data-wi="0">grace,</span> <b>and</b>
    </p>
  );
}

test.each([
  ['grace,', 600, 0, 'grace'],
  ['grace,', 3000, 0, 'grace'],
  ['grace,', 500, 0, undefined],
  ['grace,', 600, 10, 'grace'],
  ['grace,', 600, 11, undefined],
  ['and', 600, 0, undefined],
])('"%s" held for %i ms while the pointer moves %i px opens %s', (text, time, drift, expected) => {
  vi.useFakeTimers();
  setOpenableScreens(() => true);
  const opened = vi.fn();
  const stop = on('qm-open-in-quadrant', opened);
  const { getByText, unmount } = render(<Verse />);
  onTestFinished(() => {
    unmount();
    stop();
    vi.useRealTimers();
    globalThis.__qmWordLongUntil = undefined;
  });

  const word = getByText(text);
  fireEvent.pointerDown(word, { clientX: 5, clientY: 5, isPrimary: true, button: 0 });
  fireEvent.pointerMove(word, { clientX: 5 + drift, clientY: 5 });
  vi.advanceTimersByTime(time);
  fireEvent.pointerUp(word);
  vi.advanceTimersByTime(100);

  expect(opened.mock.calls[0]?.[0].data.english).toBe(expected);
  expect(isClickSuppressed()).toBe(expected !== undefined);
});
