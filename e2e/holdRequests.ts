import type { Page } from 'playwright-core';

interface HeldRequests {
  count: number;
  release(): Promise<unknown>;
}

/**
 * Keeps the page's requests to an address such as `*.json*` waiting. Use it in place of
 * `page.route`, which intercepts every request, and can hang a page in a blocking call to the host.
 */
export async function holdRequests(page: Page, urlPattern: string): Promise<HeldRequests> {
  const session = await page.context().newCDPSession(page);
  const held = { count: 0, release: () => session.send('Fetch.disable') };
  session.on('Fetch.requestPaused', () => {
    held.count += 1;
  });
  await session.send('Fetch.enable', { patterns: [{ urlPattern }] });
  return held;
}
