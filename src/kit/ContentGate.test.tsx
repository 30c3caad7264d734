/*
 * Checks that a gate keeps what the user has typed when the first manifest arrives, and mounts its
 * children anew when the file's hash changes. The input is uncontrolled, so its text lasts exactly
 * as long as its mount.
 */
import type { ContentStatus } from '@contract/contentStatus';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { followContentBuild } from '@/store/contentStatus';
import { ContentGate } from './ContentGate';

const PATH = '/data/debates.json';
const NOTHING_MISSING: ContentStatus = { building: [], unavailable: [] };

test('what was begun before the manifest came stays, and starts anew with a new version', async () => {
  let version = 'a';
  let tellChange: (status: ContentStatus) => void = () => {};
  vi.stubGlobal('quillmeridianHost', {
    settings: { contentBase: '' },
    invoke: async () => NOTHING_MISSING,
    on: (_: string, listener: typeof tellChange) => {
      tellChange = listener;
    },
  });
  vi.stubGlobal('fetch', async () => Response.json({ hashes: { [PATH]: version } }));
  const field = () => screen.getByRole<HTMLInputElement>('textbox');
  const changes = vi.fn();
  addEventListener('qm-content-changed', changes);

  render(
    <ContentGate needs={{ path: PATH, name: 'The debates' }}>
      <input />
    </ContentGate>,
  );
  fireEvent.change(field(), { target: { value: 'baptism' } });
  followContentBuild();
  // Without this wait the text would be checked before the manifest is in, and would prove
  // nothing.
  await waitFor(() => expect(changes).toHaveBeenCalledTimes(1));
  expect(field().value).toBe('baptism');

  // The hash going from a to b raises the gate's version from 0 to 1, which changes the key around
  // the input.
  version = 'b';
  tellChange(NOTHING_MISSING);
  await waitFor(() => expect(field().value).toBe(''));
});
