import { type Figure, figure, median } from './figures';
import { memoryOf } from './memory';
import { longestWorkOf, tasksDuring } from './tasks';
import { loadScript, newFolder, openWorkbench } from './workbench';

const RUNS = 3;

/** What fills the search indexes after the start, run again in the open window. */
export async function benchWarmUp(): Promise<Figure[]> {
  const page = await openWorkbench(newFolder());
  const blocks: number[] = [];
  const sizes: number[] = [];
  for (let run = 0; run < RUNS; run += 1) {
    // Each copy of the script has indexes of its own, and lets go of the last one's.
    await loadScript(page, 'warmUpInPage');
    const before = await memoryOf(page);
    const script = `performance.mark('shown'); warmUpInPage.initializeSearchIndex()`;
    blocks.push(longestWorkOf(await tasksDuring(page, script)));
    sizes.push(((await memoryOf(page)) - before) / 1e6);
  }
  const search = `warmUpInPage.timeToSearchDebates('baptism for the remission of sins')`;
  return [
    figure('longest block of the search warm-up', median(blocks), 'ms'),
    figure('memory that it adds', median(sizes), 'MB'),
    figure('the debates searched', await page.evaluate<number>(search), 'ms'),
  ];
}
