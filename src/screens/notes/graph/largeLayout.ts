/**
 * The layout of a graph of thousands. In each round of the layout of small graphs, all nodes that lie
 * near each other are compared, which takes a second for 5,000 of them; here far ones count as groups.
 */
import {
  forceLink,
  forceManyBody,
  forceSimulation,
  forceX,
  forceY,
  type SimulationNodeDatum,
} from 'd3-force';
import type { GraphElements } from './buildNotesGraph';
import type { Positions } from './positions';

const MOST_ROUNDS = 300;
/** Rounds times nodes: two or three seconds. */
const MOST_STEPS = 600_000;
const EDGE_LENGTH = 95;
const REPULSION = 400;
const GRAVITY = 0.03;
/** Above 0.9, which is usual, far groups are larger, and a round is quicker. */
const COARSENESS = 2;
/** Room for a node and its label. */
const CELL = { width: 150, height: 66 };

interface Place extends SimulationNodeDatum {
  id: string;
}

export function arrangeLargeGraph({ nodes, edges }: GraphElements): Positions {
  const linked = new Set(edges.flatMap(({ source, target }) => [source, target]));
  const places: Place[] = [...linked].map((id) => ({ id }));
  const links = edges.map(({ source, target }) => ({ source, target }));
  const rounds = Math.min(MOST_ROUNDS, Math.ceil(MOST_STEPS / nodes.length));
  const simulation = forceSimulation(places)
    .stop()
    .force('repulsion', forceManyBody().strength(-REPULSION).theta(COARSENESS))
    .force(
      'edges',
      forceLink<Place, (typeof links)[number]>(links)
        .id(({ id }) => id)
        .distance(EDGE_LENGTH),
    )
    .force('x', forceX().strength(GRAVITY))
    .force('y', forceY().strength(GRAVITY));
  simulation.alphaDecay(1 - simulation.alphaMin() ** (1 / rounds)).tick(rounds);

  const radius = places.reduce((most, { x = 0, y = 0 }) => Math.max(most, Math.hypot(x, y)), 0);
  const single = nodes.filter(({ id }) => !linked.has(id)).map(({ id }) => ({ id }));
  const entries = [...places, ...rowsBelow(radius, single)].map(({ id, x = 0, y = 0 }) => [
    id,
    { x: Math.round(x), y: Math.round(y) },
  ]);
  return Object.fromEntries(entries);
}

/** Nodes without an edge stand in rows below the others. */
function rowsBelow(radius: number, nodes: Place[]): Place[] {
  const widest = Math.max(2 * radius, CELL.width * Math.sqrt(nodes.length));
  const columns = Math.ceil(widest / CELL.width);
  return nodes.map(({ id }, at) => ({
    id,
    x: ((at % columns) - (columns - 1) / 2) * CELL.width,
    y: radius + (1 + Math.floor(at / columns)) * CELL.height,
  }));
}
