import {
  appendTab,
  findTab,
  newPanelId,
  type Panel,
  panelHolding,
  panelOf,
  withoutEmptyPanels,
} from './panels';

/** Moves a tab into another panel or, without one, into a new panel on that side. */
export function moveTab(
  panels: Panel[],
  tabId: string,
  toPanelId: string | null,
  side: 'left' | 'right' = 'right',
): Panel[] {
  const tab = findTab(panels, tabId);
  if (!tab) return panels;
  const rest = removeTab(panels, tabId, 0);
  if (toPanelId) return withoutEmptyPanels(appendTab(rest, toPanelId, tab));
  const own = panelOf(newPanelId(panels, `${side}-`), [tab]);
  return withoutEmptyPanels(side === 'left' ? [own, ...rest] : [...rest, own]);
}

export function dropIntoQuadCell(panels: Panel[], tabId: string, cell: number): Panel[] {
  const tab = findTab(panels, tabId);
  const target = panels[cell];
  if (!tab || target === panelHolding(panels, tabId)) return panels;
  const rest = removeTab(panels, tabId, -1);
  return withoutEmptyPanels(
    target ? appendTab(rest, target.id, tab) : [...rest, panelOf(newPanelId(panels, 'q'), [tab])],
  );
}

/** Two panels change contents; their ids stay where they are. */
export function swapPanes(panels: Panel[]): Panel[] {
  const [first, second, third] = panels;
  if (!first || !second || third) return panels;
  return [
    { ...second, id: first.id },
    { ...first, id: second.id },
  ];
}

/** When the tab was in front, the remaining tab at `nextIndex` becomes active. */
function removeTab(panels: Panel[], tabId: string, nextIndex: number): Panel[] {
  return panels.map((panel) => {
    const tabs = panel.tabs.filter((tab) => tab.id !== tabId);
    if (tabs.length === panel.tabs.length) return panel;
    const wasActive = panel.activeTabId === tabId;
    return {
      ...panel,
      tabs,
      activeTabId: wasActive ? (tabs.at(nextIndex)?.id ?? null) : panel.activeTabId,
    };
  });
}
