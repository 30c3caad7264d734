/*
 * Checks when a reader follows the Bible's place and when it sends its own, with real events and a
 * mock `follow`. The module variables stand for what surrounds the hook: a test changes them and
 * then renders again, as the wrapper and the hook read them at each render. Each test sets
 * `isVisible` itself, since the value outlasts the test before.
 */
import { emit, on, type PanePlace } from '@contract/events';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import { TabAskedAt, TabVisible } from '@/kit/tabVisible';
import { useBibleSync } from './useBibleSync';

const JOHN = (chapter: number): PanePlace => ({ book: 'John', chapter, verse: 1 });
let isVisible = true;
/**
 * Only its identity matters: a new empty object is a new request.
 */
let request = {};
/**
 * Infinity is later than any event, so by default nothing from before the mount is followed.
 */
let askedAt = Number.POSITIVE_INFINITY;

function link(isLinked = true) {
  const follow = vi.fn();
  request = {};
  const wrapper = ({ children }: { children: ReactNode }) => (
    <TabAskedAt value={askedAt}>
      <TabVisible value={isVisible}>{children}</TabVisible>
    </TabAskedAt>
  );
  const hook = renderHook(
    () =>
      useBibleSync({
        from: 'bibleSyncToGreek',
        to: 'greekSyncToBible',
        isLinked,
        follow,
        request,
      }),
    { wrapper },
  );
  // The chapters followed so far, in order, which also shows repeats.
  const chapters = () => follow.mock.calls.map(([place]) => place.chapter);
  return { ...hook, chapters };
}

const announce = (chapter: number) => act(() => emit('bibleSyncToGreek', JOHN(chapter)));

test('a hidden reader follows to the last place only, and once', () => {
  isVisible = false;
  const { rerender, chapters } = link();
  announce(2);
  announce(3);
  expect(chapters()).toEqual([]);
  // The first showing catches up with chapter 3; hiding and showing again must not follow it a
  // second time.
  for (const next of [true, false, true]) {
    isVisible = next;
    rerender();
  }
  expect(chapters()).toEqual([3]);
});

test('a reader that is first drawn when it is shown follows what the Bible did since its tab came', () => {
  isVisible = true;
  // Taken before the two events, so both fall after the tab was asked for, and only the last is
  // followed.
  askedAt = performance.now();
  announce(2);
  announce(3);
  expect(link().chapters()).toEqual([3]);
  // The same events now lie before the asking. This also restores the default for the tests below.
  askedAt = Number.POSITIVE_INFINITY;
  expect(link().chapters()).toEqual([]);
});

test('a hidden reader that is asked for a place stays there when it is shown', () => {
  isVisible = false;
  const { rerender, chapters } = link();
  announce(2);
  isVisible = true;
  // Changed in the same render as the showing, so the request must win over the waiting chapter 2.
  request = {};
  rerender();
  expect(chapters()).toEqual([]);
});

test('a reader does not follow the echo of its own place, but the next one', () => {
  isVisible = true;
  const sent = vi.fn();
  const stop = on('greekSyncToBible', sent);
  const { result, chapters } = link();
  // The hook returns the sender. The Bible answers with the same chapter 5, which must be passed
  // over once, while 6 is a real move.
  result.current(JOHN(5));
  announce(5);
  announce(6);
  stop();
  expect(sent).toHaveBeenCalledOnce();
  expect(chapters()).toEqual([6]);
});

test('a reader without its link neither follows nor sends', () => {
  isVisible = true;
  const sent = vi.fn();
  const stop = on('greekSyncToBible', sent);
  const { result, chapters } = link(false);
  result.current(JOHN(5));
  // Both directions are tried, as the link governs sending and following alike.
  announce(6);
  stop();
  expect(sent).not.toHaveBeenCalled();
  expect(chapters()).toEqual([]);
});
