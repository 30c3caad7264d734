/*
 * Measures how heavy books are for the app: parsing against the browser's own parser, the longest
 * block while loading, the first article of a letter, and the wait for a book's first section. One
 * page carrying the booksInPage script serves all but the last of these, and work reaches it as
 * source text that calls the script's functions. The starts come last because each one stops every
 * window and opens its own.
 */
import { bookPath } from '@core/books/catalog';
import type { Page } from 'playwright-core';
import { type Figure, figure, median } from './figures';
import { longestOf, tasksDuring } from './tasks';
import { loadScript, newFolder, openWorkbench, stopAll } from './workbench';

const ROUNDS = 5;
const STARTS = 3;

const WORDS_OF_LONG_LETTERS = ['ἀγάπη', 'ἔργον', 'πίστις'];

const BOOKS = {
  'the encyclopedia': 'international-standard-bible-encyclopaedia',
  'a 2 MB book': 'calvin-institutes-vol-1',
};

/** Reading book files in the real window. */
export async function benchBooks(): Promise<Figure[]> {
  const page = await openWorkbench(newFolder());
  await loadScript(page, 'booksInPage');
  const figures: Figure[] = [];
  for (const [name, slug] of Object.entries(BOOKS)) {
    figures.push(...(await parseFigures(page, name, bookPath(slug))));
  }
  figures.push(...(await articleFigures(page)));
  for (const [name, slug] of Object.entries(BOOKS)) {
    const times: number[] = [];
    // firstSection calls stopAll before it opens a window, so nothing after this point may use the
    // shared page again.
    for (let round = 0; round < STARTS; round += 1) times.push(await firstSection(bookPath(slug)));
    figures.push(figure(`the first section of ${name} on screen`, median(times), 'ms', 300));
  }
  return figures;
}

/** The first word of each letter has to load the letter's index. */
async function articleFigures(page: Page): Promise<Figure[]> {
  const times: number[] = [];
  const blocks: number[] = [];
  for (const lemma of WORDS_OF_LONG_LETTERS) {
    // The result of tasksDuring goes straight to longestOf, so the time leaves the page by a
    // global, which the next evaluate reads back.
    const run = `booksInPage.timeToArticle('${lemma}').then((time) => { globalThis.time = time; })`;
    blocks.push(longestOf(await tasksDuring(page, run)));
    times.push(await page.evaluate<number>('time'));
  }
  return [
    figure('the first article of a letter of Liddell–Scott–Jones', median(times), 'ms'),
    figure('longest block meanwhile', Math.max(...blocks), 'ms'),
  ];
}

/** In a new profile, where the book has never been read. */
async function firstSection(path: string): Promise<number> {
  await stopAll();
  const page = await openWorkbench(newFolder());
  await loadScript(page, 'booksInPage');
  await page.evaluate('booksInPage.showShelves()');
  await page.getByTestId('library-book').first().waitFor();
  await page.evaluate(() => settled());
  return page.evaluate<number>(`booksInPage.timeToFirstSection('${path}')`);
}

async function parseFigures(page: Page, name: string, path: string): Promise<Figure[]> {
  const ratios: number[] = [];
  const blocks: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const { ours, browser } = await page.evaluate<{ ours: number; browser: number }>(
      `booksInPage.parseTimes('${path}')`,
    );
    // Both times come from the same round, so a slow moment of the machine weighs on both: 30 ms
    // against 20 ms gives 1.5.
    ratios.push(ours / browser);
    // Clears away what the two parsers left behind, so that collecting it does not fall into the
    // block measured next.
    await page.requestGC();
    blocks.push(longestOf(await tasksDuring(page, `booksInPage.load('${path}')`)));
  }
  return [
    figure(`parsing ${name}`, median(ratios), 'times the browser’s XML parser'),
    figure(`longest block while loading ${name}`, median(blocks), 'ms'),
  ];
}
