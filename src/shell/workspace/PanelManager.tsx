/*
 * Puts the workspace on the page and keeps it alive across visits to the home dashboard. The tab
 * containers and the router are made once, started together with the store in effects, and shared
 * with the layout through the context. The workspace value in the store picks the dock or the
 * panes as layout, while the navigation state decides whether either is visible.
 */
import { on } from '@contract/events';
import { useEffect, useMemo, useState } from 'react';
import { ErrorBoundary } from '@/kit/ErrorBoundary';
import { onDemand } from '@/kit/onDemand';
import { runWhenIdle } from '@/utils/slices';
import type { Navigation, NavigationState } from '../navigation/navigation';
import { useWorkspace, WorkbenchContext } from './context';
import { showsDock, type Workspace } from './list/workspace';
import styles from './PanelManager.module.css';
import { createRouter } from './routing/router';
import { TabScreens } from './tabs/TabScreens';
import { createTabContainers } from './tabs/tabContainers';
import type { WorkspaceStore } from './workspaceStore';

const DockHost = onDemand(() => import('./dock/DockHost'));
const Panes = onDemand(() => import('./panes/Panes'));
const AddMenu = onDemand(() => import('./AddMenu'));
const OpenTabsSheet = onDemand(() => import('./OpenTabsSheet'));

interface Props extends NavigationState {
  store: WorkspaceStore;
  navigation: Navigation;
}

/** The workspace: every open screen, alive in its tab, and the layout that shows them. */
export function PanelManager({ store, navigation, ...state }: Props) {
  const [containers] = useState(() => createTabContainers(store));
  const [router] = useState(() => createRouter(store, navigation));
  const [addMenu, setAddMenu] = useState<{ anchor: HTMLElement; panelId?: string }>();
  const [listsTabs, setListsTabs] = useState(false);
  const shown = state.current !== null;
  // A start on the home dashboard draws neither the layout nor any screen.
  const [wasShown, setWasShown] = useState(shown);
  // Setting state while drawing makes React draw again at once, and the guard lets it happen a
  // single time. After a start at home both flags are false; the first screen turns both true;
  // back at home `shown` is false but `wasShown` stays true, so the layout is hidden and not
  // unmounted.
  if (shown && !wasShown) setWasShown(true);

  // The value keeps its identity when only the add menu or the tab sheet opens, so the readers of
  // the context are not drawn again for that.
  const workbench = useMemo(() => {
    const openAddMenu = (anchor: HTMLElement, panelId?: string) => setAddMenu({ anchor, panelId });
    return { store, containers, router, shown, openAddMenu };
  }, [store, containers, router, shown]);

  // The first screen that is opened finds the layout's code there.
  useEffect(() => runWhenIdle(layoutOf(store.get()).preload), [store]);
  useEffect(() => store.start(), [store]);
  useEffect(() => router.start(), [router]);
  useEffect(() => on('qm-open-tabs', () => setListsTabs(true)), []);

  return (
    <WorkbenchContext value={workbench}>
      <div className={styles.workspace} hidden={!shown}>
        <div className={styles.parking} ref={containers.start} />
        <ErrorBoundary label="The workspace">
          {wasShown && <Layout />}
          {addMenu && <AddMenu {...addMenu} onClose={() => setAddMenu(undefined)} />}
          {listsTabs && <OpenTabsSheet onClose={() => setListsTabs(false)} />}
        </ErrorBoundary>
      </div>
      <TabScreens {...state} />
    </WorkbenchContext>
  );
}

/**
 * Both results are constants of the module. A component made anew per call would count as a
 * changed value and remount the whole layout.
 */
const layoutOf = (workspace: Workspace) => (showsDock(workspace) ? DockHost : Panes);

/**
 * A component of its own, because `useWorkspace` reads the context that `PanelManager` itself
 * provides.
 */
function Layout() {
  const Shown = useWorkspace(layoutOf);
  return <Shown />;
}
