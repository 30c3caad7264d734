/**
 * The graph on its canvas. Its elements are added in slices while the layout runs in a worker, and
 * shown when they have their places.
 */
import cytoscape, { type Collection, type Core, type NodeCollection } from 'cytoscape';
import { type StoredValue, storedValue } from '@/store/storedValue';
import { reportRendererError, tryTo } from '@/utils/errorReports';
import { runGeneratorSliced, type Steps, yieldToEventLoop } from '@/utils/slices';
import type { GraphEdge, GraphElements, GraphNode, NodeType } from './buildNotesGraph';
import { applyGraphTheme } from './graphStyle';
import type { GraphTheme } from './graphTheme';
import { isLargeGraph, type Positions, positionsOf, spiralPositions } from './positions';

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
const ELEMENTS_A_STEP = 50;
const SLICE_MS = 20;
/** Dimming thousands takes long, so there it waits until the pointer rests. */
const LARGE_HOVER_MS = 300;
/** "Fit" does not blow a handful of nodes up to fill the window. */
const MAX_FITTED_ZOOM = 1.5;

const savedPositions: StoredValue<Positions> = storedValue('qm_graph_positions', { fallback: {} });

export function createDrawing(place: HTMLElement, options: Options) {
  const { elements, onOpen, onStatus } = options;
  // Whenever an attribute of its container changes, Cytoscape draws all anew. `place` has the status
  // and the cursor.
  const container = place.appendChild(document.createElement('div'));
  container.style.height = '100%';
  const graph = cytoscape({
    container,
    minZoom: 0.1,
    maxZoom: 3,
    wheelSensitivity: 0.2,
    boxSelectionEnabled: true,
    selectionType: 'additive',
  });
  const isLarge = isLargeGraph(elements);
  let { theme } = options;
  let worker: Worker | undefined;
  let hoverTimer: ReturnType<typeof setTimeout> | undefined;
  applyGraphTheme(graph, theme, isLarge);

  graph.on('tap', 'node', ({ target }) => onOpen(target.data()));
  graph.on('dragfreeon', 'node', () =>
    tryTo('save the places of the graph', () => savedPositions.set(positionsOf(graph))),
  );
  graph.on('mouseover', 'node', ({ target }) => {
    place.style.cursor = 'pointer';
    const dim = () => graph.elements().difference(target.closedNeighborhood()).addClass('dimmed');
    hoverTimer = setTimeout(dim, isLarge ? LARGE_HOVER_MS : 0);
  });
  graph.on('mouseout', 'node', () => {
    clearTimeout(hoverTimer);
    place.style.cursor = '';
    graph.elements('.dimmed').removeClass('dimmed');
  });

  function setStatus(status: DrawingStatus): void {
    // A drag meanwhile would store positions that are about to go.
    graph.autoungrabify(status === 'loading' || status === 'arranging');
    onStatus(status);
  }

  async function start(): Promise<void> {
    setStatus('loading');
    await yieldToEventLoop();
    if (graph.destroyed()) return;
    const { nodes, edges } = elements;
    const saved = savedPositions.get();
    const isArranged = nodes.length === 0 || nodes.some(({ id }) => id in saved);
    const arranging = isArranged ? saved : runLayout();
    // Nothing is drawn during a batch.
    graph.startBatch();
    await change(addElements(graph, [...nodes, ...edges]));
    if (graph.destroyed()) return;
    setStatus('arranging');
    const positions = await arranging;
    if (graph.destroyed()) return;
    await change(moveNodes(graph, positions ?? spiralPositions(nodes)));
    if (graph.destroyed()) return;
    graph.endBatch();
    fitToView();
    setStatus(positions ? 'ready' : 'failed');
  }

  /** Within a batch, which each step ends for itself alone: what it changes is styled and measured. */
  function change(steps: Steps<void>): Promise<void> {
    function* inBatch(): Steps<void> {
      for (let isDone = false; !isDone && !graph.destroyed(); ) {
        graph.endBatch();
        isDone = steps.next().done === true;
        graph.startBatch();
        yield;
      }
    }
    return runGeneratorSliced(inBatch(), { budget: SLICE_MS });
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

  async function relayout(): Promise<void> {
    tryTo('forget the places of the graph', savedPositions.remove);
    setStatus('arranging');
    const positions = await runLayout();
    if (graph.destroyed()) return;
    if (positions && !isLarge) {
      graph.layout({ name: 'preset', positions, animate: true, fit: false, stop: fitToView }).run();
    } else if (positions) {
      graph.startBatch();
      await change(moveNodes(graph, positions));
      if (graph.destroyed()) return;
      graph.endBatch();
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

  function openSelected(): void {
    const [node] = graph.nodes(':selected').not('.hidden').toArray();
    if (node) onOpen(node.data());
  }

  start();
  return {
    fit: fitToView,
    step: (by: 1 | -1) => selectNext(graph, by),
    openSelected,
    relayout,
    setTheme(next: GraphTheme): void {
      if (next !== theme) applyGraphTheme(graph, next, isLarge);
      theme = next;
    },
    setFilter: (filter: GraphFilter) => applyGraphFilter(graph, filter),
    destroy(): void {
      clearTimeout(hoverTimer);
      worker?.terminate();
      graph.destroy();
      container.remove();
    },
  };
}

function* addElements(graph: Core, all: (GraphNode | GraphEdge)[]): Steps<void> {
  for (let start = 0; start < all.length && !graph.destroyed(); start += ELEMENTS_A_STEP) {
    graph.add(all.slice(start, start + ELEMENTS_A_STEP).map((data) => ({ data: { ...data } })));
    yield;
  }
}

function* moveNodes(graph: Core, positions: Positions): Steps<void> {
  for (const some of parts(graph.nodes())) {
    some.positions((node) => positions[node.id()] ?? node.position());
    yield;
  }
  // Asking for the bounds measures the labels now, and not all at once in the first frame.
  for (const some of parts(graph.elements())) {
    some.boundingBox();
    yield;
  }
}

function* parts<Elements extends NodeCollection | Collection>(all: Elements): Generator<Elements> {
  for (let start = 0; start < all.length; start += ELEMENTS_A_STEP)
    yield all.slice(start, start + ELEMENTS_A_STEP) as Elements;
}

/** By keyboard, to the next or the previous node that the filter leaves. Gives its label. */
export function selectNext(graph: Core, by: 1 | -1): string {
  const nodes = graph.nodes().not('.hidden');
  const now = nodes.toArray().findIndex((node) => node.selected());
  const from = now < 0 && by < 0 ? 0 : now;
  const next = nodes[(from + by + nodes.length) % nodes.length];
  if (!next) return '';
  graph.elements().unselect();
  next.select();
  graph.center(next);
  return next.data('label');
}

/**
 * An edge goes with either of its ends. Only what changes is touched, for Cytoscape styles and draws
 * anew all that it is told a class of.
 */
export function applyGraphFilter(graph: Core, { text, hiddenTypes }: GraphFilter): void {
  // Titles hold the ratio sign where the user typed a colon.
  const plain = (label: string) => label.toLowerCase().replaceAll('∶', ':');
  const wanted = plain(text.trim());
  graph.batch(() => {
    for (const node of graph.nodes()) {
      const { type, label } = node.data() as GraphNode;
      const isHidden = hiddenTypes.includes(type) || !plain(label).includes(wanted);
      if (isHidden !== node.hasClass('hidden')) node.toggleClass('hidden', isHidden);
    }
  });
}
