import { createContext, useContext } from 'react';

export const TabVisible = createContext(true);

/** False while the screen's tab is hidden: its timers and observers can pause then. */
export function useTabVisible(): boolean {
  return useContext(TabVisible);
}
