/*
 * Drives the Bible screen with several texts side by side and checks what a column shows, what a
 * drag copies from it, what survives a restart, and how a note leads to manuscript evidence. Cells
 * are found by verse and text label, while menus are worked through the helpers of bibleScreen.
 * Tests that need certain data folders run only where hasContent finds them. Within a test each
 * step builds on the screen the last one left, so their order matters.
 */
import { hasContent } from '@content/checks/hasContent';
import type { Page } from 'playwright-core';
import { addColumn, openBible, pickChapter } from './bibleScreen';
import { eventually, expect, test } from './fixture';

const ROOM_FOR_COLUMNS = { width: 1600, height: 900 };

/**
 * The row carries the verse and the cell its text: cell(page, 4, 'WH') is verse 4 in the WH column
 * alone.
 */
const cell = (page: Page, verse: number, column: string) =>
  page.locator(`[data-vrow="${verse}"] [data-translation="${column}"]`);

test.runIf(hasContent('/data/greekEditions/', '/data/hebrewOT/'))(
  'texts stand side by side, say what they lack, and are copied one at a time',
  async ({ app, page }) => {
    await page.setViewportSize(ROOM_FOR_COLUMNS);
    await openBible(page);
    await pickChapter(page, 'John', 5);
    await addColumn(page, 'ASV');
    await addColumn(page, 'WH');

    await cell(page, 4, 'WH').getByText('Not in WH — compare').click();
    // The ASV has it in the margin alone.
    await eventually(() => page.getByText('omits it').count()).toBe(2);
    // Leaves the comparison, so that the next steps work on the columns again.
    await page.keyboard.press('Escape');

    await cell(page, 5, 'WH').locator('.qm-gk').first().hover();
    await eventually(() => page.locator('.qm-lk-on').count()).toBeGreaterThan(0);

    const first = await cell(page, 1, 'ASV').boundingBox();
    const last = await cell(page, 2, 'ASV').boundingBox();
    // boundingBox gives null for a cell that isn't visible. The throw also lets the arithmetic
    // below count on real boxes.
    if (!first || !last) throw new Error('the verses are not drawn');
    await page.mouse.move(first.x + 80, first.y + 14);
    await page.mouse.down();
    // The drag starts 80 px into verse 1 and ends 4 px inside the lower right corner of verse 2.
    // The four steps send moves in between, as a hand would, instead of one jump.
    await page.mouse.move(last.x + last.width - 4, last.y + last.height - 4, { steps: 4 });
    await page.mouse.up();
    await page.keyboard.press('ControlOrMeta+C');
    const clipboard = () => page.evaluate(() => navigator.clipboard.readText());
    // The drag may begin inside the word before "things", hence the optional piece of a word.
    // Shutting out Greek letters shows that the WH column beside it was not copied along.
    await eventually(clipboard).toMatch(
      /^\w* ?things there was [^α-ω]* having five porches\. — John 5:1-2 \(ASV\)$/,
    );
    // The KJV has "sheep market" in John 5:2 where the ASV has "sheep gate", so this word would
    // betray text from another column.
    expect(await clipboard()).not.toContain('market');

    await cell(page, 4, 'WH').getByText('Not in WH — compare').click();
    await page.getByRole('button', { name: 'Show the manuscript evidence' }).click();
    await page.getByTestId('ms-reading').getByText('verse absent').waitFor();

    // John 5 has 47 verses. With verse 40 in view, verse 1 lies above the window, and its negative
    // top after the restart shows that the place was kept.
    await cell(page, 40, 'WH').scrollIntoViewIfNeeded();
    // The page learns of it with its next frame; no reader quits sooner.
    await page.evaluate(() => new Promise(requestAnimationFrame));
    // The restart yields a new page. Later steps must use it, and its size has to be set anew.
    page = await app.restart();
    await page.setViewportSize(ROOM_FOR_COLUMNS);
    const firstVerse = async () => (await cell(page, 1, 'WH').boundingBox())?.y;
    await eventually(firstVerse).toBeLessThan(0);
    await pickChapter(page, 'Joel', 3);
    // The English chapter 3, with Jehoshaphat's valley, is the fourth of the Hebrew.
    const letters = async () => (await cell(page, 2, 'HEB').textContent())?.replace(/[^א-ת]/g, '');
    // Vowel points, accents and spaces were stripped, so the name is matched by its consonants.
    // The test never adds a HEB column; moving to an Old Testament book has to bring it.
    await eventually(letters).toContain('יהושפט');
  },
);

test('the Menu key leaves the button of a chosen verse between two texts', async ({ page }) => {
  await page.setViewportSize(ROOM_FOR_COLUMNS);
  await openBible(page);
  await addColumn(page, 'ASV');
  // By default the click would land in the middle of the cell. Here, 4 px from its corner, it
  // chooses the verse, which brings up the Copy button.
  await cell(page, 2, 'ASV').click({ position: { x: 4, y: 4 } });
  const copy = page.getByTitle(/^Copy ".* \d+:2"$/);
  await copy.press('Shift+F10');
  // Matches only if the focused element is this very button, so focus that moved elsewhere lets
  // the wait time out.
  await copy.and(page.locator(':focus')).waitFor();
});

test('the way back to what was found leaves the second text its buttons', async ({ page }) => {
  await openBible(page);
  await page.getByTestId('bible-search').fill('unstable as water');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: /^Genesis 49:4/ }).click();
  await page.getByRole('button', { name: '← Back to results' }).waitFor();
  for (const width of [1400, 700]) {
    // The last turn closed its column, so each turn adds one afresh, and does so before the
    // resize: the button must also outlive the change of width.
    await addColumn(page, 'ASV');
    await page.setViewportSize({ width, height: 700 });
    const close = page.getByRole('button', { name: 'Close this column' });
    await close.click();
    await close.waitFor({ state: 'hidden' });
  }
});

test.runIf(hasContent('/data/manuscripts/', '/data/greekNT/'))(
  'the note on the adulteress leads to what the manuscripts have, and each stands on its side',
  async ({ page }) => {
    const detail = { module: 'ORIGINAL LANGUAGES', book: 'John', chapter: 7, verse: 53 };
    await page.evaluate(
      (detail) => dispatchEvent(new CustomEvent('openScripture', { detail })),
      detail,
    );
    await page.getByText('See the manuscript evidence').first().click();

    const panel = page.locator('#verse-53').getByTestId('ms-panel');
    // The panel has to end up wholly within the window, with neither edge cut off. Scrolling takes
    // time, hence the polling.
    await eventually(() =>
      panel.evaluate((it) => {
        const { top, bottom } = it.getBoundingClientRect();
        return top > 0 && bottom < innerHeight;
      }),
    ).toBe(true);

    const witnesses = async (verse: number, reading: string) => {
      const row = page.locator(`#verse-${verse}`).getByTestId('ms-reading');
      const chips = row.filter({ hasText: reading }).getByTestId('ms-chips').locator('> *');
      // Keeps what follows the last space of each chip, or the whole text if it has none.
      return (await chips.allTextContents()).map((it) => it.split(' ').at(-1));
    };
    await eventually(() => witnesses(53, 'verse absent')).toEqual(
      expect.arrayContaining(['P66', '01', '03']),
    );
    // Mark 16:9 comes twice to show both sides: 01 and 03 lack the verse, while 02 and KJTR have
    // it. Further witnesses may stand beside those listed.
    for (const [book, chapter, verse, reading, expected] of [
      ['Mark', 16, 9, 'verse absent', ['01', '03']],
      ['Mark', 16, 9, 'ἀφ’ ἧς', ['02', 'KJTR']],
      ['John', 5, 4, 'verse absent', ['P66', 'P75', '01', '03']],
      ['1 John', 5, 7, 'οὐρανῷ', ['KJTR', 'ST']],
    ] as const) {
      await pickChapter(page, book, chapter);
      const badge = page.locator(`#verse-${verse}`).getByTestId('ms-badge');
      // The badge is a toggle, so clicking one that is already expanded would close the evidence
      // again.
      if ((await badge.getAttribute('aria-expanded')) === 'false') await badge.click();
      await eventually(() => witnesses(verse, reading)).toEqual(
        expect.arrayContaining([...expected]),
      );
    }
  },
);
