/*
 * Backs up a profile that has every kind of work in it, restores the file into an empty one, and
 * compares the two by what the screens count and by what lies on disk. The full profile is written
 * as files before the application starts, so nothing has to be typed in. `backUp` gives the path
 * of the file that `restore` then feeds to another window. Restoring the same file twice must
 * leave everything as it was.
 */
import { readdirSync, readFileSync, statSync, utimesSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import type { Application } from './application';
import { textsBelow } from './devices/device';
import { eventually, expect, test } from './fixture';
import { largeProfileFiles, type ProfileFile, storeFile, writeFiles } from './largeProfile';
import { openScreen } from './navigation';
import { notesFolderOf } from './profile';

/** Thousands work as well, and take a minute longer. */
const NOTES = 500;
/**
 * Characters of the backup handed to the page at a time.
 */
const PART = 500_000;
const NOW = new Date().toISOString();
/**
 * 220,000 characters of image data after the prefix, so that one document alone makes a large
 * entry.
 */
const PICTURE = `data:image/png;base64,${'iVBORw0KGgo'.repeat(20_000)}`;

/** One of each kind that the large profile lacks. */
function otherWork(): ProfileFile[] {
  // Gives two files: the record under its prefix and `one`, and the index that lists it. `fields`
  // come last, so they may replace the common ones.
  const record = (prefix: string, index: string, fields: object) => [
    storeFile(`${prefix}one`, {
      id: 'one',
      title: 'One',
      createdAt: NOW,
      updatedAt: NOW,
      ...fields,
    }),
    storeFile(index, ['one']),
  ];
  const block = { id: 'b', kind: 'para', html: `A <b>picture</b><img src="${PICTURE}">` };
  // With an empty profile `notesFolderOf` gives paths that `writeFiles` can put under the real
  // one. Lessons 2 and 3 have the same words, so notes that are equal must still come back as two;
  // Judah refers to a picture in another folder.
  return [
    ...record('qm_writing_doc:', 'qm_writing_doc_ids', { doc: { title: 'One', blocks: [block] } }),
    ...record('qm_study_sheet:', 'qm_study_sheets', { name: 'Sheet', items: [], edges: [] }),
    ...record('qm_study_workflow:', 'qm_study_workflows', { name: 'Steps', phases: [] }),
    ...record('qm_web_bookmarks:', 'qm_web_bookmarks_ids', { url: 'https://a.example/' }),
    ...record('qm_morph_saved:', 'qm_morph_saved_ids', { name: 'Search' }),
    storeFile('qm_custom_timelines', [{ id: 't', title: 'Kings', entries: [] }]),
    storeFile('qm_sermon_draft', { sermonTitle: 'Hope', introduction: 'Hope abides' }),
    storeFile('quillmeridian_memorization_custom_lists', {
      Mine: { id: 'm', verses: ['John 3:16'] },
    }),
    storeFile('qm_annotations', { scopes: { 'bible:John:3': [{ id: 'a', anchor: {} }] } }),
    storeFile('qm_reading_plans', { plans: [{ id: 'p', name: 'A year' }] }),
    [join(notesFolderOf(''), 'Lesson 2.md'), 'the same words'],
    [join(notesFolderOf(''), 'Lesson 3.md'), 'the same words'],
    [join(notesFolderOf(''), 'Lands/Judah.md'), 'A ![[map.png|300]] of the hills'],
    [join(notesFolderOf(''), 'Pictures/map.png'), 'a picture'],
  ];
}

async function openBackup(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Account', exact: true }).first().click();
  await page.getByRole('button', { name: 'Data & backup' }).click();
}

async function backUp({ page }: Application, home: string): Promise<string> {
  await openBackup(page);
  await page.getByRole('button', { name: 'Back up now' }).click();
  // The dialog is closed to the page, and so to the test: it is answered until it gives way.
  await eventually(async () => {
    // Looks before pressing, so that no Enter goes to the page once the file is saved.
    const isSaved = await page.getByText(`Saved to ${home}`).isVisible();
    if (!isSaved) await page.keyboard.press('Enter');
    return isSaved;
  }).toBe(true);
  // Takes the first match, so `home` should hold no earlier backup. Without a match the path is
  // the folder itself, and reading it as a file fails.
  return join(
    home,
    readdirSync(home).find((name) => name.startsWith('quillmeridian-backup')) ?? '',
  );
}

/** Chooses the file as in the dialog, and gives what the program says of it. */
async function restore(page: Page, file: string): Promise<string> {
  await openBackup(page);
  const text = readFileSync(file, 'utf8');
  // The pieces gather in an array that lives in the page: 1,200,000 characters arrive in three
  // pushes, and `File` joins them again.
  const parts = await page.evaluateHandle((): string[] => []);
  // Playwright's own way takes minutes for a large file.
  for (let from = 0; from < text.length; from += PART)
    await parts.evaluate((parts, part) => parts.push(part), text.slice(from, from + PART));
  const root = page.getByTestId('account-root');
  // A script may not set a path on a file input, but it may assign `files` from a `DataTransfer`.
  // That fires no event, so `change` is dispatched by hand.
  await root.locator('input[type=file]').evaluate((input: HTMLInputElement, parts) => {
    const chosen = new DataTransfer();
    chosen.items.add(new File(parts, 'backup.json'));
    input.files = chosen.files;
    input.dispatchEvent(new Event('change', { bubbles: true }));
  }, parts);
  const status = root.getByRole('status');
  // The result is read only when the status ends in a full stop, not while it is empty or
  // unfinished.
  await eventually(() => status.textContent()).toMatch(/\.$/);
  return (await status.textContent()) ?? '';
}

async function countEverything(page: Page): Promise<string> {
  await openScreen(page, 'MY_STUDY');
  await page.getByTestId('mys-everything').click();
  // The counts grow while records are still being read, so they are compared only after that.
  await page.getByText('still reading').waitFor({ state: 'detached' });
  return page.getByLabel('Filter by module').innerText();
}

const notesOf = ({ notesFolder }: Application) => textsBelow(notesFolder);
const highlightsOf = (app: Application) => JSON.parse(app.stored('qm_highlights')).scopes;

test('a backup of a full profile makes an empty one the same, and a second time changes nothing', async ({
  launch,
  newFolder,
}) => {
  const [profile, home] = [newFolder(), newFolder()];
  writeFiles(profile, [...largeProfileFiles(NOTES), ...otherWork()]);
  const old = new Date('2015-03-01T10:00:00Z');
  // Done after the files are written, which would set the time anew, and before the start. The
  // restored note must carry this date and not that of the restore.
  utimesSync(join(notesFolderOf(profile), 'Lesson 2.md'), old, old);
  // The home folder is `HOME` on Unix and `USERPROFILE` on Windows; both point to where the backup
  // is looked for.
  const environment = { HOME: home, USERPROFILE: home };
  const full = await launch({ profile, environment });
  const file = await backUp(full, home);
  const empty = await launch({ environment });
  // The three beyond `NOTES` are Lesson 2, Lesson 3 and Judah, 503 in all; the picture is not
  // counted as a note.
  expect(await restore(empty.page, file)).toContain(`notes ${NOTES + 3}, `);

  expect(await countEverything(empty.page)).toBe(await countEverything(full.page));
  expect(highlightsOf(empty)).toEqual(highlightsOf(full));
  expect(notesOf(empty)).toEqual(notesOf(full));
  expect(statSync(join(empty.notesFolder, 'Lesson 2.md')).mtime).toEqual(old);
  expect(await restore(empty.page, file)).toMatch('Nothing was changed.');
});
