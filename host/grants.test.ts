/*
 * Checks how a folder recorded as a drive counts as missing, using an ordinary temporary folder in
 * its place.
 */
import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGrants } from './grants';

test("a drive's empty folder is missing until it is chosen once more", async () => {
  const folder = mkdtempSync(join(tmpdir(), 'drive-'));
  const file = join(mkdtempSync(join(tmpdir(), 'grants-')), 'granted-folders.json');
  // The folder shares its parent's device, so the recorded `isDrive` contradicts what is on disk.
  writeFileSync(file, JSON.stringify([{ account: 'anna', path: folder, isDrive: true }]));

  const grants = openGrants(file, () => 'anna');
  expect(grants.isMissing(folder)).toBe(true);
  // Replaces the entry for this account and path with one that has no `isDrive`.
  await grants.addFolder(folder);
  expect(grants.isMissing(folder)).toBe(false);
  // A second opening reads the file afresh, which shows that the change was saved.
  expect(openGrants(file, () => 'anna').isMissing(folder)).toBe(false);
});
