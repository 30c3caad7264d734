import { cpus } from 'node:os';
import { setTimeout as sleep } from 'node:timers/promises';
import type { Page } from 'playwright-core';

declare global {
  /** Resolves when the page has stopped changing and its thread is idle; see `addSettled`. */
  var settled: () => Promise<void>;
}

const TIMEOUT_MS = 120_000;
const SAMPLE_MS = 200;
const MOST_SAMPLES = 25;
const QUIET_CORES = 0.5;

/** Reads until there is something, and gives that. */
export async function waitFor<T>(what: string, read: () => T): Promise<NonNullable<Awaited<T>>> {
  const deadline = Date.now() + TIMEOUT_MS;
  while (Date.now() < deadline) {
    const value = await read();
    if (value) return value;
    await sleep(100);
  }
  throw new Error(`waited in vain for ${what}`);
}

/** Until host and browser have ended their work. A machine that stays busy is measured as it is. */
export async function machineIsQuiet(): Promise<void> {
  const busyMs = () => cpus().reduce((sum, { times }) => sum + times.user + times.sys, 0);
  for (let sample = 0; sample < MOST_SAMPLES; sample += 1) {
    const before = busyMs();
    await sleep(SAMPLE_MS);
    if (busyMs() - before < QUIET_CORES * SAMPLE_MS) return;
  }
}

/** Gives the page's present document `settled`. */
export function addSettled(page: Page): Promise<void> {
  return page.evaluate(() => {
    const isMoving = (it: Animation) =>
      it.playState === 'running' &&
      // One that follows a scroll position runs for ever.
      it.timeline === document.timeline &&
      it.effect?.getTiming().iterations !== Infinity;
    globalThis.settled = async () => {
      let hasChanged = false;
      const observer = new MutationObserver(() => {
        hasChanged = true;
      });
      observer.observe(document, { subtree: true, childList: true });
      do {
        hasChanged = false;
        // Work in stages puts its next one off by a frame or two.
        for (let frame = 0; frame < 3; frame += 1) await new Promise(requestAnimationFrame);
        await new Promise((resolve) => requestIdleCallback(resolve));
      } while (hasChanged || document.getAnimations().some(isMoving));
      observer.disconnect();
    };
  });
}
