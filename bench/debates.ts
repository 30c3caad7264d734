/*
 * Measures the Debates screen and the Dialectical View: searches, turning to the longest tab,
 * loading its debate, and a quotation search that must fail. The order matters, since each step
 * relies on the screen that the one before left behind. Near the end the text of the longest tab
 * is copied out and painted on a bare page, and the tab's own time is given as a multiple of that.
 * The quotation search runs here in the bench process and needs no page.
 */
import type { Page } from 'playwright-core';
import { openBible, word } from '../e2e/bibleScreen';
import { BLANK_PAGE } from '../e2e/reset';
import { findQuotation } from '../src/screens/debates/reader/places/findQuotation';
import { timesToPaint } from './bibleInPage';
import { answerTime, bareTab, plainTab, timeToTab, timeToView } from './debatesInPage';
import { type Figure, figure, median } from './figures';
import { longestOf, tasksDuring } from './tasks';
import { addSettled, machineIsQuiet } from './waits';
import { newFolder, openWorkbench, stopAll } from './workbench';

const ROUNDS = 7;
const STARTS = 3;
const LONGEST_DEBATE = 'deb-hart-rainolds';
/**
 * Counted from zero, as timeToTab uses it to index the list of tabs: 10 is the eleventh.
 */
const LONGEST_TAB = 10;
const SHORT_TAB = 13;
const SHORT_DEBATE = 'deb-ballou-buckminster';

/** Runs in the page. */
const OPEN_LONGEST = `(async () => {
  performance.mark('shown');
  const data = { debateId: '${LONGEST_DEBATE}', sessionIndex: ${LONGEST_TAB} };
  dispatchEvent(new CustomEvent('qm-navigate-module', { detail: { module: 'DEBATES', data } }));
  while (document.querySelectorAll('[data-debate-para]').length < 500) {
    await new Promise(requestAnimationFrame);
  }
  await settled();
})()`;

/** The Debates screen in the real window, with a debate of 296,000 words. */
export async function benchDebates(): Promise<Figure[]> {
  // Comes before the page below is opened, because it stops all windows after each of its starts.
  const view = await firstDialecticalView();
  const page = await openWorkbench(newFolder());
  await open(page);
  const list = { box: '[data-testid="debates-search"]', answer: 'No debates matched' };
  const first = await page.evaluate(answerTime, { ...list, words: 'zzzz' });
  // Another word without a match, so the answer to wait for is the same but the words are new.
  // answerTime empties the field first, and throws if the old answer is still on the screen.
  const later = await page.evaluate(answerTime, { ...list, words: 'zzzzz' });

  await open(page, { debateId: LONGEST_DEBATE });
  const reader = { box: '[data-testid="debate-reader-search"]', answer: 'in this debate' };
  const search = await page.evaluate(answerTime, { ...reader, words: 'god' });

  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    // Leaves the longest tab before each timed click, so that the click really changes tabs and
    // the text has to be drawn again.
    await page.evaluate(timeToTab, SHORT_TAB);
    times.push(await page.evaluate(timeToTab, LONGEST_TAB));
  }
  await page.evaluate(timeToTab, SHORT_TAB);
  // Puts the source of the function into the script and calls it there, after the mark, which
  // gives "(async function …)(10)" in effect.
  const turn = `performance.mark('shown'); (${timeToTab})(${LONGEST_TAB})`;
  const block = longestOf(await tasksDuring(page, turn));
  // Moves to another debate first. Otherwise the 500 paragraphs that OPEN_LONGEST waits for could
  // already be there when it starts.
  await open(page, { debateId: SHORT_DEBATE });
  const opening = longestOf(await tasksDuring(page, OPEN_LONGEST));

  // OPEN_LONGEST has left the longest tab on the screen. Its text and the fonts must be taken now,
  // before the page goes elsewhere.
  const html = await page.evaluate(plainTab);
  const body = await page.evaluate(bareTab);
  await page.goto(BLANK_PAGE);
  // Has to be in place before the visit to /bare, which this handler answers itself. The address
  // is built on that of the blank page, so both have the same origin.
  await page.route('**/bare', (route) => route.fulfill({ contentType: 'text/html', body }));
  await page.goto(new URL('/bare', page.url()).href);
  // Globals do not outlive a navigation, so the new document needs its own.
  await addSettled(page);
  // Seven pairs, fourteen steps in all: an empty page, then the full text. Emptying it between
  // makes each full step paint everything anew.
  const steps = Array(ROUNDS)
    .fill([{ html: '' }, { html }])
    .flat();
  // Keeps steps 1, 3, 5 and so on up to 13, which are the seven with the full text.
  const bare = (await page.evaluate(timesToPaint, steps)).filter((_, step) => step % 2 === 1);
  console.log(`the tab takes ${median(times).toFixed(1)} ms, the bare page ${median(bare)} ms`);

  // Dividing by the bare page takes out much of the machine's own speed: 120 ms against 40 ms
  // gives 3.
  return [
    figure('the longest tab of a debate, whole', median(times) / median(bare), 'times a bare page'),
    figure('longest block meanwhile', block, 'ms'),
    figure('longest block while its debate is loaded, too', opening, 'ms'),
    figure('a search for "god" in the longest debate', search, 'ms', 150),
    figure('first search of all debates', first, 'ms'),
    figure('later search of all debates', later, 'ms'),
    figure('a quotation that a paragraph lacks', failingQuotation(), 'ms'),
    figure('first picture of the Dialectical View', view, 'ms'),
  ];
}

/** In windows that have shown no debate yet. */
async function firstDialecticalView(): Promise<number> {
  // Only the first view in a window counts here, so every time needs a new folder and a new
  // window.
  const times: number[] = [];
  for (let start = 0; start < STARTS; start += 1) {
    const page = await openWorkbench(newFolder());
    await openBible(page);
    await word(page, 2, 0).waitFor();
    await page.evaluate(() => settled());
    // The Bible's search index is still being made.
    await machineIsQuiet();
    times.push(await page.evaluate(timeToView));
    await stopAll();
  }
  return median(times);
}

async function open(page: Page, data?: object): Promise<void> {
  // The function is sent to the page as source and cannot see the variables around it, so the data
  // travels as its argument.
  await page.evaluate((data) => {
    const detail = { module: 'DEBATES', data };
    dispatchEvent(new CustomEvent('qm-navigate-module', { detail }));
  }, data);
  // With data a debate is opened and its session must appear; without data it is the list, known
  // by its title.
  await page.getByTestId(data ? 'debate-session' : 'debates-title').waitFor();
  await page.evaluate(() => settled());
}

const FORMULA =
  'and the word of the Lord came unto Moses saying speak unto the children of Israel and say unto them this is the offering which ye shall bring';

/** In a text that has all words of the quotation over and over, but never in its order for long. */
function failingQuotation(): number {
  const words = FORMULA.split(' ');
  const text = Array(150).fill(FORMULA).join(' ');
  // Takes words 0 to 5, 2 to 7 and 4 to 9, each run followed by "offering": "and the word of the
  // Lord offering word of the Lord came unto offering" and so on. Each run of six is found in the
  // text 150 times, but the word after it never fits.
  const quotation = [0, 2, 4].flatMap((at) => [...words.slice(at, at + 6), 'offering']).join(' ');
  const times = Array.from({ length: ROUNDS }, () => {
    const startedAt = performance.now();
    // A match would end the search early and time something else, so it counts as an error.
    if (findQuotation(text, () => text, quotation)) throw new Error('it was found');
    return performance.now() - startedAt;
  });
  return median(times);
}
