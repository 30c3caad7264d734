/*
 * Checks that the Bible screen, and other screens after a restart, keep the user's place when
 * windows are resized, panes open, data arrives late or the app starts again. Most tests scroll to
 * a known verse, take the number that topVerse measures or the app has stored, disturb the layout,
 * and poll until the verse at the top is near the first one again. A few verses of tolerance allow
 * for the header, which covers part of the text and slides away. The order matters: a place read
 * before the scrolling has ended would be a wrong reference.
 */
import { hasContent } from '@content/checks/hasContent';
import type { Page } from 'playwright-core';
import { addColumn, chooseTool, menusClosed, openBible, pickChapter } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { holdRequests } from './holdRequests';
import { openScreen } from './navigation';
import { scrollWith } from './scrollWith';
import { pausesOver } from './timers';

/** So long after the last scrolling the place is stored. */
const STORED_AFTER_MS = 400;

/** The first verse of which more than a line shows below the header. */
function topVerse(page: Page): Promise<number> {
  // The edge is the lower of the header's bottom and the tab's top, so a header that has slid away
  // no longer counts. With the edge at 60, a row that ends at 75 is passed over, as it needs more
  // than 80. If no row fits, the result is NaN, which meets no comparison, and polling goes on.
  return page.getByTestId('bible-header').evaluate((header) => {
    const edges = [header, header.closest('[data-qm-tab-host]') as Element];
    const [bar, tab] = edges.map((element) => element.getBoundingClientRect());
    const top = Math.max(bar?.bottom ?? 0, tab?.top ?? 0);
    const rows = [...document.querySelectorAll<HTMLElement>('[data-vrow]')];
    return Number(rows.find((row) => row.getBoundingClientRect().bottom > top + 20)?.dataset.vrow);
  });
}

/**
 * Puts verse 100 at the upper edge of the text, partly behind the header, and lets one frame pass
 * so that the scrolling can take effect.
 */
async function openPsalm119(page: Page): Promise<void> {
  await openBible(page);
  await pickChapter(page, 'Psalms', 119);
  await page.locator('[data-vrow="100"]').evaluate((row) => row.scrollIntoView());
  await page.evaluate(() => new Promise(requestAnimationFrame));
}

/**
 * Returns when the pane has the layout for the new width, narrow below 500, and ten more frames
 * have passed for the text to settle.
 */
async function resize(page: Page, width: number, height = 900): Promise<void> {
  await page.setViewportSize({ width, height });
  const narrow = '[data-pane-layout="narrow"]';
  await page.locator(width < 500 ? narrow : `[data-pane-layout]:not(${narrow})`).waitFor();
  await page.evaluate(async () => {
    for (let frame = 0; frame < 10; frame++) await new Promise(requestAnimationFrame);
  });
}

test('the top verse stays, and is stored, when the window is narrowed and widened', async ({
  app,
  page,
}) => {
  // Reads the storage at each call. Before a place is stored it gives undefined, which passes no
  // comparison.
  const storedVerse = () => JSON.parse(app.stored('qm_bible_place') || '{}').verse;
  await openPsalm119(page);
  await eventually(storedVerse).toBeGreaterThan(98);
  const verse = storedVerse();
  // The header covers up to two verses; once it has slid away, the end of a third shows above them.
  const covered = 3;

  // Goes through both widths twice and compares with the first verse each time, so small shifts
  // that add up would show.
  for (const width of [390, 1400, 390, 1400]) {
    await resize(page, width);
    const moved = async () => Math.abs((await topVerse(page)) - verse);
    await eventually(moved).toBeLessThanOrEqual(covered);
  }
  await app.restart();
  expect(Math.abs(storedVerse() - verse)).toBeLessThanOrEqual(covered);
});

test.runIf(hasContent('/data/bibles/ASV/'))(
  'the top verse stays when the pane of two texts side by side is narrowed',
  async ({ page }) => {
    await openPsalm119(page);
    await addColumn(page, 'ASV');
    // The second column changes the height of the rows, so verse 100 is brought to the top again.
    await page.locator('[data-vrow="100"]').evaluate((row) => row.scrollIntoView());
    await eventually(() => topVerse(page)).toBeGreaterThan(98);
    for (const width of [390, 1400]) {
      await resize(page, width);
      // Verse 100 lies partly behind the header, so the first one to show is expected near 101.
      await eventually(async () => Math.abs((await topVerse(page)) - 101)).toBeLessThanOrEqual(3);
    }
  },
);

test.runIf(hasContent('/data/crossRefs.json'))(
  'the verse whose study opens beside the text stays in view',
  async ({ page }) => {
    await openBible(page);
    await chooseTool(page, 'Cross-Refs');
    await openScreen(page, 'BIBLE TEXTS', { book: 'Acts', chapter: 2, verse: 38 });
    const verse = page.locator('[data-vrow="38"]');
    await verse.locator('[data-vn]').first().waitFor();
    await verse.getByRole('button', { name: 'Study verse 38' }).click();
    await page.getByText('Verse Study — Acts 2:38').waitFor();
    // Without a box the value is undefined and the check goes on polling until the verse is laid
    // out in the upper part of the window.
    await eventually(async () => (await verse.boundingBox())?.y).toBeLessThan(400);
  },
);

test('a verse that a search has found stays in view when the way back to the results comes above the text', async ({
  page,
}) => {
  await openBible(page);
  await page.getByRole('textbox', { name: 'Search the Bible' }).fill('prodigal son');
  await page.keyboard.press('Enter');
  await page
    .getByText(/^Luke 15:11/)
    .first()
    .click();
  const verse = page.locator('[data-vrow="11"]');
  await verse.click();
  await page.getByTestId('verse-menu').waitFor();
  await page.keyboard.press('Escape');
  await resize(page, 700);
  const wayBack = page.locator('[data-way-back]');
  // The bar must have its height before the verse is compared with it, or the check would pass too
  // early.
  await eventually(async () => (await wayBack.boundingBox())?.height).toBeGreaterThan(30);
  await eventually(async () => {
    const [head, row] = [await wayBack.boundingBox(), await verse.boundingBox()];
    // The gap between the bar's lower edge and the verse: a bar at 100 with a height of 40 and a
    // verse at 150 leave 10. A negative number would mean that the bar covers the verse.
    return head && row ? row.y - head.y - head.height : Number.NaN;
  }).toBeGreaterThanOrEqual(0);

  // The words go with what they have found.
  await resize(page, 1400);
  await openScreen(page, 'BIBLE TEXTS', { book: 'John', chapter: 1 });
  const field = page.getByRole('textbox', { name: 'Search the Bible' });
  await eventually(() => field.inputValue()).toBe('');
});

test('the verse at the top comes back when a high window had shown the end of the chapter', async ({
  app,
  page,
}) => {
  await page.setViewportSize({ width: 1000, height: 500 });
  await openBible(page);
  await pickChapter(page, 'John', 1);
  // Until then, the text may be moving by itself.
  await eventually(() => app.stored('qm_bible_place')).toContain('"book":"John","chapter":1');
  await page.locator('[data-vrow="48"]').evaluate((row) => row.scrollIntoView());
  await eventually(() => topVerse(page)).toBeGreaterThan(46);
  // Kept as the reference for all that follows, including the restart.
  const verse = await topVerse(page);
  // By then the scrolling has ended.
  await eventually(() => app.stored('qm_bible_place')).toContain('"chapter":1,"verse":4');
  // In a high window the end of the chapter can't fill the space below verse 48, so the text is
  // held back and an earlier verse comes to the top. The second height changes the window once
  // more in that state; the verse shown there must not replace the remembered one.
  for (const width of [1000, 1400]) {
    for (const height of [1300, 1250]) {
      await page.setViewportSize({ width, height });
      await eventually(() => topVerse(page)).toBeLessThan(45);
    }
    await page.setViewportSize({ width: 1000, height: 500 });
    await eventually(async () => Math.abs((await topVerse(page)) - verse)).toBeLessThanOrEqual(1);
  }

  // Ends in a high window and waits longer than storing takes, so that a wrongly remembered verse
  // would be in the storage by now. The restart in a low window then has to show the old verse.
  for (const width of [1400, 1000]) await page.setViewportSize({ width, height: 1300 });
  await eventually(() => topVerse(page)).toBeLessThan(45);
  await pausesOver(page, STORED_AFTER_MS);
  const next = await app.restart({ viewport: { width: 1000, height: 500 } });
  await eventually(async () => Math.abs((await topVerse(next)) - verse)).toBeLessThanOrEqual(1);
});

test('the text stays where it is when the focus enters the hidden header', async ({ page }) => {
  await openPsalm119(page);
  await page.locator('[data-vrow="110"]').evaluate((row) => row.scrollIntoView());
  await page.locator('[data-vrow="110"]').hover();
  // A short scroll downwards is enough to hide the header.
  await scrollWith(page, () => page.mouse.wheel(0, 60));
  await page.locator('[data-qm-hdr-hidden]').waitFor();
  // While the header is still sliding, the position measured next would not be steady.
  await eventually(() =>
    page.getByTestId('bible-header').evaluate((it) => it.getAnimations().length),
  ).toBe(0);
  const row = page.locator('[data-vrow="110"]');
  const before = await row.boundingBox();
  await page.getByTestId('bible-version').focus();
  // The focus brings a control of the hidden header into use, and not even one pixel of movement
  // is accepted in the text.
  expect(await row.boundingBox()).toEqual(before);
});

test('a verse that is opened from elsewhere comes with the header of the Bible', async ({
  page,
}) => {
  await openPsalm119(page);
  await page.locator('[data-vrow="110"]').hover();
  await page.mouse.wheel(0, 300);
  await page.locator('[data-qm-hdr-hidden]').waitFor();
  // Goes by way of another screen, so that the Bible is reached from elsewhere and not from its
  // own text.
  await openScreen(page, 'VERSE STUDY', { book: 'Acts', chapter: 2, verse: 38 });
  await page.getByRole('heading', { name: 'Verse Study — Acts 2:38' }).click();
  await openScreen(page, 'BIBLE TEXTS', { book: 'Acts', chapter: 2, verse: 38 });
  // The opened verse 38 has some verses above it: the top may be anything from 33 to 39.
  await eventually(async () => Math.abs((await topVerse(page)) - 36)).toBeLessThanOrEqual(3);
  expect(await page.locator('[data-qm-hdr-hidden]').count()).toBe(0);
});

test.runIf(hasContent('/data/crossRefs.json'))(
  'the top verse stays when cross references arrive after their menu has closed',
  async ({ page }) => {
    await openPsalm119(page);
    const verse = await topVerse(page);
    // The requests are held before the tool is chosen, so that none gets through early. The count
    // shows that one is waiting, and only after that are the references let in.
    const crossRefs = await holdRequests(page, '*/crossRefs.json*');
    await chooseTool(page, 'Cross-Refs');
    await eventually(() => crossRefs.count).toBeGreaterThan(0);
    await crossRefs.release();
    // Waits for the references of verse 100 to be drawn; until then nothing could have pushed the
    // text.
    await page.getByText('v100', { exact: true }).waitFor();
    await eventually(async () => Math.abs((await topVerse(page)) - verse)).toBeLessThanOrEqual(2);
  },
);

test('the arrow keys choose a book and a chapter', async ({ page }) => {
  await openBible(page);
  await page.getByTestId('bible-ref-button').click();
  await page.locator('button:focus', { hasText: /^John$/ }).waitFor();
  // The first two keys move from John to Acts and open it. Down and up cancel each other out,
  // which leaves one step to the right, from chapter 1 to chapter 2.
  for (const key of ['ArrowRight', 'Enter', 'ArrowDown', 'ArrowRight', 'ArrowUp', 'Enter']) {
    await page.keyboard.press(key);
  }
  await page.getByText('Acts 2 of 28').waitFor();
});

test.runIf(hasContent('/data/debates/text/'))(
  'every screen opens after a restart where the user was in it',
  async ({ launch }) => {
    const app = await launch();
    // Reassigned after the restart. The helpers poem, heightAbove and show read the variable when
    // they are called, and so follow it to the new page.
    let { page } = app;
    await openScreen(page, 'DEBATES', { debateId: 'deb-coppin-rosewell' });
    const parts = page.getByRole('tablist', { name: 'Parts of the debate' });
    await parts.getByRole('tab').nth(1).click();
    const poem = () =>
      page.locator('[data-debate-para]', { hasText: 'REnowned Friend, bear up thy mind' }).first();
    // The number of pixels of the poem above the upper edge of the main area: with the area at 80
    // and the poem at -220 it is 300.
    const heightAbove = async () => {
      const [box, main] = [await poem().boundingBox(), await page.getByRole('main').boundingBox()];
      return main && box ? main.y - box.y : Number.NaN;
    };
    // After scrollIntoView, the nearest ancestor with a scroll position other than zero is taken
    // as the one that scrolls. It moves on by half the poem's height, so that the place lies in
    // the middle of a paragraph.
    await poem().evaluate((it) => {
      it.scrollIntoView();
      let view = it.parentElement;
      while (view && view.scrollTop === 0) view = view.parentElement;
      view?.scrollBy(0, it.clientHeight / 2);
    });
    // About half of the paragraph is above the edge, so a stored share that begins with 0.4 or 0.5
    // is accepted. Waiting for it also ensures that the place is stored before other screens open.
    await eventually(() => app.stored('qm_dock_layout_v1')).toMatch(/"partAbove":0\.[45]/);
    const before = await heightAbove();

    await openScreen(page, 'SEARCH', { query: 'grace' });
    await openScreen(page, 'STUDY WORKFLOWS');
    await page.locator('[data-wf-id="parable-exegesis"]').first().click();
    await page.getByTestId('wf-reference').fill('Luke 15');
    await openScreen(page, 'CURRICULUM_STUDIO');
    await page.getByRole('button', { name: /^Socratic/ }).click();
    await page.getByRole('heading', { name: 'Socratic Bible Class Builder' }).waitFor();
    await openScreen(page, 'MEMORIZE');
    await page.getByTestId('mem-collection').getByRole('button').first().click();
    await page.getByText(/^Verse 1 of/).waitFor();

    page = await app.restart();
    // The memory screen was opened last, so it must be in front without a click on its tab. The
    // others are brought forward one by one below.
    await page.getByText(/^Verse 1 of/).waitFor();
    const show = (name: RegExp) => page.getByRole('tab', { name }).first().click();
    await show(/Serpent/);
    // The place is stored as a share of the paragraph, so a difference of less than 50 pixels is
    // allowed.
    await eventually(async () => Math.abs((await heightAbove()) - before)).toBeLessThan(50);
    // Who has left it is not sent back there by the link that once led to it.
    await page.getByRole('button', { name: 'Back to Debates' }).click();
    await eventually(() => app.stored('qm_dock_layout_v1')).not.toContain('deb-coppin-rosewell');
    await show(/^Search/);
    await eventually(() => page.getByLabel('Question for the library').inputValue()).toBe('grace');
    await show(/Workflows/);
    await eventually(() => page.getByTestId('wf-reference').inputValue()).toBe('Luke 15');
    await show(/Curriculum/);
    await page.getByRole('heading', { name: 'Socratic Bible Class Builder' }).waitFor();
  },
);

test('a second Bible opens by a click with Ctrl, and each keeps its own place', async ({
  app,
  page,
}) => {
  // The references of all Bibles in the document, in order, whether one or two are open.
  const places = (at: Page) => at.getByTestId('bible-ref-button').allTextContents();
  await openBible(page);
  await pickChapter(page, 'Matthew', 5);
  await page.getByRole('button', { name: 'New tab' }).click();
  await page
    .getByRole('menuitem', { name: 'Bible', exact: true })
    .click({ modifiers: ['Control'] });
  await eventually(() => places(page)).toHaveLength(2);
  await menusClosed(page);
  // The Bible that was opened second comes last in the document, so the choice of Luke 6 goes to
  // it.
  await page.getByTestId('bible-ref-button').last().click();
  await page.getByRole('button', { name: 'Luke', exact: true }).click();
  await page.getByRole('button', { name: '6', exact: true }).click();
  await eventually(() => places(page)).toEqual(['Matthew 5', 'Luke 6']);
  await page.getByRole('tab', { name: 'Luke 6' }).waitFor();
  // A link to what is on view already.
  await openScreen(page, 'BIBLE TEXTS', { book: 'Luke', chapter: 6 });
  // Gives work that the link has set going time to run before the tab is changed. The page awaits
  // the promise that the string evaluates to.
  await page.evaluate('new Promise((done) => requestIdleCallback(done))');
  await page.getByRole('tab', { name: 'Matthew 5' }).click();
  await page.getByRole('tab', { name: 'Matthew 5', selected: true }).waitFor();
  const next = await app.restart();
  // After the restart only the selected tab has been built. The second Bible comes into the
  // document when its tab is clicked, and must then still be at Luke 6.
  await eventually(() => places(next)).toEqual(['Matthew 5']);
  await next.getByRole('tab', { name: 'Luke 6' }).click();
  await eventually(() => places(next)).toEqual(['Matthew 5', 'Luke 6']);
});
