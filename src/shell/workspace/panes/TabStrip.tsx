/*
 * Renders one pane's tabs and the buttons that arrange the workspace. Clicks and keys change the
 * shared store, and the result comes back through `useWorkspace`. A drag takes one of two ways:
 * drag events reported through `onDrag`, or, in the phone application, pointer events handed to
 * `startTabDrag`.
 */
import AddIcon from '@mui/icons-material/Add';
import AddPaneIcon from '@mui/icons-material/AddBoxOutlined';
import GripIcon from '@mui/icons-material/DragIndicator';
import QuadIcon from '@mui/icons-material/GridView';
import SwapIcon from '@mui/icons-material/SwapHoriz';
import StackedIcon from '@mui/icons-material/TableRowsOutlined';
import SideBySideIcon from '@mui/icons-material/ViewColumnOutlined';
import type { DragEvent } from 'react';
import { isPhoneApp } from '@/store/platform';
import { useWorkbench, useWorkspace } from '../context';
import { swapPanes } from '../list/moves';
import { type Panel, selectTab } from '../list/panels';
import type { Arrangement } from '../list/workspace';
import { StripButton } from '../tabs/StripButton';
import { TabEntry } from '../tabs/TabEntry';
import { tabLabel } from '../tabs/tabLabel';
import styles from './panes.module.css';
import { entryId, handleTabKey } from './stripKeys';
import type { StartTabDrag } from './useTouchDrag';

interface Props {
  panel: Panel;
  /** The pane reaches down over the empty fourth cell, and shows that cell's button. */
  coversEmptyCell: boolean;
  /**
   * Gets the tab's id once a mouse drag has started, and null after it has ended.
   */
  onDrag(tabId: string | null): void;
  startTabDrag: StartTabDrag;
}

export function TabStrip({ panel, coversEmptyCell, onDrag, startTabDrag }: Props) {
  const { store, containers, openAddMenu } = useWorkbench();
  const { panels, layoutMode, splitAxis } = useWorkspace((all) => all);
  // This is the stored mode, so the quadrant button keeps its state during a drag, although the
  // panes already show quadrants then.
  const isQuad = layoutMode === 'quad';
  // `Panes` stacks two panels only in quadrant mode, which is why the axis button stores `quad`
  // along with the axis. Its label and icon name the arrangement that a click leads to, not the
  // present one.
  const isStacked = splitAxis === 'vertical';
  const hasOthers = panels.length > 1;
  const byTouch = isPhoneApp();

  // Merges into the state that the store hands over, not the one last rendered, so fields that are
  // not named keep their latest values.
  const arrange = (changes: Partial<Arrangement>) =>
    store.change((now) => ({ ...now, ...changes }));
  // `DropLayer` does not read the text set here: the id reaches the drop through `onDrag` and the
  // state in `Panes`.
  const startMouseDrag = ({ dataTransfer }: DragEvent, tabId: string) => {
    dataTransfer.setData('text/plain', tabId);
    dataTransfer.effectAllowed = 'move';
    // The browser calls a drag off when the page changes under its start.
    setTimeout(() => onDrag(tabId));
  };

  return (
    <div className={styles.strip}>
      {byTouch && hasOthers && (
        <StripButton
          label="Drag to move this panel"
          style={{ touchAction: 'none' }}
          onPointerDown={(event) => startTabDrag(event, { panelId: panel.id, label: 'Move panel' })}
        >
          <GripIcon />
        </StripButton>
      )}
      <div role="tablist" aria-label="Tabs" className={styles.tabs}>
        {panel.tabs.map((tab) => {
          // Also decides the tab stop: the active tab alone can be reached with the Tab key, and
          // the arrow keys in `handleTabKey` lead to the others.
          const active = tab.id === panel.activeTabId;
          // Serves as the accessible name and as the text that follows the finger in a touch drag.
          const label = tabLabel(tab, panels);
          return (
            <TabEntry
              key={tab.id}
              id={entryId(tab.id)}
              tab={tab}
              panelId={panel.id}
              active={active}
              role="tab"
              aria-label={label}
              aria-selected={active}
              tabIndex={active ? 0 : -1}
              draggable={!byTouch}
              onClick={({ detail }) => {
                store.changePanels((now) => selectTab(now, tab.id));
                // `detail` is 0 for a click that no pointer made, such as one by a script or
                // assistive software; the focus then stays where it is instead of jumping into the
                // screen.
                if (detail > 0) containers.hostFor(tab.id).focusSoon();
              }}
              onKeyDown={(event) => handleTabKey({ store, containers }, panel, tab, event)}
              onDragStart={(event) => startMouseDrag(event, tab.id)}
              onDragEnd={() => setTimeout(() => onDrag(null))}
              onPointerDown={(event) => {
                // With a `tabId` this tab alone is dragged, and only after the finger has moved
                // some way, so a tap still selects it. The grip above passes none and moves the
                // whole pane.
                if (byTouch) startTabDrag(event, { panelId: panel.id, tabId: tab.id, label });
              }}
            />
          );
        })}
      </div>
      <StripButton
        label={isQuad ? 'Exit quadrant layout' : 'Quadrant layout (2x2)'}
        onClick={() => arrange({ layoutMode: isQuad ? 'auto' : 'quad' })}
      >
        <QuadIcon htmlColor={isQuad ? 'var(--qm-deep-plum)' : undefined} />
      </StripButton>
      {hasOthers && (
        <StripButton
          label={isStacked ? 'Side-by-side split' : 'Stacked split (top / bottom)'}
          onClick={() =>
            arrange({ layoutMode: 'quad', splitAxis: isStacked ? 'horizontal' : 'vertical' })
          }
        >
          {isStacked ? <SideBySideIcon /> : <StackedIcon />}
        </StripButton>
      )}
      {hasOthers && !isQuad && (
        <StripButton label="Swap panes left/right" onClick={() => store.changePanels(swapPanes)}>
          <SwapIcon />
        </StripButton>
      )}
      {coversEmptyCell && (
        <StripButton label="Add a pane here" onClick={(event) => openAddMenu(event.currentTarget)}>
          <AddPaneIcon />
        </StripButton>
      )}
      <StripButton
        label="New tab"
        aria-haspopup="menu"
        onClick={(event) => openAddMenu(event.currentTarget, panel.id)}
      >
        <AddIcon />
      </StripButton>
    </div>
  );
}
