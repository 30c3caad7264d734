import { existsSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { eventually } from './eventually';

/** Takes the name and folder that the save dialog proposes, which are those of `path`, and gives it. */
export async function acceptSaving(
  page: Page,
  path: string,
  save: () => Promise<void>,
): Promise<string> {
  const dialogIsReady = page.waitForResponse('**/host/folder-list', { timeout: 0 });
  await save();
  await dialogIsReady;
  // The dialog is closed to the page, and so to the test: it is answered until it gives way.
  const pressing = setInterval(() => page.keyboard.press('Enter').catch(() => {}), 1000);
  await eventually(() => existsSync(path))
    .toBe(true)
    .finally(() => clearInterval(pressing));
  return path;
}
