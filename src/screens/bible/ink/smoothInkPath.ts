/*
 * Builds the data of an SVG path from points, rounded to one decimal.
 */
import type { Point } from '../marks/geometry';

/** Curves through the middles between the points. One point is a dot. */
export function smoothInkPath(points: readonly Point[]): string {
  const [first, ...rest] = points;
  if (!first) return '';
  if (rest.length === 0) return `M${at(first)} l0.01,0`;
  // Each inner point bends a curve that ends halfway to the next one: 0,0 10,0 10,10 gives
  // M0.0,0.0 Q10.0,0.0 10.0,5.0 L10.0,10.0.
  const curves = rest.slice(0, -1).map((point, index) => {
    const next = rest[index + 1] ?? point;
    return ` Q${at(point)} ${at({ x: (point.x + next.x) / 2, y: (point.y + next.y) / 2 })}`;
  });
  return `M${at(first)}${curves.join('')} L${at(rest.at(-1) ?? first)}`;
}

function at({ x, y }: Point): string {
  return `${x.toFixed(1)},${y.toFixed(1)}`;
}
