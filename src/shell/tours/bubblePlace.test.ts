/*
 * Checks where the bubble and the ring go, using plain boxes in place of a page. The bubble cases
 * cover targets in sight, out of sight, in a menu and absent. The ring cases check that it is cut
 * off at the window.
 */
import { expect, test } from 'vitest';
import { type Box, bubblePlace, ringBox } from './bubblePlace';

const size = { width: 340, height: 160 };
const desktop = { width: 1400, height: 900, bottom: 900 };
/**
 * The bar takes the last 60 pixels, so the bubble may reach down to 732: the bar's 740 less the
 * edge of 8.
 */
const phone = { width: 390, height: 800, bottom: 740 };
const box = (left: number, top: number, width = 100, height = 40): Box => ({
  left,
  top,
  width,
  height,
});

// In the first case the top is 100 + 40 + 6 + 14 = 160, and the left is 650 - 170 = 480.
test.each([
  ['below its target', box(600, 100), null, desktop, { top: 160, left: 480 }, 'top'],
  ['above one at the end of the window', box(600, 800), null, desktop, { top: 620 }, 'bottom'],
  ['above the bar of a phone', box(10, 660), null, phone, { top: 480, left: 12 }, 'bottom'],
  ['right of a menu', box(310, 200), box(300, 100, 200, 400), desktop, { left: 514 }, 'left'],
  ['left of a menu', box(1110, 200), box(1100, 100, 290, 400), desktop, { left: 746 }, 'right'],
  ['below a menu as wide as a phone', box(20, 120), box(10, 100, 370, 300), phone, { top: 414 }],
  ['within the window for a tall target', box(0, 60, 1400, 840), null, desktop, { top: 8 }],
  [
    'at the end of the window for a target below it',
    box(600, 1300),
    null,
    desktop,
    { top: 732 },
    'bottom',
  ],
  ['at its top for a target above it', box(600, -700), null, desktop, { top: 8 }, 'top'],
  ['in the middle without a target', null, null, desktop, { top: 370, left: 530 }],
])('the bubble stands %s', (_, target, menu, viewport, place, side?: string) => {
  const found = bubblePlace({ target, menu, isBelowBubble: false, viewport, size });
  expect(found).toMatchObject(place);
  // A case without a side expects no arrow at all.
  expect(found.arrow?.side).toBe(side);
});

test.each([
  [box(100, 100), { top: 94, left: 94, width: 112, height: 52 }],
  [box(0, 60, 1400, 2000), { top: 54, left: 0, width: 1400, height: 846 }],
  [box(20, -500), { top: 0, left: 14, width: 112, height: 0 }],
  [box(20, 1200), { top: 900, left: 14, width: 112, height: 0 }],
])('the ring around %j stays in the window', (target, ring) => {
  expect(ringBox(target, desktop)).toEqual(ring);
});
