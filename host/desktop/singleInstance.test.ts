import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { claimProfile } from './singleInstance';

function makeFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
}

test('a folder is claimed once, and its owner is notified of everyone else who tries', async () => {
  const folder = makeFolder();
  const onSecond = vi.fn(() => true);
  expect(await claimProfile(folder, onSecond)).toBe(true);
  expect(onSecond).not.toHaveBeenCalled();

  expect(await claimProfile(folder, () => true)).toBe(false);
  await expect.poll(() => onSecond.mock.calls.length).toBe(1);

  expect(await claimProfile(makeFolder(), () => true)).toBe(true);
});
