import { emit } from '@contract/events';
import { useEffect } from 'react';

/** A title that is being typed is not told letter by letter. */
const SETTLED_MS = 300;

/** Calls the screen's tab by what it shows, or by the screen's own name. */
export function useTabTitle(tabId: string, title?: string): void {
  useEffect(() => {
    const timer = setTimeout(() => emit('qm-tab-title', { tabId, title }), SETTLED_MS);
    return () => clearTimeout(timer);
  }, [tabId, title]);
}
