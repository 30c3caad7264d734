/*
 * Runs the useOpenDebate hook against a catalogue of two debates whose texts arrive only when a
 * test says so. That control over timing lets the tests put answers out of order, close before an
 * answer comes, or have a load fail. Opening goes through the hook's own functions or through a
 * changed link.
 */
import type { Debate } from '@contract/debates';
import { on } from '@contract/events';
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useOpenDebate } from './useOpenDebate';

/**
 * Hoisted because vi.mock is moved above the other declarations. It holds the resolver of the
 * latest load for each id, so asking for a debate again replaces the earlier one.
 */
const loads = vi.hoisted(() => new Map<string, (debate: object | null) => void>());
const catalog = ['a', 'b'].map((id): Debate => ({ id, title: id }));
vi.mock('@/shared/debates/debateData', () => ({
  debateCatalog: () => catalog,
  loadDebateData: async () => {},
}));
vi.mock('@/shared/debates/loadDebate', () => ({
  debateTabs: () => [{ content: [] }, { content: [] }],
  loadDebate: ({ id }: Debate) => new Promise((resolve) => loads.set(id, resolve)),
}));

/**
 * Resolves the pending load inside act, so that the state that follows from it is settled before
 * the next expectation.
 */
const arrive = (id: string) => act(async () => loads.get(id)?.({ id }));
const [a, b] = catalog as [Debate, Debate];

test('of two debates that are asked for, the later one opens, whichever text comes last', async () => {
  const { result } = renderHook(() => useOpenDebate(null, () => {}));
  const shown = () => result.current.opened?.debate.id;
  act(() => result.current.open(a));
  act(() => result.current.open(b));
  await arrive('b');
  // The text of "a" comes last but belongs to the older request, so it must not displace "b".
  await arrive('a');
  expect(shown()).toBe('b');

  act(() => result.current.open(a));
  // Closing also outdates the pending request, so the text that arrives afterwards opens nothing.
  act(() => result.current.close());
  await arrive('a');
  expect(shown()).toBeUndefined();
});

test('a link opens its tab, and does nothing when it names no debate', async () => {
  const { result, rerender } = renderHook(({ link }) => useOpenDebate(link, () => {}), {
    initialProps: { link: { debateId: 'a', sessionIndex: 1, anchorPending: true } as object },
  });
  await arrive('a');
  expect(result.current.opened).toMatchObject({ tabIndex: 1, isAnchorPending: true });
  // Without a debateId nothing in the catalogue matches, so the debate opened before stays on its
  // tab.
  rerender({ link: { tagId: 'x' } });
  expect(result.current.opened).toMatchObject({ tabIndex: 1 });
});

test('a tag that a link leads to stays in focus until another tab of the text is shown', async () => {
  const link = { debateId: 'a', sessionIndex: 1, tagId: 't' };
  const { result } = renderHook(() => useOpenDebate(link, () => {}));
  await arrive('a');
  // A change that leaves the tab alone keeps the tag; only the move to tab 0 below drops it.
  act(() => result.current.change({ isTitlePageOpen: false }));
  expect(result.current.opened).toMatchObject({ focusTagId: 't' });
  act(() => result.current.change({ tabIndex: 0, place: null }));
  expect(result.current.opened?.focusTagId).toBeUndefined();
});

test('a link to the beginning of the debate that is open leads there', async () => {
  const { result, rerender } = renderHook(({ link }) => useOpenDebate(link, () => {}), {
    initialProps: { link: { debateId: 'a' } as object },
  });
  await arrive('a');
  // A debate that has just been opened at its beginning has no place, so it shows from its head.
  expect(result.current.opened?.place).toBeNull();
  await act(async () => rerender({ link: { debateId: 'a', sessionIndex: 0 } }));
  // The debate is open already, so the same beginning is now a real place to go to. The place also
  // carries an undefined partAbove, which toEqual ignores and toStrictEqual would not.
  expect(result.current.opened?.place).toEqual({ tab: 0, para: null });
});

test('a text that cannot be had is named', async () => {
  const notices: unknown[] = [];
  const stop = on('qm-link-toast', (notice) => notices.push(notice));
  const { result } = renderHook(() => useOpenDebate(null, () => {}));
  act(() => result.current.open(a));
  // Null stands for a text that could not be loaded. The hook must then say so and stop loading,
  // without opening anything.
  await act(async () => loads.get('a')?.(null));
  stop();
  expect(notices).toEqual([{ message: '“a” could not be loaded.' }]);
  expect(result.current).toMatchObject({ opened: null, isLoading: false });
});
