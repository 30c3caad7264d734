/*
 * Drives the Research screen through one continuous visit, skipped unless the built data is there.
 * A verse is opened, a word number is looked up and its lexicon entry opened, then the trail leads
 * back to the verse. From there an excerpt is added as evidence and looked for in the document.
 * Each stage starts from the state the one before it left.
 */
import { PEOPLE_INDEX_FILE } from '@contract/people';
import { hasContent } from '../content/checks/hasContent';
import { eventually, test } from './fixture';

const isBuilt = hasContent(
  ...['/data/library_search.db', '/data/topics.json', '/data/tsk-cross-references.json'],
  ...['/data/morph/', '/data/lexicon-greek.json', '/lexicon/', PEOPLE_INDEX_FILE],
);

test.runIf(isBuilt)(
  'from a verse to a word and its lexicon, and from an excerpt into a document',
  async ({ page }) => {
    await page.getByRole('button', { name: 'Start Writing', exact: true }).click();
    await page.getByRole('button', { name: 'Research', exact: true }).click();
    const box = page.getByTestId('research-input');
    await page.getByRole('button', { name: 'Romans 8:29' }).click();
    const verses = page.getByTestId('verse');
    await eventually(() => verses.first().innerText()).toMatch(
      /^Romans 8:29 the verse asked\s+For/,
    );
    await eventually(() => verses.nth(1).innerText()).toContain('Treasury cross reference');

    await box.fill('G4268');
    await box.press('Enter');
    const word = page.getByTestId('word-G4268');
    await word.getByRole('button', { name: 'Lexicon' }).click();
    await page.getByRole('tab', { name: 'Lexicon' }).waitFor();
    await page.getByTestId('trail-back').click();
    // The way back must also restore the query, because the steps below use the verse's sections
    // again.
    await eventually(() => box.inputValue()).toBe('Romans 8:29');

    const voices = page.getByTestId('section-voices');
    await voices.scrollIntoViewIfNeeded();
    // The input must stay in view while the results scroll: its top edge may not go above the
    // window.
    await eventually(async () => (await box.boundingBox())?.y).toBeGreaterThan(0);
    const excerpt = await voices.getByTestId('excerpt').first().innerText();
    await voices.getByRole('button', { name: '+ use as evidence' }).first().click();
    await voices.getByText('✓ added as evidence').waitFor();
    await page.getByRole('tab', { name: 'Start Writing' }).click();
    // Skips the first word and takes the next five: "a b c d e f g" gives "b c d e f".
    const words = excerpt.split(' ').slice(1, 6).join(' ');
    await page.locator('[contenteditable]', { hasText: words }).locator('i').waitFor();
  },
);
