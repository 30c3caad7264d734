/*
 * Judges night mode and forced colours by the pixels that are drawn, not by the styles that are
 * set. A screenshot is decoded inside the page, its colours are counted, and the most frequent one
 * is taken as the ground and the rest as what stands on it. Limits are then set on brightness, on
 * the distance between two colours, or on their contrast. Where the question is whether something
 * is covered, an ordinary Playwright click is the check, since it waits until the target itself
 * would receive it. Tests that need night mode switch it on through the Bible screen and have to
 * go to their own screen afterwards.
 */
import { HIGHLIGHT_COLORS } from '@contract/colors';
import { CATALOG_FILE } from '@contract/libraryCatalog';
import { WORLD_EVENTS_FILE } from '@contract/timeline';
import type { Locator, Page, PageScreenshotOptions } from 'playwright-core';
import { contrastRatio, luminance } from '@/kit/nightFilter';
import { hasContent } from '../content/checks/hasContent';
import { menusClosed, openBible, selectWords, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';

/**
 * Red, green and blue from 0 to 255, without the alpha value.
 */
type Rgb = number[];

/**
 * Leaves the page on the Bible screen. The wait at the end keeps a menu that is still closing out
 * of the next screenshot.
 */
async function turnNightOn(page: Page): Promise<void> {
  await openBible(page);
  await page.getByTestId('bible-more').click();
  await page.getByText('Dark mode').click();
  await menusClosed(page);
}

/** The colours in a screenshot of the element, the most frequent first. */
async function shownColors(
  element: Locator | Page,
  clip?: PageScreenshotOptions['clip'],
): Promise<Rgb[]> {
  // The image crosses into the page as a plain array of numbers and becomes bytes again there,
  // where the browser can decode it.
  const png = [...(await element.screenshot({ clip }))];
  // A locator has a `page` method and a page has none, which tells the two apart.
  const page = 'page' in element ? element.page() : element;
  return page.evaluate(async (png) => {
    const image = await createImageBitmap(new Blob([new Uint8Array(png)]));
    const canvas = new OffscreenCanvas(image.width, image.height).getContext('2d');
    canvas?.drawImage(image, 0, 0);
    const data = canvas?.getImageData(0, 0, image.width, image.height).data ?? [];
    const counts = new Map<string, number>();
    // Each pixel takes four values, of which the first three form the key. Two black pixels and a
    // red one give “0,0,0” twice and “255,0,0” once, so the result is [[0, 0, 0], [255, 0, 0]].
    for (let at = 0; at < data.length; at += 4) {
      const color = data.slice(at, at + 3).join();
      counts.set(color, (counts.get(color) ?? 0) + 1);
    }
    return [...counts].sort((a, b) => b[1] - a[1]).map(([color]) => color.split(',').map(Number));
  }, png);
}

const mainColor = async (element: Locator) => (await shownColors(element))[0] as Rgb;
/**
 * The largest difference in any one channel: [70, 130, 180] and [72, 129, 184] differ by 2, 1 and
 * 4, so they are 4 apart.
 */
const distance = (a: Rgb, b: Rgb) =>
  Math.max(...a.map((value, i) => Math.abs(value - (b[i] ?? 0))));

/**
 * The padding keeps two digits for small values, 5 becoming “05”. [255, 245, 157] gives “#FFF59D”.
 */
const toHex = (color: Rgb) =>
  `#${color.map((value) => value.toString(16).padStart(2, '0')).join('')}`.toUpperCase();

function contrast(a: Rgb, b: Rgb): number {
  // `luminance` is given channels from 0 to 1, hence the division.
  const lightOf = (color: Rgb) => luminance(color.map((value) => value / 255));
  return contrastRatio(lightOf(a), lightOf(b));
}

test('the page is dark, and the header and pictures keep their colours', async ({ page }) => {
  const header = page.locator('.qm-app-header');
  // Has to be read before night mode is on, as the colour to compare with.
  const headerByDay = await mainColor(header);
  await turnNightOn(page);
  expect(Math.max(...(await mainColor(page.locator('.qm-main'))))).toBeLessThan(40);
  expect(distance(await mainColor(header), headerByDay)).toBeLessThan(8);

  // A locator is looked up at each use, so it may be made before the canvas is in the page.
  const picture = page.locator('canvas');
  await page.evaluate(() => {
    document.body.insertAdjacentHTML('beforeend', '<canvas style="position: fixed; top: 300px">');
  });
  // The pure colours and white may shift visibly, the two muted ones hardly: a channel that is off
  // by 4 already fails there, because the limit itself is excluded.
  const cases: [color: Rgb, tolerance: number][] = [
    [[255, 0, 0], 55],
    [[0, 255, 0], 55],
    [[0, 0, 255], 55],
    [[255, 255, 255], 30],
    [[224, 172, 105], 4],
    [[70, 130, 180], 4],
  ];
  for (const [color, tolerance] of cases) {
    await picture.evaluate((canvas, color) => {
      canvas.style.background = `rgb(${color.join()})`;
    }, color);
    expect(distance(await mainColor(picture), color), `${color}`).toBeLessThan(tolerance);
  }
});

test('what is scrolled out of sight takes no clicks from the toolbar above it', async ({
  page,
}) => {
  await page.locator('[data-qm-nav="START_WRITING"]').click();
  const block = page.locator('[data-block-id]').nth(1);
  await block.click();
  // Long enough that, once scrolled to the end, part of the block lies beyond the upper edge,
  // where the toolbar is.
  await page.keyboard.insertText('By grace are ye saved through faith. '.repeat(100));
  await turnNightOn(page);
  await page.locator('[data-qm-nav="START_WRITING"]').click();
  await page.setViewportSize({ width: 700, height: 600 });
  await page.getByRole('button', { name: 'Open menu' }).waitFor();
  await page.getByText('Add block').scrollIntoViewIfNeeded();
  // The click waits until the button itself would receive it, so text lying over the toolbar makes
  // it time out.
  await page.getByRole('button', { name: 'Text size' }).click();
  await page.getByRole('menuitem', { name: '24' }).click();
});

test("the host's menus are dark too", async ({ page }) => {
  await turnNightOn(page);
  const area = { x: 20, y: 40, width: 150, height: 30 };
  const shown = async () => (await shownColors(page, area))[0] as Rgb;
  const header = await shown();
  await page.mouse.click(25, 12);
  // The area shows the header until the menu has opened over it. Without this wait the header's
  // own dark colour could pass for the menu's.
  await eventually(shown).not.toEqual(header);
  expect(Math.max(...(await shown()))).toBeLessThan(60);
});

test('the lists of drop-downs are dark too', async ({ page }) => {
  await turnNightOn(page);
  const at = 'position: fixed; inset: 300px auto auto 300px; z-index: 9999';
  await page.evaluate((at) => {
    const options = '<option>Genesis<option>Exodus';
    document.body.insertAdjacentHTML('beforeend', `<select id="book" style="${at}">${options}`);
  }, at);
  await page.locator('#book').click();
  await page.locator('#book:open').waitFor();
  // The clip starts 45 pixels below the top of the field, so it shows the opened list and not the
  // field.
  const [ground = []] = await shownColors(page, { x: 310, y: 345, width: 40, height: 50 });
  expect(Math.max(...ground)).toBeLessThan(60);
});

test('the five highlights stay distinct, and their words readable', async ({ page }) => {
  await turnNightOn(page);
  const backgrounds: Rgb[] = [];
  // Each colour goes on a verse of its own, from verse 1 on, so that all of them can be seen side
  // by side and none replaces another.
  for (const [index, name] of Object.keys(HIGHLIGHT_COLORS).entries()) {
    const highlighted = word(page, index + 1, 1);
    await selectWords(page, highlighted, highlighted);
    await page.getByTitle(`Highlight ${name}`).click();
    const [background = [], ...others] = await shownColors(highlighted);
    // Keeps colours whose brightest channel is below the darkest one of the background. On [120,
    // 100, 40], [30, 30, 30] counts as text and [60, 50, 20] doesn't, which leaves out the half
    // shades at the edges of letters. If none is left, the maximum is -Infinity and the check
    // fails.
    const text = others.filter((color) => Math.max(...color) < Math.min(...background));
    expect(Math.max(...text.map((color) => contrast(color, background))), name).toBeGreaterThan(
      4.5,
    );
    // The gap between the strongest and the weakest channel shows that a hue is left, not a grey.
    expect(Math.max(...background) - Math.min(...background), name).toBeGreaterThan(60);
    for (const earlier of backgrounds)
      expect(distance(earlier, background), name).toBeGreaterThan(40);
    backgrounds.push(background);
  }
});

test.runIf(hasContent(CATALOG_FILE))(
  'the page numbers beside a book are readable, by either night mode',
  async ({ page }) => {
    await turnNightOn(page);
    await openScreen(page, 'LIBRARY', { openBookId: 27, sectionIdx: 6 });
    const number = page.locator('span[data-page] > span:first-child').last();
    await number.scrollIntoViewIfNeeded();
    // Measured anew on each try, as the screen may still be changing. The best contrast among the
    // colours counts, since the edges of the figure are paler than its middle.
    const isReadable = async () => {
      const [ground = [], ...ink] = await shownColors(number);
      // So thin a figure is nowhere drawn in its full colour.
      return Math.max(...ink.map((color) => contrast(color, ground))) > 3;
    };
    await eventually(isReadable).toBe(true);
    await page.getByRole('button', { name: 'Night mode' }).click();
    await eventually(isReadable).toBe(true);
  },
);

test.runIf(hasContent(WORLD_EVENTS_FILE))(
  'the gold years that the world shares with Scripture are readable',
  async ({ page }) => {
    await turnNightOn(page);
    await page.locator('[data-qm-nav="TIMELINE"]').click();
    await page.getByTestId('tl-world').click();
    await page.getByRole('button', { name: 'Compare with Scripture' }).click();
    const year = page.locator('[data-shared="true"] > b').first();
    await year.scrollIntoViewIfNeeded();
    const { x = 0, y = 0, width = 0, height = 0 } = (await year.boundingBox()) ?? {};
    // Trims 6 pixels at the sides and 3 above and below, so that nothing around the badge is
    // counted. A box of 60 by 20 at (100, 200) becomes 48 by 14 at (106, 203).
    const inside = { x: x + 6, y: y + 3, width: width - 12, height: height - 6 };
    const [gold = [], ...others] = await shownColors(page, inside);
    expect(Math.max(...others.map((color) => contrast(color, gold)))).toBeGreaterThan(4.5);
  },
);

test('after a start at night, no window shows anything light before its code runs', async ({
  launch,
}) => {
  const app = await launch();
  await turnNightOn(app.page);
  await app.restart();
  for (const page of [app.page, await app.openWindow()]) {
    const session = await page.context().newCDPSession(page);
    await session.send('Network.enable');
    // With the scripts blocked, the reloaded page stays as it is before any of them runs. The
    // empty root below confirms that it worked.
    await session.send('Network.setBlockedURLs', { urls: ['*/assets/*.js'] });
    await page.reload();
    expect(await page.locator('#root > *').count()).toBe(0);
    // Looks at every channel of every colour, not just the main one: a single light pixel is
    // enough to fail.
    expect(Math.max(...(await shownColors(page)).flat())).toBeLessThan(60);
  }
});

test('the header covers nothing of what lies over the whole window', async ({ page }) => {
  await turnNightOn(page);
  await openScreen(page, 'SERMON CREATOR');
  await page.getByRole('button', { name: /^Skip/ }).click();
  await page.setViewportSize({ width: 700, height: 450 });
  await page.getByRole('button', { name: 'Preview Doc' }).click();
  // A trial does all the checks of a click, including whether something covers the button, but
  // doesn't press it, so no PDF is made.
  await page.getByRole('button', { name: 'Save as PDF' }).click({ trial: true });
});

test('the list of the header’s search lies over the screen', async ({ page }) => {
  await turnNightOn(page);
  await page.getByTestId('top-search').fill('maps');
  // Succeeds only if the list lies on top, as a covered option would not receive the click.
  await page.getByRole('option', { name: 'Open Bible Maps' }).click();
  await page.getByRole('tab', { name: 'Bible Maps' }).waitFor();
});

test('in forced colours one sees what is chosen, what is an example, and the name in the header', async ({
  page,
}) => {
  await page.emulateMedia({ forcedColors: 'active' });
  await openBible(page);
  await page.getByRole('tab', { name: 'Bible' }).waitFor();
  const [chosen, other] = ['BIBLE TEXTS', 'LIBRARY'].map((key) =>
    page.locator(`[data-qm-nav="${key}"]`),
  ) as [Locator, Locator];
  expect(await mainColor(chosen)).not.toEqual(await mainColor(other));
  expect(await mainColor(page.getByRole('tab', { name: 'Bible' }))).toEqual(
    await mainColor(chosen),
  );
  expect(await mainColor(page.getByAltText('Quillmeridian'))).not.toEqual([255, 255, 255]);
  const example = await page
    .getByTestId('bible-search')
    .evaluate((field) => getComputedStyle(field, '::placeholder').fontStyle);
  expect(example).toBe('italic');
});

test('in forced colours the marks of a text show, those to choose from, and the bolts', async ({
  page,
}) => {
  await page.emulateMedia({ forcedColors: 'active', colorScheme: 'dark' });
  await openBible(page);
  const [first, last] = [word(page, 2, 0), word(page, 2, 3)];
  await selectWords(page, first, last);
  const { yellow, blue } = HIGHLIGHT_COLORS;
  const swatch = (name: string) => page.getByTitle(`Highlight ${name}`);
  // The menu fades in.
  await eventually(async () => toHex(await mainColor(swatch('blue')))).toBe(blue);
  await swatch('yellow').click();
  expect(toHex(await mainColor(first))).toBe(yellow);
  const bolt = page.locator('#verse-2 button').first();
  // One colour with all its channels above 200 is enough: the bolt is a small light shape on a
  // dark ground.
  expect((await shownColors(bolt)).some((color) => Math.min(...color) > 200)).toBe(true);

  await openScreen(page, 'START_WRITING');
  const paragraph = page.getByRole('textbox', { name: 'Paragraph' });
  await paragraph.fill('Grace and peace');
  await paragraph.press('ControlOrMeta+a');
  await page.getByRole('button', { name: 'Highlight', exact: true }).click();
  await page.getByRole('button', { name: 'light yellow' }).click();
  // Ends the selection, whose own colour would otherwise lie over the highlight in the screenshot.
  await paragraph.press('End');
  expect(toHex(await mainColor(paragraph.locator('span')))).toBe('#FFF59D');
});

test('in forced colours night mode turns nothing round, and the frame has the colours of the page', async ({
  page,
}) => {
  await turnNightOn(page);
  await page.emulateMedia({ forcedColors: 'active', colorScheme: 'dark' });
  const ground = async () => (await shownColors(page))[0];
  await eventually(ground).toEqual([0, 0, 0]);
  const besideMenus = { x: 600, y: 5, width: 200, height: 15 };
  // The list holds a single colour, so every pixel of this strip beside the menus has to be black.
  expect(await shownColors(page, besideMenus)).toEqual([[0, 0, 0]]);
});
