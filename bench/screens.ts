import { join } from 'node:path';
import { marks } from '@contract/marks';
import type { ModuleKey } from '@contract/navigation';
import type { Page } from 'playwright-core';
import { allScreens } from '../e2e/allScreens';
import { type Figure, figure, median } from './figures';
import { largeProfile } from './largeProfile';
import { memoryOf } from './memory';
import { processorUse } from './processor';
import { machineIsQuiet } from './waits';
import { openWorkbench, stopAll } from './workbench';

const STARTS = 3;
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

/** Every screen beside a life's work: how soon it opens, and what many of them cost at once. */
export async function benchScreens(): Promise<Figure[]> {
  const times = new Map<string, number[]>();
  for (let start = 0; start < STARTS; start += 1) {
    const page = await openWorkbench(await largeProfile());
    for (const [module, data] of Object.entries(allScreens)) {
      await page.evaluate(() => settled());
      const time = await page.evaluate(timeToOpen, { module, data });
      times.set(module, [...(times.get(module) ?? []), time]);
    }
    await stopAll();
  }
  const slowest = [...times]
    .map(([module, each]) => ({ module, time: median(each) }))
    .sort((a, b) => b.time - a.time);
  for (const { module, time } of slowest) console.log(`${module} opens in ${time.toFixed(0)} ms`);

  const profile = await largeProfile();
  const page = await openWorkbench(profile);
  await openMany(page);
  await machineIsQuiet();
  const idle = await processorUse(join(profile, 'browser'), true);
  const memory = await memoryOf(page);
  for (let round = 0; round < ROUNDS; round += 1) {
    await closeAll(page);
    await openMany(page);
  }
  const growth = (await memoryOf(page)) / memory;
  return [
    figure('the slowest screen, from the click', slowest[0]?.time ?? Number.NaN, 300, 'ms'),
    figure('20 screens at rest', idle, 1, '% of a core'),
    figure('memory with 20 screens', memory / 1e6, 500, 'MB'),
    figure('the same after ten times closing and opening them', growth, 1.1, 'times that'),
  ];
}

async function openMany(page: Page): Promise<void> {
  for (const module of MANY) await page.evaluate(timeToOpen, { module, data: allScreens[module] });
  await page.evaluate(() => settled());
}

async function closeAll(page: Page): Promise<void> {
  const tabs = page.locator(`[role=tab]:has([${marks.dockTab}])`);
  while ((await tabs.count()) > 1) await tabs.first().press('Delete');
}

/** Runs in the page: until the screen stands there with all that it loads. */
async function timeToOpen({ module, data }: { module: string; data: object }): Promise<number> {
  const inFront = () => document.querySelector('[aria-hidden=false] > [data-qm-tab-host]');
  const before = inFront();
  const isOpen = () => {
    const screen = inFront();
    return screen && screen !== before && !/\bLoading\b|^$/.test(screen.textContent ?? '');
  };
  await new Promise(requestAnimationFrame);
  const startedAt = performance.now();
  dispatchEvent(new CustomEvent('qm-navigate-module', { detail: { module, data } }));
  do await new Promise(requestAnimationFrame);
  while (!isOpen() && performance.now() - startedAt < 5000);
  await new Promise((drawn) => setTimeout(drawn));
  return performance.now() - startedAt;
}
