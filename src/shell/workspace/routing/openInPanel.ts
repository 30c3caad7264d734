import type { NavData } from '@contract/navigation';
import {
  allTabs,
  appendPanel,
  appendTab,
  nearestFirst,
  newPanelId,
  newTab,
  panelHolding,
  type Tab,
} from '../list/panels';
import {
  activateRequested,
  activateTab,
  activePanelId,
  MAX_QUADRANTS,
  type Workspace,
} from '../list/workspace';
import { applyChoice, chooseTab } from './chosenTab';
import { hasFields, identityOf, type ScreenRequest } from './request';

/** Reuses a fitting tab, looking in that panel first, or opens a new one there. */
export function openModuleInPanel(
  workspace: Workspace,
  panelId: string | undefined,
  request: ScreenRequest,
): Workspace {
  const { panels } = workspace;
  const { moduleKey, data } = request;

  // Back asks for what a tab may show still: that one comes forward as it was left.
  const same = allTabs(panels).find((tab) => data && tab.initialNavData === data);
  if (same) return activateTab(workspace, same.id);

  const add = (tab: Tab) => addTab(workspace, panelId, tab);
  const choice = chooseTab(panels, request, 'inPanel');
  if (choice) return applyChoice(workspace, moduleKey, choice, add);

  const open = !data?._alwaysNew && findOpen(workspace, panelId, moduleKey, data);
  if (open) return activateTab(workspace, open.id, hasFields(data) ? data : null);
  return add(newTab(moduleKey, data));
}

/** Brings a screen's tab to the front, or opens one. */
export function reopenModule(workspace: Workspace, moduleKey: string): Workspace {
  const { panels } = workspace;
  const panelId = activePanelId(workspace);
  const open = findOpen(workspace, panelId, moduleKey, null);
  if (open) return revealRequested(activateTab(workspace, open.id));

  const tab = newTab(moduleKey);
  const layoutMode = allTabs(panels).length === 0 ? 'single' : workspace.layoutMode;
  return activateRequested({ ...workspace, layoutMode }, appendTab(panels, panelId, tab), tab);
}

/** A split shows two panels: a requested tab in any further one needs the quadrants. */
export function revealRequested(workspace: Workspace): Workspace {
  const { panels, requested } = workspace;
  const holder = panelHolding(panels, requested?.tabId ?? '');
  return holder && panels.indexOf(holder) >= 2 ? { ...workspace, layoutMode: 'quad' } : workspace;
}

export function openInNewQuadrant(workspace: Workspace, tab: Tab): Workspace {
  const { panels } = workspace;
  if (panels.length >= MAX_QUADRANTS) return workspace;
  return activateRequested(workspace, appendPanel(panels, newPanelId(panels, 'q'), tab), tab);
}

/** A new tab in the panel, whatever is open. */
export function addTab(workspace: Workspace, panelId: string | undefined, tab: Tab): Workspace {
  const { panels, docked, layoutMode } = workspace;
  const hasFreeQuadrant = !docked && layoutMode === 'quad' && panels.length < MAX_QUADRANTS;
  if (hasFreeQuadrant) return openInNewQuadrant(workspace, tab);
  return activateRequested(workspace, appendTab(panels, panelId, tab), tab);
}

function findOpen(
  { panels, covered }: Workspace,
  panelId: string | undefined,
  moduleKey: string,
  data: NavData | null,
): Tab | undefined {
  const identity = identityOf(moduleKey, data);
  return nearestFirst(panels, panelId, covered?.[moduleKey]).find(
    (tab) =>
      tab.moduleKey === moduleKey &&
      (identity === undefined || identity === identityOf(moduleKey, tab.initialNavData)),
  );
}
