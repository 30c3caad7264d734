/*
 * Checks the Bible search from query to result and back again: passages, words, Strong's numbers
 * and library articles, along with the way back, the history and a narrow window. Most tests go
 * through search, which submits a query, waits for the list to settle and returns its headings.
 * Others type for themselves, because they start from another control or expect a chapter instead
 * of a list. The reference button serves as proof of where the reader has arrived.
 */
import { hasContent, hasWholeLibrary } from '@content/checks/hasContent';
import type { Page } from 'playwright-core';
import { menusClosed, openBible, pickChapter } from './bibleScreen';
import { eventually, expect, test } from './fixture';

/**
 * A query is answered by one of two lists, one for words and one for passages, so both are
 * watched.
 */
const RESULTS = '[data-testid="bible-search-results"], [data-testid="bible-lookup-results"]';

/** The places of the verses found, once the search has ended. */
async function search(page: Page, query: string): Promise<string[]> {
  const field = page.getByTestId('bible-search');
  await field.fill(query);
  await field.press('Enter');
  // allTextContents doesn't wait for anything, so the headings may be read only once the list's
  // title has lost its busy mark.
  await page.locator(RESULTS).locator('h2:not([data-busy])').waitFor();
  return page.locator(RESULTS).locator('h3').allTextContents();
}

test('passages, words and chapters are found from the keyboard alone', async ({ page }) => {
  await openBible(page);
  await page.getByText('John 1 of 21').waitFor();
  // The first search may come before its index is ready, and waits for it.
  const ofDonkeys = await search(page, 'donkey');
  expect(ofDonkeys.length).toBeGreaterThan(50);

  // A bare number after the semicolon still counts as a verse of the same chapter: "8:28,29;31"
  // gives 8:31, not chapter 31.
  expect(await search(page, 'Rom 8:28,29;31')).toEqual([
    'Romans 8:28',
    'Romans 8:29',
    'Romans 8:31',
  ]);
  expect(await search(page, 'jn 3 16')).toEqual(['John 3:16']);
  await page.getByRole('button', { name: /^John 3:16/ }).press('Enter');
  await eventually(() => page.getByTestId('bible-ref-button').innerText()).toBe('John 3:16');
  // The way back has two stages, first to the results and then to the chapter read before the
  // search. After that Escape empties the field.
  await page.getByRole('button', { name: '← Back to results' }).press('Enter');
  await page.getByRole('button', { name: '← Back to John 3' }).press('Enter');
  await page.keyboard.press('Escape');
  await eventually(() => page.getByTestId('bible-search').inputValue()).toBe('');

  await search(page, 'Jesus wept');
  await page.getByRole('button', { name: /^John 11:35/ }).press('Enter');
  await eventually(() => page.getByTestId('bible-ref-button').innerText()).toBe('John 11:35');
  // A whole chapter opens at once without a list of results, so search would wait in vain here.
  await page.getByTestId('bible-search').fill('Ps 23');
  await page.keyboard.press('Enter');
  await page.getByText('Psalms 23 of 150').waitFor();
  await eventually(() => page.locator('[data-vrow]').count()).toBe(6);
});

test('every verse with a word is reached, and a choice leaves the results where they were', async ({
  page,
}) => {
  await openBible(page);
  await search(page, 'love');
  const results = page.getByTestId('bible-search-results');
  await results.getByText('Found 281 verses with "love"').waitFor();
  expect(await results.locator('mark').first().innerText()).toMatch(/^love/i);

  // Blocks of verses are drawn as they come near.
  await eventually(async () => {
    // Each poll scrolls another 2000 px, and that draws further blocks until the count is passed.
    // There are more headings than the 281 verses, since other finds carry one too.
    await results.evaluate((panel) => panel.scrollBy(0, 2000));
    return results.locator('h3').count();
  }).toBeGreaterThan(281);
  const scrolled = await results.evaluate((panel) => panel.scrollTop);
  // Runs inside the page, so it may use nothing from this file but its argument.
  const isInView = (card: Element) => {
    const { top } = card.getBoundingClientRect();
    return top > 300 && top < innerHeight - 100;
  };
  const cards = results.getByRole('button').filter({ has: page.locator('h3') });
  const places = await cards.evaluateAll((all) =>
    all.map((card) => card.getBoundingClientRect().top),
  );
  const chosen = cards.nth(places.findIndex((top) => top > 300));
  // Playwright scrolls a card into view before clicking it. Were the card not already there, that
  // would alter the position noted above, and the later comparison would fail for the wrong
  // reason.
  expect(await chosen.evaluate(isInView)).toBe(true);
  const reference = (await chosen.locator('h3').innerText()).split('\n')[0] ?? '';
  await chosen.click();
  // Cuts a heading down to its first verse: "Romans 8:28-30" becomes "Romans 8:28". Both the
  // hyphen and the en dash are met, and a trailing "topic" goes as well.
  await eventually(() => page.getByTestId('bible-ref-button').innerText()).toContain(
    reference.replace(/[-\u2013].*|topic.*/, '').trim(),
  );
  await page.getByRole('button', { name: '← Back to results' }).click();
  await eventually(() => results.evaluate((panel) => panel.scrollTop)).toBe(scrolled);
  // The keyboard must go on from the card that was chosen, so focus has to return to it along with
  // the scroll position.
  await chosen.and(page.locator(':focus')).waitFor();
});

test('the way back leads to the verse that was being read, and a lookup can be reopened', async ({
  page,
}) => {
  await openBible(page);
  await pickChapter(page, 'Psalms', 119);
  await page.locator('#verse-100').scrollIntoViewIfNeeded();
  const isInSight = () =>
    page.locator('#verse-100').evaluate((row) => {
      const { top, bottom } = row.getBoundingClientRect();
      return bottom > 0 && top < innerHeight;
    });
  // Here "12:1" after the comma has a chapter of its own, so it is Romans 12:1 and not a verse of
  // chapter 8.
  await search(page, 'Rom 8:28, 12:1');
  await page.getByText('← Back to Psalm 119').click();
  await eventually(isInSight).toBe(true);
  // Some verse must hold the focus, though not necessarily verse 100.
  await page.locator('[id^=verse-]:focus').waitFor();

  await page.getByTestId('bible-study-tools').click();
  // The history lists a query as it was typed, and choosing it brings the lookup back.
  await page.getByTestId('bible-verse-history').getByText('Rom 8:28, 12:1').click();
  await menusClosed(page);
  await page.getByText('Romans 12:1', { exact: true }).waitFor();
  await page.getByTestId('bible-study-tools').click();
  await page.getByText('Clear history').click();
  await page.getByTestId('bible-verses').waitFor({ state: 'detached' });
});

test('a narrow pane shows its place, its version and all its buttons, also after a search', async ({
  page,
}) => {
  await openBible(page);
  await pickChapter(page, 'Psalms', 119);
  await page.setViewportSize({ width: 330, height: 800 });
  // Its appearance shows that the layout has changed to the narrow one.
  await page.getByRole('button', { name: 'Open menu' }).waitFor();
  const header = page.getByTestId('bible-header');
  await header.getByTestId('bible-search-open').click();
  // Typed to whatever has the focus, so opening the search must put the cursor in its field.
  await page.keyboard.type('1 Thess 5:16-18; Rom 12:1');
  await page.keyboard.press('Enter');
  await page.getByTestId('bible-lookup-results').getByText('Romans 12:1').click();
  // The narrow header shortens the book's name: "Rom" where the wide one has "Romans".
  await eventually(() => header.getByTestId('bible-ref-button').innerText()).toBe('Rom 12:1');

  await header.getByTestId('bible-search-open').click();
  await page.keyboard.type('1 Thess 5:16 NIV');
  await page.keyboard.press('Enter');
  // It isn't here.
  await page.getByText('1 Thess 5:16 (KJV)').waitFor();
  await page.getByTestId('bible-lookup-results').getByRole('button', { name: /16/ }).click();
  await eventually(() => header.getByTestId('bible-ref-button').innerText()).toBe('1 Thess 5:16');
  const cut = await header.locator('button').evaluateAll((buttons) =>
    buttons.flatMap((button) => {
      const { left, right } = button.getBoundingClientRect();
      const label = button.querySelector('[class*="_label"]');
      // A label is cut when its text is wider than its box. Buttons without a label are judged by
      // the window's edges alone.
      const isCut = label && label.scrollWidth > label.clientWidth;
      // Returning the markup instead of a flag makes a failure name the buttons at fault.
      return isCut || left < 0 || right > innerWidth ? [button.outerHTML] : [];
    }),
  );
  expect(cut).toEqual([]);
});

test.runIf(hasContent('/data/hebrew-strongs'))(
  'a Strong’s number finds its word',
  async ({ page }) => {
    await openBible(page);
    const found = await search(page, 'H430');
    // H430 is the Hebrew word for God. Genesis 1:1 has it and Genesis 2:1 doesn't, so the pair
    // shows that verses are told apart by the word itself.
    expect(found[0]).toBe('Genesis 1:1');
    expect(found).not.toContain('Genesis 2:1');
  },
);

test.runIf(hasWholeLibrary)('a passage of the library opens there', async ({ page }) => {
  await openBible(page);
  await search(page, 'propitiation');
  await page.getByRole('button', { name: /Encyclopaedia.*· Propitiation/ }).click();
  await page.getByRole('heading', { name: 'Propitiation', exact: true }).waitFor();
});
