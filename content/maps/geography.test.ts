/*
 * Checks the choice of old rivers and lakes by counting those with a point inside a given box of
 * longitude and latitude.
 */
import type { Geometry, Position } from 'geojson';
import { expect, test } from 'vitest';
import type { Folder } from '../step';
import { readGeography } from './geography';

/**
 * Empty folders are enough, because rivers and lakes come from an installed package and the
 * folders' shapes are only read on request.
 */
const nothing = { list: () => ['geometry/'], text: () => '' } as unknown as Folder;
const { rivers, lakes } = readGeography({ places: nothing, routes: nothing, empires: nothing });

function pointsOf(shape: Geometry): Position[] {
  if (shape.type === 'LineString') return shape.coordinates;
  if (shape.type === 'MultiLineString' || shape.type === 'Polygon') return shape.coordinates.flat();
  throw new Error(`A water is a ${shape.type}.`);
}

/**
 * Only recorded points count, so a line crossing the box between two of them is missed.
 */
const watersIn = (west: number, south: number, east: number, north: number) =>
  [...rivers, ...lakes].filter((water) =>
    pointsOf(water).some(([x = 0, y = 0]) => x > west && x < east && y > south && y < north),
  ).length;

test('the maps have the waters of old, and none that men dug or dammed in our time', () => {
  expect(watersIn(31, 30, 31.4, 31.3), 'the Nile in its delta').toBeGreaterThan(0);
  expect(watersIn(32, 29.9, 32.7, 31.3), 'the isthmus of Suez').toBe(0);
  expect(watersIn(43, 33.75, 43.5, 34.3), 'between Euphrates and Tigris').toBe(0);
});
