/*
 * Runs searches by word form in the word study screen and checks the results by their count, their
 * verses and the saved table. Each test opens the search afresh, and most wait for the result band
 * or the marked words before reading them, because results come in later. The first test also
 * writes a file, so the app is given a home folder of its own, which is removed at the end.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { hasContent } from '@content/checks/hasContent';
import type { Page } from 'playwright-core';
import { acceptSaving } from './acceptSaving';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';
import { makeProfile, removeProfile } from './profile';

/** The save dialog starts in the user's own folder. */
const home = makeProfile();
// Windows looks up the home folder in `USERPROFILE`, other systems in `HOME`.
test.override({ environment: { HOME: home, USERPROFILE: home } });
test.afterAll(() => removeProfile(home));

const hasCorpora = hasContent('/data/morph/', '/data/greekNT/', '/data/hebrewOT/');

async function openSearch(page: Page): Promise<void> {
  await openScreen(page, 'WORD STUDY', { view: 'search' });
  await page.getByTestId('morph-guide').waitFor();
}

test.runIf(hasCorpora)(
  'a search is saved as a table with a row for each result',
  async ({ page }) => {
    await openSearch(page);
    await page.getByTestId('ready-aor-imp-paul').click();
    const band = page.getByTestId('morph-band');
    await eventually(() => band.innerText()).toMatch(
      /^Aorist imperatives in Paul’s letters — \d+ results in \d+ verses/,
    );
    // Read from the band rather than written down here, so the table is measured against what the
    // screen itself claims.
    const total = Number(/— (\d+) results/.exec(await band.innerText())?.[1]);

    await page.getByTestId('morph-more').click();
    const name = 'morphology-Aorist imperatives in Paul’s letters-SBLGNT.csv';
    const save = () => page.getByTestId('morph-csv').click();
    const file = await acceptSaving(page, join(home, name), save);
    // The line break at the end is cut off first, or the split would yield an empty row and the
    // count would be one too high.
    const rows = readFileSync(file, 'utf8').trimEnd().split('\r\n');
    // One row more than there are results, for the column heads; `rows[1]` is therefore the first
    // result.
    expect(rows).toHaveLength(total + 1);
    expect(rows[1]).toMatch(/^Romans \d+:\d+,Romans,\d+,\d+,\p{L}+[^,]*,\p{L}+,G\d+,verb aorist/u);
  },
);

test.runIf(hasCorpora)(
  'a Hebrew result opens the verse that the English Bible has there',
  async ({ page }) => {
    await openSearch(page);
    await page.getByTestId('ready-chesed').click();
    await page.getByTestId('morph-book-bars').getByLabel('Joel: 1').click();
    const verses = page.getByTestId('morph-bar-verses');
    await eventually(() => verses.innerText()).toMatch(/Joel 2:13\s+And rend your heart/);

    await page.getByLabel('Psalms: 127').click();
    // The Hebrew Bible counts the heading of this psalm as a verse, so its 5:8 is 5:7 in English,
    // and that is what must open.
    await verses.getByText('Psalms 5:7 (Hebrew 5:8)').click();
    await page.getByText('Psalms 5:7', { exact: true }).waitFor();
  },
);

test.runIf(hasCorpora)(
  'an advanced search turns its pages, and finds two words in one clause',
  async ({ page }) => {
    await openSearch(page);
    await page.getByTestId('mode-menu').click();
    await page.getByTestId('mode-advanced').click();
    // Rows count from 0. The word is typed without accents, and picked from the offered list with
    // them.
    async function pickWord(row: number, typed: string, lemma: string) {
      await page.getByTestId(`morph-row-${row}`).getByRole('combobox').first().fill(typed);
      await page.getByRole('option', { name: lemma }).first().click();
    }
    await pickWord(0, 'πιστευω', 'πιστεύω');
    await page.getByTestId('morph-search').click();
    await page.getByRole('button', { name: 'Next' }).click();
    // The second page starts at 51, as a page holds fifty.
    await eventually(() => page.getByTestId('morph-page').innerText()).toMatch(/^51–100 of \d+$/);

    await page.getByRole('button', { name: 'Add a word' }).click();
    await pickWord(1, 'εις', 'εἰς');
    await page.getByLabel('then').selectOption({ label: 'within 4 words' });
    await page.getByLabel('in the same clause').check();
    await page.getByTestId('morph-search').click();
    const marked = page.getByTestId('morph-hit-word');
    // The first search marked no εἰς, so waiting for it makes sure that the new results have
    // replaced the old.
    await eventually(() => marked.allInnerTexts()).toEqual(
      expect.arrayContaining(['πιστευόντων', 'εἰς']),
    );
    // Leaves out forms of πιστεύω, with or without the accent on the iota, and εἰς itself.
    // Whatever remains was marked wrongly.
    const others = (await marked.allInnerTexts()).filter((word) => !/π[ιί]στ|^εἰς$/.test(word));
    expect(others).toEqual([]);
  },
);

test.runIf(hasCorpora)('a search for a clause part says what it still needs', async ({ page }) => {
  await openSearch(page);
  await page.getByTestId('start-use').click();
  await page.getByTestId('role-s').click();
  const step = page.getByTestId('step-usefields');
  // A part of the clause alone is not enough for a search; the hint goes once a kind of word is
  // chosen too.
  await eventually(() => step.innerText()).toContain('to see the results.');
  await step.getByText('naming word').click();
  await eventually(() => page.getByTestId('morph-band').innerText()).toMatch(
    /^Nouns as part of the subject — [\d,]+ results/,
  );
  expect(await step.innerText()).not.toContain('to see the results.');
});

test.runIf(hasCorpora)('a search waits for the connection', async ({ launch }) => {
  const { page } = await launch();
  // Blocked before the search is opened, so that none of its tables can have been loaded already.
  await page.route('**/data/morph/**', (route) => route.abort());
  await openSearch(page);
  await page.getByTestId('ready-baptizo').click();
  const error = page.getByTestId('morph-load-error');
  await eventually(() => error.innerText()).toContain('Your search is kept.');

  await page.unroute('**/data/morph/**');
  await page.getByTestId('morph-retry').click();
  // Nothing is chosen again after the retry, so the 77 results must come from the search that was
  // kept.
  await eventually(() => page.getByTestId('morph-band').innerText()).toMatch(/77 results/);
});
