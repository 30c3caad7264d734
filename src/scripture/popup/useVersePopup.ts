import type { WordHighlight } from '@contract/navigation';
import type { HebrewRef } from '@core/bible/versification';
import { createContext, useContext } from 'react';

type Numeric = number | string;

/** The pointer event that asks for the pop-up, or anything that says as well where it belongs. */
export interface PopupTrigger {
  target?: EventTarget | null;
  clientX?: number;
  clientY?: number;
}

interface PopupOptions {
  /** The studied word, to be marked in the verse's own language. */
  highlight?: WordHighlight | null;
  /** The same verse in Hebrew numbering, when the reference was written so. */
  heb?: HebrewRef | null;
  /** Where the passage ends in a later chapter: "13:4", or "7" for a whole chapter. */
  laterEnd?: string | null;
}

export interface VersePopupControls {
  /** Opens the pop-up or replaces the open one; settles when its text has loaded. */
  showPopup(
    book: string,
    chapter: Numeric,
    verse: Numeric | null | undefined,
    event?: PopupTrigger | null,
    rangeEnd?: Numeric | null,
    commaVerse?: Numeric | null,
    opts?: PopupOptions | null,
  ): Promise<void>;
  hidePopup(): void;
}

export const VersePopupContext = createContext<VersePopupControls | null>(null);

/** The same two functions for the page's life; null outside the provider. */
export function useVersePopup(): VersePopupControls | null {
  return useContext(VersePopupContext);
}
