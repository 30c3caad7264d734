import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { type Browser, chromium, type Page } from 'playwright-core';
import { expect } from 'vitest';
import { signInOnce } from './signedIn';

export interface Application {
  host: ChildProcess;
  browser: Browser;
  /** The browser's main process. */
  browserId: number;
  /** The main window's page. */
  page: Page;
  /** Every window's page. */
  pages(): Page[];
  /** The next window that opens. */
  nextPage(): Promise<Page>;
  log(): string;
  stop(): Promise<void>;
}

const TIMEOUT_MS = 20_000;

export function makeProfile(): string {
  return mkdtempSync(join(tmpdir(), 'quillmeridian-'));
}

export function removeProfile(folder: string): void {
  rmSync(folder, { recursive: true, force: true, maxRetries: 5 });
}

/** Starts the whole product, signed in, with its windows under the test's eyes. */
export async function startApplication(profile: string, environment = {}): Promise<Application> {
  signInOnce(profile);
  const application = await startAsItIs(profile, environment);
  await application.page.locator('.qm-main').waitFor();
  return application;
}

/** Signs nobody in, and waits for no screen. */
export async function startAsItIs(profile: string, environment = {}): Promise<Application> {
  const portFile = join(profile, 'browser', 'DevToolsActivePort');
  rmSync(portFile, { force: true });
  const host = startHost({
    QM_TEST_MODE: '1',
    QM_USER_DATA: profile,
    QM_INSPECT_PORT: '0',
    ...environment,
  });
  const browser = await chromium.connectOverCDP(await inspectAddress(portFile, host));
  const [context] = browser.contexts();
  if (!context) throw new Error('the browser shows no window');
  const page = context.pages()[0] ?? (await context.waitForEvent('page'));
  return {
    host,
    browser,
    browserId: await processId(browser),
    page,
    pages: () => context.pages(),
    nextPage: () => context.waitForEvent('page'),
    log: () => readFileSync(join(profile, 'main.log'), 'utf8'),
    async stop() {
      if (hasEnded(host)) return;
      host.kill('SIGTERM');
      await once(host, 'exit');
    },
  };
}

/** Kills the main window's page process, and gives the page that the host loads in its place. */
export async function crashPage(page: Page, profile: string): Promise<Page> {
  const session = await page.context().newCDPSession(page);
  await session.send('Inspector.enable');
  const loadedAgain = new Promise((resolve) => {
    session.once('Inspector.targetReloadedAfterCrash', resolve);
  });
  session.send('Page.crash').catch(() => {});
  await loadedAgain;
  // A connection that has seen the page die has no more use for it.
  const [port] = readFileSync(join(profile, 'browser', 'DevToolsActivePort'), 'utf8').split('\n');
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
  return browser.contexts()[0]?.pages()[0] as Page;
}

/** Expects of what comes by itself, however busy the machine is. */
export function eventually<T>(look: () => T) {
  return expect.poll(look, { timeout: TIMEOUT_MS });
}

export function startHost(environment: Record<string, string>): ChildProcess {
  return spawn(process.execPath, ['build/host/main.js'], {
    env: { ...process.env, ...environment },
    stdio: ['ignore', 'pipe', 'pipe'],
  });
}

function hasEnded({ exitCode, signalCode }: ChildProcess): boolean {
  return exitCode !== null || signalCode !== null;
}

async function processId(browser: Browser): Promise<number> {
  const session = await browser.newBrowserCDPSession();
  const { processInfo } = await session.send('SystemInfo.getProcessInfo');
  const main = processInfo.find(({ type }) => type === 'browser');
  if (!main) throw new Error('the browser names no main process');
  return main.id;
}

/** The browser writes down where it listens as soon as it does. */
async function inspectAddress(portFile: string, host: ChildProcess): Promise<string> {
  const giveUp = Date.now() + TIMEOUT_MS;
  while (Date.now() < giveUp && !hasEnded(host)) {
    const [port, path] = existsSync(portFile) ? readFileSync(portFile, 'utf8').split('\n') : [];
    if (path) return `ws://127.0.0.1:${port}${path}`;
    await sleep(20);
  }
  const errors = host.stderr?.read();
  throw new Error(`the application did not start: ${errors ?? 'no word of why'}`);
}
