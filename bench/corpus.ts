import type { Page } from 'playwright-core';
import { type Figure, figure, median } from './figures';
import { longestWorkOf, tasksDuring } from './tasks';
import { newFolder, openWorkbench } from './workbench';

const ROUNDS = 5;

/** Runs in the page: opens the card of a verb, which counts its forms when the corpus is there. */
const COUNT_FORMS = `(async () => {
  const word = [...document.querySelectorAll('[data-qm-word]')].find(({ textContent }) =>
    textContent.startsWith('ἀπέστειλεν'),
  );
  word.click();
  await settled();
  performance.mark('shown');
  const count = () => document.querySelector('[data-testid="card-search-every-form"]')?.textContent;
  while (!/\\d$/.test(count() ?? '')) await new Promise(requestAnimationFrame);
})()`;

/** Runs in the page: the times from the click on a stem to the list of its forms. */
const TIMES_TO_OCCURRENCES = `(async () => {
  const times = [];
  for (let round = 0; round < ${ROUNDS}; round += 1) {
    await settled();
    const startedAt = performance.now();
    [...document.querySelectorAll('[data-qm-word-card] button')]
      .find(({ textContent }) => textContent.endsWith('ἀπέστειλα'))
      .click();
    do await new Promise(requestAnimationFrame);
    while (!document.querySelector('.MuiDialog-root details'));
    await new Promise((drawn) => setTimeout(drawn));
    times.push(performance.now() - startedAt);
    document.querySelector('.MuiDialog-root [aria-label="Close"]').click();
  }
  return times;
})()`;

/** What a word card counts in the whole Testament, and what it lists. */
export async function benchCorpus(): Promise<Figure[]> {
  const page = await openWorkbench(newFolder());
  await openJohn3(page);
  const loading = longestWorkOf(await tasksDuring(page, COUNT_FORMS));
  const [first = Number.NaN, ...later] = (await page.evaluate(TIMES_TO_OCCURRENCES)) as number[];
  return [
    figure('loading a corpus', loading, 'ms, the longest block'),
    figure('all uses of a Greek stem, the first time', first, 'ms'),
    figure('all uses of a Greek stem', median(later), 'ms'),
  ];
}

async function openJohn3(page: Page): Promise<void> {
  await page.evaluate(() => {
    const detail = { module: 'ORIGINAL LANGUAGES', data: { book: 'John', chapter: 3 } };
    dispatchEvent(new CustomEvent('qm-navigate-module', { detail }));
  });
  await page.getByText('ἀπέστειλεν').first().waitFor();
}
