/*
 * Measures heap growth first, in a workbench of its own that is stopped before the large profile
 * opens. One page then goes through the layouts in a fixed order, each stage starting from the
 * tools, ink and chapter that the one before left behind. Every run yields click timings and the
 * matching plain texts, which are replayed only at the end, when the same page has left the Bible
 * screen for a bare document. Dividing the two typical times gives ratios that depend less on the
 * speed of the machine.
 */
import type { Page } from 'playwright-core';
import { addColumn, chooseTool, openBible, pickChapter } from '../e2e/bibleScreen';
import { BLANK_PAGE } from '../e2e/reset';
import {
  barePage,
  longestFrameOfStroke,
  longestFrameToEnd,
  plainVerses,
  type Step,
  timesToPaint,
  turnChapters,
} from './bibleInPage';
import { type Figure, figure, median } from './figures';
import { largeProfile } from './largeProfile';
import { addSettled } from './waits';
import { newFolder, openWorkbench, stopAll } from './workbench';

const ROUNDS = 15;
const STROKES = 9;
const ROOM_FOR_COLUMNS = { width: 1600, height: 900 };
const NEXT = 'nav[aria-label="Chapters"] > :last-child';
const PREVIOUS = 'nav[aria-label="Chapters"] > :first-child';

/** What the screen took for each step, and the same steps for a bare page. */
interface Run {
  /**
   * Milliseconds, one for each click in click order; `bare` at the same index holds the text which
   * that click brought up.
   */
  times: number[];
  bare: Step[];
}

/** The Bible screen in the real window, against a bare page that is given the same text. */
export async function benchBible(): Promise<Figure[]> {
  const growth = await memoryGrowth();
  const page = await openWorkbench(await largeProfile());
  await openBible(page);

  await pickChapter(page, 'Luke', 1);
  const next = await run(page, Array(ROUNDS).fill(NEXT));

  await pickChapter(page, 'Psalms', 119);
  const longestFrame = await page.evaluate(longestFrameToEnd);
  // Thirty clicks: even steps leave Psalm 119 for the chapter before it, odd steps come back, so a
  // run ends where it began.
  const thereAndBack = Array(ROUNDS).fill([PREVIOUS, NEXT]).flat();
  const single = await run(page, thereAndBack);
  const strokeFrames = await drawStrokes(page);
  await chooseTool(page, 'Margins');
  await chooseTool(page, '20 Points');
  const annotated = await run(page, thereAndBack);
  await chooseTool(page, 'Margins');
  await chooseTool(page, '20 Points');
  await chooseTool(page, 'Side-by-Side');
  const sideBySide = await run(page, thereAndBack);

  await chooseTool(page, 'Single Page');
  await chooseTool(page, 'Differences between versions');
  await pickChapter(page, 'Luke', 1);
  await page.setViewportSize(ROOM_FOR_COLUMNS);
  for (const column of ['ASV', 'TR (KJV)', 'WH']) await addColumn(page, column);
  const columns = await run(page, thereAndBack);

  // Taken while the Bible screen is still loaded, because its font rules are read from that
  // document's style sheets.
  const body = await page.evaluate(barePage);
  await page.goto(BLANK_PAGE);
  await page.route('**/bare', (route) => route.fulfill({ contentType: 'text/html', body }));
  await page.goto(new URL('/bare', page.url()).href);
  await addSettled(page);
  // Keeps steps 1, 3, 5 and so on, the 15 arrivals at the chapter under test, and drops the 15
  // visits to its neighbour.
  const returns = (times: number[]) => median(times.filter((_, step) => step % 2 === 1));
  const ratio = async ({ times, bare }: Run, typical: typeof median) => {
    const [ours, theirs] = [typical(times), typical(await page.evaluate(timesToPaint, bare))];
    console.log(`the screen takes ${ours.toFixed(1)} ms, the bare page ${theirs.toFixed(1)} ms`);
    return ours / theirs;
  };

  const unit = 'times a bare page';
  return [
    figure('"Next" to the chapter painted', await ratio(next, median), unit),
    figure('"Next" to the chapter painted', median(next.times), 'ms', 50),
    figure('opening Psalm 119 with 200 highlights and ink', await ratio(single, returns), unit),
    figure('the same with margins and points', await ratio(annotated, returns), unit),
    figure('opening Psalm 119 side by side', await ratio(sideBySide, returns), unit),
    figure('opening Luke 1 in four columns', await ratio(columns, returns), unit),
    figure('scrolling through Psalm 119', longestFrame, 'ms, the longest frame', 32),
    figure('a pen stroke among 2,000 others', median(strokeFrames), 'ms, the longest frame', 20),
    figure('memory after 200 chapters', growth, 'times that after 20', 1.1),
  ];
}

async function drawStrokes(page: Page): Promise<number[]> {
  const longest: number[] = [];
  await page.getByLabel('Draw on the screen').click();
  await page.getByTestId('ink-surface').waitFor();
  for (let stroke = 0; stroke < STROKES; stroke += 1) {
    await page.evaluate(() => settled());
    // Not awaited here: the promise settles only some frames after the pointer goes up, so waiting
    // now would block the very movements it listens for.
    const frames = page.evaluate(longestFrameOfStroke);
    await page.mouse.move(600, 300 + 40 * stroke);
    await page.mouse.down();
    await page.mouse.move(1000, 320 + 40 * stroke, { steps: 100 });
    await page.mouse.up();
    longest.push(await frames);
  }
  await page.getByLabel('Done drawing').click();
  // For a moment no click gets through.
  await page.waitForTimeout(1000);
  return longest;
}

/** On an empty profile: a large one's own memory would hide the growth. */
async function memoryGrowth(): Promise<number> {
  const page = await openWorkbench(newFolder());
  await openBible(page);
  await pickChapter(page, 'Genesis', 1);
  // The second call turns 180 more chapters on the same page, 200 in all, so the order of the two
  // calls matters.
  const [after20, after200] = [await heapAfter(page, 20), await heapAfter(page, 180)];
  await stopAll();
  return after200 / after20;
}

/** Turns the chapters as the bare page will, without a pause, and gathers their texts on the way back. */
async function run(page: Page, clicks: string[]): Promise<Run> {
  const steps = clicks.map((click) => ({ click }));
  const times = await page.evaluate(timesToPaint, steps);
  const bare: Step[] = [];
  // Walks back from the last chapter. After [PREVIOUS, NEXT] from Psalm 119 it reads 119 for step
  // 1, clicks PREVIOUS, reads 118 for step 0 and clicks NEXT. `unshift` restores the click order,
  // and the screen ends on its starting chapter, ready for the next run.
  for (const { click } of steps.toReversed()) {
    await page.evaluate(() => settled());
    bare.unshift({ html: await page.evaluate(plainVerses) });
    await page.locator(click === NEXT ? PREVIOUS : NEXT).click();
  }
  return { times, bare };
}

/** Of the page's script and of its elements. */
async function heapAfter(page: Page, count: number): Promise<number> {
  await page.evaluate(turnChapters, { next: NEXT, count });
  const session = await page.context().newCDPSession(page);
  // Collects first, so that garbage left by the page turns is not counted as growth.
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize, embedderHeapUsedSize } = await session.send('Runtime.getHeapUsage');
  return usedSize + embedderHeapUsedSize;
}
