/*
 * Follows the menu of a verse to the places it leads to: the library, the 20 points and the memory
 * cards. The first test walks one page through these in turn, and later steps lean on what earlier
 * ones stored, such as the two points and the first card. The second test has one chapter open in
 * two tabs and checks that search, scrolling and highlighting act on the visible one. Each runs
 * only where `hasContent` finds the data it reads.
 */
import { hasContent } from '@content/checks/hasContent';
import { openBible, pickChapter, selectWords, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { holdRequests } from './holdRequests';
import { emit, openScreen } from './navigation';
import { tab } from './workspace';

test.runIf(hasContent('/data/verse-index/'))(
  'the menu of a verse counts its passages in the library, and leads on by keyboard',
  async ({ app, page }) => {
    // The hold must be in place before the Bible opens, or the index could arrive before
    // "checking…" can be read.
    const index = await holdRequests(page, '*verse-index*');
    await openBible(page);
    await pickChapter(page, 'John', 3);
    await word(page, 16, 0).click();
    // Matched by its beginning alone, because the rest of the text changes from "checking…" to the
    // counts while the entry stays the same.
    const entry = page.getByRole('menuitem', { name: /^In the library/ });
    expect(await entry.textContent()).toBe('In the library — checking…');
    expect(await entry.getAttribute('aria-disabled')).toBe('true');
    await index.release();
    await eventually(() => entry.textContent()).toMatch(/ — \d+ passages in \d+ books$/);
    await entry.press('Enter');
    await page.getByRole('button', { name: 'Library', exact: true, pressed: true }).waitFor();

    await tab(page, 'Bible').click();
    await word(page, 16, 0).click();
    // In the open menu the 2 leads to the entry that starts with it, "20 Points", and Enter
    // chooses that.
    await page.keyboard.press('2');
    await page.keyboard.press('Enter');
    // The first line is there to be written in, and Enter leads to the next.
    for (const point of ['God so loved', 'Whosoever']) {
      await page.keyboard.type(point);
      await page.keyboard.press('Enter');
    }
    // The second Enter went on to point 3, which was left empty and so is not stored.
    expect(app.stored('qm_verse_points')).toBe(
      '{"John:3:16":{"1":"God so loved","2":"Whosoever"}}',
    );
    await page.getByLabel('Study verse 16').focus();
    await page.keyboard.press('ContextMenu');
    await page.getByText('20 Points — 2 filled').waitFor();
    await page.keyboard.press('Escape');
    // The narrowest target beside the words.
    await page.locator('#verse-1 sup').click();
    // Verse 1 has no points, so its entry bears no count; `exact` keeps "20 Points — 2 filled"
    // from matching.
    await page.getByText('20 Points', { exact: true }).waitFor();
    await page.keyboard.press('Escape');
    // After a search the verse itself has the focus.
    await page.locator('#verse-16').evaluate((row: HTMLElement) => {
      // A plain row takes no focus. With -1 a script can focus it, while the Tab key still passes
      // it by.
      row.tabIndex = -1;
      row.focus();
    });
    await page.keyboard.press('Enter');
    await page.getByText('Add to memory').click();
    // The locator is looked up anew at each use, so it serves for the second card as well as the
    // first.
    const flashcard = page.getByTestId('mem-flashcard').filter({ visible: true });
    await flashcard.getByText('John 3:16').first().waitFor();

    // The first click of two opens the menu, and the second takes its word.
    await tab(page, 'Bible').click();
    await word(page, 14, 3).dblclick();
    await page.getByRole('button', { name: 'Memorize', exact: true }).click();
    await flashcard.getByText('John 3:14').first().waitFor();
    // John 3:14 joins John 3:16, added through the menu before, and does not replace it.
    await page.getByText('Verse 2 of 2').waitFor();
    expect(await page.getByTestId('verse-menu').count()).toBe(0);
  },
);

test.runIf(hasContent('/data/greekNT/'))(
  'of two tabs with one chapter, the visible one answers',
  async ({ app, page }) => {
    await openBible(page);
    await pickChapter(page, 'John', 3);
    const module = 'BIBLE TEXTS';
    await openScreen(page, module, { book: 'John', chapter: 3, _alwaysNew: true });
    const shown = page.locator('[data-qm-keeps-place]:visible');
    // Both tabs stay in the page. The first in document order is the one opened first, now hidden,
    // while `shown` goes by visibility.
    const hidden = page.locator('[data-qm-keeps-place]').first();
    const topOf = (verse: number) =>
      shown.locator(`#verse-${verse}`).evaluate((row) => row.getBoundingClientRect().top);
    await shown.locator('[data-vn="36"]').first().waitFor();

    await shown.getByTestId('bible-search').fill('John 3:30');
    await page.keyboard.press('Enter');
    await shown.getByTestId('bible-lookup-results').waitFor();
    // Results here would mean that both tabs had answered the same key press.
    expect(await hidden.getByTestId('bible-lookup-results').count()).toBe(0);
    await shown.getByText('← Back to John 3').click();

    const greek = {
      module: 'ORIGINAL LANGUAGES',
      direction: 'right',
      data: { book: 'John', chapter: 3 },
    };
    await emit(page, 'qm-open-in-quadrant', greek);
    await page.locator('#greek-verse-1').waitFor();
    // The event names a verse but no tab, so the visible tab has to take it up and bring verse 12
    // near the top.
    await emit(page, 'languagePanelScroll', { book: 'John', chapter: 3, verse: 12 });
    await eventually(() => topOf(12)).toBeLessThan(250);

    // Both tabs hold words with these same numbers, hence the search within `shown`.
    await selectWords(
      page,
      shown.locator('[data-vn="12"][data-wi="0"]'),
      shown.locator('[data-vn="12"][data-wi="2"]'),
    );
    await page.getByTitle('Highlight yellow').click();
    // The stored range includes its end: words 0 to 2 are three words.
    await eventually(() => app.stored('qm_highlights')).toMatch(
      /"verseNum":12,"startWord":0,"endWord":2/,
    );
  },
);
