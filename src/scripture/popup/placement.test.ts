import { expect, test } from 'vitest';
import { anchorOf, placePopup, placeWordCard } from './placement';

const window = { width: 1000, height: 700 };
const popup = { width: 400, height: 300 };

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

test('the word card hangs under a high word and ends above a low one', () => {
  expect(placeWordCard({ x: 10, y: 200 }, window)).toEqual({
    left: 208,
    width: 400,
    top: 200,
    maxHeight: 492,
  });
  expect(placeWordCard({ x: 300, y: 500 }, { width: 320, height: 700 })).toEqual({
    left: 168,
    width: 288,
    top: 8,
    maxHeight: 476,
  });
});

test('without an element the anchor is the pointer, and without that the middle', () => {
  expect(anchorOf({ target: document, clientX: 30, clientY: 40 }, 12)).toEqual({ x: 30, y: 52 });
  expect(anchorOf(null, 12)).toEqual({ x: innerWidth / 2, y: 212 });
});
