/*
 * Checks the arithmetic of the map with worked numbers: the height of the canvas, the places of
 * cards, and where arrows and their labels fall.
 */
import type { StudySheet } from '@contract/studySheet';
import { expect, test } from 'vitest';
import { arrowBetween, boxAt, canvasHeight, placeOf, withinCanvas } from './mapGeometry';

/**
 * The ids count from "1", so the layout key 2 means the second item, at index 1.
 */
function sheetOf(count: number, layout: StudySheet['layout'] = {}): StudySheet {
  const items = Array.from({ length: count }, (_, i) => ({ id: `${i + 1}` }));
  return { items, layout } as StudySheet;
}

// Seven cards fill three rows: 3 × 220 + 40 = 700. A card at y 1000 needs 1000 + 220, one dragged
// to 300 needs 520, and a place kept for an item that is gone counts for nothing.
test.each([
  [1, {}, null, 420],
  [7, {}, null, 700],
  [7, { 2: { x: 0, y: 1000 } }, null, 1220],
  [7, { gone: { x: 0, y: 1000 } }, null, 700],
  [1, {}, { x: 0, y: 300 }, 520],
])('the canvas has room for %i cards %#', (count, layout, dragged, height) => {
  expect(canvasHeight(sheetOf(count, layout), dragged)).toBe(height);
});

test('a card stands in three columns until it is moved, and stays on the canvas', () => {
  const sheet = sheetOf(7, { 2: { x: 5, y: 6 } });
  expect([0, 1, 6].map((index) => placeOf(sheet, index))).toEqual([
    { x: 2, y: 16 },
    { x: 5, y: 6 },
    { x: 2, y: 456 },
  ]);
  expect(withinCanvas({ x: 90, y: -5 })).toEqual({ x: 72, y: 0 });
});

test('an arrow ends at the edge of its card, its label in the gap between the two', () => {
  // On a canvas of 1000 a card is 280 wide, so the middles lie at 140 and 540.
  const [left, right] = [boxAt({ x: 0, y: 0 }, 100, 1000), boxAt({ x: 40, y: 0 }, 200, 1000)];
  const level = { ...right, y: left.y };
  expect(arrowBetween(left, level)).toEqual({
    start: { x: 140, y: 50 },
    end: { x: 400, y: 50 },
    label: { x: 340, y: 50 },
  });
  // Middles only 100 apart leave no gap, so the label goes half way: 140 + 50.
  const overlapping = { ...left, x: left.x + 100 };
  expect(arrowBetween(left, overlapping).label).toEqual({ x: 190, y: 50 });
});
