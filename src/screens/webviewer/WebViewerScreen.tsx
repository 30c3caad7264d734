/*
 * Shows the web viewer in the window that holds it, and a short explanation elsewhere. Viewer
 * makes one tab object and hands it to the toolbar, the page and the bookmark panel, which read
 * tab.state and call the tab's methods. The screen itself keeps only the open panel and two refs
 * for moving the focus. Its effects start the tab, pass navigation requests to it, warm it up when
 * it becomes visible, and turn events into notices.
 */
import { emit, on } from '@contract/events';
import { blockMessage } from '@contract/sitePolicy';
import Button from '@mui/material/Button';
import LinearProgress from '@mui/material/LinearProgress';
import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabVisible } from '@/kit/tabVisible';
import { useTabTitle } from '@/kit/useTabTitle';
import { onViewer, viewerAvailable, viewerIsInThisWindow } from '@/shared/web/webViewerBridge';
import { watchMainWindow } from '@/store/platform';
import { hostOf } from '@/utils/hostOf';
import { useSelected } from '@/utils/observable';
import { BookmarkPanel } from './panels/BookmarkPanel';
import { HistoryPanel } from './panels/HistoryPanel';
import { StartPage } from './StartPage';
import { Toolbar } from './Toolbar';
import { ViewerElsewhere } from './ViewerElsewhere';
import { PageView } from './view/PageView';
import { createViewerTab, type ViewerTab } from './viewerTab';
import styles from './WebViewerScreen.module.css';

export type SidePanel = 'history' | 'bookmark' | null;

const NOTICE_MS = 2600;

export default function WebViewerScreen(props: ScreenProps<'WEB VIEWER'>) {
  // Asked again whenever watchMainWindow reports a change, so an open screen can switch between
  // the two forms.
  const isHere = useSyncExternalStore(watchMainWindow, viewerIsInThisWindow);
  // The key forces a fresh Viewer for another tab id. The tab object is made once per mount and
  // would otherwise keep the old id.
  if (isHere) return <Viewer key={props.panelTabId} {...props} />;
  return (
    <ViewerElsewhere isInMainWindow={viewerAvailable()} request={props.navigationData ?? {}} />
  );
}

const notify = (message: string) => emit('qm-link-toast', { message, ms: NOTICE_MS });

function Viewer({ panelTabId, navigationData }: ScreenProps<'WEB VIEWER'>) {
  // Made in the state initializer, so that later renders get the same tab rather than a new one.
  const [tab] = useState(() => createViewerTab(panelTabId));
  // At most one panel is open. With "history" open, its button gives null and closes it, while
  // "bookmark" takes its place.
  const [panel, setPanel] = useState<SidePanel>(null);
  const started = useSelected(tab.state, (it) => it.started);
  const url = useSelected(tab.state, (it) => it.url);
  // The page stays hidden as long as the state holds an error, even during loading, when
  // PageProblem no longer shows that error.
  const isPageShown = useSelected(tab.state, (it) => it.started && !it.refusal && !it.error);
  const loading = useSelected(tab.state, (it) => it.loading);
  const waiting = useSelected(tab.state, (it) => it.waiting && it.started && !it.refusal);
  // A page without a title goes by its host. Before the start this is empty, and the tab title
  // then gets undefined.
  const title = useSelected(tab.state, (it) => (it.started ? it.title || hostOf(it.url) : ''));
  useTabTitle(panelTabId, title || undefined);
  const keys = useRef<HTMLTextAreaElement>(null);
  const address = useRef<HTMLInputElement>(null);

  // The arrow hands back what tab.start returns; if that is a function, React runs it as the
  // cleanup.
  useEffect(() => tab.start(), [tab]);

  // An effect event reads the latest navigationData without being a dependency. The effect below
  // therefore runs on mount and when _ts changes: the same address requested twice is followed
  // twice, but a mere new object with the same time is not.
  const follow = useEffectEvent(() => tab.request(navigationData ?? {}));
  // biome-ignore lint/correctness/useExhaustiveDependencies: the time tells a new request.
  useEffect(() => follow(), [navigationData?._ts]);

  const isVisible = useTabVisible();
  // Runs on mount if the tab is visible then, and again each time it comes back into view.
  useEffect(() => {
    if (isVisible) tab.warmUp();
  }, [tab, isVisible]);

  useEffect(() => {
    // Each subscription gives back the function that ends it, and the cleanup calls them all.
    // Without that, a closed viewer would go on showing notices.
    const stops = [
      onViewer('viewer-download', (file) =>
        notify('refused' in file ? file.reason : `Downloading ${file.name}`),
      ),
      on('qm-webviewer-copied', ({ tabId }) => {
        // The event names the tab it came from, so a copy made in another tab gives no notice
        // here.
        if (tabId === tab.tabId) notify('Copied with its citation');
      }),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [tab]);

  // The start page and the address field share this path; the panels call tab.open directly. The
  // focus moves without scrolling, so the layout does not jump.
  function openTyped(text: string): void {
    tab.openTyped(text);
    // Once the page stands in place of the start page.
    requestAnimationFrame(() => keys.current?.focus({ preventScroll: true }));
  }

  const close = () => setPanel(null);
  return (
    <div className={styles.screen} data-testid="web-viewer" data-no-autolink>
      <Toolbar
        tab={tab}
        address={address}
        panel={panel}
        onPanel={(name) => setPanel(name === panel ? null : name)}
        onOpen={openTyped}
        onNotice={notify}
      />
      <div className={styles.body}>
        <div className={styles.page} data-testid="wv-page" data-qm-wv-slot="">
          {!started && <StartPage query={navigationData?.query} onOpen={openTyped} />}
          <PageView
            tab={tab}
            keys={keys}
            isShown={isPageShown}
            onLeave={() => address.current?.focus()}
          />
          {started && <PageProblem tab={tab} />}
          {loading && started && (
            <LinearProgress className={styles.progress} aria-label="Loading" />
          )}
          {waiting && (
            <p role="status" className={styles.waiting}>
              The site has not answered yet.
            </p>
          )}
        </div>
        {panel === 'history' && <HistoryPanel onOpen={tab.open} onClose={close} />}
        {panel === 'bookmark' && url && (
          <BookmarkPanel key={url} tab={tab} onOpen={tab.open} onClose={close} />
        )}
      </div>
    </div>
  );
}

/** Why the page is not shown, and what can be done. */
function PageProblem({ tab }: { tab: ViewerTab }) {
  const refusal = useSelected(tab.state, (it) => it.refusal);
  // A page that failed is of no interest while another loads.
  const error = useSelected(tab.state, (it) => !it.loading && it.error);
  // A refusal goes before an error and offers only the way back, since Retry belongs to pages that
  // failed to load.
  if (refusal) {
    return (
      <div className={styles.problem} role="alert" data-testid="wv-blocked">
        <h2>This page cannot be opened</h2>
        <p>{blockMessage({ ok: false, ...refusal })}</p>
        <Button variant="outlined" onClick={tab.leaveRefusal}>
          Go back
        </Button>
      </div>
    );
  }
  if (!error) return null;
  return (
    <div className={styles.problem} role="alert" data-testid="wv-error">
      <h2>Couldn't load this page</h2>
      <p>{error}</p>
      <div>
        <Button variant="contained" data-testid="wv-retry" onClick={tab.reload}>
          Retry
        </Button>
        <Button data-testid="wv-new-search" onClick={tab.showStartPage}>
          New search
        </Button>
      </div>
    </div>
  );
}
