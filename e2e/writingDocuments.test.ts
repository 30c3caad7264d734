/*
 * Drives the writing page by its test ids and visible names, first in one page and then on two
 * devices that share a service. The first test is one chain of creating, renaming, deleting and
 * undoing, so its steps build on each other. The second steers which device's text reaches the
 * service first, which is what brings about the conflict. Edits made through `write` wait for the
 * page's saved notice before the test goes on.
 */
import type { Page } from 'playwright-core';
import { heldByService } from './devices/device';
import { eventually, expect, test } from './fixture';
import { holdRequests } from './holdRequests';
import { TEST_ACCOUNT } from './signedIn';
import { returnTo } from './sync';
import { skipSyncBackoff } from './timers';

const openWriting = (page: Page) => page.locator('[data-qm-nav="START_WRITING"]').click();
const title = (page: Page) => page.getByTestId('doc-title');
const text = (page: Page) => page.locator('[data-block-id]').last();
const documents = (page: Page) => page.getByTestId('sw-doc-item');

async function write(page: Page, words: string, field = title): Promise<void> {
  await field(page).fill(words);
  await page.getByTestId('sw-doc-saved').getByText('Saved · ').waitFor();
}

test('documents are kept, renamed, deleted and brought back', async ({ page }) => {
  await openWriting(page);
  await write(page, 'Grace');
  await page.getByTestId('sw-doc-new').click();
  // The keys go to whatever has the focus, so a new document must put the cursor in its title by
  // itself. The later check for `Mercy` as a title depends on that.
  await page.keyboard.type('Mercy');
  await page.getByTestId('sw-doc-saved').getByText('Saved · ').waitFor();
  await page.getByRole('button', { name: 'My documents (2)' }).click();
  await documents(page).getByText('Grace').click();
  await eventually(() => title(page).inputValue()).toBe('Grace');

  await page.getByTestId('sw-doc-rename').click();
  await page.getByTestId('sw-doc-rename-input').fill('Grace and truth');
  await page.keyboard.press('Enter');
  await eventually(() => title(page).inputValue()).toBe('Grace and truth');

  await page.getByTestId('sw-doc-list').click();
  await page.getByRole('button', { name: 'Delete Grace and truth' }).click();
  await page.getByTestId('sw-doc-delete-ok').click();
  await eventually(() => title(page).inputValue()).toBe('Mercy');
  // The list stays open for the next document.
  await page.getByTestId('sw-doc-undo').click();
  // The document must come back as the open one, ahead of `Mercy`.
  await eventually(() => documents(page).allInnerTexts()).toEqual([
    expect.stringMatching(/^Grace and truth\s+\(open\)/),
    expect.stringMatching(/^Mercy/),
  ]);
});

test('who changes a sentence on two devices is asked, and may keep both texts', async ({
  launch,
  service,
}) => {
  const token = await service.signIn(TEST_ACCOUNT);
  const [desk, laptop] = [await launch({ service }), await launch({ service })];
  for (const { page } of [desk, laptop]) await skipSyncBackoff(page);
  const heldAfterSync = async () => {
    await returnTo(desk);
    return (await heldByService(service, token)).keys.qm_writing_doc;
  };

  await openWriting(desk.page);
  await write(desk.page, 'Grace', text);
  await eventually(heldAfterSync).toContain('Grace');
  await eventually(async () => {
    await returnTo(laptop);
    return laptop.stored('qm_writing_doc');
  }).toContain('Grace');
  await openWriting(laptop.page);
  await eventually(() => text(laptop.page).innerText()).toBe('Grace');

  // Both devices hold `Grace` by now. With the laptop's requests held back, the desk's sentence
  // reaches the service first; otherwise the laptop could sync its own before there was anything
  // to clash with.
  const requests = await holdRequests(laptop.page, '*/kv/*');
  await write(laptop.page, 'Grace on the train', text);
  await write(desk.page, 'Grace at the desk', text);
  await eventually(heldAfterSync).toContain('Grace at the desk');
  await requests.release();
  const dialog = laptop.page.getByTestId('writing-conflict');
  await eventually(async () => {
    await returnTo(laptop);
    return dialog.isVisible();
  }).toBe(true);

  await dialog.getByRole('button', { name: 'Save both' }).click();
  // The desk's sentence stays in the open document, while the laptop's gets a document of its own,
  // named after that sentence.
  await eventually(() => text(laptop.page).innerText()).toBe('Grace at the desk');
  await laptop.page.getByTestId('sw-doc-list').click();
  await documents(laptop.page).getByText('Grace on the train (from ').waitFor();
});
