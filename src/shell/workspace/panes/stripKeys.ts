/*
 * Gives tabs their element ids and turns key presses on a focused tab into focus moves or
 * workspace changes. The handler ends by finding an element by id, so changes that move or remove
 * a tab run in `flushSync`: the page must be up to date by then.
 */
import type { KeyboardEvent } from 'react';
import { flushSync } from 'react-dom';
import type { Workbench } from '../context';
import { moveTab } from '../list/moves';
import { findPanel, findTab, type Panel, selectTab, type Tab } from '../list/panels';
import { closeTab, MAX_QUADRANTS, type Workspace } from '../list/workspace';
import { pressPin } from '../tabs/TabEntry';

const STEPS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/**
 * Encoding keeps whitespace out, which an element id must not contain.
 */
export function entryId(tabId: string): string {
  return `tab-${encodeURIComponent(tabId)}`;
}

/** The keys of a focused tab, as in the dock: Shift and an arrow stands for a drag. */
export function handleTabKey(
  { store, containers }: Pick<Workbench, 'store' | 'containers'>,
  panel: Panel,
  tab: Tab,
  event: KeyboardEvent,
) {
  // Keys pressed on something inside the tab bubble up to here and are left alone.
  if (event.target !== event.currentTarget) return;
  const { key, shiftKey } = event;
  const step = STEPS[key];
  const change = (make: (now: Workspace) => Workspace) => flushSync(() => store.change(make));
  // Undefined, as for an arrow past the first or last tab, leaves the focus in place.
  let focused: Tab | undefined = tab;

  if (step && shiftKey) change((now) => movedOver(now, panel, tab, step));
  else if (step) focused = panel.tabs[panel.tabs.indexOf(tab) + step];
  else if (key === 'Home' || key === 'End') focused = panel.tabs.at(key === 'Home' ? 0 : -1);
  else if (key === 'Enter' && tab.id === panel.activeTabId) {
    containers.hostFor(tab.id).focus();
    focused = undefined;
  } else if (key === 'Enter' || key === ' ') store.changePanels((now) => selectTab(now, tab.id));
  else if (key === 'Delete') {
    change((now) => closeTab(now, tab.id));
    // Read afresh, because closing may have removed the panel as well; the first panel's active
    // tab then takes the focus.
    const { panels } = store.get();
    focused = findTab(panels, (findPanel(panels, panel.id) ?? panels[0])?.activeTabId ?? '');
  } else if (key === 'p' && !event.ctrlKey && !event.metaKey) pressPin(event.currentTarget);
  else return;

  event.preventDefault();
  if (focused) document.getElementById(entryId(focused.id))?.focus();
}

function movedOver(workspace: Workspace, panel: Panel, tab: Tab, step: number): Workspace {
  const { panels } = workspace;
  const neighbour = panels[panels.indexOf(panel) + step];
  // A move past the outermost panel passes null as the target, unless the panels are at their
  // limit.
  if (!neighbour && panels.length >= MAX_QUADRANTS) return workspace;
  const moved = moveTab(panels, tab.id, neighbour?.id ?? null, step < 0 ? 'left' : 'right');
  return {
    ...workspace,
    panels: moved,
    layoutMode: moved.length > 2 ? 'quad' : workspace.layoutMode,
  };
}
