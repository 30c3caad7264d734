/*
 * Follows the hook's answer through a first render, a failed sync and a successful one, with the
 * last result mocked and the event emitted by hand.
 */
import { emit } from '@contract/events';
import type { SyncResult } from '@contract/sync';
import { act, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useAwaitsAccount } from './awaitsAccount';
import { lastSyncResult } from './runSync';

vi.mock(import('./runSync'), async (original) => ({
  ...(await original()),
  lastSyncResult: vi.fn(),
}));

const Shown = () => <p>{useAwaitsAccount() ? 'awaited' : 'none'}</p>;

test('what is missing may be on its way until a sync has fetched it', () => {
  render(<Shown />);
  expect(screen.getByText('awaited')).toBeTruthy();
  const finish = (result: SyncResult) => {
    // The result must be in place before the event, which only makes the hook read it again.
    vi.mocked(lastSyncResult).mockReturnValue(result);
    act(() => emit('qm-sync-done', result));
  };
  // Without notes there is no pull that counts as done.
  finish({ ok: false, reason: 'timed out' });
  expect(screen.getByText('awaited')).toBeTruthy();
  const notes = { push: { ok: true, pushed: 0 }, pull: { ok: true, applied: 0, conflicts: 0 } };
  finish({ ok: true, reason: 'login', notes });
  expect(screen.getByText('none')).toBeTruthy();
});
