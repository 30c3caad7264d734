/*
 * Drives the writing screen through real key presses, clicks, pastes and drops, and reads the
 * result back from the page or from the stored document. Most tests begin with openWriting, which
 * leaves the caret in the second block, so that the keys that follow need no further click. The
 * screen's blocks are read as a list of texts in their order. Such a reading is a single snapshot:
 * it stands directly in an expect where a change must be there at once, and inside eventually
 * where saving, loading or drawing may come later. Pastes and drops go to the focused element, so
 * focus has to be set first.
 */
import type { Locator, Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';
import { emit } from './navigation';
import { drag, TEST_PAGE } from './workspace';

/**
 * Without exact, Playwright accepts any part of a name in either case, so that "Line" or "Write"
 * could match other buttons too.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * The menu must be open already. A part of the item's name is enough here.
 */
const choose = (page: Page, name: string) => page.getByRole('menuitem', { name }).click();
const blocks = (page: Page) => page.locator('[data-block-id]');
/**
 * Does not wait for blocks to appear: it returns the texts of those that are there at this moment.
 */
const texts = (page: Page) => blocks(page).allInnerTexts();

/**
 * Counting starts at 0, so this is the second block. The first stays empty, which is why many
 * expected lists begin with ''.
 */
async function openWriting(page: Page): Promise<void> {
  await page.locator('[data-qm-nav="START_WRITING"]').click();
  await blocks(page).nth(1).click();
}

async function showAs(page: Page, view: string): Promise<void> {
  await button(page, 'View').click();
  await choose(page, view);
}

/** As a word processor does, which puts a picture of the text beside it. */
function paste(page: Page, html: string): Promise<void> {
  // The function runs in the page and cannot see variables of the test, so the html is handed over
  // as an argument. A paste event made by a script inserts nothing by itself: whatever changes
  // afterwards is the work of the page's own handler.
  return page.evaluate((html) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/html', html);
    clipboardData.setData('text/plain', html.replace(/<[^>]*>/g, ''));
    // The picture has no bytes. It only has to lie beside the text, so that a handler which
    // prefers files would lose the words and fail the tests.
    clipboardData.items.add(new File([], 'text.png', { type: 'image/png' }));
    // It has to bubble to reach a handler on an element further up, and to be cancelable for
    // preventDefault to have an effect.
    const event = new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true });
    document.activeElement?.dispatchEvent(event);
  }, html);
}

test('Enter, Backspace and undo work across blocks, and a restart keeps what was typed', async ({
  app,
  page,
}) => {
  await openWriting(page);
  await page.getByText('Open an example').waitFor();
  await page.keyboard.type('Read Rom. 6:3-4 and John 3');
  const chips = page.locator('aside').getByRole('button', { name: /\d/ });
  await eventually(() => chips.allInnerTexts()).toEqual(['Rom. 6:3-4', 'John 3']);

  // Where Control moves by words, the first press stops before "3" and the second before "John",
  // so Enter parts the block there.
  await page.keyboard.press('ControlOrMeta+ArrowLeft');
  await page.keyboard.press('ControlOrMeta+ArrowLeft');
  await page.keyboard.press('Enter');
  expect(await texts(page)).toEqual(['', 'Read Rom. 6:3-4 and', 'John 3']);
  await page.keyboard.press('Backspace');
  expect(await texts(page)).toEqual(['', 'Read Rom. 6:3-4 and John 3']);
  // The first undo parts the blocks again, and the second takes back the Enter, which leaves one
  // block as before.
  await page.keyboard.press('ControlOrMeta+z');
  await page.keyboard.press('ControlOrMeta+z');
  expect(await texts(page)).toEqual(['', 'Read Rom. 6:3-4 and John 3']);
  await page.keyboard.press('End');
  await page.keyboard.press('Enter');
  // With the new block taken back, " tonight" has to land at the end of the old one.
  await page.keyboard.press('ControlOrMeta+z');
  await page.keyboard.type(' tonight');
  await page.getByTitle('Delete this block').last().click();
  // The deletion must have handed the focus to the first block before the next key, or the undo
  // might not reach the editor.
  await blocks(page).first().and(page.locator(':focus')).waitFor();
  await page.keyboard.press('ControlOrMeta+z');

  const next = await app.restart();
  await eventually(() => texts(next)).toEqual(['', 'Read Rom. 6:3-4 and John 3 tonight']);
});

test('after a paragraph was joined or parted by mistake and taken back, the next words stand where the caret was', async ({
  page,
}) => {
  await openWriting(page);
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };
  await page.keyboard.type('Go home.');
  await press('Enter');
  await page.keyboard.type('Bring bread.');
  // Backspace at the start of "Bring bread." joins it to "Go home.", and the undo parts them. The
  // caret must then be before "Bring" again, not at the end of the line above.
  await press('Home', 'Backspace', 'ControlOrMeta+z');
  await page.keyboard.type('Please. ');
  expect(await texts(page)).toEqual(['', 'Go home.', 'Please. Bring bread.']);
  // Now the block is parted after "Please. " and made whole again, so "Do " belongs between that
  // and "Bring".
  await press('Enter', 'ControlOrMeta+z');
  await page.keyboard.type('Do ');
  expect(await texts(page)).toEqual(['', 'Go home.', 'Please. Do Bring bread.']);
  // Delete at the end of a block pulls the next one in, the counterpart of Backspace. After the
  // undo the caret belongs behind "Go home.".
  await press('ArrowUp', 'End', 'Delete', 'ControlOrMeta+z');
  await page.keyboard.type(' Now.');
  expect(await texts(page)).toEqual(['', 'Go home. Now.', 'Please. Do Bring bread.']);
});

test('in the smallest pane that the user can make, the text is still reached', async ({ page }) => {
  await page.locator('[data-qm-nav="MY_STUDY"]').click();
  await page.getByRole('heading', { name: 'My Study' }).waitFor();
  await emit(page, 'qm-open-in-quadrant', { module: 'START_WRITING', direction: 'below' });
  await blocks(page).nth(1).waitFor();
  await drag(page, page.locator('.dv-sash.dv-enabled'), page.locator('.qm-main'), 0.5, 1);
  const pane = await page.locator('[data-qm-tab-slot]', { has: blocks(page) }).boundingBox();
  // Proves that the drag really made the pane low, since the steps below would mean little in a
  // tall one. Without a box the height is undefined, and the check fails too.
  expect(pane?.height).toBeLessThan(100);
  // Playwright scrolls the block into view and clicks only if nothing covers it, so this fails
  // where the text cannot be reached.
  await blocks(page).nth(1).click();
  await page.keyboard.type('Amen');
  expect(await texts(page)).toEqual(['', 'Amen']);
});

test('lists go on with Enter, and nothing in a paste runs', async ({ page }) => {
  await openWriting(page);
  await button(page, 'Bulleted list').click();
  await page.keyboard.type('one');
  await page.keyboard.press('Enter');
  await page.keyboard.type('two');
  // Both items are looked for inside the one block: Enter in a list adds an item and not a block.
  expect(await blocks(page).nth(1).locator('li').allInnerTexts()).toEqual(['one', 'two']);

  // The same script is offered twice, as a script element and as the error handler of an image
  // that cannot load. Either would leave a global behind.
  const trap = 'globalThis.hasRun = true';
  await paste(page, `<b>three</b><img src=x onerror="${trap}"><script>${trap}</script>`);
  await page.getByText('twothree').waitFor();
  expect(await blocks(page).locator('img, script').count()).toBe(0);
  expect(await page.evaluate(() => 'hasRun' in globalThis)).toBe(false);
});

test('a manuscript is pasted as its paragraphs, wherever the caret stands, and taken back whole', async ({
  page,
}) => {
  // Gives each block as its kind and its text, such as "quote: Two". The kind is kept on the
  // parent of the editable area.
  const kinds = () =>
    blocks(page).evaluateAll((areas) =>
      areas.map((area) => `${area.parentElement?.dataset.kind}: ${area.textContent}`),
    );
  // Unquoted classes and unclosed cells are valid input for an HTML parser. The table is expected
  // as one paragraph, its cells "3" and "4" run together to "34".
  const manuscript =
    '<h1>Grace</h1><p class=MsoNormal>One</p><p class=MsoQuote>Two</p><table><tr><td>3<td>4</table>';
  const pasted = ['heading: Grace', 'paragraph: One', 'quote: Two', 'paragraph: 34'];
  await openWriting(page);
  const empty = await kinds();
  const title = page.getByTestId('doc-title');
  // Wherever the click was, the paste has to replace the empty document, leaving no blank block
  // before or after, and a single undo has to bring that back.
  for (const place of [title, page.locator('aside h3').first(), blocks(page).first()]) {
    await place.click();
    await paste(page, manuscript);
    expect(await kinds()).toEqual(pasted);
    await page.keyboard.press('ControlOrMeta+z');
    expect(await kinds()).toEqual(empty);
  }
  // The title field was one of the places, and must not have kept any of the pasted text.
  expect(await title.inputValue()).toBe('');
  await title.press('ArrowDown');
  expect(
    await blocks(page)
      .first()
      .evaluate((it) => it === document.activeElement),
  ).toBe(true);

  await paste(page, manuscript);
  expect(await kinds()).toEqual(pasted);
  await blocks(page).nth(1).click();
  await page.keyboard.press('End');
  // One step back from the end puts the caret between "On" and "e", so the paste has to divide
  // "One" and stand between its halves.
  await page.keyboard.press('ArrowLeft');
  await paste(page, '<p>five</p><p>six</p>');
  const divided = ['paragraph: On', 'paragraph: five', 'paragraph: six', 'paragraph: e'];
  expect(await kinds()).toEqual([pasted[0], ...divided, ...pasted.slice(2)]);
  // The caret should follow the pasted text. Index 3 is "six", after the heading, "On" and "five".
  await page.keyboard.type('!');
  expect((await kinds())[3]).toBe('paragraph: six!');
  // One undo for the typed "!" and one for the paste, which must also join "On" and "e" again.
  await page.keyboard.press('ControlOrMeta+z');
  await page.keyboard.press('ControlOrMeta+z');
  expect(await kinds()).toEqual(pasted);
});

test('the pictures of a web page follow its text, and one that its site keeps stays a link', async ({
  page,
}) => {
  const body = Buffer.from('R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7', 'base64');
  // Both routes have to be set before the paste, since the page may ask for the pictures as soon
  // as it has them.
  await page.route('https://open.example/**', (route) =>
    route.fulfill({ body, contentType: 'image/gif' }),
  );
  await page.route('https://closed.example/**', (route) => route.abort());
  await openWriting(page);
  const before = await texts(page);
  await paste(
    page,
    `<p>One</p><img src="https://open.example/a.gif?b&c"><p>Two</p>
    <img src="https://closed.example/a.gif" alt="Map">`,
  );
  // A data address shows that the picture itself is now in the document, and no longer depends on
  // its site.
  await blocks(page).locator('img[src^="data:image/gif"]').waitFor();
  // The loaded picture has a block of its own without words, while the refused one is represented
  // by its alt text, "Map".
  expect(await texts(page)).toEqual(['One', '', 'Two', 'Map']);
  expect(await blocks(page).locator('a').count()).toBe(1);
  // One undo must take back the whole paste, including the picture that was put in after the text.
  await page.keyboard.press('ControlOrMeta+z');
  expect(await texts(page)).toEqual(before);
});

test('a dropped picture is scaled down, and later saves and a restart keep it', async ({
  app,
  page,
}) => {
  await openWriting(page);
  await page.evaluate(async () => {
    // Random pixels hardly compress, so the file is large as well as wide.
    const noise = new ImageData(2400, 600);
    for (let i = 0; i < noise.data.length; i += 1) noise.data[i] = Math.random() * 256;
    const canvas = new OffscreenCanvas(noise.width, noise.height);
    canvas.getContext('2d')?.putImageData(noise, 0, 0);
    const type = 'image/png';
    const dataTransfer = new DataTransfer();
    dataTransfer.items.add(new File([await canvas.convertToBlob({ type })], 'a.png', { type }));
    const drop = new DragEvent('drop', { dataTransfer, bubbles: true, cancelable: true });
    document.activeElement?.dispatchEvent(drop);
  });
  // The width is 0 until an image has loaded, so decode is awaited first. The locator also fails
  // if there is more than one picture.
  const sizeIn = (shown: Page) =>
    blocks(shown)
      .locator('img')
      .evaluate((it: HTMLImageElement) => it.decode().then(() => it.naturalWidth));
  await eventually(() => sizeIn(page)).toBe(1600);
  // Looks up the id of the current document first and then the document under it, anew at each
  // call.
  const stored = () => app.stored(`qm_writing_doc:${app.stored('qm_writing_current')}`);
  // Waiting for each word to be stored forces several saves after the drop, and the picture has to
  // outlast them all.
  for (const word of ['one', 'two', 'three']) {
    await page.keyboard.type(`${word} `);
    await eventually(stored).toContain(word);
  }
  const next = await app.restart();
  await eventually(() => sizeIn(next)).toBe(1600);
  expect(await texts(next)).toEqual(['', expect.stringContaining('one two three')]);
});

test('an example shows its claims, and a word of the handout is left blank', async ({ page }) => {
  await openWriting(page);
  await button(page, 'Open an example').click();
  await page.getByText('What the first hearers did').first().click();
  const trails = button(page, 'trail');
  await trails.nth(2).waitFor();
  // What is done to a block shows where the writer is.
  const shown = (it: Element) => it.checkVisibility({ opacityProperty: true });
  // Playwright counts an element with opacity 0 as visible, so the page itself is asked, with
  // opacity taken into account.
  expect(await trails.first().evaluate(shown)).toBe(true);
  expect(await trails.nth(2).evaluate(shown)).toBe(false);
  await button(page, 'Argument').click();
  await page.getByText(/^Document shows \d of \d blocks$/).waitFor();

  await showAs(page, 'Handout');
  const entry = page.locator('li', { hasText: 'Philip' }).first();
  await entry.getByText('Philip').dblclick({ position: { x: 15, y: 10 } });
  // Which word lies under the pointer depends on the layout, so it is read from the selection and
  // not assumed.
  const word = await page.evaluate(() => getSelection()?.toString().trim() ?? '');
  await button(page, 'Make blank').click();
  await page.getByTitle(`Blank for: ${word} (click to restore)`).first().click();
  await eventually(() => page.getByTitle(/^Blank for/).count()).toBe(0);
  // The same by keyboard: the arrows go from word to word, and Enter blanks the one that is
  // reached. Two different words give two blanks.
  await entry.press('ArrowRight');
  await entry.press('Enter');
  await page.getByTitle(/^Blank for/).waitFor();
  await entry.press('ArrowLeft');
  await entry.press('Enter');
  await eventually(() => entry.getByTitle(/^Blank for/).count()).toBe(2);

  // "Write" leads back to the text, and so does a new document.
  const title = page.getByLabel('Title', { exact: true });
  await button(page, 'Write').click();
  await title.waitFor();
  await showAs(page, 'Handout');
  // The handout must have replaced the text first, or the title awaited below could still be the
  // old one.
  await title.waitFor({ state: 'detached' });
  await button(page, 'New document').click();
  await title.waitFor();
});

test('a chart takes a format, a note by its tag, and a mark, which Delete removes', async ({
  page,
}) => {
  await openWriting(page);
  await showAs(page, 'Chart sermon');
  await button(page, 'Formats').click();
  await choose(page, 'Timeline');
  const sheet = page.locator('[data-chart-sheet]');
  const marks = sheet.locator('svg g');
  await eventually(() => marks.count()).toBe(6);
  await sheet.getByText('TIMELINE').click();
  await button(page, 'Delete this box').click();
  await sheet.getByText('TIMELINE').waitFor({ state: 'detached' });

  // The place is measured from the sheet's upper left corner. A click there opens the menu of
  // things to insert.
  await sheet.click({ position: { x: 60, y: 90 } });
  await choose(page, 'Note by tag…');
  await page.keyboard.type('#baptism');
  await page.keyboard.press('Enter');
  await page.getByText('no notes tagged #baptism').waitFor();

  await button(page, 'Line').click();
  const { x = 0, y = 0 } = (await sheet.boundingBox()) ?? {};
  await page.mouse.move(x + 40, y + 60);
  await page.mouse.down();
  // The steps send moves in between, as a hand would, so that the drawing follows a drag and not
  // one jump.
  await page.mouse.move(x + 240, y + 60, { steps: 3 });
  await page.mouse.up();
  await eventually(() => marks.count()).toBe(7);
  await button(page, 'Select / move').click();
  // Halfway along the line, which runs from x + 40 to x + 240. The select tool has to be in hand
  // by now.
  await page.mouse.click(x + 140, y + 60);
  await page.keyboard.press('Delete');
  await eventually(() => marks.count()).toBe(6);
  await page.keyboard.press('Control+z');
  await eventually(() => marks.count()).toBe(7);
});

/** Until what it leads to has the name. */
async function tabTo(page: Page, name: string, key = 'Tab'): Promise<void> {
  // Compares the aria-label itself, so a control named only by its text is not found. A failed
  // look at the page counts as not there yet.
  const isThere = () =>
    page.evaluate((name) => document.activeElement?.ariaLabel === name, name).catch(() => false);
  // Looks before each press, so nothing is pressed if the focus is there already. After 60 stops
  // it gives up, and the check below fails before a caller can press Enter on the wrong control.
  for (let stop = 0; stop < 60 && !(await isThere()); stop += 1) await page.keyboard.press(key);
  expect(await isThere()).toBe(true);
}

test('a chart is built by keyboard, and nothing lies on what was there', async ({ page }) => {
  await openWriting(page);
  await showAs(page, 'Chart sermon');
  const sheet = page.locator('[data-chart-sheet]');
  const place = (of: Locator) =>
    of.evaluate((it) => {
      const { left, top, width, height } = it.getBoundingClientRect();
      return { left, top, width, height, right: left + width, bottom: top + height };
    });
  for (const kind of ['Heading', 'Point', 'Plain text']) {
    await sheet.press('Enter');
    await page.getByRole('menuitem', { name: kind }).press('Enter');
    // The new box must have the focus before the typing starts, or the first letters would go
    // elsewhere.
    await sheet.locator(':focus').waitFor();
    await page.keyboard.type(kind);
  }
  const boxes = await Promise.all((await sheet.getByRole('group').all()).map(place));
  // Compares each pair once: for three boxes 0 with 1 and 2, then 1 with 2. Two are apart if one
  // ends before the other begins in either direction, and edges that touch are allowed.
  for (const [at, one] of boxes.entries())
    for (const other of boxes.slice(at + 1))
      expect(
        one.right <= other.left ||
          other.right <= one.left ||
          one.bottom <= other.top ||
          other.bottom <= one.top,
      ).toBe(true);

  const last = sheet.getByRole('group').last();
  const before = await place(last);
  // Ends the typing, so that the arrow keys act on the box and not on the caret: plain ones move
  // it, and with Shift they change its size.
  await page.keyboard.press('Escape');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Shift+ArrowLeft');
  const after = await place(last);
  expect(after.top).toBeGreaterThan(before.top);
  expect(after.width).toBeLessThan(before.width);

  // The others on the way leave the chosen one to its tools.
  await tabTo(page, 'Delete this box', 'Shift+Tab');
  await page.keyboard.press('Enter');
  expect(await sheet.getByRole('group').allInnerTexts()).toEqual(['Heading', 'Point']);
  await sheet.getByRole('group').last().press('Delete');
  expect(await sheet.getByRole('group').allInnerTexts()).toEqual(['Heading']);

  // With the tool chosen, Enter on the sheet places an arrow without a pointer, and the arrow
  // takes the focus for the keys below.
  await button(page, 'Arrow').press('Enter');
  await sheet.press('Enter');
  const arrow = sheet.getByLabel('arrow', { exact: true });
  await arrow.and(page.locator(':focus')).waitFor();
  const { width } = await place(arrow);
  await page.keyboard.press('Shift+ArrowRight');
  expect((await place(arrow)).width).toBeGreaterThan(width);
  await page.keyboard.press('Delete');
  await arrow.waitFor({ state: 'detached' });
});

test('the tools act on the words that were selected before Tab led to them', async ({ page }) => {
  await openWriting(page);
  await page.keyboard.type('one');
  await page.keyboard.press('Enter');
  await page.keyboard.type('two three');
  // Selects "three". The selection has to survive the way to the button, where the focus is
  // outside the text.
  await page.keyboard.press('Shift+ControlOrMeta+ArrowLeft');
  await tabTo(page, 'Bold', 'Shift+Tab');
  await page.keyboard.press('Enter');
  await tabTo(page, 'Bulleted list', 'Shift+Tab');
  await page.keyboard.press('Enter');
  // Has to come after "three" and not replace it, so the caret must be back in the text with
  // nothing selected.
  await page.keyboard.type('!');
  await tabTo(page, 'Centre', 'Shift+Tab');
  await page.keyboard.press('Enter');
  // Hides the helper of the same name: here it is the locator of the blocks, not their texts.
  const texts = blocks(page);
  await eventually(() => texts.nth(2).evaluate((it) => it.parentElement?.style.textAlign)).toBe(
    'center',
  );
  // The block above was not selected, so no tool may have left markup in it.
  expect(await texts.nth(1).innerHTML()).toBe('one');
  expect(await texts.nth(2).locator('li').innerText()).toBe('two three!');
  expect(await texts.nth(2).locator('[style*="bold"]').innerText()).toBe('three!');
});

test('ink is drawn over a text, which can be reached while no tool is in hand', async ({
  launch,
}) => {
  const { page } = await launch({ environment: TEST_PAGE });
  await page.locator('[data-qm-nav="START_WRITING"]').click();
  const beneath = page.getByText('Beneath');
  // A trial makes all the checks of a click without clicking. It fails if the layer for the ink
  // catches the pointer above the text.
  await beneath.click({ trial: true });
  await button(page, 'Arrow').click();
  const { x = 0, y = 0 } = (await page.locator('[data-marks]').boundingBox()) ?? {};
  await page.mouse.move(x + 100, y + 200);
  await page.mouse.down();
  await page.mouse.move(x + 300, y + 250, { steps: 3 });
  await page.mouse.up();
  // The attribute carries the number of marks, so one drag must give exactly one.
  await page.locator('[data-marks="1"]').waitFor();
  await button(page, 'Clear all marks').click();
  await page.locator('[data-marks="0"]').waitFor();
});

test('a large font size enlarges what is written, and not the size that it is printed in', async ({
  page,
}) => {
  await openWriting(page);
  const text = blocks(page).nth(1);
  const height = () => text.evaluate((area) => area.getBoundingClientRect().height);
  const medium = await height();
  await page.evaluate(() => {
    document.documentElement.dataset.fontSize = 'large';
  });
  // A precision of 1 allows a difference below 0.05, so with 19 / 16 = 1.1875 a ratio between
  // about 1.14 and 1.24 passes.
  expect((await height()) / medium).toBeCloseTo(19 / 16, 1);
  expect(await page.getByTestId('size-select').innerText()).toBe('16');
});
