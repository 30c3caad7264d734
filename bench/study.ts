import type { Page } from 'playwright-core';
import { type Figure, figure, median } from './figures';
import { largeProfile } from './largeProfile';
import { longestOf, tasksDuring } from './tasks';
import { machineIsQuiet } from './waits';
import { openWorkbench } from './workbench';

const LETTERS = 'second sunday of the month 77';
const LETTER_GAP_MS = 150;

/** Runs in the page: from the click on "Everything" to its first rows. */
async function timeToFirstRows(): Promise<number> {
  performance.mark('shown');
  await new Promise((resolve) => setTimeout(resolve));
  const startedAt = performance.now();
  document.querySelector<HTMLElement>('[data-testid="mys-everything"]')?.click();
  do await new Promise(requestAnimationFrame);
  while (!document.querySelector('[data-testid="mys-ev-item"]'));
  await new Promise((drawn) => setTimeout(drawn));
  const time = performance.now() - startedAt;
  // The note files follow.
  while (document.querySelector('[data-testid="mys-ev-total"]')?.textContent?.includes('reading'))
    await new Promise(requestAnimationFrame);
  return time;
}

/** Runs in the page: for each letter, from typing it into the focused field to the frame's end. */
async function timesToPaint({ letters, gap }: { letters: string; gap: number }): Promise<number[]> {
  const times = [];
  for (const letter of letters) {
    await new Promise((resolve) => setTimeout(resolve, gap));
    await new Promise(requestAnimationFrame);
    const startedAt = performance.now();
    document.execCommand('insertText', false, letter);
    await new Promise((drawn) => setTimeout(drawn));
    times.push(performance.now() - startedAt);
  }
  return times;
}

/** My Study with a life's work in it. */
export async function benchStudy(): Promise<Figure[]> {
  const page = await openWorkbench(await largeProfile());
  return everythingFigures(page);
}

async function everythingFigures(page: Page): Promise<Figure[]> {
  await page.locator('[data-qm-nav="MY_STUDY"]').click();
  await page.getByText('All (5000)').waitFor();
  await page.evaluate(() => settled());
  await machineIsQuiet();

  const run = `(${timeToFirstRows})().then((time) => { globalThis.time = time; })`;
  const block = longestOf(await tasksDuring(page, run));
  const rows = await page.evaluate<number>('time');

  await page.getByTestId('mys-ev-search-input').focus();
  const letters = { letters: LETTERS, gap: LETTER_GAP_MS };
  const typing = await page.evaluate(timesToPaint, letters);
  return [
    figure('Everything to its first rows, of 16,000', rows, 300, 'ms'),
    figure('longest block until the note files are there, too', block, 50, 'ms'),
    figure('a letter in its search', median(typing), 16, 'ms'),
  ];
}
