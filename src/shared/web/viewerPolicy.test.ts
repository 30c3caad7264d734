/*
 * Checks that a stored allowlist outlives the sign-in it came with, by refreshing the policy
 * against a stubbed service, first with a session and then after it has ended.
 */
import { expect, test, vi } from 'vitest';
import { noteIfForgotten, saveSession } from '@/store/account/session';
import { getViewerPolicy, refreshViewerPolicy } from './viewerPolicy';

test('a member stays limited to the approved sites when the service has ended his sign-in', async () => {
  const readPolicy = vi.fn(async (_address: unknown, request?: RequestInit) => {
    const isMember = new Headers(request?.headers).has('Authorization');
    // Without the header the list is null, which would lift the limit if the refresh stored it as
    // it came.
    return Response.json({ allowlist: isMember ? ['wikipedia.org'] : null });
  });
  vi.stubGlobal('fetch', readPolicy);
  await saveSession({ email: 'kid@example.org', token: 'known', last_checked: '' });
  await refreshViewerPolicy();
  expect(getViewerPolicy().allowlist).toEqual(['wikipedia.org']);
  noteIfForgotten(true);
  await refreshViewerPolicy();
  expect(getViewerPolicy().allowlist).toEqual(['wikipedia.org']);
  // The second call shows that the list was kept although the service was asked again, not because
  // the refresh skipped it.
  expect(readPolicy).toHaveBeenCalledTimes(2);
});
