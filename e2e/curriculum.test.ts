/*
 * Walks through the two kinds of class in the curriculum studio. The first test writes a lesson,
 * saves it and restarts the application, to see that the generated objectives come back both in
 * the open form and from the saved list. The second makes worksheets for one week and checks that
 * a puzzle stays the same while other sheets are looked at.
 */
import type { Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const openStudio = (page: Page) => page.locator('[data-qm-nav="CURRICULUM_STUDIO"]').click();

test('a lesson fills itself from its title, and opens complete after a restart', async ({
  app,
  page,
}) => {
  await openStudio(page);
  await button(page, /^Standard Bible Class/).click();
  await page.getByLabel('Scripture Reference').fill('Ephesians 2:8');
  await page.getByLabel('Lesson Title').fill('Grace');
  await page.keyboard.press('Tab');
  const objectives =
    /^Students will understand what Scripture teaches about Grace \(Ephesians 2:8\)\./;
  await eventually(() => page.getByLabel('Learning Objectives').inputValue()).toMatch(objectives);
  await button(page, 'Save Draft').click();
  // The restart must not begin before the save has reached the store; a word character in the list
  // of ids shows that it has.
  await eventually(() => app.stored('quillmeridian_my_study_ids')).toMatch(/\w/);
  // The message of success is closed to the page.
  await page.keyboard.press('Enter');

  // The restart gives a new page, so the old one is not used from here on.
  const restarted = await app.restart();
  const readObjectives = () => restarted.getByLabel('Learning Objectives').inputValue();
  await eventually(readObjectives).toMatch(objectives);
  await button(restarted, '← Back').click();
  await restarted.getByText('Saved Bible Class (1)').waitFor();
  await button(restarted, /^Grace/).click();
  expect(await readObjectives()).toMatch(objectives);
});

test('a week of the character course has its worksheets', async ({ page }) => {
  await openStudio(page);
  await button(page, /^52 Week Class/).click();
  await button(page, 'Pre-Teen (11-12)').click();
  await button(page, 'Cain & Abel').click();
  await button(page, 'Word Search').click();
  // In the puzzle the title “Cain & Abel” loses its spaces and its sign.
  await page.getByText('CAINABEL', { exact: true }).waitFor();
  const words = await page.getByTestId('worksheet').getByRole('listitem').count();
  await page.getByText(`Pre-Teen (11-12) • ${words} words`).waitFor();
  const grid = () => page.getByTestId('word-search').innerText();
  const first = await grid();
  await button(page, 'Regenerate puzzle').click();
  await eventually(grid).not.toBe(first);
  await button(page, 'Undo').click();
  await eventually(grid).toBe(first);
  await button(page, 'Regenerate puzzle').click();
  await eventually(grid).not.toBe(first);
  // Taken after the undo and a second regeneration, so it is neither the first grid nor one that
  // the undo brought back.
  const printed = await grid();

  await button(page, 'Crossword Puzzle').click();
  const letters = () => page.getByTestId('crossword').innerText();
  // An unsolved crossword shows no capital letters, which makes them the sign of the answers.
  expect(await letters()).not.toMatch(/[A-Z]/);
  await button(page, 'Show').click();
  expect(await letters()).toMatch(/[A-Z]/);

  await button(page, 'Student Handout').click();
  await page.getByText(/_____/).waitFor();
  await button(page, 'Word Search').click();
  expect(await grid(), 'the answers still fit the printed sheet').toBe(printed);
});
