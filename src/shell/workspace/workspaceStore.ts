import { isPhoneWidth, watchPhoneWidth } from '@/kit/phoneWidth';
import { markNavReason } from '@/utils/navigationLog';
import { setCrashSuspect } from '../crashGuard';
import { folded } from './list/fold';
import { allTabs, findPanel, type Panel } from './list/panels';
import { showsDock, type Workspace } from './list/workspace';
import type { Registry } from './registry';
import { savedWorkspace } from './saved/savedWorkspace';

type Listener = (now: Workspace, before: Workspace) => void;

/** Holds the workspace outside React, so that each request sees the result of the one before. */
export interface WorkspaceStore {
  get(): Workspace;
  change(make: (workspace: Workspace) => Workspace): void;
  changePanels(make: (panels: Panel[]) => Panel[]): void;
  subscribe(listener: Listener): () => void;
  /** Follows the window's width until the returned function is called. */
  start(): () => void;
}

export function createWorkspaceStore(
  registry: Registry,
  initialModule: string | null,
  onLastTabClosed: (moduleKey: string) => void,
): WorkspaceStore {
  const saved = savedWorkspace(registry, initialModule);
  const listeners = new Set<Listener>();
  let workspace = folded(saved.restore());

  function change(make: (workspace: Workspace) => Workspace): void {
    const before = workspace;
    workspace = folded(make(before));
    if (workspace === before) return;

    // The dock says when it has come to rest, by reporting its layout.
    if (!showsDock(workspace) || workspace.layout !== before.layout) saved.save(workspace);
    const suspect = activatedTabId(before, workspace);
    if (suspect) setCrashSuspect(suspect);
    noteLastClosed(before.panels, workspace.panels);
    for (const listener of listeners) listener(workspace, before);
  }

  function noteLastClosed(before: Panel[], now: Panel[]): void {
    const [last] = allTabs(before);
    if (!last || allTabs(now).length > 0) return;
    setTimeout(() => {
      markNavReason('last-tab-closed', `tab=${last.id}`);
      onLastTabClosed(last.moduleKey);
    });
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
      return watchPhoneWidth(() =>
        change((now) => (isPhoneWidth() ? { ...now, narrow: true } : saved.widened(now))),
      );
    },
  };
}

/** The tab that a change has put before the user's eyes: asked for, turned to, or stepped into. */
function activatedTabId(before: Workspace, now: Workspace): string | null | undefined {
  if (now.requested !== before.requested) return now.requested?.tabId;
  if (now.narrow !== before.narrow) return undefined;
  const turned = now.panels.findLast(
    ({ id, activeTabId }) => activeTabId !== findPanel(before.panels, id)?.activeTabId,
  );
  const entered = now.dockPanelId !== before.dockPanelId && findPanel(now.panels, now.dockPanelId);
  return (entered || turned)?.activeTabId;
}
