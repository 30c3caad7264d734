import type { ScreenTarget } from './navigation';

/** One entry of My Study's list of everything that the user has kept. */
export interface SavedItem {
  /** Begins with the name of its source. */
  id: string;
  /** The key of its kind, and that kind's name on screen. */
  module: string;
  kind: string;
  title: string;
  /** The beginning of its words, as a list shows it. */
  snippet: string;
  /** All of them, for a search. */
  text?: string;
  /** A Scripture reference. */
  ref?: string;
  /** Epoch milliseconds; 0 when no time is known. */
  updatedAt: number;
  open: ScreenTarget;
}
