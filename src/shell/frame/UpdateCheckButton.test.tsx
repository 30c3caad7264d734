/*
 * Drives the update button through a stubbed host. The first table covers the answers to the check
 * itself, and the second the end of the download that follows a found version. Both find the
 * button by its accessible name, which outside the rail is the status text, so a name that appears
 * proves the message.
 */
import type { UpdateCheckResult } from '@contract/updates';
import { render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { UpdateCheckButton } from './UpdateCheckButton';

test.each<[UpdateCheckResult | Error, string]>([
  [
    { ok: true, current: '1.0.0', remote: '1.1.0', available: true },
    'Version 1.1.0 found — downloading',
  ],
  [{ ok: true, current: '1.0.0', remote: '0.9.0', available: false }, 'Up to date (1.0.0)'],
  [{ ok: false, reason: 'dev build — no update feed' }, 'dev build — no update feed'],
  [new Error('the host is gone'), 'Could not check just now'],
])('%o is told as "%s"', async (result, message) => {
  // The answer is held back until `reply` is called, so the checking state lasts long enough to be
  // found and pressed. The promise runs its executor at once, which puts the real function in
  // place before anything is clicked.
  let reply = () => {};
  const checked = new Promise<UpdateCheckResult>((resolve, reject) => {
    reply = () => (result instanceof Error ? reject(result) : resolve(result));
  });
  // Other channels get a promise that never settles, so no later outcome can replace the message
  // of the check.
  const invoke = vi.fn((channel: string) =>
    channel === 'update-check' ? checked : new Promise(() => {}),
  );
  vi.stubGlobal('quillmeridianHost', { invoke });
  render(<UpdateCheckButton rail={false} />);
  screen.getByRole('button', { name: 'Check for updates' }).click();
  // A press during the check is ignored.
  (await screen.findByRole('button', { name: 'Checking for updates…' })).click();
  reply();
  await screen.findByRole('button', { name: message });
  expect(invoke.mock.calls.filter(([channel]) => channel === 'update-check')).toHaveLength(1);
});

test.each([
  [true, 'Version 1.1.0 is ready. Restart to use it'],
  [false, 'Version 1.1.0 could not be downloaded'],
])('once the download has ended (%s) it says "%s"', async (isReady, message) => {
  const found = { ok: true, current: '1.0.0', remote: '1.1.0', available: true };
  // Whatever is asked after the check is answered with the row's boolean: true leads to the
  // restart message, false to the failed download.
  const invoke = async (channel: string) => (channel === 'update-check' ? found : isReady);
  vi.stubGlobal('quillmeridianHost', { invoke });
  render(<UpdateCheckButton rail={false} />);
  screen.getByRole('button', { name: 'Check for updates' }).click();
  await screen.findByRole('button', { name: message });
});
