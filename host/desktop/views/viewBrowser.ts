import { once } from 'node:events';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Protocol } from 'devtools-protocol';
import { COMMON_SWITCHES, DISABLED_FEATURES, startBrowser, waitForBrowserExit } from '../browser';
import { findBrowser } from '../findBrowser';
import type { Target } from '../targets';
import { unlessGone } from '../unlessGone';
import { type Downloads, watchDownloads } from './downloads';
import { startOutsideProxy, type TestSites } from './outsideProxy';
import { SCREENS_SWITCH } from './screens';
import { View, type ViewRules, type ViewScripts } from './view';

interface ViewBrowserOptions {
  scripts: ViewScripts;
  /** Where the sites' cookies and data are kept. */
  folder: string;
  downloadFolder: string;
  testSites?: TestSites;
}

/** A browser without windows, for outside pages alone: it shares nothing with the application's. */
export interface ViewBrowser {
  openView(rules: ViewRules): Promise<View>;
  downloads: Downloads;
  /** Why a site could not be reached; empty when it could. */
  failureOf(url: string): string;
  /** Its pages' cookies are on disk then. */
  close(): Promise<void>;
  /** Resolves when it can open no more views. */
  ended: Promise<unknown>;
}

/** Each window would otherwise run two pages for an address field that nobody sees. */
const WINDOW_FEATURES = ['WebUIOmniboxPopup', 'WebUIOmniboxAimPopup'];

const CLOSE_TIMEOUT_MS = 2000;

/** What its pages may do; everything else is refused without a question. */
const PERMISSIONS = ['clipboardSanitizedWrite'] as const;

export async function startViewBrowser(options: ViewBrowserOptions): Promise<ViewBrowser> {
  const proxy = await startOutsideProxy(options.testSites);
  await waitForBrowserExit(options.folder);
  await writePreferences(options.folder);
  const { process: program, connection } = startBrowser(findBrowser(), [
    ...COMMON_SWITCHES,
    `--disable-features=${[...DISABLED_FEATURES, ...WINDOW_FEATURES].join()}`,
    '--headless',
    '--no-startup-window',
    `--user-data-dir=${options.folder}`,
    // Also for what the browser would otherwise reach directly: names of this machine.
    `--proxy-server=http://127.0.0.1:${proxy.port}`,
    '--proxy-bypass-list=<-loopback>',
    '--force-webrtc-ip-handling-policy=disable_non_proxied_udp',
    SCREENS_SWITCH,
  ]);
  const exited = Promise.race([once(program, 'exit'), once(program, 'error')]);
  const sessions = new Map<string, string>();

  connection.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
    const { targetId, openerId } = targetInfo;
    // A page's own new window: the workbench opens a tab in its place.
    if (openerId) unlessGone(connection.send('Target.closeTarget', { targetId }));
    else sessions.set(targetId, sessionId);
  });
  const filter = [{ type: 'page' }];
  const [{ userAgent }, downloads] = await Promise.all([
    connection.send('Browser.getVersion'),
    watchDownloads(connection, options.downloadFolder),
    connection.send('Target.setDiscoverTargets', { discover: true, filter }),
    connection.send('Target.setAutoAttach', {
      autoAttach: true,
      waitForDebuggerOnStart: true,
      flatten: true,
      filter,
    }),
    connection.send('Browser.grantPermissions', { permissions: [...PERMISSIONS] }),
  ]);

  const identity = ordinaryBrowser(userAgent);

  async function openTarget(): Promise<Target> {
    const page = { url: 'about:blank', newWindow: true, width: 1000, height: 800 };
    const { targetId } = await connection.send('Target.createTarget', page);
    const sessionId = sessions.get(targetId);
    sessions.delete(targetId);
    if (!sessionId) throw new Error('the browser opened no page');
    unlessGone(connection.send('Emulation.setUserAgentOverride', identity, sessionId));
    return { connection, targetId, sessionId };
  }

  return {
    async openView(rules) {
      const view = new View(await openTarget(), options.scripts, rules);
      await view.prepare();
      return view;
    },
    downloads,
    failureOf: proxy.failureOf,
    async close() {
      unlessGone(connection.send('Browser.close'));
      await Promise.race([exited, sleep(CLOSE_TIMEOUT_MS)]);
    },
    // After a crash its connection goes first, and a page may already ask for the next browser.
    ended: Promise.race([exited, connection.closed]),
  };
}

/** Turns off what needs a window: without one, its keys would still go there. */
async function writePreferences(folder: string): Promise<void> {
  const file = join(folder, 'Default', 'Preferences');
  // A damaged file the browser would make anew, too.
  const { autofill, plugins, ...others } = await readFile(file, 'utf8')
    .then(JSON.parse)
    .catch(() => ({}));
  const preferences = {
    ...others,
    // The list of what was typed into a field before.
    autofill: { ...autofill, profile_enabled: false, credit_card_enabled: false },
    // A PDF file would be a dark, empty page; it is downloaded instead.
    plugins: { ...plugins, always_open_pdf_externally: true },
  };
  await mkdir(join(folder, 'Default'), { recursive: true });
  await writeFile(file, JSON.stringify(preferences));
}

/** Some sites refuse browsers that they do not know. */
function ordinaryBrowser(headless: string): Protocol.Emulation.SetUserAgentOverrideRequest {
  const userAgent = headless.replace('HeadlessChrome', 'Chrome');
  const [, version = ''] = /Chrome\/(\d+)/.exec(userAgent) ?? [];
  const platforms = { darwin: 'macOS', win32: 'Windows' } as Record<string, string>;
  return {
    userAgent,
    userAgentMetadata: {
      brands: [
        { brand: 'Not:A-Brand', version: '8' },
        { brand: 'Chromium', version },
      ],
      platform: platforms[process.platform] ?? 'Linux',
      platformVersion: '',
      architecture: process.arch === 'arm64' ? 'arm' : 'x86',
      model: '',
      mobile: false,
    },
  };
}
