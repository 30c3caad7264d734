/** Lays the graph out away from the page, which thousands of iterations would freeze. */
import cytoscape from 'cytoscape';
import fcose, { type FcoseLayoutOptions } from 'cytoscape-fcose';
import type { GraphElements } from './buildNotesGraph';
import { arrangeLargeGraph } from './largeLayout';
import { isLargeGraph, NODE_SIZES, type Positions, positionsOf } from './positions';

const FORCES: FcoseLayoutOptions = {
  name: 'fcose',
  animate: false,
  fit: false,
  randomize: true,
  nodeRepulsion: 22000,
  idealEdgeLength: 95,
  edgeElasticity: 0.25,
  gravity: 0.18,
  gravityRange: 4,
  numIter: 3000,
  tile: true,
  tilingPaddingVertical: 30,
  tilingPaddingHorizontal: 30,
};

cytoscape.use(fcose);

addEventListener('message', ({ data }: MessageEvent<GraphElements>) => {
  postMessage(isLargeGraph(data) ? arrangeLargeGraph(data) : arrange(data));
});

function arrange({ nodes, edges }: GraphElements): Positions {
  const graph = cytoscape({
    headless: true,
    styleEnabled: true,
    style: [NODE_SIZES],
    elements: [...nodes, ...edges].map((data) => ({ data })),
  });
  // Nodes without an edge are set out in rows, where their labels would run into each other.
  for (const node of graph.nodes('[[degree = 0]]'))
    node.style({ width: Math.min(120, 6 * node.data('label').length), height: 36 });
  graph.layout(FORCES).run();
  return positionsOf(graph);
}
