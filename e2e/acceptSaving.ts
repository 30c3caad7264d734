import { readdirSync, rmSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import type { Page } from 'playwright-core';
import { eventually } from './eventually';

/**
 * Takes the name and folder that the save dialog proposes, and gives the file's path. It must be
 * `path`, in whose name "*" stands for the day.
 */
export async function acceptSaving(
  page: Page,
  path: string,
  save: () => Promise<void>,
): Promise<string> {
  const [start = '', end = start] = basename(path).split('*');
  const isSaved = (name: string) => name.startsWith(start) && name.endsWith(end);
  const saved = () => readdirSync(dirname(path)).filter(isSaved);
  // A first try may have left its own.
  for (const name of saved()) rmSync(join(dirname(path), name));
  const dialogIsReady = page.waitForResponse('**/host/folder-list', { timeout: 0 });
  await save();
  await dialogIsReady;
  // The dialog is closed to the page, and so to the test: it is answered until it gives way.
  const presses: Promise<void>[] = [];
  const press = () => presses.push(page.keyboard.press('Enter').catch(() => {}));
  const pressing = setInterval(press, 1000);
  await eventually(saved)
    .toHaveLength(1)
    .finally(() => clearInterval(pressing));
  // None must reach what the test opens next.
  await Promise.all(presses);
  return join(dirname(path), ...saved());
}
