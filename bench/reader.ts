/*
 * Measures the longest block of the page while a phrase is typed into the search within a book,
 * once in an encyclopedia and once in a commentary. Each measurement starts the workbench anew,
 * opens the book by an event, makes sure that the search field can be seen and lets the page
 * settle. Only then is the typing recorded.
 */
import type { LibraryTarget } from '@contract/screens/library';
import { type Figure, figure } from './figures';
import { largeProfile } from './largeProfile';
import { longestOf, tasksDuring } from './tasks';
import { openWorkbench, stopAll } from './workbench';

const ENCYCLOPEDIA = { openBookId: 496, sectionIdx: 5000 };
const LONG_SECTION = {
  openBookId: 'spurgeon-treasury-of-david',
  bibleBook: 'Psalms',
  chapter: 119,
};

/** Runs in the page. Slowly enough for each letter to be searched, from 200,000 places to a few. */
const TYPE_A_PHRASE = `(async () => {
  const field = document.querySelector('[placeholder^="Search this book"]');
  field.focus();
  performance.mark('shown');
  for (const letter of 'the rock of ages') {
    await new Promise((resolve) => setTimeout(resolve, 300));
    document.execCommand('insertText', false, letter);
  }
  await new Promise((resolve) => setTimeout(resolve, 500));
  await settled();
  if (!document.querySelector('[aria-label="Next match"]')) throw new Error('nothing was found');
})()`;

export async function benchReader(): Promise<Figure[]> {
  const inEncyclopedia = await longestWhileTyping(ENCYCLOPEDIA, '[data-level] >> nth=500');
  const inLongSection = await longestWhileTyping(LONG_SECTION, '[data-long]:not([data-drawing])');
  return [
    figure('longest block while typing a search of the encyclopedia', inEncyclopedia, 'ms'),
    figure('the same in a commentary, with Psalm 119 on screen', inLongSection, 'ms'),
  ];
}

async function longestWhileTyping(data: LibraryTarget, whenOpen: string) {
  // Stops what the measurement before has left running, so that the second book does not share a
  // workbench with the first.
  await stopAll();
  const page = await openWorkbench(await largeProfile());
  await page.evaluate((data) => {
    dispatchEvent(new CustomEvent('qm-navigate-module', { detail: { module: 'LIBRARY', data } }));
  }, data);
  // `nth` counts from 0, so the encyclopedia is open when 501 such elements are in the page. Most
  // may lie far out of view, so being attached is enough.
  await page.locator(whenOpen).waitFor({ state: 'attached' });
  // The script focuses the field, and a field that is not displayed cannot take the focus. The
  // button is pressed only when it is needed.
  if (await page.getByPlaceholder('Search this book…').isHidden()) {
    await page.getByRole('button', { name: 'TOC', exact: true }).click();
  }
  await page.evaluate(() => settled());
  return longestOf(await tasksDuring(page, TYPE_A_PHRASE));
}
