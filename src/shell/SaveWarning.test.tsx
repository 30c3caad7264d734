import type { HostBridge } from '@contract/channels';
import { act, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { SaveWarning } from './SaveWarning';

test('warns as long as the host cannot write to the disk', () => {
  let report: (isFailing: boolean) => void = () => {};
  const on = (channel: string, listener: typeof report) => {
    expect(channel).toBe('store-failing');
    report = listener;
    return () => {};
  };
  vi.stubGlobal('quillmeridianHost', { on, send: () => {} } as unknown as HostBridge);
  render(<SaveWarning />);
  expect(screen.queryByRole('alert')).toBeNull();
  act(() => report(true));
  expect(screen.getByRole('alert').textContent).toContain('could not be written to disk yet');
  act(() => report(false));
  expect(screen.queryByRole('alert')).toBeNull();
});
