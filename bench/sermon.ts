/*
 * Measures the longest stretch of work in the page while the teleprompter runs. benchSermon writes
 * a draft into a new profile before the window opens on it, clicks through to Play, and reports
 * the median over the rounds.
 */
import { storeFile, writeFiles } from '../e2e/largeProfile';
import { type Figure, figure, median } from './figures';
import { longestWorkOf, tasksDuring } from './tasks';
import { newFolder, openWorkbench } from './workbench';

const ROUNDS = 3;
/**
 * The points with n = 0, 3, 6 and 9 get 100 sentences, the other eight just one.
 */
const POINTS = 12;
const SENTENCE = 'Then they that gladly received his word were baptized. ';

/**
 * The script only waits, so it adds next to no work of its own to what is watched.
 */
const PLAY = `(async () => {
  performance.mark('shown');
  await new Promise((resolve) => setTimeout(resolve, 5000));
})()`;

export async function benchSermon(): Promise<Figure[]> {
  const profile = newFolder();
  const mainPoints = Array.from({ length: POINTS }, (_, n) => `Point ${n + 1}`);
  // Some are so short that the reading line passes several of them.
  const mainPointDetails = mainPoints.map((_, n) => SENTENCE.repeat(n % 3 ? 1 : 100));
  writeFiles(profile, [storeFile('qm_sermon_draft', { mainPoints, mainPointDetails })]);
  const page = await openWorkbench(profile);
  await page.locator('[data-qm-nav="SERMON CREATOR"]').click();
  await page.getByTestId('sc-teleprompter').click();
  await page.getByRole('button', { name: 'Start Teleprompter' }).click();
  await page.getByRole('button', { name: 'Play' }).click();
  const longest: number[] = [];
  // Play is pressed once, so later rounds watch later stretches of the same run.
  for (let round = 0; round < ROUNDS; round += 1) {
    longest.push(longestWorkOf(await tasksDuring(page, PLAY)));
  }
  return [figure('the teleprompter runs', median(longest), 'ms, the longest frame')];
}
