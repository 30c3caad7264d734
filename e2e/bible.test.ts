/*
 * Follows a reader through the Bible screen: moving between chapters, copying, highlighting,
 * drawing marks, keeping the place, and changing the version. Words are addressed by verse and by
 * an index that starts at 0, and the results are read from computed styles, from the shapes drawn,
 * or from the values stored on disk. Waiting for the stored value matters before a restart, as the
 * next start has nothing else to go by. Tests that need a further version are skipped where its
 * data is missing.
 */
import { hasContent } from '@content/checks/hasContent';
import type { OpenScriptureRequest } from '@contract/navigation';
import type { Page } from 'playwright-core';
import { chooseTool, openBible, pickChapter, pickVersion, selectWords, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';
import { scrollWith } from './scrollWith';
import { syncNow } from './sync';

/**
 * Spelled as `getComputedStyle` gives colours, because it is compared as a string.
 */
const YELLOW = 'rgb(255, 241, 118)';

/** The verse whose row lies just below the screen's header. */
function verseAtTop(page: Page): Promise<string | undefined> {
  return page
    .locator('[data-qm-keeps-place]:visible')
    .last()
    .evaluate((screen) => {
      // Probes the point in the middle of the screen, 64 pixels below the top of its tab: with the
      // top at 40, that is y = 104. Gives undefined when no verse lies there.
      const { left, width } = screen.getBoundingClientRect();
      const top = screen.closest('[data-qm-tab-host]')?.getBoundingClientRect().top ?? 0;
      return document.elementFromPoint(left + width / 2, top + 64)?.closest('[data-qm-ch]')?.id;
    });
}

/** The text on yellow in one verse. */
function onYellow(page: Page, verse: number): Promise<string> {
  // The pieces are joined in the order of the page, so two highlights side by side read as one
  // text.
  return page.locator(`#verse-${verse} [data-qm-reader] span`).evaluateAll(
    (pieces, yellow) =>
      pieces
        .filter((piece) => getComputedStyle(piece).backgroundColor === yellow)
        .map((piece) => piece.textContent)
        .join(''),
    YELLOW,
  );
}

function openScripture(page: Page, detail: OpenScriptureRequest): Promise<boolean> {
  return page.evaluate(
    (detail) => dispatchEvent(new CustomEvent('openScripture', { detail })),
    detail,
  );
}

test('from the first start to a highlighted verse, which a restart and a second device have too', async ({
  launch,
  service,
}) => {
  const study = await launch({ service });
  let { page } = study;
  const audience = await study.openWindow('ControlOrMeta+Shift+P');
  await audience.getByText('Waiting for a passage from the study window…').waitFor();

  // The audience window was opened last and lies in front; the study window has to be active again
  // for what follows.
  await page.bringToFront();
  await openBible(page);
  await page.getByText('John 1 of 21').waitFor();
  await pickChapter(page, 'Malachi', 4);
  await page.getByText('Malachi 4 of 4').waitFor();
  // Malachi 4 ends its book, so Next has to cross into Matthew, and the audience window has to
  // follow.
  await page.getByRole('button', { name: 'Next', exact: true }).click();
  await audience.getByRole('heading', { name: 'Matthew 1' }).waitFor();
  await page.locator('#verse-25').waitFor();
  // A position above 0 means that the new chapter begins at its top and did not keep the scroll of
  // the last one.
  await eventually(async () => (await word(page, 1, 0).boundingBox())?.y).toBeGreaterThan(0);

  await pickChapter(page, 'Ecclesiastes', 1);
  await audience.getByText('vanity of vanities; all is vanity.').waitFor();
  // Counted from 0, verse 2 has "all", "is" and "vanity" at 9, 10 and 11. The KJV prints words
  // that its translators supplied in italics, hence the `i`.
  expect(await word(page, 2, 10).locator('i').textContent()).toBe('is');
  const clipboard = () => page.evaluate(() => navigator.clipboard.readText());
  await selectWords(page, word(page, 2, 9), word(page, 2, 11));
  await page.getByRole('button', { name: 'Copy' }).click();
  await eventually(clipboard).toBe('all is vanity. — Ecclesiastes 1:2 (KJV)');
  // Three clicks select the whole verse, and the keys must add the reference just as the button
  // did.
  await word(page, 12, 2).click({ clickCount: 3 });
  await page.keyboard.press('ControlOrMeta+C');
  await eventually(clipboard).toBe(
    'I the Preacher was king over Israel in Jerusalem. — Ecclesiastes 1:12 (KJV)',
  );

  // Two highlights of one word each, "hath" and "a". The space between them must be yellow as
  // well, which gives "hath a".
  for (const index of [2, 3]) {
    await selectWords(page, word(page, 3, index), word(page, 3, index));
    await page.getByTitle('Highlight yellow').click();
  }
  await eventually(() => onYellow(page, 3)).toBe('hath a');
  await eventually(() => study.stored('qm_bible_book')).toBe('Ecclesiastes');

  page = await study.restart();
  await openBible(page);
  await eventually(() => onYellow(page, 3)).toBe('hath a');
  // The highlight has to be at the service before the second device starts and asks for it.
  await syncNow(page);

  ({ page } = await launch({ service }));
  await syncNow(page);
  await openScripture(page, { book: 'Ecclesiastes', chapter: 1 });
  await eventually(() => onYellow(page, 3)).toBe('hath a');
  await word(page, 3, 2).click();
  await page.getByRole('button', { name: 'Delete highlight' }).click();
  // Only the highlight that was clicked goes, and the space with it, so the two had stayed
  // separate on the second device.
  await eventually(() => onYellow(page, 3)).toBe('a');
});

test('the lines of the Bible end within the smallest pane', async ({ page }) => {
  await openBible(page);
  // `flex: none` keeps the layout from stretching the pane beyond the 180 pixels.
  await page.addStyleTag({ content: '.qm-main { flex: none !important; width: 180px }' });
  const width = async () => (await page.locator('#verse-1').boundingBox())?.width;
  await eventually(width).toBeLessThan(180);
});

test.runIf(hasContent('/data/bibles/ROTHERHAM'))(
  'the reading position outlasts a restart and a change of version',
  async ({ app }) => {
    let { page } = app;
    await openBible(page);
    await pickChapter(page, 'John', 3);
    // The wheel acts on what lies under the mouse, so the mouse must be over the text first.
    await word(page, 2, 0).hover();
    await scrollWith(page, () => page.mouse.wheel(0, 200));
    await eventually(() => app.stored('qm_bible_place')).toMatch(/"verse":[2-9]/);
    // With the button held, as on a scroll bar, it is the user who scrolls.
    await page.mouse.move(330, 500);
    await page.mouse.down();
    await page.locator('#verse-12').evaluate((row) => row.scrollIntoView());
    await eventually(() => app.stored('qm_bible_place')).toContain('"verse":12');
    await page.mouse.up();

    page = await app.restart();
    await eventually(() => verseAtTop(page)).toBe('verse-12');
    await page.mouse.move(800, 500);
    await scrollWith(page, () => page.mouse.wheel(0, 300));
    await eventually(() => app.stored('qm_bible_place')).toMatch(/"verse":1[4-9]/);
    // Read after the scrolling has been stored, as the change of version below must come back to
    // this very verse.
    const position = JSON.parse(app.stored('qm_bible_place'));
    // A change of size is what would bring a held verse back.
    await page.setViewportSize({ width: 1300, height: 900 });
    await pickVersion(page, 'Rotherham');
    await page.locator('[data-qm-version="rotherham"]').first().waitFor();
    await eventually(() => verseAtTop(page)).toBe(`verse-${position.verse}`);
    await pickChapter(page, 'Isaiah', 53);
    await page.getByText('contains the New Testament only. Isaiah is not in it; choose').waitFor();

    const highlight = { strong: 'G2889' };
    const place = { book: 'John', chapter: 3, verse: 16 };
    // The request names the KJV while Rotherham is chosen, so it has to bring its own version
    // along with the verse and the highlight.
    await openScreen(page, 'BIBLE TEXTS', { ...place, translation: 'KJV', highlight });
    await eventually(() => verseAtTop(page)).toBe('verse-16');
    await eventually(() => page.locator('[data-qm-hl]').allTextContents()).toContain('world,');
  },
);

test.runIf(hasContent('/data/bibles/BSB'))(
  'marks follow their words over line breaks and into other versions',
  async ({ app, page }) => {
    await openBible(page);
    await pickChapter(page, 'Ecclesiastes', 1);
    // Counts the `M` commands in each path, which is the number of separate strokes: `[2]` is one
    // mark drawn in two pieces.
    const outlines = (type: string) =>
      page
        .locator(`[data-type="${type}"] [data-mark]`)
        .evaluateAll((paths) => paths.map((it) => it.getAttribute('d')?.match(/M/g)?.length));
    const mark = async (verse: number, first: number, last: number, title: string) => {
      await selectWords(page, word(page, verse, first), word(page, verse, last));
      await page.getByRole('button', { name: title, exact: true }).click();
    };

    await mark(4, 6, 13, 'Circle');
    await mark(7, 8, 20, 'Underline');
    await eventually(() => outlines('circle')).toEqual([1]);
    // The words 8 to 20 run over a line break, so the underline needs a stroke on each line, while
    // the circle stays one.
    await eventually(() => outlines('underline')).toEqual([2]);

    await mark(9, 1, 1, 'Arrow (pick start, then end)');
    // The tool sets the arrow down at the chosen word; dragging its handle gives it the end.
    // `force` skips Playwright's check that nothing covers the handle.
    await page.locator('[data-type="arrow"] circle').dragTo(word(page, 12, 2), { force: true });
    await eventually(() => app.stored('qm_annotations')).toContain(
      '"to":{"verseNum":12,"startWord":2',
    );

    await pickVersion(page, 'BSB');
    const bars = page.locator('svg title', {
      hasText: 'Marked in KJV — that wording is not in this translation',
    });
    // One bar for each of the circle, the underline and the arrow, since their words are those of
    // the KJV.
    await eventually(() => bars.count()).toBe(3);

    await pickVersion(page, 'KJV');
    const box = await word(page, 7, 9).boundingBox();
    // Clicks 1 pixel below the word's box, where the underline runs, and not on the word itself.
    // The box is measured after the return to the KJV, as the lines may break differently there.
    await page.mouse.click((box?.x ?? 0) + 5, (box?.y ?? 0) + (box?.height ?? 0) + 1);
    await page.getByRole('button', { name: 'Delete underline' }).click();
    await eventually(() => outlines('underline')).toEqual([]);

    await chooseTool(page, 'Cross-Refs');
    await page.locator('#verse-2').getByRole('button', { name: 'Ecclesiastes 12:8' }).click();
    // `getByText` ignores case when given a string, so this finds "saith the Preacher".
    await page.locator('[data-qm-overlay="verse-popup"]').getByText('saith the preacher').waitFor();
  },
);
