/**
 * The graph on its canvas. Nodes and then edges are added in slices and the layout runs in a worker:
 * a graph of thousands is there at once, as a plain disc, and takes its shape when that is ready.
 */
import cytoscape, { type Core, type ElementDefinition } from 'cytoscape';
import * as v from 'valibot';
import { mapOf } from '@/store/schemas';
import { storedValue } from '@/store/storedValue';
import { reportRendererError } from '@/utils/errorReports';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { runGeneratorSliced, type Steps } from '@/utils/slices';
import type { GraphElements, GraphNode, NodeType } from './buildNotesGraph';
import { applyGraphTheme } from './graphStyle';
import type { GraphTheme } from './graphTheme';
import { type Positions, positionsOf, spiralPositions } from './positions';

export type DrawingStatus = 'loading' | 'arranging' | 'ready' | 'failed';

export interface GraphFilter {
  text: string;
  hiddenTypes: readonly NodeType[];
}

interface Options {
  elements: GraphElements;
  theme: GraphTheme;
  onOpen(node: GraphNode): void;
  onStatus(status: DrawingStatus): void;
}

export type Drawing = ReturnType<typeof createDrawing>;

const MARGIN = 40;
const ELEMENTS_A_STEP = 100;
const SLICE_MS = 30;
/** With more nodes, the graph does without animation and without labels from afar. */
const LARGE_GRAPH = 400;
/** "Fit" does not blow a handful of nodes up to fill the window. */
const MAX_FITTED_ZOOM = 1.5;

const savedPositions = storedValue<Positions>({
  key: 'qm_graph_positions',
  schema: mapOf(v.object({ x: v.number(), y: v.number() })),
  fallback: {},
});

export function createDrawing(container: HTMLElement, options: Options) {
  const { elements, onOpen, onStatus } = options;
  const graph = cytoscape({
    container,
    minZoom: 0.1,
    maxZoom: 3,
    wheelSensitivity: 0.2,
    boxSelectionEnabled: true,
    selectionType: 'additive',
  });
  const isLarge = elements.nodes.length > LARGE_GRAPH;
  let { theme } = options;
  let worker: Worker | undefined;
  applyGraphTheme(graph, theme, isLarge);

  graph.on('tap', 'node', ({ target }) => onOpen(target.data()));
  graph.on('dragfreeon', 'node', () => ignoreErrors(() => savedPositions.set(positionsOf(graph))));
  graph.on('mouseover', 'node', ({ target }) => {
    container.style.cursor = 'pointer';
    graph.elements().difference(target.closedNeighborhood()).addClass('dimmed');
  });
  graph.on('mouseout', 'node', () => {
    container.style.cursor = '';
    graph.elements().removeClass('dimmed');
  });

  function setStatus(status: DrawingStatus): void {
    // A drag meanwhile would store positions that are about to go.
    graph.autoungrabify(status === 'loading' || status === 'arranging');
    onStatus(status);
  }

  async function start(): Promise<void> {
    setStatus('loading');
    const saved = savedPositions.get();
    const isArranged = elements.nodes.length === 0 || elements.nodes.some(({ id }) => id in saved);
    const layout = isArranged ? null : runLayout();
    const positions = isArranged ? saved : spiralPositions(elements.nodes);
    const { nodes, edges } = elements;
    // Out of sight, or all that is there would be drawn again after every slice.
    graph.pan({ x: 1e6, y: 1e6 });
    await add(
      nodes.map((data) => ({ data: { ...data }, position: { x: 0, y: 0, ...positions[data.id] } })),
    );
    if (graph.destroyed()) return;
    fitToView();
    setStatus('arranging');
    await add(edges.map((data) => ({ data: { ...data } })));
    if (graph.destroyed()) return;
    if (layout) await arrange(layout, false);
    else setStatus('ready');
  }

  function add(definitions: ElementDefinition[]): Promise<void> {
    return runGeneratorSliced(addElements(graph, definitions), { budget: SLICE_MS });
  }

  function runLayout(): Promise<Positions | null> {
    worker?.terminate();
    const own = new Worker(new URL('./layout.worker.ts', import.meta.url), { type: 'module' });
    worker = own;
    own.postMessage(elements);
    return new Promise<Positions | null>((resolve) => {
      own.onmessage = ({ data }) => resolve(data);
      own.onerror = ({ message }) => {
        reportRendererError('notes graph', message);
        resolve(null);
      };
    }).finally(() => own.terminate());
  }

  async function arrange(layout: Promise<Positions | null>, animate: boolean): Promise<void> {
    const positions = await layout;
    if (graph.destroyed()) return;
    if (positions && animate) {
      graph.layout({ name: 'preset', positions, animate, fit: false, stop: fitToView }).run();
    } else if (positions) {
      graph.nodes().positions((node) => positions[node.id()] ?? node.position());
      fitToView();
    }
    setStatus(positions ? 'ready' : 'failed');
  }

  function fitToView(): void {
    graph.fit(undefined, MARGIN);
    if (graph.zoom() <= MAX_FITTED_ZOOM) return;
    graph.zoom(MAX_FITTED_ZOOM);
    graph.center();
  }

  start();
  return {
    fit: fitToView,
    relayout(): void {
      ignoreErrors(savedPositions.remove);
      setStatus('arranging');
      arrange(runLayout(), !isLarge);
    },
    setTheme(next: GraphTheme): void {
      if (next !== theme) applyGraphTheme(graph, next, isLarge);
      theme = next;
    },
    setFilter: (filter: GraphFilter) => applyGraphFilter(graph, filter),
    destroy(): void {
      worker?.terminate();
      graph.destroy();
    },
  };
}

function* addElements(graph: Core, all: ElementDefinition[]): Steps<void> {
  for (let start = 0; start < all.length && !graph.destroyed(); start += ELEMENTS_A_STEP) {
    // Asking for the bounds measures the labels now, and not all at once in the first frame.
    graph.add(all.slice(start, start + ELEMENTS_A_STEP)).boundingBox();
    yield;
  }
}

/** An edge goes with either of its ends. */
export function applyGraphFilter(graph: Core, { text, hiddenTypes }: GraphFilter): void {
  // Titles hold the ratio sign where the user typed a colon.
  const plain = (label: string) => label.toLowerCase().replaceAll('∶', ':');
  const wanted = plain(text.trim());
  graph.batch(() => {
    for (const node of graph.nodes()) {
      const { type, label } = node.data() as GraphNode;
      node.toggleClass('hidden', hiddenTypes.includes(type) || !plain(label).includes(wanted));
    }
  });
}
