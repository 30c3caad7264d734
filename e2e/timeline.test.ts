/*
 * Checks the timeline screen: its built-in events, its search, timelines that a user makes, world
 * events and the layers with their sources. A small local server answers in place of the
 * encyclopedia. Its port goes into the app's environment, and `isOnline` decides for each request
 * whether it answers or drops the connection. Tests that need optional content run where that
 * content is present.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { TIMELINE_LAYERS_FILE, WORLD_EVENTS_FILE } from '@contract/timeline';
import type { Page } from 'playwright-core';
import { hasContent } from '../content/checks/hasContent';
import { eventually, test } from './fixture';
import { scrollWith } from './scrollWith';

/** Stands for the encyclopedia, and can be out of reach. */
let isOnline = false;
/**
 * Offline, the socket is closed without a reply, so the app meets a failed connection and not an
 * error status. Online, each path gets the same summary. The header lets a page of another origin
 * read it.
 */
const encyclopedia = createServer((request, response) => {
  if (!isOnline) return void request.socket.destroy();
  response.setHeader('Access-Control-Allow-Origin', '*');
  response.end(JSON.stringify({ title: 'Megiddo', extract: 'The first battle told in detail.' }));
});
// Port 0 lets the system choose a free one, which is known once the server listens. The address
// must therefore be read after this wait, and before the environment below is built from it.
await once(encyclopedia.listen(0, '127.0.0.1'), 'listening');
const { port } = encyclopedia.address() as AddressInfo;
test.override({ environment: { QM_ENCYCLOPEDIA: `http://127.0.0.1:${port}` } });
test.afterAll(() => void encyclopedia.close());

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
/**
 * The part of a card that opens it carries `aria-expanded`; its text is compared as the event's
 * title.
 */
const eventTitles = (page: Page) => page.getByTestId('tl-event').locator('[aria-expanded]');

async function openTimeline(page: Page): Promise<void> {
  await page.locator('[data-qm-nav="TIMELINE"]').click();
  await page.getByTestId('tl-search').waitFor();
}

test('events are filtered, read, edited and reset', async ({ page }) => {
  await openTimeline(page);
  await button(page, 'Life of Jesus').click();
  await button(page, 'Passover').click();
  // The array fixes the order as well as the choice: both filters hold together, and a fourth
  // event would fail.
  await eventually(() => eventTitles(page).allInnerTexts()).toEqual([
    'Triumphal Entry',
    'The Last Supper',
    'Crucifixion',
  ]);
  await button(page, 'Tabernacles').click();
  await button(page, 'Clear search and filters').click();
  // The full count shows that clearing lifts the era along with the feasts, not just the last
  // filter pressed.
  await eventually(() => eventTitles(page).count()).toBe(55);

  await button(page, 'Jude Written').press('Enter');
  const detail = page.getByTestId('tl-event-detail');
  await detail
    .getByRole('button', { name: /^Jude \d/ })
    .first()
    .click();
  await page
    .getByTestId('verse-popup')
    .getByText(/^Jude 1:\d/)
    .waitFor();
  await page.keyboard.press('Escape');

  await button(page, 'Edit details').click();
  await page.getByLabel('Title').fill('Jude writes');
  // Its card is filtered away, which hides nothing in the others, and the draft is still there after.
  await button(page, 'Creation & Fall').click();
  await button(page, 'The Fall').click();
  await detail.getByText('Why This Matters').waitFor();
  await button(page, 'All Eras').click();
  await button(page, 'Save').click();
  // The card is found by its new name, which proves the save. The reset then has to bring the old
  // name back, so the edit lies over the built-in entry without replacing it.
  await button(page, 'Jude writes').waitFor();
  await button(page, '↺ Reset this entry to default').click();
  await button(page, 'Jude Written').waitFor();
});

test('the search shows its first hit, and the first button leads back from every view', async ({
  page,
}) => {
  await openTimeline(page);
  await page.getByTestId('tl-search').fill('jude written');
  const hit = button(page, 'Jude Written');
  // The whole card must lie within the window: a top of -5 fails, and so does a bottom edge below
  // the window's height.
  const isInView = () =>
    hit.evaluate((card) => {
      const { top, bottom } = card.getBoundingClientRect();
      return top > 0 && bottom < innerHeight;
    });
  await eventually(isInView).toBe(true);
  await page.getByTestId('tl-search').press('Enter');
  // Both locators must match one element, so this waits until Enter has moved the focus from the
  // search to the card.
  await hit.and(page.locator(':focus')).waitFor();
  for (const view of ['tl-world', 'tl-layers']) {
    await page.getByTestId(view).click();
    // The card must be seen to go first, or the wait after the way back could be met before the
    // view had changed.
    await hit.waitFor({ state: 'hidden' });
    await page.getByTestId('tl-biblical').click();
    await hit.waitFor();
  }
});

test.runIf(hasContent(TIMELINE_LAYERS_FILE))(
  'a search that only the layers answer leads there',
  async ({ page }) => {
    await openTimeline(page);
    await page.getByTestId('tl-search').fill('nehemiah returns');
    await page.getByTestId('tl-in-layers').click();
    await button(page, /Nehemiah returns to Persia/).waitFor();
  },
);

test('a timeline of one’s own is kept over a restart', async ({ app, page }) => {
  await openTimeline(page);
  await button(page, '+ New').click();
  // Typed at the keyboard and not into a named field, so the dialog has to set the focus itself,
  // and Enter has to lead on to the next field.
  await page.keyboard.type(' Acts ');
  await page.keyboard.press('Enter');
  await page.keyboard.type('The first church');
  await button(page, 'Create').click();
  await button(page, '+ Add Entry').click();
  await page.keyboard.type('Pentecost');
  await page.keyboard.press('Enter');
  await page.keyboard.type('AD 30');
  await page.getByRole('dialog').getByRole('button', { name: 'Save' }).click();
  await button(page, 'Edit Pentecost').click();
  await page.getByLabel('Year / Date').fill('AD 33');
  await button(page, 'Save').click();
  await page.getByRole('article').getByText('AD 33').waitFor();

  // An entry may have its place below what fits into the window.
  await page.setViewportSize({ width: 1000, height: 360 });
  await button(page, '+ Add Entry').click();
  await page.keyboard.type('Rome');
  await page.getByLabel('Year / Date').fill('AD 60');
  await button(page, 'Save').click();
  const top = async () => (await button(page, 'Rome').boundingBox())?.y;
  // With a window 360 high, a top edge under 340 leaves at least 20 pixels of the new entry in
  // sight. Without a box the value is undefined, which doesn't pass either.
  await eventually(top).toBeLessThan(340);

  // The restart gives a new page, and the checks after it have to use that one.
  const restarted = await app.restart();
  await button(restarted, 'Acts').click();
  await button(restarted, 'Pentecost').waitFor();
});

test.runIf(hasContent(WORLD_EVENTS_FILE))(
  'what the encyclopedia has said of a world event is there without it',
  async ({ page }) => {
    const dialog = page.getByTestId('wiki-dialog');
    await openTimeline(page);
    await page.getByTestId('tl-world').click();
    // The order matters. The first round shows that nothing is known yet, the second fetches the
    // summary, and the third can show it just because it was kept, as the server drops the
    // connection again.
    for (const [online, text] of [
      [false, 'The Wikipedia summary needs a connection.'],
      [true, 'The first battle told in detail.'],
      [false, 'The first battle told in detail.'],
    ] as const) {
      isOnline = online;
      await page.getByTestId('world-item').first().click();
      await dialog.getByText(text).waitFor();
      await page.keyboard.press('Escape');
      // The next round clicks the same item, so the dialog must be gone, and its old text can't be
      // taken for the new.
      await dialog.waitFor({ state: 'detached' });
    }

    await button(page, 'Compare with Scripture').click();
    await button(page, 'Temple Destroyed').click();
    await page.getByTestId('tl-event-detail').getByText('Luke 21').waitFor();
  },
);

test.runIf(hasContent(TIMELINE_LAYERS_FILE, '/xml-v3/barrows-companion-to-the-bible'))(
  'an entry of a layer leads to the words that bear it out',
  async ({ page }) => {
    await openTimeline(page);
    await page.getByTestId('tl-layers').click();
    await page.getByTestId('layer-toggle-bible-text').click();
    await page.getByTestId('layer-search').fill('peshitta');
    await page.getByTestId('layer-entry').getByRole('button').first().click();
    const source = page.getByTestId('cite-library').getByRole('button');
    await source.click();
    const words = page.getByText('6. The ancient Syriac version');
    await words.waitFor();

    // The reader may have gone on since: the same link leads back.
    const reader = page.getByTestId('library-reader-content');
    // The wheel turns what lies under the mouse, so the pointer has to be over the reader first.
    await reader.hover();
    await scrollWith(page, () => page.mouse.wheel(0, 5000));
    const isInView = () =>
      words.evaluate((element) => {
        const { top } = element.getBoundingClientRect();
        return top > 0 && top < innerHeight;
      });
    // The words must have left the window, or the last check would pass even if the link did
    // nothing.
    await eventually(isInView).toBe(false);
    await page.locator('[data-qm-nav="TIMELINE"]').click();
    // The entry isn't searched for or opened again: the locator finds its link as it was left on
    // the timeline.
    await source.click();
    await eventually(isInView).toBe(true);
  },
);
