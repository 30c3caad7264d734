/*
 * Checks where Labels puts names in a frame of 400 by 200. Each test first registers towns, taken
 * boxes or avoided boxes and then asks for a place, since an answer depends on what was registered
 * before.
 */
import { expect, test } from 'vitest';
import { boxAround, Labels } from './labels';

const FRAME = { left: 0, top: 0, right: 400, bottom: 200 };

test('a name stands on the side where nobody takes it for that of the next town', () => {
  const labels = new Labels(FRAME);
  labels.takeTown(200, 100, 6);
  // Half the width and the gap put the middle at 200 + 30 + 6 = 236, so the left edge is at 206.
  expect(labels.beside(200, 100, 6, 60, 10)).toMatchObject({ left: 206 });
  // There is room between the towns, but nearer to the other one.
  labels.takeTown(270, 100, 6);
  // On the right the name would end at 266, 4 from the other town but 6 from its own, so the left
  // side wins.
  expect(labels.beside(200, 100, 6, 60, 10)).toMatchObject({ right: 194 });
});

test('a name finds room beside what is taken, and is missing where there is none', () => {
  const labels = new Labels(FRAME);
  labels.take(boxAround(100, 100, 40, 10));
  // The first free try is straight below, at 100, 112.5: the box tested there is 12 high and
  // starts at 106.5, under the taken one that ends at 105.
  const [x = 0, y = 0] = labels.near(100, 100, 40, 10) ?? [];
  expect(Math.hypot(x - 100, y - 100)).toBeGreaterThan(10);
  labels.take(FRAME);
  expect(labels.near(100, 100, 40, 10)).toBeUndefined();
});

test('a name stands clear of a way that runs past its town', () => {
  const labels = new Labels(FRAME);
  labels.takeTown(200, 100, 6);
  // The small boxes form a strip from 98 to 102 in height. Avoided boxes only count against a
  // place and do not forbid it.
  for (let x = 100; x < 300; x += 4) labels.avoid(boxAround(x, 100, 4, 4));
  const { top = 0, bottom = 0 } = labels.beside(200, 100, 6, 60, 10) ?? {};
  expect(bottom <= 98 || top >= 102).toBe(true);
});
