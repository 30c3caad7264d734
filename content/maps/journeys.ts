import { geoDistance } from 'd3-geo';
import type { LineString, Position } from 'geojson';

const EARTH_KM = 6371;
/** Lines that come as near to each other, or to a town, as this are joined. */
const JOINED_KM = 30;
/** A gap is crossed only where no line leads round it. */
const GAP_COST = 4;
/** The lines of a map for walls run a little beside some towns. */
const STOP_KM = 30;

interface Stop {
  name: string;
  at: Position;
}

export function kilometres(from: Position, to: Position): number {
  return geoDistance(from as [number, number], to as [number, number]) * EARTH_KM;
}

/**
 * The way from each stop to the next along the lines of a route, which the source has in pieces and
 * in no order. No way, or none that is worth the name, is an error.
 */
export function legsOf(lines: LineString[], stops: Stop[]): Position[][] {
  const points = lines.flatMap((line) => line.coordinates);
  const follows = new Set(lines.map((line) => points.indexOf(line.coordinates[0] as Position)));
  const linked = points.map((point, index) =>
    points.flatMap((other, to): [number, number][] => {
      const km = kilometres(point, other);
      const isNext =
        (to === index + 1 && !follows.has(to)) || (to === index - 1 && !follows.has(index));
      if (isNext) return [[to, km]];
      return to !== index && km < JOINED_KM ? [[to, km * GAP_COST + 1]] : [];
    }),
  );
  return stops.slice(1).map((stop, index) => {
    const from = stops[index] as Stop;
    const way = shortest(linked, nearest(points, from), nearest(points, stop));
    if (!way) throw new Error(`No line leads from ${from.name} to ${stop.name}.`);
    return [from.at, ...way.map((point) => points[point] as Position), stop.at];
  });
}

function nearest(points: Position[], { name, at }: Stop): number {
  const distances = points.map((point) => kilometres(point, at));
  const least = Math.min(...distances);
  if (least > STOP_KM) throw new Error(`The way passes ${name} by, ${Math.round(least)} km off.`);
  return distances.indexOf(least);
}

function shortest(linked: [number, number][][], from: number, to: number): number[] | undefined {
  const best = new Map([[from, 0]]);
  const before = new Map<number, number>();
  const open = new Set([from]);
  while (open.size > 0) {
    const at = [...open].reduce((a, b) => ((best.get(a) ?? 0) <= (best.get(b) ?? 0) ? a : b));
    if (at === to) break;
    open.delete(at);
    for (const [next, km] of linked[at] ?? []) {
      const length = (best.get(at) ?? 0) + km;
      if (length >= (best.get(next) ?? Number.POSITIVE_INFINITY)) continue;
      best.set(next, length);
      before.set(next, at);
      open.add(next);
    }
  }
  if (!best.has(to)) return undefined;
  const way = [to];
  while (way[0] !== from) way.unshift(before.get(way[0] as number) as number);
  return way;
}
