/*
 * Keeps the dock's groups and the workspace's list of panels in step, in both directions.
 * `reconcile` carries the list into the dock, and `derive` reads the dock back into a list after
 * the user has rearranged it. Both rely on the links from group to panel id in `DockState`, which
 * they also update. Views carry the ids of their tabs, so either side can look up the other's.
 */
import type { Direction } from '@contract/navigation';
import type { DockviewApi, DockviewGroupPanel as Group, IDockviewPanel } from 'dockview-react';
import { allTabs, findPanel, findTab, type Panel, type Tab } from '../list/panels';
import type { PlacementHint } from '../list/workspace';
import { DOCK_CONTENT, DOCK_TAB } from '../saved/dockGrid';
import { tabLabel } from '../tabs/tabLabel';
import { withHiddenPanes } from './hiddenPanes';

/** The dock's groups, and which panel each of them shows. */
export interface DockState {
  api: DockviewApi;
  panelIds: Map<Group, string>;
  /**
   * Counts the ids made here, so that two made in the same millisecond still differ.
   */
  seq: number;
}

const SIDES = { left: 'left', right: 'right', above: 'top', below: 'bottom' } as const;

export function makeDockState(api: DockviewApi): DockState {
  return { api, panelIds: new Map(), seq: 0 };
}

/**
 * Unlinks the group that had the panel before, so one panel id never leads to two groups of the
 * dock.
 */
export function linkPanelGroup(state: DockState, panelId: string, group: Group): void {
  const former = groupOf(state, panelId);
  if (former) state.panelIds.delete(former);
  state.panelIds.set(group, panelId);
}

/** A group goes away with its last view, even in the middle of reconciling. */
function groupOf({ api, panelIds }: DockState, panelId: string | undefined): Group | undefined {
  // The check for an id matters: without it, a missing id would equal the missing link of any
  // unlinked group.
  return api.groups.find((group) => panelId && panelIds.get(group) === panelId);
}

/** Makes the dock show the panels. */
export function reconcile(state: DockState, panels: Panel[], hint?: PlacementHint): void {
  const { api, panelIds } = state;
  const open = new Set(allTabs(panels).map((tab) => tab.id));
  // Closed views go first, since that may remove groups whose links the next loop then drops.
  for (const view of api.panels) if (!open.has(view.id)) api.removePanel(view);
  for (const [group, panelId] of panelIds) {
    if (!api.groups.includes(group) || !findPanel(panels, panelId)) panelIds.delete(group);
  }

  // The hint serves one placement; later ones go to the right of the active group, or of the last
  // group when none is active.
  let unusedHint = hint;
  const placement = () => {
    const { refPanelId, direction = 'right' } = unusedHint ?? {};
    unusedHint = undefined;
    const referenceGroup = groupOf(state, refPanelId) ?? api.activeGroup ?? api.groups.at(-1);
    const known: Direction = Object.hasOwn(SIDES, direction) ? direction : 'right';
    return referenceGroup && { referenceGroup, direction: known };
  };

  const intoOwnGroup = (tab: Tab, view: IDockviewPanel | undefined): Group => {
    if (!view) return api.addPanel({ ...optionsOf(tab, panels), position: placement() }).group;
    // A view in a group that no panel is linked to stays there, and the caller links that group to
    // the panel. The test comes before `placement()`, so this case doesn't use up the hint.
    const beside = panelIds.has(view.group) && placement();
    if (beside) {
      const position = SIDES[beside.direction];
      view.api.moveTo({ group: beside.referenceGroup, position, skipSetActive: true });
    }
    // Read after the move, which may have put the view into another group.
    return view.group;
  };

  for (const panel of panels) {
    panel.tabs.forEach((tab, index) => {
      // Looked up again for each tab: the first tab of a new panel creates and links the group
      // that the second one then finds.
      const group = groupOf(state, panel.id);
      const view = api.getPanel(tab.id);
      if (!group) linkPanelGroup(state, panel.id, intoOwnGroup(tab, view));
      else if (!view) {
        const position = { referenceGroup: group, index };
        api.addPanel({ ...optionsOf(tab, panels), position, inactive: true });
      } else if (view.group !== group) view.api.moveTo({ group, index, skipSetActive: true });
    });

    const view = api.getPanel(panel.activeTabId ?? '');
    // Changes the tab in front within its group, but leaves the dock's active group as it is.
    if (view && view.group.activePanel !== view) {
      view.group.model.openPanel(view, { skipSetGroupActive: true });
    }
  }
}

/** The panels as the dock shows them now: those from before in their order, then the new ones. */
export function derive(state: DockState, previous: Panel[]): Panel[] {
  // Views without a tab in `previous` are skipped, and so is a group in which no known tab is
  // left.
  const shown = state.api.groups.flatMap((group) => {
    const tabs = group.panels.flatMap((view) => findTab(previous, view.id) ?? []);
    const active = tabs.find((tab) => tab.id === group.activePanel?.id) ?? tabs[0];
    return active ? { id: panelIdOf(state, group), tabs, activeTabId: active.id } : [];
  });
  // With A and B before and the groups now in the order C, B, A, the result is A, B, C.
  return [
    ...previous.flatMap(({ id }) => findPanel(shown, id) ?? []),
    ...shown.filter(({ id }) => !findPanel(previous, id)),
  ];
}

function panelIdOf(state: DockState, group: Group): string {
  // A made-up id is stored at once, so the next `derive` gives the same group the same id.
  const id = state.panelIds.get(group) ?? `g${group.id}-${Date.now().toString(36)}${++state.seq}`;
  state.panelIds.set(group, id);
  return id;
}

/** The dock speaks the title: "Start Writing opened". */
function optionsOf(tab: Tab, panels: Panel[]) {
  const { id } = tab;
  const title = tabLabel(tab, panels);
  return { id, component: DOCK_CONTENT, tabComponent: DOCK_TAB, params: { tabId: id }, title };
}

/** True when it maximised the tab's group, false when it restored the layout. */
export function toggleMaximize(api: DockviewApi, tabId: string): boolean {
  const view = api.getPanel(tabId);
  if (api.hasMaximizedGroup()) withHiddenPanes(api, () => api.exitMaximizedGroup());
  else if (view) api.maximizeGroup(view);
  // Asks the dock itself, so an unknown tab with nothing maximised gives false.
  return api.hasMaximizedGroup();
}
