/*
 * Checks real verses against the speakers file, and is skipped where that content is not at hand.
 */
import { hasContent } from '@content/checks/hasContent';
import { SPEAKERS_FILE } from '@contract/speakers';
import { expect, test } from 'vitest';
import { isOfGod } from './isOfGod';

test.runIf(hasContent(SPEAKERS_FILE)).each([
  ['Exodus 20:13', true],
  ['Matthew 28:19', true],
  ['Genesis 3:5', false],
  ['Acts 15:5', false],
  ['Acts 15:24', false],
])('%s is said by God alone: %s', async (reference, expected) => {
  expect(await isOfGod(reference)).toBe(expected);
});
