import { emit, on } from '@contract/events';
import { act, renderHook } from '@testing-library/react';
import * as v from 'valibot';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { kvStore } from './kvStore';
import { storedFlag, storedValue, useStored } from './storedValue';

const KEY = 'qm_test_view';
const view = storedValue({
  key: KEY,
  schema: v.object({ size: v.number() }),
  fallback: { size: 16 },
  event: 'qm-open-tabs',
});

beforeEach(() => void kvStore.clearAll());

test('a change starts from what is stored now, and keeps the fields it does not know', () => {
  view.get();
  kvStore.setJSON(KEY, { size: 20, later: { kept: true } });
  view.update((current) => ({ ...current, size: current.size + 1 }));
  expect(kvStore.getJSON(KEY, null)).toEqual({ size: 21, later: { kept: true } });
  expect(view.get()).toBe(view.get());
});

test.each(['{"size":2', '{"size":"large"}', 'null'])(
  'a stored %s reads as the fallback, and is copied before it is written over',
  (damaged) => {
    localStorage.setItem(KEY, damaged);
    expect(view.get()).toEqual({ size: 16 });
    view.set({ size: 18 });
    const copies = kvStore.listKeys().localKeys.filter((key) => key.startsWith('qm_damaged:'));
    expect(copies.map(kvStore.getItem)).toEqual([damaged]);
  },
);

test.each([
  ['a plain write', () => kvStore.setJSON(KEY, { size: 30 })],
  ['another window', () => emit('qm-kv-changed', { keys: [KEY] })],
  ['a pull', () => emit('qm-kv-pulled', { keys: [KEY] })],
  ['clearing', () => emit('qm-local-data-cleared')],
  ['a change of account', () => emit('qm-account-data-switched', { owner: null, from: null })],
])('the hook and the event follow %s', (_, announce) => {
  const { result } = renderHook(() => useStored(view));
  const listener = vi.fn();
  onTestFinished(on('qm-open-tabs', listener));
  localStorage.setItem(KEY, '{"size":30}');
  act(announce);
  expect(result.current).toEqual({ size: 30 });
  expect(listener).toHaveBeenCalledOnce();
});

test('a switch is stored as 1 or 0, and not written again unchanged', () => {
  const flag = storedFlag('qm_test_on', true);
  const listener = vi.fn();
  onTestFinished(flag.subscribe(listener));
  expect(flag.get()).toBe(true);
  flag.set(false);
  flag.set(false);
  expect([kvStore.getItem(flag.key), flag.get()]).toEqual(['0', false]);
  expect(listener).toHaveBeenCalledOnce();
});
