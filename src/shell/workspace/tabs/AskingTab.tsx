import type { ReactNode } from 'react';
import { setAskingTab } from '@/kit/openScreen';

const INPUT = ['pointerdown', 'click', 'keydown'];

/**
 * Tells `openScreen` in whose screen the user acts. React brings these events here from all that the
 * screen draws, its dialogs and menus included, and before any handler of the screen.
 */
export function AskingTab({ tabId, children }: { tabId: string; children: ReactNode }) {
  const ask = () => setAskingTab(tabId);
  return (
    <div hidden onPointerDownCapture={ask} onClickCapture={ask} onKeyDownCapture={ask}>
      {children}
    </div>
  );
}

/** Outside all screens nobody asks. Ends when the returned function is called. */
export function watchInputOutside(): () => void {
  const listening = new AbortController();
  const { signal } = listening;
  for (const type of INPUT)
    window.addEventListener(type, () => setAskingTab(undefined), { capture: true, signal });
  return () => listening.abort();
}
