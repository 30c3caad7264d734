/*
 * Each row marks the cursor with a bar, which is taken out of both texts before sameSpot has to
 * find its new index.
 */
import { expect, test } from 'vitest';
import { sameSpot } from './sameSpot';

test.each([
  ['One.|', 'One.|\nTwo.'],
  ['One.|', 'Zero.\nOne.|'],
  ['a\nOne| more.\nc', 'A\nb\nOne| more.\nC'],
  ['a\nOne|\nc', 'A\nB|'],
  ['|One.', '|Zero.\nOne.'],
])('the cursor of %j stands at %j', (before, after) => {
  const [old, now] = [before, after].map((text) => text.replace('|', '')) as [string, string];
  expect(sameSpot(old, now, before.indexOf('|'))).toBe(after.indexOf('|'));
});
