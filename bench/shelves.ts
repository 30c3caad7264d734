/*
 * Measures the library in a new profile: the longest frame while its grid is scrolled from top to
 * bottom, and the median time of a snippet search. benchShelves waits for a first cover and a
 * settled page before it scrolls, and searches only when the scrolling is over.
 */
import type { Page } from 'playwright-core';
import { type Figure, figure, median } from './figures';
import { longestOf, tasksDuring } from './tasks';
import { newFolder, openWorkbench } from './workbench';

/** Each is asked once, so that no chapter's text is at hand from the search before. */
const QUERIES = ['Caesar', 'baptism', 'holy spirit', 'repentance', 'the', 'Jerusalem', 'prayer'];

/**
 * It moves 80 pixels a frame. The height is read again at each step, so the loop goes on if the
 * grid grows on the way.
 */
const SCROLL_TO_END = `(async () => {
  const scroller = document.querySelector('[data-testid="library-grid"]').parentElement;
  performance.mark('shown');
  for (let top = 0; top < scroller.scrollHeight; top += 80) {
    scroller.scrollTop = top;
    await new Promise(requestAnimationFrame);
  }
})()`;

export async function benchShelves(): Promise<Figure[]> {
  const page = await openWorkbench(newFolder());
  await page.locator('[data-qm-nav="LIBRARY"]').click();
  await page.locator('[data-cover-fit]').first().waitFor();
  await page.evaluate(() => settled());
  const scrolling = longestOf(await tasksDuring(page, SCROLL_TO_END));
  return [
    figure('longest frame while scrolling all shelves', scrolling, 'ms'),
    await searchFigure(page),
  ];
}

async function searchFigure(page: Page): Promise<Figure> {
  const times: number[] = [];
  for (const query of QUERIES) times.push(await page.evaluate(timeSearch, query));
  return figure('library search with snippets of 50 chapters', median(times), 'ms', 50);
}

/**
 * Runs in the page, so the time includes the way to the host and back.
 */
async function timeSearch(query: string): Promise<number> {
  const startedAt = performance.now();
  await quillmeridianHost?.invoke('library-search-snippets', { query, options: {} });
  return performance.now() - startedAt;
}
