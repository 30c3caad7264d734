import type { Page } from 'playwright-core';

/** The host's dialogs are closed to locators, but not to a screen reader. */
export async function accessibleText(page: Page): Promise<string> {
  const session = await page.context().newCDPSession(page);
  const { nodes } = await session.send('Accessibility.getFullAXTree');
  await session.detach();
  return nodes.map(({ name }) => name?.value).join('\n');
}
