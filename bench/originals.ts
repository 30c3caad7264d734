/*
 * Compares the return to a long chapter in its reader with a plain HTML page of the same words,
 * and finds the longest frame while John is scrolled through with the Greek beside it. The
 * scrolling comes first, in a workbench of its own that is stopped afterwards. Then both long
 * chapters are timed and their plain copies taken while the workbench is still in the page. Only
 * after that does the same page leave it for the bare copies.
 */
import type { Page } from 'playwright-core';
import { openBible, pickChapter } from '../e2e/bibleScreen';
import { BLANK_PAGE } from '../e2e/reset';
import { timesToPaint } from './bibleInPage';
import { type Figure, figure, median } from './figures';
import {
  bareWordsPage,
  longestFrameThroughBook,
  plainWords,
  timesToChapter,
} from './originalsInPage';
import { addSettled } from './waits';
import { evaluateUnwatched, newFolder, openWorkbench, stopAll } from './workbench';

const ROUNDS = 10;
const CHAPTERS_IN_JOHN = 21;

/** A long chapter in its reader, with the buttons that lead away from it and back. */
interface LongChapter {
  /**
   * Book and chapter with a single space between them, where `benchOriginals` splits it.
   */
  name: string;
  module: string;
  /**
   * Matches every verse. The first match tells when another chapter has come, and all of them
   * together give the plain copy.
   */
  verses: string;
  last: string;
  buttons: [previous: string, next: string];
}

const LONG_CHAPTERS: LongChapter[] = [
  {
    name: 'Luke 1',
    module: 'ORIGINAL LANGUAGES',
    verses: '[id^="greek-verse-"]',
    last: '#greek-verse-80',
    buttons: [
      '[data-qm-lang="greek"] nav > :first-child',
      '[data-qm-lang="greek"] nav > :last-child',
    ],
  },
  {
    name: 'Psalms 119',
    module: 'HEBREW OT',
    verses: '[data-hverse]',
    last: '[data-hverse="176"]',
    buttons: ['previous', 'next'].map(
      (way) => `:has(> [data-qm-lang="hebrew"]) [aria-label="${way} chapter" i]`,
    ) as [string, string],
  },
];

/** The readers of the original languages in the real window. */
export async function benchOriginals(): Promise<Figure[]> {
  const longestFrame = await longestFrameThroughJohn();

  const page = await openWorkbench(newFolder());
  const measured = [];
  for (const { name, module, verses, last, buttons } of LONG_CHAPTERS) {
    const [book = '', chapter] = name.split(' ');
    await open(page, 'qm-navigate-module', module, book, Number(chapter));
    await page.locator(last).waitFor();
    // Previous and next in turn, 20 clicks for 10 rounds. The long chapter comes back with every
    // second click, so it is on screen again at the end, when its words are copied.
    const clicks = Array(ROUNDS).fill(buttons).flat();
    const ours = timeToReturn(await page.evaluate(timesToChapter, [verses, ...clicks]));
    await page.evaluate(() => settled());
    const html = await page.evaluate(plainWords, verses);
    measured.push({ name, ours, html, body: await page.evaluate(bareWordsPage, verses) });
  }

  const figures: Figure[] = [];
  for (const { name, ours, html, body } of measured) {
    await page.goto(BLANK_PAGE);
    // Playwright answers this address itself. The second chapter adds another handler for the same
    // path, and the latest one is asked first, so each chapter gets its own `body`.
    await page.route('**/bare', (route) => route.fulfill({ contentType: 'text/html', body }));
    await page.goto(new URL('/bare', page.url()).href);
    // A new document has none of the globals of the one before, so `settled` has to be put there
    // again.
    await addSettled(page);
    // Empty and full in turn, so that the full text falls on the odd steps, just as the return to
    // the chapter does in the reader.
    const bare = Array(ROUNDS)
      .fill([{ html: '' }, { html }])
      .flat();
    const theirs = timeToReturn(await page.evaluate(timesToPaint, bare));
    console.log(`${name} takes ${ours.toFixed(1)} ms, the bare page ${theirs.toFixed(1)} ms`);
    figures.push(figure(`opening ${name} word by word`, ours / theirs, 'times a bare page'));
  }
  return [
    ...figures,
    figure('the Bible and the Greek through John', longestFrame, 'ms, the longest frame'),
  ];
}

/** While the search indexes are filled, as in the first minutes after each start. */
async function longestFrameThroughJohn(): Promise<number> {
  const profile = newFolder();
  const page = await openWorkbench(profile);
  await openBible(page);
  await pickChapter(page, 'John', 1);
  await open(page, 'qm-open-in-quadrant', 'ORIGINAL LANGUAGES', 'John', 1);
  await page.getByTestId('ol-word').first().waitFor();
  await page.evaluate(() => settled());
  // The script goes over as text: the source of the function in brackets, called with 21.
  const script = `(${longestFrameThroughBook})(${CHAPTERS_IN_JOHN})`;
  const longest = await evaluateUnwatched<number>(page, profile, script);
  await stopAll();
  return longest;
}

function open(page: Page, event: string, module: string, book: string, chapter: number) {
  const detail = { module, direction: 'right', data: { book, chapter } };
  return page.evaluate(({ event, detail }) => dispatchEvent(new CustomEvent(event, { detail })), {
    event,
    detail,
  });
}

/** Of steps that lead away from a chapter and back again. */
function timeToReturn(times: number[]): number {
  // Steps count from 0, so the returns are the odd ones: of 30, 50, 32, 54, 31 and 52 ms, the
  // times 50, 54 and 52 are left, and their median is 52.
  return median(times.filter((_, step) => step % 2 === 1));
}
