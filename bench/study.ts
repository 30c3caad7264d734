/*
 * Times the study page with a large profile: opening its "Everything" list, typing in that list's
 * search, and then the sheets. benchStudy writes the sheet files before the window opens, and both
 * groups of figures use the same page in turn.
 */
import type { Page } from 'playwright-core';
import { writeFiles } from '../e2e/largeProfile';
import { type Figure, figure, median } from './figures';
import { largeProfile } from './largeProfile';
import { largeSheetFiles, sheetFigures } from './studySheets';
import { longestWorkOf, tasksDuring } from './tasks';
import { timesToType } from './typing';
import { machineIsQuiet } from './waits';
import { openWorkbench } from './workbench';

const LETTERS = 'second sunday of the month 77';

/** Runs in the page: from the click on "Everything" to its first rows. */
async function timeToFirstRows(): Promise<number> {
  performance.mark('shown');
  // Ends the current task, so that the work of the click falls into a task begun after the mark.
  await new Promise((resolve) => setTimeout(resolve));
  const startedAt = performance.now();
  document.querySelector<HTMLElement>('[data-testid="mys-everything"]')?.click();
  do await new Promise(requestAnimationFrame);
  while (!document.querySelector('[data-testid="mys-ev-item"]'));
  // The rows are found in a frame callback, before that frame is painted. A timer lets the drawing
  // happen before the clock is read.
  await new Promise((drawn) => setTimeout(drawn));
  const time = performance.now() - startedAt;
  // The note files follow.
  while (document.querySelector('[data-testid="mys-ev-total"]')?.textContent?.includes('reading'))
    await new Promise(requestAnimationFrame);
  return time;
}

/** My Study with a life's work in it. */
export async function benchStudy(): Promise<Figure[]> {
  const profile = await largeProfile();
  writeFiles(profile, largeSheetFiles());
  const page = await openWorkbench(profile);
  return [...(await everythingFigures(page)), ...(await sheetFigures(page))];
}

async function everythingFigures(page: Page): Promise<Figure[]> {
  await page.locator('[data-qm-nav="MY_STUDY"]').click();
  // The text contains the number of notes, so it has to change along with the large profile.
  await page.getByText('All (5000)').waitFor();
  await page.evaluate(() => settled());
  await machineIsQuiet();

  // The function goes over as source text and can use nothing from this module. Its result is left
  // in a global, as tasksDuring hands back only the tasks, and is read from there below.
  const open = `(${timeToFirstRows})().then((time) => { globalThis.time = time; })`;
  const block = longestWorkOf(await tasksDuring(page, open));
  const rows = await page.evaluate<number>('time');

  await page.getByTestId('mys-ev-search-input').focus();
  const letters = await page.evaluate(timesToType, LETTERS);
  return [
    figure('Everything to its first rows, of 16,000', rows, 'ms', 300),
    figure('longest block until the note files are there, too', block, 'ms'),
    figure('a letter in its search', median(letters), 'ms'),
  ];
}
