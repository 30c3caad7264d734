/*
 * Checks the width classes at their borders, the room beside side columns, and the hook against a
 * fake ResizeObserver that the test drives by hand.
 */
import { act, cleanup, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { hasRoomForSides, paneWidthClass, usePaneWidth } from './paneWidth';

afterEach(() => {
  cleanup();
  vi.unstubAllGlobals();
});

test.each([
  [0, 'wide'],
  [undefined, 'wide'],
  [479, 'narrow'],
  [480, 'medium'],
  [899, 'medium'],
  [900, 'wide'],
])('a pane %s px wide is %s', (width, widthClass) => {
  expect(paneWidthClass(width)).toBe(widthClass);
});

// 600 - 200 - 160 leaves exactly 240, which is still enough. Sides left out count as 0, and a
// width of 0 passes because it is not measured yet.
test.each([
  [600, 200, 160, true],
  [600, 200, 161, false],
  [239, undefined, undefined, false],
  [0, 500, 500, true],
])('a width of %s with sides of %s and %s has room: %s', (width, left, right, hasRoom) => {
  expect(hasRoomForSides(width, left, right)).toBe(hasRoom);
});

test('a screen follows the whole pixels of its pane until it goes away', () => {
  const disconnect = vi.fn();
  let resize = (_width: number) => {};
  class Observer {
    constructor(listener: (entries: { contentRect: { width: number } }[]) => void) {
      resize = (width) => act(() => listener([{ contentRect: { width } }]));
    }
    observe() {}
    disconnect = disconnect;
  }
  vi.stubGlobal('ResizeObserver', Observer);

  const widths: number[] = [];
  const pane = { current: document.createElement('div') };
  const { unmount } = renderHook(() => widths.push(usePaneWidth(pane)));
  for (const width of [700, 700.4, 640.5]) resize(width);
  // The first 0 is drawn before any report; 700.4 rounds to the 700 already there, and 640.5
  // rounds up to 641.
  expect([...new Set(widths)]).toEqual([0, 700, 641]);
  unmount();
  expect(disconnect).toHaveBeenCalledOnce();
});
