/*
 * Draws the screens of all open tabs through portals into containers that outlive a move between
 * panes. TabScreens takes the panels from the workspace and hands each tab its request. TabScreen
 * then gets the tab's container and actions, follows whether the container is drawn and shown, and
 * wraps the screen in its contexts and an error boundary. A tab held back after a crash shows an
 * error in place of its screen until it is released.
 */
import { on } from '@contract/events';
import {
  type ComponentType,
  memo,
  useEffect,
  useMemo,
  useState,
  useSyncExternalStore,
} from 'react';
import { createPortal } from 'react-dom';
import { ErrorBoundary } from '@/kit/ErrorBoundary';
import { OpenTabs, type ScreenProps } from '@/kit/screenProps';
import { TabAskedAt, TabVisible } from '@/kit/tabVisible';
import { isHeldBack, releaseSuspect } from '../../crashGuard';
import { findEntry } from '../../moduleRegistry';
import type { NavigationState } from '../../navigation/navigation';
import { useWorkbench, useWorkspace } from '../context';
import { allTabs, type Tab } from '../list/panels';
import { AskingTab, watchInputOutside } from './AskingTab';

const HELD_BACK = new Error(
  'It was open when the app closed unexpectedly, so it was not reopened.',
);

const watchSuspect = (changed: () => void) => on('qm-suspect-released', changed);

/** Every tab's screen, in one list: React never learns of a move between panes. */
export function TabScreens({ current, navigationData }: NavigationState) {
  const panels = useWorkspace((workspace) => workspace.panels);
  const tabs = allTabs(panels);
  // The keys are joined to one string so that the memo compares by content: a new panels array
  // with the same modules in the same order keeps the same openTabs array. The empty string needs
  // its own case, since splitting it would give one empty key.
  const keys = tabs.map((tab) => tab.moduleKey).join('\n');
  const openTabs = useMemo(() => (keys ? keys.split('\n') : []), [keys]);
  // The shell's data is for its own screen: any other would act on a request not meant for it.
  const currentTabs = tabs.filter((tab) => tab.moduleKey === current);
  // With two tabs of the current module it is unclear which one is meant, so neither gets the
  // shell's data.
  const currentTab = currentTabs.length === 1 ? currentTabs[0] : undefined;

  // The list must stay flat and keyed by tab id. Grouped by panel, a tab that changes panes would
  // be mounted anew and lose its state.
  const screens = panels.flatMap((panel) =>
    panel.tabs.map((tab) => (
      <TabScreen
        key={tab.id}
        tab={tab}
        panelId={panel.id}
        navigationData={tab.initialNavData ?? (tab === currentTab ? navigationData : null)}
        inSplitScreen={panels.length > 1}
      />
    )),
  );
  useEffect(watchInputOutside, []);
  return <OpenTabs value={openTabs}>{screens}</OpenTabs>;
}

interface TabScreenProps extends Pick<ScreenProps, 'navigationData' | 'inSplitScreen'> {
  tab: Tab;
  panelId: string;
}

/**
 * Hooks come first and the early return follows them, because React needs the same hooks on every
 * render, drawn or not.
 */
const TabScreen = memo(({ tab, panelId, ...props }: TabScreenProps) => {
  const { id, moduleKey, initialNavData: request } = tab;
  const { containers, router } = useWorkbench();
  // Container and actions are fetched once per mount. That is enough because the id is also the
  // key, so another id means another instance. The steady actions also let the memo of Screen
  // hold.
  const [container] = useState(() => containers.hostFor(id));
  const [actions] = useState(() => router.actionsOf(id));
  const state = useSyncExternalStore(container.subscribe, container.state);
  const isSuspect = useSyncExternalStore(watchSuspect, () => isHeldBack(id));
  const [asked, setAsked] = useState({ request, at: performance.now() });
  // Set during render so that the new time is there before the screen is drawn. Requests are
  // compared by identity: an equal but new object counts as asked again. The repeated render finds
  // them the same, which ends the loop.
  if (asked.request !== request) setAsked({ request, at: performance.now() });
  // The cleanup runs when the tab is closed, not when it moves, as a move does not unmount it.
  useEffect(() => () => containers.forget(id), [containers, id]);

  const { label, component } = findEntry(moduleKey) ?? {};
  if (state === 'undrawn' || !component) return null;

  const { inSplitScreen, navigationData } = props;
  // The boundary's key changes when a suspect is released. That mounts a new boundary without the
  // initial error, and only then is the screen itself drawn.
  return (
    <AskingTab tabId={id}>
      {createPortal(
        <TabAskedAt value={asked.at}>
          <TabVisible value={state === 'shown'}>
            <ErrorBoundary
              key={isSuspect ? 'held back' : moduleKey}
              label={label || moduleKey}
              moduleKey={moduleKey}
              info={{ tabId: id, panel: panelId, inSplitScreen, navigationData }}
              initialError={isSuspect ? HELD_BACK : undefined}
              onReload={isSuspect ? releaseSuspect : undefined}
            >
              <Screen
                is={component}
                panelTabId={id}
                currentModule={moduleKey}
                {...actions}
                {...props}
              />
            </ErrorBoundary>
          </TabVisible>
        </TabAskedAt>,
        container.element,
      )}
    </AskingTab>
  );
});

/** Drawn again only when one of its own properties changes. */
const Screen = memo(
  ({ is: Component, ...props }: ScreenProps & { is: ComponentType<ScreenProps> }) => (
    <Component {...props} />
  ),
);
