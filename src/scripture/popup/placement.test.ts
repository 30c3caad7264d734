/*
 * Checks the placement arithmetic with plain numbers, without drawing any card. The expected
 * values follow from the 8 pixel margin, and `left` is in each case the middle of a card, not its
 * edge.
 */
import { expect, test } from 'vitest';
import { anchorOf, placePopup, placeWordCard } from './placement';

const window = { width: 1000, height: 700, top: 0 };
const popup = { width: 400, height: 300 };

// The pop-up is 400 wide, so its middle stays between 208 and 792. At y 650 only 50 pixels remain
// below, fewer than the 316 needed, so it opens upward at 650 - 10 - 300 = 340. Once dragged it is
// only pushed up, to 700 - 300 - 8 = 392.
test.each([
  ['hangs from its anchor', { x: 500, y: 100 }, false, { left: 500, top: 100 }],
  ['stays inside at the top left', { x: -50, y: -50 }, false, { left: 208, top: 8 }],
  ['opens upward at the bottom right', { x: 990, y: 650 }, false, { left: 792, top: 340 }],
  ['does not turn upward once dragged', { x: 500, y: 650 }, true, { left: 500, top: 392 }],
])('the pop-up %s', (_what, anchor, isDragged, place) => {
  expect(placePopup(anchor, popup, window, isDragged)).toEqual(place);
});

test('a pop-up that fits neither way is pushed up from the bottom', () => {
  expect(placePopup({ x: 500, y: 350 }, { width: 400, height: 500 }, window).top).toBe(192);
});

const box = (left: number, top: number, width: number, height: number) => ({
  left,
  top,
  right: left + width,
  bottom: top + height,
});

// At width 900 the room on the right is 900 - 580 = 320, less two margins 304, which is still
// above the minimum of 280. At width 600 only 4 would be left, so the card goes under or over its
// word.
test.each([
  ['right of the pop-up', 1400, 20, 300, 300, { left: 788, width: 400, top: 300, maxHeight: 392 }],
  ['left of the pop-up', 1400, 800, 300, 300, { left: 592, width: 400, top: 300, maxHeight: 392 }],
  [
    'narrower, to fit beside it',
    900,
    20,
    300,
    300,
    { left: 740, width: 304, top: 300, maxHeight: 392 },
  ],
  [
    'below the menu bar, however tall',
    1400,
    20,
    300,
    900,
    { left: 788, width: 400, top: 38, maxHeight: 654 },
  ],
  [
    'under a high word in a narrow window',
    600,
    20,
    40,
    900,
    { left: 208, width: 400, top: 198, maxHeight: 494 },
  ],
  [
    'over a low word in a narrow window',
    600,
    20,
    400,
    300,
    { left: 208, width: 400, top: 192, maxHeight: 454 },
  ],
])('the word card stands %s', (_where, width, left, top, height, expected) => {
  const [word, popupBox] = [box(left + 20, top + 100, 60, 50), box(left, top, 560, 280)];
  expect(placeWordCard(word, popupBox, height, { width, height: 700, top: 30 })).toEqual(expected);
});

test('the pop-up stays below the menu bar', () => {
  expect(placePopup({ x: 500, y: 0 }, popup, { ...window, top: 30 }, true).top).toBe(38);
});

// The document is an event target but not an Element, so it has no box to hang from and the
// pointer counts.
test('without an element the anchor is the pointer, and without that the middle', () => {
  expect(anchorOf({ target: document, clientX: 30, clientY: 40 }, 12)).toEqual({ x: 30, y: 52 });
  expect(anchorOf(null, 12)).toEqual({ x: innerWidth / 2, y: 212 });
});
