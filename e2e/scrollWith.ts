import type { Page } from 'playwright-core';

/**
 * Scrolls with a key or the wheel, and waits until the text has come to rest. Before that, Chromium
 * ignores the next key, and a place that is read is one on the way.
 */
export async function scrollWith(page: Page, act: () => Promise<void>): Promise<void> {
  const scrolling = await page.evaluateHandle(async () => {
    // By then the page's own last scroll has been reported.
    for (let frame = 0; frame < 2; frame += 1) await new Promise(requestAnimationFrame);
    const state = { isOver: false };
    const end = () => {
      state.isOver = true;
    };
    addEventListener('scrollend', end, { capture: true, once: true });
    return state;
  });
  await act();
  await page.waitForFunction(({ isOver }) => isOver, scrolling);
}
