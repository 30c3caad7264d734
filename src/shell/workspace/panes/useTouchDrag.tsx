/*
 * Follows a finger or pen from a tab or a pane's grip until it lets go, then changes the panels.
 * Each move asks `dropTargetAt` what letting go there would do; the answer is kept in a variable
 * for the end of the drag and in state for drawing the outline and label.
 */
import { type PointerEvent as ReactPointerEvent, type RefObject, useState } from 'react';
import { useWorkbench } from '../context';
import { dropIntoQuadCell, moveTab, swapPanes } from '../list/moves';
import type { Panel } from '../list/panels';
import type { Workspace } from '../list/workspace';
import styles from './panes.module.css';

/** A tab or, without one, a whole pane. */
interface Dragged {
  panelId: string;
  tabId?: string;
  label: string;
}

/** What letting go would do, and the area to outline for it. */
interface DropTarget {
  /**
   * In viewport pixels. Left out in the quadrant layout, where nothing is outlined.
   */
  zone?: { left: number; top: number; width: number; height: number };
  /**
   * Works on the panels it is given when the drag ends, not on those seen while aiming.
   */
  drop(panels: Panel[]): Panel[];
}

export type StartTabDrag = (event: ReactPointerEvent, dragged: Dragged) => void;

const MIN_DRAG_DISTANCE = 10;
const LABEL_OFFSET = 14;

/** Dragging by finger or pen, for the phone application, whose pages get no drag events. */
export function useTouchDrag(grid: RefObject<HTMLElement | null>) {
  const { store } = useWorkbench();
  const [drag, setDrag] = useState<{
    label: string;
    x: number;
    y: number;
    dropTarget?: DropTarget;
  }>();

  const startTabDrag: StartTabDrag = (start, dragged) => {
    if (start.pointerType === 'mouse') return;
    start.currentTarget.setPointerCapture(start.pointerId);
    const following = new AbortController();
    // A pane's drag begins at once. A tab's needs more than 10 pixels, across and down added up: 6
    // and 5 make 11 and begin it, 5 and 5 do not.
    let hasBegun = !dragged.tabId;
    // The listeners below keep the `drag` of the render they started in, so `end` reads the latest
    // target from here.
    let dropTarget: DropTarget | undefined;

    const follow = ({ clientX: x, clientY: y }: { clientX: number; clientY: number }) => {
      hasBegun ||= Math.abs(x - start.clientX) + Math.abs(y - start.clientY) > MIN_DRAG_DISTANCE;
      if (!hasBegun) return;
      dropTarget = dropTargetAt(x, y, dragged, store.get(), grid.current as HTMLElement);
      setDrag({ label: dragged.label, x, y, dropTarget });
    };
    const end = () => {
      following.abort();
      setDrag(undefined);
      if (dropTarget) store.changePanels(dropTarget.drop);
    };
    // Shows a pane's label before the first move; for a tab the distance is still 0 and nothing
    // happens.
    follow(start);
    window.addEventListener('pointermove', follow, { signal: following.signal });
    window.addEventListener('pointerup', end, { signal: following.signal });
    window.addEventListener('pointercancel', end, { signal: following.signal });
  };

  const feedback = drag && (
    <>
      {drag.dropTarget?.zone && <div className={styles.zone} style={drag.dropTarget.zone} />}
      <div
        className={styles.label}
        style={{ left: drag.x + LABEL_OFFSET, top: drag.y + LABEL_OFFSET }}
      >
        {drag.label}
      </div>
    </>
  );
  return { startTabDrag, feedback };
}

function dropTargetAt(
  x: number,
  y: number,
  { panelId, tabId }: Dragged,
  { panels, layoutMode }: Workspace,
  grid: HTMLElement,
): DropTarget | undefined {
  const isQuad = layoutMode === 'quad';
  if (tabId && isQuad) {
    // In a window of 800 by 600, the point 500, 400 gives 2 + 1, cell 3.
    const cell = (y > innerHeight / 2 ? 2 : 0) + (x > innerWidth / 2 ? 1 : 0);
    return { drop: (now) => dropIntoQuadCell(now, tabId, cell) };
  }

  if (tabId && panels.length === 1) {
    const { left, top, width, height } = grid.getBoundingClientRect();
    const middle = left + width / 2;
    return {
      zone: { left: x < middle ? left : middle, top, width: width / 2, height },
      drop: (now) => moveTab(now, tabId, null, x < middle ? 'left' : 'right'),
    };
  }

  // An empty cell has no `data-panel`, so letting go over it changes nothing, as over the pane the
  // drag came from.
  const pane = document.elementFromPoint(x, y)?.closest<HTMLElement>('[data-panel]');
  const target = pane?.dataset.panel;
  if (!pane || !target || target === panelId) return undefined;
  const { left, top, width, height } = pane.getBoundingClientRect();
  return {
    zone: isQuad ? undefined : { left, top, width, height },
    drop: tabId ? (now) => moveTab(now, tabId, target) : swapPanes,
  };
}
