import { openBible, pickChapter } from '../e2e/bibleScreen';
import { BLANK_PAGE } from '../e2e/reset';
import { timesToPaint } from './bibleInPage';
import { type Figure, figure, median } from './figures';
import { bareWordsPage, longestFrameThroughBook, plainWords } from './originalsInPage';
import { addSettled } from './waits';
import { newFolder, openWorkbench } from './workbench';

const ROUNDS = 10;
const CHAPTERS_IN_JOHN = 21;
const [PREVIOUS, NEXT] = ['first', 'last'].map(
  (place) => `[data-qm-lang="greek"] nav > :${place}-child`,
);

/** The readers of the original languages in the real window. */
export async function benchOriginals(): Promise<Figure[]> {
  const page = await openWorkbench(newFolder());
  const openGreek = (event: string, book: string) =>
    page.evaluate(
      ([event, book]) => {
        const detail = { module: 'ORIGINAL LANGUAGES', direction: 'right', data: { book } };
        dispatchEvent(new CustomEvent(event as string, { detail }));
      },
      [event, book],
    );

  await openBible(page);
  await pickChapter(page, 'John', 1);
  await openGreek('qm-open-in-quadrant', 'John');
  await page.getByTestId('ol-word').first().waitFor();
  await page.evaluate(() => settled());
  const longestFrame = await page.evaluate(longestFrameThroughBook, CHAPTERS_IN_JOHN);

  await openGreek('qm-navigate-module', 'Luke');
  await page.getByText('Luke 1:80').waitFor();
  const there = Array(ROUNDS)
    .fill([PREVIOUS, NEXT])
    .flat()
    .map((click) => ({ click }));
  const returns = (times: number[]) => median(times.filter((_, step) => step % 2 === 1));
  const ours = returns(await page.evaluate(timesToPaint, there));

  await page.evaluate(() => settled());
  const html = await page.evaluate(plainWords);
  const body = await page.evaluate(bareWordsPage);
  await page.goto(BLANK_PAGE);
  await page.route('**/bare', (route) => route.fulfill({ contentType: 'text/html', body }));
  await page.goto(new URL('/bare', page.url()).href);
  await addSettled(page);
  const bare = Array(ROUNDS)
    .fill([{ html: '' }, { html }])
    .flat();
  const theirs = returns(await page.evaluate(timesToPaint, bare));
  console.log(`Luke 1 takes ${ours.toFixed(1)} ms, the bare page ${theirs.toFixed(1)} ms`);

  return [
    figure('opening Luke 1 word by word', ours / theirs, 2, 'times a bare page'),
    figure('the Bible and the Greek through John', longestFrame, 32, 'ms, the longest frame'),
  ];
}
