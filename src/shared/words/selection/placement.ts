import type { Viewport } from '@/scripture/popup/placement';

export type Edges = Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>;

const MARGIN = 8;
const SIDE_MARGIN = 12;

/** Below the selection; above it where only that fits; else as low as the window allows. */
export function placePopup(
  selected: Edges,
  popup: { width: number; height: number },
  window: Viewport,
) {
  const highest = window.top + MARGIN;
  const lowest = window.height - MARGIN - popup.height;
  const below = selected.bottom + MARGIN;
  const above = selected.top - MARGIN - popup.height;
  const top = below <= lowest ? below : above >= highest ? above : Math.max(highest, lowest);

  const middle = (selected.left + selected.right - popup.width) / 2;
  const rightmost = window.width - SIDE_MARGIN - popup.width;
  return { left: Math.max(SIDE_MARGIN, Math.min(middle, rightmost)), top };
}
