import type { ModuleKey, ReceivedNavData } from '@contract/navigation';
import { createContext, useContext } from 'react';

/** What the workspace gives the screen of this key. */
export interface ScreenProps<Key extends ModuleKey = ModuleKey> {
  /** What the screen was opened with, or last asked to show. */
  navigationData?: ReceivedNavData<Key> | null;
  panelTabId: string;
  currentModule: string;
  /** Whether the workspace has more than one panel. */
  inSplitScreen: boolean;
  onBack(): void;
  /** Where the user was in the screen before a restart, as `useTabPlace` kept it. */
  savedPlace?(): unknown;
  /** Closes this tab, or the first tab of another screen in the same panel. */
  onCloseTab(moduleKey: ModuleKey): void;
}

export const OpenTabs = createContext<readonly string[]>([]);

/** The module keys of all open tabs. Not a property: a new tab would draw every screen again. */
export function useOpenTabs(): readonly string[] {
  return useContext(OpenTabs);
}
