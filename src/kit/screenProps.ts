import type { ModuleKey, NavData, ReceivedNavData } from '@contract/navigation';
import type { IngestedTranscript } from '@contract/transcript';
import { createContext, useContext } from 'react';

/** What the workspace gives the screen of this key. */
export interface ScreenProps<Key extends ModuleKey = ModuleKey> {
  /** What the screen was opened with, or last asked to show. */
  navigationData?: ReceivedNavData<Key> | null;
  panelTabId: string;
  currentModule: string;
  /** Whether the workspace has more than one panel. */
  inSplitScreen: boolean;
  /** The last document that a navigation carried. */
  activeDoc?: NavData | null;
  /** The last debate transcript that was read in. */
  lastIngestedDebate?: IngestedTranscript | null;
  /** That same transcript, for a screen whose entry lists it in `shellProps`. */
  debateData?: IngestedTranscript | null;
  /** The last text searched from the header, for a screen whose entry lists it in `shellProps`. */
  initialQuery?: string;
  onBack(): void;
  /** Closes this tab, or the first tab of another screen in the same panel. */
  onCloseTab(moduleKey: ModuleKey): void;
}

export const OpenTabs = createContext<readonly string[]>([]);

/** The module keys of all open tabs. Not a property: a new tab would draw every screen again. */
export function useOpenTabs(): readonly string[] {
  return useContext(OpenTabs);
}
