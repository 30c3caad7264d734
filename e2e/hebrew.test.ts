/*
 * Checks the readers of the original text against the English Bible where their numbering differs,
 * and where a word leads from one to the other. Psalm titles, the end of Malachi, Joel and Genesis
 * 32 serve as cases, since Hebrew and English count them differently. Most steps open a place with
 * `openScreen` and poll, because the readers load and follow in their own time. The tests run
 * where both the Hebrew breakdown and the alignment data are built.
 */
import { hasContent } from '@content/checks/hasContent';
import { closeVerseMenu, pickChapter } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { emit, openScreen } from './navigation';

const isBuilt = hasContent('/data/breakdown-hebrew/') && hasContent('/data/align/');

test.runIf(isBuilt)(
  'the Hebrew reader has the Hebrew numbers, and its words lead to the lexicon',
  async ({ page }) => {
    await openScreen(page, 'HEBREW OT', { book: 'Psalms', chapter: 3, verse: 1 });
    const verse = (number: number) => page.locator(`[data-hverse="${number}"]`);
    // The title counts as verse 1 in Hebrew, so English verse 1 is Hebrew verse 2. The place asked
    // for is in English numbers, and 2 becomes the current verse.
    await eventually(() => verse(1).locator('h3').textContent()).toBe('TITLE');
    expect(await verse(2).locator('h3').textContent()).toBe('2 (Eng 1)');
    expect(await page.locator('[data-hverse][aria-current]').getAttribute('data-hverse')).toBe('2');

    await openScreen(page, 'HEBREW OT', { book: 'Genesis', chapter: 1 });
    await verse(31).waitFor();
    await page.locator('[data-qm-word="1.0"]').click();
    await page.getByText('preposition + noun, common, feminine, singular, absolute').waitFor();
    await page.getByRole('button', { name: 'Open full lexicon entry' }).click();
    await page.getByText('H7225 • noun feminine').waitFor();
  },
);

test.runIf(isBuilt)(
  'the Bible and the Hebrew follow each other, also through the New Testament',
  async ({ page }) => {
    await openScreen(page, 'BIBLE TEXTS', { book: 'Malachi', chapter: 4 });
    await page.locator('[data-vn="2"]').first().waitFor();
    const data = { book: 'Malachi', chapter: 4 };
    await emit(page, 'qm-open-in-quadrant', { module: 'HEBREW OT', direction: 'right', data });
    const bible = () => page.getByTestId('bible-ref-button').textContent();
    const hebrew = () => page.locator('[data-hverse][aria-current]').getAttribute('data-hverse');

    // Hebrew Malachi has three chapters: English 4:1 is 3:19 there, and 4:2, clicked next, is
    // 3:20.
    await eventually(hebrew).toBe('19');
    await page.locator('#verse-2 [data-verse-box]').click();
    await closeVerseMenu(page);
    await eventually(hebrew).toBe('20');
    await page.getByLabel('Book', { exact: true }).selectOption('Joel');
    await eventually(bible).toBe('Joel 1');
    // The lists count as the Hebrew does: its Joel 4 is chapter 3 in the English Bible.
    await page.getByLabel('Ch.').selectOption('4');
    await eventually(bible).toBe('Joel 3');

    await pickChapter(page, 'John', 3);
    // The Hebrew has no John, so the pane changes to the Greek, and back again for Genesis.
    await page.locator('#greek-verse-1').waitFor();
    await pickChapter(page, 'Genesis', 32);
    // English Genesis 32:1 is Hebrew 32:2. The Bible must stay at 32 and not be moved by the other
    // numbering.
    await eventually(hebrew).toBe('2');
    expect(await bible()).toMatch(/^Gen.* 32$/);
  },
);

// Takes `app` and not `page`, because the restart gives a new page and the old one ends with its
// program.
test.runIf(isBuilt)(
  'sentences are broken down in the way that was chosen last, from the verse that was asked for',
  async ({ app }) => {
    const romans = { book: 'Romans', chapter: 8, verse: 28, action: 'sentenceBreakdown' };
    await openScreen(app.page, 'ORIGINAL LANGUAGES', romans);
    const sentence = app.page.locator('[data-breakdown-verse="28"]');
    // Near the top of the window: the breakdown has scrolled to verse 28 and not stayed at verse
    // 1.
    await eventually(async () => (await sentence.boundingBox())?.y).toBeLessThan(250);
    await app.page.getByRole('button', { name: 'tree' }).click();

    const page = await app.restart();
    const mode = (name: string) => page.getByRole('button', { name, exact: true });
    await openScreen(page, 'HEBREW OT', { book: 'Genesis', chapter: 1, view: 'breakdown' });
    // The choice was made in the Greek reader before the restart, and the Hebrew one has it
    // afterwards.
    expect(await mode('tree').getAttribute('aria-pressed')).toBe('true');
    await mode('sentence').click();
    await page.getByTestId('sentence-word').first().click();
    await page
      .getByText('A prefix or suffix of its word: the searches are on the word itself.')
      .waitFor();
  },
);

test.runIf(isBuilt)('an English word marks the words that it stands for', async ({ page }) => {
  // The tagged KJV covers the New Testament only, so in Genesis its option is disabled although it
  // was asked for, and the card names the WLC instead.
  await openScreen(page, 'SIDE BY SIDE', { book: 'Genesis', chapter: 1, version: 'KJV' });
  const kjv = page.getByRole('option', { name: 'KJV (Strong’s tags, NT only)' });
  await eventually(() => kjv.isDisabled()).toBe(true);
  expect(await page.getByTestId('sbs-card').textContent()).toContain('matched to the WLC');

  await openScreen(page, 'SIDE BY SIDE', { book: 'Malachi', chapter: 3 });
  const next = page.getByRole('button', { name: 'Next chapter' });
  await page.getByText('Malachi 3', { exact: true }).waitFor();
  await next.click();
  await page.getByText('Malachi 4', { exact: true }).waitFor();
  // Chapters count as in English here: Malachi ends with 4, not with the Hebrew 3.
  expect(await next.isDisabled()).toBe(true);

  await openScreen(page, 'SIDE BY SIDE', { book: 'John', chapter: 3, verse: 1 });
  const verse = page.locator('#sbs-verse-1');
  await verse.getByText('Pharisees,', { exact: true }).click();
  await page.getByText('2 words stand together behind this English.').waitFor();
  // One English word can stand for several in the original, and each of them has to be marked.
  expect(await verse.locator('[data-testid="sbs-or"][data-on]').count()).toBe(2);

  await page.keyboard.press('Escape');
  // With the card closed, the arrow moves the mark on to the next English word of the verse.
  await page.keyboard.press('ArrowRight');
  await eventually(() => verse.locator('[data-testid="sbs-en"][data-on]').textContent()).toBe(
    'named',
  );
});
