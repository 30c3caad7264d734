import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { marks } from '@contract/marks';
import type { ModuleKey } from '@contract/navigation';
import type { Page } from 'playwright-core';
import { type Figure, figure } from './figures';
import { largeProfile } from './largeProfile';
import { memoryOf } from './memory';
import { processorUse } from './processor';
import { openScreen } from './screens';
import { machineIsQuiet } from './waits';
import { inspect, openWorkbench } from './workbench';

const ROUNDS = 10;
const MANY: ModuleKey[] = [
  'BIBLE TEXTS',
  'SIDE BY SIDE',
  'VERSE STUDY',
  'ORIGINAL LANGUAGES',
  'HEBREW OT',
  'LATIN NT',
  'GERMAN NT',
  'WORD STUDY',
  'LEXICON',
  'LIBRARY',
  'DEBATES',
  'DIALECTICAL VIEW',
  'TIMELINE',
  'BIBLE MAPS',
  'MAPS GALLERY',
  'PEOPLE',
  'NOTES',
  'MY_STUDY',
  'SERMON CREATOR',
  'RESEARCH',
];

/** After so much was opened, the browser clears up its memory. */
const CLEARED_MS = 40_000;
/** As long as a round of all that the workbench does by itself, such as its sync. */
const REST_MS = 120_000;

/** What many open screens cost, at rest and after long use. */
export async function benchManyScreens(): Promise<Figure[]> {
  const profile = await largeProfile();
  let page = await openWorkbench(profile);
  // The tabs of the last start come back with the first screen.
  await openScreen(page, 'BIBLE TEXTS');
  await closeAll(page);
  await openMany(page);
  // A client that inspects the page has the browser report all that happens in it.
  await page.context().browser()?.close();
  await sleep(CLEARED_MS);
  await machineIsQuiet();
  const idle = await processorUse(join(profile, 'browser'), { withHost: true, restMs: REST_MS });
  page = await inspect(profile);
  // By now the hidden screens, too, have all that they load.
  const memory = await memoryOf(page);
  for (let round = 0; round < ROUNDS; round += 1) {
    await closeAll(page);
    await openMany(page);
  }
  const growth = (await memoryOf(page)) / memory;
  return [
    figure('20 screens at rest', idle, '% of a core', 1),
    figure('memory with 20 screens', memory / 1e6, 'MB', 500),
    figure('the same after ten times closing and opening them', growth, 'times that', 1.1),
  ];
}

async function openMany(page: Page): Promise<void> {
  for (const module of MANY) await openScreen(page, module);
  const open = await page.locator(`[${marks.tabContainer}]`).count();
  if (open !== MANY.length) throw new Error(`${open} screens are open`);
}

/** With the last one closed, the workbench goes back to the one before, which opens anew. */
async function closeAll(page: Page): Promise<void> {
  const tabs = page.locator(`[role=tab]:has([${marks.dockTab}])`);
  for (let left = await tabs.count(); left > 0; left -= 1) await tabs.first().press('Delete');
}
