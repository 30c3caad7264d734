export interface Box {
  top: number;
  left: number;
  width: number;
  height: number;
}

export interface Viewport {
  width: number;
  height: number;
  /** Where a phone's bar begins, or else the window ends. */
  bottom: number;
}

export interface BubblePlace {
  top: number;
  left: number;
  /** On this side of the bubble, with its corner so far from the bubble's top or left. */
  arrow?: { side: 'top' | 'bottom' | 'left' | 'right'; at: number };
}

interface Given {
  target: Box | null;
  /** The menu that holds the target. */
  menu: Box | null;
  isBelowBubble: boolean;
  viewport: Viewport;
  /** Of the bubble. */
  size: { width: number; height: number };
}

/** How far the ring stands out from its target. */
const RING = 6;
const GAP = 14;
const EDGE = 8;
const SIDE_EDGE = 12;
const ARROW = 16;

/** Beside the target, never over it if that can be helped, and always inside the window. */
export function bubblePlace({ target, menu, isBelowBubble, viewport, size }: Given): BubblePlace {
  const lowest = viewport.bottom - EDGE;
  const clampTop = (top: number) => clamp(top, EDGE, lowest - size.height);
  if (!target) {
    const top = clampTop((viewport.height - size.height) / 2);
    return { top, left: (viewport.width - size.width) / 2 };
  }

  const middle = target.left + target.width / 2;
  const left = clamp(middle - size.width / 2, SIDE_EDGE, viewport.width - size.width - SIDE_EDGE);
  if (menu) {
    const menuRight = menu.left + menu.width;
    const needed = size.width + GAP + EDGE;
    const isRight = viewport.width - menuRight >= needed;
    if (isRight || menu.left >= needed) {
      const centre = target.top + target.height / 2;
      const top = clampTop(centre - 28);
      const at = clamp(centre - top - ARROW / 2, 14, size.height - 22);
      return isRight
        ? { top, left: menuRight + GAP, arrow: { side: 'left', at } }
        : { top, left: menu.left - GAP - size.width, arrow: { side: 'right', at } };
    }
    const below = menu.top + menu.height + GAP;
    const fits = below + size.height <= lowest;
    return { top: fits ? below : Math.max(EDGE, menu.top - GAP - size.height), left };
  }

  const targetBottom = target.top + target.height;
  const below = targetBottom + RING + GAP;
  const above = target.top - RING - GAP - size.height;
  const at = clamp(middle - left, 18, size.width - 18) - ARROW / 2;
  const fitsAbove = above >= EDGE;
  // Out of sight, the target would take the bubble along.
  const placeAbove = { top: clampTop(above), left, arrow: { side: 'bottom', at } } as const;
  if (isBelowBubble && fitsAbove) return placeAbove;
  if (below + size.height <= lowest)
    return { top: clampTop(below), left, arrow: { side: 'top', at } };
  if (fitsAbove) return placeAbove;
  const isMoreAbove = target.top > lowest - targetBottom;
  return { top: isMoreAbove ? EDGE : Math.max(EDGE, lowest - size.height), left };
}

/** Around the target, as far as that is in the window: what stands out of it would scroll the page. */
export function ringBox(target: Box, viewport: Pick<Viewport, 'width' | 'height'>): Box {
  const top = clamp(target.top - RING, 0, viewport.height);
  const left = clamp(target.left - RING, 0, viewport.width);
  const bottom = clamp(target.top + target.height + RING, top, viewport.height);
  const right = clamp(target.left + target.width + RING, left, viewport.width);
  return { top, left, width: right - left, height: bottom - top };
}

function clamp(value: number, least: number, most: number): number {
  return Math.max(least, Math.min(value, most));
}
