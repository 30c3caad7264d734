/*
 * Drives the Bible screen in a browser page to check what a reader can put on a verse: margin
 * notes, colours and underlines, and what a held mouse button does. The tests each open John 3
 * afresh and point at words through `word` and `selectWords`, whose indexes count from 0 within a
 * verse. What was done is read back from the page's elements, mostly through `eventually`, since
 * marks show up some time after the click that makes them. Within a test each step builds on the
 * marks left by the one before.
 */
import { openBible, pickChapter, selectWords, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';

test('what is typed after the choice of a margin note stands in it, and a press unfolds a long one', async ({
  page,
}) => {
  await openBible(page);
  await pickChapter(page, 'John', 3);
  // Eight times 40 characters less the trimmed last space gives 319, enough for the note to be
  // folded at first.
  const long = 'Born again, of water and of the Spirit; '.repeat(8).trim();
  for (const [verse, text] of [
    [3, 'Seeing the kingdom'],
    [5, long],
  ] as const) {
    await word(page, verse, 2).click();
    await page.getByTestId('verse-add-margin-note').click();
    await page.getByLabel('Note', { exact: true }).waitFor();
    // The keys go to whatever has the focus, so this fails unless the menu's choice has put the
    // focus into the new note.
    await page.keyboard.type(text);
    expect(await page.getByLabel('Note', { exact: true }).textContent()).toBe(text);
    await page.getByRole('button', { name: 'Save', exact: true }).click();
    const marginOf = page.getByLabel(`Notes on verse ${verse}`, { exact: true });
    // Saving has to hand the focus back to the margin of the same verse, or a keyboard user would
    // lose the place.
    await eventually(() => marginOf.locator(':focus').count()).toBe(1);
  }

  const note = page.getByTitle('Edit this note').filter({ hasText: 'Born again' });
  const height = () => note.evaluate((it) => it.parentElement?.clientHeight ?? 0);
  const folded = await height();
  await note.click();
  await eventually(height).toBeGreaterThan(folded);
  // It runs on beside the verses that follow.
  const heightOf = (part: string) =>
    page.locator(`#verse-5 ${part}`).evaluate((it) => it.getBoundingClientRect().height);
  // The margin is over 20 pixels taller than the words of verse 5, yet verse 6 starts where those
  // words end: the tops lie one box height apart, to within half a pixel.
  expect(await heightOf('aside')).toBeGreaterThan((await heightOf('[data-verse-box]')) + 20);
  const top = (verse: number) =>
    page
      .locator(`#verse-${verse} [data-verse-box]`)
      .evaluate((it) => it.getBoundingClientRect().top);
  expect((await top(6)) - (await top(5))).toBeCloseTo(await heightOf('[data-verse-box]'), 0);
  // The long note now reaches down beside verse 6, whose own margin must still take a hover and a
  // click.
  await word(page, 6, 0).hover();
  await page.getByLabel('Notes on verse 6', { exact: true }).getByText('+ note').click();
  await page.getByText('Cancel', { exact: true }).click();

  // The first click unfolded the note; one on the unfolded note opens its editor.
  await note.click();
  await page.getByLabel('Note', { exact: true }).waitFor();
});

test('the newest colour is the one seen, within a verse and across two, and a coloured verse has its menu', async ({
  page,
}) => {
  await openBible(page);
  await pickChapter(page, 'John', 3);
  // Gives the coloured words in page order, such as "green saith". A word with a class but none of
  // the three colours would read "undefined …" and fail the comparison.
  const colored = (verse: number) =>
    page
      .locator(`#verse-${verse} [data-wi][class]`)
      .evaluateAll((words) =>
        words.map((it) => `${/yellow|green|pink/.exec(it.className)?.[0]} ${it.textContent}`),
      );

  await selectWords(page, word(page, 3, 20), word(page, 4, 2));
  await page.getByTitle('Highlight yellow').click();
  // Green goes on one word in the middle of the yellow, which has to survive on both sides of it.
  await selectWords(page, word(page, 4, 1), word(page, 4, 1));
  await page.getByTitle('Highlight green').click();
  await eventually(() => colored(4)).toEqual(['yellow Nicodemus', 'green saith', 'yellow unto']);
  expect((await colored(3)).at(-1)).toBe('yellow God.');
  expect((await colored(3)).length).toBeLessThan(10);

  // Deleting the green leaves "saith" bare: the yellow that once lay there does not come back.
  await word(page, 4, 1).click();
  await page.getByRole('button', { name: 'Delete highlight' }).click();
  await eventually(() => colored(4)).toEqual(['yellow Nicodemus', 'yellow unto']);

  await word(page, 7, 2).click({ clickCount: 3 });
  await page.getByTitle('Highlight pink').click();
  await word(page, 7, 2).click();
  await page.getByRole('menuitem', { name: 'Delete highlight' }).click();
  await eventually(() => colored(7)).toEqual([]);

  const marks = page.locator('[data-mark]');
  // The blue underline on the same two words takes the place of the red one, so the count stays at
  // 1.
  for (const ink of ['red', 'blue']) {
    await selectWords(page, word(page, 7, 1), word(page, 7, 2));
    await page.getByTitle(`Ink: ${ink}`).click();
    await page.getByTitle('Underline', { exact: true }).click();
    await eventually(() => marks.count()).toBe(1);
  }
  await selectWords(page, word(page, 7, 1), word(page, 7, 2));
  await page.getByTitle('Highlight pink').click();
  await eventually(() => colored(7)).toHaveLength(2);
  // The undo steps go backwards: the pink goes and one underline is left, the blue one turns back
  // into the red, and then the red one goes too.
  for (const left of [1, 1, 0]) {
    await page.keyboard.press('Control+Z');
    await eventually(() => colored(7)).toEqual([]);
    await eventually(() => marks.count()).toBe(left);
  }
  await selectWords(page, word(page, 7, 1), word(page, 7, 2));
  await page.getByTitle('Underline', { exact: true }).click();
  await marks.first().waitFor({ state: 'attached' });
  await page.getByLabel('Study verse 7', { exact: true }).press('Shift+F10');
  await page.getByRole('menuitem', { name: 'Delete underline' }).press('Enter');
  await page.locator('[data-mark]').first().waitFor({ state: 'detached' });
});

test('a mouse that rests on a word selects when it moves on, and opens the word when it does not', async ({
  page,
}) => {
  await openBible(page);
  await pickChapter(page, 'John', 3);
  const [from, to] = [await word(page, 3, 2).boundingBox(), await word(page, 3, 5).boundingBox()];
  if (!from || !to) throw new Error('the verse is not on view');
  // From just inside the left edge of word 2 to the right edge of word 5, so that both end words
  // are wholly covered.
  await page.mouse.move(from.x + 1, from.y + 8);
  await page.mouse.down();
  // Longer than a long press takes.
  await page.waitForTimeout(700);
  await page.mouse.move(to.x + to.width, to.y + 8, { steps: 4 });
  await page.mouse.up();
  await page.getByTitle('Highlight yellow').waitFor();
  // A second tab would mean that the rest before the move had opened the word.
  expect(await page.getByRole('tab').count()).toBe(1);

  await word(page, 7, 0).click({ delay: 700 });
  await page.getByRole('tab', { name: 'Word Study' }).waitFor();
});
