/*
 * Checks `fitted` with plain numbers, without a window.
 */
import { expect, test } from 'vitest';
import { fitted } from './fitToScreen';

const screen = [0, 0, 1366, 728];

// Each row lists x, y, width and height. In the second, 900 + 800 passes the right edge at 1366,
// so x becomes 1366 - 800 = 566.
test.each([
  ['one that fits stays', [100, 50, 800, 600], screen, [100, 50, 800, 600]],
  ['beyond the right edge', [900, 50, 800, 600], screen, [566, 50, 800, 600]],
  ['beyond the left and top edges', [-40, -9, 800, 600], screen, [0, 0, 800, 600]],
  ['larger than the screen', [10, 10, 1400, 900], screen, [0, 0, 1366, 728]],
  [
    'on a display left of the first',
    [-100, 0, 800, 600],
    [-1920, 25, 1920, 1055],
    [-800, 25, 800, 600],
  ],
])('%s', (_, bounds, area, expected) => {
  expect(fitted(rectangle(bounds), rectangle(area))).toEqual(rectangle(expected));
});

function rectangle([x = 0, y = 0, width = 0, height = 0]: number[]) {
  return { x, y, width, height };
}
