import { emit } from '@contract/events';
import type { NavData, ReturnContext } from '@contract/navigation';
import { reportLinkFailure } from '@/scripture/linkFailures';
import { isPhoneApp } from '@/store/platform';
import { logHomeNav, takeNavReason } from '@/utils/navigationLog';
import { canOpenModule, type ModuleKey } from '../moduleRegistry';
import { mapLegacyModule } from '../workspace/routing/request';
import { libraryTarget } from './libraryTarget';

export interface Place {
  /** The screen in front; null on the home dashboard. */
  current: ModuleKey | null;
  navigationData: NavData | null;
  /** The last document that a navigation carried. */
  activeDoc: NavData | null;
}

export interface Navigation {
  /** Where the shell is at this moment, which may be ahead of what is drawn. */
  place(): Place;
  /** Shows a screen as it was left, or with the given data. */
  showModule(key: string, data?: NavData | null): void;
  goHome(reason: string): void;
  /** From one screen to another, with a step for Back. */
  navigateToModule(key: string, data?: NavData | null): void;
  openFromSidebar(key: string): void;
  /** When the last tab was closed, Back leads anywhere but to that tab's screen. */
  onBack(closedKey?: string): void;
}

export interface NavigationListener {
  onMove(place: Place): void;
  onDesktopOnly(label: string): void;
}

export function createNavigation(
  first: ModuleKey | null,
  listener: NavigationListener,
): Navigation {
  let place: Place = { current: first, navigationData: null, activeDoc: null };
  const backStack: ReturnContext[] = [];

  function moveTo(key: string | null, navigationData: NavData | null): void {
    const desktopOnly = phoneUnavailable(key);
    if (desktopOnly) listener.onDesktopOnly(desktopOnly);
    else if (key === null || canOpenModule(key)) {
      place = { ...place, current: key, navigationData };
      listener.onMove(place);
    }
  }

  /** Every move from one screen to another can be gone back, except Back itself. */
  function stepTo(key: string, data: NavData | null): void {
    const from = place.current;
    moveTo(key, data);
    if (from && from !== place.current && backStack.at(-1)?.moduleKey !== from) {
      backStack.push({ moduleKey: from, navigationData: null });
    }
  }

  function showModule(key: string, data: NavData | null = null): void {
    // Its tab may have been covered or closed since it became current.
    if (key === place.current) emit('qm-reopen-module', { module: key });
    else stepTo(key, data);
  }

  function goHome(reason: string, detail = 'tap'): void {
    logHomeNav(reason, place.current, detail);
    moveTo(null, null);
  }

  function navigateToModule(asked: string, given?: NavData | null): void {
    const { moduleKey: key, data } = mapLegacyModule(asked, given);
    if (key === 'TEXT_VIEWER') navigateToModule('LIBRARY', libraryTarget(data));
    else if (canOpenModule(key)) navigate(key, data);
    else reportLinkFailure(String(key), 'unknown-module', 'navigate');
  }

  function navigate(key: ModuleKey, data: NavData | null): void {
    const { _returnContext, ...own } = data ?? {};
    const { current, navigationData } = place;
    if (current) backStack.push(_returnContext ?? { moduleKey: current, navigationData });
    if (own.activeDoc) place = { ...place, activeDoc: own.activeDoc as NavData };
    stepTo(key, data && own);
  }

  function openFromSidebar(key: string): void {
    console.log('[sidebar] click', key, '| inModuleView=', place.current);
    if (key === 'DASHBOARD') goHome('sidebar-dashboard');
    else showModule(key, backStack.findLast((step) => step.moduleKey === key)?.navigationData);
  }

  function onBack(closedKey?: string): void {
    while (closedKey && backStack.at(-1)?.moduleKey === closedKey) backStack.pop();
    const step = backStack.pop();
    if (step) moveTo(step.moduleKey, step.navigationData ?? null);
    else {
      const { reason = 'module-back-no-history', detail } = takeNavReason() ?? {};
      goHome(reason, detail || 'a pane called onBack');
    }
  }

  return { place: () => place, showModule, goHome, navigateToModule, openFromSidebar, onBack };
}

/** The name of a screen that the phone application does not offer. */
function phoneUnavailable(key: string | null): string | null {
  return key === 'CURRICULUM_STUDIO' && isPhoneApp() ? 'Curriculum Studio' : null;
}
