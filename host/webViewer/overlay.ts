/*
 * Turns whatever arrives as an overlay message into whole-number rectangles with a positive size,
 * and tells whether two rectangles overlap, which is how a view is found to be covered.
 */
import type { OverlayMessage, ViewerRect } from '@contract/webViewer';

const MOST_RECTS = 64;

/** Takes whatever the page sent; `true` covers everything. */
export function normalizeOverlay(message: unknown): OverlayMessage {
  if (message === true) return { all: true, rects: [] };
  if (typeof message !== 'object' || message === null) return { all: false, rects: [] };
  const { all, rects } = message as { all?: unknown; rects?: unknown };
  // The cut comes before the empty rectangles are filtered out, so those use up some of the 64
  // places too.
  const taken = Array.isArray(rects) ? rects.slice(0, MOST_RECTS) : [];
  return {
    all: Boolean(all),
    rects: taken.map(roundRect).filter(({ width, height }) => width > 0 && height > 0),
  };
}

export function roundRect(rect: Partial<Record<keyof ViewerRect, unknown>> | null): ViewerRect {
  const whole = (value: unknown) =>
    Number.isFinite(Number(value)) ? Math.round(Number(value)) : 0;
  const { x, y, width, height } = rect ?? {};
  return { x: whole(x), y: whole(y), width: whole(width), height: whole(height) };
}

/** Whether they share more than an edge. */
export function intersects(a: ViewerRect, b: ViewerRect): boolean {
  if (Math.min(a.width, a.height, b.width, b.height) <= 0) return false;
  // From 0 with size 10 and from 10 with size 5 do not meet, as 10 < 10 is false.
  const meets = (from: number, size: number, otherFrom: number, otherSize: number) =>
    from < otherFrom + otherSize && otherFrom < from + size;
  return meets(a.x, a.width, b.x, b.width) && meets(a.y, a.height, b.y, b.height);
}
