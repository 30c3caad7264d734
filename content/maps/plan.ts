import type { Position } from 'geojson';

/** What one map shows. Names of places are those of the sources, "Antioch 2"; the number is not printed. */
export interface MapPlan {
  /** West, south, east and north. */
  bounds: [west: number, south: number, east: number, north: number];
  areas?: Area[];
  roads?: Road[];
  journeys?: Journey[];
  /** The more important first: they get the better room for their names. */
  places?: Place[];
  names?: Name[];
  /** The corner of the key and the scale; the bottom left by default. */
  key?: Corner;
}

type Corner = 'top left' | 'top right' | 'bottom left' | 'bottom right';

/** A land, in one of the tints. It reaches as far as its places, or has the shape of a source. */
export interface Area {
  tint: Tint;
  /** Printed over the land. */
  name?: string;
  /** Where the name stands, if not in the middle. */
  at?: Position;
  size?: number;
  /** In the key, for what has no name on the map, or several parts. */
  inKey?: string;
  /** The tint of the area that it lies in, which shows through it. */
  over?: Tint;
  places?: Spot[];
  /** How far the land reaches beyond its places, in kilometres. */
  reach?: number;
  /** Only on this side of the Jordan and the Dead Sea. */
  side?: 'west' | 'east';
  /** A border drawn through places. */
  border?: Spot[];
  shape?: string;
  empire?: string;
  /** Only what lies within these points. */
  within?: Position[];
}

export type Tint =
  'red' | 'orange' | 'yellow' | 'green' | 'teal' | 'blue' | 'violet' | 'pink' | 'brown' | 'grey';

export interface Road {
  name?: string;
  /** A line of the sources, or the places that it joins. */
  shape?: string;
  routes?: string[];
  /** Of the routes, only the way from each of these places to the next. */
  stops?: Spot[];
  places?: Spot[];
  color?: Tint;
}

/** A journey runs along the lines of its routes from stop to stop, or without them straight on. */
export interface Journey {
  /** In the key; a journey without a name goes on with the one before it. */
  name?: string;
  color: Tint;
  routes?: string[];
  stops: Spot[];
  /** Nobody knows where it went: the line is dashed. */
  isUncertain?: boolean;
}

/** A place that the sources know, or a point. */
export type Spot = string | Position;

export type Place =
  | string
  | {
      place: string;
      /** In place of the name in the sources. */
      name?: string;
      kind?: PlaceKind;
      at?: Position;
    };

export interface Name {
  text: string;
  at: Spot;
  kind: 'sea' | 'river' | 'land' | 'people' | 'desert';
  /** In degrees, clockwise. */
  turn?: number;
  size?: number;
}

export type PlaceKind = 'town' | 'capital' | 'mountain' | 'battle';
