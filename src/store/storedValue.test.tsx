/*
 * Checks how a stored value reads, writes and announces its changes, against the real store and
 * the real events. Most tests share the one `place`, whose last read outlives `clearAll`, so each
 * of them also relies on `get` comparing that read with the text now stored.
 */
import { emit, on } from '@contract/events';
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { kvStore } from './kvStore';
import { storedValue, useStored } from './storedValue';

const KEY = 'qm_word_card_pos';
const place = storedValue(KEY, {
  fallback: { left: 16, top: 0 },
  event: 'qm-open-tabs',
});

beforeEach(() => void kvStore.clearAll());

test('a change starts from what is stored now, and keeps the fields it does not know', () => {
  // This read fills the cache, so the update below must notice that the text has changed beneath
  // it.
  place.get();
  kvStore.setJSON(KEY, { left: 20, top: 0, later: { kept: true } });
  place.update((current) => ({ ...current, left: current.left + 1 }));
  expect(kvStore.getJSON(KEY, null)).toEqual({ left: 21, top: 0, later: { kept: true } });
  // `useSyncExternalStore` compares by identity: a new object at each read would make it render
  // again and again.
  expect(place.get()).toBe(place.get());
});

test.each(['{"left":2', '{"left":"far","top":0}', 'null'])(
  'a stored %s reads as the fallback, and is copied before it is written over',
  (damaged) => {
    localStorage.setItem(KEY, damaged);
    expect(place.get()).toEqual({ left: 16, top: 0 });
    place.set({ left: 18, top: 0 });
    const copies = kvStore.listKeys().localKeys.filter((key) => key.startsWith('qm_damaged:'));
    expect(copies.map(kvStore.getItem)).toEqual([damaged]);
  },
);

test.each([
  ['a plain write', () => kvStore.setJSON(KEY, { left: 30, top: 0 })],
  ['another window', () => emit('qm-kv-changed', { keys: [KEY] })],
  ['a pull', () => emit('qm-kv-pulled', { keys: [KEY] })],
  ['clearing', () => emit('qm-local-data-cleared')],
  ['a change of account', () => emit('qm-account-data-switched', { owner: null, from: null })],
])('the hook and the event follow %s', (_, announce) => {
  const { result } = renderHook(() => useStored(place));
  const listener = vi.fn();
  onTestFinished(on('qm-open-tabs', listener));
  // Written past the store, this raises no event, so the hook can learn of it only from
  // `announce`.
  localStorage.setItem(KEY, '{"left":30,"top":0}');
  act(announce);
  expect(result.current).toEqual({ left: 30, top: 0 });
  expect(listener).toHaveBeenCalledOnce();
});

test('a switch is stored as 1 or 0, and not written again unchanged', () => {
  const flag = storedValue('qm_notes_panel_on', { fallback: true });
  const listener = vi.fn();
  onTestFinished(flag.subscribe(listener));
  expect(flag.get()).toBe(true);
  flag.set(false);
  // The text would again be `0`, which is what is stored, so there is no entry to write and the
  // listener hears one change, not two.
  flag.set(false);
  expect([kvStore.getItem(flag.key), flag.get()]).toEqual(['0', false]);
  expect(listener).toHaveBeenCalledOnce();
});
