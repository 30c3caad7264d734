/*
 * Drives the warning through both of its routes: the host's 'store-failing' channel, and the
 * 'qm-store-refused' event sent inside the page. Each route must show its own text on true and
 * take the alert away again on false.
 */
import type { HostBridge } from '@contract/channels';
import { emit } from '@contract/events';
import { act, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { SaveWarning } from './SaveWarning';

test('warns as long as the disk or the host refuses what is written', () => {
  let report: (isFailing: boolean) => void = () => {};
  // Keeps the component's listener, so that the test can speak as the host through report.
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

  act(() => emit('qm-store-refused', true));
  expect(screen.getByRole('alert').textContent).toContain('could not be saved');
  act(() => emit('qm-store-refused', false));
  expect(screen.queryByRole('alert')).toBeNull();
});
