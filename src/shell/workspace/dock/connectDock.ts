/*
 * Carries changes between the panel list in the store and the groups of the dock. A changed list
 * is applied to the dock by `reconcile`; events of the dock are gathered, read back with `derive`
 * and put into the store. Once the dock has been quiet for a while, its serialized layout is
 * stored as well. `seen` holds the workspace that was last handled and is what keeps a change from
 * echoing between the two sides, while `state` remembers which group stands for which panel.
 */
import { on } from '@contract/events';
import type { DockviewApi, DockviewGroupPanel, SerializedDockview } from 'dockview-react';
import { logFailure } from '@/utils/errorReports';
import { type Panel, samePanels, withoutEmptyPanels } from '../list/panels';
import { showsDock, type Workspace } from '../list/workspace';
import type { Dock, DockLayout } from '../saved/dockGrid';
import { DOCK_LAYOUT_KEY } from '../saved/dockRecord';
import { workspaceStorage } from '../saved/storage';
import type { WorkspaceStore } from '../workspaceStore';
import { atSize, watchMaximizing, withHiddenPanes } from './hiddenPanes';
import {
  type DockState,
  derive,
  linkPanelGroup,
  makeDockState,
  reconcile,
  toggleMaximize,
} from './mirror';

export interface DockHandle {
  api: DockviewApi;
  activePanelId(): string | undefined;
  panelIdOfGroup(group: DockviewGroupPanel): string | undefined;
  panels(): Panel[];
  toggleMaximize(tabId: string): boolean;
  disconnect(): void;
}

declare global {
  /** The dock, for whoever looks in from outside the workspace. */
  var __qmDock: DockHandle | undefined;
}

const DEBOUNCE_MS = 250;

/** The one place that keeps the panel list and the dock equal, in both directions. */
export function connectDock(api: DockviewApi, store: WorkspaceStore): DockHandle {
  const state = makeDockState(api);
  let seen = store.get();
  let isReadBackDue = false;
  let isConnected = true;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const activePanelId = () => api.activeGroup && state.panelIds.get(api.activeGroup);

  function followList(): void {
    const before = seen;
    seen = store.get();
    if (showsDock(seen)) withHiddenPanes(api, () => showList(before));
  }

  function showList(before: Workspace): void {
    if (seen.panels !== before.panels) {
      // A hint belongs to the change it arrived with. One that is still the same object as before
      // has been used and is not passed on.
      reconcile(state, seen.panels, seen.hint === before.hint ? undefined : seen.hint);
      readBackSoon();
    }
    // What the user asks for must not open behind a maximised group.
    const requested =
      seen.requested !== before.requested && api.getPanel(seen.requested?.tabId ?? '');
    if (requested && !requested.api.isMaximized()) api.exitMaximizedGroup();
  }

  // One gesture can fire several of the events below. The flag folds them into a single read, and
  // the microtask puts it after the synchronous work of the dock.
  function readBackSoon(): void {
    if (isReadBackDue) return;
    isReadBackDue = true;
    queueMicrotask(() => {
      isReadBackDue = false;
      // Asked when the microtask runs, since the dock may have been disconnected or replaced by
      // the panes after it was queued.
      if (isConnected && showsDock(store.get())) readBack();
    });
  }

  function readBack(): void {
    const derived = derive(state, seen.panels);
    const read = derived.length > 0 ? derived : withoutEmptyPanels([]);
    // An equal list keeps its old array, because the followers of the store compare by identity
    // and would otherwise take it for a change.
    const panels = samePanels(read, seen.panels) ? seen.panels : read;
    const dockPanelId = activePanelId();
    if (panels !== seen.panels || dockPanelId !== seen.dockPanelId) {
      // `seen` is set before the store changes. `followList`, called by that change, then finds
      // the same panels and does not reconcile the dock with its own news.
      seen = { ...seen, panels, dockPanelId };
      store.change(() => seen);
    }
    // Restarted even when the list is unchanged, as a resized pane alters only the layout.
    clearTimeout(timer);
    timer = setTimeout(report, DEBOUNCE_MS);
  }

  function report(): void {
    clearTimeout(timer);
    timer = undefined;
    const groups = api.groups.filter((group) => state.panelIds.has(group));
    const groupPanel = Object.fromEntries(
      groups.map((it) => [it.id, state.panelIds.get(it) ?? '']),
    );
    const dock = withHiddenPanes(api, () => api.toJSON()) as Dock;
    const layout = { dock, groupPanel };
    // Replaces only `layout` in the workspace of this moment, so the panels keep their identity
    // and the dock is left alone.
    store.change((workspace) => ({ ...workspace, layout }));
  }

  // `timer` is set only while a report is waiting; with nothing new to write this does nothing.
  const reportNow = () => timer && report();

  watchMaximizing(api);
  // What came forward while the window was narrow ends the maximising.
  atSize(api, seen.layout?.dock.grid, () => {
    if (seen.layout) load(state, seen.layout);
    // The list has the last word over the stored layout. If there is none or it was refused, all
    // groups come from here.
    reconcile(state, seen.panels);
  });
  readBackSoon();

  const subscriptions = [
    api.onDidLayoutChange,
    api.onDidActivePanelChange,
    api.onDidAddPanel,
    api.onDidRemovePanel,
    api.onDidMovePanel,
    api.onDidActiveGroupChange,
    api.onDidMaximizedGroupChange,
  ].map((subscribe) => subscribe(readBackSoon));
  const unsubscribe = store.subscribe(followList);
  const offSaveRequest = on('qm-save-request', reportNow);

  globalThis.__qmDock = {
    api,
    activePanelId,
    panelIdOfGroup: (group) => state.panelIds.get(group),
    panels: () => seen.panels,
    toggleMaximize: (tabId) => toggleMaximize(api, tabId),
    // The listeners go first, so the final report doesn't come back through `followList`. A
    // read-back still in the queue is stopped by `isConnected`.
    disconnect() {
      isConnected = false;
      unsubscribe();
      for (const subscription of subscriptions) subscription.dispose();
      offSaveRequest();
      reportNow();
      globalThis.__qmDock = undefined;
    },
  };
  return globalThis.__qmDock;
}

/** What the dock refuses leaves it empty, to be filled from the panel list. */
function load(state: DockState, { dock, groupPanel }: DockLayout): void {
  const { api } = state;
  try {
    api.fromJSON(dock as SerializedDockview);
  } catch (error) {
    logFailure('restore the layout of the panes', error);
    workspaceStorage.markDamaged(DOCK_LAYOUT_KEY);
    // A restore that failed halfway may have left groups behind.
    api.clear();
  }
  // With `{ 1: 'left' }`, group 1 becomes the panel `left`. Groups that the map doesn't name stay
  // unlinked.
  for (const group of api.groups) {
    const panelId = groupPanel[group.id];
    if (panelId) linkPanelGroup(state, panelId, group);
  }
}
