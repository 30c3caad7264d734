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
  ['touch', 'grace,', 600, 0, 'grace'],
  ['touch', 'grace,', 3000, 0, 'grace'],
  ['touch', 'grace,', 500, 0, undefined],
  ['touch', 'grace,', 600, 10, 'grace'],
  ['touch', 'grace,', 600, 11, undefined],
  ['touch', 'and', 600, 0, undefined],
  ['mouse', 'grace,', 600, 10, 'grace'],
  ['mouse', 'grace,', 600, 11, undefined],
])('by %s, "%s" held for %i ms opens after a move of %i px: %s', (...pressed) => {
  const [pointerType, text, time, drift, expected] = pressed;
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
  const move = () => fireEvent.pointerMove(word, { clientX: 5 + drift, clientY: 5 });
  const start = { clientX: 5, clientY: 5, isPrimary: true, button: 0, pointerType };
  fireEvent.pointerDown(word, start);
  if (pointerType === 'touch') move();
  vi.advanceTimersByTime(time);
  // A slow hand rests before it selects.
  if (pointerType === 'mouse') move();
  expect(opened).toHaveBeenCalledTimes(pointerType === 'touch' && expected ? 1 : 0);
  fireEvent.pointerUp(word);
  vi.advanceTimersByTime(100);

  expect(opened.mock.calls[0]?.[0].data.english).toBe(expected);
  expect(isClickSuppressed()).toBe(expected !== undefined);
});

test('a slow hand selects a word shorter than a drag', () => {
  vi.useFakeTimers();
  setOpenableScreens(() => true);
  const opened = vi.fn();
  const stop = on('qm-open-in-quadrant', opened);
  const { getByText, unmount } = render(<Verse />);
  onTestFinished(() => {
    unmount();
    stop();
    vi.useRealTimers();
  });

  const word = getByText('grace,');
  fireEvent.pointerDown(word, { isPrimary: true, button: 0, pointerType: 'mouse' });
  vi.advanceTimersByTime(600);
  getSelection()?.selectAllChildren(word);
  fireEvent.pointerUp(word);

  expect(opened).not.toHaveBeenCalled();
  expect(getSelection()?.toString()).toBe('grace,');
});
