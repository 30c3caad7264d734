import type { SyncResult } from '@contract/sync';
import type { Page } from 'playwright-core';
import type { Application } from './application';
import { eventually } from './eventually';

/** Opens the Account screen on its preferences, which tell of the sync. */
export async function openPreferences(page: Page): Promise<void> {
  // Once the screen is open, its menu has an "Account" too.
  await page.getByRole('button', { name: 'Account', exact: true }).first().click();
  await page.getByRole('button', { name: 'Preferences', exact: true }).click();
}

/** Opens the Account screen and presses "Sync now", which has no back-off, until a run goes well. */
export async function syncNow(page: Page): Promise<void> {
  const seen = await page.evaluateHandle(() => {
    const seen = { isSynced: false };
    addEventListener('qm-sync-done', (event) => {
      const { ok, reason } = (event as CustomEvent<SyncResult>).detail;
      seen.isSynced ||= ok && reason === 'manual';
    });
    return seen;
  });
  await openPreferences(page);
  const button = page.getByRole('button', { name: 'Sync now' });
  await eventually(async () => {
    const isSynced = await seen.evaluate((it) => it.isSynced);
    if (!isSynced) await button.click();
    return isSynced;
  }).toBe(true);
}

/** As when the user comes back to the window of each: it syncs, unless it does or just did. */
export async function returnTo(...apps: Application[]): Promise<void> {
  for (const { page } of apps) await page.evaluate(() => dispatchEvent(new Event('focus')));
}
