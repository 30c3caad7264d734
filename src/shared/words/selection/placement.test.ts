/*
 * Checks where the pop-up lands in a window of 1000 by 700, around a word that is 60 wide and 20
 * high.
 */
import { expect, test } from 'vitest';
import { placePopup } from './placement';

const WINDOW = { width: 1000, height: 700, top: 28 };
const word = (left: number, top: number) => ({ left, right: left + 60, top, bottom: top + 20 });

// A pop-up 200 high may start at 492 at the lowest (700 - 8 - 200). A word at 464 ends at 484 and
// just allows that; one pixel lower, it goes above.
test.each([
  ['below', word(400, 300), 200, { left: 280, top: 328 }],
  ['to the last pixel below', word(400, 464), 200, { left: 280, top: 492 }],
  ['above where only that fits', word(400, 465), 200, { left: 280, top: 257 }],
  ['as low as it can where neither fits', word(400, 300), 400, { left: 280, top: 292 }],
  ['never over the menu bar', word(400, 300), 690, { left: 280, top: 36 }],
  ['inside the left edge', word(0, 300), 200, { left: 12, top: 328 }],
  ['inside the right edge', word(940, 300), 200, { left: 688, top: 328 }],
])('the pop-up stands %s', (_, selected, height, place) => {
  expect(placePopup(selected, { width: 300, height }, WINDOW)).toEqual(place);
});
