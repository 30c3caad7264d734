import { contours } from 'd3-contour';
import type { Position } from 'geojson';

/** Towns that share a land, as points of the picture. */
export interface Group {
  towns: Position[];
  /** How far the land reaches from its towns. */
  reach: number;
  includes?(point: Position): boolean;
}

const CELL = 24;

/**
 * Lands whose borders nobody recorded: each point belongs to the group whose towns lie nearest, and
 * many towns count for more than one. The borders come out smooth, between the towns of neighbours.
 */
export function areasAround(groups: Group[], width: number, height: number): Position[][][][] {
  const columns = Math.ceil(width / CELL) + 1;
  const rows = Math.ceil(height / CELL) + 1;
  const points = Array.from({ length: columns * rows }, (_, index): Position => {
    return [(index % columns) * CELL, Math.floor(index / columns) * CELL];
  });
  const pulls = groups.map((group) => points.map((point) => pull(group, point)));

  return groups.map((group, own) => {
    const values = points.map((point, index) => {
      const strongest = Math.max(
        ...pulls.map((all, other) => (other === own ? 0 : (all[index] ?? 0))),
      );
      const lead = Math.log((pulls[own]?.[index] ?? 0) / strongest);
      return Math.max(-1, Math.min(1, lead, hold(group, point)));
    });
    const outline = contours().size([columns, rows]).contour(values, 0);
    return outline.coordinates.map((rings) =>
      rings.map((ring) => ring.map(([x = 0, y = 0]) => [(x - 0.5) * CELL, (y - 0.5) * CELL])),
    );
  });
}

function pull({ towns, includes }: Group, point: Position): number {
  if (includes && !includes(point)) return 1e-30;
  return towns.reduce((sum, town) => sum + 1 / (distance(town, point) + CELL) ** 4, 1e-30);
}

/** Above 0 within the reach of a town; between two of them the land reaches further. */
function hold({ towns, reach }: Group, point: Position): number {
  return (
    1 +
    Math.log(
      towns.reduce((sum, town) => sum + Math.exp(-((distance(town, point) / reach) ** 2)), 1e-9),
    )
  );
}

function distance([x1 = 0, y1 = 0]: Position, [x2 = 0, y2 = 0]: Position): number {
  return Math.hypot(x1 - x2, y1 - y2);
}
