/*
 * Runs the outside pages of the main window: reports and requests arrive on channels, are matched
 * to a tab by its id, and are passed on to that tab, which sends its answers back through the same
 * window. The tabs share one browser, one policy, one overlay and one store of pictures, all held
 * in the closure of a single call. Snapshots use the same browser but a view of their own.
 * Whatever ends the browser on purpose has to close the tabs' views first.
 */
import { readFile, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import type { MessageChannel, Messages, ReportChannel, Reports } from '@contract/channels';
import { checkUrl, withSafeSearch } from '@contract/sitePolicy';
import type { HostViewerPolicy, PageSnapshot, ViewerState } from '@contract/webViewer';
import type { AppWindow } from '../desktop/appWindow';
import { handle, on } from '../desktop/channels';
import { chooseFiles } from '../desktop/dialogs';
import { unlessGone } from '../desktop/unlessGone';
import type { TestSites } from '../desktop/views/outsideProxy';
import type { View } from '../desktop/views/view';
import type { ViewBrowser } from '../desktop/views/viewBrowser';
import { log } from '../log';
import { guardDownload } from './downloadGuard';
import { readMetadata } from './metadata';
import { intersects, normalizeOverlay, roundRect } from './overlay';
import { createPictures } from './pictures';
import { ViewerTab } from './viewerTab';

export interface WebViewer {
  /** Closes every view: the page that showed them is gone. */
  watchMainWindow(window: AppWindow): void;
  /** Signs out of every site, and closes them. */
  forgetSites(): Promise<void>;
  /** Ends the sites' browser, which then has kept what the sites store. */
  close(): Promise<void>;
}

const SNAPSHOT = { width: 1200, height: 800, scale: 1 };
const SNAPSHOT_LOAD_MS = 12_000;
const SNAPSHOT_SETTLE_MS = 1500;
const SNAPSHOT_READ_MS = 5000;

/** Shows outside pages in the main window. Their browser starts with the first of them. */
export function serveWebViewer(options: {
  profile: string;
  /** The folder of the scripts that run in outside pages. */
  scripts: URL;
  main: () => AppWindow | undefined;
  testSites?: TestSites;
}): WebViewer {
  // Holds the browser's profile and its downloads, so that clearing the site data removes both
  // together.
  const folder = join(options.profile, 'web-viewer');
  const tabs = new Map<string, ViewerTab>();
  const pictures = createPictures();
  // Replaced as a whole by each policy report. Tabs reach it through mayOpen at the time of each
  // check, so they need not be opened again for a new one.
  let policy: HostViewerPolicy = { blocklist: [], allowlist: null };
  let overlay = normalizeOverlay(null);
  let browser: Promise<ViewBrowser> | undefined;
  let failureOf = (_url: string) => '';

  const readScript = (name: string) => readFile(new URL(name, options.scripts), 'utf8');
  const metadataOf = async (view: View, asked?: string) =>
    readMetadata(view, await readScript('pageMetadata.js'), asked);

  async function startBrowser(): Promise<ViewBrowser> {
    const { startViewBrowser } = await import('../desktop/views/viewBrowser');
    const started = await startViewBrowser({
      folder: join(folder, 'browser'),
      scripts: {
        apart: await readScript('viewPage.js'),
        beside: await readScript('siteCalls.js'),
      },
      downloadFolder: join(folder, 'downloads'),
      testSites: options.testSites,
    });
    failureOf = started.failureOf;
    // Without a main window, or when the guard fails, the download is cancelled rather than left
    // to run.
    started.downloads.on('download', (download) => {
      const main = options.main();
      if (main) guardDownload(download, main).catch(() => download.cancel());
      else download.cancel();
    });
    return started;
  }

  // Callers that come while the browser is starting share one promise, so only one is started.
  // Once it ends, or fails to start, the promise is forgotten and the next call starts another.
  function runningBrowser(): Promise<ViewBrowser> {
    if (browser) return browser;
    const starting = startBrowser();
    browser = starting;
    // By the time an old browser has ended, a newer one may be in its place, and that must stay.
    const forget = () => {
      if (browser === starting) browser = undefined;
    };
    starting.then(({ ended }) => ended).then(forget, forget);
    return starting;
  }

  async function openView(mayOpen: (url: string) => boolean): Promise<View> {
    return (await runningBrowser()).openView({ mayOpen, mayEmbed, redirect: withSafeSearch });
  }

  function send<C extends MessageChannel>(channel: C, message: Messages[C]): void {
    options.main()?.send(channel, message);
  }

  // Tells the page of a refusal besides answering. A snapshot calls checkUrl itself, so its
  // refusals stay silent.
  function mayOpen(tabId: string, url: string): boolean {
    const check = checkUrl(url, policy);
    if (!check.ok) send('viewer-refusal', { tabId, url, reason: check.reason, host: check.host });
    return check.ok;
  }

  /** An approved page may show parts of any site that is not blocked. A refused frame stays empty. */
  function mayEmbed(url: string): boolean {
    const check = checkUrl(url, policy);
    return check.ok || check.reason !== 'blocked';
  }

  function openTab(tabId: string, url: string): ViewerTab {
    const tab = new ViewerTab(tabId, url, {
      openView,
      send,
      mayOpen,
      // Looks the function up at each call. Passing the variable itself would leave the first tab
      // with the one that answers with nothing, as the browser has not started yet.
      failureOf: (address) => failureOf(address),
      isCovered: (bounds) => overlay.all || overlay.rects.some((rect) => intersects(rect, bounds)),
      showPicture: pictures.add,
      readMetadata: metadataOf,
      async chooseFiles(mode) {
        const main = options.main();
        const title =
          mode === 'file' ? 'Choose a file for this site' : 'Choose files for this site';
        return main ? chooseFiles(main, { title, choose: mode }) : [];
      },
    });
    tabs.set(tabId, tab);
    log.info('[wv] create', tabId, `views: ${tabs.size}`);
    return tab;
  }

  // The waiting picture goes too, or the page would be handed one of a tab that is closed. An id
  // without a tab does no harm.
  function closeTab(tabId: string): void {
    tabs.get(tabId)?.close();
    tabs.delete(tabId);
    pictures.forget(tabId);
    log.info('[wv] destroy', tabId, `views: ${tabs.size}`);
  }

  function closeAll(reason: string): void {
    if (tabs.size > 0) log.info('[wv] clear', reason);
    // A Map may lose the current key during the loop; the remaining ones still come up.
    for (const tabId of tabs.keys()) closeTab(tabId);
    // What covered the views belonged to the page that is gone, and must not cover those of the
    // next one.
    overlay = normalizeOverlay(null);
  }

  // A living tab reloads its page. A dead or absent one needs an address to open with: a dead tab
  // then keeps its object and takes a new view, and an absent one is created. Without an address
  // it is closed.
  function reload(tabId: string, url = ''): void {
    const tab = tabs.get(tabId);
    if (tab && !tab.isDead) tab.reload(url);
    else if (!url) closeTab(tabId);
    else if (tab) tab.open(url);
    else openTab(tabId, url);
  }

  // Gives null for a refused address, for a page without metadata and when reading takes too long.
  // Other failures reject, and the handler turns them into null. Once the view is open this takes
  // at most about 12 + 1.5 + 5 = 18.5 seconds.
  async function snapshot(url: string): Promise<PageSnapshot | null> {
    const isAllowed = (address: string) => checkUrl(address, policy).ok;
    if (!isAllowed(url)) return null;
    const view = await openView(isAllowed);
    async function read(): Promise<PageSnapshot | null> {
      const meta = await metadataOf(view, url);
      return meta && { image: await view.snapshot(480, 72), meta };
    }
    try {
      // A page stands still until its dialog is gone, and one may show them without end.
      view.on('dialog', (dialog) => dialog && view.replyToDialog(false));
      view.show(SNAPSHOT);
      // A page that is still loading after the wait is no failure: what it has by then is read.
      await Promise.race([view.load(url), sleep(SNAPSHOT_LOAD_MS)]);
      await sleep(SNAPSHOT_SETTLE_MS);
      return await Promise.race([read(), sleep(SNAPSHOT_READ_MS, null)]);
    } finally {
      view.close();
    }
  }

  /** A study window restores the same tabs, and must not move the main window's views. */
  function onFromMain<C extends ReportChannel>(
    channel: C,
    handler: (report: Reports[C]) => void,
  ): void {
    on(channel, (report, from) => {
      if (from.isMain) handler(report);
    });
  }

  // For a tab that exists this only changes its address, so asking twice with one id never makes a
  // second view.
  handle('viewer-create', async ({ tabId, url }, from): Promise<ViewerState | null> => {
    if (!from.isMain) return null;
    const tab = tabs.get(tabId);
    tab?.retarget(url);
    return (tab ?? openTab(tabId, url)).state();
  });
  // Stays unanswered until some view has a picture, unless one is waiting already.
  handle('viewer-frame', (_, from) => (from.isMain ? pictures.next() : null));
  handle('viewer-input', async ({ tabId, events }, from) => {
    if (from.isMain) for (const event of events) tabs.get(tabId)?.input(event);
  });
  handle('viewer-meta', async ({ tabId }, from) => {
    return (from.isMain && (await tabs.get(tabId)?.metadata())) || null;
  });
  handle('viewer-snapshot', ({ url }) => snapshot(url).catch(() => null));
  handle('viewer-clear-site-data', async () => {
    await clearSiteData();
    return true as const;
  });

  // A failed start can be ignored here: it has been forgotten, so the next tab tries again and
  // shows its own error.
  onFromMain('viewer-prepare', () => void runningBrowser().catch(() => {}));
  onFromMain('viewer-bounds', ({ tabId, rect, visible, scale }) => {
    const tab = tabs.get(tabId);
    if (tab) tab.setBounds({ rect: rect && roundRect(rect), visible, scale });
    else if (visible) log.info('[wv] bounds without a view', tabId);
  });
  onFromMain('viewer-overlay', (message) => {
    overlay = normalizeOverlay(message);
    // A tab asks whether it is covered only while it is being placed, so a new overlay has no
    // effect before this.
    for (const tab of tabs.values()) tab.place();
  });
  onFromMain('viewer-go', ({ tabId, dir, url }) => {
    const tab = tabs.get(tabId);
    // Goes by the id and not the tab, since a reload may have to create the tab.
    if (dir === 'reload') reload(tabId, url);
    else if (dir === 'stop') tab?.stop();
    else if (tab) unlessGone(tab.go(dir === 'back' ? -1 : 1));
  });
  onFromMain('viewer-destroy', ({ tabId }) => closeTab(tabId));
  onFromMain('viewer-policy', ({ blocklist, allowlist }) => {
    policy = {
      blocklist: Array.isArray(blocklist) ? blocklist : [],
      allowlist: Array.isArray(allowlist) ? allowlist : null,
    };
    for (const tab of tabs.values()) tab.checkPolicy();
  });
  onFromMain('viewer-open-link', ({ tabId, url }) => {
    if (mayOpen(tabId, url)) send('viewer-new-tab', { from: tabId, url });
  });
  onFromMain('viewer-edit', ({ tabId, command }) => {
    if (command === 'cut') tabs.get(tabId)?.cut();
    else tabs.get(tabId)?.copy(command === 'copy' ? 'clipboard' : 'citation');
  });
  onFromMain('viewer-dialog-reply', (reply) => tabs.get(reply.tabId)?.replyToDialog(reply));
  onFromMain('viewer-select-reply', ({ tabId, index }) => tabs.get(tabId)?.chooseOption(index));
  onFromMain('viewer-picker-reply', ({ tabId, value }) => tabs.get(tabId)?.pick(value));

  /** Removes the whole profile of the sites' browser, and loads the open pages again. */
  async function clearSiteData(): Promise<void> {
    // Or the end of their browser would look like a crash.
    for (const tab of tabs.values()) tab.close();
    // The browser has to end before its folder is removed, as it keeps its files there. The first
    // tab opened afterwards starts a new one with an empty profile.
    await close();
    await rm(folder, { recursive: true, force: true, maxRetries: 5 });
    for (const tab of tabs.values()) tab.open();
  }

  async function close(): Promise<void> {
    const running = browser;
    // Cleared before the wait, so that a view asked for meanwhile does not get the browser that is
    // ending.
    browser = undefined;
    await running?.then((it) => it.close()).catch(() => {});
  }

  return {
    watchMainWindow(window) {
      window.on('navigated', () => closeAll('app page loaded'));
      window.on('gone', () => closeAll('app renderer gone'));
      window.on('closed', () => closeAll('window closed'));
    },
    async forgetSites() {
      // Empties the list of tabs, so that clearSiteData finds none to open again.
      closeAll('account left');
      await clearSiteData();
    },
    close,
  };
}
