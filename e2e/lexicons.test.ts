/*
 * Drives the lexicon screens in a real page, from opening a word to the verses where it occurs.
 * The tests share no state, and each is skipped where its lexicon data is not installed. Screens
 * fill in after they open, so texts are read through functions that are asked again until they
 * give the expected value.
 */
import type { Page } from 'playwright-core';
import { hasContent } from '../content/checks/hasContent';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';

const hasGreek = hasContent('/data/greeklex/lemmas.json');
const hasHebrew = hasContent('/lexicon/hebrew-lexicon-master.json');

test.runIf(hasGreek)(
  'a number below 1000 opens its own word; Back leads to the last',
  async ({ page }) => {
    // Looks the card up anew on each call; a text read once could still be that of the word
    // before.
    const lemma = () => page.getByTestId('greek-entry-card').locator('[lang]').first().innerText();
    await openScreen(page, 'LEXICON', { strongs: 'G26' });
    await eventually(lemma).toBe('ἀγάπη');
    // G26 is also how longer numbers such as G260 begin, so a single card shows that only the
    // number itself was matched.
    expect(await page.getByTestId('greek-entry-card').count()).toBe(1);

    await openScreen(page, 'LEXICON', { lemma: 'λόγος' });
    await eventually(lemma).toBe('λόγος');
    await openScreen(page, 'LEXICON', { lemma: 'θεός' });
    await eventually(lemma).toBe('θεός');
    // Three words have been opened by now, so Back must lead to the second, not to the first.
    await page.getByRole('button', { name: 'Back to the previous word' }).click();
    await eventually(lemma).toBe('λόγος');
  },
);

test.runIf(hasGreek)(
  'a lexicon chosen in one view shows in all, and after a restart',
  async ({ launch }) => {
    const app = await launch();
    await openScreen(app.page, 'LEXICON', { strongs: 'G26' });
    // Takes the page as an argument because the restart gives another one, and a locator belongs
    // to the page it was made from.
    const chosen = (page: Page) => page.locator('[data-testid=lexicon-chooser] select');
    // The first view has to be there before the choice is made in the other; only then does the
    // check show that an open view follows.
    await chosen(app.page).waitFor();
    await openScreen(app.page, 'ORIGINAL LANGUAGES', { view: 'lexicon' });
    await app.page.getByTestId('lex-source-abbott').click();
    await eventually(() => chosen(app.page).first().inputValue()).toBe('abbott');

    const page = await app.restart();
    await page.getByRole('tab', { name: 'Lexicon' }).click();
    await eventually(() => chosen(page).first().inputValue()).toBe('abbott');
  },
);

test.runIf(hasHebrew)(
  'from a Hebrew word to the verses of one part of the Bible',
  async ({ page }) => {
    await openScreen(page, 'HEBREW LEXICON');
    await page.getByText(/^[\d,]+ words • Strong’s \(1890\) and Brown–Driver–Briggs/).waitFor();
    const rows = page.getByTestId('hebrew-lexicon-row');
    expect(await rows.count()).toBe(100);
    // A row far down the list, so that coming back to the top of the list instead of to the old
    // place would leave it below the window.
    await rows.nth(60).click();
    await page.getByRole('button', { name: 'Back to list' }).click();
    const isInView = (row: Element) => row.getBoundingClientRect().top < innerHeight;
    expect(await rows.nth(60).evaluate(isInView)).toBe(true);
    // The small h is on purpose: case must not matter. H306 is also the beginning of H3068, so the
    // exact number has to come first in both searches.
    await page.getByPlaceholder(/^Search Hebrew/).fill('h306');
    await eventually(() => rows.first().locator('code').innerText()).toBe('H306');
    await page.getByPlaceholder(/^Search Hebrew/).fill('H3068');
    await eventually(() => rows.first().locator('code').innerText()).toBe('H3068');
    await rows.first().click();

    await page.getByText(/^OT Distribution \([\d,]+ occurrences\) — click a bar/).waitFor();
    await page.getByRole('button', { name: /^Torah/ }).click();
    await page.getByRole('button', { name: /^Gen 2:4/ }).click();
    const popup = page.getByTestId('verse-popup');
    // The class [\s\S] also matches line breaks, which a dot would not, and the heading and the
    // verse may stand on different lines.
    await eventually(() => popup.innerText()).toMatch(/Genesis 2:4[\s\S]*the LORD God made/);
  },
);
