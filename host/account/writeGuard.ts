import { setTimeout as sleep } from 'node:timers/promises';
import type { AppWindow } from '../desktop/appWindow';

/** A save may take several calls; a pause this long means that none is half done. */
const QUIET_MS = 150;

/**
 * Windows whose page holds data that is no longer the device's. What it wrote would land in another
 * account, so it may write none until it has loaded again.
 */
const outdated = new WeakSet<AppWindow>();
const inFlight = new Set<Promise<unknown>>();
let writeCount = 0;

export function isOutdated(window: AppWindow): boolean {
  return outdated.has(window);
}

export function setOutdated(window: AppWindow, is: boolean): void {
  if (is) outdated.add(window);
  else outdated.delete(window);
}

/** Does a page's write of account data, or refuses it; no hand-over begins in the middle of one. */
export function guarded<T>(window: AppWindow, write: () => Promise<T>): Promise<T> {
  if (outdated.has(window)) return Promise.reject(new Error('the account has changed'));
  const writing = write();
  const end = () => inFlight.delete(writing);
  writeCount += 1;
  inFlight.add(writing);
  writing.then(end, end);
  return writing;
}

export async function waitForWrites(): Promise<void> {
  await Promise.allSettled(inFlight);
}

export async function waitUntilNoWrites(timeout: AbortSignal): Promise<void> {
  for (let seen = -1; seen !== writeCount && !timeout.aborted; ) {
    seen = writeCount;
    await waitForWrites();
    await sleep(QUIET_MS);
  }
}
