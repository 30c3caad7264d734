/** Shared with the layout's worker, which must import nothing of the page's store. */
import type { Core, Position } from 'cytoscape';
import { type GraphElements, type GraphNode, MAX_WEIGHT } from './buildNotesGraph';

/** By node id. */
export type Positions = Record<string, Position>;

/** One of more nodes has a quicker layout, no animation, and no labels from afar. */
const LARGE_GRAPH = 400;

export function isLargeGraph({ nodes }: GraphElements): boolean {
  return nodes.length > LARGE_GRAPH;
}

const GOLDEN_ANGLE = Math.PI * (3 - Math.sqrt(5));
const SPIRAL_STEP = 40;
const NODE_SIZE = `mapData(weight, 1, ${MAX_WEIGHT}, 20, 45)`;

/** All that the layout needs to know of the style. */
export const NODE_SIZES = { selector: 'node', style: { width: NODE_SIZE, height: NODE_SIZE } };

export function positionsOf(graph: Core): Positions {
  const entries = graph.nodes().map((node) => {
    const { x, y } = node.position();
    return [node.id(), { x: Math.round(x), y: Math.round(y) }];
  });
  return Object.fromEntries(entries);
}

/** An even disc, where there is no layout. */
export function spiralPositions(nodes: readonly GraphNode[]): Positions {
  const entries = nodes.map(({ id }, at) => {
    const [radius, angle] = [SPIRAL_STEP * Math.sqrt(at), at * GOLDEN_ANGLE];
    return [id, { x: radius * Math.cos(angle), y: radius * Math.sin(angle) }];
  });
  return Object.fromEntries(entries);
}
