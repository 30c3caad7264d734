/*
 * Drives the tabs and panes of the running app by mouse, finger and keyboard, and checks what
 * survives moves, window sizes, restarts and crashes. Most tests arrange panes with open, read
 * them back with strips, onView or screenBoxes, and poll through eventually, because layout and
 * storage settle after the action. Before a restart or crash they wait until the stored text holds
 * the change, as only what was written can come back. A restart gives a new page, so the variable
 * must be assigned again.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { type Application, WIDE } from './application';
import { eventually, expect, test } from './fixture';
import {
  drag,
  onView,
  open,
  screen,
  screenBoxes,
  strips,
  TEST_PAGE,
  tab,
  touchDrag,
} from './workspace';

const DOCK_KEY = 'qm_dock_layout_v1';
/**
 * Panes are listed from left to right, then downwards. A star marks the tab in front, and a pane
 * with a single tab has none.
 */
const FOUR_PANES = ['Bible *Library', 'Threads *Timeline', 'Debates', 'Lexicon'];

const NO_DOCK = { environment: { QM_DEV_DOCK: '0' } };

test.override({ environment: TEST_PAGE });

/** The text of the first key that begins so. */
function storedUnder({ profile }: Application, prefix: string): string {
  const folder = join(profile, 'qm-store');
  const file = readdirSync(folder).find((it) => it.startsWith(prefix) && it.endsWith('.json'));
  // A missing file gives empty text, so that callers can poll until the first write.
  return file ? readFileSync(join(folder, file), 'utf8') : '';
}

/**
 * The order of the calls makes the arrangement: a call without a direction adds a tab to the pane
 * opened last. Library so joins the Bible, Timeline joins Threads, and the last two each split off
 * a pane below.
 */
async function openFourPanes(page: Page): Promise<void> {
  await open(page, 'LIBRARY');
  await open(page, 'THREADS', 'right');
  await open(page, 'TIMELINE');
  await open(page, 'DEBATES', 'below');
  await open(page, 'LEXICON', 'below');
  await eventually(() => strips(page)).toEqual(FOUR_PANES);
}

/**
 * The list must be at its top beforehand: the wheel moves by a distance, while the check expects
 * that same number as the final offset. The pointer has to be over the list to receive the wheel.
 */
async function scroll(page: Page, key: string, by: number): Promise<void> {
  await screen(page, key).locator('ol').hover();
  await page.mouse.wheel(0, by);
  await eventually(async () => (await screenBoxes(page))[key]?.[4]).toBe(by);
}

/** Leaves marks on a screen that would be gone if it were built or put into the page anew. */
async function mark(page: Page, key: string): Promise<() => Promise<void>> {
  const marked = screen(page, key);
  const frameName = () =>
    marked.locator('iframe').evaluate((it: HTMLIFrameElement) => it.contentDocument?.title);
  await scroll(page, key, 900);
  await marked.getByRole('textbox').fill('half a thought');
  await marked.locator('iframe').evaluate((it: HTMLIFrameElement) => {
    if (it.contentDocument) it.contentDocument.title = 'playing';
  });
  return async () => {
    await eventually(async () => (await screenBoxes(page))[key]?.[4]).toBe(900);
    expect(await marked.locator('input').inputValue()).toBe('half a thought');
    expect(await frameName()).toBe('playing');
  };
}

/**
 * Gives the label of the element that has the keys: the name of a tab when its strip is focused,
 * or "Remark" for the text field of a test screen.
 */
const focused = (page: Page) => page.evaluate(() => document.activeElement?.ariaLabel);

/** Sizes are shared out in whole pixels, and may come back one or two apart. */
async function expectBoxes(page: Page, expected: Record<string, number[]>): Promise<void> {
  // A precision of -1 allows a difference of less than 5, so 565 accepts 561 but not 560. The
  // fifth number is the scroll offset, which must match exactly.
  const near = (numbers: number[]) => numbers.map((it, i) => (i < 4 ? expect.closeTo(it, -1) : it));
  const wanted = Object.entries(expected).map(([key, numbers]) => [key, near(numbers)]);
  await eventually(() => screenBoxes(page)).toEqual(Object.fromEntries(wanted));
}

test('a dragged screen loses nothing, and a restart shows the same panes at the same positions', async ({
  app,
  page,
}) => {
  await openFourPanes(page);
  const expectUntouched = await mark(page, 'TIMELINE');
  // Kept to show at the end that moving Timeline did not make the Debates screen draw again.
  const draws = await screen(page, 'DEBATES').getAttribute('data-draws');

  // A drop at 99.5% of the width lands on the right edge of the whole dock, so Timeline gets a
  // column of its own and does not split one of the panes.
  await drag(page, tab(page, 'Timeline'), page.locator('[data-qm-dock]'), 0.995, 0.5);
  const arranged = ['*Bible Library', 'Threads', 'Debates', 'Lexicon', 'Timeline'];
  await expectUntouched();
  await eventually(() => focused(page)).toBe('Remark');
  // Library is scrolled while it is in front and then covered by the Bible, so that the restart
  // must also bring back the offset of a hidden tab.
  await scroll(page, 'LIBRARY', 1500);
  await tab(page, 'Bible').click();
  await scroll(page, 'BIBLE TEXTS', 700);
  await eventually(() => strips(page)).toEqual(arranged);
  await eventually(() => screen(page, 'LIBRARY').locator('output').textContent()).toBe('resting');
  expect(await screen(page, 'DEBATES').getAttribute('data-draws')).toBe(draws);

  // Measured before Threads is maximised, since these are the places the restart has to show.
  const boxes = await screenBoxes(page);
  await tab(page, 'Threads').dblclick();
  await eventually(() => onView(page)).toEqual(['THREADS']);
  // Makes sure that the maximised state really was stored. Otherwise the restart would show all
  // panes simply because it knew of nothing else.
  await eventually(() => app.stored(DOCK_KEY)).toContain('maximizedNode');
  await eventually(() => storedUnder(app, 'qm_tab_scroll')).toContain('"top":700');

  // No start hides panes behind a maximised one.
  page = await app.restart();
  await expectBoxes(page, boxes);
  await eventually(() => strips(page)).toEqual(arranged);
  // The offset of a tab behind another can be read only once it is on view, as screenBoxes leaves
  // hidden screens out.
  await tab(page, 'Library').click();
  await eventually(async () => (await screenBoxes(page)).LIBRARY?.[4]).toBe(1500);
});

test('the tab in front when the page is killed is held back, and the others return', async ({
  app,
  page,
}) => {
  await openFourPanes(page);
  // The click makes Timeline the active tab, and the next two waits see to it that this and the
  // last pane are stored before the page is killed.
  await screen(page, 'TIMELINE').getByRole('textbox').click();
  await eventually(() => app.stored(DOCK_KEY)).toContain('"activeGroup":"2"');
  await eventually(() => app.stored(DOCK_KEY)).toContain('LEXICON');

  page = await app.crashPage();

  await page.getByText('It was open when the app closed unexpectedly').waitFor();
  await eventually(() => onView(page)).toEqual(['DEBATES', 'LEXICON', 'LIBRARY']);
  // The held back screen is not just hidden but absent from the page, until the button asks for
  // it.
  expect(await screen(page, 'TIMELINE').count()).toBe(0);
  await page.getByRole('button', { name: 'Reload pane' }).click();
  await screen(page, 'TIMELINE').waitFor();
});

test('a narrow window folds all panes into one, and a wide one unfolds them as they were', async ({
  page,
}) => {
  await openFourPanes(page);
  const expectUntouched = await mark(page, 'TIMELINE');
  const boxes = await screenBoxes(page);

  await page.setViewportSize({ ...WIDE, width: 768 });
  // Timeline is the one left on view because mark typed into it last.
  await eventually(() => onView(page)).toEqual(['TIMELINE']);
  await expectUntouched();
  await page.setViewportSize(WIDE);
  await expectBoxes(page, boxes);
  await expectUntouched();

  await page.setViewportSize({ ...WIDE, width: 390 });
  // The reload happens while the window is narrow, so the wide arrangement at the end must come
  // from storage and not from the memory of the page.
  await page.reload();
  await page.getByRole('button', { name: 'Open tabs' }).click();
  const sheet = page.getByRole('dialog', { name: 'Open tabs' });
  await sheet.getByRole('button', { name: 'Close Lexicon' }).click();
  // Six tabs were open, and five remain without Lexicon.
  await sheet.getByText('TABS & WORKSPACES (5)').waitFor();
  // The button that had the focus went away with its tab, so this checks that the focus stays
  // within the sheet.
  await sheet.locator(':focus').waitFor();
  await sheet.getByRole('button', { name: 'Bible', exact: true }).click();
  await eventually(() => onView(page)).toEqual(['BIBLE TEXTS']);
  await page.locator('[data-qm-tab-host]:focus').waitFor();
  await page.setViewportSize(WIDE);
  // Lexicon was alone in its pane, which is gone with it. The Bible is in front because it was
  // chosen in the sheet.
  await eventually(() => strips(page)).toEqual(['*Bible Library', 'Threads *Timeline', 'Debates']);
});

test('the panes behind a maximised one keep their widths when the window changes', async ({
  page,
}) => {
  // Meant for a moment when one pane fills the window: the left edge and width of the first screen
  // must add up to the window's width. With nothing on view the defaults give 0, and the polling
  // goes on.
  async function resizeWindow(width: number): Promise<void> {
    await page.setViewportSize({ ...WIDE, width });
    await eventually(async () => {
      const [[x = 0, , across = 0] = []] = Object.values(await screenBoxes(page));
      return x + across;
    }).toBe(width);
  }

  await open(page, 'LIBRARY');
  await open(page, 'THREADS', 'right');
  await open(page, 'TIMELINE', 'right');
  const divider = page.locator('.dv-sash.dv-enabled').last();
  await drag(page, divider, page.locator('[data-qm-dock]'), 0.8, 0.5);
  const boxes = await screenBoxes(page);
  // Proves that the divider moved. With three equal panes, a reset to equal widths would look the
  // same as widths that were kept.
  expect(boxes.TIMELINE?.[0]).toBeGreaterThan(1100);

  await tab(page, 'Threads').dblclick();
  await eventually(() => onView(page)).toEqual(['THREADS']);
  await resizeWindow(900);
  await tab(page, 'Threads').dblclick();
  // Set directly and not through resizeWindow, because three panes are on view again and the first
  // no longer reaches the right edge.
  await page.setViewportSize(WIDE);
  await expectBoxes(page, boxes);

  await tab(page, 'Library').dblclick();
  await eventually(() => onView(page)).toEqual(['LIBRARY']);
  // Several sizes in a row, down and up, would add up any rounding or squeezing of the hidden
  // panes. The last width is the first one again, so the boxes can be compared.
  for (const width of [1100, 800, 1200, 700, WIDE.width]) await resizeWindow(width);
  await tab(page, 'Library').dblclick();
  await expectBoxes(page, boxes);

  await tab(page, 'Library').dblclick();
  await eventually(() => onView(page)).toEqual(['LIBRARY']);
  await resizeWindow(500);
  // Asks for a pane hidden by the maximised Library while the window is narrow. Once it is wide,
  // all three must be back at their old widths, with none maximised.
  await open(page, 'TIMELINE');
  await page.setViewportSize(WIDE);
  await expectBoxes(page, boxes);
});

test('a damaged layout opens as the default, and its text is kept aside', async ({
  launch,
  newFolder,
}) => {
  // The text breaks off inside a string, so it cannot be parsed as JSON. It has to be in the
  // profile before the launch, which reads it.
  const damaged = '{"v":1,"panels":[{"id":"left","tabs":[{"id":"LIB';
  const profile = newFolder();
  mkdirSync(join(profile, 'qm-store'));
  writeFileSync(join(profile, 'qm-store', `${DOCK_KEY}.json`), damaged);
  const app = await launch({ profile });
  const { page } = app;
  await open(page, 'LIBRARY');
  await eventually(() => strips(page)).toEqual(['Bible *Library']);
  await eventually(() => app.stored(DOCK_KEY)).toContain('LIBRARY');
  // Compared as a whole, since the text must be kept unchanged although the layout's own key has
  // by now been written over.
  await eventually(() => storedUnder(app, 'qm_damaged_qm_dock_layout_v1')).toBe(damaged);
});

test('the keyboard opens, moves, resizes, maximises and closes tabs', async ({ page }) => {
  await open(page, 'LIBRARY');
  // Presses one key and waits for the strips it must lead to, so that the next key does not arrive
  // in the middle of a change.
  const press = async (key: string, expected: string[]) => {
    await page.keyboard.press(key);
    await eventually(() => strips(page)).toEqual(expected);
  };

  await page.keyboard.press('F6');
  await eventually(() => focused(page)).toBe('Library');
  await press('Shift+PageUp', ['*Library Bible']);
  await press('Shift+ArrowRight', ['Bible', 'Library']);
  const width = async () => (await screenBoxes(page)).LIBRARY?.[2] ?? 0;
  await eventually(width).toBeCloseTo(565, -1);
  await page.keyboard.press('Control+ArrowRight');
  // One press widens the pane by 40 pixels, from 565 to 605. Both checks allow less than 5 either
  // way, so an unchanged width cannot pass.
  await eventually(width).toBeCloseTo(605, -1);

  for (const key of ['Tab', 'Enter']) await page.keyboard.press(key);
  await page.getByRole('menuitem', { name: 'Threads' }).waitFor();
  // End goes to the last entry of the menu, and the line after it shows that this is Threads.
  await page.keyboard.press('End');
  await press('Enter', ['Bible', 'Library *Threads']);

  await page.keyboard.press('F6');
  await eventually(() => focused(page)).toBe('Bible');
  await page.keyboard.press('Shift+Enter');
  await eventually(() => onView(page)).toEqual(['BIBLE TEXTS']);
  // What is asked for comes out from behind a maximised pane.
  await open(page, 'THREADS');
  // The keys stayed on the Bible tab while Threads was opened, so it is the Bible that moves. Its
  // old pane is empty then and disappears.
  await press('Shift+ArrowRight', ['Library Threads *Bible']);
  await press('Control+Shift+ArrowDown', ['Library *Threads', 'Bible']);
  for (const key of ['Enter', 'Tab']) await page.keyboard.press(key);
  await eventually(() => focused(page)).toBe('Remark');

  const controls = await page.getByRole('main').ariaSnapshot();
  // Looks for controls without a name: a line such as - button "Close" is passed over, while -
  // button [disabled] would match. The word boundary keeps "tablist" from counting as a tab. With
  // no match the result is null.
  expect(controls.match(/- (button|tab|separator)(?! ")\b.*/g)).toBeNull();

  await page.keyboard.press('Shift+F6');
  // Closing a tab has to pass the focus to one that remains, or the second Delete would reach
  // nothing.
  await press('Delete', ['Library', 'Bible']);
  await press('Delete', ['Bible']);
  await eventually(() => focused(page)).toBe('Bible');
});

test('the keys that close a tab never close the window', async ({ page }) => {
  await open(page, 'LIBRARY');
  await page.keyboard.press('ControlOrMeta+W');
  await eventually(() => strips(page)).toEqual(['Bible']);
  const home = page.getByRole('heading', { name: 'Welcome to Quillmeridian' });
  await page.keyboard.press('ControlOrMeta+W');
  await home.waitFor();
  // No tab is left by now, so this press would be the one to close the window if the app did not
  // take the key.
  await page.keyboard.press('ControlOrMeta+W');
  expect(await home.isVisible()).toBe(true);
});

test('a strip that is too short shows and closes its hidden tabs too, and the dock names what opens', async ({
  page,
}) => {
  for (const key of ['THREADS', 'TIMELINE', 'WORD STUDY', 'LEXICON']) await open(page, key);
  await page.locator('[aria-live]', { hasText: 'Lexicon opened' }).waitFor();
  await page.setViewportSize({ ...WIDE, width: 800 });
  // Scrolls the strip.
  for (const name of ['Bible', 'Lexicon']) {
    await page.getByRole('tab', { name }).click();
    await eventually(() => strips(page)).toEqual([expect.stringContaining(`*${name}`)]);
  }
  await page.getByRole('button', { name: /more tabs/ }).click();
  await page
    .locator('.dv-tabs-overflow-container')
    .getByRole('button', { name: 'Close Bible' })
    .click();
  // Lexicon is still in front: closing a hidden tab does not change which one is shown.
  await eventually(() => strips(page)).toEqual(['Threads Timeline Word Study *Lexicon']);

  for (const [key, name] of Object.entries({ LIBRARY: 'Library', DEBATES: 'Debates' })) {
    await open(page, key);
    const label = tab(page, name).getByText(name);
    // Measures how far the label's right edge lies beyond the strip's. A label that ends at 500 in
    // a strip that ends at 520 gives -20, so a negative number means that the end of the name can
    // be read. Without a strip the edge is compared with 0, which fails.
    const hidden = label.evaluate((it) => {
      const strip = it.closest('[role=tablist]')?.getBoundingClientRect();
      return it.getBoundingClientRect().right - (strip?.right ?? 0);
    });
    expect(await hidden, name).toBeLessThan(0);
  }
});

test('a study window starts from the main one, and then neither changes the other', async ({
  app,
  page,
}) => {
  await open(page, 'LIBRARY');
  await eventually(() => app.stored(DOCK_KEY)).toContain('LIBRARY');
  const study = await app.openWindow();
  await eventually(() => strips(study)).toEqual(['Bible *Library']);

  const work = async (window: Page, opens: string, closes: string) => {
    await open(window, opens, 'right');
    await window.getByRole('button', { name: `Close ${closes}` }).click();
  };
  // Both windows change at the same time, each with other tabs, so that one writing over the other
  // would show in the strips.
  await Promise.all([work(page, 'TIMELINE', 'Bible'), work(study, 'THREADS', 'Library')]);
  // After the reload the study window can show its tabs only if they were kept apart from those of
  // the main window.
  await study.reload();
  await eventually(() => strips(study)).toEqual(['Bible', 'Threads']);
  await eventually(() => strips(page)).toEqual(['Library', 'Timeline']);

  // The Bible was closed in the main window alone, so its absence tells that the main layout has
  // been stored.
  await eventually(() => app.stored(DOCK_KEY)).not.toContain('BIBLE TEXTS');
  page = await app.restart();
  await eventually(() => strips(page)).toEqual(['Library', 'Timeline']);
});

test('a study window takes the place of a closed main one, and keeps its tabs', async ({
  launch,
}) => {
  const app = await launch();
  await open(app.page, 'LIBRARY');
  await eventually(() => app.stored(DOCK_KEY)).toContain('LIBRARY');
  const study = await app.openWindow();
  await open(study, 'THREADS', 'right');
  await eventually(() => strips(study)).toEqual(['Bible *Library', 'Threads']);
  // Asked anew at each call, because the answer changes while the window stays open.
  const isMain = () => study.evaluate(() => quillmeridianHost?.isMainWindow);
  expect(await isMain()).toBe(false);

  await app.page.close();
  await eventually(isMain).toBe(true);
  await study.reload();
  await eventually(() => strips(study)).toEqual(['Bible *Library', 'Threads']);
  expect(await isMain()).toBe(true);
  // A change made after the handover has to reach the main layout's key, from which the restart
  // then opens.
  await open(study, 'TIMELINE');
  await eventually(() => app.stored(DOCK_KEY)).toContain('TIMELINE');
  const page = await app.restart();
  await eventually(() => strips(page)).toEqual(['Bible *Library', 'Threads *Timeline']);
});

test('a click on a tab leaves the keys with the screen, where the user was in it', async ({
  page,
}) => {
  await open(page, 'LIBRARY');
  const remark = screen(page, 'LIBRARY').getByRole('textbox');
  await remark.fill('Grace');
  // The second click on Library meets a tab that is in front already, which must give the keys
  // back to the text field as well.
  for (const name of ['Bible', 'Library', 'Library']) await tab(page, name).click();
  await eventually(() => focused(page)).toBe('Remark');
  // Home and Delete turn "Grace" into "race", and the typed letter makes it "Trace". This shows
  // that the keys go to the text, where Delete would otherwise close the tab.
  await page.keyboard.press('Home');
  await page.keyboard.press('Delete');
  await page.keyboard.type('T');
  expect(await remark.inputValue()).toBe('Trace');

  await open(page, 'THREADS');
  await screen(page, 'THREADS').getByRole('textbox').click();
  await page.getByRole('button', { name: 'Close Threads' }).click();
  await eventually(() => focused(page)).toBe('Remark');
  // The focus went from the closed screen to the field in Library, so this Delete must edit text
  // and leave both tabs open.
  await page.keyboard.press('Delete');
  await eventually(() => strips(page)).toEqual(['Bible *Library']);
});

test('what reaches out of the window does not push the page up', async ({ page }) => {
  const top = await page.evaluate(async () => {
    const tall = document.createElement('div');
    tall.style.cssText = 'position: absolute; top: 0; width: 9px; height: 3000px';
    document.body.append(tall);
    document.documentElement.scrollTop = 500;
    document.body.scrollTop = 500;
    // The second callback runs a frame after the first, so anything that reacts to the scrolling
    // has had its turn before the measuring.
    await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)));
    const { top } = document.body.getBoundingClientRect();
    tall.remove();
    // A scrolled document gives the body a negative top, while a scrolled body shows only in its
    // own scrollTop. Either one alone makes the sum differ from 0.
    return top + document.body.scrollTop;
  });
  expect(top).toBe(0);
});

test('a selection stays within one screen, and ends with its tab', async ({ page }) => {
  await open(page, 'LIBRARY');
  await open(page, 'THREADS', 'right');
  // Takes the capital letters before " 300" out of the selected text, which names the screens
  // whose line with that number is selected. With no such line the result is null, as the last
  // check expects.
  const selected = () => page.evaluate(() => `${getSelection()}`.match(/[A-Z]{3,}(?= 300)/g));
  await screen(page, 'LIBRARY').locator('ol').click();
  await page.keyboard.press('ControlOrMeta+a');
  await eventually(selected).toEqual(['LIBRARY']);

  const [from, to] = ['LIBRARY', 'THREADS'].map((key) => screen(page, key).locator('li').nth(5));
  // Drags from a line in one screen to a line in the other, which would normally select across
  // both.
  if (from && to) await drag(page, from, to, 0.5, 0.5);
  await eventually(selected).toEqual(['LIBRARY']);
  await tab(page, 'Bible').press('Enter');
  await eventually(selected).toBe(null);
});

test('without the dock, tabs are dragged between quadrants, and the dock takes the panes over', async ({
  launch,
}) => {
  const app = await launch(NO_DOCK);
  let { page } = app;
  await open(page, 'LIBRARY');
  await open(page, 'TIMELINE');
  await open(page, 'THREADS', 'right');
  const expectUntouched = await mark(page, 'TIMELINE');

  const main = page.getByRole('main');
  await drag(page, page.getByRole('separator', { name: 'Resize the panes' }), main, 0.05, 0.5);
  // The divider is dragged to 5% of the width, but the pane stops shrinking at 320 pixels.
  await eventually(async () => (await screenBoxes(page)).TIMELINE?.[2]).toBe(320);
  // The banner is outside the panes, so this drop must change nothing.
  await drag(page, tab(page, 'Timeline'), page.getByRole('banner'), 0.5, 0.5);
  await eventually(async () => (await screenBoxes(page)).TIMELINE?.[2]).toBe(320);
  // A drop in the lower part of the left pane splits it, and Timeline gets the half below Library.
  await drag(page, tab(page, 'Timeline'), main, 0.25, 0.8);
  await eventually(() => strips(page)).toEqual(['Library', 'Timeline', 'Threads']);
  await expectUntouched();

  await tab(page, 'Library').press('Shift+ArrowRight');
  await eventually(() => strips(page)).toEqual(['Threads *Library', 'Timeline']);
  await eventually(() => focused(page)).toBe('Library');
  // The restart keeps the profile but turns the dock on, so the same strips must come from what
  // the plain panes stored.
  page = await app.restart({ environment: TEST_PAGE });
  await page.locator('[data-qm-dock]').waitFor();
  await eventually(() => strips(page)).toEqual(['Threads *Library', 'Timeline']);
});

test('in the phone application a finger splits, swaps and joins panes', async ({ launch }) => {
  const { page } = await launch(NO_DOCK);
  await page.evaluate(() => {
    // Has to be set before the first drag and lasts until the page is loaded again.
    globalThis.phoneShell = { isNativePlatform: () => true };
  });
  for (const key of ['THREADS', 'LIBRARY', 'TIMELINE']) await open(page, key);
  const main = page.getByRole('main');
  // With a single pane, a drop near the left edge splits it. Further down, the grip moves a whole
  // pane to the other side, and a tab dropped on the other pane joins it.
  await touchDrag(page, tab(page, 'Timeline'), main, 0.2, 0.5);
  await eventually(() => strips(page)).toEqual(['Timeline', '*Threads Library']);
  const grip = page.getByRole('button', { name: 'Drag to move this panel' }).first();
  await touchDrag(page, grip, main, 0.8, 0.5);
  await eventually(() => strips(page)).toEqual(['*Threads Library', 'Timeline']);
  await touchDrag(page, tab(page, 'Library'), main, 0.8, 0.5);
  await eventually(() => strips(page)).toEqual(['Threads', 'Timeline *Library']);
});

test('a sheet lies over its own pane, follows it, and hides with its tab', async ({ page }) => {
  await open(page, 'LIBRARY');
  await open(page, 'THREADS', 'right');
  await screen(page, 'THREADS').getByRole('button').click();
  const sheet = page.getByRole('dialog', { name: 'Test sheet' });
  await sheet.getByRole('textbox').fill('a note');
  // Measures the sheet from the corner of its pane, so one check serves wherever the pane goes: 8
  // pixels in from the left and top, 440 by 640 in size. A sheet that is not drawn gives null, and
  // the polling goes on.
  const expectOverPane = () =>
    eventually(async () => {
      const [x = 0, y = 0] = (await screenBoxes(page)).THREADS ?? [];
      const box = await sheet.boundingBox();
      return box && [box.x - x, box.y - y, box.width, box.height];
    }).toEqual([8, 8, 440, 640]);
  await expectOverPane();

  await tab(page, 'Threads').press('Shift+ArrowLeft');
  await expectOverPane();
  await tab(page, 'Bible').press('Enter');
  // Hidden, but still in the page, which is why the note is there when the tab returns. Only the
  // click on the banner at the end removes the sheet.
  await sheet.waitFor({ state: 'hidden' });
  await tab(page, 'Threads').click();
  expect(await sheet.getByRole('textbox').inputValue()).toBe('a note');
  await expectOverPane();
  await page.getByRole('banner').click();
  await page.locator('[data-qm-sheet]').waitFor({ state: 'detached' });
});

test('the Bible keeps its verse at the top through other widths, and finds it after a restart', async ({
  launch,
}) => {
  const app = await launch({ environment: { QM_TEST_PAGE: '0' } });
  let { page } = app;
  const detail = { book: 'Psalms', chapter: 119, verse: 40 };
  await page.evaluate(
    (detail) => dispatchEvent(new CustomEvent('openScripture', { detail })),
    detail,
  );
  // The verse must start less than 300 pixels below the top of the main area. If either box is
  // missing the value is null, which fails the comparison and is tried again.
  const expectNearTop = () =>
    eventually(async () => {
      const verse = page.getByText('longed after thy precepts');
      const [row, pane] = [await verse.boundingBox(), await page.getByRole('main').boundingBox()];
      return row && pane && row.y - pane.y;
    }).toSatisfy((depth) => depth > 0 && depth < 300);
  await expectNearTop();
  // No pixel offset is stored for the Bible here, and one would be of no use at another width,
  // where the lines break differently.
  await eventually(() => storedUnder(app, 'qm_tab_scroll')).toBe('{}');

  await page.getByRole('button', { name: 'Credits & Sources' }).click();
  await drag(page, tab(page, 'Bible'), page.locator('[data-qm-dock]'), 0.1, 0.5);
  await eventually(() => strips(page)).toEqual(['Bible', 'Credits']);
  // Goes through wide and folded arrangements and back, so that small shifts at each width would
  // add up and push the verse out of range.
  for (const width of [1400, 900, 768, 390, 1400]) {
    await page.setViewportSize({ ...WIDE, width });
    // Waits until the page is idle, as the verse might pass the check at its old place before the
    // text is laid out anew.
    await page.evaluate(() => new Promise((drawn) => requestIdleCallback(drawn)));
    await expectNearTop();
  }
  await eventually(() => app.stored(DOCK_KEY)).toContain('"activeGroup":"2"');
  page = await app.restart();
  await expectNearTop();
});
