/*
 * Shows the graph in a full-screen dialog and connects React's state to the drawing, which lives
 * outside React. Once the canvas element is mounted, an effect creates the drawing; further
 * effects pass it the theme and the filter, and it reports its status back. Clicks and Enter reach
 * the opener props through `onOpen`. New elements destroy the drawing and create another, while
 * theme and filter changes are applied to the one that exists.
 */
import { marks } from '@contract/marks';
import { Dialog } from '@mui/material';
import { type KeyboardEvent, useDeferredValue, useEffect, useEffectEvent, useState } from 'react';
import { useStored } from '@/store/storedValue';
import type { GraphElements, GraphNode, GraphPassage } from './buildNotesGraph';
import { createDrawing, type Drawing, type DrawingStatus, type GraphFilter } from './drawing';
import { GraphHeader } from './GraphHeader';
import { GraphThemeEditor } from './GraphThemeEditor';
import { DEFAULT_GRAPH_THEME, graphTheme, loadGraphTheme, saveGraphTheme } from './graphTheme';
import styles from './NotesGraphView.module.css';

interface Props {
  /** Another object draws the graph anew. */
  elements: GraphElements;
  onClose(): void;
  onOpenNote(notePath: string): void;
  onOpenBible(bibleRef: GraphPassage): void;
  onOpenLibrary(libraryId: string | number): void;
}

const MESSAGES = {
  loading: 'Drawing…',
  arranging: 'Arranging…',
  ready: '',
  failed: 'The graph could not be arranged.',
};

const STEPS = new Map<string, 1 | -1>([
  ['ArrowRight', 1],
  ['ArrowDown', 1],
  ['ArrowLeft', -1],
  ['ArrowUp', -1],
]);

/** The notes and what they link to as a network, over the whole window. */
export function NotesGraphView({ elements, onClose, ...openers }: Props) {
  const theme = useStored(graphTheme);
  // State and not a ref, so that the effect below runs again when the element appears.
  const [canvas, setCanvas] = useState<HTMLElement | null>(null);
  const [drawing, setDrawing] = useState<Drawing>();
  const [status, setStatus] = useState<DrawingStatus>('loading');
  const [filter, setFilter] = useState<GraphFilter>({ text: '', hiddenTypes: [] });
  const [isCustomizing, setCustomizing] = useState(false);
  /** What the arrow keys have come to. */
  const [reached, setReached] = useState('');
  // Typing in the filter field stays quick, as the graph may follow a little later.
  const appliedFilter = useDeferredValue(filter);
  const isLoading = status === 'loading';

  // Calls the openers of the latest render without being a dependency of the effect. Otherwise new
  // functions from the parent would throw the drawing away and lay it out again.
  const onOpen = useEffectEvent((node: GraphNode) => {
    if (node.type === 'note') openers.onOpenNote(node.notePath);
    else if (node.type === 'bible') openers.onOpenBible(node.bibleRef);
    else openers.onOpenLibrary(node.libraryId);
  });

  useEffect(() => {
    if (!canvas) return;
    let created: Drawing | undefined;
    // The window is shown first.
    const timer = setTimeout(() => {
      // Read here and not taken from the render, so that a change of theme doesn't recreate the
      // drawing.
      const theme = loadGraphTheme();
      created = createDrawing(canvas, { elements, theme, onOpen, onStatus: setStatus });
      setDrawing(created);
    });
    return () => {
      // If the view closes before the timer fires, there is no drawing yet to destroy.
      clearTimeout(timer);
      created?.destroy();
    };
  }, [canvas, elements]);

  useEffect(() => drawing?.setTheme(theme), [drawing, theme]);

  useEffect(() => {
    // Nodes are still being added while loading, and a filter applied then would miss the later
    // ones. The end of loading runs this effect again.
    if (!isLoading) drawing?.setFilter(appliedFilter);
  }, [drawing, appliedFilter, isLoading]);

  function onKeyDown(event: KeyboardEvent): void {
    const by = STEPS.get(event.key);
    // Other keys keep their usual effect, so Tab still leaves the canvas.
    if (!by && event.key !== 'Enter') return;
    event.preventDefault();
    // `step` selects the next node and gives its label, which the status line then announces.
    if (by) setReached(drawing?.step(by) ?? '');
    else drawing?.openSelected();
  }

  // The plain white canvas darkens at night; a background that the user chose stays as chosen.
  const night =
    theme.background === DEFAULT_GRAPH_THEME.background ? styles.darkens : 'qm-noinvert';
  // An empty graph comes first, then the status. Only "ready" has an empty message, which lets the
  // label reached by keyboard show through.
  const message = elements.nodes.length === 0 ? 'No notes yet.' : MESSAGES[status] || reached;

  // Escape closes the color panel first if it is open, and the whole graph only after that.
  return (
    <Dialog
      open
      fullScreen
      hideBackdrop
      transitionDuration={0}
      onClose={() => (isCustomizing ? setCustomizing(false) : onClose())}
      slotProps={{ paper: { 'aria-label': 'Graph View', sx: { border: 0, borderRadius: 0 } } }}
      {...{ [marks.overlay]: '', [marks.noAutolink]: '' }}
    >
      <GraphHeader
        nodes={elements.nodes}
        filter={filter}
        onFilter={setFilter}
        canRelayout={status === 'ready' || status === 'failed'}
        onRelayout={() => drawing?.relayout()}
        onFit={() => drawing?.fit()}
        isCustomizing={isCustomizing}
        onCustomize={() => setCustomizing(!isCustomizing)}
        onClose={onClose}
      />
      <div className={styles.body}>
        <div className={`${styles.backdrop} ${night}`} style={{ background: theme.background }}>
          <div
            ref={setCanvas}
            className={styles.canvas}
            role="application"
            aria-label="Graph: the arrow keys go from note to note, and Enter opens one"
            // biome-ignore lint/a11y/noNoninteractiveTabindex: the keys lead through it.
            tabIndex={0}
            onKeyDown={onKeyDown}
            onBlur={() => setReached('')}
            data-testid="notes-graph"
            data-status={status}
          />
        </div>
        <p role="status" className={styles.status}>
          {message}
        </p>
        {isCustomizing && (
          <GraphThemeEditor
            theme={theme}
            onChange={saveGraphTheme}
            onClose={() => setCustomizing(false)}
          />
        )}
      </div>
    </Dialog>
  );
}
