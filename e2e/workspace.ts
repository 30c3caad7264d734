import type { Direction, NavData } from '@contract/navigation';
import type { Locator, Page } from 'playwright-core';
import { emit } from './navigation';

/** The environment in which the application shows the page that has the small test screens. */
export const TEST_PAGE = { QM_TEST_PAGE: '1' };

export const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

/** A test screen by its module key, shown or not. */
export const screen = (page: Page, key: string) => page.locator(`article[aria-label="${key}"]`);

/** Opens a screen in the active pane or, with a direction, in a new pane beside it. */
export async function open(page: Page, module: string, direction?: Direction, data?: NavData) {
  const event = direction ? 'qm-open-in-quadrant' : 'qm-navigate-module';
  await emit(page, event, { module, direction, data });
  await screen(page, module).locator('li').first().waitFor();
}

/** Drags with the mouse to a point given in fractions of the target's width and height. */
export async function drag(page: Page, from: Locator, to: Locator, x: number, y: number) {
  const act = await planDrag(page, from, to, x, y);
  await act();
}

/** Finds the two ends now, which keeps the page busy, and drags when the result is called. */
export async function planDrag(page: Page, from: Locator, to: Locator, x: number, y: number) {
  const [start, end] = [await from.boundingBox(), await to.boundingBox()];
  if (!start || !end) throw new Error('one end of the drag is not on view');
  const goal = [end.x + end.width * x, end.y + end.height * y] as const;
  return async () => {
    await page.mouse.move(start.x + Math.min(20, start.width / 2), start.y + start.height / 2);
    await page.mouse.down();
    await page.mouse.move(...goal, { steps: 12 });
    await page.evaluate(() => new Promise(requestAnimationFrame));
    await page.mouse.move(goal[0] + 1, goal[1], { steps: 2 });
    await page.mouse.up();
  };
}

/** Like `drag`, with a finger. */
export async function touchDrag(page: Page, from: Locator, to: Locator, x: number, y: number) {
  const [start, end] = [await from.boundingBox(), await to.boundingBox()];
  if (!start || !end) throw new Error('one end of the drag is not on view');
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x: number, y: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x, y }] });
  const goal = [end.x + end.width * x, end.y + end.height * y] as const;
  await touch('touchStart', start.x + 12, start.y + start.height / 2);
  await touch('touchMove', ...goal);
  await touch('touchEnd', ...goal);
}

/** The names in every tab strip, from left to right and downwards; "*" marks the tab in front. */
export function strips(page: Page): Promise<string[]> {
  return page.getByRole('tablist').evaluateAll((lists) =>
    lists
      .map((list) => ({ list, box: list.getBoundingClientRect() }))
      .sort((a, b) => a.box.x - b.box.x || a.box.y - b.box.y)
      .map(({ list }) =>
        [...list.querySelectorAll('[role=tab]')]
          .map(
            (it, _, all) =>
              (all.length > 1 && it.ariaSelected === 'true' ? '*' : '') + it.ariaLabel,
          )
          .join(' '),
      ),
  );
}

/** Where each test screen on view stands, and how far it is scrolled. */
export function screenBoxes(page: Page): Promise<Record<string, number[]>> {
  return page.locator('[aria-hidden=false] > [data-qm-tab-host] > article').evaluateAll((screens) =>
    Object.fromEntries(
      screens.map((it) => {
        const { x, y, width, height } = it.getBoundingClientRect();
        return [
          it.ariaLabel,
          [x, y, width, height, it.querySelector('ol')?.scrollTop ?? 0].map(Math.round),
        ];
      }),
    ),
  );
}

/** The keys of the test screens on view, in the order of the alphabet. */
export async function onView(page: Page): Promise<string[]> {
  return Object.keys(await screenBoxes(page)).sort();
}
