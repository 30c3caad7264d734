/*
 * Plays out rival claims on a profile folder within one process, over real sockets.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { claimProfile, socketAddress } from './singleInstance';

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

  // The address comes from the folder's real path, so another folder is free while the first is
  // still held.
  expect(await claimProfile(makeFolder(), () => true)).toBe(true);
});

test('a folder is free whose owner ended before it could say so', async () => {
  const folder = makeFolder();
  // An owner that hangs up without a word. It stops listening before it ends the call, so when the
  // empty answer makes the claim probe again, nobody is there and the claim can listen itself.
  const owner = createServer((caller) => {
    owner.close();
    caller.end();
  });
  await new Promise<void>((resolve) => {
    owner.listen(socketAddress(folder), resolve);
  });
  expect(await claimProfile(folder, () => true)).toBe(true);
});
