import { readFile, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { handle } from '../desktop/channels';
import { ITEMS_FILE } from './migrate';

/** Gives the page what an earlier version kept for the same account, until it has taken that over. */
export function serveOldItems(profile: string, account: () => string): void {
  const file = join(profile, ITEMS_FILE);

  async function read(): Promise<Record<string, string> | null> {
    const text = await readFile(file, 'utf8').catch(() => null);
    if (text === null) return null;
    const { owner, items } = JSON.parse(text);
    return !owner || owner === account() ? items : null;
  }

  handle('old-items', read);
  handle('old-items-taken', async () => {
    if (await read()) await rm(file);
  });
}
