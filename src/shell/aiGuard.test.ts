/*
 * Checks the guard at two levels: aiGuardMessage called directly with a made-up test run, and the
 * wrapped global fetch that reads test mode and the stored session itself. A mock stands in for
 * the network, so its call count shows whether a request got past the guard.
 */
import type { HostBridge } from '@contract/channels';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { kvStore } from '@/store/kvStore';
import { aiGuardMessage, installAiGuard } from './aiGuard';

const REFUSAL = 'AI call refused in test mode: mocks only, no live AI calls (/ai/ask)';
const CLOSED = 'owner@church.example';

const send = vi.fn(async () => new Response('sent'));

// The stub for fetch must be in place before installAiGuard, which wraps whatever fetch it finds
// then. Unstubbing afterwards removes the wrapper too, so each test gets a new one.
beforeEach(() => {
  const settings = { backEndHosts: 'search.example', accountsClosedToTests: [CLOSED] };
  vi.stubGlobal('quillmeridianHost', { settings } as unknown as HostBridge);
  vi.stubGlobal('fetch', send);
  vi.spyOn(console, 'error').mockImplementation(() => {});
  installAiGuard();
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  send.mockClear();
  kvStore.removeItem('qm_auth_session');
});

test('names the session of an account that tests must never use', () => {
  const message = (email: string | null) => aiGuardMessage('/ai/ask', { testMode: true, email });
  expect(message(null)).toBe(REFUSAL);
  expect(message('tester@church.example')).toBe(REFUSAL);
  // The address is lowercased to compare it with the list, but the message quotes it as stored.
  expect(message('Owner@Church.example')).toBe(
    `${REFUSAL} (session Owner@Church.example is an account tests must never use)`,
  );
});

test('judges a request object by its address', () => {
  const request = new Request('https://search.example/search?q=grace');
  expect(aiGuardMessage(request, { testMode: true, email: null })).toContain(`(${request})`);
});

test('sends everything outside test mode and only harmless requests within it', async () => {
  await fetch('/ai/ask', { method: 'POST' });
  expect(send).toHaveBeenLastCalledWith('/ai/ask', { method: 'POST' });

  vi.stubGlobal('__QM_TEST_MODE', true);
  kvStore.setJSON('qm_auth_session', { email: CLOSED });
  const refusal = `${REFUSAL} (session ${CLOSED} is an account tests must never use)`;
  await expect(fetch('/ai/ask')).rejects.toThrow(refusal);
  expect(console.error).toHaveBeenCalledWith(`[aiGuard] ${refusal}`);
  // Still the one call made before test mode began: the refused request never reached send.
  expect(send).toHaveBeenCalledOnce();

  await fetch('/data/books.json');
  expect(send).toHaveBeenCalledTimes(2);
});

test('is installed once', () => {
  const guarded = fetch;
  installAiGuard();
  expect(fetch).toBe(guarded);
});
