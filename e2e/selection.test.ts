/*
 * Selects text in the page with the mouse, as a user does, and reads the pop-up that explains the
 * selection. The dictionary tests run only where their content is present, and read the pop-up's
 * heading, its entry and the text it took from the selection. One test counts pop-ups instead, to
 * show which selections open none. The last one drags selected words about within a field and
 * between fields.
 */
import { hasContent } from '@content/checks/hasContent';
import type { Locator, Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';
import { pausesOver } from './timers';
import { drag } from './workspace';

/** A double click is over by then. */
const OPENS_AFTER_MS = 250;

const popup = (page: Page) => page.locator('[data-seltranslate]');

async function openGreek(page: Page): Promise<Locator> {
  await openScreen(page, 'ORIGINAL LANGUAGES', { book: 'John', chapter: 5, verse: 24 });
  return page.locator('#greek-verse-24 [lang="grc"]');
}

/** Drags from the beginning of one element to the end of another. */
async function select(page: Page, from: Locator, to = from): Promise<void> {
  // The mouse takes coordinates of the window, as boundingBox gives them, so the scrolling has to
  // come before the measuring.
  await from.scrollIntoViewIfNeeded();
  const [first, last] = [await from.boundingBox(), await to.boundingBox()];
  if (!first || !last) throw new Error('nothing to select');
  await page.mouse.move(first.x + 1, first.y + first.height / 2);
  await page.mouse.down();
  // One pixel inside either edge keeps the pointer on the elements, and the steps between give the
  // page the moves of a real drag.
  await page.mouse.move(last.x + last.width - 1, last.y + last.height / 2, { steps: 4 });
  await page.mouse.up();
}

/** A test run refuses requests to an assistant: the account service gets this one under another name. */
async function letTranslate(page: Page): Promise<void> {
  // The replaced fetch lives in this page only until it is loaded again, so this comes after the
  // screen is opened and before Translate is pressed.
  await page.evaluate(() => {
    const send = fetch;
    globalThis.fetch = (address, request) =>
      send(String(address).replace('/ai/translate', '/translate'), request);
  });
}

test.runIf(hasContent('/data/greekNT/', '/data/lexica/greek.json'))(
  'a selected Greek word is explained, and a translation offered until the service declines',
  async ({ page }) => {
    const words = await openGreek(page);
    await letTranslate(page);
    const word = words.filter({ hasText: 'λόγον' });
    await select(page, word);
    await popup(page).getByText('λόγος: a word').waitFor();
    expect(await popup(page).locator('h2').textContent()).toBe('Greek');
    // The drag selected the word, and did not click it.
    expect(await page.getByTestId('greek-word-card').count()).toBe(0);

    await page.getByTestId('seltranslate-translate').click();
    await page.getByText('Translate is coming with the next server update.').waitFor();
    await page.keyboard.press('Escape');
    await eventually(() => popup(page).count()).toBe(0);

    // The first three words, 0 to 2, are dragged over as one passage, and the entry shown is that
    // of the last one.
    await select(page, words.nth(0), words.nth(2));
    await popup(page).getByText('λέγω — I say').waitFor();
    // Without the English that stands between the words.
    expect(await popup(page).locator('bdi').textContent()).toBe('Ἀμὴν ἀμὴν λέγω');
    // The service has declined once in this page, so Translate is not offered a second time.
    expect(await page.getByTestId('seltranslate-translate').count()).toBe(0);
  },
);

test.runIf(hasContent('/data/latinMerged/', '/data/lexica/latin.json'))(
  'a Latin passage is explained without the English under its words',
  async ({ page }) => {
    await openScreen(page, 'LATIN NT', { book: 'John', chapter: 1, verse: 3 });
    const words = page.locator('#latin-verse-1 [data-qm-word]');
    // Words 0 to 3 are the four of “In principio erat Verbum”.
    await select(page, words.nth(0), words.nth(3));
    await popup(page).getByText('principium: beginning').waitFor();
    expect(await popup(page).locator('bdi').textContent()).toBe('In principio erat Verbum');
    expect(await popup(page).locator('h2').textContent()).toBe('Latin');
  },
);

test.runIf(hasContent('/data/lexica/latin.json', '/data/lexica/german.json'))(
  'English, and what the user writes, is left alone',
  async ({ page }) => {
    await page.evaluate(() => {
      const text = document.createElement('div');
      text.style.cssText = 'position: fixed; z-index: 9999; inset: 200px; background: white';
      text.innerHTML = `<span>grace</span><br><span>constructor</span><br>
        <span>God so loved the world that he gave his only Son</span><br>
        <span contenteditable>λόγος</span><br><input value="λόγος"><br><span>Gnade</span>`;
      document.body.append(text);
      // Counts every pop-up, also one that closes at once.
      new MutationObserver((changes) => {
        const added = changes.flatMap(({ addedNodes }) => [...addedNodes]);
        const opened = added.filter(
          (it) => it instanceof Element && it.matches('[data-seltranslate]'),
        );
        // The count is kept in an attribute of the box, where the test can read it afterwards. It
        // begins at 0 when the attribute is absent.
        text.dataset.opened = String(Number(text.dataset.opened ?? 0) + opened.length);
      }).observe(document.body, { childList: true });
    });
    // In the order of the box: 0 is grace, 1 constructor, 2 the English sentence, 3 the editable
    // text, 4 the input and 5 Gnade.
    const text = page.locator('body > div > span, body > div > input');
    // From then on the dictionaries are there, and whatever opens does so at once.
    await select(page, text.nth(5));
    await popup(page).getByText('grace; graciousness').waitFor();
    for (let i = 0; i < 5; i += 1) {
      await select(page, text.nth(i));
      // That nothing opens cannot be waited for, so each selection is given the time in which a
      // pop-up would have come.
      await pausesOver(page, OPENS_AFTER_MS);
    }
    // The one is that of Gnade, and the five selections after it added none.
    expect(await page.locator('[data-opened]').getAttribute('data-opened')).toBe('1');
  },
);

test('selected text is dragged to another place of its field, and into a plain one', async ({
  page,
}) => {
  async function dragFirstWord(from: Locator, to: Locator): Promise<void> {
    const size = await from.boundingBox();
    // A double click selects a whole word. Twenty pixels from the left edge and halfway down, that
    // is the first one, Grace.
    await from.dblclick({ position: { x: 20, y: (size?.height ?? 0) / 2 } });
    await drag(page, from, to, 0.9, 0.5);
  }
  await openScreen(page, 'START_WRITING');
  const heading = page.locator('[data-block-id]').first();
  await heading.click();
  await page.keyboard.type('Grace and truth');
  await dragFirstWord(heading, heading);
  // The spaces are left open, because an editor may move or drop those around a word that is
  // dragged.
  await eventually(() => heading.innerText()).toMatch(/^\s*and truth\s*Grace$/);
  await page.keyboard.press('ControlOrMeta+z');
  await eventually(() => heading.innerText()).toBe('Grace and truth');

  await openScreen(page, 'SERMON CREATOR');
  await page.getByRole('button', { name: /^Skip/ }).click();
  const point = page.getByLabel('Point 1', { exact: true });
  await point.fill('Grace and truth');
  const introduction = page.getByPlaceholder('Hook, context');
  await dragFirstWord(point, introduction);
  await eventually(() => introduction.inputValue()).toMatch(/^Grace ?$/);
  // The word is moved and not copied: it has to be gone from the point, with or without the space
  // that followed it.
  await eventually(() => point.inputValue()).toMatch(/^ ?and truth$/);
});
