/*
 * Lays the workspace's panels out on one grid and fills each cell with a tab strip, the slots of
 * the panel's tabs and, during a mouse drag, a layer that takes the drop. The dragged tab's id
 * joins these parts: a strip sets it, the grid shows quadrants while it is set, and a drop clears
 * it and writes the new panels to the store.
 */
import AddIcon from '@mui/icons-material/Add';
import { type CSSProperties, useRef, useState } from 'react';
import { useWorkbench, useWorkspace } from '../context';
import { dropIntoQuadCell } from '../list/moves';
import type { Panel } from '../list/panels';
import frame from '../PanelManager.module.css';
import { StripButton } from '../tabs/StripButton';
import { TabSlot } from '../tabs/TabSlot';
import { Divider } from './Divider';
import { DropLayer } from './DropLayer';
import styles from './panes.module.css';
import { TabStrip } from './TabStrip';
import { useTouchDrag } from './useTouchDrag';

/**
 * The quadrants, the split and the single pane. They are one grid, so that a tab that is being
 * dragged stays in the page when its drag turns a split into quadrants.
 */
export default function Panes() {
  const { store, openAddMenu } = useWorkbench();
  const { panels, narrow, layoutMode, splitAxis, dividerPosition } = useWorkspace((all) => all);
  const [draggedTabId, setDraggedTabId] = useState<string | null>(null);
  const grid = useRef<HTMLDivElement>(null);
  const touch = useTouchDrag(grid);

  // A running drag shows quadrants before the store knows of them, so a split offers four places
  // to drop on.
  const isQuad = !narrow && (layoutMode === 'quad' || draggedTabId !== null);
  const isSplit = !isQuad && panels.length > 1;
  const hasRows = isQuad && (panels.length > 2 || draggedTabId !== null);
  const isStacked = isQuad && !hasRows && splitAxis === 'vertical';
  const shown = panels.slice(0, isQuad ? 4 : 2);
  // In quadrants a lone panel leaves the second cell undefined, which gives room for the add
  // button and a drop.
  const cells: (Panel | undefined)[] = isQuad && shown.length < 2 ? [shown[0], undefined] : shown;

  // Cells count row by row: 0 and 1 on top, 2 and 3 below. With three panels, cell 1 has none
  // under it and gets `1 / 2 / span 2`, while cell 2 gets `2 / 1 / span 1`. A split puts its cells
  // in columns 1 and 3 and leaves column 2 free between them.
  const areaOf = (cell: number): CSSProperties => {
    if (!hasRows) return isSplit ? { gridArea: `1 / ${cell * 2 + 1}` } : {};
    const rows = cell < 2 && !panels[cell + 2] ? 2 : 1;
    return { gridArea: `${cell < 2 ? 1 : 2} / ${(cell % 2) + 1} / span ${rows}` };
  };

  // Stores the quadrant mode together with the move; otherwise the layout would fall back to the
  // old mode as soon as the dragged id is cleared.
  const drop = (cell: number) => {
    setDraggedTabId(null);
    store.change((now) => ({
      ...now,
      layoutMode: 'quad',
      panels: dropIntoQuadCell(now.panels, draggedTabId ?? '', cell),
    }));
  };

  const shape = hasRows ? 'four' : isStacked ? 'stacked' : isQuad ? 'two' : isSplit ? 'split' : '';
  return (
    <div
      ref={grid}
      className={styles.grid}
      data-shape={shape}
      style={{ '--divider': `${dividerPosition}%` } as CSSProperties}
    >
      {cells.map((panel, cell) => (
        <div
          key={panel?.id ?? ''}
          className={styles.cell}
          style={areaOf(cell)}
          data-panel={panel?.id}
        >
          {panel && !narrow && (
            <TabStrip
              panel={panel}
              coversEmptyCell={isQuad && cell === 1 && panels.length === 3}
              onDrag={setDraggedTabId}
              startTabDrag={touch.startTabDrag}
            />
          )}
          {panel ? (
            <PaneContent panel={panel} />
          ) : (
            <div className={frame.empty}>
              <StripButton label="Add a pane here" onClick={(e) => openAddMenu(e.currentTarget)}>
                <AddIcon />
              </StripButton>
            </div>
          )}
          {draggedTabId !== null && (
            <DropLayer cell={cell} hasHalves={cell < 2 && !!panel} onDrop={drop} />
          )}
        </div>
      ))}
      {isSplit && <Divider grid={grid} position={dividerPosition} />}
      {touch.feedback}
    </div>
  );
}

function PaneContent({ panel }: { panel: Panel }) {
  return (
    <div className={styles.content}>
      {panel.tabs.length === 0 && <div className={frame.empty}>Select a module to begin.</div>}
      {panel.tabs.map(({ id }) => (
        <TabSlot key={id} tabId={id} active={id === panel.activeTabId} />
      ))}
    </div>
  );
}
