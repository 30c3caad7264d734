import type { Page } from 'playwright-core';
import { allScreens } from '../e2e/allScreens';
import { type Figure, figure, median } from './figures';
import { largeProfile } from './largeProfile';
import { openWorkbench, stopAll } from './workbench';

const STARTS = 3;

/** Every screen beside a life's work: how soon it opens. */
export async function benchScreens(): Promise<Figure[]> {
  const times = new Map<string, number[]>();
  for (let start = 0; start < STARTS; start += 1) {
    const page = await openWorkbench(await largeProfile());
    for (const module of Object.keys(allScreens) as (keyof typeof allScreens)[]) {
      await page.evaluate(() => settled());
      const time = await openScreen(page, module);
      times.set(module, [...(times.get(module) ?? []), time]);
    }
    await stopAll();
  }
  const slowest = [...times]
    .map(([module, each]) => ({ module, time: median(each) }))
    .sort((a, b) => b.time - a.time);
  for (const { module, time } of slowest) console.log(`${module} opens in ${time.toFixed(0)} ms`);

  return [figure('the slowest screen, from the click', slowest[0]?.time ?? Number.NaN, 300, 'ms')];
}

/** In milliseconds, from the click. */
export function openScreen(page: Page, module: keyof typeof allScreens): Promise<number> {
  return page.evaluate(timeToOpen, { module, data: allScreens[module] });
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
