/*
 * Opens the graph of a folder of linked notes and measures the time from the click to its first
 * picture and the longest task until its layout has ended. The notes are written before the
 * workbench starts. The click, the clock and the waiting all run in the page.
 */
import { join } from 'node:path';
import { type ProfileFile, writeFiles } from '../e2e/largeProfile';
import { notesFolderOf } from '../e2e/profile';
import { type Figure, figure } from './figures';
import { machineIsQuiet } from './waits';
import { newFolder, openWorkbench } from './workbench';

const NOTES = 1000;

/** Each links to another note and to one of some 350 verses. */
function linkedNote(n: number): ProfileFile {
  // Note 2 links to Sermon 31, as 7 × 4 + 3 = 31, and to John 3:3. As 21 and 17 share no factor,
  // all 357 pairs of chapter and verse come up within 1,000 notes.
  const text = `[[Sermon ${(7 * n * n + 3) % NOTES}]] on [[John ${1 + (n % 21)}:${1 + (n % 17)}]]\n`;
  return [join(notesFolderOf(''), `Sermon ${n}.md`), text];
}

/** Runs in the page, until the layout is on the screen. */
async function openGraph(): Promise<{ firstPicture: number; longestBlock: number }> {
  // The zero stands for no long task at all; the maximum of an empty list would be minus infinity.
  const blocks = [0];
  new PerformanceObserver((list) =>
    blocks.push(...list.getEntries().map((it) => it.duration)),
  ).observe({ type: 'longtask' });
  const painted = async (status: string) => {
    do await new Promise(requestAnimationFrame);
    while (!document.querySelector(`[data-testid="notes-graph"]${status}`));
    // A frame's callback runs before that frame is painted, so a timeout set there lets the
    // painting go first.
    await new Promise((resolve) => setTimeout(resolve));
  };

  const startedAt = performance.now();
  document.querySelector<HTMLElement>('[data-testid="nt-graph"]')?.click();
  await painted(':not([data-status="loading"])');
  const firstPicture = performance.now() - startedAt;
  // A failed layout ends the wait too, which would otherwise go on without end.
  await painted(':is([data-status="ready"], [data-status="failed"])');
  await settled();
  return { firstPicture, longestBlock: Math.max(...blocks) };
}

export async function benchNotesGraph(): Promise<Figure[]> {
  const profile = newFolder();
  writeFiles(
    profile,
    Array.from({ length: NOTES }, (_, n) => linkedNote(n)),
  );
  const page = await openWorkbench(profile);
  await page.locator('[data-qm-nav="NOTES"]').click();
  await page.getByTestId('nt-graph').waitFor();
  await page.evaluate(() => settled());
  await machineIsQuiet();

  const { firstPicture, longestBlock } = await page.evaluate(openGraph);
  // The figures are for 1,000 notes, so this wait fails the run if the screen does not count that
  // many.
  await page.getByText(`Notes (${NOTES})`).waitFor();
  return [
    figure('first picture of the graph of 1,000 notes', firstPicture, 'ms'),
    figure('longest block until that graph is laid out', longestBlock, 'ms'),
  ];
}
