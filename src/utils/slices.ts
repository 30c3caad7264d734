/** Long work that can be interrupted at every `yield`. */
export type Steps<Result> = Generator<void, Result>;

export function runGeneratorSync<Result>(steps: Steps<Result>): Result {
  for (;;) {
    const step = steps.next();
    if (step.done) return step.value;
  }
}

/** Lets the page draw and respond whenever the steps have run for `budget` milliseconds. */
export async function runGeneratorSliced<Result>(
  steps: Steps<Result>,
  { budget = 12, pause = nextTask } = {},
): Promise<Result> {
  let until = performance.now() + budget;
  for (;;) {
    const step = steps.next();
    if (step.done) return step.value;
    if (performance.now() < until) continue;
    await pause();
    until = performance.now() + budget;
  }
}

export function nextTask(): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve));
}

/** Waits until the page has nothing better to do, but not for ever. */
export function idleTime(): Promise<void> {
  if (!globalThis.requestIdleCallback) return nextTask();
  return new Promise((resolve) => requestIdleCallback(() => resolve(), { timeout: 500 }));
}
