import { type PointerEvent, useRef, useState } from 'react';

/** In per cent of the surface's width and height. */
export type Point = [x: number, y: number];

export function pointIn(
  surface: Element,
  { clientX, clientY }: Pick<MouseEvent, 'clientX' | 'clientY'>,
): Point {
  const { left, top, width, height } = surface.getBoundingClientRect();
  return [(100 * (clientX - left)) / width, (100 * (clientY - top)) / height];
}

/**
 * Draws with the pointer on the element that gets the handlers. The points are only handed over at
 * the end: a pen's are all it touched, other tools have their first and last.
 */
export function useDrawing(isPen: boolean, onDrawn: (points: Point[]) => void) {
  const [points, setPoints] = useState<Point[]>([]);
  const latest = useRef(points);

  function show(next: Point[]): void {
    latest.current = next;
    setPoints(next);
  }

  function end(): void {
    if (latest.current.length === 0) return;
    onDrawn(latest.current);
    show([]);
  }

  const handlers = {
    onPointerDown(event: PointerEvent) {
      if (event.button !== 0) return;
      const start = pointIn(event.currentTarget, event);
      show([start, start]);
    },
    onPointerMove(event: PointerEvent) {
      const drawn = latest.current;
      if (drawn.length === 0) return;
      const point = pointIn(event.currentTarget, event);
      show([...(isPen ? drawn : drawn.slice(0, 1)), point]);
    },
    onPointerUp: end,
    onPointerLeave: end,
  };
  return { points, handlers };
}
