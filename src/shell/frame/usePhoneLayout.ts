/*
 * Tells a component whether to use the phone layout and draws it again when the window crosses
 * PHONE_WIDTH; in the phone app the answer is true at every width.
 */
import { PHONE_WIDTH } from '@contract/widths';
import { useSyncExternalStore } from 'react';
import { isPhoneApp } from '@/store/platform';

const PHONE = `(max-width: ${PHONE_WIDTH}px)`;

export function usePhoneLayout(): boolean {
  return useSyncExternalStore(watch, isPhoneLayout);
}

function isPhoneLayout(): boolean {
  return isPhoneApp() || matchMedia(PHONE).matches;
}

function watch(changed: () => void): () => void {
  const query = matchMedia(PHONE);
  query.addEventListener('change', changed);
  return () => query.removeEventListener('change', changed);
}
