/*
 * Works the controls of the Bible screen for the browser tests: passage, version, extra column,
 * study tools and selection by mouse. The screen must already be open, for instance through
 * openBible. Helpers that go through a menu finish by waiting until no popover is left in the
 * page, so that the next click can't land on one that is still closing.
 */
import type { Locator, Page } from 'playwright-core';

/** Chooses a chapter in the Bible screen's picker. */
export async function pickChapter(page: Page, book: string, chapter: number): Promise<void> {
  // A dispatched click skips Playwright's checks that the button is visible and uncovered.
  await page.getByTestId('bible-ref-button').dispatchEvent('click');
  // Without exact, "John" would also match "1 John", and chapter 1 below would match 10 and 11.
  await page.getByRole('button', { name: book, exact: true }).click();
  await page.getByRole('button', { name: String(chapter), exact: true }).click();
  await page.getByLabel(`${book} ${chapter}, choose a book and chapter`).waitFor();
  await menusClosed(page);
}

export async function pickVersion(page: Page, label: string): Promise<void> {
  await page.getByTestId('bible-version').dispatchEvent('click');
  // The label must open the name and be followed by a space. It goes into the pattern unescaped,
  // so it may hold no special characters.
  await page.getByRole('menuitemradio', { name: new RegExp(`^${label} `) }).click();
  await menusClosed(page);
}

/** Puts another text beside the shown version. */
export async function addColumn(page: Page, label: string): Promise<void> {
  await page.getByTestId('bible-version').dispatchEvent('click');
  await page.getByTestId('bible-add-version').click();
  await page.getByTestId('bible-add-column-menu').getByText(label, { exact: true }).click();
  await menusClosed(page);
}

export function menusClosed(page: Page): Promise<void> {
  return page.locator('.MuiPopover-root').waitFor({ state: 'detached' });
}

/** A click on a verse has opened it. */
export async function closeVerseMenu(page: Page): Promise<void> {
  // Escape pressed before the menu is there would close nothing.
  await page.getByTestId('verse-menu').waitFor();
  await page.keyboard.press('Escape');
  await menusClosed(page);
}

export function word(page: Page, verse: number, index: number): Locator {
  return page.locator(`[data-vn="${verse}"][data-wi="${index}"]`);
}

/** Drags the mouse from the first letter of one word to the last of another, by way of the next line. */
export async function selectWords(page: Page, first: Locator, last: Locator): Promise<void> {
  await first.hover({ position: { x: 1, y: 8 } });
  // Measured after the hover, which may scroll the page and shift the word.
  const end = await last.boundingBox();
  if (!end) throw new Error('the last word is not on screen');
  const [x, y] = [end.x + end.width - 1, end.y + 8];
  await page.mouse.down();
  await page.mouse.move(x, y + 20);
  await page.mouse.move(x, y);
  await page.mouse.up();
}

export async function chooseTool(page: Page, name: string): Promise<void> {
  await page.getByTestId('bible-study-tools').dispatchEvent('click');
  await page.getByRole('menu').getByText(name, { exact: true }).click();
  await page.keyboard.press('Escape');
  await menusClosed(page);
}

export function openBible(page: Page): Promise<void> {
  return page.locator('[data-qm-nav="BIBLE TEXTS"]').click();
}
