import type { Page } from 'playwright-core';
import { afterEach, beforeEach, expect, test } from 'vitest';
import {
  type Application,
  eventually,
  makeProfile,
  removeProfile,
  startApplication,
} from './application';
import { open, places, screen, strips, TEST_PAGE, tab } from './workspace';

let profile: string;
let application: Application;
let page: Page;

beforeEach(async () => {
  profile = makeProfile();
  application = await startApplication(profile, TEST_PAGE);
  page = application.page;
  await page.setViewportSize({ width: 1400, height: 900 });
});

afterEach(async () => {
  await application.stop();
  removeProfile(profile);
});

const button = (name: string, place = 'header.qm-app-header') =>
  page.locator(place).getByRole('button', { name, exact: true });
const inSidebar = (name: string) => button(name, '[data-qm-sidebar]');
const welcome = () => page.getByRole('heading', { name: 'Welcome to Quillmeridian' });
const onView = async () => Object.keys(await places(page));

/** The dock saves a moment after it has come to rest. */
const savedLayout = () =>
  page.evaluate(async () => {
    const store = await quillmeridianHost?.invoke('store-read');
    return store?.texts['qm_dock_layout_v1.json'] ?? '';
  });

test('the keyboard leads from home to a screen and back, and the next start is where this one ended', async () => {
  await page
    .getByRole('main')
    .getByRole('button', { name: /^Library/ })
    .press('Enter');
  await screen(page, 'LIBRARY').getByRole('textbox').fill('half a thought');
  await button('Home').press('Enter');
  await welcome().waitFor();
  await inSidebar('Library').press('Enter');
  expect(await screen(page, 'LIBRARY').getByRole('textbox').inputValue()).toBe('half a thought');

  // The screen in use is brought forward when another tab has covered it.
  await inSidebar('Threads').click();
  await tab(page, 'Library').click();
  await inSidebar('Threads').click();
  await eventually(onView).toEqual(['THREADS']);

  await button('Collapse sidebar').click();
  await inSidebar('Timeline').hover();
  await page.getByRole('tooltip', { name: 'Timeline' }).waitFor();
  const controls = await page.locator('#root').ariaSnapshot();
  expect(controls.match(/- (button|navigation|group)(?! ")\b.*/g)).toBeNull();

  await eventually(savedLayout).toContain('THREADS');
  await page.reload();
  await eventually(onView).toEqual(['THREADS']);
  expect(await inSidebar('Threads').getAttribute('aria-current')).toBe('page');
  expect((await page.locator('[data-qm-sidebar]').boundingBox())?.width).toBe(60);
  expect(await page.getByTestId('crash-notice').count()).toBe(0);
});

test('a verse opens the Bible, and one that does not exist opens nothing', async () => {
  const ask = (book: string, chapter: number) =>
    page.evaluate((detail) => dispatchEvent(new CustomEvent('openScripture', { detail })), {
      book,
      chapter,
    });
  await ask('Jude', 2);
  await page.getByText('Jude 2 does not exist in this text.').waitFor();
  await welcome().waitFor();
  await ask('John', 3);
  await eventually(onView).toEqual(['BIBLE TEXTS']);
});

test('after a crash a notice names the screen that was held back, and a tap reopens it', async () => {
  await open(page, 'LIBRARY');
  await open(page, 'WORD STUDY');
  await eventually(savedLayout).toContain('WORD STUDY');

  page = await application.crashPage();
  const notice = page.getByTestId('crash-notice');
  expect(await notice.textContent()).toBe('Word Study closed after an error. Tap to reopen.');
  await page.getByText('It was open when the app closed unexpectedly').waitFor();
  await notice.click();
  await screen(page, 'WORD STUDY').waitFor();
  expect(await strips(page)).toEqual(['Bible Library *Word Study']);
  expect(await notice.count()).toBe(0);
});

test("a study window does not take the main window's heartbeat for a crash", async () => {
  await open(page, 'LIBRARY');
  await eventually(savedLayout).toContain('LIBRARY');
  const opened = application.nextPage();
  await page.keyboard.press('ControlOrMeta+N');
  const study = await opened;
  await screen(study, 'LIBRARY').waitFor();
  const said = (await study.consoleMessages()).map((message) => message.text());
  expect(said.filter((line) => line.startsWith('[crashGuard]'))).toEqual([]);
});

test('a phone-sized window has a drawer and a bottom bar, which make way for the text', async () => {
  await page.setViewportSize({ width: 390, height: 800 });
  await page.reload();
  await button('Open menu').press('Enter');
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await eventually(onView).toEqual(['LIBRARY']);
  await inSidebar('Library').waitFor({ state: 'hidden' });

  const bible = button('Bible', '.qm-bottom-bar');
  await bible.click();
  const verses = screen(page, 'BIBLE TEXTS').locator('li');
  await verses.nth(5).click();
  await bible.waitFor({ state: 'hidden' });
  await button('Open menu').waitFor({ state: 'hidden' });
  await page.getByRole('button', { name: 'Show the menu bar' }).click();
  await bible.waitFor();

  const lowest = async (selector: string) => {
    const { y = 0, height = 0 } = (await page.locator(selector).boundingBox()) ?? {};
    return y + height;
  };
  await eventually(() => lowest('.qm-bottom-bar')).toBe(800);
  expect(await lowest('.qm-main')).toBe(748);
});
