/*
 * Drives the Latin and German readers of the New Testament in a real page: the card of a clicked
 * word, the readers' link to the Bible beside them, and what they show where there is no text.
 * Each test is registered through runIf with the answer of one content check, so without that
 * content they are skipped and do not fail.
 */
import { hasContent } from '@content/checks/hasContent';
import { pickChapter } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { emit, openScreen } from './navigation';

const isBuilt = hasContent('/data/latinMerged/', '/data/german/', '/data/lewis-short.json');

test.runIf(isBuilt)('a Latin word has its form, its sound and its article', async ({ page }) => {
  await openScreen(page, 'LATIN NT');
  await page.locator('#latin-verse-1').getByText('principio', { exact: true }).click();
  const card = page.getByTestId('latin-word-card');
  await card.getByText('preen-chee-pee-oh').waitFor();
  await card.getByText('A beginning, commencement, origin').waitFor();
  // The list is read once, without polling, which relies on the waits for the sound and the
  // article above. It is compared whole, so a missing, extra or reordered heading fails.
  expect(await card.locator('h4').allTextContents()).toEqual([
    'POS Noun',
    'CASE Ablative',
    'NUMBER Singular',
    'GENDER Neuter',
    'DECLENSION 2nd Declension',
  ]);
});

test.runIf(isBuilt)('both readers follow the Bible, and mark its words', async ({ page }) => {
  await openScreen(page, 'BIBLE TEXTS', { book: 'John', chapter: 1 });
  await page.locator('[data-vn="2"]').first().waitFor();
  for (const module of ['LATIN NT', 'GERMAN NT'])
    await emit(page, 'qm-open-in-quadrant', { module, direction: 'right', data: {} });
  const latin = page.locator('#latin-verse-1');
  const german = page.locator('#german-verse-1');
  await latin.waitFor();
  await german.waitFor();

  await page.locator('#verse-1').getByText('beginning').first().hover();
  const marked = '[data-glossed]';
  // The whole list is compared, so exactly one word may be marked in each verse. Polling is needed
  // because the marks follow the hover with some delay.
  await eventually(() => latin.locator(marked).allTextContents()).toEqual(['principio']);
  await eventually(() => german.locator(marked).allTextContents()).toEqual(['Anfang']);

  await pickChapter(page, 'Romans', 8);
  await latin.getByText('damnationis').waitFor();
  await german.getByText('Verdammliches').waitFor();
  await page.locator('#latin-verse-3 > button').click();
  // Both forms of the reference pass: one that ends in the verse, 8:3, and one that ends in the
  // chapter, 8.
  await eventually(() => page.getByTestId('bible-ref-button').textContent()).toMatch(/8:3$|8$/);

  await page.getByText('Linked', { exact: true }).first().click();
  // One click on the first switch has to leave two that read Unlinked, so the state is shared and
  // not kept by one reader alone.
  await eventually(() => page.getByText('Unlinked', { exact: true }).count()).toBe(2);
});

test.runIf(isBuilt)('a book of the Old Testament is refused with a reason', async ({ page }) => {
  await openScreen(page, 'GERMAN NT', { book: 'Genesis', chapter: 1 });
  await page
    .getByText('Genesis 1 is in the Old Testament. The German Luther has the New Testament only.')
    .waitFor();
  await page.locator('#german-verse-1').getByText('Anfang', { exact: true }).waitFor();
});

test.runIf(isBuilt)(
  'a book that cannot be read leaves the first verse, or the reason',
  async ({ page }) => {
    const missing = [/latinMerged\/john\.json/, /german\/john\.json/];
    // Only the two files of John are answered with 404. Other requests go on as usual, so the
    // readers themselves still load.
    for (const path of missing) await page.route(path, (route) => route.fulfill({ status: 404 }));
    await openScreen(page, 'LATIN NT');
    await page.locator('#latin-verse-1').getByText('principio', { exact: true }).waitFor();
    // As john.json is refused, this one verse has to come from elsewhere. A count above 1 would
    // mean that the chapter was loaded after all.
    expect(await page.locator('[id^="latin-verse-"]').count()).toBe(1);
    await page.getByLabel('Next chapter').click();
    await page.getByText('Latin Vulgate data not yet available for John 2').waitFor();

    await openScreen(page, 'GERMAN NT');
    await page.getByText('Error loading data: HTTP 404', { exact: true }).waitFor();
    // The same expressions that were registered are passed again, which ends the 404 answers.
    for (const path of missing) await page.unroute(path);
  },
);
