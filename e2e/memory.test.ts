/*
 * Takes a self-made memory list and a reading plan through their whole course, mostly by keyboard,
 * and then looks at what was kept. Much of the typing goes to whatever has the focus, so the order
 * of the keys is part of what is tested. The list ends in a look at the stored progress, the plan
 * in a restart of the app.
 */
import type { Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const blanks = (page: Page) => page.getByTestId('mem-flashcard').getByRole('textbox');

test('a list of one’s own is made and learned from the keyboard', async ({ app, page }) => {
  await page.locator('[data-qm-nav="MEMORIZE"]').click();
  await page.getByTestId('mem-new-list').click();
  await page.keyboard.type('Short verses');
  const colorOfSave = () =>
    button(page, 'Save list').evaluate((it) => getComputedStyle(it).backgroundColor);
  // Taken before any verse is entered, to be compared once the list can be saved.
  const colorWhileDisabled = await colorOfSave();

  const reference = page.getByLabel('Reference');
  // Enter fetches the verse and writes the reference out in full: "1 thess 5:16-17" becomes "1
  // Thessalonians 5:16-17". The text has to arrive first, or the reference would be read too
  // early.
  const lookUp = async (typed: string, filled: string) => {
    await reference.fill(typed);
    await page.keyboard.press('Enter');
    await eventually(() => page.getByLabel('Verse text').inputValue()).toMatch(/\w/);
    expect(await reference.inputValue()).toBe(filled);
  };
  await lookUp('1 thess 5:16-17', '1 Thessalonians 5:16-17');
  await button(page, 'Add verse').click();
  // The last one goes along without a press on "Add verse", and was corrected.
  await lookUp('John 11:36', 'John 11:36');
  await reference.fill('John 11:35; Luke 17:32');
  // A changed reference drops the fetched text, so that the words of John 11:36 are not saved
  // under John 11:35.
  expect(await page.getByLabel('Verse text').inputValue()).toBe('');
  await eventually(colorOfSave).not.toBe(colorWhileDisabled);
  await button(page, 'Save list').click();

  // It stands far below the ready-made ones.
  const made = button(page, /^Short verses/);
  // Saving hands the focus to the new list, and the Enter below opens it only because of that.
  await eventually(() => made.evaluate((it) => it === document.activeElement)).toBe(true);
  const { y = 0 } = (await made.boundingBox()) ?? {};
  expect(y).toBeLessThan(await page.evaluate(() => innerHeight));
  await page.keyboard.press('Enter');
  await button(page, 'Full Verse').click();
  await blanks(page).first().focus();
  // Tab leads from blank to blank. "EVERMORE" counts as right in capitals, since the result is
  // 100%.
  for (const answer of ['rejoice', 'EVERMORE', 'pray', 'without', 'ceasing']) {
    await page.keyboard.type(answer);
    await page.keyboard.press('Tab');
  }
  await page.keyboard.press('Enter');
  await page.getByText('A+ — 100%').waitFor();
  await page.keyboard.press('Enter');
  await page.getByText('Session Avg: 100%').waitFor();

  await page.keyboard.press('Tab');
  await page.keyboard.type('wept');
  // The Tab before has put the focus into the first blank of the second verse, without a click.
  expect(await blanks(page).first().inputValue()).toBe('wept');
  await button(page, 'Back to Categories').click();
  await page.getByText('1/2 mastered').waitFor();
  // The pattern spans the whole entry, so the second verse, typed but never handed in, must have
  // left nothing behind.
  await eventually(() => app.stored('quillmeridian_memorization_progress')).toMatch(
    /^{"custom-\w+_0":{"lastScore":100,"attempts":1,"mastered":1}}$/,
  );
});

test('a reading plan keeps its ticks under a new name, and over a restart', async ({
  app,
  page,
}) => {
  await page.locator('[data-qm-nav="READING PLANS"]').click();
  await page.getByTestId('rp-new').click();
  await page.getByLabel('Number of days').press('Enter');
  const show = button(page, 'Show the readings');
  await eventually(() => show.evaluate((it) => it === document.activeElement)).toBe(true);
  await page.keyboard.press('Enter');
  await page.getByLabel('Day 2: Genesis 3 – Genesis 4', { exact: true }).check();
  // A click on what is to be read opens it, and ticks nothing.
  await page.getByRole('article').getByText('Genesis 5', { exact: true }).click();
  await page.getByTestId('verse-popup').getByText('Genesis 5').waitFor();
  await page.keyboard.press('Escape');
  // One ticked day of 25 is 4%; opening Genesis 5 has not made it two.
  await page.getByText('1 / 25 (4%)').waitFor();

  await button(page, 'Rename or re-divide this plan').click();
  await page.getByRole('textbox', { name: 'Plan name' }).fill('Beginnings');
  await page.keyboard.press('Enter');
  await page.getByRole('textbox', { name: /^How many readings/ }).fill('26');
  await page.keyboard.press('Enter');

  // The new window can only show what was stored, and the old page is of no use from here on. The
  // count is still 25, though 26 was entered.
  const plan = (await app.restart()).getByRole('article', { name: 'Beginnings' });
  await plan.getByText('1 / 25 (4%)').waitFor();
  await plan.getByText('Genesis · calendar').waitFor();
});
