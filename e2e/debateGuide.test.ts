/*
 * Goes from a debate's outline, its list of passages and its tagged words to the places they lead
 * to: the text, a note in My Study, the Bible and the Dialectical View. All three tests need the
 * tags and the text of one debate, and are skipped without them. The first adds to a note twice,
 * once from the whole paragraph and once from a marked part of it.
 */
import { hasContent } from '../content/checks/hasContent';
import { expect, test } from './fixture';
import { openScreen } from './navigation';

const hasTags = hasContent('/data/debates/tags.json', '/data/debates/text/deb-coppin-rosewell');

test.runIf(hasTags)(
  'from the outline to the words, and with them into a note',
  async ({ page }) => {
    await page.getByRole('button', { name: 'Debates', exact: true }).click();
    await page.getByTestId('debate-card').filter({ hasText: 'Rosewell' }).click();
    await page.getByRole('tab', { name: 'Outline' }).click();
    const speech = page.getByTestId('outline-speech').filter({ hasText: '1 point' }).first();
    await speech.getByTestId('outline-speech-toggle').press('Enter');
    await speech.getByRole('button', { name: /^Read ¶/ }).press('Enter');

    const paragraph = page.locator('[data-glowing]');
    await paragraph.getByTestId('para-study-open').press('Space');
    await page.getByText('Add to a note').press('Enter');
    await page
      .getByRole('dialog', { name: 'Add to a note' })
      .getByText('Add', { exact: true })
      .click();
    await page.getByText(/^Added to “.*Rosewell.*” in My Study$/).waitFor();

    // Of the words that are marked, those alone.
    const box = await paragraph.locator('p').first().boundingBox();
    // boundingBox gives null for an element that is not visible, and the drag below needs its
    // coordinates.
    if (!box) throw new Error('the paragraph is not on view');
    await page.mouse.move(box.x + 60, box.y + 10);
    await page.mouse.down();
    // The pointer stays 10 pixels below the top of the paragraph, so the drag marks part of its
    // first line, from 60 to 300 pixels. The steps send moves in between, as a hand would.
    await page.mouse.move(box.x + 300, box.y + 10, { steps: 4 });
    await page.mouse.up();
    const marked = await page.evaluate(() => `${getSelection()}`.trim());
    // A space means that the selection runs over more than one word, so the drag has not come to
    // nothing.
    expect(marked).toContain(' ');
    await paragraph.getByTestId('para-study-open').click();
    await page.getByText('Add to a note').click();
    const dialog = page.getByRole('dialog', { name: 'Add to a note' });
    await dialog.getByText('A new note').click();
    await dialog.getByText('Add', { exact: true }).click();
    await openScreen(page, 'MY_STUDY');
    // The drag may begin and end inside a word, and the note may hold the whole word: “race of Go”
    // also matches “grace of God”.
    const words = new RegExp(`“\\p{L}*${marked}\\p{L}*” — `, 'u');
    await page.getByText(words).waitFor();
  },
);

test.runIf(hasTags)('a cited passage opens in the Bible', async ({ page }) => {
  await page.getByRole('button', { name: 'Debates', exact: true }).click();
  await page.getByTestId('debate-card').filter({ hasText: 'Rosewell' }).click();
  await page.getByRole('tab', { name: 'Scripture used' }).click();
  await page.getByRole('button', { name: /^Acts\b/ }).click();
  const passage = page
    .getByTestId('scripture-book')
    .filter({ hasText: 'Acts' })
    .getByTestId('scripture-ref');
  // “Acts 2:38” is split at the space and the colon into “Acts”, “2” and “38”, and the verse is
  // dropped. This works because the name of the book is a single word.
  const [book = '', chapter = ''] = ((await passage.first().textContent()) ?? '').split(/[ :]/);
  await passage.first().click();
  await page.getByLabel(`${book} ${chapter}, choose a book and chapter`).waitFor();
  expect(book).toBe('Acts');
});

test.runIf(hasTags)(
  'tagged words open their card, and it leads to others like them',
  async ({ page }) => {
    await openScreen(page, 'DEBATES', {
      debateId: 'deb-coppin-rosewell',
      sessionIndex: 2,
      paragraphIndex: 13,
      fromDialectical: true,
    });
    await page.locator('[data-dlx-category="counter-move"]').first().press('Enter');
    const card = page.getByTestId('dialectical-tag-card');
    await card.getByRole('button', { name: /^↗ \d+ counter-moves$/ }).click();
    // The card has to be gone, not just covered, before the selected tab is looked for.
    await card.waitFor({ state: 'detached' });
    await page.getByRole('tab', { name: 'Dialectical View', selected: true }).waitFor();
  },
);
