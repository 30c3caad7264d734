/*
 * Tests the long press on a word from pointer down to pointer up: when it opens the word, and when
 * the click after it is suppressed. Two clocks are involved. Fake timers drive the timer of a
 * touch, while the length of a press at its release is read from the events' own time stamps, so
 * each test sets both to match.
 */
import { on } from '@contract/events';
import { createEvent, fireEvent, render } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { setOpenableScreens } from '@/kit/openable';
import { isClickSuppressed } from './guards';
import { useWordLongPress } from './useWordLongPress';

/**
 * Only the first word carries data-wi; "and" stands for text in the verse that is no word to open.
 */
function Verse() {
  return (
    <p {...useWordLongPress()}>
      <span data-wi="0">grace,</span> <b>and</b>
    </p>
  );
}

/** Events tell their own time, which the test's clock does not move. */
function fireAt(time: number, element: Element, event: Event): void {
  Object.defineProperty(event, 'timeStamp', { value: time });
  fireEvent(element, event);
}

// The limits lie at 550 ms and 10 px: 500 ms is too short, a move of 10 px still counts as rest,
// and 11 px cancels the press. The touch of 3000 ms shows that the click guard runs from the
// release, not from the moment of opening.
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
  fireAt(1000, word, createEvent.pointerDown(word, start));
  if (pointerType === 'touch') move();
  vi.advanceTimersByTime(time);
  // A slow hand rests before it selects.
  if (pointerType === 'mouse') move();
  // A touch opens while the finger is still down; a mouse must not have opened anything before its
  // button comes up.
  expect(opened).toHaveBeenCalledTimes(pointerType === 'touch' && expected ? 1 : 0);
  fireAt(1000 + time, word, createEvent.pointerUp(word));
  // Well within the 700 ms for which a click after the release is ignored.
  vi.advanceTimersByTime(100);

  expect(opened.mock.calls[0]?.[0].data.english).toBe(expected);
  expect(isClickSuppressed()).toBe(expected !== undefined);
});

test('a slow hand selects a word shorter than a drag', () => {
  setOpenableScreens(() => true);
  const opened = vi.fn();
  const stop = on('qm-open-in-quadrant', opened);
  const { getByText, unmount } = render(<Verse />);
  onTestFinished(() => {
    unmount();
    stop();
  });

  const word = getByText('grace,');
  const start = { isPrimary: true, button: 0, pointerType: 'mouse' };
  fireAt(1000, word, createEvent.pointerDown(word, start));
  // Selects without any pointer move, so the press is not cancelled by distance. Its 600 ms would
  // be long enough to open the word; only the selection of that same word prevents it.
  getSelection()?.selectAllChildren(word);
  fireAt(1600, word, createEvent.pointerUp(word));

  expect(opened).not.toHaveBeenCalled();
  expect(getSelection()?.toString()).toBe('grace,');
});
