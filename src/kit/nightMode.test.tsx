/*
 * Checks that night mode follows the stored choice, both at load and when it changes later. The
 * module reads the store and marks the page while it is being imported, so each test prepares the
 * storage first and imports a fresh copy afterwards.
 */
import { emit } from '@contract/events';
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';

const root = document.documentElement;

beforeEach(() => {
  vi.resetModules();
  localStorage.clear();
  root.className = '';
  document.head.replaceChildren();
});

// Only '1' counts as on; even 'true' leaves the page light.
test.each([
  ['1', true],
  ['0', false],
  ['true', false],
  [null, false],
])('a stored %j at load makes it night: %s', async (stored, isNight) => {
  if (stored !== null) localStorage.setItem('qm_bible_night', stored);
  await import('./nightMode');
  expect(root.classList.contains('qm-dark')).toBe(isNight);
  expect(document.querySelectorAll('style[data-qm-dark="1"]')).toHaveLength(isNight ? 1 : 0);
});

test('every open switch follows the choice, made in this window or in another', async () => {
  const { setNightMode, useNightMode } = await import('./nightMode');
  const { result } = renderHook(useNightMode);
  const isOn = () => result.current[0];
  expect(isOn()).toBe(false);

  act(() => setNightMode(true));
  expect(isOn()).toBe(true);
  expect(localStorage.getItem('qm_bible_night')).toBe('1');

  localStorage.setItem('qm_bible_night', '0');
  // Writing to localStorage raises no event in the same window, so the test announces the key
  // itself.
  act(() => emit('qm-kv-changed', { keys: ['qm_bible_night'] }));
  expect(isOn()).toBe(false);
  expect(root.classList.contains('qm-dark')).toBe(false);
});
