/** Where a requested screen opens: in a panel, beside it, or in another one. */
import type { BesideOptions, NavData } from '@contract/navigation';
import { newRecordId } from '@/utils/ids';
import { findEntry } from '../../moduleRegistry';
import {
  allTabs,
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
import { hasFields, identityOf, type ScreenRequest, without } from './request';

/** Reuses a fitting tab, looking in that panel first, or opens a new one there. */
export function openModuleInPanel(
  workspace: Workspace,
  panelId: string | undefined,
  request: ScreenRequest,
): Workspace {
  // There are four attempts, and the first that succeeds ends the search: the tab that holds this
  // very data object, the choice of chooseTab, an open tab from findOpen, and at last a new tab.
  const { panels } = workspace;
  const { moduleKey, data } = request;

  // Back asks for what a tab may show still: that one comes forward as it was left.
  const same = allTabs(panels).find((tab) => data && tab.initialNavData === data);
  // The match is by object identity, so a copy with equal fields does not count. No data is passed
  // on, since the tab has it already.
  if (same) return activateTab(workspace, same.id);

  const add = (tab: Tab) => addTab(workspace, panelId, tab);
  // A choice made here goes before the general search below, which knows nothing of pins or of one
  // screen giving way to another.
  const choice = chooseTab(panels, request, 'inPanel');
  if (choice) return applyChoice(workspace, moduleKey, choice, add);

  // _alwaysNew skips the search, so the request goes straight to a new tab.
  const open = !data?._alwaysNew && findOpen(workspace, panelId, moduleKey, data);
  // Data without fields is passed as null, so that the tab keeps what it shows. An empty object
  // sent to l1 leaves it at book 1, chapter 3.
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
  // The tabs are counted and not the panels, so panels without tabs are taken as an empty
  // workspace too.
  const layoutMode = allTabs(panels).length === 0 ? 'single' : workspace.layoutMode;
  // The tab is appended directly and not through addTab, so it takes no free quadrant, even in
  // quad mode.
  return activateRequested({ ...workspace, layoutMode }, appendTab(panels, panelId, tab), tab);
}

/** A split shows two panels: a requested tab in any further one needs the quadrants. */
function revealRequested(workspace: Workspace): Workspace {
  const { panels, requested } = workspace;
  // Indexes 0 and 1 are the two sides of a split and leave the mode alone; a tab in the third
  // panel, index 2, switches it to quad.
  const holder = panelHolding(panels, requested?.tabId ?? '');
  return holder && panels.indexOf(holder) >= 2 ? { ...workspace, layoutMode: 'quad' } : workspace;
}

export function openInNewQuadrant(workspace: Workspace, tab: Tab): Workspace {
  const { panels } = workspace;
  // In a full workspace the tab would be dropped without a sign, so addTab and addInOtherPanel
  // check for room before they come here.
  if (panels.length >= MAX_QUADRANTS) return workspace;
  return activateRequested(workspace, appendPanel(panels, newPanelId(panels, 'q'), tab), tab);
}

/** A new tab in the panel, whatever is open. */
export function addTab(workspace: Workspace, panelId: string | undefined, tab: Tab): Workspace {
  const { panels, docked, layoutMode } = workspace;
  // In quad mode two panels become three and panelId is ignored. In a dock, in another mode or
  // with no quadrant left, the tab goes to the panel that was asked for.
  const hasFreeQuadrant = !docked && layoutMode === 'quad' && panels.length < MAX_QUADRANTS;
  if (hasFreeQuadrant) return openInNewQuadrant(workspace, tab);
  return activateRequested(workspace, appendTab(panels, panelId, tab), tab);
}

/**
 * Without an identity in the request, the first tab with the module key will do. With one, the
 * tab's own identity must be equal: book 1 as a number finds the tab that holds it as text, but
 * book 9 does not. The order of nearestFirst decides between several that fit.
 */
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

/** Opens a screen beside the panel of the one that asks. */
export function openInSplit(
  workspace: Workspace,
  panelId: string | undefined,
  request: ScreenRequest,
  options?: BesideOptions,
): Workspace {
  const { panels, narrow, docked } = workspace;
  // This test has to come before the one for the dock: a window that is both narrow and docked
  // opens the screen in its first panel and gets no new group.
  if (narrow) return openModuleInPanel(workspace, panels[0]?.id, request);
  if (docked) return openInNewDockGroup(workspace, panelId, request, options);
  if (panels.length > 1) return openModuleInPanel(workspace, 'right', request);

  // From here there is at most one panel, and no open tab is looked for: a screen that asks for
  // its own kind gets a second one beside it.
  const tab = newTab(request.moduleKey, request.data);
  // Closing the left side leaves "right" as the only panel.
  const id = findPanel(panels, 'right') ? newPanelId(panels, 'right-') : 'right';
  return activateRequested(
    { ...workspace, dividerPosition: 50 },
    appendPanel(panels, id, tab),
    tab,
  );
}

function openInNewDockGroup(
  workspace: Workspace,
  panelId: string | undefined,
  request: ScreenRequest,
  { direction = 'right', staysInView }: BesideOptions = {},
): Workspace {
  const { panels, dockPanelId } = workspace;
  // The asking panel comes first, then the one in front in the dock, then the first panel; in an
  // empty workspace it stays undefined.
  const reference = findPanel(panels, panelId) ?? findPanel(panels, dockPanelId) ?? panels[0];
  // Reusing a tab in the reference panel would put it in front of the asking screen, so with
  // staysInView that panel is left out.
  const reusable = staysInView ? panels.filter((panel) => panel !== reference) : panels;
  const target = panelToReuse(reusable, reference, request);
  // The target only tells openModuleInPanel where findOpen starts and where a new tab goes; it
  // chooses the tab itself, over the whole workspace.
  if (target) return openModuleInPanel(workspace, target.id, request);

  // _alwaysNew belongs to this one opening and not to the screen, so the new tab does not keep it.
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
  if (choice) {
    // A choice settles the matter even if it names no tab: the result is then undefined, the
    // caller makes a new group, and the holders below are not considered. For a new tab the panel
    // is that of its neighbour.
    const tab = choice.action === 'reuse' ? choice.tab : choice.nextTo;
    return tab && panelHolding(panels, tab.id);
  }
  if (request.data?._alwaysNew) return undefined;
  const holders = panels.filter((panel) => panel.tabs.some(isOf(request.moduleKey)));
  // With n1 in the asking group and n2 in another, the other group wins; the asking group is used
  // when it alone has the screen.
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
  // This choice sees the panels before minIndex too, so a book that is open in the first panel is
  // found there.
  const choice = chooseTab(workspace.panels, request, 'otherPanel');
  if (choice) return revealRequested(applyChoice(workspace, moduleKey, choice, add));

  const { panels } = workspace;
  // With minIndex 2 the first two panels are cut off, and Notes open in the second one do not
  // count. With 0 nothing is cut off.
  const inFront = nearestFirst(panels.slice(minIndex), activePanelId(workspace), undefined);
  const open = inFront.find(isOf(moduleKey));
  if (open && !data?._alwaysNew) return revealRequested(activateTab(workspace, open.id, data));
  const tab = newTab(moduleKey, data);
  // A holder together with a new tab means that _alwaysNew refused the open one; the new tab then
  // joins it in its panel.
  const holder = open && panelHolding(panels, open.id);
  return revealRequested(
    holder ? activateRequested(workspace, appendTab(panels, holder.id, tab), tab) : add(tab),
  );
}

function addInOtherPanel(workspace: Workspace, tab: Tab): Workspace {
  const { panels } = workspace;
  const neighbourKey = findEntry(tab.moduleKey)?.opensNextTo;
  const preferred = neighbourKey && panels.find((panel) => panel.tabs.some(isOf(neighbourKey)));
  // With no quadrant left, the last panel takes the tab, even if the preferred neighbour is in
  // another one. This also keeps openInNewQuadrant from being called on a full workspace.
  const target = panels.length >= MAX_QUADRANTS ? panels.at(-1) : preferred;
  if (!target) return openInNewQuadrant(workspace, tab);
  return activateRequested(workspace, appendTab(panels, target.id, tab), tab);
}

function isOf(moduleKey: string): (tab: Tab) => boolean {
  return (tab) => tab.moduleKey === moduleKey;
}
