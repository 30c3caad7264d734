import type { Page } from 'playwright-core';
import { type Figure, figure, median } from './figures';
import { longestWorkOf, tasksDuring } from './tasks';
import { newFolder, openWorkbench } from './workbench';

/** Runs in the page: opens the study of a word, and gives the time until its summary is painted. */
const timeToSummary = (strong: string) => `(async () => {
  await settled();
  const startedAt = performance.now();
  const detail = { module: 'WORD STUDY', data: { strong: '${strong}', _ts: Date.now() } };
  dispatchEvent(new CustomEvent('qm-navigate-module', { detail }));
  const title = () => document.querySelector('[data-testid="ws-title"]')?.textContent ?? '';
  do await new Promise(requestAnimationFrame);
  while (!title().includes(' ${strong} '));
  await new Promise((drawn) => setTimeout(drawn));
  return performance.now() - startedAt;
})()`;

/** Runs in the page: lists every use of the word that is shown. */
const SHOW_ALL = `(async () => {
  document.querySelector('[data-testid="ws-summary-total"]').click();
  await settled();
  performance.mark('shown');
  document.querySelector('[data-testid="ws-evidence-all"]').click();
  await settled();
  const view = document.querySelector('[data-testid="word-study"]');
  for (let screen = 0; screen < 20; screen += 1) {
    view.scrollBy(0, 4000);
    await new Promise(requestAnimationFrame);
  }
  await settled();
})()`;

/** Runs in the page: types into the word picker, and gives how long the page took for each letter. */
const TYPE_WORDS = `(async () => {
  const field = document.querySelector('[data-testid="ws-word-input"]');
  field.focus();
  const times = [];
  for (const word of ['love', 'bread', 'chesed', 'house', 'light']) {
    for (const letter of word) {
      await settled();
      const startedAt = performance.now();
      document.execCommand('insertText', false, letter);
      document.body.getBoundingClientRect();
      times.push(performance.now() - startedAt);
    }
    if (!document.querySelector('[role="option"]')) throw new Error('found nothing for ' + word);
    field.select();
  }
  return times;
})()`;

/** The study of the commonest words. */
export async function benchWordStudy(): Promise<Figure[]> {
  const page = await openWorkbench(newFolder());
  const figures: Figure[] = [];
  for (const [first, common] of [
    ['G26', 'G2532'],
    ['H2617', 'H3068'],
  ] as const) {
    await choose(page, first);
    figures.push(
      figure(`choosing ${common}, to its summary`, await choose(page, common), 'ms', 300),
    );
  }
  await choose(page, 'G3588');
  const longest = longestWorkOf(await tasksDuring(page, SHOW_ALL));
  figures.push(figure('all 20,000 uses of a word', longest, 'ms, the longest block'));

  await page.getByTestId('ws-another').click();
  await page.getByTestId('ws-lang-hebrew').click();
  await page.getByTestId('ws-word-input-browse').waitFor();
  const letters = (await page.evaluate(TYPE_WORDS)) as number[];
  return [...figures, figure('a letter in the word picker', median(letters), 'ms')];
}

const choose = (page: Page, strong: string) => page.evaluate<number>(timeToSummary(strong));
