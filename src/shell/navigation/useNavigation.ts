/*
 * Builds the navigation and its store in one lazy state initializer, so that renders share the
 * same pair, and lets the navigation report through a state setter. Until its first report the
 * state taken at creation is returned.
 */
import { useEffect, useLayoutEffect, useState } from 'react';
import { createWorkspaceStore } from '../workspace/workspaceStore';
import { launchModule } from './launchModule';
import { createNavigation, type NavigationState } from './navigation';
import { handleNavigationEvents } from './requests';

/** The navigation and the workspace it moves, both made once for the shell's life, and its state. */
export function useNavigation(onDesktopOnly: (label: string) => void) {
  const [changed, onChange] = useState<NavigationState>();
  const [{ navigation, store, initial }] = useState(() => {
    const first = launchModule();
    const store = createWorkspaceStore(first);
    const navigation = createNavigation(first, store, { onChange, onDesktopOnly });
    return { navigation, store, initial: navigation.state() };
  });
  // Layout effects run before ordinary ones, so the navigation has started before line-up of
  // events can reach it.
  useLayoutEffect(() => navigation.start(), [navigation]);
  useEffect(() => handleNavigationEvents(navigation), [navigation]);
  return { navigation, store, state: changed ?? initial };
}
