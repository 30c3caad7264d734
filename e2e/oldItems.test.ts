/*
 * Starts the app three times on one profile, each time with a newly written
 * qm-origin-migration.json, and checks which items reach the store and whether the file is
 * removed.
 */
import { existsSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { eventually, expect, test } from './fixture';
import { TEST_ACCOUNT } from './signedIn';

test('what an earlier version kept is taken over where nothing newer stands, by its owner', async ({
  launch,
  newFolder,
}) => {
  const profile = newFolder();
  const file = join(profile, 'qm-origin-migration.json');
  const keep = (owner: string, items: object) =>
    writeFileSync(file, JSON.stringify({ owner, items }));
  keep(TEST_ACCOUNT, { qm_first: 'old', qm_second: 'old' });
  const app = await launch({ profile });
  await eventually(() => existsSync(file)).toBe(false);
  expect(app.stored('qm_first')).toBe('old');

  await app.stop();
  // qm_second has been stored since the first start, so "older" must lose to it, while qm_third is
  // still free.
  keep(TEST_ACCOUNT, { qm_second: 'older', qm_third: 'old' });
  await app.start();
  await eventually(() => app.stored('qm_third')).toBe('old');
  expect(app.stored('qm_second')).toBe('old');

  await app.stop();
  keep('another@example.org', { qm_fourth: 'his' });
  const page = await app.start();
  // Waits for the host's answer first, so the checks below don't run too early.
  expect(await page.evaluate(() => quillmeridianHost?.invoke('old-items'))).toBe(null);
  expect([existsSync(file), app.stored('qm_fourth')]).toEqual([true, '']);
});
