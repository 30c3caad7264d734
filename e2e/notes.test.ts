/*
 * Works the Notes screen from both sides: through the page, and through the Markdown files in the
 * folder behind it. Some tests put files there before the screen is opened, others type and then
 * read the file back. Writing to disk runs beside the typing, so files are mostly read through
 * `eventually`, and a direct read means that the step before it must already have saved. Several
 * tests change the folder, rename it away or restart the app, after which the page returned by the
 * restart has to be used and not the old one.
 */
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { Locator, Page } from 'playwright-core';
import { accessibleText } from './accessibleText';
import { eventually, expect, test } from './fixture';
import { readIfThere } from './profile';

/** A picture of one point. */
const DOT =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

/**
 * Takes the page as an argument because a restart hands out another one.
 */
const editorOf = (page: Page) => page.getByRole('textbox', { name: 'Edit (markdown)' });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

const openNotes = (page: Page) => page.locator('[data-qm-nav="NOTES"]').click();

/**
 * Returns once the field in focus holds the new heading, so the caller can type with the keyboard
 * at once. The caret then stands below the heading: for “Hope” the text begins after “# Hope” and
 * an empty line.
 */
async function createNote(page: Page, title: string): Promise<void> {
  await page.getByTestId('nt-new').click();
  await page.getByLabel('Title', { exact: true }).fill(title);
  await page.keyboard.press('Enter');
  await eventually(() =>
    page.evaluate(() => (document.activeElement as HTMLTextAreaElement).value),
  ).toContain(`# ${title}`);
}

test('notes link to each other and to the Bible, and are found again', async ({ app, page }) => {
  await openNotes(page);
  await createNote(page, 'Romans: Law');
  await page.keyboard.type('The forgiveness of sins.');
  await createNote(page, 'Sunday');
  await page.keyboard.type('See [[law');
  // The option has the character “∶” where the title has a colon, which Windows doesn't allow in
  // file names. The link that is written keeps the plain colon, as the check on Sunday.md shows,
  // so the two strings must not be made alike.
  await page.getByRole('option', { name: 'Romans∶ Law' }).waitFor();
  await page.keyboard.press('Enter');
  await page.keyboard.type(' and [[John 3:16; Rom 8:28]]');
  await page.getByTitle('Open "Romans: Law"').click();
  await button(page, '1 linked mention').waitFor();
  // Read at once and without retries: opening the linked note must already have saved this one.
  expect(readIfThere(join(app.notesFolder, 'Sunday.md'))).toContain('See [[Romans: Law]] and');

  await page.keyboard.press('ControlOrMeta+k');
  await page.getByPlaceholder('Search notes...').fill('forgivness');
  await page.getByText('Line 3: The forgiveness of sins.').waitFor();
  await page.getByPlaceholder('Search notes...').fill('sundy');
  await page.keyboard.press('Enter');
  await editorOf(page).press('ControlOrMeta+End');
  await page.keyboard.type(' #grace');
  await page.getByTitle('Open Romans 8:28 in Bible').click();
  await page.getByText('KJV · Romans 8').waitFor({ state: 'attached' });
  // Other screens read the file.
  await eventually(() => readIfThere(join(app.notesFolder, 'Sunday.md'))).toContain('#grace');
});

test('what is dropped into a note stands where it was let go, and replaces no selection', async ({
  page,
}) => {
  await openNotes(page);
  await createNote(page, 'Hope');
  await page.keyboard.type('It abides. ');
  // Everything is selected, so a drop that replaced the selection would also take away the heading
  // and “It abides.”
  await page.keyboard.press('ControlOrMeta+a');
  await editorOf(page).evaluate((area) => {
    const { right, bottom } = area.getBoundingClientRect();
    const dataTransfer = new DataTransfer();
    dataTransfer.setData('text/plain', 'See Romans 8.');
    // A point near the lower right corner, well past the short text, so the drop belongs at its
    // end. The reference dropped there becomes a link, while its full stop stays outside.
    const [clientX, clientY] = [right - 40, bottom - 40];
    const drop = { dataTransfer, clientX, clientY, bubbles: true, cancelable: true };
    area.dispatchEvent(new DragEvent('drop', drop));
  });
  await eventually(() => editorOf(page).inputValue()).toBe(
    '# Hope\n\nIt abides. See [[Romans 8]].',
  );
});

test('a pasted picture stands in the note, and a field for text alone says that it takes none', async ({
  app,
  page,
}) => {
  // Builds the clipboard inside the page, since a `File` can't be handed over to it. That is why
  // the picture goes in as base64 and is turned into bytes there.
  const paste = (field: Locator) =>
    field.evaluate((it, dot) => {
      const clipboardData = new DataTransfer();
      const bytes = Uint8Array.from(atob(dot), (letter) => letter.charCodeAt(0));
      clipboardData.items.add(new File([bytes], 'image.png', { type: 'image/png' }));
      const paste = { clipboardData, bubbles: true, cancelable: true };
      it.dispatchEvent(new ClipboardEvent('paste', paste));
    }, DOT);
  mkdirSync(app.notesFolder, { recursive: true });
  // The name is already taken, so the pasted picture has to become “image 2.png” and leave this
  // file alone.
  writeFileSync(join(app.notesFolder, 'image.png'), 'Another picture');
  await openNotes(page);
  await createNote(page, 'Hope');
  await paste(editorOf(page));
  await eventually(() => editorOf(page).inputValue()).toBe('# Hope\n\n![[image 2.png]]');
  expect(readFileSync(join(app.notesFolder, 'image 2.png')).toString('base64')).toBe(DOT);

  // Such fields are watched from the first idle moment on.
  await eventually(async () => {
    await paste(page.getByTestId('top-search'));
    return page.getByText('Pictures can go into Notes and Start Writing').isVisible();
  }).toBe(true);
});

test('when words from elsewhere join an open note, the caret stays at its own', async ({
  app,
  page,
}) => {
  await openNotes(page);
  await createNote(page, 'Hope');
  await page.keyboard.type('It abides.\n\nThe end.');
  await editorOf(page).evaluate((area: HTMLTextAreaElement) => {
    // Puts the caret after “It abides.”, in the middle of the text, where a caret that jumped to
    // the end would be noticed.
    const place = area.value.indexOf('\n\nThe end');
    area.setSelectionRange(place, place);
  });
  // Saved first, so that the file and the editor agree before the file is changed from outside.
  await page.keyboard.press('ControlOrMeta+s');
  const file = join(app.notesFolder, 'Hope.md');
  await eventually(() => readIfThere(file)).toContain('The end.');
  writeFileSync(file, 'From the laptop.\n\n# Hope\n\nIt abides.\n\nThe end.');
  // Stands for coming back to the window, upon which the note is read from disk again.
  await page.evaluate(() => window.dispatchEvent(new Event('focus')));
  await eventually(() => editorOf(page).inputValue()).toContain('From the laptop.');
  // The new first line and the empty line after it add 18 characters, so the caret has to move
  // from 18 to 36 to stay after “It abides.”
  await page.keyboard.type(' Always.');
  expect(await editorOf(page).inputValue()).toBe(
    'From the laptop.\n\n# Hope\n\nIt abides. Always.\n\nThe end.',
  );
});

test('what is typed just before quitting is there at the next start', async ({ app, page }) => {
  await openNotes(page);
  await createNote(page, 'Late');
  await page.keyboard.type('Saturday night.');
  // No wait between typing and restart: whatever wasn't yet saved must be saved on the way out.
  const next = await app.restart();
  await eventually(() => editorOf(next).inputValue()).toBe('# Late\n\nSaturday night.');
  // A disabled Save button shows that the text came from a finished save and isn't waiting for
  // one.
  await next.getByRole('button', { name: 'Save', exact: true, disabled: true }).waitFor();
});

test('a deleted note comes back from the trash, and an export imports nothing twice', async ({
  app,
  page,
}) => {
  mkdirSync(app.notesFolder, { recursive: true });
  writeFileSync(join(app.notesFolder, 'Hope.md'), 'An anchor.');
  await openNotes(page);
  // Works because there is just one note: the list is empty afterwards, and that is what it waits
  // for.
  const remove = async () => {
    await page.getByTitle('Delete (Shift-click for permanent)').click();
    await button(page, 'Move to Trash').click();
    await page.getByText('No notes yet.').waitFor();
  };
  await remove();
  // The first way back is undo, the second, after another deletion, is the trash.
  await page.keyboard.press('ControlOrMeta+z');
  await page.getByTestId('nt-row').waitFor();
  await remove();
  await button(page, 'Trash').click();
  await button(page, 'Restore').click();
  await button(page, 'Close').click();
  await page.getByTestId('nt-row').waitFor();

  await button(page, 'Sync').click();
  // Same title and same content as the note that is there, so nothing is left to import.
  const notes = [{ title: 'Hope', content: 'An anchor.' }];
  await page.getByPlaceholder(/^Paste exported notes/).fill(JSON.stringify({ notes }));
  await button(page, 'Import pasted notes').click();
  await page.getByText('Imported 0 notes. Nothing was overwritten.').waitFor();
});

test('the notes of another program show their pictures and lead to each other, also after a renaming', async ({
  app,
  page,
}) => {
  const files = {
    'Grace.md': '# Grace',
    'Lands/Judah.md': '[[Grace|See there]] ![[map 1.png|300]] ![](gone.png) [Grace](../Grace.md)',
    'Pictures/map 1.png': Buffer.from(DOT, 'base64'),
  };
  for (const [name, content] of Object.entries(files)) {
    // The folder of each file is made first, as two of them lie in subfolders.
    mkdirSync(dirname(join(app.notesFolder, name)), { recursive: true });
    writeFileSync(join(app.notesFolder, name), content);
  }
  await openNotes(page);
  await page.getByTestId('nt-row').filter({ hasText: 'Judah' }).click();
  const picture = page.getByRole('img', { name: 'map 1.png' });
  // The width is 0 until the picture has loaded, and also while the element isn't there yet. DOT
  // is one pixel wide, so 1 means that the file was really found, though it lies in another folder
  // than the note.
  await eventually(() =>
    picture.evaluate((it) => (it as HTMLImageElement).naturalWidth).catch(() => 0),
  ).toBe(1);
  await page.getByText("gone.png: this picture isn't on this device.").waitFor();

  await page.getByText('See there', { exact: true }).click();
  await button(page, '1 linked mention').waitFor();
  await page.getByRole('button', { name: 'Rename this note' }).click();
  await page.getByLabel('New title').fill('Mercy');
  await page.keyboard.press('Enter');
  // Renaming rewrites both kinds of link but leaves their labels: “[[Grace|See there]]” becomes
  // “[[Mercy|See there]]”, and “[Grace](../Grace.md)” becomes “[Grace](../Mercy.md)”.
  await eventually(() => readIfThere(join(app.notesFolder, 'Lands/Judah.md'))).toBe(
    files['Lands/Judah.md'].replace('[[Grace', '[[Mercy').replace('Grace.md', 'Mercy.md'),
  );
});

test('a link opens a note at its heading, and makes a new one in the folder that it names', async ({
  app,
  page,
}) => {
  // Used before and after the heading: the lines above make scrolling necessary, and those below
  // leave room for the heading to reach the top.
  const lines = Array.from({ length: 80 }, (_, at) => `Line ${at}.`).join('\n\n');
  mkdirSync(app.notesFolder, { recursive: true });
  writeFileSync(
    join(app.notesFolder, 'Grace.md'),
    `[[#The Law]]\n\n${lines}\n\n## The *Law*\n\n${lines}`,
  );
  const links = '[[Grace#The Law|there]], [as a file](Grace.md#the-law), [[Faith/Works]]';
  writeFileSync(join(app.notesFolder, 'Start.md'), links);
  await openNotes(page);

  const heading = page.getByRole('heading', { name: 'The Law' });
  // Gives three answers at once: whether the heading is within 100 pixels of the preview's top,
  // the six characters after the caret, and whether the editor has scrolled. A right jump gives
  // true, “## The” and true.
  const places = async () => {
    const preview = await page.getByTestId('nt-preview').boundingBox();
    const top = (await heading.boundingBox())?.y ?? 0;
    const [caret, scrolled] = await editorOf(page).evaluate((it) => {
      const { value, selectionStart, scrollTop } = it as HTMLTextAreaElement;
      return [value.slice(selectionStart, selectionStart + 6), scrollTop > 0];
    });
    return [Math.abs(top - (preview?.y ?? 0)) < 100, caret, scrolled];
  };
  // The same heading is reached by a wiki link, by a file link with a slug, and from inside its
  // own note. The emphasis in “The *Law*” must not matter to any of them.
  for (const link of ['there', 'as a file', '#The Law']) {
    if (link !== '#The Law') await page.getByTestId('nt-row').filter({ hasText: 'Start' }).click();
    else await page.getByTestId('nt-row').filter({ hasText: 'Grace' }).click();
    await page.getByTestId('nt-preview').getByText(link, { exact: true }).click();
    await eventually(places).toEqual([true, '## The', true]);
    await button(page, 'Back to notes').click();
  }

  await page.getByTestId('nt-row').filter({ hasText: 'Start' }).click();
  await page.getByText('Faith/Works', { exact: true }).click();
  // The folder in the link becomes a real one, and only the last part becomes the heading.
  await eventually(() => readIfThere(join(app.notesFolder, 'Faith/Works.md'))).toBe('# Works\n\n');
});

test('a note is restored to the folder in use', async ({ app, page }) => {
  // Lies beside the usual notes folder, not in it, so a restore that went to the usual one would
  // leave this file missing.
  const folder = join(dirname(app.notesFolder), 'Private');
  const file = join(folder, '2026', 'Visits.md');
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, 'In confidence.');
  await openNotes(page);
  await page.getByRole('textbox', { name: 'Notes folder' }).fill(folder);
  await page.keyboard.press('Enter');
  // Shows that the new folder is in use, before the note in it is deleted.
  await page.getByText('This folder is not synced').waitFor();
  await page.getByTitle('Delete (Shift-click for permanent)').click();
  await button(page, 'Move to Trash').click();
  await page.getByText('No notes yet.').waitFor();
  await button(page, 'Trash').click();
  await button(page, 'Restore').click();
  await eventually(() => readIfThere(file)).toBe('In confidence.');
});

test('a typed folder is used only when the user agrees', async ({ page, newFolder }) => {
  const folder = newFolder();
  writeFileSync(join(folder, 'Visits.md'), 'In confidence.');
  const answer = async (...keys: string[]) => {
    await page.getByRole('textbox', { name: 'Notes folder' }).fill(folder);
    await page.keyboard.press('Enter');
    // The keys are meant for the question, so they must wait until it is there. Waiting for it to
    // go afterwards lets the next answer start afresh.
    await eventually(() => accessibleText(page)).toContain('Use this folder?');
    for (const key of keys) await page.keyboard.press(key);
    await eventually(() => accessibleText(page)).not.toContain('Use this folder?');
  };
  await openNotes(page);
  await answer('Escape');
  await page.getByText('No notes yet.').waitFor();
  // Refusing is no error: the old folder stays, empty as before, and no complaint about access is
  // shown.
  expect(await page.getByText('Could not access').isVisible()).toBe(false);
  await answer('Enter');
  await page.getByTestId('nt-row').waitFor();
});

test('a chosen folder that is gone is never made again, and has all notes once it is back', async ({
  app,
  page,
}) => {
  const folder = join(dirname(app.notesFolder), 'Stick', 'Notes');
  // Renames the parent, so that the whole path is gone at once, as when a memory stick is pulled
  // out.
  const unplug = () => renameSync(dirname(folder), `${dirname(folder)} (away)`);
  const plugIn = () => renameSync(`${dirname(folder)} (away)`, dirname(folder));
  mkdirSync(folder, { recursive: true });
  writeFileSync(join(folder, 'Visits.md'), 'In confidence.');
  await openNotes(page);
  await page.getByRole('textbox', { name: 'Notes folder' }).fill(folder);
  await page.keyboard.press('Enter');
  await page.getByTestId('nt-row').click();
  await editorOf(page).press('ControlOrMeta+End');

  unplug();
  // Typed after the folder has gone, with the note still open: these are the words that must
  // outlive both the failed save and the restart.
  await page.keyboard.type(' On Monday.');
  await button(page, 'Back to notes').click();
  await page.getByText(`"Visits" was not saved; your changes are kept`).waitFor();
  const next = await app.restart();
  await next.getByText(`The folder ${folder} isn't there.`).waitFor();
  // Tried with and without a subfolder, because making a subfolder could also make the missing
  // folders above it.
  for (const subFolder of ['', 'Sermons']) {
    await next.getByTestId('nt-new').click();
    await next.getByLabel('Title', { exact: true }).fill('Hope');
    await next.getByLabel('Subfolder (optional)').fill(subFolder);
    await next.keyboard.press('Enter');
    await next.getByText(`Could not create the note "Hope": the folder ${folder}`).waitFor();
  }
  // Looks for the parent, which would exist again if any attempt had created the path.
  expect(existsSync(dirname(folder))).toBe(false);

  plugIn();
  await button(next, 'Try again').click();
  await next.getByTestId('nt-row').click();
  // The text on disk and the words kept since the failed save come together once the folder is
  // back.
  await eventually(() => editorOf(next).inputValue()).toBe('In confidence. On Monday.');
});
