/*
 * Finds the pane around a marker element, gives it a CSS anchor name and keeps its rounded size in
 * state, measured before the first paint and again whenever the pane resizes.
 */
import { marks } from '@contract/marks';
import { useLayoutEffect, useState } from 'react';

/** The pane that a sheet lies over, with the last size that it had. */
interface SheetAnchor {
  /** Its name for the style rules that place the sheet. */
  name: string;
  width: number;
  height: number;
  hasSize: boolean;
}

export const MARGIN = 8;
const LEAST_EXTENT = 200;

let anchorsNamed = 0;

/**
 * With most at 600, a pane of 1000 gives 600, one of 210 gives 200 rather than 194, and one of 150
 * gives its full 150.
 */
export function sheetExtent(pane: number, most: number): number {
  return Math.max(Math.min(LEAST_EXTENT, pane), Math.min(most, pane - 2 * MARGIN));
}

export function useSheetAnchor(marker: HTMLElement): SheetAnchor | undefined {
  const [anchor, setAnchor] = useState<SheetAnchor>();

  useLayoutEffect(() => {
    const pane = marker.closest<HTMLElement>(`[${marks.tabContainer}]`) ?? sizedAround(marker);
    if (!pane) return;
    // A name already on the pane is kept, so that several sheets over it share one anchor.
    const name = pane.style.getPropertyValue('anchor-name') || `--qm-pane-${++anchorsNamed}`;
    pane.style.setProperty('anchor-name', name);

    const measure = () => {
      const size = sizeOf(pane);
      // A pane without area yields no size: the last width and height stay, and only hasSize turns
      // false.
      setAnchor((last) => ({ name, width: 0, height: 0, ...last, ...size, hasSize: !!size }));
    };
    measure();
    if (!globalThis.ResizeObserver) return;
    const observer = new ResizeObserver(measure);
    observer.observe(pane);
    return () => observer.disconnect();
  }, [marker]);

  return anchor;
}

function sizedAround({ parentElement: parent }: HTMLElement): HTMLElement | null {
  return !parent || sizeOf(parent) ? parent : sizedAround(parent);
}

function sizeOf(element: Element): { width: number; height: number } | undefined {
  const box = element.getBoundingClientRect();
  const [width, height] = [Math.round(box.width), Math.round(box.height)];
  return width > 0 && height > 0 ? { width, height } : undefined;
}
