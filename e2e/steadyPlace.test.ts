/*
 * Opens a long text in each reader, scrolls into it and notes the words near the top with their
 * distance from the edge of what scrolls them. Then every tab is taken through several window
 * sizes, dragged into the main area and back to the tab strip, and the same words are looked for
 * each time. `findWords` does both jobs in the page: without wanted text it picks some, with it it
 * measures them again. In the end each reader must be back almost exactly where it was.
 */
import { hasContent } from '@content/checks/hasContent';
import type { ModuleKey, NavData } from '@contract/navigation';
import type { Locator, Page } from 'playwright-core';
import { WIDE } from './application';
import { eventually, test } from './fixture';
import { openScreen } from './navigation';
import { drag } from './workspace';

/** What each is opened with, and a mark of its text. */
const READERS: Partial<Record<ModuleKey, [NavData, string]>> = {
  'BIBLE TEXTS': [{ book: 'Psalms', chapter: 119 }, '[data-vrow="100"]'],
  LIBRARY: [
    { openBookId: 'spurgeon-treasury-of-david', bibleBook: 'Psalms', chapter: 22 },
    '[id^=qm-para]',
  ],
  DEBATES: [{ debateId: 'deb-coppin-rosewell', sessionIndex: 2 }, '[data-debate-para]'],
  'ORIGINAL LANGUAGES': [{ book: 'Acts', chapter: 2 }, '#greek-verse-40'],
  'SIDE BY SIDE': [{ book: 'Acts', chapter: 2 }, '[id$="-verse-40"]'],
};
/**
 * Wide and narrow take turns, so the lines break quite differently at each step.
 */
const WIDTHS = [1000, 390, 1900, 700];

const screenOf = (page: Page, module: string) =>
  page.locator(`[aria-hidden=false] > [data-qm-tab-host^="${module}"]`);
const entryOf = (page: Page, module: string) =>
  page.locator(`[data-qm-dock-tab^="${module}"]`).last();

/** The workspace follows a new size within a few frames: until then a tab is dropped beside its place. */
const comesToRest = (page: Page) =>
  page.evaluate(async () => {
    // Twenty frames are about a third of a second at 60 frames a second.
    for (let frame = 0; frame < 20; frame++) await new Promise(requestAnimationFrame);
  });

/** Scrolls on, and waits until the text has come to rest. */
async function readOn(page: Page, screen: Locator): Promise<void> {
  await screen.hover();
  // Which element scrolls differs between readers, so the largest `scrollTop` of all is taken.
  const scrolled = () =>
    screen.evaluate((it) => Math.max(...[...it.querySelectorAll('*')].map((e) => e.scrollTop)));
  // Each poll turns the wheel once more, so the polling itself does the scrolling until the text
  // is more than 1200 pixels down.
  await eventually(async () => {
    await page.mouse.wheel(0, 500);
    return scrolled();
  }).toBeGreaterThan(1200);
  const step = async () => {
    const before = await scrolled();
    await comesToRest(page);
    return (await scrolled()) - before;
  };
  // Repeated until the position is the same before and after a rest. Text that loads late or
  // scrolls smoothly would otherwise spoil the place noted.
  await eventually(step).toBe(0);
}

interface Words {
  text: string;
  /** How far they are below the top of what scrolls them. */
  distance: number;
}

/** In the page: finds words again wherever they are drawn now, or picks some near the top. */
function findWords(screen: Element, wanted: string | null): Words {
  // Each text node with the place where its letters begin in `all`. White space is left out, so
  // words are found again even if line breaks or the division into nodes have changed. This
  // function is sent to the page as text, so it can use nothing from outside itself.
  const nodes: { start: number; node: Text }[] = [];
  let all = '';
  const letters = (text: string) => text.replace(/\s+/g, '');
  const walker = document.createTreeWalker(screen, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    nodes.push({ start: all.length, node: walker.currentNode as Text });
    all += letters((walker.currentNode as Text).data);
  }
  // The nearest ancestor scrolled by more than 500 pixels, or null. Headers and other text that
  // stands still have none, and so are passed over when picking.
  const scrollerOf = (element: Element | null): Element | null =>
    !element || element.scrollTop > 500 ? element : scrollerOf(element.parentElement);

  function pick(): number {
    const { x, y, width, height } = screen.getBoundingClientRect();
    // Feels its way down in steps of 5 pixels, at 60% of the width, until a point hits text that
    // scrolls.
    for (let down = 20; down < height; down += 5) {
      const at = document.caretPositionFromPoint(x + width * 0.6, y + down);
      const found = nodes.find(({ node }) => node === at?.offsetNode);
      if (!at || !found || !scrollerOf(found.node.parentElement)) continue;
      return found.start + letters(found.node.data.slice(0, at.offset)).length;
    }
    // No node starts at or before -1, so the distance becomes NaN. That fails every comparison,
    // and a polling caller tries again. Words that `indexOf` does not find end the same way.
    return -1;
  }

  const at = wanted ? all.indexOf(wanted) : pick();
  // The last node is taken because a node of nothing but white space has the same start as the one
  // after it, and the letter is in the later one.
  const { start, node } = nodes.findLast((it) => it.start <= at) ?? {};
  if (start === undefined || !node) return { text: '', distance: Number.NaN };
  let offset = 0;
  // Turns a count of letters back into an offset with white space. In " In the" the letter number
  // 2, counted from 0, is the "t": the slice first holds three letters when `offset` is 4.
  while (letters(node.data.slice(0, offset + 1)).length <= at - start) offset += 1;
  const range = new Range();
  range.setStart(node, offset);
  range.setEnd(node, offset + 1);
  const edge = scrollerOf(node.parentElement)?.getBoundingClientRect().top ?? Number.NaN;
  return { text: all.slice(at, at + 40), distance: range.getBoundingClientRect().top - edge };
}

test.runIf(hasContent('/data/debates/text/'))(
  'the same words stay at the top of every reader, however often panes are moved and resized',
  { timeout: 400_000 },
  async ({ page }) => {
    // All readers are opened and noted before any is moved, so each also has to hold its place
    // while the others are opened and dragged.
    const read = new Map<string, Words>();
    for (const [module, [data, line]] of Object.entries(READERS)) {
      await openScreen(page, module as ModuleKey, data);
      const screen = screenOf(page, module);
      await screen.locator(line).first().waitFor({ state: 'attached' });
      await readOn(page, screen);
      read.set(module, await screen.evaluate(findWords, null));
    }

    const distanceNow = async (module: string) =>
      (await screenOf(page, module).evaluate(findWords, read.get(module)?.text ?? '')).distance;
    for (const module of read.keys()) {
      await entryOf(page, module).click();
      const distance = () => distanceNow(module);
      // Under a header that stands over the text, Chromium may have found words that were out of sight.
      const lowest = Math.min(read.get(module)?.distance ?? 0, 0) - 40;
      // A first distance of 30 makes the lower bound -40, and one of -10 makes it -50. The upper
      // bound of 200 allows for the new line breaks.
      for (const width of WIDTHS) {
        await page.setViewportSize({ width, height: 900 });
        await eventually(distance).toBeGreaterThan(lowest);
        await eventually(distance).toBeLessThan(200);
      }
      await page.setViewportSize(WIDE);
      await comesToRest(page);
      // Drops the tab near the right edge, half way down. After the resize it is dragged onto the
      // first tab, to stand among the others again.
      await drag(page, entryOf(page, module), page.getByRole('main'), 0.97, 0.5);
      await page.setViewportSize({ width: 1200, height: 700 });
      await eventually(distance).toBeLessThan(200);
      await page.setViewportSize(WIDE);
      await comesToRest(page);
      await drag(page, entryOf(page, module), page.getByRole('tab').first(), 0.5, 0.5);
    }

    // Back at the wide size the lines break as at first, so the bound is tight: a precision of -1
    // allows less than 5 pixels.
    for (const [module, { distance }] of read) {
      await entryOf(page, module).click();
      await eventually(() => distanceNow(module)).toBeCloseTo(distance, -1);
    }
  },
);
