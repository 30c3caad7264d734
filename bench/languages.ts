/*
 * Opens a chapter of Luke in a large profile and clicks ten words one after another, timing each
 * until the heading of the card has the letters of the word. The letters alone are compared, so
 * punctuation does not matter. A card that never matches is given up after five seconds, and its
 * time then stands as a very slow one.
 */
import { type Figure, figure, median } from './figures';
import { largeProfile } from './largeProfile';
import { openWorkbench } from './workbench';

/** Runs in the page: for each of ten words, the time from its click to the frame with its card. */
const TIMES_TO_CARD = `(async () => {
  await settled();
  const letters = (element) => element?.textContent.replace(/[^\\p{L}\\p{M}]/gu, '');
  const times = [];
  for (const word of [...document.querySelectorAll('[data-qm-word]')].slice(20, 30)) {
    const startedAt = performance.now();
    word.click();
    do await new Promise(requestAnimationFrame);
    while (
      letters(document.querySelector('[data-qm-word-card] h2')) !== letters(word) &&
      performance.now() - startedAt < 5000
    );
    await new Promise((drawn) => setTimeout(drawn));
    times.push(performance.now() - startedAt);
    await settled();
  }
  return times;
})()`;

export async function benchLanguages(): Promise<Figure[]> {
  const page = await openWorkbench(await largeProfile());
  await page.evaluate(() => {
    const detail = { module: 'ORIGINAL LANGUAGES', data: { book: 'Luke', chapter: 1 } };
    dispatchEvent(new CustomEvent('qm-navigate-module', { detail }));
  });
  // The script collects its words once, at the start, so there must be words on the screen before
  // it runs.
  await page.locator('[data-qm-word]').first().waitFor();

  // The first card is kept apart, as it may have to load what the later ones find ready. Ten words
  // leave nine later times, of which the median is the fifth. With no words both figures are NaN,
  // and the second then misses its limit.
  const [first = Number.NaN, ...later] = (await page.evaluate(TIMES_TO_CARD)) as number[];
  return [
    figure('word card from click to text, the first time', first, 'ms'),
    figure('word card from click to text', median(later), 'ms', 50),
  ];
}
