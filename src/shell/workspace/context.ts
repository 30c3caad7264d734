import { createContext, useContext, useSyncExternalStore } from 'react';
import type { Workspace } from './list/workspace';
import type { Router } from './routing/router';
import type { TabContainers } from './tabs/tabContainers';
import type { WorkspaceStore } from './workspaceStore';

/** What all parts of one workspace share. */
export interface Workbench {
  store: WorkspaceStore;
  containers: TabContainers;
  router: Router;
  /** False while the home dashboard stands in the workspace's place. */
  shown: boolean;
  /** Offers the screens for a panel or, without one, for a new quadrant. */
  openAddMenu(anchor: HTMLElement, panelId?: string): void;
}

export const WorkbenchContext = createContext<Workbench | null>(null);

export function useWorkbench(): Workbench {
  return useContext(WorkbenchContext) as Workbench;
}

/** One value of the workspace; the component is drawn again only when that changes. */
export function useWorkspace<T>(pick: (workspace: Workspace) => T): T {
  const { store } = useWorkbench();
  return useSyncExternalStore(store.subscribe, () => pick(store.get()));
}
