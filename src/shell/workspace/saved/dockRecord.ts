/*
 * Loads and saves the dock's record, and settles whether it or the record of the other layouts
 * counts. A saved dock record carries a signature of the other record's text; if that text has
 * changed since, the dock record is passed over. loadDockLayout then works down from the stored
 * dock to one rebuilt from its panels, to the other layouts' panels, and to a single fallback tab.
 * savedActiveModule follows the same rule of precedence but only reads a key.
 */
import { allTabs, FIRST_PANEL, type Panel, panelOf, type Tab } from '../list/panels';
import { buildDock, type DockLayout, pruneDock, viewsOf } from './dockGrid';
import { isRecord, parseRecord, recordsIn, type Stored } from './records';
import { savedArrangement, trimPanels } from './sessionPanels';

export const DOCK_LAYOUT_KEY = 'qm_dock_layout_v1';

/** The stored texts of the dock's record and of the other layouts'. */
interface SavedTexts {
  dockRaw?: string | null;
  oldRaw?: string | null;
}

interface Sources extends SavedTexts {
  /**
   * Gets undefined when there is no record, and must then return an empty list for the next source
   * to be tried.
   */
  prepare(saved: unknown): Panel[];
  fallbackTab(): Tab | undefined;
}

interface LoadedDock {
  /**
   * The value v1 also covers a dock rebuilt from the record's own panels; only empty comes without
   * a layout.
   */
  source: 'v1' | 'migrated' | 'default' | 'empty';
  panels: Panel[];
  layout?: DockLayout;
}

/** Ties a dock record to the other layouts' record: when that changes, it is the newer one. */
export function layoutSignature(text: string | null | undefined): string {
  const units = text ?? '';
  let hash = 5381;
  for (let i = 0; i < units.length; i += 1)
    hash = (Math.imul(hash, 33) ^ units.charCodeAt(i)) >>> 0;
  return `${units.length}:${hash.toString(36)}`;
}

export function loadDockLayout({ prepare, fallbackTab, ...texts }: Sources): LoadedDock {
  const record = currentDockRecord(texts);
  const panels = prepare(record?.panels);
  // The dock is pruned to the tabs that prepare returned, so it cannot show one that was dropped
  // there.
  const dock = pruneDock(record?.dock, allTabs(panels));
  if (dock) return { source: 'v1', panels, layout: { dock, groupPanel: groupPanelOf(record) } };

  const old = parseRecord(texts.oldRaw);
  const built = (source: LoadedDock['source'], panels: Panel[]) => ({
    source,
    panels,
    layout: buildDock(panels, savedArrangement(old)),
  });
  // Its groups may be gone: in a narrow window others were opened, and all that it showed was closed.
  if (panels.length > 0) return built('v1', panels);

  const migrated = prepare(old?.panels);
  if (migrated.length > 0) return built('migrated', migrated);

  // Called only when neither record gave a panel.
  const tab = fallbackTab();
  return tab ? built('default', [panelOf(FIRST_PANEL, [tab])]) : { source: 'empty', panels: [] };
}

export function serializeDockLayout(record: DockLayout & { panels: Panel[]; oldSig: string }) {
  const { panels, dock, groupPanel, oldSig } = record;
  // Entries are renewed from the present tabs, keeping the other fields that the dock stored with
  // them.
  const views = viewsOf(allTabs(panels), dock.panels);
  return JSON.stringify({
    v: 1,
    oldSig,
    panels: trimPanels(panels),
    dock: { ...dock, panels: views },
    groupPanel,
  });
}

/** The key of the screen that was in front at the last save, as it was saved. */
export function savedActiveModule(texts: SavedTexts): string | null {
  const record = currentDockRecord(texts);
  // Without a dock this is false, which names no group, so the first panel with tabs is used.
  const activeGroup = isRecord(record?.dock) && record.dock.activeGroup;
  return (
    moduleInFront(record?.panels, groupPanelOf(record)[String(activeGroup)]) ??
    moduleInFront(parseRecord(texts.oldRaw)?.panels)
  );
}

function moduleInFront(saved: unknown, preferredId?: string): string | null {
  const panels = recordsIn(saved).filter((panel) => recordsIn(panel.tabs).length > 0);
  // The check on preferredId matters: without it, a missing id would match a saved panel that has
  // none.
  const panel = panels.find(({ id }) => preferredId && id === preferredId) ?? panels[0];
  const tabs = recordsIn(panel?.tabs);
  const key = (tabs.find(({ id }) => id === panel?.activeTabId) ?? tabs[0])?.moduleKey;
  return typeof key === 'string' ? key : null;
}

function currentDockRecord({ dockRaw, oldRaw }: SavedTexts): Stored | undefined {
  const record = parseRecord(dockRaw);
  if (record?.v !== 1 || !Array.isArray(record.panels) || !record.dock) return undefined;
  // If the other record has no panels, there is nothing newer to prefer, and the signature is not
  // compared.
  const hasOld = recordsIn(parseRecord(oldRaw)?.panels).length > 0;
  return !hasOld || record.oldSig === layoutSignature(oldRaw) ? record : undefined;
}

function groupPanelOf(record: Stored | undefined): DockLayout['groupPanel'] {
  // A missing or malformed map becomes an empty one.
  const pairs = isRecord(record?.groupPanel) ? Object.entries(record.groupPanel) : [];
  return Object.fromEntries(pairs.map(([group, panel]) => [group, String(panel)]));
}
