/*
 * Keeps one container per tab id, made on first demand, and routes window-wide scroll and key
 * events to the right one. A scroll goes to the container around its target, which decides whether
 * the screens may see it, and starts a delayed save of the positions. A scroll key pressed where
 * it would do nothing moves the focus into a dialog or a shown tab. A new request in the store
 * makes that tab's container ask for the focus. Parking and the window listeners work between a
 * call of `start` and a call of the function it returns.
 */
import { on } from '@contract/events';
import { marks } from '@contract/marks';
import { showHeaders } from '../../headerAutoHide';
import { findPanel, findTab } from '../list/panels';
import { activePanelId, tabInFront } from '../list/workspace';
import { parseRecord, recordsIn } from '../saved/records';
import { workspaceStorage } from '../saved/storage';
import type { WorkspaceStore } from '../workspaceStore';
import { dialogAt, focusScroller, isUnusedScrollKey, startTabInView } from './keyScrolling';
import type { SavedScroll } from './savedScroll';
import { TabContainer } from './tabContainer';

const SCROLL_KEY = 'qm_tab_scroll';
const DEBOUNCE_MS = 250;

export type TabContainers = ReturnType<typeof createTabContainers>;

/** The containers of all open tabs, and the saving of their scroll positions. */
export function createTabContainers(store: WorkspaceStore) {
  const containers = new Map<string, TabContainer>();
  // Read once, so a container made later still gets what was stored at the start.
  const saved = parseRecord(workspaceStorage.read(SCROLL_KEY)) ?? {};
  let parking: HTMLElement | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function onScroll(event: Event): void {
    const { target } = event;
    if (!(target instanceof Element)) return;
    const container = containers.get(tabIdAround(target) ?? '');
    if (!container) return;
    // Stopped here in the capture phase, the event reaches no screen, though the position may have
    // changed and is saved all the same.
    if (!container.scroll.onScroll(target)) event.stopImmediatePropagation();
    // Scrolls at 0, 100 and 200 ms lead to one save, at 450 ms.
    clearTimeout(timer);
    timer = setTimeout(save, DEBOUNCE_MS);
  }

  function save(): void {
    timer = undefined;
    const positions = [...containers].map(
      ([tabId, container]) => [tabId, container.scroll.toSaved()] as const,
    );
    const record = Object.fromEntries(positions.filter(([, { length }]) => length > 0));
    workspaceStorage.write(SCROLL_KEY, JSON.stringify(record));
  }

  // The stored positions are handed over when the container is made; later calls return that same
  // container.
  function hostFor(tabId: string): TabContainer {
    const container =
      containers.get(tabId) ?? new TabContainer(tabId, parseSavedScroll(saved[tabId]));
    containers.set(tabId, container);
    return container;
  }

  function onKeyDown(event: KeyboardEvent): void {
    startTabInView(event);
    // The default action is left alone: once the focus has moved, the browser scrolls the newly
    // focused element with this very key press.
    if (!isUnusedScrollKey(event)) return;
    const dialog = dialogAt(event.target);
    const container = containers.get(tabIdForKeys(event.target as Element) ?? '');
    if (dialog) focusScroller(dialog);
    else if (container?.state() === 'shown')
      focusScroller(container.element, container.lastPressed);
  }

  /** The tab around the focus, the one in front of the focused strip, or with no focus the active one. */
  function tabIdForKeys(focused: Element): string | null | undefined {
    const workspace = store.get();
    const inFront = (panelId?: string | null) => findPanel(workspace.panels, panelId)?.activeTabId;
    if (focused === document.body) return inFront(activePanelId(workspace));
    if (focused.role !== 'tab') return tabIdAround(focused);
    const entry = focused.querySelector(`[${marks.tabPanel}]`) ?? focused;
    return inFront(entry.getAttribute(marks.tabPanel));
  }

  store.subscribe((now, before) => {
    const tabId = now.requested !== before.requested && now.requested?.tabId;
    if (!tabId) return;
    const container = hostFor(tabId);
    container.requestFocus();
    // Compared by identity: an unchanged entry was merely brought to the front and keeps its
    // place, while a new or replaced one starts afresh.
    if (findTab(now.panels, tabId) === findTab(before.panels, tabId)) return;
    container.forgetPlace();
    showHeaders(container.element);
  });

  return {
    hostFor,

    forget(tabId: string): void {
      const container = containers.get(tabId);
      containers.delete(tabId);
      container?.scroll.pause();
      container?.element.remove();
      // Asked after the removal, which leaves the focus on the body if the closed tab had it.
      const next = document.activeElement === document.body && tabInFront(store.get());
      if (next) hostFor(next.id).requestFocus();
    },

    /** Parks a container that has no pane: out of the page, its screen would lose state. */
    park(container: TabContainer): void {
      if (parking && container.element.parentElement) container.moveInto(parking);
    },

    /** Takes the element to park in, and listens until the returned function is called. */
    start(element: HTMLElement | null): () => void {
      parking = element;
      const listening = new AbortController();
      const { signal } = listening;
      // At the window and capturing, it comes before every other listener.
      window.addEventListener('scroll', onScroll, { capture: true, passive: true, signal });
      // A set timer means a save is still waiting, which is then written at once.
      const offSaveRequest = on('qm-save-request', () => timer && save());
      // At the window and bubbling, it comes after the screens' own key handlers.
      window.addEventListener('keydown', onKeyDown, { signal });
      return () => {
        parking = null;
        listening.abort();
        offSaveRequest();
        clearTimeout(timer);
      };
    },
  };
}

function tabIdAround(element: Element): string | null | undefined {
  return element.closest(`[${marks.tabContainer}]`)?.getAttribute(marks.tabContainer);
}

/**
 * Entries without a path array are skipped, and a top of "500" becomes 500.
 */
function parseSavedScroll(stored: unknown): SavedScroll[] {
  return recordsIn(stored).flatMap(({ path, top, left }) =>
    Array.isArray(path) ? { path, top: Number(top), left: Number(left) } : [],
  );
}
