import type { NavData } from '@contract/navigation';
import { randomLetters } from '@/utils/ids';

/** One open screen. */
export interface Tab {
  id: string;
  moduleKey: string;
  /** What the screen was opened with, updated as it reports what it shows. */
  initialNavData?: NavData | null;
  pinned?: boolean;
  /** The book, debate or document that it shows. */
  title?: string;
  /** Where the user is in it, in the screen's own terms. */
  place?: unknown;
}

/** One group of tabs: a pane of the dock, a quadrant, or one side of a split. */
export interface Panel {
  id: string;
  tabs: Tab[];
  activeTabId: string | null;
}

export const FIRST_PANEL = 'left';

export function newTab(moduleKey: string, initialNavData: NavData | null = null): Tab {
  return { id: `${moduleKey}-${Date.now()}-${randomLetters(5)}`, moduleKey, initialNavData };
}

/** The first tab of a workspace needs no random part in its id. */
export function firstTab(moduleKey: string): Tab {
  return { id: `${moduleKey}-${Date.now()}`, moduleKey };
}

export function panelOf(id: string, tabs: Tab[] = []): Panel {
  return { id, tabs, activeTabId: tabs[0]?.id ?? null };
}

/** A name made of the time, a little later when a panel of the same moment has it. */
export function newPanelId(panels: Panel[], prefix: string): string {
  let time = Date.now();
  while (findPanel(panels, prefix + time)) time += 1;
  return prefix + time;
}

export function allTabs(panels: Panel[]): Tab[] {
  return panels.flatMap((panel) => panel.tabs);
}

export function findPanel(panels: Panel[], id: string | null | undefined): Panel | undefined {
  return panels.find((panel) => panel.id === id);
}

export function findTab(panels: Panel[], tabId: string): Tab | undefined {
  return allTabs(panels).find((tab) => tab.id === tabId);
}

export function panelHolding(panels: Panel[], tabId: string): Panel | undefined {
  return panels.find((panel) => panel.tabs.some((tab) => tab.id === tabId));
}

export function activeTab(panel: Panel): Tab | undefined {
  return panel.tabs.find((tab) => tab.id === panel.activeTabId);
}

/**
 * The tabs as a search meets them: one panel ahead of the others, and in each its active tab, then
 * the one that was last on view.
 */
export function nearestFirst(
  panels: Panel[],
  panelId: string | undefined,
  lastOnView: string | undefined,
): Tab[] {
  return moveToFront(panels, panelId).flatMap((panel) =>
    moveToFront(moveToFront(panel.tabs, lastOnView), panel.activeTabId),
  );
}

function moveToFront<T extends { id: string }>(list: T[], id: string | null | undefined): T[] {
  return [...list.filter((item) => item.id === id), ...list.filter((item) => item.id !== id)];
}

export function selectTab(panels: Panel[], tabId: string): Panel[] {
  const holder = panelHolding(panels, tabId);
  if (!holder || holder.activeTabId === tabId) return panels;
  return panels.map((panel) => (panel === holder ? { ...panel, activeTabId: tabId } : panel));
}

export function changeTab(panels: Panel[], tabId: string, change: (tab: Tab) => Tab): Panel[] {
  const holder = panelHolding(panels, tabId);
  if (!holder) return panels;
  const tabs = holder.tabs.map((tab) => (tab.id === tabId ? change(tab) : tab));
  return panels.map((panel) => (panel === holder ? { ...panel, tabs } : panel));
}

export function togglePin(panels: Panel[], tabId: string): Panel[] {
  return changeTab(panels, tabId, (tab) => ({ ...tab, pinned: !tab.pinned }));
}

export function updateTabNavData(panels: Panel[], tabId: string, data: NavData): Panel[] {
  return changeTab(panels, tabId, (tab) => ({
    ...tab,
    initialNavData: { ...tab.initialNavData, ...data },
  }));
}

export function nameTab(panels: Panel[], tabId: string, title?: string): Panel[] {
  if (findTab(panels, tabId)?.title === title) return panels;
  return changeTab(panels, tabId, (tab) => ({ ...tab, title }));
}

export function placeTab(panels: Panel[], tabId: string, place: unknown): Panel[] {
  const before = findTab(panels, tabId)?.place;
  if (JSON.stringify(before) === JSON.stringify(place)) return panels;
  return changeTab(panels, tabId, (tab) => ({ ...tab, place }));
}

/** Puts a tab in front of a panel, or of the first panel when none has that id. */
export function appendTab(panels: Panel[], panelId: string | undefined, tab: Tab): Panel[] {
  const target = findPanel(panels, panelId) ?? panels[0];
  if (!target) return [panelOf(FIRST_PANEL, [tab])];
  const grown = { ...target, tabs: [...target.tabs, tab], activeTabId: tab.id };
  return panels.map((panel) => (panel === target ? grown : panel));
}

/** A new last panel; the empty one that stands in for a workspace without tabs gives way. */
export function appendPanel(panels: Panel[], id: string, tab: Tab): Panel[] {
  return withoutEmptyPanels([...panels, panelOf(id, [tab])]);
}

/** When no tab is left at all, the first panel stays. */
export function withoutEmptyPanels(panels: Panel[]): Panel[] {
  const filled = panels.filter((panel) => panel.tabs.length > 0);
  return filled.length > 0 ? filled : [panelOf(panels[0]?.id ?? FIRST_PANEL)];
}

/** Whether two panels hold the very same tabs, with the same one in front. */
export function samePanel(one: Panel, other: Panel | undefined): boolean {
  return (
    one.id === other?.id &&
    one.activeTabId === other.activeTabId &&
    one.tabs.length === other.tabs.length &&
    one.tabs.every((tab, index) => tab === other.tabs[index])
  );
}

export function samePanels(these: Panel[], those: Panel[]): boolean {
  return these.length === those.length && these.every((panel, i) => samePanel(panel, those[i]));
}
