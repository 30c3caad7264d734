/*
 * Covers the library's shelves and its reader: searching, sorting a book into a collection,
 * opening a match and keeping books open over a restart. The tests need real books, so each is
 * skipped when its content is not there. Books are compared by the `data-book-id` that covers and
 * reader both carry, and counts by the text that the user sees.
 */
import { hasContent, hasWholeLibrary } from '@content/checks/hasContent';
import { LIBRARY_SEARCH_FILE } from '@contract/librarySearch';
import type { Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';

const hasLibrary = hasContent(LIBRARY_SEARCH_FILE);

const chip = (page: Page, id: string) => page.locator(`[data-collection="${id}"]`);
const count = (page: Page) => page.getByTestId('library-count').innerText();
const shownBook = (page: Page) => page.getByTestId('library-reader').getAttribute('data-book-id');

test.runIf(hasLibrary)(
  'a cover is dragged into a collection, and a narrow pane has a menu',
  async ({ app, page }) => {
    await openScreen(page, 'LIBRARY', { search: 'zzz' });
    await page.getByText('No books found for "zzz"').waitFor();
    expect(await count(page)).toBe('"zzz": 0 books');
    // The collections stay on offer although the search found nothing, so there is a way out of
    // it. The click on `all` brings the covers back that the drag needs.
    expect(await page.locator('[data-collection]').count()).toBe(13);
    await chip(page, 'all').click();

    const cover = page.getByTestId('library-book').first();
    await cover.locator('[data-cover-fit*="title"]').waitFor();
    const bookId = await cover.getAttribute('data-book-id');
    await cover.dragTo(chip(page, 'debates'));
    // The whole stored text is compared, so the drop must have assigned this book and no other.
    await eventually(() => app.stored('qm_library_assignments')).toBe(`{"${bookId}":"debates"}`);

    const home = page.getByTestId('library-home');
    const columns = () => page.getByTestId('library-grid').getAttribute('data-cols');
    // The pane is narrowed, not the window. 559 and 560 pixels are the two sides of the border:
    // below it there are two columns and the collections are behind a button, from it on there are
    // three columns and a strip.
    await home.evaluate((element) => element.style.setProperty('width', '559px'));
    await eventually(columns).toBe('2');
    await page.getByTestId('library-collections-button').click();
    await chip(page, 'debates').click();
    // The dragged book is the one that the collection holds, and a single one is counted without a
    // plural.
    await eventually(() => count(page)).toBe('1 book');
    await home.evaluate((element) => element.style.setProperty('width', '560px'));
    await eventually(columns).toBe('3');
    const strip = await page.getByTestId('library-collections').boundingBox();
    expect(strip?.width).toBeGreaterThan(300);
  },
);

test.runIf(hasWholeLibrary)(
  'a book that stands in another collection is found with the same words',
  async ({ page }) => {
    await openScreen(page, 'LIBRARY');
    await chip(page, 'debates').click();
    await page.getByLabel('Search the library').fill('Confessions');
    await page.getByText('Only the titles in the collection “Debates” were searched.').waitFor();
    await page.getByRole('button', { name: 'Search all books' }).click();
    await page.getByTestId('library-book').first().waitFor();
    // The words must still be in the search, and the number after them must not begin with 0, so
    // an empty result fails.
    expect(await count(page)).toMatch(/^"Confessions": [1-9]/);
  },
);

test.runIf(hasWholeLibrary)(
  'a chapter match opens its chapter, and the shelves come back as they were',
  async ({ page }) => {
    await openScreen(page, 'LIBRARY', { search: 'Caesar' });
    await page.getByText('50+').waitFor();
    // The last match is far down the list, so coming back to it also tests that the scroll
    // position is kept.
    const row = page.getByRole('button', { name: /^Open .+ in / }).last();
    const chapter = await row.locator('strong').innerText();
    // Scrolled before measuring. Otherwise the click would scroll the row into view itself, and
    // the place noted would no longer be the one that the user left.
    await row.scrollIntoViewIfNeeded();
    const place = await row.boundingBox();
    await row.click();

    const text = page.getByTestId('library-reader-content');
    await text.locator('mark').first().waitFor();
    // Both sides are compared in lower case, because `innerText` gives letters as the styles show
    // them, capitals included. A chapter called "On Grace (Smith)" is looked for as "on grace" and
    // "smith".
    const shown = (await text.innerText()).toLowerCase();
    // The author of an article stands in brackets here, and in a line of its own there.
    for (const part of chapter.toLowerCase().split(/ \(|\)$/)) expect(shown).toContain(part);
    await page.getByTestId('reader-header-back').click();
    await eventually(() => row.boundingBox()).toEqual(place);
  },
);

test.runIf(hasLibrary)(
  'a picked book joins the open ones, and is back after a restart',
  async ({ app, page }) => {
    await openScreen(page, 'LIBRARY');
    await page.getByTestId('library-book').first().click();
    const first = await shownBook(page);
    await page.getByRole('button', { name: 'Find a book' }).click();
    await page.getByTestId('book-picker').getByRole('listitem').nth(1).click();
    // The reader goes on showing the earlier book for a moment, so its id is polled until it
    // changes and only then kept as the second.
    await eventually(() => shownBook(page)).not.toBe(first);
    const second = await shownBook(page);

    const again = await app.restart();
    expect(await shownBook(again)).toBe(second);
    const row = again.getByRole('navigation', { name: 'Open books' });
    await row
      .getByRole('button', { name: /^Close/ })
      .first()
      .click();
    await again.getByTestId('library-home').waitFor();
    // Closing a book has led back to the shelves, but the one opened first is still among the open
    // books. This event must bring it into the reader again.
    await again.evaluate(() => dispatchEvent(new CustomEvent('qm-library-selected')));
    expect(await shownBook(again)).toBe(first);
  },
);
