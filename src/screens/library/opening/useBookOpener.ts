import { on } from '@contract/events';
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import { loadDebateConfig } from '@/shared/library/debateConfig';
import { createBookOpener } from './bookOpener';
import { panelHolds } from './panelHolds';
import type { LibraryRequest } from './requests';

/** Time for the tab to come to the front, and for a request that came with it to arrive. */
const REOPEN_AFTER_MS = 60;

/** Hands the tab's requests to its opener, and brings back the last book when there is none. */
export function useBookOpener(tabId: string, data?: LibraryRequest | null) {
  const [opener] = useState(() => createBookOpener(tabId));
  const state = useSyncExternalStore(opener.subscribe, opener.state);
  const isVisible = useTabVisible();
  const asksForSearch = typeof data?.search === 'string' && !data.openBookId;

  // Every load of a book waits for it.
  useEffect(() => void loadDebateConfig(), []);

  useEffect(() => {
    if (asksForSearch) opener.closeBook();
    else if (data) opener.handleRequest(data);
  }, [opener, data, asksForSearch]);

  const reopen = useEffectEvent(() => isVisible && !asksForSearch && opener.reopenRecentBook());
  useEffect(() => {
    reopen();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const reopenSoon = () => {
      clearTimeout(timer);
      timer = setTimeout(reopen, REOPEN_AFTER_MS);
    };
    const stops = [
      on('qm-library-selected', reopenSoon),
      on('qm-reopen-module', (detail) => detail?.module === 'LIBRARY' && reopenSoon()),
    ];
    return () => {
      clearTimeout(timer);
      for (const stop of stops) stop();
      panelHolds.delete(tabId);
    };
  }, [tabId]);

  return { opener, ...state, requestedSearch: asksForSearch ? data : null };
}
