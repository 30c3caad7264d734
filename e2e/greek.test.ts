/*
 * Drives the Greek reader in a real window: beside the Bible, on its own and at the width of a
 * phone. Words are found by their `data-key`, such as `1.4` in verse 1. Two readers that follow
 * each other are compared through `topVerse`, polled because the other pane moves some time after
 * the first. Each test is skipped where the Greek text has not been built.
 */
import { hasContent } from '@content/checks/hasContent';
import type { Page } from 'playwright-core';
import { closeVerseMenu } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { emit, openScreen } from './navigation';

const GREEK = 'ORIGINAL LANGUAGES';

const greekWord = (page: Page, key: string) => page.locator(`[data-key="${key}"] [lang="grc"]`);

/** The verse of a reader that lies just below the top of its pane. */
function topVerse(page: Page, verses: string): Promise<number> {
  return page.locator(verses).evaluateAll((all) => {
    // Climbs from the first verse to the nearest ancestor that scrolls.
    let pane = all[0] as Element;
    while (getComputedStyle(pane).overflowY !== 'auto') pane = pane.parentElement as Element;
    const top = pane.getBoundingClientRect().top + 45;
    // With the pane's top at 100 the limit is 145: a verse that ends at 140 is passed over, one
    // that ends at 160 is taken.
    const first = all.find((verse) => verse.getBoundingClientRect().bottom > top);
    // `greek-verse-14` gives 14. With no verse found it is NaN, which fails every comparison, so a
    // poll goes on.
    return Number(first?.id.split('-').at(-1));
  });
}

async function scrollByWheel(page: Page, verses: string): Promise<void> {
  const pane = await page.locator(verses).first().boundingBox();
  // Wheel events go to what lies under the pointer, so it has to be over the pane.
  await page.mouse.move((pane?.x ?? 0) + 60, 500);
  for (let turn = 0; turn < 15; turn += 1) {
    await page.mouse.wheel(0, 120);
    // One frame between turns lets the page handle each step, as with a user's wheel.
    await page.evaluate(() => new Promise(requestAnimationFrame));
  }
}

test.runIf(hasContent('/data/greekNT/'))(
  'the Bible and the Greek follow each other, and neither throws the other back',
  async ({ page }) => {
    await openScreen(page, 'BIBLE TEXTS', { book: 'John' });
    await page.locator('[data-vn="14"]').first().waitFor();
    await emit(page, 'qm-open-in-quadrant', { module: GREEK, direction: 'right', data: {} });
    const place = page.getByTestId('bible-ref-button');

    // One Greek word marks all three places in the English verse where it is translated.
    await greekWord(page, '1.4').click();
    await eventually(() => page.locator('#verse-1 [data-qm-gloss]').allTextContents()).toEqual([
      'Word,',
      'Word',
      'Word',
    ]);
    expect(await place.textContent()).toBe('John 1:1');

    await page.getByTestId('word-card-close').click();
    const verse14 = page.locator('#verse-14 [data-verse-box]');
    await verse14.scrollIntoViewIfNeeded();
    // The scrolling is over when its event has come: a press during it would make it the user's.
    await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done))));
    await verse14.click();
    await closeVerseMenu(page);
    // Above 11 and not exactly 14, since the two panes need not line up to the verse.
    await eventually(() => topVerse(page, '[id^="greek-verse-"]')).toBeGreaterThan(11);
    expect(await place.textContent()).toBe('John 1:14');

    await scrollByWheel(page, '[id^="verse-"]');
    await eventually(() => topVerse(page, '[id^="verse-"]')).toBeGreaterThan(14);
    const reached = await topVerse(page, '[id^="verse-"]');
    // If the Bible has reached 20, the Greek must show 19 or later.
    await eventually(() => topVerse(page, '[id^="greek-verse-"]')).toBeGreaterThan(reached - 2);

    await page.getByLabel('Ch.').selectOption('3');
    await eventually(() => place.textContent()).toBe('John 3');
  },
);

test.runIf(hasContent('/data/greekNT/'))(
  'the Greek reader stays in the New Testament, and sorts its words by what they do',
  async ({ page }) => {
    const data = { book: 'Genesis', chapter: 1 };
    await openScreen(page, GREEK, data);
    await page
      .getByText('Genesis 1 is in the Old Testament. The Greek NT has the New Testament only.')
      .waitFor();
    // Beside the message there is still a New Testament chapter to pick from. The modifier adds
    // the second word to the first.
    await greekWord(page, '1.2').click({ modifiers: ['ControlOrMeta'] });
    await greekWord(page, '1.4').click({ modifiers: ['ControlOrMeta'] });
    await page.getByText('2 words selected').click();
    await page.getByText('Verb → Noun').waitFor();

    await page.getByTestId('ol-view-workspace').click();
    // `Verse 1` also matches Verse 10 and later, hence `first()`; `..` goes from the label to the
    // group with its words.
    const group = (label: string) =>
      page.locator('article', { hasText: 'Verse 1' }).first().getByText(label).locator('..');
    expect(await group('Connectives').textContent()).toContain('καὶ');
    expect(await group('Foreground (mainline)').textContent()).toContain('ἦν');
    await page.getByRole('button', { name: 'functional' }).click();
    expect(await group('Subject').textContent()).toContain('λόγος');
  },
);

test.runIf(hasContent('/data/greekNT/'))(
  "a phone-sized window keeps its bottom bar free of a word's card",
  async ({ page }) => {
    await page.setViewportSize({ width: 390, height: 800 });
    await openScreen(page, GREEK, { book: 'John', chapter: 1 });
    await greekWord(page, '1.1').click();
    const wordCard = page.getByTestId('greek-word-card');
    // The card is measured after its content has come, as that decides its height.
    await wordCard.getByText('Morphological Breakdown').waitFor();
    const card = await wordCard.boundingBox();
    const bar = await page.locator('.qm-bottom-bar').boundingBox();
    // The card's lower edge may touch the bar's upper edge but not pass it.
    expect((card?.y ?? 0) + (card?.height ?? 0)).toBeLessThanOrEqual(bar?.y ?? 0);
  },
);
