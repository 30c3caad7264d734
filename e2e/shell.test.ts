/*
 * Drives the running window as a user would, by role and name, through what surrounds the screens:
 * sidebar, tabs, notices and the bars of a phone-sized window. The layout under DOCK_KEY is what a
 * later start, a crash or a second window goes by, so those tests first poll the stored layout
 * until it names the opened screen, and only then reload, crash or open the window. Results are
 * polled with `eventually` where the page needs time to follow.
 */
import type { Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';
import { holdNotices } from './timers';
import { onView, open, screen, strips, TEST_PAGE, tab } from './workspace';

test.override({ environment: TEST_PAGE });

const DOCK_KEY = 'qm_dock_layout_v1';

/**
 * Matched exactly, because a role's name otherwise matches any part of it without regard to case.
 * Without `within` the search is confined to the app header, as a button in the sidebar may have
 * the same name.
 */
const button = (page: Page, name: string, within = 'header.qm-app-header') =>
  page.locator(within).getByRole('button', { name, exact: true });
const inSidebar = (page: Page, name: string) => button(page, name, '[data-qm-sidebar]');
const welcome = (page: Page) => page.getByRole('heading', { name: 'Welcome to Quillmeridian' });

test('the keyboard leads from home to a screen and back, and the next start is where this one ended', async ({
  app,
  page,
}) => {
  await page
    .getByRole('main')
    .getByRole('button', { name: /^Library/ })
    .press('Enter');
  // This text is never submitted. Finding it again after the way home and back shows that the
  // screen kept its state.
  await screen(page, 'LIBRARY').getByRole('textbox').fill('half a thought');
  await button(page, 'Home').press('Enter');
  await welcome(page).waitFor();
  await inSidebar(page, 'Library').press('Enter');
  expect(await screen(page, 'LIBRARY').getByRole('textbox').inputValue()).toBe('half a thought');

  // The screen in use is brought forward when another tab has covered it.
  await inSidebar(page, 'Threads').click();
  await tab(page, 'Library').click();
  // The sidebar must first have followed the tab to Library. The next click on Threads then really
  // has a covered screen to bring forward.
  await eventually(() => inSidebar(page, 'Library').getAttribute('aria-current')).toBe('page');
  await inSidebar(page, 'Threads').click();
  await eventually(() => onView(page)).toEqual(['THREADS']);

  await button(page, 'Collapse sidebar').click();
  await inSidebar(page, 'Timeline').hover();
  await page.getByRole('tooltip', { name: 'Timeline' }).waitFor();
  // In an aria snapshot a named control reads `- button "Home"`, and one without a name lacks the
  // quote after its role. The pattern collects the latter, and `match` gives null when there are
  // none. It is taken with the sidebar collapsed, to catch a button that loses its name there.
  const controls = await page.locator('#root').ariaSnapshot();
  expect(controls.match(/- (button|navigation|group)(?! ")\b.*/g)).toBeNull();

  await eventually(() => app.stored(DOCK_KEY)).toContain('THREADS');
  await page.reload();
  await eventually(() => onView(page)).toEqual(['THREADS']);
  await eventually(() => inSidebar(page, 'Threads').getAttribute('aria-current')).toBe('page');
  const sidebar = page.locator('[data-qm-sidebar]');
  // The collapsed width has to outlast the reload. It is polled, since there may be no box yet, or
  // one of another width, while the page starts.
  await eventually(async () => (await sidebar.boundingBox())?.width).toBe(60);
  // A plain reload must not be taken for a crash.
  expect(await page.getByTestId('crash-notice').count()).toBe(0);
});

test('a verse opens the Bible, and one that does not exist opens nothing', async ({ page }) => {
  // The function runs in the page and can't see these parameters, so they travel as its argument
  // and become the event's detail.
  const ask = (book: string, chapter: number) =>
    page.evaluate((detail) => dispatchEvent(new CustomEvent('openScripture', { detail })), {
      book,
      chapter,
    });
  await holdNotices(page);
  // Jude has a single chapter. The notice comes first and the welcome heading is looked for after
  // it, so the request has been dealt with by the time home is seen to be still in front.
  await ask('Jude', 2);
  await page.getByText('Jude 2 does not exist in this text.').waitFor();
  await welcome(page).waitFor();
  await ask('John', 3);
  await eventually(() => onView(page)).toEqual(['BIBLE TEXTS']);
});

test('after a crash a notice names the screen that was held back, and a tap reopens it', async ({
  app,
  page,
}) => {
  await holdNotices(page);
  await open(page, 'LIBRARY');
  await open(page, 'WORD STUDY');
  await eventually(() => app.stored(DOCK_KEY)).toContain('WORD STUDY');

  // From here on the test works with the page that `crashPage` gives back.
  page = await app.crashPage();
  const notice = page.getByTestId('crash-notice');
  expect(await notice.textContent()).toBe('Word Study closed after an error. Tap to reopen.');
  await page.getByText('It was open when the app closed unexpectedly').waitFor();
  await notice.click();
  await screen(page, 'WORD STUDY').waitFor();
  await eventually(() => strips(page)).toEqual(['Bible Library *Word Study']);
  await notice.waitFor({ state: 'detached' });
});

test("a study window does not take the main window's heartbeat for a crash", async ({
  app,
  page,
}) => {
  await open(page, 'LIBRARY');
  await eventually(() => app.stored(DOCK_KEY)).toContain('LIBRARY');
  const study = await app.openWindow();
  // Waits for the restored screen before reading the console. An empty list taken too early would
  // prove nothing.
  await screen(study, 'LIBRARY').waitFor();
  const said = (await study.consoleMessages()).map((message) => message.text());
  expect(said.filter((line) => line.startsWith('[crashGuard]'))).toEqual([]);
});

test('a phone-sized window has a drawer and a bottom bar, which make way for the text', async ({
  page,
}) => {
  await page.setViewportSize({ width: 390, height: 800 });
  // The page starts anew at this size, so the narrow layout is tested from the start and not just
  // after a resize.
  await page.reload();
  await button(page, 'Open menu').press('Enter');
  // Goes by the order of focus: after the menu has opened, one Tab must land on Library for Enter
  // to open it.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await eventually(() => onView(page)).toEqual(['LIBRARY']);
  await inSidebar(page, 'Library').waitFor({ state: 'hidden' });

  const bible = button(page, 'Bible', '.qm-bottom-bar');
  await bible.click();
  const verses = screen(page, 'BIBLE TEXTS').locator('li');
  // Tapping a verse is what sends both bars away, and the button that appears instead brings them
  // back.
  await verses.nth(5).click();
  await bible.waitFor({ state: 'hidden' });
  await button(page, 'Open menu').waitFor({ state: 'hidden' });
  await page.getByRole('button', { name: 'Show the menu bar' }).click();
  await bible.waitFor();

  // The bottom edge of an element in window pixels. Without a box it gives 0, which matches
  // neither expected value, so the polling goes on.
  const lowest = async (selector: string) => {
    const { y = 0, height = 0 } = (await page.locator(selector).boundingBox()) ?? {};
    return y + height;
  };
  // The bar ends at the window's height of 800, and the main area at 748. The 52 pixels between
  // them keep the text from running on beneath the bar.
  await eventually(() => lowest('.qm-bottom-bar')).toBe(800);
  await eventually(() => lowest('.qm-main')).toBe(748);
});

test('the wheel moves a row that is wider than its pane and has no scroll bar', async ({
  page,
}) => {
  await page.setViewportSize({ width: 390, height: 800 });
  await openScreen(page, 'MY_STUDY');
  const views = page.getByRole('navigation', { name: 'Views' });
  // Wheel events go to whatever is under the pointer, so it has to be over the row first. The
  // wheel turns only downwards, and yet the row must move sideways.
  await views.hover();
  await page.mouse.wheel(0, 2000);
  await eventually(() => views.evaluate((row) => row.scrollLeft)).toBeGreaterThan(0);
});
