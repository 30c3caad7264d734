/*
 * Builds a study sheet of 100 linked items and measures how smoothly one card can be dragged on
 * its map. largeSheetFiles must be written into the profile before the window opens, because
 * sheetFigures opens the sheet by its title, "Baptism".
 */
import { randomBytes } from 'node:crypto';
import type { Page } from 'playwright-core';
import { type ProfileFile, storeFile } from '../e2e/largeProfile';
import { type Figure, figure, median } from './figures';
import { longestWorkOf, tasksDuring } from './tasks';
import { machineIsQuiet } from './waits';

const ITEMS = 100;
const ROUNDS = 5;
const SENTENCE = 'Then they that gladly received his word were baptized. ';
const TIME = '2026-01-01T00:00:00.000Z';

/** Every tenth item is a page with its picture, and each is linked to the one before it. */
function largeSheet() {
  const items = Array.from({ length: ITEMS }, (_, n) => {
    const common = { id: `i${n}`, addedAt: TIME };
    // The remainder is 0 for n = 0, 10 and so on to 90, which makes ten pages and ninety texts.
    if (n % 10) return { ...common, kind: 'text', html: `<b>${n}.</b> ${SENTENCE.repeat(4)}` };
    const page = { url: `https://example.org/${n}`, title: `Page ${n}`, description: SENTENCE };
    // Random bytes hardly compress, so the size stays real: 30,000 bytes become 40,000 characters
    // of base64.
    return { ...common, ...page, kind: 'web', snapshot: randomBytes(30_000).toString('base64') };
  });
  // After the slice, n is one behind the item's own number: i1 gets edge e0, which leads to i0.
  // The 100 items have 99 edges.
  const edges = items.slice(1).map(({ id }, n) => ({
    id: `e${n}`,
    from: id,
    to: `i${n}`,
    type: 'expands',
  }));
  return { id: 's1', title: 'Baptism', items, edges, layout: {}, created: TIME, updated: TIME };
}

export function largeSheetFiles(): ProfileFile[] {
  // The id in the key, in the sheet and in the list must agree.
  return [storeFile('qm_study_sheet:s1', largeSheet()), storeFile('qm_study_sheets', ['s1'])];
}

/** Runs in the page: a press of the pointer, and thirty moves, one in each frame. */
const DRAG = `(async () => {
  const card = document.querySelector('[data-item="i1"]');
  const { left, top } = card.getBoundingClientRect();
  const send = (type, moved) => card.dispatchEvent(new PointerEvent(type, {
    bubbles: true, button: 0, clientX: left + 20 + 2 * moved, clientY: top + 20 + moved,
  }));
  performance.mark('shown');
  send('pointerdown', 0);
  for (let moved = 1; moved <= 30; moved += 1) {
    await new Promise(requestAnimationFrame);
    send('pointermove', moved);
  }
  await new Promise(requestAnimationFrame);
})()`;

/** A card of a large sheet, dragged across its map. */
export async function sheetFigures(page: Page): Promise<Figure[]> {
  await page.locator('[data-qm-nav="STUDY SHEETS"]').click();
  await page.getByRole('button', { name: 'Open Baptism' }).click();
  await page.getByRole('button', { name: 'Map' }).click();
  await page.evaluate(() => settled());

  const longest: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    // Work left over from the round before would otherwise count towards this one.
    await machineIsQuiet();
    longest.push(longestWorkOf(await tasksDuring(page, DRAG)));
    // The script leaves the pointer pressed. Letting go here ends the drag outside the watched
    // time, and the next round can begin with a new press.
    await page.locator('[data-item="i1"]').dispatchEvent('pointerup');
  }
  return [figure('dragging a card of a sheet of 100', median(longest), 'ms, the longest frame')];
}
