/*
 * Checks the study of a single verse: the Verse Study screen with its typed references, search and
 * rows of verses, the commentaries opened from a Bible chapter, and the stages behind "QM". The
 * tests that read the library's data run only where `hasContent` finds it built; the one on the
 * rows of verses runs without it. Several checks compare positions in pixels, because an element
 * can be in the page and still be out of sight.
 */
import { hasContent } from '../content/checks/hasContent';
import { openBible, pickChapter } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';

/**
 * Worked out once at load, since `runIf` needs the answer when the tests are declared.
 */
const isBuilt = hasContent('/data/commentary-popup/', '/data/verse-index/', '/data/crossRefs.json');

test.runIf(isBuilt)(
  'a typed verse gathers what the library has, and its span is at hand',
  async ({ page }) => {
    const heading = page.getByRole('heading', { level: 1, name: /^Verse Study/ });
    await page.locator('[data-qm-nav="VERSE STUDY"]').click();
    // Small letters and a span on purpose: the heading takes the first verse, John 3:16, and the
    // span stays as a group from which 17 is picked below.
    await page.getByPlaceholder('Type a reference…').fill('john 3:16-18');
    await page.keyboard.press('Enter');
    await eventually(() => heading.textContent()).toBe('Verse Study — John 3:16');
    await page.getByRole('heading', { name: /passages in \d+ books cite this verse/ }).waitFor();
    const shelf = page.getByRole('button', { name: 'Theology', exact: true });
    // Pressed here and looked at again after the change to verse 17: the chosen shelf has to
    // outlast the verse.
    await shelf.click();

    await page.getByRole('group', { name: 'John 3:16-18' }).getByText('17').click();
    await eventually(() => heading.textContent()).toBe('Verse Study — John 3:17');
    // Waits until the new verse has its own cross-references, so that the shelf is not read while
    // the old verse is still on view.
    await page.locator('[aria-busy="false"]').getByText('Cross-references for John 3:17').waitFor();
    expect(await shelf.getAttribute('aria-pressed')).toBe('true');
    const search = page.getByRole('textbox', { name: 'Search', exact: true });
    // Also before the search's index is there.
    await search.fill('my shepherd');
    await page.getByRole('region', { name: 'Verses' }).getByText('Psalm 23:1').waitFor();
    // John 3 ends at verse 36. The offer to go there is still made, but a toast answers it and the
    // studied verse stays.
    await search.fill('John 3:99');
    await page.getByText('Go to John 3:99').click();
    await page.getByTestId('link-toast').waitFor();
    expect(await heading.textContent()).toBe('Verse Study — John 3:17');
  },
);

test('each row of verses takes one line, with the studied one in sight', async ({ page }) => {
  await openScreen(page, 'VERSE STUDY', { book: 'Psalms', chapter: 119, verse: 1 });
  const row = (name: string) => page.getByRole('group', { name });
  // Four verses far apart fill the history. Going back to 60 then studies one that is neither the
  // last clicked nor near the start of the 176.
  for (const verse of ['60', '105', '140', '176'])
    await row('Psalm 119').getByText(verse, { exact: true }).click();
  await row('History').getByText('Psalm 119:60').click();
  // Narrowed only after the choice, so the rows must bring the studied verse into sight on a
  // change of width too.
  await page.setViewportSize({ width: 390, height: 800 });
  for (const name of ['History', 'Psalm 119']) {
    // Under 50 pixels there is no room for a second line of buttons, so the row has not wrapped.
    expect((await row(name).boundingBox())?.height).toBeLessThan(50);
    const studied = row(name).locator('[aria-pressed=true]');
    // The ending fits both ways of writing it, "Psalm 119:60" in the history and "60" in the
    // psalm's row.
    expect(await studied.textContent()).toMatch(/60$/);
    // A left edge between 0 and 340 leaves at least 50 of the window's 390 pixels for the button
    // itself.
    await eventually(async () => (await studied.boundingBox())?.x).toBeLessThan(340);
    expect((await studied.boundingBox())?.x).toBeGreaterThan(0);
  }
});

test.runIf(isBuilt)(
  'a commentary on a verse of the Bible opens at its comment',
  async ({ page }) => {
    await openBible(page);
    await pickChapter(page, 'Acts', 2);
    await page.getByLabel('Study verse 38').click();
    const row = page.getByRole('listitem').filter({ hasText: /^Henry’s Concise/ });
    await row.getByRole('button', { name: 'Open book' }).click();
    const paragraph = page.getByTestId('library-reader').getByText(/From the first delivery/);
    // A box is also given for text scrolled out of view, so only a top between 0 and 800 shows
    // that the book opened at this comment.
    await eventually(async () => (await paragraph.boundingBox())?.y).toBeLessThan(800);
    expect((await paragraph.boundingBox())?.y).toBeGreaterThan(0);
  },
);

test.runIf(isBuilt)('a narrow window shows the commentaries over the page', async ({ page }) => {
  await openBible(page);
  await pickChapter(page, 'Acts', 2);
  await page.setViewportSize({ width: 390, height: 800 });
  // The layout has to be narrow before the verse is pressed, as it is then that the commentaries
  // come as a dialog.
  await page.locator('[data-pane-layout="narrow"]').waitFor();
  // The menu of screens may lie over it.
  await page.getByLabel('Study verse 38').dispatchEvent('click');
  const dialog = page.getByRole('dialog', { name: 'Commentaries on Acts 2:38' });
  await dialog.getByText(/^\d commentaries in the library/).waitFor();
  await dialog.getByText('Acts 22:16').waitFor();
});

test.runIf(isBuilt)('“QM” opens a verse in stages, which keep a note each', async ({ page }) => {
  await openBible(page);
  await pickChapter(page, 'Acts', 2);
  await page.locator('#verse-38').getByRole('button', { name: 'QM' }).click();
  // Picked out by the name of one of its stages, as the page may have other navigation areas.
  const stages = page.getByRole('navigation').filter({ hasText: 'Why Disagree' });
  await stages.getByRole('button', { name: /Why Disagree/ }).click();
  await page.getByRole('button', { name: /^Notes — Stage 2/ }).click();
  await page.getByLabel('Notes for Stage 2').fill('Both read it aloud');
  await stages.getByTitle('You have a note saved for this stage').waitFor();
  // Waits for the save, so that going back cannot overtake it.
  await page.getByText(/^Saved to/).waitFor();
  await page.getByRole('button', { name: 'Back to stages' }).click();
  // "Both read it aloud" has 18 characters with its spaces.
  await page.getByText('● 18 chars in your notes').waitFor();

  // The claims of all verses have a tab of their own.
  const claims = page.getByText(/^Structured theological reasoning engine for 50 claims/);
  await page.locator('[data-qm-nav="CHAPTER_AND_VERSE"]').click();
  await claims.waitFor();
  await page.getByText('Acts 2:38', { exact: true }).first().click();
  // The way back from a single claim leads to the same list that the tab opened with.
  await page.getByRole('button', { name: 'All 50 claims' }).click();
  await claims.waitFor();
});
