import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { openBible, pickChapter, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';

const openMyStudy = (page: Page) => page.locator('[data-qm-nav="MY_STUDY"]').click();
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const title = (page: Page) => page.getByRole('textbox', { name: 'Title' });
const text = (page: Page) => page.getByRole('textbox', { name: 'Text' });

test('what is typed last is kept, and a new document stays open after a link', async ({ page }) => {
  await openMyStudy(page);
  await button(page, 'New Sermon').click();
  await title(page).fill('The vine');
  await text(page).fill('Abide in me.');
  await button(page, 'All Documents').click();
  await page.getByText('Abide in me.').waitFor();

  const id = await page.evaluate(() => {
    const [id] = JSON.parse(localStorage.getItem('qm_my_study_local_ids') ?? '[]');
    const detail = { module: 'MY_STUDY', data: { openDocId: id } };
    dispatchEvent(new CustomEvent('qm-navigate-module', { detail }));
    return id;
  });
  expect(id).toBeTruthy();
  await eventually(() => title(page).inputValue()).toBe('The vine');
  await button(page, 'All Documents').click();
  await button(page, 'New Document').click();
  await text(page).fill('Another one.');
  await button(page, 'Save now').click();
  await page.getByText('✓ Saved').waitFor();
  expect(await title(page).inputValue()).toBe('Untitled');

  await button(page, 'Delete').click();
  await page.getByRole('dialog').getByText('Delete', { exact: true }).click();
  await page.getByText('The vine').waitFor();
  expect(await page.getByText('Another one.').count()).toBe(0);
});
