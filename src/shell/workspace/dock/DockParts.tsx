/*
 * Supplies the pieces that Dockview draws in its own frame: the tab, the content, the buttons of a
 * strip and the picture of an empty dock. Dockview hands over only its own objects; the id of a
 * view is also the id of a tab, and with it the pieces look up everything else in the panel list.
 * Visibility is the exception, as it is read from the dock. New tabs are requested through the add
 * menu of the shared context.
 */
import { marks } from '@contract/marks';
import AddIcon from '@mui/icons-material/Add';
import type {
  IDockviewHeaderActionsProps,
  IDockviewPanelHeaderProps,
  IDockviewPanelProps,
} from 'dockview-react';
import { useCallback, useEffect, useSyncExternalStore } from 'react';
import { useWorkbench, useWorkspace } from '../context';
import { FIRST_PANEL, findTab, panelHolding, type Tab } from '../list/panels';
import styles from '../PanelManager.module.css';
import { StripButton } from '../tabs/StripButton';
import { TabEntry } from '../tabs/TabEntry';
import { TabSlot } from '../tabs/TabSlot';
import { tabLabel } from '../tabs/tabLabel';
import { toggleMaximize } from './mirror';

/**
 * Both values are undefined when the list doesn't hold the id. The label is computed from the
 * whole list but compared as a string, so a change elsewhere redraws the part only if the text
 * differs.
 */
function useTab(tabId: string): { tab?: Tab; label?: string } {
  const tab = useWorkspace(({ panels }) => findTab(panels, tabId));
  const label = useWorkspace(({ panels }) => tab && tabLabel(tab, panels));
  return { tab, label };
}

export function DockTab({ api, containerApi }: IDockviewPanelHeaderProps) {
  const { tab, label } = useTab(api.id);
  const panel = useWorkspace(({ panels }) => panelHolding(panels, api.id));

  // The dock speaks a view's title, as the name of its tab and its group.
  useEffect(() => {
    if (label) api.setTitle(label);
  }, [api, label]);

  if (!tab || !panel || !label) return <div className="qm-dock-tab" />;
  return (
    <TabEntry
      tab={tab}
      panelId={panel.id}
      active={panel.activeTabId === tab.id}
      className="qm-dock-tab"
      title={`${label} (double-click to maximize or restore)`}
      onDoubleClick={() => toggleMaximize(containerApi, tab.id)}
      {...{ [marks.dockTab]: tab.id }}
    />
  );
}

export function DockSlot({ api }: IDockviewPanelProps) {
  const { tab, label } = useTab(api.id);
  // `useSyncExternalStore` subscribes anew whenever it gets another function, so this one is kept
  // for as long as the api is the same.
  const watch = useCallback(
    (changed: () => void) => {
      const subscription = api.onDidVisibilityChange(changed);
      return () => subscription.dispose();
    },
    [api],
  );
  const isVisible = useSyncExternalStore(watch, () => api.isVisible);

  if (!tab) return null;
  return (
    <div ref={shortenFrameSearch}>
      <TabSlot
        tabId={tab.id}
        active={isVisible}
        role="region"
        aria-label={label}
        {...{ [marks.dockPanel]: tab.id }}
      />
    </div>
  );
}

/**
 * As a drag starts, the dock walks the `children` of the whole page to find its frames, a
 * millisecond for every thousand elements. Here it is handed a screen's frames at once.
 */
function shortenFrameSearch(box: HTMLElement | null): void {
  // The property on the element itself hides the inherited `children` for this one box. As a
  // getter it searches at each read and so includes frames that were added later.
  if (box) Object.defineProperty(box, 'children', { get: () => box.querySelectorAll('iframe') });
}

export function DockActions({ group }: IDockviewHeaderActionsProps) {
  const { store } = useWorkbench();
  // Looked up at the click, not while drawing, because this component isn't subscribed to the
  // list. A group without an active view gives undefined, which the button turns into
  // `FIRST_PANEL`.
  const panelId = () => panelHolding(store.get().panels, group.activePanel?.id ?? '')?.id;
  return (
    <div className="qm-dock-actions" ref={nameOverflowButton}>
      <NewTabButton panelId={panelId} />
    </div>
  );
}

/** The dock puts a nameless button beside the actions while a strip is too short for its tabs. */
function nameOverflowButton(actions: HTMLElement | null): (() => void) | undefined {
  const corner = actions?.closest('.dv-right-actions-container');
  if (!corner) return undefined;
  const name = () => {
    // A button that reads "3" is named "3 more tabs". Without overflow there is no button, and the
    // label is dropped.
    const button = corner.querySelector('.dv-tabs-overflow-dropdown-root');
    const label = `${button?.textContent} more tabs`;
    if (button) Object.assign(button, { role: 'button', ariaLabel: label, title: label });
  };
  name();
  const observer = new MutationObserver(name);
  // `name` changes only attributes, which are not observed here, so it doesn't set itself off
  // again.
  observer.observe(corner, { childList: true, subtree: true });
  return () => observer.disconnect();
}

export function EmptyDock() {
  return (
    <div className={styles.empty}>
      <p>Select a module to begin.</p>
      <NewTabButton panelId={() => FIRST_PANEL} />
    </div>
  );
}

/**
 * `openAddMenu` takes a missing panel id as a request for a new quadrant. The fallback to
 * `FIRST_PANEL` keeps this button to tabs in a panel.
 */
function NewTabButton({ panelId }: { panelId(): string | undefined }) {
  const { openAddMenu } = useWorkbench();
  return (
    <StripButton
      label="New tab"
      data-testid="dock-new-tab"
      aria-haspopup="menu"
      onClick={({ currentTarget }) => openAddMenu(currentTarget, panelId() ?? FIRST_PANEL)}
    >
      <AddIcon />
    </StripButton>
  );
}
