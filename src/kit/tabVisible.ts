import { createContext, useContext } from 'react';

export const TabVisible = createContext(true);

/** False while the screen's tab is hidden: its timers and observers can pause then. */
export function useTabVisible(): boolean {
  return useContext(TabVisible);
}

/** When the tab was last asked for something, or came to be: its screen may be drawn much later. */
export const TabAskedAt = createContext(Number.POSITIVE_INFINITY);
