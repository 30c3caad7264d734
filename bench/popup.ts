import { placeProse } from '../e2e/prose';
import { type Figure, figure, median } from './figures';
import { largeProfile } from './largeProfile';
import { openWorkbench } from './workbench';

/** Each in another book, so that every click has to read one; the longest books are among them. */
const PROSE =
  'John 3:16; Psalm 23:1-6; Jer. 31:31; Gen. 1:1; Rom. 8:28; Isa. 53:5; Luke 15:11-32; Ezek. 37:1; Acts 2:38';

/** Runs in the page: for each link, the time from its click to the frame that holds its text. */
const TIMES_TO_TEXT = `(async () => {
  const times = [];
  for (const link of document.querySelectorAll('#prose .scripture-link')) {
    const text = '[data-testid="verse-popup"][aria-label^="' + link.dataset.book + '"] sup';
    const startedAt = performance.now();
    link.click();
    do await new Promise(requestAnimationFrame);
    while (!document.querySelector(text));
    await new Promise((drawn) => setTimeout(drawn));
    times.push(performance.now() - startedAt);
    await settled();
  }
  return times;
})()`;

export async function benchPopup(): Promise<Figure[]> {
  const page = await openWorkbench(await largeProfile());
  await placeProse(page, PROSE);

  const [first = Number.NaN, ...later] = (await page.evaluate(TIMES_TO_TEXT)) as number[];
  return [
    figure('pop-up from click to text, the first time', first, 'ms', 50),
    figure('pop-up from click to text, in a book not yet read', median(later), 'ms'),
  ];
}
