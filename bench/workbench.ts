import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { findBrowser } from '@host/desktop/findBrowser';
import { chromium, type Page } from 'playwright-core';
import { makeProfile, readIfThere, removeProfile } from '../e2e/profile';
import { signInOnce } from '../e2e/signedIn';
import { addSettled, machineIsQuiet, waitFor } from './waits';

/** One that hangs must not hold up the groups after it. */
const STOP_TIMEOUT_MS = 30_000;

const root = makeProfile();
const running = new Set<ChildProcess>();

process.once('exit', () => removeProfile(root));
for (const signal of ['SIGINT', 'SIGTERM']) {
  process.once(signal, () => stopAll().then(() => process.exit(1)));
}

/** An empty folder that is removed when the run ends. */
export function newFolder(): string {
  return mkdtempSync(join(root, 'folder-'));
}

/**
 * A browser program that notes when it is started and opens a port to inspect its windows. A test
 * run has such a port too, but would be slower, for its requests are watched.
 */
export function watchedBrowser(profile: string): string {
  mkdirSync(profile, { recursive: true });
  rmSync(portFile(profile), { force: true });
  signInOnce(profile);
  const program = join(profile, 'browser.sh');
  const lines = [
    '#!/bin/sh',
    'echo > "$0.started"',
    `exec '${findBrowser()}' --remote-debugging-port=0 "$@"`,
  ];
  writeFileSync(program, `${lines.join('\n')}\n`, { mode: 0o755 });
  return program;
}

export function browserStartedAt(profile: string): number {
  return statSync(join(profile, 'browser.sh.started')).mtimeMs;
}

/** Starts the workbench as a user does. */
export function startWorkbench(profile: string, environment = {}): void {
  const env = {
    ...process.env,
    ...environment,
    QM_USER_DATA: profile,
    QM_BROWSER: watchedBrowser(profile),
  };
  track(spawn(process.execPath, ['setup/start.mjs'], { env, stdio: 'ignore' }));
}

/** Starts it, and gives its page once that has come to rest. */
export async function openWorkbench(profile: string, environment = {}): Promise<Page> {
  startWorkbench(profile, environment);
  const page = await inspect(profile);
  await page.locator('.qm-main').waitFor();
  await addSettled(page);
  await page.evaluate(() => settled());
  return page;
}

/** Makes a process one of those that `stopAll` ends. */
export function track(child: ChildProcess): void {
  running.add(child);
  child.once('exit', () => running.delete(child));
}

export async function stopAll(): Promise<void> {
  for (const child of running) {
    const ended = once(child, 'exit');
    child.kill();
    const timer = setTimeout(() => child.kill('SIGKILL'), STOP_TIMEOUT_MS);
    await ended;
    clearTimeout(timer);
  }
}

/** The first window's page. Connects only when the start is over, which it would slow down. */
export async function inspect(profile: string): Promise<Page> {
  await waitFor('the browser', () => portOf(profile));
  await machineIsQuiet();
  await waitFor('the first page', async () =>
    (await pageTitles(profile)).includes('Quillmeridian'),
  );
  await machineIsQuiet();
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${portOf(profile)}`);
  const page = browser.contexts()[0]?.pages()[0];
  if (!page) throw new Error('the browser shows no window');
  return page;
}

/** Can be asked without inspecting the pages. */
export async function pageTitles(profile: string): Promise<string[]> {
  const reply = await fetch(`http://127.0.0.1:${portOf(profile)}/json/list`);
  return ((await reply.json()) as { title: string }[]).map(({ title }) => title);
}

/**
 * Gives what the script comes to in a page that nobody inspects: for a client that does, the browser
 * turns every file that comes into text, which takes longer than many a screen. So the page tells it
 * by its title, which the browser lists as HTML.
 */
export async function evaluateUnwatched<Result>(
  page: Page,
  profile: string,
  script: string,
): Promise<Result> {
  const sign = 'Result: ';
  await page.evaluate(`(async () => {
    document.title = '${sign}' + encodeURIComponent(JSON.stringify(await ${script}));
  })(); undefined`);
  await page.context().browser()?.close();
  const title = await waitFor('the result of the page', async () =>
    (await pageTitles(profile)).find((title) => title.startsWith(sign)),
  );
  return JSON.parse(decodeURIComponent(title.slice(sign.length)));
}

/** Loads one of the modules that are built beside this program, such as `storeInPage`, anew each time. */
export async function loadScript(page: Page, name: string): Promise<void> {
  const address = `/${name}-${Date.now()}.js`;
  const path = fileURLToPath(new URL(`./${name}.js`, import.meta.url));
  await page.route(`**${address}`, (route) => route.fulfill({ path }));
  await page.evaluate(`import('${address}').then((loaded) => { globalThis.${name} = loaded; })`);
  await page.unroute(`**${address}`);
}

function portOf(profile: string): string | undefined {
  return readIfThere(portFile(profile)).split('\n')[0];
}

function portFile(profile: string): string {
  return join(profile, 'browser', 'DevToolsActivePort');
}
