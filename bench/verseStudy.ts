/*
 * Times how long a verse takes until its study is completely drawn. The first verse is opened by
 * an event that carries its place, the five after it by a click on their number in John 3. All six
 * go through the same function in the page, which checks the headings once a frame, and only the
 * later five share a median.
 */
import type { Page } from 'playwright-core';
import { type Figure, figure, median } from './figures';
import { machineIsQuiet } from './waits';
import { newFolder, openWorkbench } from './workbench';

/**
 * Only the source of these patterns goes into the page, where they are built again, so a flag such
 * as `i` would be lost.
 */
const PANELS = [
  /passages in \d+ books cite this verse/,
  /^Cross-references for/,
  /^Original-language words/,
  /^Commentaries/,
];

interface Opening {
  verse: string;
  panels: string[];
  /** Opens the verse; without it, the chip of the verse is clicked. */
  data?: object;
}

/** Runs in the page: until every panel of the verse is drawn. */
async function timeToPanels({ verse, panels, data }: Opening): Promise<number> {
  await settled();
  // Panels of the previous verse can still be on the screen, so two of the headings must name the
  // new verse, and nothing may be marked as busy.
  const isFilled = () => {
    const titles = [...document.querySelectorAll('h1, h2')].map((it) => it.textContent ?? '');
    return (
      titles.includes(`Verse Study — ${verse}`) &&
      panels.every((panel) => titles.some((title) => new RegExp(panel).test(title))) &&
      titles.includes(`Cross-references for ${verse}`) &&
      !document.querySelector('[aria-busy="true"]')
    );
  };
  const startedAt = performance.now();
  // `John 3:17` gives `17`, which must be the whole text of the button.
  const number = verse.split(':')[1];
  if (data)
    dispatchEvent(
      new CustomEvent('qm-navigate-module', { detail: { module: 'VERSE STUDY', data } }),
    );
  else
    [...document.querySelectorAll<HTMLElement>('[aria-label="John 3"] button')]
      .find((it) => it.textContent === number)
      ?.click();
  do await new Promise(requestAnimationFrame);
  while (!isFilled());
  await new Promise((drawn) => setTimeout(drawn));
  return performance.now() - startedAt;
}

export async function benchVerseStudy(): Promise<Figure[]> {
  const page: Page = await openWorkbench(newFolder());
  await machineIsQuiet();
  const panels = PANELS.map(({ source }) => source);
  const data = { book: 'John', chapter: 3, verse: 16 };
  const first = await page.evaluate(timeToPanels, { verse: 'John 3:16', panels, data });
  const next: number[] = [];
  for (const number of [17, 18, 19, 20, 21])
    next.push(await page.evaluate(timeToPanels, { verse: `John 3:${number}`, panels }));
  return [
    figure('Verse Study on John 3:16, with all panels filled', first, 'ms', 400),
    figure('the next verse', median(next), 'ms', 100),
  ];
}
