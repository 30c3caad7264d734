/*
 * Drives the sermon editor as a user would, from starting on a verse to reading from the
 * teleprompter. Much of what is checked is that text survives: a restart, a change of workflow, a
 * second window, a new sermon. The teleprompter tests measure its scroll position and its clock
 * inside the page, and wait for movement to end before they measure. The last tests set small
 * window sizes and compare the places of elements, to see that nothing is covered or out of view.
 */
import type { Page } from 'playwright-core';
import { openBible, pickChapter, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { emit, openScreen } from './navigation';

const openSermonCreator = (page: Page) => page.locator('[data-qm-nav="SERMON CREATOR"]').click();

/** Runs in the page: how long the teleprompter takes until ten seconds fewer remain. */
async function secondsForTen(): Promise<number> {
  // The last time element is read as minutes and seconds: “9:45” gives 9 * 60 + 45 = 585. Without
  // one the result is 0.
  const remaining = () => {
    const [minutes = 0, seconds = 0] =
      [...document.querySelectorAll('time')].at(-1)?.textContent.split(':').map(Number) ?? [];
    return minutes * 60 + seconds;
  };
  const passed = async (seconds: number) => {
    // Looks once a frame, so the moment returned is at most about a frame after the clock changed.
    while (remaining() > seconds) await new Promise(requestAnimationFrame);
    return performance.now();
  };
  // The first three seconds are left out, and the timing begins on a change of the clock, not
  // somewhere within a second. From 585 it starts when 582 is shown and stops at 572.
  const first = remaining() - 3;
  const start = await passed(first);
  return ((await passed(first - 10)) - start) / 1000;
}

/** Runs in the page: a jump to a section, and a page on, glide there. */
async function teleprompterStands(): Promise<void> {
  const text = document.querySelector('div:has(> [data-section-index])');
  let last: number | undefined;
  // The text stands once its position has been the same for ten frames in a row, and one moving
  // frame sets the count back to 0. The first look never counts when the text is there, since
  // nothing has been remembered yet.
  for (let still = 0; still < 10; await new Promise(requestAnimationFrame)) {
    still = text?.scrollTop === last ? still + 1 : 0;
    last = text?.scrollTop;
  }
}

async function narrow(page: Page): Promise<void> {
  await page.setViewportSize({ width: 390, height: 800 });
  // The menu button is waited for so that the next step meets the narrow layout and not the one
  // before it.
  await page.getByRole('button', { name: 'Open menu' }).waitFor();
}

test('a sermon is started on a verse by keyboard, and its page stays beside every screen', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1400, height: 900 });
  await openBible(page);
  await pickChapter(page, 'John', 1);
  await word(page, 8, 0).click();
  await page.getByTestId('verse-start-sermon').focus();
  await page.keyboard.press('ArrowRight');
  await page.getByRole('menuitem', { name: 'Exegetical' }).waitFor();
  // The letter moves to the entry that begins with it, and Enter chooses that one: the sermon that
  // opens is the topical one.
  await page.keyboard.press('t');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Change Workflow' }).waitFor();
  // A single match means that the list of workflows, which would name it again, is no longer
  // shown.
  expect(await page.getByText('Topical', { exact: false }).allTextContents()).toEqual([
    'Topical Sermon',
  ]);
  expect(await page.getByLabel('Point 1', { exact: true }).inputValue()).toBe(
    'Introduction: The Question/Topic',
  );
  const passage = page.getByTestId('sc-passage-view');
  expect(await passage.locator('i').first().textContent()).toBe('was');
  await passage.press('Enter');
  await page.getByText('Words in {braces} were supplied by the translators').waitFor();
  await page.keyboard.type('Text: ');
  await page.keyboard.press('Shift+Tab');
  await passage.focus();
  // The passage view takes the typing itself. The field then reads “John 2:1” alone, so the new
  // reference replaces what stood there.
  await page.keyboard.type('John 2:1');
  expect(await page.getByLabel('Text Passage').inputValue()).toBe('John 2:1');

  await page.getByRole('button', { name: 'Preview Doc' }).click();
  const sheet = page.getByTestId('sermon-doc');
  await sheet.getByText('Topical Sermon').waitFor();
  await openBible(page);
  expect(await sheet.isVisible()).toBe(true);
  // The right edge of the main area tells where the document is: 700 when it is docked beside it
  // in a window of 1400, and 1400 when it floats. A missing box gives null, which matches neither.
  const right = async () => {
    const box = await page.locator('.qm-main').boundingBox();
    return box && Math.round(box.x + box.width);
  };
  await eventually(right).toBe(700);
  await page.getByTestId('top-search').click();
  // A trial click makes all the checks of a real one without pressing, so it fails if the document
  // covers the button.
  await page.getByRole('button', { name: 'Account', exact: true }).click({ trial: true });
  await page.keyboard.press('Escape');

  // From the right edge to the middle, where it floats, and on to the left edge.
  await page.mouse.move(900, 24);
  // The drag is made of single mouse steps, because the panel must be let go in the middle of the
  // window to float.
  await page.mouse.down();
  await page.mouse.move(650, 100, { steps: 4 });
  await page.mouse.up();
  await page.getByText('◇ Floating').waitFor();
  await eventually(right).toBe(1400);
  await page.getByRole('button', { name: 'Dock Left' }).click();
  // Docked on the left the right edge would be 1400 as well, so here the width is what shows that
  // room was made.
  await eventually(async () => (await page.locator('.qm-main').boundingBox())?.width).toBeLessThan(
    701,
  );
  await page.getByRole('button', { name: 'Close Document Panel' }).click();
  expect(await sheet.count()).toBe(0);
});

async function startOnVerse(page: Page, verse: number): Promise<void> {
  await openBible(page);
  await pickChapter(page, 'John', 1);
  await word(page, verse, 0).click();
  await page.getByTestId('verse-start-sermon').click();
  await page.getByRole('menuitem', { name: 'Topical' }).click();
}

test('a sermon in progress is back after a restart, and stays when the next one begins', async ({
  app,
}) => {
  await startOnVerse(app.page, 8);
  await app.page.getByLabel('Point 2', { exact: true }).fill('He came to his own');
  await app.page.getByLabel('Conclusion & Application').fill('Come and see.');

  // The restart gives a new page, and locators made on the old one are of no use, so the point is
  // looked up afresh.
  const page = await app.restart();
  const point = page.getByLabel('Point 2', { exact: true });
  expect(await point.inputValue()).toBe('He came to his own');
  await page.getByRole('button', { name: 'Change Workflow' }).click();
  await page.getByTestId('sc-approaches').getByText('Expository', { exact: true }).click();
  // Another workflow brings its own points, but must not write over one the user has filled in.
  expect(await point.inputValue()).toBe('He came to his own');
  await page.getByRole('button', { name: 'Delete point 2' }).click();
  // The deletion has to be seen before Control+Z, or the check after it could pass on the text
  // that had not yet gone.
  await eventually(() => point.inputValue()).not.toBe('He came to his own');
  await page.keyboard.press('Control+Z');
  await eventually(() => point.inputValue()).toBe('He came to his own');

  // The wait is set up before the click that causes the request, and awaited only afterwards.
  // Begun later, it could miss a request that had already been sent.
  const isAsked = page.waitForRequest('**/host/show-message');
  await startOnVerse(page, 14);
  await isAsked;
  const title = page.getByLabel('Sermon Title');
  // The dialog is closed to the page, and so to the test.
  await eventually(async () => {
    // Enter is pressed again on every try, because the page gives no sign of when the dialog can
    // take it. The new title shows that it was answered.
    await page.keyboard.press('Enter');
    return title.inputValue();
  }).toBe('John 1:14');
  await eventually(() => page.getByTestId('sc-home').isVisible()).toBe(true);
  expect((await page.getByTestId('sc-home').boundingBox())?.y).toBeGreaterThan(100);
  await page.getByTestId('sc-new-sermon').click();
  await page.getByText('“John 1:14” is kept in My Study').waitFor();
  // Undo has to bring back the sermon that the new one had just put aside.
  await page.getByRole('button', { name: 'Undo' }).press('Enter');
  await eventually(() => title.inputValue()).toBe('John 1:14');
});

test('My Study shows the sermon in progress once, as it now reads, whichever window it is written in', async ({
  app,
  page,
}) => {
  const other = await app.openWindow();
  for (const each of [page, other]) {
    await openSermonCreator(each);
    await each.getByRole('button', { name: /^Skip/ }).click();
  }
  const texts = [
    'His mercies never end.',
    'They are new every morning.',
    'Great is his faithfulness.',
  ];
  for (const [at, words] of texts.entries()) {
    // The second text is written in the other window, the first and third in this one. My Study is
    // read in this window each time, so the second has to cross over.
    await (at === 1 ? other : page).getByLabel('Conclusion & Application').fill(words);
    await openScreen(page, 'MY_STUDY');
    await page.getByRole('button', { name: words }).waitFor();
    // One delete button means one entry: neither window, and no later text, may add a copy of the
    // same sermon.
    expect(await page.getByRole('button', { name: 'Delete Untitled Sermon' }).count()).toBe(1);
    await openSermonCreator(page);
  }
});

test('on a narrow window a sermon saves itself, and comes back after a restart', async ({
  app,
  page,
}) => {
  await openSermonCreator(page);
  await narrow(page);
  await page.getByTestId('sc-phone-toolbar').getByText('Sermon Creator').waitFor();
  await page.getByTestId('sc-new-sermon').click();
  await page.getByLabel('Sermon Title').fill('Mercy');
  await page.getByLabel('Details of point 5').fill('It is new every morning.');
  // The first save has to be over before the title changes again. Otherwise it could carry the new
  // title too, and the quick way out would prove nothing.
  await eventually(() => page.getByTestId('sc-saved').textContent()).toMatch(/^Saved · \d/);
  await page.getByLabel('Sermon Title').fill('Mercy and grace');
  // Less than a second later: the change is saved all the same.
  await page.getByTestId('sc-back').click();
  await page.getByTestId('sc-new-sermon').click();
  // The new sermon starts empty, so the old title can come back after the restart only from what
  // was saved.
  expect(await page.getByLabel('Sermon Title').inputValue()).toBe('');

  const again = await app.restart();
  await narrow(again);
  await again.getByTestId('sc-recent-item').click();
  expect(await again.getByLabel('Sermon Title').inputValue()).toBe('Mercy and grace');
  expect(await again.getByLabel('Details of point 5').inputValue()).toBe(
    'It is new every morning.',
  );
});

test('the teleprompter moves on, and obeys its keys', async ({ page }) => {
  await openSermonCreator(page);
  await page.getByRole('button', { name: /^Skip/ }).click();
  // 400 times 16 characters make 6400, enough for the text to run on through all the steps below.
  await page.getByPlaceholder('Hook, context').fill('Hear, O Israel. '.repeat(400));
  await page.getByLabel('Conclusion & Application').fill('Go in peace.');
  await page.getByTestId('sc-teleprompter').click();
  await page.getByRole('button', { name: 'Start Teleprompter' }).click();
  const text = page.locator('div:has(> [data-section-index])');
  const top = () => text.evaluate((element) => element.scrollTop);
  await page.keyboard.press('F5');
  await eventually(top).toBeGreaterThan(20);
  // Without this right the screen goes dark in the middle of a sermon.
  const name = 'screen-wake-lock' as const;
  const right = page.evaluate(
    async (name) => (await navigator.permissions.query({ name })).state,
    name,
  );
  expect(await right).toBe('granted');
  // Space halts the text. Only then is its place a fixed one from which the arrow keys can be
  // measured.
  await page.keyboard.press('Space');
  const before = await top();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('ArrowDown');
  // Two presses move it 200 pixels, 100 each. With a precision of 0 the place may be off by less
  // than half a pixel.
  await eventually(top).toBeCloseTo(before + 200, 0);
  await page.keyboard.press('Space');
  await page.keyboard.press('ArrowDown');
  // The third press accounts for 300 pixels only. More than 310 is reached if the text also runs
  // on after Space.
  await eventually(top).toBeGreaterThan(before + 310);
  await page.keyboard.press('Space');
  await page.keyboard.press('PageDown');
  // The text is still on its way there.
  await page.keyboard.press('Escape');
  await eventually(() => text.count()).toBe(0);
  await page.getByRole('button', { name: 'Start Teleprompter' }).click();
  // The place that is kept must be the one PageDown was heading for, not the one the text had
  // reached at Escape.
  await eventually(top).toBeGreaterThan(before + 600);
  // Nobody has pressed play: what stands at the line is lit all the same.
  await text.evaluate((element) => element.scrollTo(0, element.scrollHeight));
  await eventually(() => page.locator('[data-current]').textContent()).toContain('Go in peace.');

  await page.keyboard.press('Escape');
  await page.getByTestId('sc-new-sermon').click();
  await page.getByRole('button', { name: /^Skip/ }).click();
  await page.getByPlaceholder('Hook, context').waitFor();
  // A timer left over from the teleprompter would still show its close button in the new sermon.
  expect(await page.getByRole('button', { name: 'Close Timer' }).count()).toBe(0);
});

test('the teleprompter keeps the speaking pace, through short lines and long ones', async ({
  page,
}) => {
  await openSermonCreator(page);
  await page.getByRole('button', { name: /^Skip/ }).click();
  // The introduction is one long paragraph that fills its lines, the conclusion fifty short ones
  // with blank lines between. Both have to pass at the same pace.
  await page.getByPlaceholder('Hook, context').fill('Hear, O Israel. '.repeat(100));
  await page.getByLabel('Conclusion & Application').fill('Go in peace.\n\n'.repeat(50));
  await page.getByTestId('sc-teleprompter').click();
  await page.getByLabel('Speaking Pace').fill('100');
  await page.getByRole('button', { name: 'Start Teleprompter' }).click();
  for (const section of ['Introduction', 'Conclusion']) {
    await page.getByRole('button', { name: section }).click();
    await page.keyboard.press('PageDown');
    // The glide has to end before Space starts the text, or its movement would be mixed into the
    // time that is measured.
    await page.evaluate(teleprompterStands);
    await page.keyboard.press('Space');
    // A precision of -1 allows a difference of less than 5, so anything between 5 and 15 seconds
    // passes for ten.
    expect(await page.evaluate(secondsForTen)).toBeCloseTo(10, -1);
    // Halts the text again, so that the next section begins from rest and its Space starts the
    // text instead of stopping it.
    await page.keyboard.press('Space');
  }
});

test('the words at the reading line stay there in another size and width, and after Escape', async ({
  page,
}) => {
  await openSermonCreator(page);
  await page.getByRole('button', { name: /^Skip/ }).click();
  // The sentences are numbered from 1 to 300, so the number at the reading line tells the place
  // whatever the size of the letters.
  const sentences = Array.from({ length: 300 }, (_, at) => `This is sentence ${at + 1} of 300. `);
  await page.getByPlaceholder('Hook, context').fill(sentences.join(''));
  await page.getByTestId('sc-teleprompter').click();
  const start = page.getByRole('button', { name: 'Start Teleprompter' });
  await start.click();
  const text = page.locator('div:has(> [data-section-index])');
  const atLine = () =>
    text.evaluate((element) => {
      const { left, top, width, height } = element.getBoundingClientRect();
      // Asks the browser which character lies in the middle of the width, 15 pixels below a third
      // of the height.
      const caret = document.caretPositionFromPoint(left + width / 2, top + height / 3 + 15);
      const before = (caret?.offsetNode.textContent ?? '').slice(0, caret?.offset);
      // Takes the last sentence number before that character: “This is sentence 41 of 300. This
      // is” gives 41. If there is none the result is NaN, which passes neither comparison below,
      // so the test goes on waiting.
      return Number(before.match(/\d+(?= of 300)/g)?.at(-1));
    });
  await text.evaluate((element) => element.scrollTo(0, element.scrollHeight * 0.6));
  await eventually(atLine).toBeGreaterThan(100);
  const sentence = await atLine();
  // A line holds two of them.
  const expectPlace = () =>
    eventually(async () => Math.abs((await atLine()) - sentence)).toBeLessThan(4);

  const size = page.getByRole('dialog').getByLabel('Font Size');
  for (const pixels of ['72', '24', '50']) {
    await size.fill(pixels);
    await expectPlace();
  }
  await page.setViewportSize({ width: 700, height: 900 });
  await expectPlace();
  await page.keyboard.press('Escape');
  // This time the size is changed while the teleprompter is closed, so the place must be found
  // again in a text laid out anew.
  await page.getByLabel('Font Size').fill('30');
  await start.click();
  await expectPlace();
});

test('on a phone a notice stands above the bars at the foot of the sermon', async ({ page }) => {
  await narrow(page);
  await openScreen(page, 'SERMON CREATOR');
  await page.getByRole('button', { name: 'New sermon' }).click();
  const save = page.getByTestId('sc-bar-save');
  await save.waitFor();
  await emit(page, 'qm-link-toast', { message: 'Saved as a-sermon.txt', ms: 60_000 });
  const notice = await page.getByTestId('link-toast').boundingBox();
  const bar = await save.boundingBox();
  // The lower edge of the notice, its top plus its height, has to lie above the upper edge of the
  // bar.
  expect((notice?.y ?? 0) + (notice?.height ?? 0)).toBeLessThan(bar?.y ?? 0);
});

test('in a low, narrow window the keys lead where one sees them', async ({ page }) => {
  await page.setViewportSize({ width: 700, height: 450 });
  await openScreen(page, 'SERMON CREATOR');
  await page.getByRole('button', { name: 'New sermon' }).click();
  const [field, bar] = [page.getByLabel('Text Passage'), page.getByTestId('sc-action-bar')];
  await page.getByLabel('Sermon Title').focus();
  // The field is reached by Tab alone, because what is tested is where the browser and the page
  // bring a field that gets the focus this way.
  while (!(await field.evaluate((it) => it === document.activeElement))) {
    await page.keyboard.press('Tab');
  }
  const [low, top] = [await field.boundingBox(), await bar.boundingBox()];
  // The field must end where the bar begins or higher, or the user would type behind the bar.
  expect((low?.y ?? 0) + (low?.height ?? 0)).toBeLessThanOrEqual(top?.y ?? 0);
  await page.keyboard.type('Luke 15');
  expect(await field.inputValue()).toBe('Luke 15');

  const opener = page.getByTestId('sc-bar-preview');
  await opener.press('Enter');
  await page.getByRole('region', { name: 'Sermon Document' }).waitFor();
  // The focus must enter the document when it opens: the first Tab reaches its close button and
  // the second Print.
  for (const name of ['Close Document Panel', 'Print']) {
    await page.keyboard.press('Tab');
    await page.getByRole('button', { name }).and(page.locator(':focus')).waitFor();
  }
  await page.keyboard.press('Escape');
  // After Escape the focus is back on the button that opened the document, so the keys go on from
  // there.
  await opener.and(page.locator(':focus')).waitFor();
});

test('a day that is chosen on the wheel shows its form', async ({ page }) => {
  await openScreen(page, 'SERMON CREATOR');
  await page.getByRole('button', { name: 'Sermon Planner' }).click();
  // The pattern spans the whole text of the group, so a larger group that merely contains March
  // does not match.
  const march = page.locator('svg g', { hasText: /^MarchMAR$/ }).locator('path');
  for (const width of [1400, 700]) {
    await page.setViewportSize({ width, height: 450 });
    await march.click();
    const topic = await page.getByLabel('Topic', { exact: true }).boundingBox();
    expect(topic?.y).toBeGreaterThan(0);
    // The window is 450 high, so the form's field has to begin inside it without the test
    // scrolling there.
    expect(topic?.y).toBeLessThan(450);
  }
});
