/*
 * Checks the placement arithmetic with plain rectangles, without a DOM. Most cases share one
 * window of 1280 by 800 and a card 420 wide, so the expected numbers can be worked out by hand
 * from the margins in `placement.ts`. The tables go from the whole decision in `placeWordCard` to
 * the helpers it is built on, and then to undocking and dragging.
 */
import { describe, expect, test } from 'vitest';
import {
  dockRect,
  type FloatPlacement,
  largestFreeRect,
  moveTo,
  placeUndocked,
  placeWordCard,
  type Rect,
  roomAboveBelow,
} from './placement';

const win = { w: 1280, h: 800 };
const rect = (left: number, top: number, right: number, bottom: number): Rect => ({
  left,
  top,
  right,
  bottom,
});
const word = rect(600, 300, 660, 320);
const lowWord = rect(600, 700, 660, 720);
const rightHalf = rect(640, 0, 1280, 800);
const everywhere = rect(0, 0, 1280, 800);

const float = { mode: 'float', width: 420 };

// In the first row the word ends at 320, so the card starts at 334: 6 px around the word, then a
// margin of 8. It may reach down to 792, which leaves 458. Its left edge is the word's middle less
// half the width, 630 - 210 = 420.
test.each([
  [
    'under its word',
    { word },
    { ...float, left: 420, top: 334, maxHeight: 458, how: 'free space' },
  ],
  [
    'above a word near the bottom',
    { word: lowWord },
    { ...float, left: 420, top: 8, maxHeight: 678, aboveBottom: 686 },
  ],
  [
    'where it was last, pulled into the window',
    { word, saved: { left: 2000, top: 2000, docked: false } },
    { ...float, left: 852, top: 552, maxHeight: 240, how: 'remembered' },
  ],
  [
    'in free space when it would cover the word where it was last',
    { word, saved: { left: 500, top: 200 } },
    { how: 'free space' },
  ],
  [
    'ending above a word that stands under its last place',
    { word: lowWord, saved: { left: 500, top: 100 } },
    { left: 500, top: 100, maxHeight: 586, how: 'remembered' },
  ],
  ['docked as before', { word, saved: { docked: true } }, { mode: 'dock', how: 'remembered' }],
  [
    'in free space when the dock would cover the word',
    { word: rect(1000, 300, 1060, 320), saved: { docked: true } },
    { mode: 'float', how: 'free space' },
  ],
  ['beside other panes', { word: rect(100, 90, 160, 110), regions: [rightHalf] }, { left: 8 }],
  [
    'beside its word, over the panes that leave no room',
    { word, regions: [everywhere] },
    { top: 334 },
  ],
  ['docked when nothing is free', { regions: [everywhere] }, { mode: 'dock', how: 'nothing fits' }],
  ['in the middle without a word', {}, { left: 430, top: 8, maxHeight: 784 }],
])('a card is placed %s', (_, request, placement) => {
  // The row is spread last so that its own `regions` replace the empty default. `toMatchObject`
  // lets a row name just the fields it is about.
  expect(placeWordCard({ win, width: 420, regions: [], ...request })).toMatchObject(placement);
});

describe('the docked card', () => {
  test.each([
    ['at the right edge', [], rect(852, 8, 1272, 792)],
    ['at the left edge when the right half is taken', [rightHalf], rect(8, 8, 428, 792)],
    ['narrower, in the room that is left', [rect(0, 0, 900, 800)], rect(908, 8, 1272, 792)],
    ['over the panes when no side has room', [everywhere], rect(852, 8, 1272, 792)],
  ])('stands %s', (_, regions, expected) => {
    // With the left 900 px taken, 1280 - 16 - 900 = 364 px remain, so the card shrinks from 420 to
    // 364 and starts at 908.
    expect(dockRect(win, 420, regions)).toEqual(expected);
  });
});

test('spaces that only touch an obstacle are free, and an empty obstacle is none', () => {
  expect(largestFreeRect(win, [rightHalf, rect(100, 100, 100, 700)])).toEqual(rect(0, 0, 640, 800));
  // The gaps beside this obstacle are 300 and 280 px wide, both under the least width of 320.
  expect(largestFreeRect(win, [rect(300, 0, 1000, 800)])).toBeNull();
});

test.each([
  [{ top: 700, bottom: 720 }, 800, { up: true, room: 684 }],
  [{ top: 100, bottom: 120 }, 800, { up: false, room: 664 }],
  [null, 300, { up: false, room: 284 }],
])('a pop-over at %o in a window %d px high', (anchor, height, expected) => {
  // For the first anchor 700 - 8 = 692 px lie above and 72 below; a second margin, at the window's
  // edge, brings 692 down to 684.
  expect(roomAboveBelow(anchor, height)).toEqual(expected);
});

test('a card that leaves the dock floats, even over what it should not cover', () => {
  const request = { win, width: 420, regions: [everywhere] };
  expect(placeUndocked(request)).toMatchObject({ left: 8, top: 8, width: 420, maxHeight: 560 });
  const saved = { left: 2000, top: 700 };
  // The saved place is pulled in to 1280 - 420 - 8 = 852 and 800 - 200 = 600.
  expect(placeUndocked({ ...request, saved })).toMatchObject({ left: 852, top: 600 });
});

test('a dragged card stays in reach', () => {
  const card: FloatPlacement = {
    mode: 'float',
    left: 8,
    top: 8,
    width: 420,
    maxHeight: 400,
    how: 'dragged',
    aboveBottom: 300,
  };
  const dragged = moveTo(card, win, { left: 3000, top: 3000 }, 0);
  // The top stops at 800 - 48 = 752, where 40 px would be left for the card, so the minimum height
  // of 160 applies.
  expect(dragged).toMatchObject({ left: 860, top: 752, maxHeight: 160 });
  expect(dragged.aboveBottom).toBeUndefined();
  expect(moveTo(card, win, { left: -50, top: -50 }, 0)).toMatchObject({ left: 0, top: 0 });
});
