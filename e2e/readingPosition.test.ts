import type { Page } from 'playwright-core';
import { openBible, pickChapter } from './bibleScreen';
import { eventually, expect, test } from './fixture';

/** The first verse of which more than a line shows below the header. */
function topVerse(page: Page): Promise<number> {
  return page.getByTestId('bible-header').evaluate((header) => {
    const edges = [header, header.closest('[data-qm-tab-host]') as Element];
    const [bar, tab] = edges.map((element) => element.getBoundingClientRect());
    const top = Math.max(bar?.bottom ?? 0, tab?.top ?? 0);
    const rows = [...document.querySelectorAll<HTMLElement>('[data-vrow]')];
    return Number(rows.find((row) => row.getBoundingClientRect().bottom > top + 20)?.dataset.vrow);
  });
}

async function resize(page: Page, width: number): Promise<void> {
  await page.setViewportSize({ width, height: 900 });
  await page.locator(`[data-pane-layout="${width < 500 ? 'narrow' : 'wide'}"]`).waitFor();
  await page.evaluate(async () => {
    for (let frame = 0; frame < 10; frame++) await new Promise(requestAnimationFrame);
  });
}

test('the top verse stays, and is stored, when the window is narrowed and widened', async ({
  app,
  page,
}) => {
  const storedVerse = () => JSON.parse(app.stored('qm_bible_place') || '{}').verse;
  await openBible(page);
  await pickChapter(page, 'Psalms', 119);
  await page.locator('[data-vrow="100"]').evaluate((row) => row.scrollIntoView());
  await eventually(storedVerse).toBeGreaterThan(98);
  const verse = storedVerse();

  for (const width of [390, 1400, 390, 1400]) {
    await resize(page, width);
    expect(Math.abs((await topVerse(page)) - verse)).toBeLessThanOrEqual(2);
  }
  await app.restart();
  expect(storedVerse()).toBe(verse);
});
