/*
 * Asks for words by sending the app's own events into the page, then checks what the word study
 * shows and remembers. Much of it rests on the history of a study, which is read from an attribute
 * as a place and a count. The tests cover that history across a restart and between two tabs, the
 * ways in from a word card, the search by English word, and the open sections.
 */
import { hasContent } from '@content/checks/hasContent';
import type { Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';
import { drag } from './workspace';

/**
 * The tests below look words up in this content, so they are skipped where it is absent.
 */
const isBuilt = hasContent('/data/morph/', '/data/wordstudy/', '/data/greekNT/');

const AGAPE = { strong: 'G26', lemma: 'ἀγάπη', lang: 'greek' };
const LOGOS = { strong: 'G3056', lemma: 'λόγος', lang: 'greek' };
const HESED = { strong: 'H2617', lemma: 'חֶסֶד', lang: 'hebrew' };

/**
 * evaluate takes a single argument, so the event name and its detail travel as a pair. The promise
 * settles once the event is dispatched, not when the screen has changed, so callers wait for what
 * they expect to see.
 */
function ask(page: Page, data: object, event = 'qm-navigate-module'): Promise<boolean> {
  return page.evaluate(([event, detail]) => dispatchEvent(new CustomEvent(event, { detail })), [
    event,
    { module: 'WORD STUDY', data: { ...data, _ts: Date.now() } },
  ] as const);
}

async function study(page: Page, word: typeof AGAPE): Promise<void> {
  await ask(page, word, 'qm-open-in-quadrant');
  await page.getByTestId('word-study').getByText(word.strong).first().waitFor();
}

/**
 * Gives one text for each open study, in page order: the place in its history, counted from 0, and
 * the number of entries. “3/4” is the last of four.
 */
const history = (page: Page) =>
  page.getByTestId('ws-host').evaluateAll((hosts) => hosts.map((host) => host.dataset.wsHist));

async function historyList(page: Page): Promise<string[]> {
  await page.getByTestId('ws-history-nav').click({ button: 'right' });
  const entries = await page.getByTestId('ws-history-item').allTextContents();
  await page.keyboard.press('Escape');
  // The menu must be gone before the caller uses the page again.
  await page.getByTestId('ws-history-menu').waitFor({ state: 'detached' });
  return entries;
}

test.runIf(isBuilt)(
  'a restart brings back the word, and the words and searches before and after it',
  async ({ app }) => {
    await ask(app.page, AGAPE);
    // AGAPE is asked for twice in a row but makes one entry. With LOGOS, HESED and the search
    // there are four, so the place is 3, and two steps back lead to place 1, which is λόγος.
    for (const word of [AGAPE, LOGOS, HESED]) await study(app.page, word);
    await app.page.getByTestId('ws-mode-search').click();
    await eventually(() => history(app.page)).toEqual(['3/4']);
    await app.page.keyboard.press('Control+BracketLeft');
    await app.page.keyboard.press('Control+BracketLeft');
    await eventually(() => history(app.page)).toEqual(['1/4']);
    const entries = await historyList(app.page);
    // The newest entry comes first, so slice(1) leaves out the search and keeps the three words.
    expect(entries.slice(1)).toEqual(['חֶסֶד · Word', 'λόγος · Word', 'ἀγάπη · Word']);

    const page = await app.restart();
    await eventually(() => page.getByTestId('ws-hdr-title').textContent()).toBe('λόγος');
    expect(await history(page)).toEqual(['1/4']);
    expect(await historyList(page)).toEqual(entries);
  },
);

test.runIf(isBuilt)(
  'the keys go back in the tab that was used last, and in no other',
  async ({ page }) => {
    await ask(page, AGAPE);
    // In the test above, the same event added a word to the one study. With the tab pinned, it
    // opens a second study that has its own history.
    await page.getByTestId('ws-tab-pin').click();
    await ask(page, LOGOS, 'qm-open-in-quadrant');
    const second = page.getByRole('tab', { name: 'Word Study: λόγος' });
    await drag(page, second, page.locator('[data-qm-dock]'), 0.98, 0.5);
    const search = page.getByTestId('ws-mode-search');
    // Each search adds a second entry, so both studies stand at 1/2. The order of the clicks
    // counts: the second study is used last, so the keys must move that one alone.
    await search.nth(0).click();
    await search.nth(1).click();
    await eventually(() => history(page)).toEqual(['1/2', '1/2']);

    await page.keyboard.press('Control+BracketLeft');
    await eventually(() => history(page)).toEqual(['1/2', '0/2']);
    // This click only makes the first study the one used last.
    await page.getByTestId('ws-hdr-title').first().click();
    await page.keyboard.press('Control+BracketLeft');
    await eventually(() => history(page)).toEqual(['0/2', '0/2']);
  },
);

test.runIf(isBuilt)(
  'a word card leads to the study of its word, and can stay as a tab',
  async ({ page }) => {
    await openScreen(page, 'ORIGINAL LANGUAGES', { book: 'John', chapter: 3 });
    const word = page.locator('[data-key="16.2"] [lang="grc"]');
    await word.click();
    await page.getByTestId('word-card-open-tab').click();
    await page.getByText('PINNED WORD').waitFor();
    await page.getByTitle('Close this pinned word').click();

    await word.click();
    await page.getByTestId('card-search-every-form').click();
    // The search is the first and only entry of the study, with no word entry before it.
    await eventually(() => history(page)).toEqual(['0/1']);
    // Below the fixed band, whatever stands above the results.
    const boxOf = (testId: string) => page.getByTestId(testId).boundingBox();
    // The number is the gap between the lower edge of the band and the top of the results. A band
    // at 100 that is 40 high and results at 150 give 10, which passes; a negative gap would mean
    // that the band covers them.
    await eventually(async () => {
      const [band, results] = [await boxOf('morph-band'), await boxOf('morph-book-bars')];
      return band && results && results.y - band.y - band.height;
    }).toSatisfy((distance) => distance >= 0 && distance < 20);
    await page.getByRole('tab', { name: 'Greek NT' }).click();
    await word.click();
    await page.getByTestId('card-word-study').click();
    const title = () => page.getByTestId('ws-hdr-title').textContent();
    await eventually(title).toBe('ἀγαπάω');
    await page.getByTestId('ws-mode-search').click();
    // Only the number is given, so the lemma in the title has to be found from it.
    await ask(page, { strong: 'G25' });
    await eventually(title).toBe('ἀγαπάω');
  },
);

test.runIf(isBuilt)(
  'every form of an English word finds the same Greek and Hebrew ones',
  async ({ page }) => {
    await ask(page, { view: 'english', english: 'loveth' });
    const numbers = () =>
      page.getByTestId('ew-row').evaluateAll((rows) => rows.map((row) => row.dataset.strongs));
    // The rows are read at once, without waiting, so the list must be there first.
    await page.getByTestId('ew-rows').waitFor();
    const found = await numbers();
    expect(found).toEqual(expect.arrayContaining(['G25', 'G26', 'H157']));

    await page.getByTestId('ew-input').fill('love');
    await page.keyboard.press('Enter');
    // The closing quotation mark keeps this from matching “loveth”, so the old rows are not taken
    // for the new ones.
    await page.getByText('under “love”').waitFor();
    expect(await numbers()).toEqual(found);
    await page.getByTestId('ew-input').fill('123');
    await page.keyboard.press('Enter');
    await page.getByText('The KJV has no Greek or Hebrew word under “123”.').waitFor();

    // The KJV spells this word without the “a”, so the modern spelling has to lead to the older
    // one.
    await page.getByTestId('ew-input').fill('steadfastness');
    await page.keyboard.press('Enter');
    await page
      .getByText(/as “stedfast(ness)?”/)
      .first()
      .waitFor();
  },
);

test.runIf(isBuilt)('sections that are open stay open after a restart', async ({ app }) => {
  await ask(app.page, AGAPE);
  await app.page.getByRole('button', { name: 'Open every section' }).click();
  const page = await app.restart();
  await page.getByRole('button', { name: 'Close every section' }).waitFor();
  const toggles = page.locator('[data-testid^="ws-depth-toggle-"]');
  const open = () => toggles.evaluateAll((all) => all.map((it) => it.ariaExpanded));
  // nth counts from 0, so this waits for the tenth toggle before all are read. In the set, one
  // closed section would add “false” and fail the check, and so would finding no toggles.
  await toggles.nth(9).waitFor();
  expect(new Set(await open())).toEqual(new Set(['true']));
});
