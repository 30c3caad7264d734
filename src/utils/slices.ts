/*
 * Spreads long work over many turns of the event loop, so that it doesn't block the page. A
 * generator marks with each `yield` where it may be interrupted; the runner takes steps until the
 * budget is spent, then waits for the yielder. Separate helpers put off a single callback until
 * the browser is idle, with timers where it lacks that API.
 */
import { nextTask } from '@contract/wire';
import type { Steps } from '@core/steps';

export { runGeneratorSync, type Steps } from '@core/steps';

interface SliceOptions {
  /** Milliseconds. */
  budget?: number;
  clock?: () => number;
  yielder?: () => Promise<unknown>;
}

/** Lets the page draw and answer whenever the steps have run for `budget` milliseconds. */
export function runGeneratorSliced<Result>(
  steps: Steps<Result>,
  options?: SliceOptions & { isCancelled?: undefined },
): Promise<Result>;
/** Gives undefined when it was cancelled. */
export function runGeneratorSliced<Result>(
  steps: Steps<Result>,
  options: SliceOptions & { isCancelled?: () => boolean },
): Promise<Result | undefined>;
export async function runGeneratorSliced<Result>(
  steps: Steps<Result>,
  options: SliceOptions & { isCancelled?: () => boolean } = {},
): Promise<Result | undefined> {
  const { budget = 12, clock = nowMs, yielder = yieldToEventLoop, isCancelled } = options;
  let sliceStart = clock();
  for (;;) {
    const step = steps.next();
    if (step.done) return step.value;
    // Asked only after an unfinished step, so work whose last step is done still gives its result.
    if (isCancelled?.()) return undefined;
    // A step is never cut short: one of 50 ms overruns a budget of 12.
    if (clock() - sliceStart < budget) continue;
    await yielder();
    // Read anew after the wait, or the time that the page took would count against the next slice.
    sliceStart = clock();
  }
}

export function nowMs(): number {
  return globalThis.performance?.now() ?? Date.now();
}

export function yieldToEventLoop(): Promise<void> {
  if (!globalThis.MessageChannel) return new Promise((resolve) => setTimeout(resolve));
  return nextTask();
}

/** The returned function cancels. */
export function runWhenIdle(callback: () => void, timeout = 4000): () => void {
  if (!globalThis.requestIdleCallback) {
    const timer = setTimeout(callback, 200);
    return () => clearTimeout(timer);
  }
  // With `timeout` the callback runs even if the page stays busy.
  const request = requestIdleCallback(() => callback(), { timeout });
  return () => cancelIdleCallback(request);
}

/** Waits until the page has nothing better to do, but not for long. */
export function idleTime(): Promise<void> {
  if (!globalThis.requestIdleCallback) return new Promise((resolve) => setTimeout(resolve));
  return new Promise((resolve) => runWhenIdle(resolve, 500));
}
