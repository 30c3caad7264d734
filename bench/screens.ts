/*
 * Opens each screen of `allScreens` and finds how long it takes until it stands still. `timeAll`
 * runs the whole round in the page, with the source of `timeToOpen` set into its script, while
 * `openScreen` sends the same function for a single screen. `benchScreens` repeats the round after
 * fresh starts and reports the slowest screen by its median.
 */
import type { Page } from 'playwright-core';
import { allScreens } from '../e2e/allScreens';
import { type Figure, figure, median } from './figures';
import { largeProfile } from './largeProfile';
import { evaluateUnwatched, openWorkbench, stopAll } from './workbench';

const STARTS = 3;
const SLOWEST = 10;
/** Some screens go on changing by themselves. */
const MOST_REST_MS = 2000;

/** Every screen beside a life's work: how soon it opens. */
export async function benchScreens(): Promise<Figure[]> {
  const times = new Map<string, number[]>();
  for (let start = 0; start < STARTS; start += 1) {
    const found = Object.entries(await timeAll(await largeProfile()));
    // Collects one time per start for each screen. With 120, 900 and 130 ms the median is 130, so
    // one slow start does not decide.
    for (const [module, time] of found) times.set(module, [...(times.get(module) ?? []), time]);
    await stopAll();
  }
  const slowest = [...times]
    .map(([module, each]) => ({ module, time: median(each) }))
    .sort((a, b) => b.time - a.time);
  for (const { module, time } of slowest.slice(0, SLOWEST))
    console.log(`${module} opens in ${time.toFixed(0)} ms`);

  return [figure('the slowest screen, from the click', slowest[0]?.time ?? Number.NaN, 'ms', 300)];
}

async function timeAll(profile: string): Promise<Record<string, number>> {
  const script = `(async () => {
    const timeToOpen = ${timeToOpen};
    const times = {};
    for (const [module, data] of Object.entries(${JSON.stringify(allScreens)})) {
      await Promise.race([settled(), new Promise((go) => setTimeout(go, ${MOST_REST_MS}))]);
      times[module] = Math.round(await timeToOpen({ module, data }));
    }
    return times;
  })()`;
  return evaluateUnwatched(await openWorkbench(profile), profile, script);
}

/** In milliseconds, from the click. */
export function openScreen(page: Page, module: keyof typeof allScreens): Promise<number> {
  return page.evaluate(timeToOpen, { module, data: allScreens[module] });
}

/**
 * Runs in the page: until the last change that the user sees in the new screen, with nothing said to
 * be loading any more. What a screen loads by and by may take a pause, so it must have stood still.
 */
async function timeToOpen({ module, data }: { module: string; data: object }): Promise<number> {
  // These stand inside the function because only its own source reaches the page; constants of the
  // module would be undefined there.
  const STILL_MS = 300;
  const TIMEOUT_MS = 5000;
  const inFront = () => document.querySelector('[aria-hidden=false] > [data-qm-tab-host]');
  const isSeen = (node: Node) => {
    // A text node has no box of its own, so that of its parent is measured.
    const element = node instanceof Element ? node : node.parentElement;
    const { top, bottom, left, right } = element?.getBoundingClientRect() ?? new DOMRect();
    const area = inFront()?.getBoundingClientRect() ?? new DOMRect();
    const isInside =
      top < area.bottom && bottom > area.top && left < area.right && right > area.left;
    // An element that is gone or not displayed has an empty box and so does not count as seen. Nor
    // does one that lies over the screen without being part of it.
    return isInside && bottom > top && !!inFront()?.contains(element);
  };
  const isLoading = (screen: Element) => {
    const signs = screen.querySelectorAll(
      '[aria-busy=true], [role=progressbar]:not([aria-valuenow])',
    );
    const texts: (Node | null)[] = [];
    // The text is checked first, so that the search through all text nodes runs only when the word
    // occurs at all. The matches are gathered in one go, as the iterator becomes invalid once the
    // document changes.
    if (screen.textContent?.includes('Loading')) {
      const found = document.evaluate('.//text()[starts-with(., "Loading")]', screen, null, 5);
      for (let text = found.iterateNext(); text; text = found.iterateNext()) texts.push(text);
    }
    return [...signs, ...texts].some((it) => it && isSeen(it));
  };

  const before = inFront();
  let shown = before;
  let added: Node[] = [];
  const observer = new MutationObserver((changes) => {
    for (const { addedNodes } of changes) added.push(...addedNodes);
  });
  observer.observe(document.body, { subtree: true, childList: true });
  await new Promise(requestAnimationFrame);
  const startedAt = performance.now();
  let openAt = startedAt;
  let now = startedAt;
  dispatchEvent(new CustomEvent('qm-navigate-module', { detail: { module, data } }));
  // `openAt` is the last moment at which something was still going on. If that was 420 ms after
  // the start, the loop runs on to about 720 and the result is 420. A screen that never rests ends
  // at the timeout, with a result close to it.
  while (now - openAt < STILL_MS && now - startedAt < TIMEOUT_MS) {
    await new Promise(requestAnimationFrame);
    await new Promise((drawn) => setTimeout(drawn));
    now = performance.now();
    const screen = inFront();
    const isOpen = screen && screen !== before && screen.textContent && !isLoading(screen);
    // The pause starts again while the screen is missing, empty or loading, when another one has
    // come to the front, or when a node in view was added. If the screen in front before stays
    // there, it never counts as open.
    if (!isOpen || screen !== shown || added.some(isSeen)) openAt = now;
    shown = screen;
    // Emptied in each turn, or a node once added would go on counting as a new change.
    added = [];
  }
  observer.disconnect();
  return openAt - startedAt;
}
