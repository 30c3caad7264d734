import { type RefObject, useLayoutEffect, useState } from 'react';

/** A pane can be narrow inside a wide window. A width of 0 has not been measured yet. */
export type PaneWidthClass = 'narrow' | 'medium' | 'wide';

const MEDIUM_FROM = 480;
const WIDE_FROM = 900;
const LEAST_MAIN_COLUMN = 240;

export function paneWidthClass(width?: number | null): PaneWidthClass {
  if (!width || width >= WIDE_FROM) return 'wide';
  return width >= MEDIUM_FROM ? 'medium' : 'narrow';
}

/** Whether the side columns leave the main one enough to read in. */
export function hasRoomForSides(width?: number | null, left = 0, right = 0): boolean {
  return !width || width - left - right >= LEAST_MAIN_COLUMN;
}

/** The content width of the element that the reference holds at the first layout. */
export function usePaneWidth(pane: RefObject<Element | null>): number {
  const [width, setWidth] = useState(0);

  useLayoutEffect(() => {
    if (!pane.current || !globalThis.ResizeObserver) return;
    const observer = new ResizeObserver(([entry]) => {
      if (entry) setWidth(Math.round(entry.contentRect.width));
    });
    observer.observe(pane.current);
    return () => observer.disconnect();
  }, [pane]);

  return width;
}
