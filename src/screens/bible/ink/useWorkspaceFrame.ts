/*
 * Measures the tab containers found on mount and returns the box around them all, measured again
 * when one of them or the window changes size.
 */
import { marks } from '@contract/marks';
import { useLayoutEffect, useState } from 'react';
import { type Box, union } from '../marks/geometry';

/** The part of the window in which tabs show their screens. */
export function useWorkspaceFrame(): Box | undefined {
  const [frame, setFrame] = useState<Box>();

  useLayoutEffect(() => {
    const tabs = [...document.querySelectorAll(`[${marks.tabContainer}]`)];
    const measure = () => {
      // A container that isn't displayed measures 0 by 0 at the window's corner and would stretch
      // the union to there. With none left the frame is undefined.
      const boxes = tabs
        .map((tab) => tab.getBoundingClientRect())
        .filter(({ width, height }) => width > 0 && height > 0)
        .map(({ x, y, width, height }) => ({ x, y, w: width, h: height }));
      setFrame(boxes.length > 0 ? union(boxes) : undefined);
    };
    measure();
    const resizes = new ResizeObserver(measure);
    for (const tab of tabs) resizes.observe(tab);
    addEventListener('resize', measure);
    return () => {
      resizes.disconnect();
      removeEventListener('resize', measure);
    };
  }, []);

  return frame;
}
