import { type Figure, figure } from './figures';
import { largeProfile } from './largeProfile';
import { longestOf, tasksDuring } from './tasks';
import { loadScript, openWorkbench } from './workbench';

const PARAGRAPHS = 5000;

/** The real autolinker in the real window, with all that Chromium must do after it. */
export async function benchLinks(): Promise<Figure[]> {
  const page = await openWorkbench(await largeProfile());
  await loadScript(page, 'linksInPage');

  const nearby = await tasksDuring(page, `linksInPage.showUntilLinked(${PARAGRAPHS}, 'auto')`);
  const seconds = ((nearby.at(-1)?.ts ?? 0) - (nearby[0]?.ts ?? 0)) / 1e6;

  // Where all of them are laid out at once, Chromium needs longer than that for any change.
  const all = await tasksDuring(page, `linksInPage.showUntilLinked(${PARAGRAPHS}, 'visible')`);
  const least = longestOf(await tasksDuring(page, 'linksInPage.addLetters(20)'));
  const unit = `times the ${least.toFixed(0)} ms of a typed letter`;

  const speed = (await page.evaluate(`linksInPage.megabytesASecond(${PARAGRAPHS})`)) as number;
  return [
    figure('linking 5,000 paragraphs', seconds, 's'),
    figure('longest block while linking', longestOf(nearby), 'ms'),
    figure('the same, with every paragraph laid out', longestOf(all) / least, unit),
    figure('findScriptureRefs', speed, 'MB a second'),
  ];
}
