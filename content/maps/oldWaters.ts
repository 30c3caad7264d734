import { geoBounds } from 'd3-geo';
import type { Geometry } from 'geojson';

type Box = [west: number, south: number, east: number, north: number];

/** All the water that lies wholly in one of these was dug or dammed in the last two centuries. */
const MADE_SINCE: Record<string, Box> = {
  'the canals of Suez and Ismailia': [31.2, 29.9, 32.7, 31.3],
  'Lake Tharthar': [43, 33.6, 43.6, 34.4],
  'Lake Razazah': [43.4, 32.5, 43.9, 33.1],
  'the reservoir of Kremenchuk': [31.8, 48.9, 33.2, 49.6],
  'the reservoir of Toktogul': [72.6, 41.6, 73.4, 42],
};

/** The sources draw the waters of our time, and do not name them. */
export function isOld(water: Geometry): boolean {
  const [[west, south], [east, north]] = geoBounds(water);
  return !Object.values(MADE_SINCE).some(
    (made) => west > made[0] && south > made[1] && east < made[2] && north < made[3],
  );
}
