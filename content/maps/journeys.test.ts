/*
 * Checks how legsOf joins loose pieces of line into journeys, and when it refuses. The helpers
 * build lines and stops from bare degrees, mostly on the equator, where one degree is about 111
 * km. One test follows a route across a gap and partly back; the other expects the two errors, for
 * a stop off the lines and for lines without a link.
 */
import type { LineString } from 'geojson';
import { expect, test } from 'vitest';
import { legsOf } from './journeys';

const line = (...coordinates: [number, number][]): LineString => ({
  type: 'LineString',
  coordinates,
});
const stop = (name: string, longitude: number, latitude = 0) => ({
  name,
  at: [longitude, latitude],
});

test('a journey follows the pieces of its lines from stop to stop, there and back', () => {
  // Drawn from the far end, and in two pieces that do not quite meet.
  const lines = [line([2, 0], [1.5, 0.4], [1.1, 0]), line([0, 0], [0.5, -0.4], [1, 0])];
  const legs = legsOf(lines, [stop('a', 0), stop('b', 2), stop('c', 0.5, -0.4)]);
  // Each leg begins and ends with the position of the stop itself, so both are cut off to leave
  // the points of the lines.
  const passed = legs.map((leg) => leg.slice(1, -1).map(([x]) => x));
  expect(passed).toEqual([
    [0, 0.5, 1, 1.1, 1.5, 2],
    [2, 1.5, 1.1, 1, 0.5],
  ]);
});

test('a stop far from the lines, and one that they do not lead to, are errors', () => {
  const lines = [line([0, 0], [1, 0]), line([5, 0], [6, 0])];
  expect(() => legsOf(lines, [stop('a', 0), stop('b', 1, 1)])).toThrow('passes b by, 111 km off');
  // Both stops lie on a line, but four degrees of gap are far too wide to cross.
  expect(() => legsOf(lines, [stop('a', 0), stop('b', 6)])).toThrow('No line leads from a to b.');
});
