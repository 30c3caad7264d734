import { NARROW_WIDTH } from '@contract/widths';
import { useSyncExternalStore } from 'react';

const NARROW = `(max-width: ${NARROW_WIDTH}px)`;

/** Whether the window is so narrow that it shows one pane. */
export function isPhoneWidth(): boolean {
  return globalThis.matchMedia?.(NARROW).matches ?? false;
}

/** Calls back whenever `isPhoneWidth` changes, until the returned function is called. */
export function watchPhoneWidth(changed: () => void): () => void {
  const query = globalThis.matchMedia?.(NARROW);
  query?.addEventListener('change', changed);
  return () => query?.removeEventListener('change', changed);
}

export function usePhoneWidth(): boolean {
  return useSyncExternalStore(watchPhoneWidth, isPhoneWidth);
}
