/*
 * Counts refusals up until no wait is given, and adds up the waits on the way.
 */
import { expect, test } from 'vitest';
import { waitWhileInUse } from './fileInUse';

const inUse = { code: 'EPERM' };

test('on Windows a file in use is waited for, two or three seconds in all', () => {
  let total = 0;
  for (let refusals = 1; ; refusals += 1) {
    const wait = waitWhileInUse(inUse, refusals, 'win32');
    if (wait === undefined) break;
    total += wait;
  }
  // The waits double from 10 to 1280 milliseconds over eight refusals, which makes 2550.
  expect(total).toBeGreaterThan(2000);
  expect(total).toBeLessThan(3000);
});

test('other errors, and those of other systems, are final', () => {
  expect(waitWhileInUse({ code: 'ENOENT' }, 1, 'win32')).toBeUndefined();
  expect(waitWhileInUse(inUse, 1, 'linux')).toBeUndefined();
});
