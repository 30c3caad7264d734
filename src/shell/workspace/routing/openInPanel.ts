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
import { hasFields, identityOf, type ScreenRequest } from './request';
import {
  findWordStudyTarget,
  isMorphSearch,
  isMorphSearchTab,
  isWordRequest,
  mergeIntoTab,
  routeWordStudy,
} from './wordStudy';

/** Reuses a fitting tab, looking in that panel first, or opens a new one there. */
export function openModuleInPanel(
  workspace: Workspace,
  panelId: string | undefined,
  request: ScreenRequest,
): Workspace {
  const { panels } = workspace;
  const { moduleKey, data } = request;

  if (isMorphSearch(request)) {
    const searches = data?.search || data?.morph;
    const open = allTabs(panels).find(isMorphSearchTab);
    if (open) return searches ? mergeIntoTab(workspace, open, data) : activateTab(workspace, open);
    if (!searches || request.legacy) {
      return addTab(workspace, panelId, newTab(moduleKey, { ...data, _alwaysNew: true }));
    }
  }

  const target = isWordRequest(request) && findWordStudyTarget(panels, data);
  if (target) return routeWordStudy(workspace, data, target);

  const open = !data?._alwaysNew && nearestFirst(panels, panelId).find(fits(moduleKey, data));
  if (open) return activateTab(workspace, open, hasFields(data) ? data : null);
  return addTab(workspace, panelId, newTab(moduleKey, data));
}

/** Brings a screen's tab to the front, or opens one. */
export function reopenModule(workspace: Workspace, moduleKey: string): Workspace {
  const { panels } = workspace;
  const panelId = activePanelId(workspace);
  const open = nearestFirst(panels, panelId).find(fits(moduleKey, null));
  if (open) return revealRequested(activateTab(workspace, open));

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

function addTab(workspace: Workspace, panelId: string | undefined, tab: Tab): Workspace {
  const { panels, docked, layoutMode } = workspace;
  const hasFreeQuadrant = !docked && layoutMode === 'quad' && panels.length < MAX_QUADRANTS;
  if (hasFreeQuadrant) return openInNewQuadrant(workspace, tab);
  return activateRequested(workspace, appendTab(panels, panelId, tab), tab);
}

function fits(moduleKey: string, data: NavData | null): (tab: Tab) => boolean {
  const identity = identityOf(moduleKey, data);
  return (tab) =>
    tab.moduleKey === moduleKey &&
    (identity === undefined || identity === identityOf(moduleKey, tab.initialNavData));
}
