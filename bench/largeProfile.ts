import { cpSync, utimesSync } from 'node:fs';
import { join } from 'node:path';
import type { SyncResult } from '@contract/sync';
import { largeProfileFiles, writeFiles } from '../e2e/largeProfile';
import { removeProfile } from '../e2e/profile';
import { openPreferences } from '../e2e/sync';
import { machineIsQuiet } from './waits';
import { newFolder, openWorkbench, stopAll } from './workbench';

const profile = newFolder();
let backup: string | undefined;

/**
 * The profile of somebody with a life's work, long since synced and indexed. It is made once, and
 * put back as it was for whoever asks next.
 */
export async function largeProfile(): Promise<string> {
  backup ??= await createBackup();
  removeProfile(profile);
  copyFolder(backup, profile);
  return profile;
}

async function createBackup(): Promise<string> {
  const files = largeProfileFiles();
  writeFiles(profile, files);
  // A copy keeps no parts of a millisecond, and the sync would take every note for changed.
  const now = Math.floor(Date.now() / 1000);
  for (const [path] of files) utimesSync(join(profile, path), now, now);
  const page = await openWorkbench(profile);
  const firstSync = page.evaluate(nextSync);
  // The Account screen starts one at once; the layout stays that of a first start.
  await openPreferences(page);
  await page.getByRole('button', { name: 'Sync now' }).click();
  await firstSync;
  await page.getByRole('button', { name: 'Home' }).click();
  await machineIsQuiet();
  await stopAll();
  const folder = newFolder();
  copyFolder(profile, folder);
  return folder;
}

/** Runs in the page, until a sync has gone well. */
function nextSync(): Promise<void> {
  return new Promise((resolve) => {
    addEventListener('qm-sync-done', (event) => {
      if ((event as CustomEvent<SyncResult>).detail.ok) resolve();
    });
  });
}

function copyFolder(from: string, to: string): void {
  const filter = (path: string) => !/Singleton|\.sock$/.test(path);
  cpSync(from, to, { recursive: true, preserveTimestamps: true, filter });
}
