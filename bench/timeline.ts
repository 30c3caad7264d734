/*
 * Times two views of the timeline in one page, the world events first and the layers after them.
 * The world view is opened three times; each time its opening is timed and a scroll to its end is
 * traced for the longest task. For the layers each toggle is clicked once before a phrase is typed
 * into their search. The figures are medians, and the openings and the typing wait for a quiet
 * machine.
 */
import type { Page } from 'playwright-core';
import { type Figure, figure, median } from './figures';
import { longestWorkOf, tasksDuring } from './tasks';
import { timesToType, timeToShow } from './typing';
import { machineIsQuiet } from './waits';
import { newFolder, openWorkbench } from './workbench';

const ROUNDS = 3;

/** Runs in the page: from the first event to the last, as fast as a wheel can be turned. */
const SCROLL = `(async () => {
  let view = document.querySelector('[data-testid="world-item"]');
  while (getComputedStyle(view).overflowY !== 'auto') view = view.parentElement;
  performance.mark('shown');
  while (view.scrollTop + view.clientHeight < view.scrollHeight - 1) {
    view.scrollBy(0, 200);
    await new Promise(requestAnimationFrame);
  }
})()`;

/** The Timeline's thousands of world events, and the search of its layers. */
export async function benchTimeline(): Promise<Figure[]> {
  const page = await openWorkbench(newFolder());
  await page.locator('[data-qm-nav="TIMELINE"]').click();
  await page.getByTestId('tl-search').waitFor();
  return [...(await worldFigures(page)), ...(await layerFigures(page))];
}

async function worldFigures(page: Page): Promise<Figure[]> {
  const world = page.getByTestId('tl-world');
  // The first time also loads their file.
  await world.click();
  await page.getByTestId('world-item').first().waitFor();
  const [shown, longest]: [number[], number[]] = [[], []];
  for (let round = 0; round < ROUNDS; round += 1) {
    // Leaves the view that is still open from before, so that the click inside `timeToShow` opens
    // it again.
    await world.click();
    await page.getByTestId('tl-search').waitFor();
    await machineIsQuiet();
    const controls = ['[data-testid="tl-world"]', '[data-testid="world-item"]'];
    shown.push(await page.evaluate(timeToShow, controls));
    // Needs the view that the line above has just opened, since the script looks for an item and
    // scrolls what holds it.
    longest.push(longestWorkOf(await tasksDuring(page, SCROLL)));
  }
  const count = await page.getByTestId('world-item').count();
  return [
    figure(`the world view with all its ${count} events`, median(shown), 'ms'),
    figure('scrolling through it', median(longest), 'ms, the longest frame'),
  ];
}

async function layerFigures(page: Page): Promise<Figure[]> {
  await page.getByTestId('tl-layers').click();
  const toggles = page.locator('[data-testid^="layer-toggle-"]');
  await toggles.first().waitFor();
  // `all()` takes the toggles that exist at that moment without waiting, hence the wait for the
  // first one.
  for (const toggle of await toggles.all()) await toggle.click();
  await page.getByTestId('layer-entry').first().waitFor();
  await page.getByTestId('layer-search').focus();
  await machineIsQuiet();
  // Types into the focused field, ten characters with the space, so the median is taken over ten
  // times.
  const letters = await page.evaluate(timesToType, 'the church');
  return [figure('a letter in the search of the layers', median(letters), 'ms')];
}
