import { marks } from '../../../../contract/marks';
import { parseRecord, recordsIn } from '../saved/records';
import { workspaceStorage } from '../saved/storage';
import type { ScrollPlace } from './scrollMemory';
import { TabHost } from './tabHost';

const SCROLL_KEY = 'qm_tab_scroll';
const QUIET_MS = 250;

export type TabHosts = ReturnType<typeof createTabHosts>;

/** The hosts of all open tabs. Scroll positions are saved while `mayKeep` says so. */
export function createTabHosts(mayKeep: () => boolean) {
  const hosts = new Map<string, TabHost>();
  const saved = parseRecord(workspaceStorage.read(SCROLL_KEY)) ?? {};
  let shelf: HTMLElement | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function hear(event: Event): void {
    const { target } = event;
    if (!(target instanceof Element)) return;
    const host = hosts.get(target.closest(`[${marks.tabHost}]`)?.getAttribute(marks.tabHost) ?? '');
    if (!host) return;
    if (!host.scroll.hear(target)) {
      event.stopImmediatePropagation();
      return;
    }
    clearTimeout(timer);
    timer = setTimeout(save, QUIET_MS);
  }

  function save(): void {
    const places = [...hosts].map(([tabId, host]) => [tabId, host.scroll.places()] as const);
    const record = Object.fromEntries(places.filter(([, { length }]) => length > 0));
    if (mayKeep()) workspaceStorage.write(SCROLL_KEY, JSON.stringify(record));
  }

  return {
    hostFor(tabId: string): TabHost {
      const host = hosts.get(tabId) ?? new TabHost(tabId, placesIn(saved[tabId]));
      hosts.set(tabId, host);
      return host;
    },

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
      // At the window and capturing, it comes before every other listener.
      window.addEventListener('scroll', hear, { capture: true, passive: true });
      return () => {
        shelf = null;
        window.removeEventListener('scroll', hear, { capture: true });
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
