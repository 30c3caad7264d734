import type { Direction, NavData } from '@contract/navigation';
import { createContext, useContext } from 'react';

/** What the workspace gives every screen. */
export interface ScreenProps {
  /** What the screen was opened with, or last asked to show. */
  navigationData?: NavData | null;
  panelTabId: string;
  currentModule: string;
  /** Whether the workspace has more than one panel. */
  inSplitScreen: boolean;
  /** The last document that a navigation carried. */
  activeDoc?: NavData | null;
  /** The last debate transcript that was read in. */
  lastIngestedDebate?: object | null;
  onBack(): void;
  /** Opens another screen in this screen's panel. */
  onNavigate(moduleKey: string, data?: NavData): void;
  /** Opens another screen beside this one. */
  onOpenInSplit(moduleKey: string, data?: NavData, options?: { direction?: Direction }): void;
  /** Closes this tab, or the first tab of another screen in the same panel. */
  onCloseTab(moduleKey: string): void;
}

export const OpenTabs = createContext<readonly string[]>([]);

/** The module keys of all open tabs. Not a property: a new tab would draw every screen again. */
export function useOpenTabs(): readonly string[] {
  return useContext(OpenTabs);
}
