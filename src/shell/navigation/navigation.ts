/**
 * The one owner of the current screen, which is the one in front. Every request goes through
 * `moveTo`, which brings its tab to the front; what the user does in the workspace is followed.
 */
import { emit } from '@contract/events';
import type { ModuleKey, NavData } from '@contract/navigation';
import { isPhoneApp } from '@/store/platform';
import { logHomeNav, markNavReason, takeNavReason } from '@/utils/navigationLog';
import { canOpenModule, findEntry, moduleRegistry } from '../moduleRegistry';
import { allTabs } from '../workspace/list/panels';
import { activePanelId, tabInFront, type Workspace } from '../workspace/list/workspace';
import {
  checkRequest,
  recordPassage,
  type ScreenRequest,
  screenRequest,
  without,
} from '../workspace/routing/request';
import { openModuleInPanel } from '../workspace/routing/routes';
import type { WorkspaceStore } from '../workspace/workspaceStore';

export interface NavigationState {
  /** Null on the home dashboard. */
  current: ModuleKey | null;
  navigationData: NavData | null;
}

export interface Navigation {
  /** The state at this moment, which may be ahead of what is drawn. */
  state(): NavigationState;
  /** Shows a screen as it was left, or with the given data. */
  showModule(key: ModuleKey, data?: NavData | null): void;
  goHome(reason: string): void;
  /** From one screen to another, with a step for Back. A new tab opens in that or the active panel. */
  navigateToModule(key: string, data?: NavData | null, panelId?: string): void;
  openFromSidebar(key: ModuleKey | 'DASHBOARD'): void;
  onBack(): void;
  /** Shows the first screen, and goes Back from a closed last tab until the result is called. */
  start(): () => void;
}

interface NavigationListener {
  onChange(state: NavigationState): void;
  onDesktopOnly(label: string): void;
}

interface BackStep {
  moduleKey: string;
  navigationData?: NavData | null;
}

export function createNavigation(
  first: ModuleKey | null,
  store: WorkspaceStore,
  listener: NavigationListener,
): Navigation {
  let state: NavigationState = { current: first, navigationData: null };
  const backStack: BackStep[] = [];

  function setState(changes: Partial<NavigationState>): void {
    state = { ...state, ...changes };
    listener.onChange(state);
  }

  function moveTo(request: ScreenRequest, panelId?: string): void {
    const { moduleKey: key, data } = request;
    if (!canOpenModule(key)) return;
    const { label, desktopOnly } = moduleRegistry[key];
    if (desktopOnly && isPhoneApp()) {
      listener.onDesktopOnly(label);
      return;
    }
    showTab(request, key !== state.current, panelId);
    // Back and the sidebar use this data again, and must find the tab that it opens now.
    setState({ current: key, navigationData: data && without(data, '_alwaysNew') });
  }

  function showTab(request: ScreenRequest, isNew: boolean, panelId?: string): void {
    store.change((now) => openModuleInPanel(now, panelId ?? activePanelId(now), request));
    const onSelected = findEntry(request.moduleKey)?.onSelected;
    if (isNew && onSelected) setTimeout(onSelected);
  }

  /** Every move from one screen to another can be gone back, except Back itself. */
  function stepTo(request: ScreenRequest, panelId?: string): void {
    const from = state.current;
    moveTo(request, panelId);
    if (from && from !== state.current && backStack.at(-1)?.moduleKey !== from) {
      backStack.push({ moduleKey: from, navigationData: null });
    }
  }

  function showModule(key: ModuleKey, data: NavData | null = null): void {
    // Its tab may have been covered or closed since it became current.
    if (key === state.current) emit('qm-reopen-module', { module: key });
    if (key !== state.current || data) stepTo(screenRequest(key, data));
  }

  function goHome(reason: string, detail = 'tap'): void {
    logHomeNav(reason, state.current, detail);
    setState({ current: null, navigationData: null });
  }

  function navigateToModule(key: string, data?: NavData | null, panelId?: string): void {
    const target = findEntry(key)?.redirect?.(data ?? {}) ?? { module: key, data };
    const request = checkRequest(target.module, target.data);
    if (!request) return;
    recordPassage(request);
    const { _returnContext, ...own } = request.data ?? {};
    const { current } = state;
    if (current)
      backStack.push(
        (_returnContext as BackStep) ?? { moduleKey: current, navigationData: shownData() },
      );
    stepTo({ ...request, data: request.data && own }, panelId);
  }

  /** What the current screen shows by now: it may have gone on since it was opened. */
  function shownData(): NavData | null | undefined {
    const tab = tabInFront(store.get());
    return tab?.moduleKey === state.current ? tab.initialNavData : state.navigationData;
  }

  function openFromSidebar(key: ModuleKey | 'DASHBOARD'): void {
    console.log('[sidebar] click', key, '| inModuleView=', state.current);
    if (key === 'DASHBOARD') {
      goHome('sidebar-dashboard');
      return;
    }
    const { opens } = moduleRegistry[key].sidebar ?? {};
    if (opens) {
      showModule(key, opens);
      return;
    }
    // An open tab comes forward as it was left.
    const isOpen = allTabs(store.get().panels).some((tab) => tab.moduleKey === key);
    const last = backStack.findLast((step) => step.moduleKey === key);
    showModule(key, isOpen || key === state.current ? null : last?.navigationData);
  }

  function onBack(): void {
    const step = backStack.pop();
    if (step) moveTo(screenRequest(step.moduleKey, step.navigationData));
    else {
      const { reason = 'module-back-no-history', detail } = takeNavReason() ?? {};
      goHome(reason, detail || 'a pane called onBack');
    }
  }

  /** The user also turns to another tab or pane, or closes the one in front. */
  function followWorkspace(now: Workspace, before: Workspace): void {
    const tab = tabInFront(now);
    if (!state.current || !tab || tab.id === tabInFront(before)?.id) return;
    if (canOpenModule(tab.moduleKey))
      setState({ current: tab.moduleKey, navigationData: tab.initialNavData ?? null });
  }

  function leaveEmptyWorkspace(now: Workspace, before: Workspace): void {
    const [closed] = allTabs(before.panels);
    if (!closed || allTabs(now.panels).length > 0) return;
    setTimeout(() => {
      markNavReason('last-tab-closed', `tab=${closed.id}`);
      // Back leads anywhere but to the screen that was just closed.
      while (backStack.at(-1)?.moduleKey === closed.moduleKey) backStack.pop();
      onBack();
    });
  }

  function start(): () => void {
    if (state.current) showTab(screenRequest(state.current), true);
    const stops = [store.subscribe(followWorkspace), store.subscribe(leaveEmptyWorkspace)];
    return () => {
      for (const stop of stops) stop();
    };
  }

  return {
    state: () => state,
    showModule,
    goHome,
    navigateToModule,
    openFromSidebar,
    onBack,
    start,
  };
}
