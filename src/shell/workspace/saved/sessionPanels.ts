/*
 * Converts panels to their stored text and makes stored values usable again. On the way out, tabs
 * are cut down to what a restart may repeat. On the way in, nothing about the value is taken for
 * granted: unusable entries are dropped, ids are made unique and settings fall back to defaults.
 * The caller decides which screens can open.
 */
import { findEntry } from '../../moduleRegistry';
import type { Panel, Tab } from '../list/panels';
import type { Arrangement } from '../list/workspace';
import { screenRequest, without } from '../routing/request';
import { isRecord, recordsIn, type Stored } from './records';

/** The workspace of the layouts without the dock. */
export const SESSION_PANELS_KEY = 'qm_session_panels';

/** Fields that belong to one request: a restart must not act on them again. */
const TRANSIENT_FIELDS = [
  'snippet',
  'quote',
  'searchTerm',
  'sectionIdx',
  'paraIdx',
  'highlight',
  'scrollTarget',
  '_alwaysNew',
  '_ts',
  '_returnContext',
];

/** The saved form of a tab. */
export function trimNavData(tab: Tab): Tab {
  const { id, moduleKey, initialNavData: data, pinned, title, place } = tab;
  // A screen can name further fields of its own to drop, or "all" to lose its whole request, which
  // is then saved as null.
  const own = findEntry(moduleKey)?.transientFields ?? [];
  const initialNavData = data && own !== 'all' ? without(data, ...TRANSIENT_FIELDS, ...own) : null;
  // The optional keys are spread in only when set, so an unpinned, untitled tab takes no room for
  // them in the record.
  return {
    id,
    moduleKey,
    initialNavData,
    ...(pinned && { pinned }),
    ...(title && { title }),
    ...(place !== undefined && { place }),
  };
}

export function trimPanels(panels: Panel[]): Panel[] {
  return panels.map(({ id, activeTabId, tabs }) => ({
    id,
    activeTabId,
    tabs: tabs.map(trimNavData),
  }));
}

export function serializeSessionPanels(workspace: Arrangement & { panels: Panel[] }): string {
  const { panels, layoutMode, dividerPosition, splitAxis } = workspace;
  return JSON.stringify({ panels: trimPanels(panels), layoutMode, dividerPosition, splitAxis });
}

export function savedArrangement(record: Stored = {}): Arrangement {
  const { layoutMode, splitAxis } = record;
  // A missing position becomes NaN and null becomes 0, and both end as 50. The text "70" is
  // accepted as 70. No upper limit is applied here.
  const position = Number(record.dividerPosition);
  return {
    layoutMode: layoutMode === 'quad' || layoutMode === 'single' ? layoutMode : 'auto',
    dividerPosition: Number.isFinite(position) && position > 0 ? position : 50,
    splitAxis: splitAxis === 'vertical' ? splitAxis : 'horizontal',
  };
}

/** Saved panels made fit to show: only tabs that can open, and no id twice. */
export function prepareSavedPanels(saved: unknown, canOpen: (key: string) => boolean): Panel[] {
  // Both sets span all panels, so a tab id found in two panels is kept in the first only.
  const panelIds = new Set<string>();
  const tabIds = new Set<string>();

  const restoreTab = ({
    id,
    moduleKey: key,
    initialNavData,
    pinned,
    title,
    place,
  }: Stored): Tab[] => {
    if (typeof id !== 'string' || typeof key !== 'string' || tabIds.has(id)) return [];
    const { moduleKey, data } = screenRequest(
      key,
      isRecord(initialNavData) ? initialNavData : null,
    );
    if (!canOpen(moduleKey)) return [];
    // Noted only after the tab has passed every check: one that cannot open does not block a later
    // tab with the same id.
    tabIds.add(id);
    // Pin, title and place were given to the screen under its saved key. If screenRequest leads to
    // another module, they are left behind.
    const isPinned = pinned === true && moduleKey === key;
    const isNamed = typeof title === 'string' && title && moduleKey === key;
    return [
      {
        id,
        moduleKey,
        initialNavData: data,
        ...(isPinned && { pinned }),
        ...(isNamed && { title }),
        ...(isRecord(place) && moduleKey === key && { place }),
      },
    ];
  };

  return recordsIn(saved)
    .map((panel) => ({ panel, tabs: recordsIn(panel.tabs).flatMap(restoreTab) }))
    .filter(({ tabs }) => tabs.length > 0)
    .map(({ panel, tabs }, index) => {
      // The index counts the panels left after the filter. At index 1 a second "left" becomes
      // "left-1", and if that is taken too, "left-1-1".
      let id = String(panel.id || `p${index}`);
      while (panelIds.has(id)) id += `-${index}`;
      panelIds.add(id);
      // The saved active tab may have been dropped above, so the first remaining one steps in.
      const active = tabs.find((tab) => tab.id === panel.activeTabId) ?? tabs[0];
      return { id, tabs, activeTabId: active?.id ?? null };
    });
}
