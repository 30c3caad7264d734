/*
 * Checks what a reader writes on a verse: margin notes, the 20 points, and notes kept as files in
 * the notes folder. Notes come in by typing, or are laid ready beforehand, in the page's store or
 * as a file. Results are read from the stored JSON, the Markdown file and the page itself. A test
 * that fills the store injects it, writes, and then reloads, so that the Bible screen starts out
 * from the written note.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { chooseTool, menusClosed, openBible, pickChapter } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { injectStore } from './pageStore';

/**
 * The picture "x" cannot load, so its error handler would change the page's title if it were let
 * run. The title is read at the end of the first test.
 */
const TRAP = '<img src=x onerror="document.title = \'trapped\'">';

/** The margin column of a verse. */
const margin = (page: Page, verse: number) =>
  page.getByRole('complementary', { name: `Notes on verse ${verse}`, exact: true });

/**
 * Keeps just the verse and text of each note, by chapter, since the ids and times of typed notes
 * cannot be foretold. An empty store gives an empty object.
 */
const marginTexts = (stored: string): Record<string, [number, string][]> =>
  Object.fromEntries(
    Object.entries(JSON.parse(stored || '{}') as Record<string, never[]>).map(
      ([chapter, notes]) => [chapter, notes.map(({ verse, text }) => [verse, text])],
    ),
  );

test('margin notes and points stay at the verse where they were begun, and run no script', async ({
  app,
  page,
}) => {
  // The bold has to come through as a `b` element, while the handler in the same text must not
  // run.
  const trapped = { id: 'mn_1', verse: 2, text: `Came <b>by night</b>${TRAP}`, updatedAt: '2026' };
  await injectStore(page);
  await page.evaluate(
    (note) => pageStore.setJSON('qm_margin_notes', { 'John:3': [note] }),
    trapped,
  );
  await page.reload();
  await openBible(page);
  await pickChapter(page, 'John', 3);
  await chooseTool(page, 'Margins');
  await chooseTool(page, '20 Points');
  expect(await page.getByTestId('bible-study-tools').getAttribute('title')).toBe(
    'Study tools (2 on)',
  );

  await margin(page, 2).locator('b', { hasText: 'by night' }).click();
  const editor = page.getByRole('textbox', { name: 'Note' });
  await editor.press('End');
  await editor.pressSequentially(' and in fear');
  await page.getByText('Cancel', { exact: true }).click();
  // Cancelling drops " and in fear" and leaves the stored text as it was to the letter, markup
  // included.
  expect(marginTexts(app.stored('qm_margin_notes'))).toEqual({ 'John:3': [[2, trapped.text]] });

  await page.locator('#verse-5 [data-verse-box]').hover();
  await margin(page, 5).getByText('+ note').click();
  await editor.pressSequentially('Born of water, as in Rom 6:4');
  // The chapter is left with the editor open and nothing saved by hand. The note must still be
  // kept, and under John 3 verse 5, not under the chapter that is then on view.
  await page.getByRole('button', { name: 'Next chapter' }).click();
  await page.getByText('John 4 of').waitFor();
  expect(marginTexts(app.stored('qm_margin_notes'))).toEqual({
    'John:3': [
      [2, trapped.text],
      [5, 'Born of water, as in Rom 6:4'],
    ],
  });
  expect(await editor.count()).toBe(0);

  await page.getByRole('button', { name: 'Previous chapter' }).click();
  await margin(page, 5).scrollIntoViewIfNeeded();
  // The reference within the typed text has become a target of its own, which leads to a preview
  // of the passage.
  await margin(page, 5).getByText('Rom 6:4', { exact: true }).click();
  await page.getByRole('button', { name: 'Preview' }).click();
  await page.getByText('we are buried with him by baptism').waitFor();
  await page.getByRole('button', { name: 'Close', exact: true }).click();
  await menusClosed(page);
  await margin(page, 1).scrollIntoViewIfNeeded();
  // The left edge of the column is its handle. A pull of 600 pixels asks for more than the column
  // may have, so it stops at 460, both on the page and in the store.
  const edge = await margin(page, 1).boundingBox();
  await page.mouse.move(edge?.x ?? 0, (edge?.y ?? 0) + 5);
  await page.mouse.down();
  await page.mouse.move((edge?.x ?? 0) - 600, 300, { steps: 4 });
  await page.mouse.up();
  expect((await margin(page, 1).boundingBox())?.width).toBe(460);
  expect(app.stored('qm_margin_width')).toBe('460');

  const points = page.locator('#verse-1').getByTestId('verse-points');
  await points.locator('[data-point="11"]').click();
  await page.keyboard.type('A ruler');
  await page.keyboard.press('Tab');
  await points.getByLabel('Point 12').and(page.locator(':focus')).waitFor();
  // Point 11 is level with point 1 and to the right of it, so it heads a second column and does
  // not follow below point 10.
  const filled = await points.getByText('A ruler').boundingBox();
  const first = await points.locator('[data-point="1"]').boundingBox();
  expect(filled?.y).toBe(first?.y);
  expect(filled?.x).toBeGreaterThan(first?.x ?? 0);
  // Leaving the point with Tab is enough to store it.
  expect(app.stored('qm_verse_points')).toBe('{"John:3:1":{"11":"A ruler"}}');
  await page.locator('#verse-1 [data-qm-reader]').click();
  await page.getByText('20 Points — 1 filled').waitFor();
  expect(await page.title()).not.toBe('trapped');
});

test('a note on a verse is written beside it, and says when it is gone from Notes', async ({
  app,
  page,
}) => {
  await openBible(page);
  await pickChapter(page, 'John', 3);
  await page.locator('#verse-16 [data-qm-reader]').click();
  await page.getByText('Add verse to note').click();
  // At once, while the note is being made.
  await page.keyboard.type('A gift.');
  await page.getByText('Saved', { exact: true }).waitFor();
  // With no file there, the empty name fails the next check with a readable message.
  const [name = ''] = readdirSync(app.notesFolder).filter((it) => it.endsWith('.md'));
  // The sign between 3 and 16 is the ratio sign, not a colon, which some file systems forbid in
  // names. The text inside the file keeps the ordinary colon.
  expect(name).toMatch(/^John 3∶16 — \d{4}-\d\d-\d\d\.md$/);
  // The link, the quoted verse and the typed words stand in this order with a blank line between
  // them. The words typed while the note was being made must all be there, after the quotation.
  expect(readFileSync(join(app.notesFolder, name), 'utf8')).toMatch(
    /^\[\[John 3:16\]\]\n\n> For God so loved .* everlasting life\. \(KJV\)\n\nA gift\.$/,
  );

  // The deletion happens in a second window, so the first one has to learn of it from outside.
  const other = await app.openWindow();
  await other.locator('[data-qm-nav="NOTES"]').click();
  await other.getByTitle('Delete (Shift-click for permanent)').click();
  await other.getByRole('button', { name: 'Move to Trash' }).click();
  await page.bringToFront();
  await page
    .getByText('This note is no longer in Notes (it was deleted or moved there).')
    .waitFor();
  await page.keyboard.press('Escape');
  await eventually(() => page.getByTestId('verse-note-clip').count()).toBe(0);
});

test('a margin note leads to the note that it names', async ({ app, page }) => {
  // With `recursive`, a folder that is already there is no error.
  mkdirSync(app.notesFolder, { recursive: true });
  writeFileSync(join(app.notesFolder, 'Nicodemus.md'), 'A ruler of the Jews.');
  await injectStore(page);
  const note = {
    id: 'mn_1',
    verse: 2,
    text: 'See [[Nicodemus]] and [[Nobody]]',
    updatedAt: '2026',
  };
  await page.evaluate((it) => pageStore.setJSON('qm_margin_notes', { 'John:3': [it] }), note);
  await page.reload();
  await openBible(page);
  await pickChapter(page, 'John', 3);
  await chooseTool(page, 'Margins');
  // Both names become links with the same kind of title. Only a press tells them apart: one gives
  // a message, the other opens the note.
  await margin(page, 2).getByTitle('Open "Nobody"').click();
  await page.getByText('There is no note “Nobody”.').waitFor();
  await margin(page, 2).getByTitle('Open "Nicodemus"').click();
  await page.getByText('A ruler of the Jews.').first().waitFor();
});
