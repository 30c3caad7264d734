/*
 * Checks the exit code that `firstPage` sets before and after the first page, once for a version
 * on trial and once for its predecessor, with `current` and `previous` written to a temporary
 * home.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { handlerOf } from '../desktop/channels';
import { firstPage } from './installation';

test.each([
  ['a new version', '1.1.0', 1],
  ['the version before it, which still runs', '1.0.0', undefined],
])('%s has failed if it ends before its first page: %s, %s', async (_, version, exitCode) => {
  const home = mkdtempSync(join(tmpdir(), 'quillmeridian-home-'));
  onTestFinished(() => {
    process.exitCode = undefined;
    rmSync(home, { recursive: true });
  });
  writeFileSync(join(home, 'current'), '1.1.0\n');
  writeFileSync(join(home, 'previous'), '1.0.0\n');

  const drawn = firstPage(home, version);
  expect(process.exitCode).toBe(exitCode);
  handlerOf('page-drawn')?.(undefined as never, undefined as never);
  await drawn;
  // For the version on trial `1 && 0` gives 0; for the other one `undefined && 0` stays undefined.
  expect(process.exitCode).toBe(exitCode && 0);
});
