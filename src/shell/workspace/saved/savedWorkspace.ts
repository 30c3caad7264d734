/*
 * Restores a window's workspace from storage and writes it back, in one of two forms depending on
 * whether the dock is in use. The session text is read once when savedWorkspace is called, and
 * restore and save share it. With the dock, restore lets loadDockLayout choose between the dock's
 * record, the session panels and a fallback tab. Without it, only the session panels count.
 * Records that had to be passed over are marked before a later save can replace them.
 */
import { isPhoneWidth } from '@/kit/phoneWidth';
import { canOpenModule, offeredScreens } from '../../moduleRegistry';
import { dockModeEnabled } from '../dockMode';
import { unfolded } from '../list/fold';
import { FIRST_PANEL, firstTab, panelOf, withoutEmptyPanels } from '../list/panels';
import type { Workspace } from '../list/workspace';
import { activePanelOf } from './dockGrid';
import {
  DOCK_LAYOUT_KEY,
  layoutSignature,
  loadDockLayout,
  savedActiveModule,
  serializeDockLayout,
} from './dockRecord';
import { parseRecord, recordsIn } from './records';
import {
  prepareSavedPanels,
  SESSION_PANELS_KEY,
  savedArrangement,
  serializeSessionPanels,
} from './sessionPanels';
import { workspaceStorage } from './storage';

/** The key of the screen that this window had in front, as it was saved. */
export function savedModuleInFront(): string | null {
  return savedActiveModule({
    dockRaw: dockModeEnabled() ? workspaceStorage.read(DOCK_LAYOUT_KEY) : null,
    oldRaw: workspaceStorage.read(SESSION_PANELS_KEY),
  });
}

/** Restores one workspace from the store, and saves it there. */
export function savedWorkspace(initialModule: string | null) {
  // Dock saves leave this text alone and sign their record with it. If session panels are written
  // later by a window without the dock, the signatures differ at the next start and the newer
  // panels can be recognised.
  const oldRaw = workspaceStorage.read(SESSION_PANELS_KEY);
  const opens = (key: string | null | undefined): key is string => !!key && canOpenModule(key);
  const prepare = (saved: unknown) => prepareSavedPanels(saved, opens);

  function loadDock() {
    const dockRaw = workspaceStorage.read(DOCK_LAYOUT_KEY);
    const fallbackTab = () => {
      const offered = offeredScreens().map(({ key }) => key);
      // The first key that opens wins: the requested screen, then BIBLE TEXTS, then whatever is
      // offered. With none, there is no fallback tab.
      const key = [initialModule, 'BIBLE TEXTS', ...offered].find(opens);
      return key ? firstTab(key) : undefined;
    };
    const loaded = loadDockLayout({ dockRaw, oldRaw, prepare, fallbackTab });
    // Any source but v1 means that the dock's text was not used. A record whose tabs were all
    // closed has nothing to keep and is not marked.
    if (loaded.source !== 'v1' && !holdsNoTab(dockRaw))
      workspaceStorage.markDamaged(DOCK_LAYOUT_KEY);
    return { ...loaded, dockPanelId: loaded.layout && activePanelOf(loaded.layout) };
  }

  return {
    restore(): Workspace {
      const record = parseRecord(oldRaw);
      const start = {
        ...savedArrangement(record),
        docked: dockModeEnabled(),
        narrow: isPhoneWidth(),
      };
      if (start.docked) {
        const { panels, layout, dockPanelId } = loadDock();
        return { ...start, panels: withoutEmptyPanels(panels), layout, dockPanelId };
      }
      // Without the dock there is no search for a substitute: if the initial module cannot open
      // either, the result is one panel without tabs.
      const panels = prepare(record?.panels);
      if (panels.length > 0) return { ...start, panels };
      if (!holdsNoTab(oldRaw)) workspaceStorage.markDamaged(SESSION_PANELS_KEY);
      const tabs = opens(initialModule) ? [firstTab(initialModule)] : [];
      return { ...start, panels: [panelOf(FIRST_PANEL, tabs)] };
    },

    save(workspace: Workspace): void {
      if (!workspace.docked) {
        workspaceStorage.write(SESSION_PANELS_KEY, serializeSessionPanels(workspace));
        return;
      }
      const { panels, layout } = unfolded(workspace);
      // Without a layout nothing is written, and the earlier record stays as it was.
      if (!layout) return;
      // The panels come after the layout's fields, so the unfolded ones win over any of the same
      // name.
      const record = { ...layout, panels, oldSig: layoutSignature(oldRaw) };
      workspaceStorage.write(DOCK_LAYOUT_KEY, serializeDockLayout(record));
    },
  };
}

/** A sound record of a workspace whose tabs were all closed. */
function holdsNoTab(text: string | null): boolean {
  // '{"panels":[]}' and '{"panels":[{"tabs":[]}]}' both pass. Null, torn text and a panel without
  // a list of tabs do not.
  const panels = parseRecord(text)?.panels;
  const isEmpty = ({ tabs }: { tabs?: unknown }) => Array.isArray(tabs) && tabs.length === 0;
  return Array.isArray(panels) && recordsIn(panels).every(isEmpty);
}
