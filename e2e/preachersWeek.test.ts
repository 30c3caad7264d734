/*
 * Drives the running app through three long journeys, each crossing several screens, and checks at
 * the far end that what was entered early on is still there. Within a test the steps build on one
 * another: a sheet filled from a verse, a commentary and a debate becomes a PDF, a class and a
 * plan outlive a killed host, and a note reaches a second launch through a shared service. The
 * tests that need built content run only where hasContent finds it. The save dialogs write into
 * one temporary home folder, which the whole file shares and removes after the last test.
 */
import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { hasContent } from '@content/checks/hasContent';
import type { Page } from 'playwright-core';
import { acceptSaving } from './acceptSaving';
import { openBible, pickChapter, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';
import { pagesOfPdf } from './pagesOfPdf';
import { makeProfile, removeProfile } from './profile';
import { syncNow } from './sync';

/** The save dialog starts in the user's own folder. */
const home = makeProfile();
// The home folder is taken from HOME on Unix systems and from USERPROFILE on Windows, so both
// point to the temporary folder.
test.override({ environment: { HOME: home, USERPROFILE: home } });
test.afterAll(() => removeProfile(home));

const open = (page: Page, key: string) => page.locator(`[data-qm-nav="${key}"]`).click();
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** The sheet that was used last is chosen. */
async function addToSheet(page: Page): Promise<void> {
  // Waiting until the dialog is gone shows that the click was taken, and keeps the next step from
  // meeting a page that is still covered.
  const dialog = page.getByRole('dialog', { name: 'Add to sheet' });
  await dialog.getByRole('button', { name: 'Add', exact: true }).click();
  await dialog.waitFor({ state: 'detached' });
}

test.runIf(
  hasContent('/data/greekNT/', '/data/wordstudy/', '/data/verse-index/', '/data/debates/text/'),
)(
  'a verse leads to its Greek, a commentary and a debate, whose words leave in a manuscript as a PDF',
  async ({ page }) => {
    await openBible(page);
    await pickChapter(page, 'Acts', 2);
    await word(page, 38, 0).click();
    await page.getByTestId('verse-add-sheet').click();
    await page.getByPlaceholder('Sheet title').fill('Baptism');
    await page.keyboard.press('Enter');
    await page.getByText('Added to “Baptism”').waitFor();

    await word(page, 38, 0).click();
    await page.getByText('Word by word — Greek').click();
    await page.locator('#greek-verse-38 [lang="grc"]', { hasText: 'βαπτισθήτω' }).click();
    await page.getByTestId('card-word-study').click();
    // The verse has the inflected form βαπτισθήτω, while the study must open under the dictionary
    // form βαπτίζω.
    await eventually(() => page.getByTestId('ws-hdr-title').textContent()).toBe('βαπτίζω');
    await page.getByText('What do the lexicons say?').click();
    await page.getByText('to dip').first().waitFor();

    await openScreen(page, 'VERSE STUDY', { verseRef: 'Acts 2:38' });
    // The name has to end in a middle dot and a number, as "Title · 12" does; of several such
    // buttons the first is taken.
    await button(page, / · \d+$/)
      .first()
      .click();
    // A dispatched event reaches the element directly, without the checks for visibility and for
    // covering elements that click() makes.
    await page.getByText('+ sheet', { exact: true }).first().dispatchEvent('click');
    await addToSheet(page);
    await openScreen(page, 'DEBATES', { debateId: 'deb-coppin-rosewell', sessionIndex: 1 });
    // The press method focuses its element first, so this part of the journey runs by keyboard
    // alone.
    await page.getByTestId('para-study-open').first().press('Space');
    await page.getByText('Add to study sheet').press('Enter');
    await addToSheet(page);

    await open(page, 'START_WRITING');
    await page.getByTestId('doc-title').fill('Baptism');
    await page.locator('[data-block-id]').nth(1).click();
    await button(page, 'Insert from a study sheet').click();
    const items = page.getByTestId('insert-item');
    // The verse, the commentary passage and the debate paragraph make three. The count is polled
    // first because items.all() doesn't wait: it returns whatever is in the list at that moment.
    await eventually(() => items.count()).toBe(3);
    for (const item of await items.all()) await item.getByRole('button').click();
    // A name given as a string also matches part of a longer name, so several buttons may answer
    // to it.
    await button(page, 'Close').last().click();
    await page.getByText('Save as', { exact: true }).click();
    const save = () => page.getByTestId('sw-save-pdf').click();
    const pages = await pagesOfPdf(await acceptSaving(page, join(home, 'Baptism.pdf'), save));
    // Each string vouches for one of the three items. The pages are joined because a source may
    // stand on any of them.
    for (const source of [
      'Acts 2:38 (KJV)',
      'International Standard Bible',
      'A Blow at the Serpent',
    ])
      expect(pages.join(' ')).toContain(source);
  },
);

test('a class is prepared and printed, a verse learned and a plan ticked, and a crash takes none of it', async ({
  launch,
}) => {
  // The test needs the host process and a second start, which the page fixture alone would not
  // give it.
  const app = await launch();
  const { page } = app;
  await open(page, 'CURRICULUM_STUDIO');
  await button(page, /^Weekly course/).click();
  await page.getByLabel('Curriculum Name').fill('Acts for beginners');
  await button(page, /^1 Lesson/).click();
  await page.getByLabel('Lesson Title').fill('Repent and be baptized');
  await button(page, 'Print PDF').click();
  const pdf = await acceptSaving(page, join(home, 'Acts for beginners.pdf'), () =>
    button(page, /^Full Curriculum/).click(),
  );
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  // Read as latin1, each byte becomes one character, so binary data can be matched as text. The s
  // flag lets the dot cross line ends; a file that was cut short would lack the closing mark.
  expect(readFileSync(pdf, 'latin1')).toMatch(/^%PDF.*%%EOF\s*$/s);
  await button(page, 'Save to My Study').click();
  await button(page, 'Saved!').waitFor();

  await openBible(page);
  await pickChapter(page, 'John', 11);
  await word(page, 35, 0).click();
  await page.getByText('Add to memory').click();
  await button(page, 'Full Verse').click();
  // John 11:35 has two words, so the first and the last field are the whole verse.
  const blanks = page.getByTestId('mem-flashcard').getByRole('textbox');
  await blanks.first().fill('Jesus');
  await blanks.last().fill('wept');
  await button(page, 'Check Answer').press('Enter');
  await page.getByText('A+ — 100%').waitFor();
  await page.keyboard.press('Enter');
  await page.getByText('Session Avg: 100%').waitFor();

  await open(page, 'READING PLANS');
  await page.getByTestId('rp-new').click();
  await button(page, 'Create Plan').click();
  await button(page, 'Show the readings').click();
  await page.getByLabel(/^Day 1: /).check();
  // One reading of 25 is 4 percent. Waiting for the figure shows that the tick has been counted
  // before the host is killed.
  await page.getByText('1 / 25 (4%)').waitFor();

  // The listener is set up before the kill, so that the exit can't be missed. A process can't
  // catch SIGKILL, so the host gets no chance to save on its way out: what is found later had been
  // stored already.
  const ended = once(app.host, 'exit');
  app.host.kill('SIGKILL');
  await ended;
  // The old page belonged to the killed host; from here on only the new one can be used.
  const next = await app.start();
  await open(next, 'READING PLANS');
  await next.getByText('1 / 25 (4%)').waitFor();
  await open(next, 'MEMORIZE');
  await button(next, 'Back to Categories').click();
  await next.getByText('1/1 mastered').waitFor();
  await open(next, 'CURRICULUM_STUDIO');
  await next.getByText('Repent and be baptized').waitFor();
  expect(await next.getByLabel('Curriculum Name').inputValue()).toBe('Acts for beginners');
});

test.runIf(hasContent('/data/library_search.db', '/data/library-catalog.json'))(
  'a question leads to a book; its hashtag and a note are found from the verse, in Notes, in Everything and on a second device',
  async ({ launch, service }) => {
    // Both launches in this test get the same service, which is what joins the two devices.
    const { page } = await launch({ service });
    await page.getByTestId('top-search').fill('What is the purpose of baptism?');
    await page.getByTestId('top-search').press('Enter');
    await button(page, 'Open source at this passage').first().click();
    await button(page, 'Tag this section or book').click();
    await page.getByRole('textbox', { name: 'Hashtag' }).fill('washing');
    await page.keyboard.press('Enter');

    await openBible(page);
    await pickChapter(page, 'Acts', 2);
    await word(page, 38, 0).click();
    await page.getByText('Add verse to note').click();
    const field = page.getByTestId('verse-note-text');
    // The field may be disabled at first, and keys typed before it is enabled would be lost.
    await eventually(() => field.isEnabled()).toBe(true);
    await field.pressSequentially('For the remission of sins. #washing');
    // The note has to be stored before Escape closes its field, since the following screens look
    // for it.
    await page.getByText('Saved', { exact: true }).waitFor();
    await page.keyboard.press('Escape');

    await openScreen(page, 'VERSE STUDY', { verseRef: 'Acts 2:38' });
    await page.getByText('1 note linked to this verse').waitFor();
    await button(page, /^#washing/).click();

    await open(page, 'NOTES');
    // The dot in the pattern accepts any sign between chapter and verse. Text in hidden tabs stays
    // in the document, hence the filter for what is visible.
    const note = page.getByText(/^Acts 2.38 — \d/).filter({ visible: true });
    await note.waitFor();
    // The first device is checked before the sync, so a failure on the second points to the sync
    // and not to the search.
    await expectNoteAndHashtag(page);

    await syncNow(page);
    const laptop = await launch({ service });
    await expectNoteAndHashtag(laptop.page);
  },
);

/**
 * Finds the note by words from its body and recognizes it by its reference, then looks for the
 * hashtag among the library tags. It returns nothing: a wait that runs out fails the test.
 */
async function expectNoteAndHashtag(page: Page): Promise<void> {
  await open(page, 'MY_STUDY');
  await page.getByTestId('mys-everything').click();
  await page.getByTestId('mys-ev-search-input').fill('remission of sins');
  await page.getByTestId('mys-ev-item').filter({ hasText: 'Acts 2' }).waitFor();
  await openScreen(page, 'LIBRARY TAGS', {});
  await page.getByText('#washing').filter({ visible: true }).first().waitFor();
}
