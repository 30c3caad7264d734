import type { Direction } from '@contract/navigation';
import { newRecordId } from '@/utils/ids';
import {
  activeTab,
  allTabs,
  appendPanel,
  appendTab,
  findPanel,
  newPanelId,
  newTab,
  type Panel,
  panelHolding,
  type Tab,
} from '../list/panels';
import { activateRequested, activateTab, MAX_QUADRANTS, type Workspace } from '../list/workspace';
import { openInNewQuadrant, openModuleInPanel, revealRequested } from './openInPanel';
import { type ScreenRequest, without } from './request';
import {
  findWordStudyTarget,
  isMorphSearch,
  isMorphSearchTab,
  isWordRequest,
  mergeIntoTab,
  namesStrongsNumber,
  openNextTo,
  routeWordStudy,
} from './wordStudy';

/** Opens a screen beside the panel of the one that asks. */
export function openInSplit(
  workspace: Workspace,
  panelId: string | undefined,
  request: ScreenRequest,
  direction?: Direction,
): Workspace {
  const { panels, narrow, docked } = workspace;
  if (narrow) return openModuleInPanel(workspace, panels[0]?.id, request);
  if (docked) return openInNewDockGroup(workspace, panelId, request, direction);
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
  direction: Direction = 'right',
): Workspace {
  const { panels, dockPanelId } = workspace;
  const reference = findPanel(panels, panelId) ?? findPanel(panels, dockPanelId) ?? panels[0];
  const target = panelToReuse(panels, reference, request);
  if (target) return openModuleInPanel(workspace, target.id, request);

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
  if (isWordRequest(request)) {
    const target = findWordStudyTarget(panels, request.data);
    return target && panelHolding(panels, target.tab.id);
  }
  if (request.data?._alwaysNew) return undefined;
  const holders = panels.filter((panel) => panel.tabs.some(isOf(request.moduleKey)));
  return holders.find((panel) => panel !== reference) ?? holders[0];
}

/** Opens a screen in a panel beyond the ones in use: those before `minIndex`. */
export function openInOtherPanel(
  workspace: Workspace,
  request: ScreenRequest,
  minIndex = 2,
): Workspace {
  const reused =
    inWordStudy(workspace, request) ??
    (request.moduleKey === 'LIBRARY'
      ? inLibrary(workspace, request)
      : inOpenTab(workspace, request, minIndex));
  return revealRequested(reused ?? inNewTab(workspace, request));
}

function inWordStudy(workspace: Workspace, request: ScreenRequest): Workspace | undefined {
  const { moduleKey, data } = request;
  const target = namesStrongsNumber(request) && findWordStudyTarget(workspace.panels, data);
  if (target) return routeWordStudy(workspace, data, target);
  if (!isMorphSearch(request)) return undefined;

  const tabs = allTabs(workspace.panels);
  const search = tabs.find(isMorphSearchTab);
  if (search) return mergeIntoTab(workspace, search, data);
  const study = tabs.find(isOf(moduleKey));
  return study && openNextTo(workspace, study, without(data, '_alwaysNew'));
}

function inLibrary(
  workspace: Workspace,
  { moduleKey, data }: ScreenRequest,
): Workspace | undefined {
  const { panels } = workspace;
  const tabs = allTabs(panels).filter(isOf(moduleKey));
  const bookId = !data?._alwaysNew && data?.openBookId;
  const ofBook = tabs.filter((tab) => bookId && tab.initialNavData?.openBookId === bookId);
  const book = ofBook.find((tab) => panels.some((panel) => activeTab(panel) === tab)) ?? ofBook[0];
  if (book) return activateTab(workspace, book, data);
  return tabs[0] && openNextTo(workspace, tabs[0], data);
}

function inOpenTab(
  workspace: Workspace,
  { moduleKey, data }: ScreenRequest,
  minIndex: number,
): Workspace | undefined {
  const open = allTabs(workspace.panels.slice(minIndex)).find(isOf(moduleKey));
  return open && activateTab(workspace, open, data);
}

function inNewTab(workspace: Workspace, { moduleKey, data }: ScreenRequest): Workspace {
  const { panels } = workspace;
  const tab = newTab(moduleKey, data);
  const withVerseStudy = panels.find((panel) => panel.tabs.some(isOf('VERSE STUDY')));
  const targetPanel =
    panels.length >= MAX_QUADRANTS ? panels.at(-1) : moduleKey === 'LIBRARY' && withVerseStudy;
  if (!targetPanel) return openInNewQuadrant(workspace, tab);
  return activateRequested(workspace, appendTab(panels, targetPanel.id, tab), tab);
}

function isOf(moduleKey: string): (tab: Tab) => boolean {
  return (tab) => tab.moduleKey === moduleKey;
}
