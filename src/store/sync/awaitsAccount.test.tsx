import { emit } from '@contract/events';
import { act, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useAwaitsAccount } from './awaitsAccount';
import { lastSyncResult } from './runSync';

vi.mock(import('./runSync'), async (original) => ({
  ...(await original()),
  lastSyncResult: vi.fn(),
}));

const Shown = () => <p>{useAwaitsAccount() ? 'awaited' : 'none'}</p>;

test('what is missing may be on its way until the first sync has ended', () => {
  render(<Shown />);
  expect(screen.getByText('awaited')).toBeTruthy();
  const result = { ok: true, reason: 'login' };
  vi.mocked(lastSyncResult).mockReturnValue(result);
  act(() => emit('qm-sync-done', result));
  expect(screen.getByText('none')).toBeTruthy();
});
