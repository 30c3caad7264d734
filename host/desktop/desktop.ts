import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import type { HostFolders, HostSettings, MessageChannel, Messages } from '@contract/channels';
import { oneAtATime } from '@core/oneAtATime';
import type { Protocol } from 'devtools-protocol';
import { AppWindow, type Size } from './appWindow';
import {
  APP_ORIGIN,
  type BrowserOptions,
  launchBrowser,
  openFromOutside,
  waitForBrowserExit,
} from './browser';
import { findBrowser, isSnap } from './findBrowser';
import { handlePipeCalls } from './pipeCalls';
import { printWithDialog, renderPdf, SHEET_SIZE } from './printing';
import { type Records, requestSaves } from './saveRequests';
import { startServer } from './server';
import type { ApplicationMenu } from './standardMenus';
import { attachTargets, type Target } from './targets';
import { unlessGone } from './unlessGone';
import { handleBeforeUnload, saveOrConfirmClose } from './unload';
import { guardRequests } from './windowGuard';

interface DesktopOptions {
  profile: string;
  pageFolder: string;
  contentFolder: string;
  folders: HostFolders;
  settings: HostSettings;
  /** The first window's size; it is fitted to the display when that is known. */
  width: number;
  height: number;
  isDark?: boolean;
  inspectPort?: string;
  devPort?: string;
  /** Asked about every request of every app window, when given. */
  mayRequest?: (address: string) => boolean;
  /** A link that leads out of the application was followed in one of its windows. */
  followLink: (address: string) => void;
  onLastWindowClosed: () => void;
  /** The browser has ended, and every window with it; with an error when none ever opened. */
  onEnd: (error?: Error) => void;
  /** What the pages could not save before a quit that asks nobody. */
  onUnsaved: (records: Records) => void;
}

export interface WindowOptions {
  /** The page's address below the application's origin; the first window shows its root. */
  path: string;
  width: number;
  height: number;
  isMain?: boolean;
  /** Without menus the window shows the page alone. */
  menus?: ApplicationMenu[];
  /** Runs at the start of every page of the window. */
  startScript?: string;
  /** The window's colour until its page draws. */
  background?: Protocol.DOM.RGBA;
}

/** The windows of an installed browser, driven over its DevTools pipe, as a desktop runtime. */
export interface Desktop {
  windows: ReadonlySet<AppWindow>;
  /** All windows are closing. */
  readonly isQuitting: boolean;
  openWindow(options: WindowOptions): Promise<AppWindow>;
  send<C extends MessageChannel>(channel: C, message: Messages[C], except?: AppWindow): void;
  /** The document as a PDF file. */
  renderPdf(html: string): Promise<Buffer>;
  /** Shows the document with the print dialog, in a window that is none of the application's. */
  print(html: string): Promise<void>;
  /**
   * Lets every page save first. When one cannot, the user is asked, unless `force` is set; false when
   * he would rather stay.
   */
  quit(options?: { force: boolean }): Promise<boolean>;
}

/** What the application's own pages may do without a question. */
const PAGE_PERMISSIONS: Protocol.Browser.PermissionType[] = [
  'clipboardReadWrite',
  'clipboardSanitizedWrite',
  'wakeLockScreen',
];

const CLOSE_TIMEOUT_MS = 2000;
const OPENER_TIMEOUT_MS = 3000;

export async function startDesktop(options: DesktopOptions): Promise<Desktop> {
  const windows = new Set<AppWindow>();
  let releaseFirstWindow = () => {};
  const port = await startServer({
    firstWindow: new Promise<void>((resolve) => {
      releaseFirstWindow = resolve;
    }),
    pageFolder: options.pageFolder,
    contentFolder: options.contentFolder,
    devPort: options.devPort,
    windows,
  });
  const browserOptions: BrowserOptions = {
    program: findBrowser(),
    folder: join(options.profile, 'browser'),
    port,
    headless: isWithoutDisplay(),
    isDark: options.isDark,
    inspectPort: options.inspectPort,
    withDeveloperTools: options.devPort !== undefined,
    width: options.width,
    height: options.height,
  };
  if (browserOptions.headless) console.log('No display found: the windows run headless.');
  await waitForBrowserExit(browserOptions.folder);
  const browser = launchBrowser(browserOptions);
  let hasOpened = false;
  browser.process.once('error', options.onEnd);
  browser.process.once('exit', async (code) => {
    // The last page's last writes may still be in the pipe.
    await Promise.race([browser.connection.closed, sleep(CLOSE_TIMEOUT_MS)]);
    const { program } = browserOptions;
    const advice = isSnap(program)
      ? '. One from the snap store may not use this folder: install Chrome or Edge.'
      : '';
    const reason = `The browser ended before it opened a window (${program}, ${code})${advice}`;
    options.onEnd(hasOpened ? undefined : new Error(reason));
  });
  const { connection } = browser;
  const nextTarget = attachTargets(connection);
  unlessGone(
    connection.send('Browser.grantPermissions', {
      origin: APP_ORIGIN,
      permissions: PAGE_PERMISSIONS,
    }),
  );
  let isQuitting = false;
  browser.process.once('exit', () => {
    isQuitting = true;
  });
  let startTarget: Promise<Target> | undefined = nextTarget();

  const enqueue = oneAtATime();

  function openTarget(address: string, { width, height }: Size): Promise<Target> {
    const target = nextTarget();
    const features = `popup,noopener,width=${width},height=${height}`;
    const script = `window.open(${JSON.stringify(address)}, '_blank', '${features}')`;
    enqueue(async () => {
      const opener = await findResponsive(windows);
      // Not awaited: the opener goes on only when the new window, which waits for us, does.
      if (opener) unlessGone(opener.run(script));
      else openFromOutside(browserOptions, address);
    });
    return target;
  }

  async function openWindow(window: WindowOptions): Promise<AppWindow> {
    const target = await (startTarget ?? openTarget(APP_ORIGIN + window.path, window));
    startTarget = undefined;
    const opened = new AppWindow(target, window.menus, window.isMain);
    windows.add(opened);
    handlePipeCalls(opened);
    handleBeforeUnload(opened);
    opened.once('closed', () => {
      windows.delete(opened);
      if (windows.size === 0) options.onLastWindowClosed();
    });
    // A waiting window responds to nothing until it may go on, but takes everything in order.
    await Promise.all([
      opened.prepare(bridgeScript(opened, options), frameScript(opened)),
      window.startScript && opened.runAtStart(window.startScript),
      window.background && opened.setBackground(window.background),
      guardRequests(opened, options.followLink, options.mayRequest),
      opened.command('Runtime.runIfWaitingForDebugger'),
    ]);
    releaseFirstWindow();
    hasOpened = true;
    return opened;
  }

  async function quit({ force } = { force: false }): Promise<boolean> {
    if (force) {
      isQuitting = true;
      const results = await requestSaves([...windows]);
      for (const { unsaved } of results.values()) options.onUnsaved(unsaved);
    } else if (!(await saveOrConfirmClose([...windows]))) return false;
    isQuitting = true;
    // Closing the browser alone would end the pages without their `pagehide`.
    const closed = [...windows].map((window) =>
      Promise.all([once(window, 'closed'), window.close()]),
    );
    await Promise.race([Promise.allSettled(closed), sleep(CLOSE_TIMEOUT_MS)]);
    await connection.send('Browser.close').catch(() => {});
    return true;
  }

  return {
    windows,
    get isQuitting() {
      return isQuitting;
    },
    openWindow,
    send(channel, message, except) {
      for (const window of windows) if (window !== except) window.send(channel, message);
    },
    renderPdf: (html) => renderPdf(browserOptions.program, html),
    print: async (html) => printWithDialog(await openTarget('about:blank', SHEET_SIZE), html),
    quit,
  };
}

/** A window whose page runs scripts: one that has crashed or hangs can open no other. */
async function findResponsive(windows: Set<AppWindow>): Promise<AppWindow | undefined> {
  const alive = [...windows].filter((window) => !window.isCrashed);
  const first = Promise.any(alive.map((window) => window.run('0').then(() => window)));
  return Promise.race([first.catch(() => undefined), sleep(OPENER_TIMEOUT_MS, undefined)]);
}

function isWithoutDisplay(): boolean {
  const { DISPLAY, WAYLAND_DISPLAY } = process.env;
  return process.platform === 'linux' && !DISPLAY && !WAYLAND_DISPLAY;
}

/** The built script within a function of its own, with what it needs to know of this launch. */
function launchScript(name: string, launch: object): string {
  const script = readFileSync(new URL(`./${name}.js`, import.meta.url), 'utf8');
  return `(() => { const launch = ${JSON.stringify(launch)};\n${script}\n})()`;
}

function bridgeScript(window: AppWindow, { folders, settings }: DesktopOptions): string {
  const { pageKey: key, pipeKey, isMain: isMainWindow } = window;
  return launchScript('bridge', {
    origin: APP_ORIGIN,
    key,
    pipeKey,
    isMainWindow,
    folders,
    settings,
  });
}

function frameScript({ frameKey, menus }: AppWindow): string {
  return launchScript('frame', { origin: APP_ORIGIN, key: frameKey, menus });
}
