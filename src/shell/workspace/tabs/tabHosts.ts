import { marks } from '@contract/marks';
import { findTab } from '../list/panels';
import { parseRecord, recordsIn } from '../saved/records';
import { workspaceStorage } from '../saved/storage';
import type { WorkspaceStore } from '../workspaceStore';
import type { ScrollPlace } from './savedPlaces';
import { TabHost } from './tabHost';

const SCROLL_KEY = 'qm_tab_scroll';
const QUIET_MS = 250;

export type TabHosts = ReturnType<typeof createTabHosts>;

/** The hosts of all open tabs, and the saving of their scroll positions. */
export function createTabHosts(store: WorkspaceStore) {
  const hosts = new Map<string, TabHost>();
  const saved = parseRecord(workspaceStorage.read(SCROLL_KEY)) ?? {};
  let shelf: HTMLElement | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function onScroll(event: Event): void {
    const { target } = event;
    if (!(target instanceof Element)) return;
    const host = hosts.get(target.closest(`[${marks.tabHost}]`)?.getAttribute(marks.tabHost) ?? '');
    if (!host) return;
    if (!host.scroll.onScroll(target)) event.stopImmediatePropagation();
    clearTimeout(timer);
    timer = setTimeout(save, QUIET_MS);
  }

  function save(): void {
    timer = undefined;
    // A window that starts narrow has other tabs than the saved dock, and saves none of them.
    const { docked, layout } = store.get();
    if (docked && !layout) return;
    const places = [...hosts].map(([tabId, host]) => [tabId, host.scroll.places()] as const);
    const record = Object.fromEntries(places.filter(([, { length }]) => length > 0));
    workspaceStorage.write(SCROLL_KEY, JSON.stringify(record));
  }

  function hostFor(tabId: string): TabHost {
    const host = hosts.get(tabId) ?? new TabHost(tabId, placesIn(saved[tabId]));
    hosts.set(tabId, host);
    return host;
  }

  // A tab that is asked for something else has no use for its place of last time.
  store.subscribe((now, before) => {
    const tabId = now.asked !== before.asked && now.asked?.tabId;
    if (tabId && findTab(now.panels, tabId) !== findTab(before.panels, tabId)) {
      hostFor(tabId).scroll.forgetSaved();
    }
  });

  return {
    hostFor,

    forget(tabId: string): void {
      const host = hosts.get(tabId);
      hosts.delete(tabId);
      host?.scroll.rest();
      host?.element.remove();
    },

    /** A host without a pane waits on the shelf: out of the page, its screen would lose state. */
    shelve(host: TabHost): void {
      if (shelf && host.element.parentElement) host.moveInto(shelf);
    },

    /** Takes the shelf, and listens until the returned function is called. */
    start(element: HTMLElement | null): () => void {
      shelf = element;
      const listening = new AbortController();
      const { signal } = listening;
      // At the window and capturing, it comes before every other listener.
      window.addEventListener('scroll', onScroll, { capture: true, passive: true, signal });
      window.addEventListener('pagehide', () => timer && save(), { signal });
      return () => {
        shelf = null;
        listening.abort();
        clearTimeout(timer);
      };
    },
  };
}

function placesIn(stored: unknown): ScrollPlace[] {
  return recordsIn(stored).flatMap(({ path, top, left }) =>
    Array.isArray(path) ? { path, top: Number(top), left: Number(left) } : [],
  );
}
