import { type GeoProjection, geoConicConformal, geoMercator } from 'd3-geo';
import type { LineString } from 'geojson';
import type { MapPlan } from './plan';

/** Sharp at three times the size at which the viewer first shows a map. */
const LONG_SIDE = 3600;
/** In degrees: from here on, the earth's curve shows. */
const WIDE = 12;

/** Fills a picture with the land between the bounds. */
export function projectionOf({ bounds: [west, south, east, north] }: MapPlan) {
  const outline: LineString = {
    type: 'LineString',
    coordinates: [
      [west, south],
      [west, (south + north) / 2],
      [west, north],
      [(west + east) / 2, north],
      [east, north],
      [east, (south + north) / 2],
      [east, south],
      [(west + east) / 2, south],
    ],
  };
  const margin = (north - south) / 6;
  const projection: GeoProjection =
    east - west > WIDE
      ? geoConicConformal()
          .parallels([south + margin, north - margin])
          .rotate([-(west + east) / 2, 0])
      : geoMercator();
  // The coast has points enough: none need be added for the curve.
  projection.precision(0).fitWidth(1000, outline);
  const top = projection([(west + east) / 2, north])?.[1] ?? 0;
  const bottom = projection([(west + east) / 2, south])?.[1] ?? 0;
  const shape = 1000 / (bottom - top);
  const width = shape > 1 ? LONG_SIDE : Math.round(LONG_SIDE * shape);
  const height = shape > 1 ? Math.round(LONG_SIDE / shape) : LONG_SIDE;
  projection.fitWidth(width, outline);
  const [x, y] = projection.translate();
  const drop = projection([(west + east) / 2, north])?.[1] ?? 0;
  projection.translate([x, y - drop]).clipExtent([
    [-50, -50],
    [width + 50, height + 50],
  ]);
  return { projection, width, height };
}
