/*
 * Follows one word from the search field through the chart of decades to a book's passages, then
 * adds a second word and opens a passage that holds both in the library. The steps build on each
 * other within one page, so layers are cleared between the searches. It runs where the term file
 * and the paragraph index are present.
 */
import { hasContent } from '@content/checks/hasContent';
import { CORPUS_TERM_FILE } from '@contract/corpusIndexes';
import { PARAGRAPH_INDEX_FOLDER } from '@contract/paragraphIndex';
import type { Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';

/**
 * Without `exact`, "Word" would also match the field "And this word".
 */
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const figures = (page: Page) => page.getByRole('figure', { name: 'By decade' });

async function openThreads(page: Page): Promise<void> {
  await openScreen(page, 'THREADS');
  await field(page, 'Word').waitFor();
}

test.runIf(hasContent(CORPUS_TERM_FILE, PARAGRAPH_INDEX_FOLDER))(
  'a word is traced to its decades, their books and a passage in the library',
  async ({ page }) => {
    await openThreads(page);
    // The chart's library keeps names in plain objects, and this one broke every pane.
    await field(page, 'Word').fill('__proto__');
    await field(page, 'Word').press('Enter');
    await figures(page).waitFor();
    // A chart that wrote through this name would leave its keys on the prototype that plain
    // objects share.
    expect(await page.evaluate(() => Object.keys(Object.prototype))).toEqual([]);
    await page.getByRole('button', { name: 'Clear layers' }).click();

    await field(page, 'Word').fill('grace');
    await field(page, 'Word').press('Enter');
    await figures(page).getByText('The figures').press('Enter');
    await figures(page).getByRole('button').first().press('Enter');
    await page.getByTestId('threads-decade').locator('[aria-expanded]').first().click();
    await page.getByTestId('threads-book-passages').locator('mark').first().waitFor();

    await page.getByRole('button', { name: 'Clear layers' }).click();
    // The old chart has to be gone first, or the wait after "Trace" would be met by it.
    await eventually(() => figures(page).count()).toBe(0);
    await page.getByRole('button', { name: 'Trace' }).click();
    await figures(page).waitFor();

    await page.getByRole('button', { name: 'Together' }).click();
    await field(page, 'And this word').fill('faith');
    await field(page, 'And this word').press('Enter');
    const card = page.getByTestId('threads-passage').first();
    const marked = card.locator('mark');
    await marked.first().waitFor();
    const whole = card.getByRole('button', { name: 'Full passage' });
    // The button is optional: a passage without it is taken as already whole.
    if (await whole.count()) await whole.click();
    const words = async () => (await marked.allInnerTexts()).map((word) => word.toLowerCase());
    // Compared as a set in lower case, so "Grace", "grace" and "faith" pass, while a passage that
    // marks just one of the words, or a third, fails.
    await eventually(async () => new Set(await words())).toEqual(new Set(['grace', 'faith']));
    await card.getByRole('button', { name: 'Open in library' }).click();
    await page.getByTestId('library-reader').waitFor();
  },
);
