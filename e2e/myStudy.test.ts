/*
 * Drives My Study in a running app and checks what a reader would see: documents written, linked
 * to, deleted, imported and brought back, and marks from other screens gathered under Everything.
 * Notes and backups go in as files or buffers, while the rest is done by clicks and keys. Many
 * steps type into whatever has the focus, so the waits before them are part of the logic: without
 * one, the next step runs ahead of the app. Checks that something is absent come after a wait for
 * something that is present, since an absence cannot be waited for in the same way.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { hasContent } from '@content/checks/hasContent';
import type { Locator, Page } from 'playwright-core';
import { chooseTool, openBible, pickChapter, selectWords, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';

const openMyStudy = (page: Page) => page.locator('[data-qm-nav="MY_STUDY"]').click();
/**
 * The whole name must match. By default a part of it is enough, and “Delete” would also find a
 * longer name that contains it.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const title = (page: Page) => page.getByRole('textbox', { name: 'Title' });
const text = (page: Page) => page.getByRole('textbox', { name: 'Text' });

/** In the small editor that has just been asked for. */
async function write(page: Page, text: string): Promise<void> {
  // Keys go to whatever has the focus, so typing before the editor has taken it would lose the
  // words or put them elsewhere.
  await page.locator('[contenteditable="true"]:focus').waitFor();
  await page.keyboard.type(text);
}

/**
 * Draws one stroke along the bottom edge of the word's box, 80 pixels to the right in ten moves,
 * so that the page gets a line of points and not just a start and an end. An element that isn't
 * visible has no box, and then there is nothing to aim at.
 */
async function underline(page: Page, place: Locator): Promise<void> {
  const box = await place.boundingBox();
  if (!box) throw new Error('the word is not on view');
  await page.mouse.move(box.x, box.y + box.height);
  await page.mouse.down();
  await page.mouse.move(box.x + 80, box.y + box.height, { steps: 10 });
  await page.mouse.up();
}

test('what is typed last is kept, a new document stays open after a link, and a backup is read', async ({
  app,
}) => {
  const { page } = app;
  // The note is on disk before My Study opens. It counts under Everything as “Notes (1)”, while
  // the documents still stand at “All (0)”.
  mkdirSync(app.notesFolder, { recursive: true });
  writeFileSync(join(app.notesFolder, 'Grace.md'), 'By grace.');
  await openMyStudy(page);
  await page.getByTestId('mys-everything-panel').waitFor();
  await page.getByTestId('mys-categories').getByText('All (0)').click();
  await page.getByText('under “Everything”: Notes (1).').waitFor();
  await button(page, 'New Sermon').click();
  await title(page).and(page.locator(':focus')).waitFor();
  await page.keyboard.type('The vine');
  await text(page).fill('Abide in me.');
  // Leaves right after the last input, without “Save now”: the text has to be kept by the leaving
  // itself.
  await button(page, 'All Documents').click();
  await page.getByText('Abide in me.').waitFor();

  // Runs in the page, so it can use nothing from the test's scope. With no stored list the
  // fallback is an empty array, the id is undefined, and the check that follows fails. The event
  // is the one that `openScreen` sends.
  const id = await page.evaluate(() => {
    const [id] = JSON.parse(localStorage.getItem('qm_my_study_local_ids') ?? '[]');
    const detail = { module: 'MY_STUDY', data: { openDocId: id } };
    dispatchEvent(new CustomEvent('qm-navigate-module', { detail }));
    return id;
  });
  expect(id).toBeTruthy();
  await eventually(() => title(page).inputValue()).toBe('The vine');
  await button(page, 'All Documents').click();
  // The link above asked for “The vine” by its id. If that request were still in force, saving
  // would bring the old document back, and the title would not be “Untitled”.
  await button(page, 'New Document').click();
  await text(page).fill('Another one.');
  await button(page, 'Save now').click();
  await page.getByText('✓ Saved').waitFor();
  expect(await title(page).inputValue()).toBe('Untitled');

  await button(page, 'Delete').click();
  await page.getByRole('dialog').getByText('Delete', { exact: true }).click();
  await page.getByText('The vine').waitFor();
  // `count()` doesn't wait. The line before it makes sure that the list is already on view, or
  // zero would prove nothing.
  expect(await page.getByText('Another one.').count()).toBe(0);

  const backup = [
    { id: 'old', category: 'sermon', title: 'The door', body: 5, tags: null },
    { id: 'own', category: 'sermon', title: 'Mercy', sermonData: { sermonTitle: 'Mercy' } },
  ];
  const file = { name: 'backup.json', mimeType: 'application/json' };
  const importText = (text: string) =>
    page.getByTestId('mys-import').setInputFiles({ ...file, buffer: Buffer.from(text) });
  // Cutting nine characters takes away `Mercy"}}]`, so the JSON ends inside a string and cannot be
  // parsed. The whole backup is then taken, though it has a number as body and null as tags; that
  // body is shown as the text “5”.
  await importText(JSON.stringify(backup).slice(0, -9));
  await page.getByText('Invalid file format.').waitFor();
  await importText(JSON.stringify(backup));
  await page.getByText('Imported 2 new document(s). 0 duplicates skipped.').waitFor();
  await page.getByRole('button', { name: /^The door/ }).press('Enter');
  await eventually(() => text(page).inputValue()).toBe('5');
  await button(page, 'All Documents').press('Enter');
  // Going back by keyboard has to put the focus on the row that was opened, not at the top of the
  // page.
  await eventually(() => page.evaluate(() => document.activeElement?.textContent)).toMatch(
    'The door',
  );

  await page.getByRole('button', { name: /^Mercy/ }).click();
  // By keyboard the focus comes before it.
  await page.keyboard.press('Tab');
  // Enter is pressed only if Tab has landed on this very button; otherwise the locator matches
  // nothing and the step times out.
  await button(page, 'Open it there').and(page.locator(':focus')).press('Enter');
  await eventually(() => page.getByLabel('Sermon Title').inputValue()).toBe('Mercy');
});

test.runIf(hasContent('/data/debates/text/deb-pratt-newman'))(
  'what is kept in any screen is found in Everything, and opens where it was made',
  async ({ app, page }) => {
    await openBible(page);
    await pickChapter(page, 'John', 3);
    // Words are counted from 0 here and from 1 on the screen: 0 to 2 is listed below as “words
    // 1–3”.
    await selectWords(page, word(page, 16, 0), word(page, 16, 2));
    await page.getByTitle('Highlight yellow').click();
    await word(page, 16, 5).click();
    await page.getByText('Add to memory').click();
    await page.getByText('Verse 1 of 1').waitFor();
    await page.getByText('Back to Categories').click();
    await openBible(page);
    await word(page, 16, 5).click();
    await page.getByTestId('verse-menu').waitFor();
    await page.keyboard.press('2');
    await page.keyboard.press('Enter');
    await page.locator('#verse-16 [data-point="1"]').click();
    await page.keyboard.type('Love');
    await page.keyboard.press('Enter');
    await chooseTool(page, 'Margins');
    await page.getByLabel('Notes on verse 17').getByText('+ note').click();
    await write(page, 'Not to condemn');
    await page.getByLabel('Draw on the screen').click();
    await page.getByTestId('ink-surface').waitFor();
    await underline(page, word(page, 18, 1));
    await page.getByLabel('Done drawing').click();
    // The stroke has to be in the store, under its verse, before the screen is left.
    await eventually(() => app.stored('qm_bible_ink')).toContain('"18"');
    // Leaves John 3, so that opening an item later has to bring the chapter back and cannot pass
    // just because it was still there.
    await openScreen(page, 'BIBLE TEXTS', { book: 'Mark', chapter: 1 });
    await word(page, 45, 0).waitFor();

    await openScreen(page, 'DEBATES', { debateId: 'deb-pratt-newman', sessionIndex: 1 });
    // Its text opens at the day that was asked for, and the button is for that day.
    await page.getByText('FIRST DAY.').waitFor();
    await page.getByTestId('debate-bookmark').click();
    await page.getByText('Bookmarked in My Study').waitFor();
    await openScreen(page, 'DIALECTICAL VIEW', { verseRef: 'Acts 2:38' });
    await page.getByRole('button', { name: '+ Add note' }).click();
    await write(page, 'For remission');
    await page.getByRole('button', { name: 'Save' }).click();
    await openScreen(page, 'DIALECTICAL VIEW', { verseRef: 'Matthew 28:19' });

    await openMyStudy(page);
    await page.getByTestId('mys-everything').click();
    // The list fills while it is being read, and a count taken earlier could be too low.
    await page.getByText('still reading').waitFor({ state: 'detached' });
    const search = page.getByTestId('mys-ev-search-input');
    await search.fill('john 3');
    // Five of the seven things made above belong to John 3: the highlight, the point, the note,
    // the stroke and the verse to memorise. Acts 2:38 and the debate don't.
    await page.getByText('5 items', { exact: true }).waitFor();

    const verse = page.getByLabel('John 3:16, choose a book and chapter');
    const places: [item: string, place: Locator][] = [
      ['Yellow highlight, words 1–3', verse],
      ['1. Love', verse],
      ['Drawn on the verse: 1 stroke', page.getByLabel(/^John 3:18, choose/)],
      ['Not to condemn', page.getByLabel('Notes on verse 17').getByText('Not to condemn')],
      [
        'For remission',
        page.getByTestId('dialectical-header-ref').filter({ hasText: 'Acts 2:38' }),
      ],
      ['From the Bible', page.getByText('Verse 1 of 1')],
      ['Three afternoons', page.getByRole('tab', { name: /Day 1/, selected: true })],
    ];
    // Every round ends in My Study again, because the next one starts at its search field.
    for (const [item, place] of places) {
      await search.fill(item);
      await page.getByTestId('mys-ev-item').filter({ hasText: item }).click();
      // Several elements may match, and waiting on a locator with more than one match is an error
      // without `first()`.
      await place.first().waitFor();
      await openMyStudy(page);
    }
  },
);

/**
 * Returns a function that fills and saves the document now open. It creates none, so a second call
 * writes over what the first one wrote.
 */
async function openNewDocument(page: Page) {
  await openMyStudy(page);
  await page.getByTestId('mys-categories').getByText(/^All/).click();
  await button(page, 'New Document').click();
  return async (name: string, body: string) => {
    await title(page).fill(name);
    await text(page).fill(body);
    await button(page, 'Save now').click();
    await page.getByText('✓ Saved').waitFor();
  };
}

test('what was written over is found by its words, and opens whole beside the new text', async ({
  page,
}) => {
  const write = await openNewDocument(page);
  await write('The vine', 'Abide in me.');
  await write('The vine', 'It has many branches.');
  await button(page, 'All Documents').click();
  await page.getByPlaceholder('Search documents...').fill('abide');
  await button(page, 'Found in an earlier version').click();
  await page.getByRole('dialog').getByText('Abide in me.').waitFor();
  await button(page, 'Bring back').click();
  await eventually(() => text(page).inputValue()).toBe('Abide in me.');
  await button(page, 'All Documents').click();
  await page.getByPlaceholder('Search documents...').fill('');
  await page.getByRole('button', { name: /^The vine \(earlier copy\)/ }).waitFor();
  // The lookahead leaves out “The vine (earlier copy)”, so the two waits need two different rows.
  await page.getByRole('button', { name: /^The vine(?! \()/ }).waitFor();
});

test('a text that was taken for another work is the same one again at two keys, and these write on in it', async ({
  page,
}) => {
  const write = await openNewDocument(page);
  await write('Sheba', 'He blew a trumpet.');
  await write('Who lent him the horn?', 'Every man went to his tent.');
  // A new title together with a new text counts as another work, so “Sheba” is kept as a document
  // of its own until the notice is answered.
  const notice = page.getByText('“Sheba” stays in My Study as it was, beside this one.');
  await notice.waitFor();
  await text(page).press('F6');
  await page.keyboard.press('Enter');
  await notice.waitFor({ state: 'detached' });
  // Typed without a click into the text: the focus must have come back to it by itself once the
  // notice was gone.
  await page.keyboard.type(' So did I.');
  await eventually(() => text(page).inputValue()).toContain('So did I.');
  await button(page, 'All Documents').click();
  await page.getByRole('button', { name: /^Who lent him/ }).waitFor();
  expect(await page.getByRole('button', { name: /^Sheba/ }).count()).toBe(0);
  // The two are one document again, and the words that were written over are still found, as its
  // earlier version.
  await page.getByPlaceholder('Search documents...').fill('trumpet');
  await button(page, 'Found in an earlier version').waitFor();
});
