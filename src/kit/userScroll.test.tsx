/*
 * Checks, with faked timers and events sent to one shared box, which scrolls count as the user's,
 * how often they are reported, and how a jump to the start holds against a scroll that still runs.
 * The latest input is state of the module `userScroll` and outlasts a test, so each test sends its
 * own input first.
 */
import { cleanup, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { isUserScrolling, scrollQuietly, scrollToStart, useUserScroll } from './userScroll';

const box = document.createElement('div');

beforeEach(() => {
  vi.useFakeTimers();
  document.body.append(box);
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

const input = (type: string, target: EventTarget = box) =>
  target.dispatchEvent(new Event(type, { bubbles: true }));

test('a scroll is the user’s while the pointer is held, and for a moment after each input', () => {
  const isUserAfter = (ms: number) => {
    vi.advanceTimersByTime(ms);
    return isUserScrolling(box);
  };
  const press = (key: string) =>
    box.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  // The event's path leads from the body upwards and leaves out the box.
  input('wheel', document.body);
  expect(isUserAfter(0)).toBe(false);
  input('wheel');
  // Each yes grants another 1200 ms: two waits of 1100 pass, and one of 1300 is too long.
  expect([isUserAfter(1100), isUserAfter(1100), isUserAfter(1300)]).toEqual([true, true, false]);
  input('pointerdown');
  expect(isUserAfter(5000)).toBe(true);
  // The cancel ends the hold, but starts a last 1200 ms.
  input('pointercancel', window);
  expect([isUserAfter(1100), isUserAfter(1300)]).toEqual([true, false]);
  press('PageDown');
  expect(isUserAfter(1100)).toBe(true);
});

test('what a click or a key has the page scroll to is the page’s', () => {
  input('pointerdown');
  input('pointerup');
  // Pressing has set the time limit to 0, so nothing is left once the pointer is up.
  expect(isUserScrolling(box)).toBe(false);
  box.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  expect(isUserScrolling(box)).toBe(false);
});

test('the user’s scrolling is reported once a frame, and the page’s own never', () => {
  const onScroll = vi.fn();
  renderHook(() => useUserScroll(() => box, true, onScroll));
  const scrollTo = (top: number) => {
    box.scrollTop = top;
    input('scroll');
  };
  input('wheel');
  scrollTo(10);
  scrollTo(20);
  vi.advanceTimersByTime(20);
  expect(onScroll).toHaveBeenCalledOnce();

  scrollQuietly(box, 50);
  // The wheel was turned just now, but the box stands where `scrollQuietly` noted it, and that is
  // asked first.
  input('scroll');
  vi.advanceTimersByTime(20);
  expect(onScroll).toHaveBeenCalledOnce();
});

test('another text begins at its start though the last scroll still runs on', () => {
  const runOn = () => {
    box.scrollTop = 300;
    input('scroll');
    return box.scrollTop;
  };
  input('wheel');
  scrollToStart(box);
  expect([runOn(), runOn()]).toEqual([0, 0]);
  // New input replaces the empty set that the jump left, and its listener then lets the scroll be.
  input('wheel');
  expect(runOn()).toBe(300);

  scrollToStart(box);
  // Longer than the 400 ms and the frame after which the jump's listener is removed.
  vi.advanceTimersByTime(1000);
  expect(runOn()).toBe(300);
});
