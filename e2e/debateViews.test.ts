/*
 * Moves between the Bible, the Dialectical View and the text of the debates, and checks that each
 * step arrives at the right place and that the way back does too. openView opens the view at a
 * verse or with a filter and returns once its header shows, so the tests can act on it at once.
 * The last test also leaves a note on a verse and looks for it after a reload.
 */
import { hasContent } from '@content/checks/hasContent';
import { DEBATE_TAGS_FILE } from '@contract/debates';
import type { NavDataOf } from '@contract/navigation';
import type { Page } from 'playwright-core';
import { chooseTool, closeVerseMenu, openBible, pickChapter, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';

const hasTags = hasContent(DEBATE_TAGS_FILE, '/data/debates/text/');

async function openView(page: Page, data: NavDataOf<'DIALECTICAL VIEW'>): Promise<void> {
  await openScreen(page, 'DIALECTICAL VIEW', data);
  await page.getByTestId('dialectical-header-ref').waitFor();
}

test.runIf(hasTags)(
  'the Bible shows who fought over a verse, and leads there',
  async ({ page }) => {
    await openBible(page);
    await pickChapter(page, 'Acts', 2);
    await chooseTool(page, 'Debates');
    const debates = page.locator('#verse-38').getByTestId('debate-refs').locator('button');
    // Of the buttons at this verse, those with an icon are counted as debates.
    const titles = debates.filter({ has: page.locator('svg') });
    await titles.first().waitFor();
    const count = await titles.count();
    // The first two debates are opened below, so one would not do.
    expect(count).toBeGreaterThan(1);
    await word(page, 38, 2).click();
    // The menu of the verse must give the same number as the list beside it.
    await page.getByRole('menuitem', { name: `Debates — ${count}` }).waitFor();
    await closeVerseMenu(page);

    await titles.nth(0).press('Enter');
    // Opening the second debate must close the first, which leaves a single link to follow.
    await titles.nth(1).press('Enter');
    const follow = page.getByText('GO TO THIS PASSAGE IN DEBATE');
    expect(await follow.count()).toBe(1);
    await follow.press('Enter');
    await page.locator('[data-glowing]').waitFor();
  },
);

test.runIf(hasTags)(
  'a verse leads to an objection, from there to the debate, and all the way back',
  async ({ page }) => {
    await openView(page, { verseRef: 'Matthew 28:19' });
    const move = page.getByTestId('counter-move').first();
    // The name is read from the page, so the test does not depend on which objection stands first.
    const name = await move.locator('b').first().innerText();
    await move.getByText(/^Show the exchange/).click();
    await move.getByText('Open in the debate text').first().waitFor();
    await move.getByRole('button', { name }).press('Enter');
    await page.getByRole('heading', { name, level: 1 }).waitFor();

    const source = page.getByRole('heading', { name: /^Source debates/ }).locator('..');
    await source.getByRole('button').first().click();
    await page.getByTestId('debate-session').waitFor();
    // Two steps back: from the debate to the objection, and from there to the verse where it all
    // began.
    await page.getByRole('button', { name: 'Back', exact: true }).click();
    await page.getByRole('button', { name: 'Back to Matthew 28:19' }).click();
    await eventually(() => page.getByTestId('dialectical-header-ref').innerText()).toBe(
      '· Matthew 28:19',
    );
  },
);

test.runIf(hasTags)(
  'the corpus is searched by verse, and a note on the verse outlives a reload',
  async ({ page }) => {
    await openView(page, { dialecticalFilter: { type: 'verse', value: 'Acts 2:38' } });
    await page.getByRole('button', { name: 'Corpus' }).click();
    // With the filter cleared there are more verses than the list shows, hence the line that asks
    // for a narrower search.
    await page.getByText('← Clear').click();
    await page.getByText(/^\.\.\.and \d+ more\. Refine search\.$/).waitFor();
    const search = page.getByLabel('Search verses');
    await search.fill('zzzz');
    await page.getByText('No verses match.').waitFor();
    // Typed in small letters, yet it must find “Mark 16:16”.
    await search.fill('mark 16:16');
    await page.getByRole('button', { name: /^Mark 16:16/ }).click();
    const shown = page.getByTestId('dialectical-header-ref');
    await eventually(() => shown.innerText()).toBe('· Mark 16:16');

    const jump = page.getByRole('combobox', { name: 'Jump to view' });
    await jump.press('ArrowDown');
    await jump.press('ArrowDown');
    await jump.press('Enter');
    await eventually(() => shown.innerText()).not.toBe('· Mark 16:16');
    // Whichever verse the keys have chosen is remembered, and going back and forward again must
    // return to it.
    const ref = await shown.innerText();
    await page.getByTitle('Previous view').click();
    await page.getByTitle('Next view').click();
    expect(await shown.innerText()).toBe(ref);

    // Back to Mark 16:16, where the note is to be written and is looked for later.
    await page.getByTitle('Previous view').click();
    await page.getByRole('button', { name: '+ Add note' }).click();
    await page.getByRole('textbox', { name: 'Note' }).waitFor();
    // These keys go to whatever has the focus, so the new note must have taken it by itself.
    await page.keyboard.type('Both sides cite it');
    // No button saves the note; the reload comes straight after the last letter, and the text has
    // to be stored all the same.
    await page.reload();
    await shown.waitFor();
    await openView(page, { verseRef: 'Mark 16:16' });
    await page.getByText('Both sides cite it').waitFor();
  },
);
