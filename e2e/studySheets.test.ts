/*
 * Follows study sheets from a verse in the Bible to a sheet with links, and from the example's
 * list to its map. Cards are addressed by their current number, so after a move the same number
 * means another card. Much is done by keyboard without setting the focus again, so a step that
 * loses the focus makes the next one fail.
 */
import { hasContent } from '@content/checks/hasContent';
import { EXAMPLE_PASSAGE_FILE } from '@contract/exampleStudy';
import { PEOPLE_INDEX_FILE } from '@contract/people';
import type { Page } from 'playwright-core';
import { openBible, pickChapter, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';

const openSheets = (page: Page) => page.locator('[data-qm-nav="STUDY SHEETS"]').click();
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const card = (page: Page, number: number) => page.getByTestId(`sheet-item-${number}`);
const onCard = (page: Page, number: number, name: string) =>
  card(page, number).getByRole('button', { name, exact: true });

test('a verse goes on a new sheet, and is linked to the user’s own words by keyboard', async ({
  app,
  page,
}) => {
  await openBible(page);
  await pickChapter(page, 'John', 3);
  await word(page, 16, 0).click();
  await page.getByTestId('verse-add-sheet').click();
  await page.getByPlaceholder('Sheet title').fill('Love');
  await page.keyboard.press('Enter');
  await page.getByText('Added to “Love”').waitFor();
  // Sooner than a click, which waits until the notice stands still.
  await button(page, 'Open').press('Enter');

  await onCard(page, 1, '+ commentary').click();
  await page.keyboard.type('God gives.');
  await button(page, 'Save').click();
  // The commentary becomes item 1 and the verse item 2, so the link made below leads from the
  // user's words to the verse.
  await onCard(page, 2, 'Move up').focus();
  await page.keyboard.press('Enter');
  await eventually(() => card(page, 1).textContent()).toContain('God gives.');
  // At the top there is no further up, and the focus waits at the way down.
  await page.keyboard.press('Tab');
  // Opens the choice of a link's target. It is reached by a single Tab, which works only if the
  // focus stayed on the moved card.
  await page.keyboard.press('Enter');
  await page.getByRole('combobox', { name: 'Which item' }).focus();
  await page.keyboard.press('Enter');
  await page.keyboard.press('Enter');
  await button(page, 'Link').last().press('Enter');
  // A link is shown at both ends, going out from card 1 and coming in at card 2.
  await eventually(() => card(page, 1).textContent()).toContain('→ supports 2');
  await eventually(() => card(page, 2).textContent()).toContain('← 1 supports');

  const next = await app.restart();
  await openSheets(next);
  await next.getByText('2 items · 1 link').waitFor();
});

test.runIf(hasContent(EXAMPLE_PASSAGE_FILE, PEOPLE_INDEX_FILE))(
  'the example is a map whose cards stay where they are dropped',
  async ({ page }) => {
    await openSheets(page);
    await button(page, 'Open an example').click();
    await page.getByText('6 items · 3 links').waitFor();
    await page.getByTitle('Click to rename').click();
    await page.keyboard.type('Never mind');
    await page.keyboard.press('Escape');
    // The title has the focus again.
    await page.keyboard.press('Enter');
    await page.getByRole('textbox', { name: 'Sheet title' }).fill('Baptism');
    await page.keyboard.press('Enter');
    await button(page, 'Baptism').waitFor();

    await card(page, 1).focus();
    // Five steps take the first of six cards to the last place. The keys go to whatever has the
    // focus, so it has to travel with the card.
    for (let number = 1; number < 6; number += 1) await page.keyboard.press('Alt+ArrowDown');
    // The page must also have scrolled along: the card's top edge has to be above the lower edge
    // of the window.
    const isInView = () =>
      card(page, 6).evaluate((it) => it.getBoundingClientRect().top < innerHeight);
    await eventually(() => card(page, 6).textContent()).toContain('Acts 2:38');
    expect(await isInView()).toBe(true);
    // Puts the card back in first place, so the map starts from the example's own order.
    for (let number = 1; number < 6; number += 1) await page.keyboard.press('Alt+ArrowUp');

    await button(page, 'Map').click();
    // The third line is the last of the three links, so the map is drawn before places are read.
    await page
      .getByTestId(/^sheet-edge-/)
      .nth(2)
      .waitFor();
    const verse = page.getByTitle(/^Drag to move/).first();
    const placeOf = () => verse.evaluate(({ style }) => [style.left, style.top]);
    expect(await placeOf()).toEqual(['2%', '16px']);

    const { x = 0, y = 0 } = (await verse.boundingBox()) ?? {};
    // Takes hold 20 pixels inside the card, so the pointer moves 1980 pixels to the right and 100
    // down. The way right is far more than there is room for, and the card must stop at the edge.
    await page.mouse.move(x + 20, y + 20);
    await page.mouse.down();
    await page.mouse.move(x + 2000, y + 120, { steps: 3 });
    await page.mouse.up();
    await verse.press('ArrowUp');
    // Leaves the map and comes back, so the place must have been kept by the sheet. From 16 pixels
    // the drag adds 100 and the arrow key takes 10 away, which makes 106, and 72% is as far right
    // as the card goes.
    await button(page, 'List').click();
    await button(page, 'Map').click();
    await eventually(placeOf).toEqual(['72%', '106px']);
  },
);
