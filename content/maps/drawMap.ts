/*
 * Paints one map from its plan onto a canvas, turning longitude and latitude into pixels and
 * drawing in layers from the ground up to the names. Text and lines are sized in one common unit,
 * so that they look alike on maps of different size. While the layers are drawn, two things build
 * up beside the picture: the rows of the key, and the space that names should avoid or may no
 * longer use. Names come late because they depend on both. Those that find no room are not drawn
 * but listed, and the caller decides what that means.
 */
import { createCanvas, type SKRSContext2D } from '@napi-rs/canvas';
import { type GeoProjection, geoPath } from 'd3-geo';
import type { Geometry, Polygon, Position } from 'geojson';
import { areasAround } from './areas';
import type { Geography } from './geography';
import { kilometres, legsOf } from './journeys';
import { boxAround, Labels } from './labels';
import type { Area, Journey, MapPlan, Name, Place, PlaceKind, Road, Spot } from './plan';
import { projectionOf } from './projection';
import { AREA_ALPHA, BOLD, COLORS, NAMES, SANS, TINTS } from './style';

type Point = [x: number, y: number];

/** What lies east of this line lies beyond the Jordan. */
const RIFT: Position[] = [
  [35.66, 34],
  [35.61, 33.05],
  [35.59, 32.8],
  [35.56, 32.5],
  [35.58, 32.36],
  [35.54, 32],
  [35.55, 31.77],
  [35.47, 31.4],
  [35.4, 31.3],
  [35.4, 31],
  [35.25, 30.5],
  [35, 29.5],
];

const SALT_SEA = 'Salt Sea';
/**
 * These two are ids, not names; the geography finds a shape by either.
 */
const GALILEE = 'gdea47d';
const HULEH = 'gb1a444';
const JORDAN = 'Jordan River';

/** The sources number places that share a name. */
const printedName = (name: string) => name.replace(/ \d$/, '');

export function drawMap(plan: MapPlan, geography: Geography) {
  const { projection, width, height } = projectionOf(plan);
  const canvas = createCanvas(width, height);
  const context = canvas.getContext('2d');
  const map = new MapDrawing(plan, geography, context, projection, width, height);
  map.draw();
  return { canvas, unplaced: map.unplaced };
}

/**
 * Good for one drawing: draw() adds to the key, the labels and the unplaced names and never clears
 * them, so each map needs a new instance.
 */
class MapDrawing {
  /** The names for which there was no room. */
  readonly unplaced: string[] = [];
  readonly #plan: MapPlan;
  readonly #geography: Geography;
  readonly #land: Polygon[];
  readonly #context: SKRSContext2D;
  readonly #projection: GeoProjection;
  readonly #width: number;
  readonly #height: number;
  /** A pixel of the screen, where the viewer fits the map into some 1260 by 860 of them. */
  readonly #unit: number;
  readonly #labels: Labels;
  /**
   * Filled by areas, roads, journeys and battles in turn, which is also the order of the printed
   * rows.
   */
  readonly #key: KeyRow[] = [];

  constructor(
    plan: MapPlan,
    geography: Geography,
    context: SKRSContext2D,
    projection: GeoProjection,
    width: number,
    height: number,
  ) {
    this.#plan = plan;
    this.#geography = geography;
    const [west, south, east, north] = plan.bounds;
    // The corners of a curved map reach beyond its bounds.
    const isNear = ([x = 0, y = 0]: Position) =>
      x > west - 9 && x < east + 9 && y > south - 6 && y < north + 6;
    // A landmass is kept whole as soon as one point of its outer ring is near, so that its coast
    // is not cut open.
    this.#land = geography.land.filter(({ coordinates }) => coordinates[0]?.some(isNear));
    this.#context = context;
    this.#projection = projection;
    this.#width = width;
    this.#height = height;
    // The tighter side decides: at 2520 by 1290 the ratios are 2 and 1.5, so a unit is 2 pixels.
    this.#unit = Math.max(width / 1260, height / 860);
    const edge = this.#unit * 6;
    this.#labels = new Labels({
      left: edge,
      top: edge,
      right: width - edge,
      bottom: height - edge,
    });
  }

  /**
   * The order matters twice. Later layers cover earlier ones, so lakes hide the tint of the areas
   * beneath them and roads cross over rivers. And whoever asks for room first gets it: free names
   * and area names are settled before the names of towns, which can only use what is left.
   */
  draw(): void {
    const { areas = [], roads = [], journeys = [], names = [], places = [] } = this.#plan;
    this.#context.lineJoin = 'round';
    this.#context.lineCap = 'round';
    this.#drawGround();
    this.#drawAreas(areas);
    this.#drawWaters();
    for (const road of roads) this.#drawRoad(road);
    const ways = journeys.map((journey) => this.#drawJourney(journey));
    // Above all lines: a way back may cover the way out.
    for (const [index, { color }] of journeys.entries())
      for (const way of ways[index] ?? []) this.#drawArrow(way, TINTS[color]);
    if (places.some((place) => this.#placeOf(place).kind === 'battle'))
      this.#key.push({ text: 'Battle', color: MARKS.battle, shape: 'dot' });
    // Has to follow everything that adds a row, and to precede the names, which must keep clear of
    // its box.
    this.#drawKey();
    // All marks go down before the first name, so that no name settles where a later town will
    // stand.
    for (const place of places) this.#drawMark(place);
    for (const name of names) this.#drawName(name);
    this.#drawAreaNames(areas);
    for (const place of places) this.#drawPlaceName(place);
    this.#context.strokeStyle = COLORS.frame;
    this.#context.lineWidth = this.#unit * 3;
    this.#context.strokeRect(0, 0, this.#width, this.#height);
  }

  #drawGround(): void {
    const context = this.#context;
    context.fillStyle = COLORS.sea;
    context.fillRect(0, 0, this.#width, this.#height);
    this.#traceLand();
    context.fillStyle = COLORS.land;
    context.fill();
    context.strokeStyle = COLORS.coast;
    context.lineWidth = this.#unit * 0.8;
    context.stroke();
  }

  /**
   * Only builds the path: the ground fills and strokes it, the areas clip to it.
   */
  #traceLand(): void {
    this.#context.beginPath();
    const trace = geoPath(this.#projection, this.#context as unknown as CanvasRenderingContext2D);
    for (const land of this.#land) trace(land);
  }

  #drawAreas(areas: Area[]): void {
    // Areas given by their towns are outlined together in one call, in pixels, with 30 km as the
    // usual reach. A point counts for an area only if it lies on the wanted side of the Jordan and
    // inside the border, where the plan sets these.
    const grown = areas.filter((area) => area.places);
    const outlines = areasAround(
      grown.map(({ places = [], reach = 30, side, within }) => {
        const border = within?.map((at) => this.#pointOf(at));
        return {
          towns: places.map((place) => this.#pointOf(place)),
          reach: reach * this.#pixelsPerKilometre(),
          includes: (point) =>
            (!side || this.#isEast(point) === (side === 'east')) &&
            (!border || isInside(border, point as Point)),
        };
      }),
      this.#width,
      this.#height,
    );
    const context = this.#context;
    // The clip ends every tint at the coast. The last restore lifts it again, or the waters would
    // be clipped too.
    context.save();
    this.#traceLand();
    context.clip();
    for (const area of areas) {
      // An area without towns is not in the list, so the index is -1, the outline is undefined,
      // and its shapes are used instead.
      const outline = outlines[grown.indexOf(area)];
      const parts = outline ?? this.#shapesOf(area).flatMap((shape) => this.#polygons(shape));
      context.save();
      // Grown areas have already kept to this border point by point; recorded shapes have to be
      // cut by it.
      if (area.within && !outline) this.#clipTo(area.within);
      context.beginPath();
      // All rings share one path, so that the even-odd fill leaves the holes empty.
      for (const ring of parts.flat()) this.#traceLine(ring as Point[], true);
      context.globalAlpha = AREA_ALPHA;
      context.fillStyle = TINTS[area.tint];
      context.fill('evenodd');
      context.globalAlpha = 0.9;
      context.strokeStyle = TINTS[area.tint];
      context.lineWidth = this.#unit * 1.2;
      // A border that nobody recorded is dashed.
      context.setLineDash(isApproximate(area) ? [this.#unit * 5, this.#unit * 4] : []);
      context.stroke();
      context.restore();
      const { inKey, tint, over } = area;
      if (inKey)
        this.#key.push({
          text: inKey,
          color: TINTS[tint],
          under: over && TINTS[over],
          shape: 'box',
        });
    }
    context.restore();
  }

  #drawAreaNames(areas: Area[]): void {
    for (const { name, at, places = [], border = [], size } of areas) {
      // With neither places nor border the mean would be 0 / 0, so such an area needs its own
      // position to carry a name.
      const middle = at ?? middleOf([...places, ...border].map((place) => this.#positionOf(place)));
      if (name) this.#drawName({ text: name, at: middle, kind: 'people', size });
    }
  }

  #clipTo(border: Position[]): void {
    // A clip can only be narrowed, not undone, so the caller must save before and restore after.
    this.#context.beginPath();
    this.#traceLine(
      border.map((at) => this.#pointOf(at)),
      true,
    );
    this.#context.clip();
  }

  #shapesOf({ shape, empire, border }: Area): Geometry[] {
    // A border in the plan wins over an empire, and an empire over a shape. The ring need not
    // repeat its first point, as it is closed when traced.
    if (border)
      return [{ type: 'Polygon', coordinates: [border.map((at) => this.#positionOf(at))] }];
    if (empire) return this.#geography.empire(empire);
    return shape ? [this.#geography.shape(shape)] : [];
  }

  #drawWaters(): void {
    const context = this.#context;
    const { lakes, rivers, shape } = this.#geography;
    const [west, , east] = this.#plan.bounds;
    // A map less than 4 degrees wide shows the chosen streams in a thicker line and leaves out the
    // lakes of the world data; a wider one shows the world's rivers and lakes, with the Jordan and
    // the lakes of its valley added.
    const isNear = east - west < 4;
    // The function is passed on without its object, which works because readGeography writes it
    // without using "this".
    const rift = [SALT_SEA, GALILEE, HULEH].map(shape);
    context.strokeStyle = COLORS.river;
    context.lineWidth = this.#unit * (isNear ? 1.8 : 1.2);
    for (const river of isNear ? NEAR_RIVERS.map(shape) : [...rivers, shape(JORDAN)]) {
      context.beginPath();
      for (const line of this.#lines(river)) this.#traceLine(line);
      context.stroke();
    }
    context.fillStyle = COLORS.sea;
    context.strokeStyle = COLORS.coast;
    context.lineWidth = this.#unit * 0.8;
    for (const lake of [...(isNear ? [] : lakes), ...rift]) {
      context.beginPath();
      for (const ring of this.#polygons(lake).flat()) {
        this.#traceLine(ring, true);
        if (isNear) this.#avoidInside(ring);
      }
      context.fill('evenodd');
      context.stroke();
    }
  }

  /** The names of towns stand beside a lake, not on it. */
  #avoidInside(ring: Point[]): void {
    // The lake is covered by a grid of small boxes, which follows its shape better than one large
    // box. The loops stop at the edges of the canvas, so parts of a lake off the map cost nothing.
    const size = this.#unit * 6;
    const [xs, ys] = [ring.map(([x]) => x), ring.map(([, y]) => y)];
    for (
      let x = Math.max(0, Math.min(...xs));
      x < Math.min(this.#width, Math.max(...xs));
      x += size
    )
      for (
        let y = Math.max(0, Math.min(...ys));
        y < Math.min(this.#height, Math.max(...ys));
        y += size
      )
        if (isInside(ring, [x, y])) this.#labels.avoid(boxAround(x, y, size, size));
  }

  #drawRoad({ name, shape, routes = [], stops, places, color }: Road): void {
    const geography = this.#geography;
    // Also passed without its object, so a route function that used "this" would break here.
    const traced = [...(shape ? [geography.shape(shape)] : []), ...routes.flatMap(geography.route)];
    // With stops, only the stretches of the routes between them are drawn and a shape is passed
    // over; without stops, shape and routes appear at full length.
    const lines = (
      stops ? this.#legsOf(routes, stops) : traced.flatMap((line) => this.#lines(line))
    ).map(smoothed);
    // A line through places is drawn straight from one to the next, without smoothing, beside
    // whatever else the road has.
    const direct = places?.map((at) => this.#pointOf(at));
    const drawn = color ? TINTS[color] : COLORS.road;
    this.#strokeWay(direct ? [...lines, direct] : lines, drawn, 2);
    if (name) this.#key.push({ text: name, color: drawn, shape: 'line' });
  }

  /**
   * Follows the recorded routes if there are any, and otherwise goes straight from stop to stop.
   * The ways are returned because the arrows wait until all journeys are drawn.
   */
  #drawJourney({ name, color, routes, stops, isUncertain }: Journey): Point[][] {
    const ways = (routes ? this.#legsOf(routes, stops) : this.#directLegs(stops)).map(smoothed);
    this.#strokeWay(ways, TINTS[color], 2.6, isUncertain);
    if (name)
      this.#key.push({ text: name, color: TINTS[color], shape: isUncertain ? 'dashes' : 'line' });
    return ways;
  }

  #legsOf(routes: string[], stops: Spot[]): Point[][] {
    // Legs are found by longitude and latitude and turned into pixels afterwards. A stop without a
    // name goes by its numbers, such as "35.2,31.7".
    const legs = legsOf(
      routes.flatMap((route) => this.#geography.route(route)),
      stops.map((stop) => ({ name: String(stop), at: this.#positionOf(stop) })),
    );
    return legs.map((leg) => leg.map((at) => this.#pointOf(at)));
  }

  /** From place to place; points between them are bends of the way. */
  #directLegs(stops: Spot[]): Point[][] {
    const legs: Point[][] = [];
    let leg: Point[] = [];
    for (const stop of stops) {
      const point = this.#pointOf(stop);
      leg.push(point);
      // A bare position ends a leg only if it is the last stop. A town, a bend and a second town
      // thus make one leg of three points, with one arrow.
      if (typeof stop !== 'string' && stop !== stops.at(-1)) continue;
      // At the first stop the leg has a single point, which is no way yet. The next leg starts
      // where this one ended.
      if (leg.length > 1) legs.push(leg);
      leg = [point];
    }
    return legs;
  }

  /**
   * The halo is 2 units wider than the line, 1 on each side. All lines share one path, so the halo
   * of one cannot cover the colour of another.
   */
  #strokeWay(lines: Point[][], color: string, width: number, isDashed = false): void {
    const context = this.#context;
    context.beginPath();
    for (const line of lines) this.#traceLine(line);
    context.strokeStyle = COLORS.halo;
    context.lineWidth = this.#unit * (width + 2);
    context.stroke();
    context.strokeStyle = color;
    context.lineWidth = this.#unit * width;
    if (isDashed) context.setLineDash([this.#unit * 3, this.#unit * 6]);
    context.stroke();
    // Nothing is saved here, so the dashes would carry over to the next line.
    context.setLineDash([]);
    const size = this.#unit * 6;
    for (const [x, y] of lines.flatMap((line) => pointsAlong(line, size)))
      this.#labels.avoid(boxAround(x, y, size, size));
  }

  /** Past the middle of a leg that is long enough, so that the way back has its own beside it. */
  #drawArrow(way: Point[], color: string): void {
    // The first point is measured against itself and gets 0, so the sum up to an index is the way
    // walked to that point.
    const lengths = way.map((at, index) => distance(way[index - 1] ?? at, at));
    const upTo = (end: number) =>
      lengths.slice(0, end + 1).reduce((sum, length) => sum + length, 0);
    const total = upTo(way.length);
    if (total < this.#unit * 40) return;
    // On ten points 10 apart the way is 90 long, and the first point at 60 or more has index 6.
    // The direction is taken from index 4, since two steps are steadier than one on a smoothed
    // bend.
    const here = way.findIndex((_, index) => upTo(index) >= (total * 2) / 3);
    const [from, to] = [way[Math.max(0, here - 2)] as Point, way[here] as Point];
    const angle = Math.atan2(to[1] - from[1], to[0] - from[0]);
    const context = this.#context;
    context.save();
    context.translate(...to);
    context.rotate(angle);
    context.beginPath();
    const size = this.#unit * 6;
    context.moveTo(size, 0);
    context.lineTo(-size, -size * 0.8);
    context.lineTo(-size * 0.5, 0);
    context.lineTo(-size, size * 0.8);
    context.closePath();
    context.fillStyle = color;
    context.strokeStyle = COLORS.halo;
    context.lineWidth = this.#unit;
    // Stroked before it is filled, so that only the outer half of the halo remains.
    context.stroke();
    context.fill();
    context.restore();
  }

  /** The key of the tints and lines, and the scale under it. */
  #drawKey(): void {
    const context = this.#context;
    const unit = this.#unit;
    const row = unit * 17;
    // Set before anything is measured, since the widths depend on the font.
    context.font = `${unit * 11}px "${SANS}"`;
    const texts = this.#key.map(({ text }) => context.measureText(text).width);
    const hasNote = this.#plan.areas?.some(isApproximate);
    const note = 'Dashed borders are approximate.';
    const scale = scaleOf(this.#pixelsPerKilometre(), unit * 130);
    const scaleWidth = context.measureText(scale.text).width;
    const noteWidth = hasNote ? context.measureText(note).width : 0;
    const width =
      Math.max(...texts.map((text) => text + unit * 26), scale.length, scaleWidth, noteWidth) +
      unit * 24;
    // Three entries and the note make four rows of 17 units, with 50 more for the scale and
    // margins: 118 units.
    const height = row * (this.#key.length + (hasNote ? 1 : 0)) + unit * 50;
    const corner = this.#plan.key ?? 'bottom left';
    const left = corner.endsWith('left') ? unit * 10 : this.#width - width - unit * 10;
    const top = corner.startsWith('top') ? unit * 10 : this.#height - height - unit * 10;
    this.#labels.take({ left, top, right: left + width, bottom: top + height });

    context.fillStyle = COLORS.halo;
    context.strokeStyle = COLORS.frame;
    context.lineWidth = unit;
    context.beginPath();
    context.roundRect(left, top, width, height, unit * 4);
    context.fill();
    context.stroke();
    context.textBaseline = 'middle';
    context.textAlign = 'left';
    const x = left + unit * 12;
    let y = top + unit * 18;
    for (const { text, color, under, shape } of this.#key) {
      context.globalAlpha = shape === 'box' ? 0.5 : 1;
      const [wide, high] = KEY_SIZES[shape];
      context.beginPath();
      // Three dashes of 4 around 2, 9 and 16 reach from 0 to 18, just as far as the one line of 18
      // around 9.
      for (const middle of shape === 'dashes' ? [2, 9, 16] : [9])
        context.roundRect(
          x + unit * (middle - wide / 2),
          y - (unit * high) / 2,
          unit * wide,
          unit * high,
          shape === 'dot' ? unit * 4 : 0,
        );
      for (const fill of under ? [under, color] : [color]) {
        context.fillStyle = fill;
        context.fill();
      }
      context.globalAlpha = 1;
      context.fillStyle = COLORS.text;
      context.fillText(text, x + unit * 26, y);
      y += row;
    }
    context.fillStyle = COLORS.landText;
    if (hasNote) {
      context.fillText(note, x, y);
      y += row;
    }
    context.fillStyle = COLORS.text;
    context.fillRect(x, y + unit * 15, scale.length, unit * 1.5);
    for (const end of [x, x + scale.length - unit * 1.5])
      context.fillRect(end, y + unit * 10.5, unit * 1.5, unit * 6);
    context.fillText(scale.text, x, y + unit * 2);
  }

  /**
   * A turned name stands exactly where the plan puts it and is never refused; a level one may be
   * moved to a free spot nearby. Both take their space, so later names keep away.
   */
  #drawName({ text, at, kind, turn = 0, size }: Name): void {
    const style = NAMES[kind];
    const context = this.#context;
    const pixels = (size ?? style.size) * this.#unit;
    const printed = kind === 'land' || kind === 'people' ? text.toUpperCase() : text;
    const lines = printed.split('\n');
    context.save();
    context.font = style.font(pixels);
    // Has to precede the measuring, which counts the spacing in.
    context.letterSpacing = `${(style.spacing ?? 0) * this.#unit}px`;
    context.textAlign = 'center';
    context.textBaseline = 'middle';
    const width = Math.max(...lines.map((line) => context.measureText(line).width));
    const height = pixels * 1.15 * lines.length;
    const wanted = this.#pointOf(at);
    const found = turn ? wanted : this.#labels.near(...wanted, width, height);
    if (!found) {
      // Leaving early must still undo the save, or the font and spacing would leak into what
      // follows.
      context.restore();
      this.unplaced.push(text);
      return;
    }
    const [x, y] = found;
    context.translate(x, y);
    context.rotate((turn * Math.PI) / 180);
    lines.forEach((line, index) => {
      // Centres the lines as a block: two lines lie 0.575 of the text size above and below the
      // middle.
      const down = (index - (lines.length - 1) / 2) * pixels * 1.15;
      this.#write(line, 0, down, style.color, kind === 'sea' || kind === 'river' ? undefined : 2.5);
    });
    context.restore();
    // The space is taken in pieces along the text, so that a slanted name does not block its whole
    // surrounding rectangle. A level name 200 wide and 40 high takes five pieces, centred at -80,
    // -40, 0, 40 and 80.
    const steps = Math.max(1, Math.round(width / height));
    for (let step = 0; step < steps; step++) {
      const along = ((step + 0.5) / steps - 0.5) * width;
      const angle = (turn * Math.PI) / 180;
      const size = Math.abs(turn) > 20 ? height * 1.1 : height;
      const middle = [x + along * Math.cos(angle), y + along * Math.sin(angle)] as const;
      this.#labels.take(boxAround(...middle, width / steps, size));
    }
  }

  #drawMark(place: Place): void {
    const { at, kind } = this.#placeOf(place);
    const context = this.#context;
    const size = this.#unit * (kind === 'capital' ? 4.4 : 3);
    const [x, y] = at;
    context.beginPath();
    if (kind === 'mountain') {
      context.moveTo(x, y - size * 1.4);
      context.lineTo(x + size * 1.5, y + size);
      context.lineTo(x - size * 1.5, y + size);
      context.closePath();
    } else if (kind === 'capital')
      context.rect(x - size * 0.9, y - size * 0.9, size * 1.8, size * 1.8);
    else context.arc(x, y, size, 0, Math.PI * 2);
    context.fillStyle = MARKS[kind];
    context.strokeStyle = COLORS.halo;
    context.lineWidth = this.#unit * 1.2;
    context.fill();
    context.stroke();
    this.#labels.takeTown(x, y, size * 2);
  }

  #drawPlaceName(place: Place): void {
    const { at, name, kind } = this.#placeOf(place);
    const context = this.#context;
    const size = this.#unit * (kind === 'capital' ? 13 : 11);
    context.font = `${size}px "${kind === 'capital' ? BOLD : SANS}"`;
    const width = context.measureText(name).width;
    // Places are served in the order of the plan, so an earlier one has more room to choose from.
    const box = this.#labels.beside(...at, this.#unit * 5, width, size * 1.05);
    if (!box) {
      this.unplaced.push(name);
      return;
    }
    this.#labels.take(box);
    context.textAlign = 'center';
    context.textBaseline = 'middle';
    this.#write(name, (box.left + box.right) / 2, (box.top + box.bottom) / 2, COLORS.text, 3);
  }

  /**
   * A plain string is both the key to the position and the name, so "Antioch 2" is found by its
   * number and printed as "Antioch". A position or name in the plan replaces either, and a name
   * given there is printed unchanged.
   */
  #placeOf(place: Place) {
    const {
      place: known,
      name,
      kind = 'town',
      at,
    } = typeof place === 'string' ? ({ place } as Exclude<Place, string>) : place;
    return { at: this.#pointOf(at ?? known), name: name ?? printedName(known), kind };
  }

  /**
   * Font and alignment are the caller's. With a halo the opacity ends at 1, whatever it was
   * before.
   */
  #write(text: string, x: number, y: number, color: string, halo?: number): void {
    const context = this.#context;
    if (halo) {
      context.strokeStyle = COLORS.halo;
      context.lineWidth = this.#unit * halo;
      context.globalAlpha = 0.85;
      context.strokeText(text, x, y);
      context.globalAlpha = 1;
    }
    context.fillStyle = color;
    context.fillText(text, x, y);
  }

  #pointOf(at: Spot): Point {
    const position = this.#positionOf(at) as [number, number];
    // The projection may have no pixel for a position; NaN then keeps the result a pair of
    // numbers.
    return (this.#projection(position) ?? [Number.NaN, Number.NaN]) as Point;
  }

  /**
   * A name the sources lack throws here instead of drawing a place wrongly.
   */
  #positionOf(at: Spot): Position {
    return typeof at === 'string' ? this.#geography.place(at) : at;
  }

  #isEast([x = 0, y = 0]: Position): boolean {
    const [longitude = 0, latitude = 0] = this.#projection.invert?.([x, y]) ?? [];
    // Relies on the line running from north to south. At latitude 32.65 the first point not
    // further north is 32.5, the one before it 32.8, and halfway between them the line lies at
    // 35.575. North of the line its first point counts for both.
    const below = RIFT.findIndex(([, north = 0]) => north <= latitude);
    const [lower, upper] = [RIFT.at(below) as Position, RIFT[Math.max(0, below - 1)] as Position];
    const [[x1 = 0, y1 = 0], [x2 = 0, y2 = 0]] = [lower, upper];
    const share = y1 === y2 ? 0 : (latitude - y1) / (y2 - y1);
    return longitude > x1 + share * (x2 - x1);
  }

  /**
   * Measured over 100 pixels to the right of the middle, so the scale holds best there; if they
   * span 50 km, the result is 2.
   */
  #pixelsPerKilometre(): number {
    const middle = [this.#width / 2, this.#height / 2] as Point;
    const beside = [middle[0] + 100, middle[1]] as Point;
    const [from = [0, 0], to = [0, 0]] = [middle, beside].map((at) =>
      this.#projection.invert?.(at),
    );
    return 100 / kilometres(from as Position, to as Position);
  }

  /**
   * Other kinds of geometry give an empty list and so draw nothing, without an error.
   */
  #lines(geometry: Geometry): Point[][] {
    const lines =
      geometry.type === 'LineString'
        ? [geometry.coordinates]
        : geometry.type === 'MultiLineString'
          ? geometry.coordinates
          : [];
    return lines.map((line) => line.map((at) => this.#pointOf(at)));
  }

  #polygons(geometry: Geometry): Point[][][] {
    const polygons =
      geometry.type === 'Polygon'
        ? [geometry.coordinates]
        : geometry.type === 'MultiPolygon'
          ? geometry.coordinates
          : [];
    return polygons.map((rings) => rings.map((ring) => ring.map((at) => this.#pointOf(at))));
  }

  /**
   * Adds to the current path without beginning or painting it, so that callers can join many lines
   * into one.
   */
  #traceLine(points: Point[], isClosed = false): void {
    for (const [index, [x, y]] of points.entries()) {
      if (index === 0) this.#context.moveTo(x, y);
      else this.#context.lineTo(x, y);
    }
    if (isClosed) this.#context.closePath();
  }
}

/**
 * Width and height of each sign, in units.
 */
const KEY_SIZES = { line: [18, 2.6], dashes: [4, 2.6], box: [18, 10], dot: [7, 7] } as const;

interface KeyRow {
  text: string;
  color: string;
  /** Shines through a box. */
  under?: string;
  shape: keyof typeof KEY_SIZES;
}

const MARKS: Record<PlaceKind, string> = {
  town: COLORS.town,
  capital: COLORS.town,
  mountain: COLORS.landText,
  battle: TINTS.red,
};

/** The streams of Canaan. */
const NEAR_RIVERS = [
  JORDAN,
  'Zarqa River',
  'Wadi Mujib',
  'Wadi al Hasa',
  'Kishon River',
  'Yarkon River',
  'Nahal HaBesor',
  'Nahal Sorek',
  'Litani River',
  'Barada River',
  'Wadi al Arish',
];

/**
 * Areas from towns or from a border in the plan count as approximate, those from shapes or empires
 * do not. The dashes on the map and the note in the key both depend on this.
 */
const isApproximate = ({ places, border }: Area) => !!(places ?? border);

function middleOf(places: Position[]): Position {
  const mean = (axis: number) =>
    places.reduce((sum, place) => sum + (place[axis] ?? 0), 0) / places.length;
  return [mean(0), mean(1)];
}

function distance([x1, y1]: Point, [x2, y2]: Point): number {
  return Math.hypot(x1 - x2, y1 - y2);
}

/** Those of the line, and between them one for each step. */
function pointsAlong(line: Point[], step: number): Point[] {
  return line.flatMap((to, index) => {
    const from = line[index - 1] ?? to;
    // A stretch of 20 with a step of 6 is cut into 4 parts of 5, so the gaps never exceed the
    // step. The first point has no stretch before it and yields just itself.
    const count = Math.max(1, Math.ceil(distance(from, to) / step));
    return Array.from({ length: count }, (_, at): Point => {
      const share = (at + 1) / count;
      return [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
    });
  });
}

/** Whether a line from the point to the right leaves the border an odd number of times. */
function isInside(border: Point[], [x, y]: Point): boolean {
  const crossed = border.filter(([x1, y1], index) => {
    // For the first point this is the last one, which closes the border.
    const [x2, y2] = border.at(index - 1) as Point;
    // Level edges fail the first test, so the division is never by zero.
    return y1 > y !== y2 > y && x < x1 + ((y - y1) / (y2 - y1)) * (x2 - x1);
  });
  return crossed.length % 2 === 1;
}

/** Cuts the corners of a line, twice. */
function smoothed(line: Point[]): Point[] {
  const cut = (points: Point[]) => [
    points[0] as Point,
    ...points.slice(1).flatMap(([x, y], index): Point[] => {
      // The slice has shifted the index by one, so this is the point before. Between 0 and 8 the
      // new points are 2 and 6.
      const [fromX, fromY] = points[index] as Point;
      return [
        [fromX * 0.75 + x * 0.25, fromY * 0.75 + y * 0.25],
        [fromX * 0.25 + x * 0.75, fromY * 0.25 + y * 0.75],
      ];
    }),
    points.at(-1) as Point,
  ];
  // Both ends stay, so a way still touches its towns. Each round doubles the points: 3 become 6,
  // then 12.
  return cut(cut(line));
}

function scaleOf(pixelsPerKilometre: number, longest: number) {
  const steps = [10, 20, 50, 100, 200, 500, 1000];
  // At 1.5 pixels per kilometre and at most 260 pixels, 200 km would need 300, so the scale shows
  // 100 km in 150 pixels. If even 10 km is too long, it is used all the same.
  const km = steps.findLast((step) => step * pixelsPerKilometre <= longest) ?? 10;
  return { length: km * pixelsPerKilometre, text: `${km} km · ${Math.round(km * 0.621)} miles` };
}
