import { PHONE_WIDTH } from '@contract/widths';
import { useSyncExternalStore } from 'react';
import { isPhoneApp } from '@/store/platform';

const SMALL_WINDOW = `(max-width: ${PHONE_WIDTH}px)`;

/** On a phone or in a small window the shelves offer lists, and a book loads in part. */
export function isCompact(): boolean {
  return isPhoneApp() || matchMedia(SMALL_WINDOW).matches;
}

function subscribe(changed: () => void): () => void {
  const query = matchMedia(SMALL_WINDOW);
  query.addEventListener('change', changed);
  return () => query.removeEventListener('change', changed);
}

export function useCompact(): boolean {
  return useSyncExternalStore(subscribe, isCompact);
}
