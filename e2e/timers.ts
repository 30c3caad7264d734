import type { Page } from 'playwright-core';

/** The shortest time for which a notice stays. */
const NOTICE_MS = 4000;
/** The pause that the sync keeps after a run that went well. */
const SYNC_BACKOFF_MS = 10_000;

/** From now on long timeouts never fire, so that notices stay; also after a reload or a crash. */
export async function holdNotices(page: Page): Promise<void> {
  const source = `{
    const set = setTimeout;
    setTimeout = (run, ms, ...rest) => set(ms >= ${NOTICE_MS} ? () => {} : run, ms, ...rest);
  }`;
  // Playwright's own init scripts end with a crash.
  const session = await page.context().newCDPSession(page);
  await session.send('Page.enable');
  await session.send('Page.addScriptToEvaluateOnNewDocument', { source, runImmediately: true });
}

/** Moves the page's clock past the sync's pause, now and after every run. */
export function skipSyncBackoff(page: Page): Promise<void> {
  return page.evaluate((backoff) => {
    const now = Date.now;
    let skipped = backoff;
    Date.now = () => now() + skipped;
    addEventListener('qm-sync-done', () => {
      skipped += backoff;
    });
  }, SYNC_BACKOFF_MS);
}

/** From now on the page's pauses pass in a fifth of their time. */
export function shortenPauses(page: Page): Promise<void> {
  return page.evaluate(() => {
    const set = window.setTimeout;
    const sooner = (run: () => void, ms = 0, ...rest: []) => set(run, ms / 5, ...rest);
    window.setTimeout = sooner as typeof window.setTimeout;
  });
}

/**
 * Until what the page has put off by now, for as long as `ms` at most, is done: its timers run in
 * their order, however late they are.
 */
export function pausesOver(page: Page, ms: number): Promise<void> {
  return page.evaluate(async (ms) => {
    // What is observed, such as a new size, is heard of with the next picture.
    for (let frame = 0; frame < 2; frame += 1) await new Promise(requestAnimationFrame);
    await new Promise((resolve) => setTimeout(resolve, ms));
  }, ms);
}
