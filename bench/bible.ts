import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { chooseTool, openBible, pickChapter } from '../e2e/bibleScreen';
import {
  barePage,
  longestFrameToEnd,
  plainVerses,
  type Step,
  timesToPaint,
  turnChapters,
} from './bibleInPage';
import { figure, median } from './figures';
import { inspect, startWorkbench } from './workbench';

const ROUNDS = 15;
const NEXT = 'nav[aria-label="Chapters"] > :last-child';
const PREVIOUS = 'nav[aria-label="Chapters"] > :first-child';

/** What the screen took for each step, and the same steps for a bare page. */
interface Run {
  times: number[];
  bare: Step[];
}

/** The Bible screen in the real window, against a bare page that is given the same text. */
export async function benchBible(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'quillmeridian-bench-'));
  highlightPsalm119(folder);
  const workbench = startWorkbench(folder);
  const page = await inspect(folder);
  await openBible(page);

  await pickChapter(page, 'Genesis', 1);
  const [after20, after200] = [await heapAfter(page, 20), await heapAfter(page, 180)];

  await pickChapter(page, 'Luke', 1);
  const next = await run(page, Array(ROUNDS).fill(NEXT));

  await pickChapter(page, 'Psalms', 119);
  const longestFrame = await page.evaluate(longestFrameToEnd);
  const thereAndBack = Array(ROUNDS).fill([PREVIOUS, NEXT]).flat();
  const single = await run(page, thereAndBack);
  await chooseTool(page, 'Side-by-Side');
  const sideBySide = await run(page, thereAndBack);

  const body = await page.evaluate(barePage);
  await page.route('**/bare', (route) => route.fulfill({ contentType: 'text/html', body }));
  await page.goto(new URL('/bare', page.url()).href);
  const returns = (times: number[]) => median(times.filter((_, step) => step % 2 === 1));
  const ratio = async ({ times, bare }: Run, typical: typeof median) => {
    const [ours, theirs] = [typical(times), typical(await page.evaluate(timesToPaint, bare))];
    console.log(`the screen takes ${ours.toFixed(1)} ms, the bare page ${theirs.toFixed(1)} ms`);
    return ours / theirs;
  };

  const unit = 'times a bare page';
  figure('"Next" to the chapter painted', await ratio(next, median), 2, unit);
  figure('"Next" to the chapter painted', median(next.times), 50, 'ms');
  figure('opening Psalm 119 with 200 highlights', await ratio(single, returns), 2, unit);
  figure('opening Psalm 119 side by side', await ratio(sideBySide, returns), 2, unit);
  figure('scrolling through Psalm 119', longestFrame, 32, 'ms, the longest frame');
  figure('memory after 200 chapters', after200 / after20, 1.1, 'times that after 20');

  workbench.kill();
  await once(workbench, 'exit');
  rmSync(folder, { recursive: true, force: true });
}

async function run(page: Page, clicks: string[]): Promise<Run> {
  const { times, bare }: Run = { times: [], bare: [] };
  for (const click of clicks) {
    times.push(...(await page.evaluate(timesToPaint, [{ click }])));
    await page.waitForTimeout(150);
    bare.push({ html: await page.evaluate(plainVerses) });
  }
  return { times, bare };
}

/** Of the page's script and of its elements. */
async function heapAfter(page: Page, count: number): Promise<number> {
  await page.evaluate(turnChapters, { next: NEXT, count });
  const session = await page.context().newCDPSession(page);
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize, embedderHeapUsedSize } = await session.send('Runtime.getHeapUsage');
  return usedSize + embedderHeapUsedSize;
}

function highlightPsalm119(profile: string): void {
  const records = Array.from({ length: 200 }, (_, count) => ({
    id: `hl_${count}`,
    anchor: {
      verseNum: (count % 176) + 1,
      startWord: count < 176 ? 0 : 5,
      endWord: count < 176 ? 3 : 8,
    },
    color: count % 2 ? 'yellow' : 'green',
  }));
  const stored = { enabled: true, scopes: { 'bible:Psalms:119': records } };
  mkdirSync(join(profile, 'qm-store'), { recursive: true });
  writeFileSync(join(profile, 'qm-store', 'qm_highlights.json'), JSON.stringify(stored));
}
