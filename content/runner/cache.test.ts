/*
 * Checks the cache on folders on disk: a race between two builds, repair of a damaged entry, and
 * pruning by age, which the tests set by hand instead of waiting.
 */
import { readdirSync, utimesSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { temporaryFolder } from '../checks/testing';
import { Cache } from './cache';

const writing = (text: string) => async (folder: string) => writeFileSync(join(folder, 'a'), text);

test('two builds that fill one entry at once get the same one', async () => {
  const root = temporaryFolder();
  // Both calls miss before either has filled, so the later rename fails and returns the earlier
  // entry.
  const [one, other] = await Promise.all(
    ['one', 'other'].map((text) => new Cache(root).findOrFill('sources/a', writing(text))),
  );
  expect(other).toEqual(one);
});

test('an entry whose file was emptied is filled again', async () => {
  const cache = new Cache(temporaryFolder());
  const { folder } = await cache.findOrFill('sources/a', writing('whole'));
  // The index still says 5 bytes, so the size of 0 makes `find` remove the entry.
  writeFileSync(join(folder, 'a'), '');
  expect(cache.find('sources/a')).toBeUndefined();
  expect((await cache.findOrFill('sources/a', writing('whole'))).folder).toBe(folder);
});

// Beyond the newest five, one hour unused is the limit; within them it is 30 days, or 720 hours,
// so 1000 goes.
test.each([
  ['five results of a step', [2, 3, 4, 5, 6, 7, 8], [2, 3, 4, 5, 6]],
  ['more while they are in use', [0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 2], [0.1, 0.2, 0.3, 0.4, 0.5, 0.6]],
  ['nothing unused for a month', [2, 1000], [2]],
])('pruning keeps %s', async (_, hoursUnused, kept) => {
  const root = temporaryFolder();
  const cache = new Cache(root);
  for (const hours of hoursUnused) {
    await cache.findOrFill(`steps/a/${hours}`, writing('result'));
    const used = new Date(Date.now() - hours * 3_600_000);
    // Age is read from the entry folder's modification time, so this must follow the fill.
    utimesSync(join(root, `steps/a/${hours}`), used, used);
  }
  cache.prune();
  expect(readdirSync(join(root, 'steps/a')).sort()).toEqual(kept.map(String));
});
