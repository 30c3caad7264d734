/** One tab of the Web Viewer: what its page area shows, and what the user does with it. */
import { emit } from '@contract/events';
import type { ReceivedNavData } from '@contract/navigation';
import type { ViewerRefusal, ViewerState } from '@contract/webViewer';
import { addressToUrl, isWebAddress } from '@core/text/addressToUrl';
import { webSearchUrl } from '@/shared/web/searchEngines';
import { addViewerHistory, updateHistoryTitle } from '@/shared/web/viewerHistory';
import { getViewerPolicy, handToHost } from '@/shared/web/viewerPolicy';
import { getViewerPrefs } from '@/shared/web/viewerPrefs';
import { onViewer, viewerCreate, viewerDestroy, viewerGo } from '@/shared/web/webViewerBridge';
import { failedTo } from '@/utils/errorReports';
import { createObservable } from '@/utils/observable';
import { idleTime } from '@/utils/slices';

interface ViewerTabState {
  url: string;
  title: string;
  loading: boolean;
  waiting: boolean;
  canGoBack: boolean;
  canGoForward: boolean;
  /** The page area belongs to the web page, and no longer to the start page. */
  started: boolean;
  refusal: ViewerRefusal | null;
  error: string;
}

export type ViewerTab = ReturnType<typeof createViewerTab>;

const DESTROY_DELAY_MS = 1500;

/** A screen that is drawn anew in its tab takes over the page of the one before it. */
const pendingDestroys = new Map<string, ReturnType<typeof setTimeout>>();

export function createViewerTab(tabId: string) {
  const state = createObservable<ViewerTabState>({
    url: '',
    title: '',
    loading: false,
    waiting: false,
    canGoBack: false,
    canGoForward: false,
    started: false,
    refusal: null,
    error: '',
  });
  let recorded = '';
  let takesOver = false;

  function open(url: string): void {
    if (!url) return;
    const isTakingOver = takesOver;
    takesOver = false;
    const loading = url !== state.get().url || state.get().loading;
    state.set({ url, loading, refusal: null, error: '', started: true });
    // A new host would open any site before it has heard of the policy.
    handToHost();
    viewerCreate(tabId, url).then(
      (view) => {
        // The host has no news of a page that was there before.
        if (view && isTakingOver) follow(view);
        // The last page may have failed in the meantime.
        else if (view) state.set({ error: view.error });
      },
      () => state.set({ loading: false, error: 'The Web Viewer could not be started.' }),
    );
  }

  function search(words: string, trusted = getViewerPrefs().trusted): void {
    if (!words.trim()) return;
    const { engine } = getViewerPrefs();
    open(webSearchUrl(words, { engine, trusted, trustedList: getViewerPolicy().trusted }));
  }

  function follow({ tabId: _, ...page }: ViewerState): void {
    state.set(page);
    if (page.error) return;
    // The address led to a file to download, and the tab has no page yet.
    if (!page.url) {
      state.set({ started: false });
      remember(undefined);
    }
    if (!isWebAddress(page.url)) return;
    if (page.loading) updateHistoryTitle(page.url, page.title);
    else record(page);
  }

  /** The host reports each change of a page, but it is one visit. */
  function record({ url, title }: Pick<ViewerState, 'url' | 'title'>): void {
    if (recorded === url) {
      updateHistoryTitle(url, title);
      return;
    }
    recorded = url;
    addViewerHistory(url, title);
    remember(url);
  }

  /** After a restart the page counts, and no longer the search that led to it. */
  function remember(url: string | undefined): void {
    emit('qm-tab-nav-update', { tabId, data: { url, search: undefined, trusted: undefined } });
  }

  /** Away from a page that has failed, too. */
  function go(dir: 'back' | 'forward'): void {
    state.set({ error: '', refusal: null });
    viewerGo(tabId, dir);
  }

  return {
    tabId,
    state,

    /** The outside browser takes a second to start: it does while the user is still typing. */
    async warmUp(): Promise<void> {
      await idleTime();
      if (!state.get().started)
        await viewerCreate(tabId, '').catch(failedTo("open the page's viewer", null));
    },

    open,
    search,

    /** What was typed: an address, or words to search for. */
    openTyped(text: string): void {
      const url = addressToUrl(text);
      if (url) open(url);
      else search(text);
    },

    /** What another screen, or the last session, asks for. */
    request({ url, search: words, trusted }: ReceivedNavData<'WEB VIEWER'>): void {
      if (typeof words === 'string' && words) {
        search(words, trusted === undefined ? undefined : Boolean(trusted));
      } else if (typeof url === 'string' && url !== state.get().url) open(url);
    },

    back: () => go('back'),
    forward: () => go('forward'),
    stop: () => viewerGo(tabId, 'stop'),
    /** Brings a page back that failed, or crashed. */
    reload(): void {
      state.set({ error: '', refusal: null, started: true });
      viewerGo(tabId, 'reload', state.get().url);
    },

    /** A refused link has not left its page; one that was open when it was refused is gone. */
    async leaveRefusal(): Promise<void> {
      state.set({ refusal: null });
      const view = await viewerCreate(tabId, '').catch(failedTo('go back', null));
      if (view?.canGoBack && !view.url) go('back');
      else if (view) follow(view);
    },

    showStartPage: () => state.set({ error: '', started: false }),

    /** Listens to the host until the returned function is called; then the page goes too. */
    start(): () => void {
      clearTimeout(pendingDestroys.get(tabId));
      takesOver = pendingDestroys.delete(tabId);
      const stops = [
        onViewer('viewer-state', (view) => view.tabId === tabId && follow(view)),
        onViewer(
          'viewer-refusal',
          (refusal) => refusal.tabId === tabId && state.set({ refusal, loading: false }),
        ),
      ];
      return () => {
        for (const stop of stops) stop();
        pendingDestroys.set(
          tabId,
          setTimeout(() => {
            pendingDestroys.delete(tabId);
            viewerDestroy(tabId);
          }, DESTROY_DELAY_MS),
        );
      };
    },
  };
}
