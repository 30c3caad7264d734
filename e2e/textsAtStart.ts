import type { Page } from 'playwright-core';

/** What the host gave the page of the store as it loaded. */
export function textsAtStart(page: Page): Promise<Record<string, string>> {
  return page.evaluate(async () => {
    const { texts = {} } = (await quillmeridianHost?.storeAtStart) ?? {};
    const entries = Object.entries(texts).map(async ([file, content]) => [
      file,
      await new Response(content as BodyInit).text(),
    ]);
    return Object.fromEntries(await Promise.all(entries));
  });
}
