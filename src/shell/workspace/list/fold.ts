/*
 * Folds the panels into one for a narrow window and restores the division when it is wide again.
 * `folded` keeps the former panels in `beforeFold`, and `unfolded` merges them with the tabs as
 * they are by then. Tabs are matched by id, but their current objects are the ones kept.
 */
import { withActivePanel } from '../saved/dockGrid';
import {
  allTabs,
  FIRST_PANEL,
  findPanel,
  type Panel,
  panelHolding,
  panelOf,
  samePanel,
  type Tab,
  withoutEmptyPanels,
} from './panels';
import type { Workspace } from './workspace';

/** A narrow window holds one panel. Only the dock remembers what there was before. */
export function folded(workspace: Workspace): Workspace {
  const { narrow, panels, docked, dockPanelId, beforeFold, layout } = workspace;
  // A docked workspace with a layout but no `beforeFold` still goes through the fold, even with
  // one panel, so that there is something to unfold.
  const isFolded = panels.length < 2 && (beforeFold || !layout);
  if (!narrow || isFolded) return workspace;
  return {
    ...workspace,
    panels: [foldPanels(panels, dockPanelId)],
    beforeFold: docked ? (beforeFold ?? panels) : undefined,
  };
}

export function unfolded(workspace: Workspace): Workspace {
  const { beforeFold, layout } = workspace;
  if (!beforeFold) return workspace;
  // With all tabs closed, `unfoldPanels` gives an empty list; this turns it into one empty panel.
  const panels = withoutEmptyPanels(
    unfoldPanels(beforeFold, workspace.dockPanelId, workspace.panels),
  );
  const dockPanelId = panelHolding(panels, tabInFront(workspace.panels) ?? '')?.id;
  return {
    ...workspace,
    panels,
    dockPanelId,
    layout: layout && withActivePanel(layout, dockPanelId),
    beforeFold: undefined,
  };
}

export function foldPanels(panels: Panel[], activePanelId?: string): Panel {
  const tabs = [...byId(allTabs(panels)).values()];
  // The active panel's tab wins, then that of the last panel that has one.
  const inFront = [findPanel(panels, activePanelId), ...panels.toReversed()]
    .map((panel) => tabs.find((tab) => tab.id === panel?.activeTabId))
    .find((tab) => tab);
  const panel = panelOf(panels[0]?.id ?? FIRST_PANEL, tabs);
  return inFront ? { ...panel, activeTabId: inFront.id } : panel;
}

/** The panels from before, without the tabs closed since and with those opened since. */
export function unfoldPanels(
  before: Panel[],
  activePanelId: string | undefined,
  now: Panel[],
): Panel[] {
  const unplaced = byId(allTabs(now));
  // Each tab is handed out once. What remains in `unplaced` was opened since, so `opened` must be
  // read after all former panels are filled.
  const takeBack = ({ id }: Tab) => {
    const tab = unplaced.get(id);
    unplaced.delete(id);
    return tab ?? [];
  };
  const panels = before
    .map((panel) => ({ ...panel, tabs: panel.tabs.flatMap(takeBack) }))
    .filter((panel) => panel.tabs.length > 0);

  const opened = [...unplaced.values()];
  const targetPanel = findPanel(panels, activePanelId) ?? panels[0];
  // Pushing is harmless to `before`, as `flatMap` has just made these arrays.
  if (targetPanel) targetPanel.tabs.push(...opened);
  else if (opened.length > 0)
    panels.push(panelOf((before[0] ?? now[0])?.id ?? FIRST_PANEL, opened));

  const inFront = tabInFront(now);
  return panels.map((panel) => {
    const own = (id?: string | null) => panel.tabs.find((tab) => tab.id === id);
    // The tab now in front wins in its panel; other panels return to their former active tab or,
    // if it was closed, to their last one.
    const active = own(inFront) ?? own(panel.activeTabId) ?? panel.tabs.at(-1);
    const next = { ...panel, activeTabId: active?.id ?? null };
    // An unchanged panel is returned as the former object, so comparisons by identity still hold.
    return before.find((former) => samePanel(former, next)) ?? next;
  });
}

function tabInFront(panels: Panel[]): string | null | undefined {
  return panels.find((panel) => panel.activeTabId)?.activeTabId;
}

/**
 * The first tab with an id wins, and the order of the tabs is kept.
 */
function byId(tabs: Tab[]): Map<string, Tab> {
  const found = new Map<string, Tab>();
  for (const tab of tabs) if (!found.has(tab.id)) found.set(tab.id, tab);
  return found;
}
