import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { APP_ORIGIN } from '@host/desktop/browser';
import type { Application } from './application';
import { recreateAccount, SESSION_FILE } from './signedIn';

/** Has the bridge and none of the product's code, which would go on writing. */
export const BLANK_PAGE = `${APP_ORIGIN}/quillmeridian-icon.png`;

/**
 * Gives a running application the state of a first start, without a launch: one window, no records,
 * no notes, no browser storage, and an account that holds nothing.
 */
export async function reset(app: Application): Promise<void> {
  for (const page of app.pages()) if (page !== app.page) await page.close();
  await app.page.goto(BLANK_PAGE);

  const session = await app.page.context().newCDPSession(app.page);
  await session.send('Storage.clearDataForOrigin', {
    origin: APP_ORIGIN,
    storageTypes: 'local_storage,indexeddb,cache_storage',
  });
  rmSync(join(app.notesFolder, '..'), { recursive: true, force: true });
  const changes = [{ file: SESSION_FILE, text: recreateAccount(app.profile) }];
  await app.page.evaluate(async (changes) => {
    sessionStorage.clear();
    await quillmeridianHost?.storeAtStart;
    await quillmeridianHost?.invoke('store-clear');
    await quillmeridianHost?.invoke('store-write', { changes });
  }, changes);

  await app.connect();
  await app.page.goto(`${APP_ORIGIN}/`);
  await app.page.locator('.qm-main').waitFor();
}
