import type { Direction, NavData } from '@contract/navigation';
import type { DockLayout } from '../saved/dockGrid';
import {
  activeTab,
  changeTab,
  FIRST_PANEL,
  findPanel,
  type Panel,
  panelHolding,
  selectTab,
  type Tab,
  withoutEmptyPanels,
} from './panels';

/** How the panels stand when the dock is off. */
export interface Arrangement {
  layoutMode: 'auto' | 'quad' | 'single';
  /** The width of a split's first pane, in percent. */
  dividerPosition: number;
  splitAxis: 'horizontal' | 'vertical';
}

/** Where the dock puts the next new panel. */
export interface PlacementHint {
  refPanelId?: string;
  direction: Direction;
}

/** The whole workspace as plain data; every change makes a new one. */
export interface Workspace extends Arrangement {
  panels: Panel[];
  docked: boolean;
  narrow: boolean;
  /** The dock's layout as it was loaded or last reported. */
  layout?: DockLayout;
  /** The panel of the dock's active group. */
  dockPanelId?: string;
  hint?: PlacementHint;
  /** The dock's panels from before a narrow window folded them into one. */
  beforeFold?: Panel[];
  /** By screen, the tab of it that another one covered last. */
  covered?: Record<string, string>;
  /** The tab that the last request was for: a new record for every request. */
  requested?: { tabId: string };
}

export const MAX_QUADRANTS = 4;

export function showsDock({ docked, narrow }: Workspace): boolean {
  return docked && !narrow;
}

export function activePanelId(workspace: Workspace): string {
  const panel = showsDock(workspace) && findPanel(workspace.panels, workspace.dockPanelId);
  return panel ? panel.id : FIRST_PANEL;
}

/** The tab that the user works in. */
export function tabInFront(workspace: Workspace): Tab | undefined {
  const { panels } = workspace;
  const panel = findPanel(panels, activePanelId(workspace)) ?? panels[0];
  return panel && activeTab(panel);
}

export function rememberCovered(before: Workspace, now: Workspace): Workspace {
  if (now.panels === before.panels) return now;
  const inFront = new Set(now.panels.map((panel) => panel.activeTabId));
  const covered = before.panels
    .flatMap((panel) => activeTab(panel) ?? [])
    .filter((tab) => !inFront.has(tab.id))
    .map((tab) => [tab.moduleKey, tab.id]);
  if (covered.length === 0) return now;
  return { ...now, covered: { ...now.covered, ...Object.fromEntries(covered) } };
}

/** Takes the new panels, and activates the tab that a request ended in. */
export function activateRequested(
  workspace: Workspace,
  panels: Panel[],
  { id }: Pick<Tab, 'id'>,
): Workspace {
  return { ...workspace, panels: selectTab(panels, id), requested: { tabId: id } };
}

/** Brings an open tab to the front, with other data when some is given. */
export function activateTab(workspace: Workspace, id: string, data?: NavData | null): Workspace {
  const { panels } = workspace;
  const changed =
    data && changeTab(panels, id, ({ place: _, ...tab }) => ({ ...tab, initialNavData: data }));
  return activateRequested(workspace, changed ?? panels, { id });
}

export function closeTab(workspace: Workspace, tabId: string): Workspace {
  const holder = panelHolding(workspace.panels, tabId);
  if (!holder) return workspace;
  const tabs = holder.tabs.filter((tab) => tab.id !== tabId);
  const shrunk = { ...holder, tabs, activeTabId: tabs.at(-1)?.id ?? null };
  const panels = withoutEmptyPanels(workspace.panels.map((it) => (it === holder ? shrunk : it)));
  return { ...workspace, panels, layoutMode: panels.length < 2 ? 'auto' : workspace.layoutMode };
}
