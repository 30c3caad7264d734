import { createContext, type PointerEvent, useContext } from 'react';

interface WordCardFrame {
  close(): void;
  isDocked: boolean;
  /** Absent in a narrow window, where the card hangs from its word. */
  toggleDock?: () => void;
  startDrag?: (event: PointerEvent<HTMLElement>) => void;
}

export const WordCardFrameContext = createContext<WordCardFrame | null>(null);

/** The frame around a card's content; null where the content stands by itself. */
export function useWordCardFrame(): WordCardFrame | null {
  return useContext(WordCardFrameContext);
}
