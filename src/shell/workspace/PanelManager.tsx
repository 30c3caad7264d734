import { emit, on } from '@contract/events';
import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { ErrorBoundary } from '@/kit/ErrorBoundary';
import { onDemand } from '@/kit/onDemand';
import { useWorkspace, WorkbenchContext } from './context';
import { showsDock } from './list/workspace';
import styles from './PanelManager.module.css';
import { hasFields } from './routing/request';
import { createRouter, type Router, type Shell } from './routing/router';
import { type FromShell, TabScreens } from './tabs/TabScreens';
import { createTabContainers } from './tabs/tabContainers';
import { createWorkspaceStore } from './workspaceStore';

const DockHost = onDemand(() => import('./dock/DockHost'));
const Panes = onDemand(() => import('./panes/Panes'));
const AddMenu = onDemand(() => import('./AddMenu'));
const OpenTabsSheet = onDemand(() => import('./OpenTabsSheet'));

/** The workspace: every open screen, alive in its tab, and the layout that shows them. */
export function PanelManager(props: Shell & FromShell) {
  const { moduleRegistry: registry, initialModule, navigationData } = props;
  const shell = useRef(props);
  useLayoutEffect(() => {
    shell.current = props;
  });

  const [parts] = useState(() => createParts(() => shell.current));
  const [addMenu, setAddMenu] = useState<{ anchor: HTMLElement; panelId?: string }>();
  const [listsTabs, setListsTabs] = useState(false);
  const shown = !!initialModule;
  // A start on the home dashboard loads neither the layout nor any screen.
  const [wasShown, setWasShown] = useState(shown);
  if (shown && !wasShown) setWasShown(true);

  const workbench = useMemo(() => {
    const openAddMenu = (anchor: HTMLElement, panelId?: string) => setAddMenu({ anchor, panelId });
    return { ...parts, registry, shown, openAddMenu };
  }, [parts, registry, shown]);

  useEffect(() => parts.store.start(), [parts]);
  useEffect(() => parts.router.start(), [parts]);
  useEffect(() => on('qm-open-tabs', () => setListsTabs(true)), []);
  useFollowShell(parts.router, props);

  return (
    <WorkbenchContext value={workbench}>
      <div className={styles.workspace} hidden={!shown}>
        <div className={styles.parking} ref={parts.containers.start} />
        <ErrorBoundary label="The workspace">
          {wasShown && <Layout />}
          {addMenu && <AddMenu {...addMenu} onClose={() => setAddMenu(undefined)} />}
          {listsTabs && <OpenTabsSheet onClose={() => setListsTabs(false)} />}
        </ErrorBoundary>
      </div>
      <TabScreens
        shellModule={initialModule}
        shellData={navigationData}
        activeDoc={props.activeDoc}
        lastIngestedDebate={props.lastIngestedDebate}
      />
    </WorkbenchContext>
  );
}

function createParts(shell: () => Shell) {
  const { moduleRegistry, initialModule } = shell();
  const store = createWorkspaceStore(moduleRegistry, initialModule, (key) => shell().onBack(key));
  return { store, containers: createTabContainers(store), router: createRouter(store, shell) };
}

function Layout() {
  return useWorkspace(showsDock) ? <DockHost /> : <Panes />;
}

/** Brings the shell's current screen to the front, and hands it each new request. */
function useFollowShell(router: Router, { initialModule, navigationData }: Shell): void {
  const followed = useRef<string | null>(null);

  useLayoutEffect(() => {
    const isNew = followed.current !== initialModule;
    followed.current = initialModule;
    if (!initialModule || !(isNew || hasFields(navigationData))) return;
    router.followShell(initialModule, navigationData);
    if (isNew && initialModule === 'LIBRARY') setTimeout(() => emit('qm-library-selected'));
  }, [router, initialModule, navigationData]);
}
