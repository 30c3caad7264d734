/*
 * Checks four pure functions with plain values: which file names count as programs, which
 * addresses lead back to this computer, how a report of covering rectangles is tidied, and when
 * two rectangles overlap.
 */
import { expect, test } from 'vitest';
import { isThisMachine } from '../desktop/views/outsideProxy';
import { isProgram } from './downloadGuard';
import { intersects, normalizeOverlay } from './overlay';

// The last extension decides, whatever its letter case, once trailing dots and spaces are gone, as
// Windows drops them too. A bare "exe" has no extension.
test.each([
  ['Setup.EXE', true],
  ['setup.exe.', true],
  ['setup.exe . ', true],
  ['/home/ann/Downloads/run.me.lnk', true],
  ['notes.tar.gz', false],
  ['exe', false],
  ['a.exe.txt', false],
])('%s is a program: %s', (name, expected) => {
  expect(isProgram(name)).toBe(expected);
});

test.each([
  ['127.0.0.1', true],
  ['127.8.9.1', true],
  ['0.0.0.0', true],
  ['::1', true],
  ['::ffff:127.0.0.1', true],
  ['::ffff:7f00:1', true],
  ['93.184.216.34', false],
  ['2606:2800:220:1::1', false],
])('%s is this machine: %s', (address, expected) => {
  expect(isThisMachine(address)).toBe(expected);
});

test('a report of what lies over the views is taken as far as it makes sense', () => {
  const rect = { x: 1.4, y: 'x', width: 2, height: 3 };
  expect(normalizeOverlay(true)).toEqual({ all: true, rects: [] });
  expect(normalizeOverlay(null)).toEqual({ all: false, rects: [] });
  // 1.4 is rounded to 1, the text becomes 0, and a rectangle without width is dropped.
  expect(normalizeOverlay({ all: 0, rects: [rect, { ...rect, width: 0 }] })).toEqual({
    all: false,
    rects: [{ x: 1, y: 0, width: 2, height: 3 }],
  });
  expect(normalizeOverlay({ rects: Array(70).fill(rect) }).rects).toHaveLength(64);
});

test('rectangles that only touch do not cover each other', () => {
  const view = { x: 0, y: 0, width: 10, height: 10 };
  expect(intersects(view, { ...view, x: 9 })).toBe(true);
  // The first view ends at 0 + 10, just where this one begins.
  expect(intersects(view, { ...view, x: 10 })).toBe(false);
  expect(intersects(view, { x: 5, y: 5, width: 0, height: 5 })).toBe(false);
});
