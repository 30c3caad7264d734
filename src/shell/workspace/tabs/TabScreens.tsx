import { on } from '@contract/events';
import type { NavData } from '@contract/navigation';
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
import { TabVisible } from '@/kit/tabVisible';
import { isHeldBack, releaseSuspect } from '../../crashGuard';
import { useWorkbench, useWorkspace } from '../context';
import { allTabs, type Tab } from '../list/panels';

const HELD_BACK = new Error(
  'It was open when the app closed unexpectedly, so it was not reopened.',
);

const watchSuspect = (changed: () => void) => on('qm-suspect-released', changed);

export type FromShell = Pick<ScreenProps, 'activeDoc' | 'lastIngestedDebate'>;

interface Props extends FromShell {
  shellModule: string | null;
  shellData?: NavData | null;
}

/** Every tab's screen, in one list: React never learns of a move between panes. */
export function TabScreens({ shellModule, shellData, ...fromShell }: Props) {
  const panels = useWorkspace((workspace) => workspace.panels);
  const tabs = allTabs(panels);
  const keys = tabs.map((tab) => tab.moduleKey).join('\n');
  const openTabs = useMemo(() => (keys ? keys.split('\n') : []), [keys]);
  // The shell's data is for its own screen: any other would act on a request not meant for it.
  const ofShell = tabs.filter((tab) => tab.moduleKey === shellModule);
  const heir = ofShell.length === 1 ? ofShell[0] : undefined;

  const screens = panels.flatMap((panel) =>
    panel.tabs.map((tab) => (
      <TabScreen
        key={tab.id}
        tab={tab}
        panelId={panel.id}
        navigationData={tab.initialNavData ?? (tab === heir ? shellData : null) ?? null}
        inSplitScreen={panels.length > 1}
        {...fromShell}
      />
    )),
  );
  return <OpenTabs value={openTabs}>{screens}</OpenTabs>;
}

interface TabScreenProps extends FromShell, Pick<ScreenProps, 'navigationData' | 'inSplitScreen'> {
  tab: Tab;
  panelId: string;
}

const TabScreen = memo(({ tab: { id, moduleKey }, panelId, ...props }: TabScreenProps) => {
  const { containers, router, registry } = useWorkbench();
  const [container] = useState(() => containers.hostFor(id));
  const [actions] = useState(() => router.actionsOf(id));
  const state = useSyncExternalStore(container.subscribe, container.state);
  const isSuspect = useSyncExternalStore(watchSuspect, () => isHeldBack(id));
  useEffect(() => () => containers.forget(id), [containers, id]);

  const { label, component } = registry[moduleKey] ?? {};
  if (state === 'unplaced' || !component) return null;

  const { inSplitScreen, navigationData } = props;
  return createPortal(
    <TabVisible value={state === 'shown'}>
      <ErrorBoundary
        key={isSuspect ? 'held back' : moduleKey}
        label={label || moduleKey}
        moduleKey={moduleKey}
        info={{ tabId: id, panel: panelId, inSplitScreen, navigationData }}
        initialError={isSuspect ? HELD_BACK : undefined}
        onReload={isSuspect ? releaseSuspect : undefined}
      >
        <Screen is={component} panelTabId={id} currentModule={moduleKey} {...props} {...actions} />
      </ErrorBoundary>
    </TabVisible>,
    container.element,
  );
});

/** Drawn again only when one of its own properties changes. */
const Screen = memo(
  ({ is: Component, ...props }: ScreenProps & { is: ComponentType<ScreenProps> }) => (
    <Component {...props} />
  ),
);
