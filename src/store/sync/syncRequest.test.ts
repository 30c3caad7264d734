/*
 * Checks that a reply which keeps coming in moves the limit after which its request is taken to
 * hang. Only `Date` is faked, so the streams run as usual.
 */
import { afterEach, expect, test, vi } from 'vitest';

const requestAsUser = vi.hoisted(() => vi.fn<() => Promise<Response>>());
vi.mock('../account/backEnd', () => ({ requestAsUser }));
vi.mock('../account/owner', () => ({ ownedBySignedIn: () => true }));
vi.mock('../account/session', () => ({ readSession: () => ({ email: 'anna@example.org' }) }));

import { HUNG_MS, requestMayLastUntil, syncRequest } from './syncRequest';

afterEach(() => vi.useRealTimers());

test('a reply that is still coming over a slow line does not hang', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const pieces = ['{"ok":true,', '"missing":[],', '"room":7}'];
  const body = new ReadableStream({
    pull(reply) {
      // Three pieces and the close take 320 seconds, far beyond the 90 granted at first, though no
      // single wait of 80 exceeds them.
      vi.setSystemTime(Date.now() + 80_000);
      const piece = pieces.shift();
      if (piece) reply.enqueue(new TextEncoder().encode(piece));
      else reply.close();
    },
  });
  requestAsUser.mockResolvedValue(new Response(body));
  const run = new AbortController().signal;
  expect(await syncRequest(run, 'POST /pictures/check', { names: [] })).toMatchObject({ room: 7 });
  expect(requestMayLastUntil()).toBeGreaterThan(Date.now());
  // Each piece sets the limit anew from its own arrival, so the time granted never adds up.
  expect(requestMayLastUntil()).toBeLessThanOrEqual(Date.now() + HUNG_MS);
});
