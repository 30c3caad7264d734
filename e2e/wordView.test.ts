/*
 * Opens word studies in the running app and compares the numbers they show with the uses they
 * list. The tests go through study or studyWhole, which return only when the title carries the
 * wanted Strong number. pressEveryCount then works inside the page and hands back plain data, so
 * that the assertions stay in the test. Tests whose word data is not installed are skipped.
 */
import { hasContent } from '@content/checks/hasContent';
import type { Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';

const hasWords =
  hasContent('/data/morph/greek-nt.json') && hasContent('/data/morph/hebrew-ot.json');

async function study(page: Page, strong: string) {
  await openScreen(page, 'WORD STUDY', { strong, _ts: Date.now() });
  // The wait is for the number in the title, because a study of the word before may still be on
  // view and would otherwise be read as this one.
  await page.getByTestId('ws-title').filter({ hasText: strong }).waitFor();
}

async function studyWhole(page: Page, strong: string) {
  await study(page, strong);
  const everySection = page.getByTestId('ws-depth-all');
  // The button is pressed only while its text offers to open, so a study that is open already is
  // left as it is.
  if ((await everySection.textContent()) === 'Open every section') await everySection.click();
}

/** Presses every count of an open study, and says of which ones the list has another length. */
function pressEveryCount(page: Page) {
  return page.getByTestId('word-study').evaluate(async (view) => {
    const nextFrame = () => new Promise((resolve) => setTimeout(resolve));
    const counts = [...view.querySelectorAll<HTMLElement>('button[data-n][aria-pressed]')];
    const wrong: string[] = [];
    for (const count of counts) {
      // The lists are noted before the click, so that a new one can be told from those that were
      // open. If there was just one, the first list found is accepted even if it is old, which
      // covers a list that is filled again in place.
      const before = new Set(view.querySelectorAll('div[data-n]'));
      count.click();
      await nextFrame();
      const list = [...view.querySelectorAll<HTMLElement>('div[data-n]')].find(
        (it) => !before.has(it) || before.size === 1,
      );
      // The number at the start of the label is what the reader sees: "1,234 uses" gives "1234".
      // It must equal data-n of the button and of the list. A label without leading digits falls
      // back on data-n.
      const shown = /^[\d,]+/.exec(count.textContent ?? '')?.[0].replaceAll(',', '');
      const expected = shown ?? count.dataset.n;
      const isRight = count.dataset.n === expected && list?.dataset.n === expected;
      // For a count of 116, between 30 and 116 rows pass, and for a count of 5 just 5. A list
      // without such rows is judged by data-n alone.
      const rows = list?.querySelectorAll('button[data-ref]').length;
      // The others are drawn as they come into view.
      if (!isRight || (rows && (rows > Number(expected) || rows < Math.min(30, Number(expected)))))
        wrong.push(`${count.getAttribute('aria-label')}: ${expected}, ${list?.dataset.n}, ${rows}`);
      // Closes the list again, so that the next count starts from the same page. A button that is
      // no longer pressed is left alone, as a click would open it anew.
      if (count.getAttribute('aria-pressed') === 'true') count.click();
      await nextFrame();
    }
    return { pressed: counts.length, wrong };
  });
}

test.runIf(hasWords)('every number of a study opens as many uses', async ({ page }) => {
  for (const strong of ['G26', 'G907', 'H2617']) {
    await studyWhole(page, strong);
    await page.getByTestId('ws-usage').waitFor();
    await page.getByTestId('ws-renderings').waitFor();
    const { pressed, wrong } = await pressEveryCount(page);
    expect(wrong).toEqual([]);
    expect(pressed).toBeGreaterThan(100);
  }
});

test.runIf(hasWords)(
  'the head of a word opens its uses, and says how they were counted',
  async ({ page }) => {
    await study(page, 'G26');
    await eventually(() => page.getByTestId('ws-summary-frequency').textContent()).toBe(
      'Used 116 times in 106 verses of the New Testament. ',
    );
    await page.getByTestId('ws-summary-total').click();
    const list = page.getByTestId('ws-evidence');
    expect(await list.getByTestId('ws-evidence-toggle').textContent()).toBe('▾ Every use — 116');
    expect(await list.getByTestId('ws-evidence-how').textContent()).toBe(
      'How this was counted: MorphGNT (SBLGNT): lemma = ἀγάπη, all forms; 116 occurrences.',
    );
    const showAll = list.getByTestId('ws-evidence-all');
    expect(await showAll.textContent()).toBe('Showing 60 of 116 — show all');
    await showAll.click();
    // Positions count from zero, so this is the 61st verse, which is there only once the list has
    // grown past its first 60.
    await list.getByTestId('ws-evidence-verse').nth(60).scrollIntoViewIfNeeded();
  },
);

test.runIf(hasContent('/data/wordstudy/usage/', '/data/wordstudy/lexbooks/'))(
  'a count of uses outside the Bible says which words are counted as one',
  async ({ page }) => {
    // The wind of Acts 27:12 is written like the word for a place.
    await studyWhole(page, 'G5566');
    await page
      .getByTestId('ws-glaux')
      .getByText('Liddell-Scott-Jones has 2 words written χῶρος.')
      .waitFor();
    await studyWhole(page, 'G3056');
    // count() does not wait, so without this line zero notes would also be found on a section not
    // drawn yet.
    await page.getByTestId('ws-glaux-summary').waitFor();
    expect(await page.getByTestId('ws-homographs').count()).toBe(0);
  },
);

test.runIf(hasWords)('a use in the title of a psalm opens that psalm', async ({ page }) => {
  // "A psalm", which stands in titles only.
  await study(page, 'H4210');
  await page.getByTestId('ws-summary-total').click();
  const row = page.locator('[data-testid="ws-evidence-verse"][data-ref="Psalms 51:1"]');
  await eventually(() => row.textContent()).toContain(
    'The psalm’s title, which the English Bible does not number.',
  );
  await row.click();
  await eventually(() => page.getByTestId('ws-drawer').textContent()).toContain('Psalms 51');
});
