/** A screen may have rules of its own for which of its tabs takes a request. */
import type { ModuleKey } from '@contract/navigation';
import type { TabChoice, TabRequest } from '@/kit/screenEntry';
import { findEntry } from '../../moduleRegistry';
import { appendTab, newTab, type Panel, panelHolding, type Tab } from '../list/panels';
import { activateRequested, activateTab, type Workspace } from '../list/workspace';
import { hasFields, type ScreenRequest } from './request';

/**
 * Puts the screen's own rule, if it has one, to all of its open tabs across the panels. Undefined
 * sends the calling route on to its general search.
 */
export function chooseTab(
  panels: Panel[],
  { moduleKey, data, isLegacy }: ScreenRequest,
  route: TabRequest<ModuleKey>['route'],
): TabChoice<ModuleKey> | undefined {
  // Every panel has an active tab of its own, so several entries may have `isActive` set.
  const tabs = panels.flatMap(({ tabs, activeTabId }) =>
    tabs
      .filter((tab) => tab.moduleKey === moduleKey)
      .map(({ id, initialNavData, pinned = false }) => ({
        id,
        data: initialNavData ?? {},
        pinned,
        isActive: id === activeTabId,
      })),
  );
  return findEntry(moduleKey)?.chooseTab?.({ data: data ?? {}, route, isLegacy }, tabs);
}

/** `addTab` places a new tab for which the screen named no neighbour. */
export function applyChoice(
  workspace: Workspace,
  moduleKey: string,
  choice: TabChoice<ModuleKey>,
  addTab: (tab: Tab) => Workspace,
): Workspace {
  // The chosen tab keeps its place and gets the data that the rule returned, which may differ from
  // the request's.
  if (choice.action === 'reuse') return activateTab(workspace, choice.tab.id, choice.data);
  const { panels } = workspace;
  const tab = newTab(moduleKey, hasFields(choice.data) ? choice.data : null);
  const panel = choice.nextTo && panelHolding(panels, choice.nextTo.id);
  // A neighbour that no panel holds is treated like none: `addTab` decides on the place.
  return panel ? activateRequested(workspace, appendTab(panels, panel.id, tab), tab) : addTab(tab);
}
