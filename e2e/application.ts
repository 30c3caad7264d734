import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { fileNameForKey } from '@contract/storeFileNames';
import { waitForBrowserExit } from '@host/desktop/browser';
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { WAIT_LIMIT_MS } from '../setup/waitLimit';
import { notesFolderOf, readIfThere } from './profile';
import { signInOnce } from './signedIn';

export type Environment = Record<string, string>;

export interface StartOptions {
  environment?: Environment;
  /** False signs nobody in, and waits for no screen. */
  signedIn?: boolean;
  /** The main window's page size; null leaves the window as the host made it. */
  viewport?: { width: number; height: number } | null;
}

/** Only catches a hang: nothing that works takes this long, however busy the machine is. */
export const TIMEOUT_MS = 60_000;
const STOP_TIMEOUT_MS = 30_000;
export const WIDE = { width: 1400, height: 900 };

/** The whole product on one profile: its host, its browser and their windows, from start to start. */
export class Application {
  host!: ChildProcess;
  browser!: Browser;
  /** The browser's main process. */
  browserId = 0;
  /** The main window's page; another one after a restart or a crash. */
  page!: Page;
  /** What the host has printed. */
  output = '';
  readonly notesFolder: string;
  #context!: BrowserContext;

  constructor(
    readonly profile: string,
    public options: StartOptions = {},
  ) {
    this.notesFolder = notesFolderOf(profile);
  }

  get isRunning(): boolean {
    return this.host?.exitCode === null && this.host.signalCode === null;
  }

  /** The options given here hold for later starts too. */
  async start(options: StartOptions = {}): Promise<Page> {
    this.options = { ...this.options, ...options };
    const { environment, signedIn = true } = this.options;
    if (signedIn) signInOnce(this.profile);
    rmSync(this.#portFile, { force: true });
    this.host = startHost({
      QM_TEST_MODE: '1',
      QM_USER_DATA: this.profile,
      QM_INSPECT_PORT: '0',
      ...environment,
    });
    for (const stream of [this.host.stdout, this.host.stderr]) {
      stream?.on('data', (text) => {
        this.output += text;
      });
    }
    await this.connect();
    this.browserId = await mainProcessId(this.browser);
    if (signedIn) await this.page.locator('.qm-main').waitFor();
    return this.page;
  }

  /** Quits as the system would ask it to, and kills a host that does not. */
  async stop(): Promise<void> {
    if (this.isRunning) await this.#stopHost();
    // The browser of a killed host goes on writing into the profile for a moment.
    await waitForBrowserExit(join(this.profile, 'browser'));
    await waitForBrowserExit(join(this.profile, 'web-viewer', 'browser'));
  }

  async #stopHost(): Promise<void> {
    const { host, browserId } = this;
    const timer = setTimeout(() => {
      host.kill('SIGKILL');
      if (browserId) ignoreErrors(() => process.kill(browserId, 'SIGKILL'));
    }, STOP_TIMEOUT_MS);
    host.kill('SIGTERM');
    await once(host, 'exit');
    clearTimeout(timer);
  }

  async restart(options?: StartOptions): Promise<Page> {
    await this.stop();
    return this.start(options);
  }

  /** A new connection has none of the last one's routes, scripts and listeners. */
  async connect(): Promise<void> {
    await this.browser?.close();
    this.browser = await chromium.connectOverCDP(await this.#address(), { timeout: TIMEOUT_MS });
    const [context] = this.browser.contexts();
    if (!context) throw new Error('the browser shows no window');
    context.setDefaultTimeout(WAIT_LIMIT_MS);
    // Without a listener Playwright answers `beforeunload` itself, ahead of the host and its saves.
    context.on('dialog', () => {});
    this.#context = context;
    this.page = context.pages()[0] ?? (await this.nextPage());
    const { viewport = WIDE } = this.options;
    if (viewport) await this.page.setViewportSize(viewport);
  }

  /** Every window's page. */
  pages = (): Page[] => this.#context.pages();

  /** The next window that opens. */
  nextPage = (): Promise<Page> => this.#context.waitForEvent('page');

  /** Opens a window by its keys, a study window unless told otherwise. */
  async openWindow(keys = 'ControlOrMeta+N'): Promise<Page> {
    const [page] = await Promise.all([this.nextPage(), this.page.keyboard.press(keys)]);
    await page.getByRole('main').waitFor();
    return page;
  }

  /** Kills the main window's page process, and gives the page that the host loads in its place. */
  async crashPage(): Promise<Page> {
    const session = await this.#context.newCDPSession(this.page);
    await session.send('Inspector.enable');
    const reloaded = new Promise((resolve) => {
      session.once('Inspector.targetReloadedAfterCrash', resolve);
    });
    session.send('Page.crash').catch(() => {});
    await reloaded;
    // Playwright cannot use a page that it has seen crash.
    await this.connect();
    return this.page;
  }

  /** A key's text on disk; empty when it has no file. */
  stored(key: string): string {
    return readIfThere(join(this.profile, 'qm-store', fileNameForKey(key)));
  }

  log = (): string => readIfThere(join(this.profile, 'main.log'));

  get #portFile(): string {
    return join(this.profile, 'browser', 'DevToolsActivePort');
  }

  /** The browser writes down where it listens as soon as it does. */
  async #address(): Promise<string> {
    const deadline = Date.now() + TIMEOUT_MS;
    while (Date.now() < deadline && this.isRunning) {
      const [port, path] = readIfThere(this.#portFile).split('\n');
      if (path) return `ws://127.0.0.1:${port}${path}`;
      await sleep(20);
    }
    throw new Error(`the application did not start: ${this.output}`);
  }
}

export function startHost(environment: Environment): ChildProcess {
  const host = spawn(process.execPath, ['build/host/main.js'], {
    env: { ...process.env, ...environment },
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  const kill = () => host.kill('SIGKILL');
  process.once('exit', kill);
  host.once('exit', () => process.off('exit', kill));
  return host;
}

async function mainProcessId(browser: Browser): Promise<number> {
  const session = await browser.newBrowserCDPSession();
  const { processInfo } = await session.send('SystemInfo.getProcessInfo');
  const main = processInfo.find(({ type }) => type === 'browser');
  if (!main) throw new Error('the browser names no main process');
  return main.id;
}
