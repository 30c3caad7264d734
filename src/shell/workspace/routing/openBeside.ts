/*
 * Places a requested screen away from the one that asks: in the right side of a split, a dock
 * group or a further quadrant. The routes turn one workspace into the next and leave storing it to
 * the caller. Where open tabs are searched, a screen's own rule goes before the general search,
 * and `_alwaysNew` keeps the latter from reusing a tab.
 */
import type { BesideOptions } from '@contract/navigation';
import { newRecordId } from '@/utils/ids';
import { findEntry } from '../../moduleRegistry';
import {
  appendPanel,
  appendTab,
  findPanel,
  nearestFirst,
  newPanelId,
  newTab,
  type Panel,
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
import { openInNewQuadrant, openModuleInPanel, revealRequested } from './openInPanel';
import { type ScreenRequest, without } from './request';

/** Opens a screen beside the panel of the one that asks. */
export function openInSplit(
  workspace: Workspace,
  panelId: string | undefined,
  request: ScreenRequest,
  options?: BesideOptions,
): Workspace {
  const { panels, narrow, docked } = workspace;
  if (narrow) return openModuleInPanel(workspace, panels[0]?.id, request);
  if (docked) return openInNewDockGroup(workspace, panelId, request, options);
  if (panels.length > 1) return openModuleInPanel(workspace, 'right', request);

  const tab = newTab(request.moduleKey, request.data);
  // Closing the left side leaves "right" as the only panel.
  const id = findPanel(panels, 'right') ? newPanelId(panels, 'right-') : 'right';
  return activateRequested(
    { ...workspace, dividerPosition: 50 },
    appendPanel(panels, id, tab),
    tab,
  );
}

export function openInNewDockGroup(
  workspace: Workspace,
  panelId: string | undefined,
  request: ScreenRequest,
  { direction = 'right', staysInView }: BesideOptions = {},
): Workspace {
  const { panels, dockPanelId } = workspace;
  // The panel that asks may be unknown or gone; the dock's panel and then the first one stand in
  // for it.
  const reference = findPanel(panels, panelId) ?? findPanel(panels, dockPanelId) ?? panels[0];
  // With `staysInView` the reference panel is no candidate, so the new screen cannot cover what it
  // shows.
  const reusable = staysInView ? panels.filter((panel) => panel !== reference) : panels;
  const target = panelToReuse(reusable, reference, request);
  if (target) return openModuleInPanel(workspace, target.id, request);

  // The flag has done its work by now and would otherwise stay in the tab's data.
  const tab = newTab(request.moduleKey, request.data && without(request.data, '_alwaysNew'));
  const id = newRecordId('d', 3);
  const hint = { refPanelId: reference?.id, direction };
  return activateRequested({ ...workspace, hint }, appendPanel(panels, id, tab), tab);
}

function panelToReuse(
  panels: Panel[],
  reference: Panel | undefined,
  request: ScreenRequest,
): Panel | undefined {
  const choice = chooseTab(panels, request, 'beside');
  // The screen's rule is final: a new tab without a neighbour gives undefined, and so a new group,
  // even if other panels hold the screen.
  if (choice) {
    const tab = choice.action === 'reuse' ? choice.tab : choice.nextTo;
    return tab && panelHolding(panels, tab.id);
  }
  if (request.data?._alwaysNew) return undefined;
  const holders = panels.filter((panel) => panel.tabs.some(isOf(request.moduleKey)));
  // The reference panel is reused only when no other candidate holds the screen.
  return holders.find((panel) => panel !== reference) ?? holders[0];
}

/** Opens a screen in a panel beyond the ones in use: those before `minIndex`. */
export function openInOtherPanel(
  workspace: Workspace,
  request: ScreenRequest,
  minIndex = 2,
): Workspace {
  const { moduleKey, data } = request;
  const add = (tab: Tab) => addInOtherPanel(workspace, tab);
  const choice = chooseTab(workspace.panels, request, 'otherPanel');
  if (choice) return revealRequested(applyChoice(workspace, moduleKey, choice, add));

  const { panels } = workspace;
  // Only this search keeps to `minIndex`: with 2 and four panels it sees those at 2 and 3, while
  // the screen's rule above was shown the tabs of all four.
  const inFront = nearestFirst(panels.slice(minIndex), activePanelId(workspace), undefined);
  const open = inFront.find(isOf(moduleKey));
  if (open && !data?._alwaysNew) return revealRequested(activateTab(workspace, open.id, data));
  const tab = newTab(moduleKey, data);
  // A tab that `_alwaysNew` kept from being reused still decides the panel: the new tab joins it
  // there.
  const holder = open && panelHolding(panels, open.id);
  return revealRequested(
    holder ? activateRequested(workspace, appendTab(panels, holder.id, tab), tab) : add(tab),
  );
}

function addInOtherPanel(workspace: Workspace, tab: Tab): Workspace {
  const { panels } = workspace;
  const neighbourKey = findEntry(tab.moduleKey)?.opensNextTo;
  const preferred = neighbourKey && panels.find((panel) => panel.tabs.some(isOf(neighbourKey)));
  // At the limit the last panel takes the tab, even before the preferred one, because
  // `openInNewQuadrant` would return the workspace unchanged and the tab would be lost.
  const target = panels.length >= MAX_QUADRANTS ? panels.at(-1) : preferred;
  if (!target) return openInNewQuadrant(workspace, tab);
  return activateRequested(workspace, appendTab(panels, target.id, tab), tab);
}

function isOf(moduleKey: string): (tab: Tab) => boolean {
  return (tab) => tab.moduleKey === moduleKey;
}
