/*
 * Works through what surrounds the writing of a sermon: the planner, illustrations, hymns and
 * study sheets. The tests start from the Sermon Creator, some in its editor, and most follow
 * something from one place to another, such as a plan into a sermon or a verse into the text.
 * Insertions are checked against the whole text of the field, so that the place and the blank
 * lines count as well.
 */
import { HYMNAL_FILE } from '@contract/hymnal';
import type { Page } from 'playwright-core';
import { hasContent } from '../content/checks/hasContent';
import { eventually, expect, test } from './fixture';
import { injectStore } from './pageStore';
import { drag } from './workspace';

const openSermonCreator = (page: Page) =>
  page.getByRole('button', { name: 'Sermon Creator', exact: true }).first().click();

async function openEditor(page: Page) {
  await openSermonCreator(page);
  await page.getByRole('button', { name: /^Skip/ }).click();
}

test('a planned sermon is dragged to another day, and is there after a restart', async ({
  app,
}) => {
  await openSermonCreator(app.page);
  await app.page.getByTestId('sc-planner-tab').click();
  // Both helpers read app.page anew at each call, so they serve the page before the restart and
  // the one after it.
  const days = () => app.page.locator('tr[data-date]');
  const topic = (day: number) => days().nth(day).getByPlaceholder('Sermon title');
  await topic(0).fill('Why <b> & not c?');
  await topic(4).scrollIntoViewIfNeeded();
  const handle = days().nth(0).locator('[data-field="topic"] [draggable]');
  await drag(app.page, handle, topic(1), 0.5, 0.5);
  // The signs in this title would be lost or changed if it were carried as markup or as part of an
  // address.
  await eventually(() => topic(1).inputValue()).toBe('Why <b> & not c?');
  // The title is moved and not copied, so the day it came from is empty.
  expect(await topic(0).inputValue()).toBe('');
  // The window closes before the pause in which a text is saved.
  await topic(2).fill('Hope');

  await app.restart();
  await openSermonCreator(app.page);
  await app.page.getByTestId('sc-planner-tab').click();
  await eventually(() => topic(1).inputValue()).toBe('Why <b> & not c?');
  // Hope was typed just before the restart, so it is there only if closing the window saves what
  // was still waiting.
  expect(await topic(2).inputValue()).toBe('Hope');
});

test('a planned sermon is found in My Study, and written with its notes', async ({ page }) => {
  await openSermonCreator(page);
  await page.getByTestId('sc-planner-tab').click();
  const day = page.locator('tr[data-date]').first();
  // The date is noted while the row is on the screen, to be compared with that of the sermon
  // written later.
  const date = (await day.getAttribute('data-date')) ?? '';
  await day.getByRole('button').first().click();
  await page.getByRole('textbox', { name: 'Topic', exact: true }).fill('The Guest');
  await page.getByRole('textbox', { name: 'Notes' }).fill('1. He came\n2. He stayed');
  await page.locator('[data-qm-nav="MY_STUDY"]').click();
  await page.getByTestId('mys-everything').click();
  await page.getByTestId('mys-ev-item').click();
  await page.getByRole('button', { name: 'Write this sermon' }).click();
  await eventually(() => page.getByLabel('Date', { exact: true }).inputValue()).toBe(date);
  expect(await page.getByLabel('Title').first().inputValue()).toBe('The Guest');
  // The note “2. He stayed” has become the value of a field of its own, without its number.
  await page.locator('[value="He stayed"]').waitFor();
});

test('an illustration is inserted where the user was writing', async ({ page }) => {
  await openEditor(page);
  const introduction = page.getByPlaceholder(/^Hook/);
  await introduction.fill('Grace.\n\nLove.');
  await introduction.press('Control+Home');
  // Control+Home and End put the cursor behind “Grace.”, at the end of the first line. The story
  // must therefore land between the two paragraphs and not at the end.
  await introduction.press('End');
  await page.getByRole('button', { name: 'Illustrations', exact: true }).click();
  await page.getByPlaceholder('Search illustrations...').fill('a');
  await page.getByText('Inserts at the cursor in “Introduction”.').waitFor();
  const card = page.getByTestId('illustration').first();
  const title = await card.getByRole('heading').innerText();
  await card.getByRole('button', { name: 'Insert' }).click();
  await eventually(() => introduction.inputValue()).toMatch(
    new RegExp(`^Grace\\.\n\n\\*\\*${title}\\*\\*\n\n.*\n\n— .*\n\nLove\\.$`),
  );
  // The button has the focus still.
  await page.keyboard.press('Control+z');
  // One undo takes the whole insertion back, and it reaches the text although the focus is
  // elsewhere.
  await eventually(() => introduction.inputValue()).toBe('Grace.\n\nLove.');
  // A heading has no room for a story.
  await page.getByLabel('Text Passage').first().click();
  // The Text Passage field has been clicked, yet the target named is still the introduction.
  await page.getByText('Inserts at the cursor in “Introduction”.').waitFor();
});

test('a starred illustration is kept, and copied with its source', async ({ page }) => {
  await openSermonCreator(page);
  await page.getByRole('button', { name: 'Illustrations', exact: true }).click();
  const card = page.getByTestId('illustration').first();
  const title = await card.getByRole('heading').innerText();
  await card.getByRole('button', { name: 'Favorite' }).click();
  await page.getByRole('tab', { name: 'My Library (1)' }).click();
  // The locator is looked up at every use, so in this tab the same name finds the first card of
  // the library.
  await card.getByRole('button', { name: 'Favorite', pressed: true }).waitFor();
  await card.getByRole('button', { name: 'Insert' }).click();
  const clipboard = () => page.evaluate(() => navigator.clipboard.readText());
  // Writing to the clipboard takes a moment, so it is read until the title, the story and the
  // beginning of the source are there.
  await eventually(clipboard).toMatch(new RegExp(`^\\*\\*${title}\\*\\*\n\n.*\n\n— `));
});

test.runIf(hasContent(HYMNAL_FILE))('a sermon on grace is given its hymns', async ({ page }) => {
  await openEditor(page);
  await page.getByRole('button', { name: 'Suggest hymns' }).click();
  const askForWords = page.getByText('Write something of the sermon first');
  await askForWords.waitFor();
  await page.getByPlaceholder(/^Hook/).fill('The mercy and grace of God');
  // The request goes away as soon as there is text, before hymns are asked for again.
  await askForWords.waitFor({ state: 'detached' });
  const suggest = page.getByRole('button', { name: 'Suggest again' });
  await suggest.click();
  const hymns = page.getByTestId('sc-hymn');
  await eventually(() => hymns.count()).toBe(10);
  // The word that led to the hymn is shown with it, here one from the introduction.
  await hymns.first().getByText('grace', { exact: true }).waitFor();
  const close = page.getByTestId('sc-hymns').getByRole('button', { name: 'Close' });
  const before = await close.boundingBox();
  await page.getByText('The pages are those of').scrollIntoViewIfNeeded();
  // The list is scrolled to its foot, and the close button must not have moved with it.
  expect(await close.boundingBox()).toEqual(before);

  // With the introduction emptied the title is all that is left to go by, and “Supper” has to lead
  // to communion.
  await page.getByPlaceholder(/^Hook/).fill('');
  await page.getByLabel('Sermon Title').fill('The Lord’s Supper');
  await suggest.click();
  await hymns.first().getByText('communion', { exact: true }).waitFor();

  await page.getByRole('button', { name: 'Insert from a study sheet' }).click();
  // The two helps share one place, so opening the study sheets takes the hymns away.
  await hymns.first().waitFor({ state: 'detached' });
});

test('a verse of a study sheet is inserted where the user was writing', async ({ page }) => {
  await injectStore(page);
  await page.evaluate(() => {
    const verse = { id: 'si_1', kind: 'verse', ref: 'Eph 2:8', text: 'By grace are ye saved' };
    // The sheet is written straight into the store, and the reload below lets the page start with
    // it there.
    pageStore.setJSON('qm_study_sheet:sh_1', { id: 'sh_1', title: 'Grace', items: [verse] });
  });
  await page.reload();
  await openEditor(page);
  await page.getByRole('button', { name: 'Insert from a study sheet' }).click();
  const target = page.getByTestId('insert-target');
  // No field has been used since the page was loaded, so there is no place to insert at yet.
  await eventually(() => target.innerText()).toBe('Click in a text box first, then choose Insert.');
  const introduction = page.getByPlaceholder(/^Hook/);
  await introduction.fill('Grace.');
  await eventually(() => target.innerText()).toBe('Inserts at the cursor in “Introduction”.');
  await page.getByTestId('insert-item').getByRole('button', { name: 'Insert' }).click();
  // The verse comes after a blank line, with its reference in front and quotation marks around it.
  await eventually(() => introduction.inputValue()).toBe(
    'Grace.\n\nEph 2:8: “By grace are ye saved”',
  );
  await page.keyboard.press('Control+Z');
  await eventually(() => introduction.inputValue()).toBe('Grace.');
});
