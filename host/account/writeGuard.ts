import { setTimeout as sleep } from 'node:timers/promises';
import type { AppWindow } from '../desktop/appWindow';

/** A save may take several calls; a pause this long means that none is half done. */
const QUIET_MS = 150;

/**
 * Windows whose page holds data that is no longer the device's. What it wrote would land in another
 * account, so it may write none until it has loaded again.
 */
const outdated = new WeakSet<AppWindow>();
const underWay = new Set<Promise<unknown>>();
let writesBegun = 0;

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
  const end = () => underWay.delete(writing);
  writesBegun += 1;
  underWay.add(writing);
  writing.then(end, end);
  return writing;
}

export async function writesHaveEnded(): Promise<void> {
  await Promise.allSettled(underWay);
}

export async function writesAreQuiet(timeout: AbortSignal): Promise<void> {
  for (let seen = -1; seen !== writesBegun && !timeout.aborted; ) {
    seen = writesBegun;
    await writesHaveEnded();
    await sleep(QUIET_MS);
  }
}
