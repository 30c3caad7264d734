import { on } from '@contract/events';
import { isPhoneWidth, watchPhoneWidth } from '@/kit/phoneWidth';
import { runWhenIdle } from '@/utils/slices';
import { setCrashSuspect } from '../crashGuard';
import { folded, unfolded } from './list/fold';
import { findPanel, type Panel } from './list/panels';
import { rememberCovered, showsDock, type Workspace } from './list/workspace';
import { savedWorkspace } from './saved/savedWorkspace';

type Listener = (now: Workspace, before: Workspace) => void;

/** Holds the workspace outside React, so that each request sees the result of the one before. */
export interface WorkspaceStore {
  get(): Workspace;
  change(make: (workspace: Workspace) => Workspace): void;
  changePanels(make: (panels: Panel[]) => Panel[]): void;
  subscribe(listener: Listener): () => void;
  /** Follows the window's width, and saves when asked, until the returned function is called. */
  start(): () => void;
}

export function createWorkspaceStore(initialModule: string | null): WorkspaceStore {
  const saved = savedWorkspace(initialModule);
  const listeners = new Set<Listener>();
  let workspace = folded(saved.restore());
  let isUnsaved = false;

  function change(make: (workspace: Workspace) => Workspace): void {
    const before = workspace;
    workspace = rememberCovered(before, folded(make(before)));
    if (workspace === before) return;

    // The dock says when it has come to rest, by reporting its layout.
    if (!showsDock(workspace)) saved.save(workspace);
    else if (workspace.layout !== before.layout) saveWhenIdle();
    const suspect = activatedTabId(before, workspace);
    if (suspect) setCrashSuspect(suspect);
    for (const listener of listeners) listener(workspace, before);
  }

  /** A write waits for the disk, and a screen that opens must not. */
  function saveWhenIdle(): void {
    if (!isUnsaved) runWhenIdle(saveNow);
    isUnsaved = true;
  }

  function saveNow(): void {
    if (isUnsaved) saved.save(workspace);
    isUnsaved = false;
  }

  return {
    get: () => workspace,
    change,
    changePanels: (make) =>
      change((now) => {
        const panels = make(now.panels);
        return panels === now.panels ? now : { ...now, panels };
      }),
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    start() {
      if (!workspace.docked) saved.save(workspace);
      const stops = [
        // The dock answers the same request with a last report of its layout.
        on('qm-save-request', () => queueMicrotask(saveNow)),
        watchPhoneWidth(() =>
          change((now) =>
            isPhoneWidth() ? { ...now, narrow: true } : unfolded({ ...now, narrow: false }),
          ),
        ),
      ];
      return () => {
        for (const stop of stops) stop();
        saveNow();
      };
    },
  };
}

/** The tab that a change has activated: by a request, in its strip, or with its pane. */
function activatedTabId(before: Workspace, now: Workspace): string | null | undefined {
  if (now.requested !== before.requested) return now.requested?.tabId;
  if (now.narrow !== before.narrow) return undefined;
  const turned = now.panels.findLast(
    ({ id, activeTabId }) => activeTabId !== findPanel(before.panels, id)?.activeTabId,
  );
  const entered = now.dockPanelId !== before.dockPanelId && findPanel(now.panels, now.dockPanelId);
  return (entered || turned)?.activeTabId;
}
