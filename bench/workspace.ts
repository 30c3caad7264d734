/*
 * Times two gestures in a dock full of heavy screens. Real tabs are switched with pointer events,
 * and the same lists are later toggled in an empty page, so the first figure is a quotient of two
 * medians. A tab is then dragged from side to side, and the longest frame of each drag is kept.
 * The lists' markup is copied before the drags change the dock, and the drags end before the page
 * is left.
 */
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { readIfThere } from '../e2e/profile';
import { open, planDrag, TEST_PAGE, tab } from '../e2e/workspace';
import { type Figure, figure, median } from './figures';
import { largeProfile } from './largeProfile';
import { machineIsQuiet, waitFor } from './waits';
import { openWorkbench } from './workbench';

const HEAVY = { lines: 5000 };
const SWITCHES = 30;
const DRAGS = 5;

/** Heavy screens in the real dock: switching between two of them, and dragging one across. */
export async function benchWorkspace(): Promise<Figure[]> {
  const profile = await largeProfile();
  const page = await openWorkbench(profile, TEST_PAGE);
  for (const key of ['DEBATES', 'LEXICON', 'MEMORIZE', 'LIBRARY', 'TIMELINE']) {
    await open(page, key, undefined, HEAVY);
  }

  const switches = await page.evaluate(timesToSwitch, { bare: false, count: SWITCHES });
  // The bare page toggles these lists by position, so Library has to come before Timeline, or the
  // check in timesToSwitch throws.
  const lists = page.locator('article:is([aria-label=LIBRARY], [aria-label=TIMELINE]) ol');
  const markup = (await lists.evaluateAll((all) => all.map((it) => it.outerHTML))).join('');

  await open(page, 'THREADS', 'right', HEAVY);
  const longest: number[] = [];
  for (let round = 0; round < DRAGS; round += 1)
    longest.push(await longestFrameOfDrag(page, profile, round));

  // Leaving the app first drops its scripts and styles, so nothing but the lists is timed.
  await page.goto('about:blank');
  await page.setContent(`<body style="display: flex; height: 90vh">${markup}</body>`);
  const toggles = await page.evaluate(timesToSwitch, { bare: true, count: SWITCHES });

  const ratio = median(switches) / median(toggles);
  return [
    figure('switching tabs of 5,000 elements', ratio, 'times toggling their display'),
    figure(
      'dragging a tab to another pane',
      median(longest),
      'ms, the longest frame of a median drag',
    ),
  ];
}

/** In the page: the time from each switch to the end of the frame that shows it. */
async function timesToSwitch({ bare, count }: { bare: boolean; count: number }) {
  const frame = () => new Promise(requestAnimationFrame);
  // A frame callback runs before its frame is painted; a task queued from it normally runs after
  // the painting.
  const task = () => new Promise((resolve) => setTimeout(resolve));
  const show = (index: number) => {
    if (bare) {
      document.querySelectorAll('ol').forEach((list, at) => {
        list.style.display = at === index ? '' : 'none';
      });
    } else {
      const entry = document.querySelector(
        `[role=tab][aria-label=${index ? 'Timeline' : 'Library'}]`,
      );
      entry?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
      entry?.dispatchEvent(new PointerEvent('pointerup', { bubbles: true }));
    }
  };

  const times: number[] = [];
  for (let round = 0; round < count; round += 1) {
    // Starts right after a finished frame, so work left from the round before is not counted.
    await frame();
    await task();
    const startedAt = performance.now();
    show(round % 2);
    await frame();
    await task();
    times.push(performance.now() - startedAt);
    // Looked up after the time is taken, so the forced layout costs the figure nothing.
    const shown = [...document.querySelectorAll('ol')].filter((list) => list.checkVisibility());
    const expected = round % 2 ? 'TIMELINE' : 'LIBRARY';
    if (!shown[0]?.textContent?.startsWith(expected)) throw new Error('the switch was not drawn');
  }
  return times;
}

async function longestFrameOfDrag(page: Page, profile: string, round: number): Promise<number> {
  const [from, to] = [tab(page, 'Timeline'), page.locator('[data-qm-dock]')];
  await from.click();
  await machineIsQuiet();
  // Only the lists of views are compared; another change to the saved layout does not end the
  // wait.
  const savedPanes = () =>
    readIfThere(join(profile, 'qm-store', 'qm_dock_layout_v1.json'))
      .match(/"views":\[.*?\]/g)
      ?.join();
  const before = savedPanes();
  const drag = await planDrag(page, from, to, round % 2 ? 0.25 : 0.75, 0.5);
  // The handle keeps the counter alive in the page, so it goes on measuring while the mouse is
  // moved from here.
  const frames = await page.evaluateHandle(() => {
    const watch = { longest: 0, last: performance.now(), isOn: true };
    const next = () => {
      watch.longest = Math.max(watch.longest, performance.now() - watch.last);
      watch.last = performance.now();
      if (watch.isOn) requestAnimationFrame(next);
    };
    next();
    return watch;
  });
  await drag();
  await waitFor('the saved layout', () => savedPanes() !== before);
  await page.evaluate(() => settled());
  const longest = await frames.evaluate((watch) => Object.assign(watch, { isOn: false }).longest);
  const [entry, dock] = [await from.boundingBox(), await to.boundingBox()];
  // Round 0 drops at 0.75 of the width and must end in the right half, round 1 at 0.25 in the
  // left.
  const isRight = !!entry && !!dock && entry.x >= dock.x + dock.width / 2;
  if (isRight === Boolean(round % 2)) throw new Error('the tab was not moved');
  return longest;
}
