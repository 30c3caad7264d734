/*
 * Gets at the storage of an old address by serving a blank page at that same port, since a browser
 * keeps storage by address. One browser, started on a temporary copy of the storage, does all
 * reads of a call, and each port gets its own short-lived server and tab. The caller's function
 * runs while that browser lives; afterwards browser and copy are removed, even if the function
 * throws.
 */
import { once } from 'node:events';
import { cp, mkdtemp, rm } from 'node:fs/promises';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { AppWindow } from '../desktop/appWindow';
import { launchBrowser } from '../desktop/browser';
import { findBrowser } from '../desktop/findBrowser';
import { attachTargets } from '../desktop/targets';
import { unlessGone } from '../desktop/unlessGone';
import type { Items } from './oldOrigins';

const READ_TIMEOUT_MS = 3000;
const BLANK_PAGE = '<!doctype html><title>.</title>';

/** Gives null for an origin that cannot be read in time. */
export type ReadOrigin = (port: number) => Promise<Items | null>;

/** Reads in a browser without a window, which has a copy of the storage and nothing else. */
export async function withOriginReader(
  localStorageFolder: string,
  use: (read: ReadOrigin) => Promise<void>,
): Promise<void> {
  const folder = await mkdtemp(join(tmpdir(), 'quillmeridian-old-storage-'));
  await cp(localStorageFolder, join(folder, 'Default', 'Local Storage'), { recursive: true });
  const options = { program: findBrowser(), folder, headless: true, width: 800, height: 600 };
  const browser = launchBrowser(options, 'data:,');
  // Listened for from the start: an exit before the kill would otherwise be missed, and the wait
  // at the end would not return.
  const ended = once(browser.process, 'exit').catch(() => {});
  const nextTarget = attachTargets(browser.connection);

  async function readItems(port: number): Promise<Items> {
    const target = nextTarget();
    const url = `http://127.0.0.1:${port}/__qm_origin_migration`;
    const { targetId } = await browser.connection.send('Target.createTarget', { url });
    try {
      const page = new AppWindow(await target);
      // Listening begins before the page is allowed to run, so that a quick load is not missed.
      const loaded = once(page, 'loaded');
      await page.command('Page.enable');
      await page.command('Runtime.runIfWaitingForDebugger');
      await loaded;
      return JSON.parse(String(await page.run('JSON.stringify({ ...localStorage })')));
    } finally {
      unlessGone(browser.connection.send('Target.closeTarget', { targetId }));
    }
  }

  async function read(port: number): Promise<Items | null> {
    const server = createServer((_, response) => {
      response.writeHead(200, { 'content-type': 'text/html' }).end(BLANK_PAGE);
    });
    const timeout = AbortSignal.timeout(READ_TIMEOUT_MS);
    const timedOut = once(timeout, 'abort').then(() => null);
    try {
      // A port already in use makes the server emit an error, which `once` turns into a rejection.
      await once(server.listen(port, '127.0.0.1'), 'listening');
      return await Promise.race([readItems(port), timedOut]);
    } catch {
      // Another program has the port, or the page did not load.
      return null;
    } finally {
      server.close();
      // A connection the browser keeps alive would hold the server open after `close`.
      server.closeAllConnections();
    }
  }

  try {
    // The browser's start page is the first target; taking it here leaves the next one to
    // `readItems`.
    await nextTarget();
    await use(read);
  } finally {
    browser.process.kill('SIGKILL');
    // Until it has ended, the browser may still write into the folder that is deleted next.
    await ended;
    await rm(folder, { recursive: true, force: true, maxRetries: 5 });
  }
}
