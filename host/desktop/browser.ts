import { type ChildProcess, spawn } from 'node:child_process';
import { existsSync, readlinkSync } from 'node:fs';
import { join } from 'node:path';
import type { Readable, Writable } from 'node:stream';
import { setTimeout as sleep } from 'node:timers/promises';
import { Connection } from './connection';

/** The page's one origin; the browser maps its name to the host's own port. */
export const APP_HOSTNAME = 'quillmeridian.localhost';
export const APP_ORIGIN = `http://${APP_HOSTNAME}`;

export interface BrowserOptions {
  program: string;
  /** Where the browser keeps its own storage. */
  folder: string;
  /** Where the host serves the application's origin. */
  port?: number;
  headless: boolean;
  inspectPort?: string;
  withDeveloperTools?: boolean;
  /** The browser's own parts are dark, and with them a window that has no page yet. */
  isDark?: boolean;
  width: number;
  height: number;
}

export interface Browser {
  process: ChildProcess;
  connection: Connection;
}

const LONGEST_END_MS = 10_000;

/**
 * Waits until the browser of an earlier run has ended: a new one would hand its window over to it
 * and end itself.
 */
export async function waitForBrowserExit(folder: string): Promise<void> {
  const giveUp = Date.now() + LONGEST_END_MS;
  while (isInUse(folder) && Date.now() < giveUp) await sleep(50);
}

function isInUse(folder: string): boolean {
  if (process.platform === 'win32') return existsSync(join(folder, 'lockfile'));
  try {
    // The lock is a link that names its holder: the machine, a hyphen and the process.
    const holder = readlinkSync(join(folder, 'SingletonLock'));
    return process.kill(Number(holder.split('-').at(-1)), 0);
  } catch {
    return false;
  }
}

export function launchBrowser(options: BrowserOptions, address = `${APP_ORIGIN}/`): Browser {
  // On Linux a new window is first filled with the desktop theme's colour.
  const env = options.isDark ? { GTK_THEME: 'Adwaita:dark', ...process.env } : process.env;
  return startBrowser(options.program, [...switches(options), `--app=${address}`], env);
}

export function startBrowser(program: string, args: string[], env = process.env): Browser {
  const browser = spawn(program, ['--remote-debugging-pipe', ...args], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
    // Ctrl+C in the terminal must reach the host alone, which lets the pages save. The browser still
    // ends with the host, as its pipe closes.
    detached: process.platform !== 'win32',
    env,
  });
  const [, , , output, input] = browser.stdio;
  return { process: browser, connection: new Connection(output as Writable, input as Readable) };
}

/** Asks the running browser for one more window, at a moment when no page is there to open it. */
export function openFromOutside(options: BrowserOptions, address: string): void {
  spawn(options.program, [...switches(options), `--app=${address}`], { stdio: 'ignore' });
}

export const DISABLED_FEATURES = [
  'Translate',
  'MediaRouter',
  'OptimizationHints',
  'AutofillServerCommunication',
  // With it the browser compiles the page's code anew at every start, in spite of its own cache.
  'BackgroundResourceFetch',
];

/** Of every browser that the host starts. */
export const COMMON_SWITCHES = [
  // Chromium refuses to start as root with its sandbox.
  ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
  '--no-first-run',
  '--no-default-browser-check',
  '--no-pings',
  '--hide-crash-restore-bubble',
  '--password-store=basic',
  '--use-mock-keychain',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-default-apps',
  '--disable-domain-reliability',
  '--disable-extensions',
  '--disable-quic',
  '--disable-sync',
];

function switches(options: BrowserOptions): string[] {
  const { folder, port, width, height } = options;
  return [
    ...(options.inspectPort ? [`--remote-debugging-port=${options.inspectPort}`] : []),
    ...(options.withDeveloperTools ? ['--auto-open-devtools-for-tabs'] : []),
    ...(options.isDark ? ['--force-dark-mode'] : []),
    `--user-data-dir=${folder}`,
    ...(port ? [`--host-resolver-rules=MAP ${APP_HOSTNAME}:80 127.0.0.1:${port}`] : []),
    `--window-size=${width},${height}`,
    ...(options.headless ? ['--headless', '--screen-info={1600x1000}'] : []),
    // Without it a bar warns of the mapped host name.
    '--test-type',
    ...COMMON_SWITCHES,
    `--disable-features=${DISABLED_FEATURES.join()}`,
  ];
}
