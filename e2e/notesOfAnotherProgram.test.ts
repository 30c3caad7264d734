/*
 * Follows one folder of Markdown notes and pictures through three running copies of the app. The
 * desk starts on a profile that already holds the files and renames a note; the laptop shares its
 * sync service and must end up with the same texts and the pictures that can travel. Then pictures
 * are moved and altered on the desk's disk and a margin note with a scan is added, and the laptop
 * is polled until it has followed. Its export is at last imported into a third copy. The stages
 * build on one another, so their order can't be changed.
 */
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  writeFileSync,
} from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { acceptSaving } from './acceptSaving';
import type { Application } from './application';
import { eventually, expect, test } from './fixture';
import { injectStore } from './pageStore';
import { notesFolderOf, readIfThere } from './profile';
import { returnTo } from './sync';
import { skipSyncBackoff } from './timers';

/**
 * A picture one pixel wide, which is the width the laptop's page is asked for near the end. Bytes
 * put behind it leave it drawable while making the files differ from one another.
 */
const DOT = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);
/**
 * Ten million more bytes take it past what the account service accepts, so this file stays on the
 * desk and the laptop has to say why.
 */
const TOO_LARGE = Buffer.concat([DOT, Buffer.alloc(10_000_000)]);

/**
 * Grace is linked to in several ways: with an alias, with a heading, by folder and as a Markdown
 * path. Pictures are embedded by bare name, with a width, and by a relative path with escaped
 * spaces.
 */
const FILES = {
  'Start.md':
    '---\naliases: [Home]\ntags: [index]\n---\n' +
    '[[Grace|see there]], [[Grace#The outline]], [[Sermons/Grace]] and [Judah](Lands/Judah%20north.md#Hills)',
  'Sermons/Grace.md': '# Grace\n\n## The outline\n\n![[map 1.png|300]]\n\n[[Start]]',
  'Lands/Judah north.md':
    '![the hills](../assets/hills%20(2).png) ![[whole country.png]] [Grace](../Sermons/Grace.md)',
  'assets/map 1.png': DOT,
  'assets/hills (2).png': Buffer.concat([DOT, Buffer.from('hills')]),
  'assets/whole country.png': TOO_LARGE,
  'assets/nobody shows me.png': Buffer.concat([DOT, Buffer.from('unused')]),
};

/**
 * Only link targets change: [[Grace|see there]] becomes [[Mercy|see there]] and keeps its alias,
 * and [Grace](../Sermons/Grace.md) keeps its label. The renamed note's own text, with its heading
 * "# Grace", stays as it was.
 */
const RENAMED = {
  'Start.md': FILES['Start.md'].replaceAll('[[Grace', '[[Mercy').replace('/Grace', '/Mercy'),
  'Sermons/Mercy.md': FILES['Sermons/Grace.md'],
  'Lands/Judah north.md': FILES['Lands/Judah north.md'].replace('/Grace.md', '/Mercy.md'),
};
/**
 * The pictures that a note shows and that are small enough. The one no note refers to is left out
 * here too, so its arrival on the laptop would fail the test.
 */
const SYNCED = ['assets/map 1.png', 'assets/hills (2).png'] as const;

const SCAN = 'John-3-16-1.png';
const scansOf = ({ notesFolder }: Application) => join(dirname(notesFolder), 'MarginScans');

/**
 * The recursive listing holds folders as well; asking for an extension drops names such as
 * "Sermons". Slashes are made alike and the names sorted so that lists from any platform can be
 * compared.
 */
const namesIn = ({ notesFolder }: Application) =>
  readdirSync(notesFolder, { recursive: true, encoding: 'utf8' })
    // What another device has deleted lies in the bin.
    .filter((name) => /\.\w+$/.test(name) && !name.startsWith('.trash'))
    .map((name) => name.replaceAll('\\', '/'))
    .sort();

test('the notes of another program are whole after a renaming, on a second device and in an export', async ({
  launch,
  newFolder,
  service,
}) => {
  const [profile, home] = [newFolder(), newFolder()];
  for (const [name, content] of Object.entries(FILES)) {
    const file = join(notesFolderOf(profile), name);
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, content);
  }
  const desk = await launch({ profile, service });
  await skipSyncBackoff(desk.page);
  await desk.page.locator('[data-qm-nav="NOTES"]').click();
  await desk.page.getByTestId('nt-row').filter({ hasText: 'Grace' }).click();
  await desk.page.getByRole('button', { name: 'Rename this note' }).click();
  await desk.page.getByLabel('New title').fill('Mercy');
  await desk.page.keyboard.press('Enter');
  for (const [name, text] of Object.entries(RENAMED))
    await eventually(() => readIfThere(join(desk.notesFolder, name))).toBe(text);

  const laptop = await launch({ service, environment: { HOME: home, USERPROFILE: home } });
  await skipSyncBackoff(laptop.page);
  // Every try calls returnTo for both devices before it lists the laptop's files, so the wait
  // doesn't hang on one single exchange.
  const arrived = async () => {
    await returnTo(desk, laptop);
    return namesIn(laptop);
  };
  // The whole list is compared, five names in all, so a leftover Sermons/Grace.md fails as surely
  // as a missing picture.
  await eventually(arrived).toEqual([...Object.keys(RENAMED), ...SYNCED].sort());
  for (const [name, text] of Object.entries(RENAMED))
    expect(readIfThere(join(laptop.notesFolder, name))).toBe(text);
  for (const name of SYNCED)
    expect(readFileSync(join(laptop.notesFolder, name)).equals(FILES[name])).toBe(true);

  // As another program moves one picture and changes the other, beside the scan of a margin note.
  const changed = Buffer.concat([DOT, Buffer.from('greener hills')]);
  mkdirSync(join(desk.notesFolder, 'Maps'));
  // The note embeds this picture by its bare name, so its text needs no change after the move. The
  // hills are embedded by path and are therefore altered in place.
  renameSync(join(desk.notesFolder, 'assets/map 1.png'), join(desk.notesFolder, 'Maps/map 1.png'));
  writeFileSync(join(desk.notesFolder, 'assets/hills (2).png'), changed);
  mkdirSync(scansOf(desk));
  writeFileSync(join(scansOf(desk), SCAN), DOT);
  await injectStore(desk.page);
  // The function runs in the page and can't see this file's variables, so the path of the scan is
  // handed over as an argument.
  await desk.page.evaluate(
    (image) => {
      const note = {
        id: 'mn_1',
        verse: 16,
        text: '',
        image,
        createdAt: '2026-01-01',
        updatedAt: '2026-01-01',
      };
      pageStore.setItem('qm_margin_notes', JSON.stringify({ 'John:3': [note] }));
    },
    join(scansOf(desk), SCAN),
  );
  // The page's own store has not seen what the injected one wrote.
  await desk.page.reload();
  await skipSyncBackoff(desk.page);
  const hasChanged = async () => {
    await returnTo(desk, laptop);
    return [
      existsSync(join(laptop.notesFolder, 'Maps/map 1.png')),
      existsSync(join(scansOf(laptop), SCAN)),
      readFileSync(join(laptop.notesFolder, 'assets/hills (2).png')).equals(changed),
    ];
  };
  await eventually(hasChanged).toEqual([true, true, true]);
  // The exchange with the laptop must not bring the moved picture back to its old place.
  expect(existsSync(join(desk.notesFolder, 'assets/map 1.png'))).toBe(false);

  const { page } = laptop;
  await page.locator('[data-qm-nav="NOTES"]').click();
  await page.getByTestId('nt-row').filter({ hasText: 'Judah' }).click();
  await page
    .getByText(/whole country.png: this picture is larger than your account service takes/)
    .waitFor();
  const hills = page.getByRole('img', { name: 'the hills' });
  // The natural width is 0 until a picture has been loaded and decoded, so 1 proves that it is
  // really drawn and not merely present as an element.
  await eventually(() => hills.evaluate((it) => (it as HTMLImageElement).naturalWidth)).toBe(1);

  await page.getByRole('button', { name: 'Sync', exact: true }).click();
  const file = await acceptSaving(page, join(home, 'quillmeridian-notes-*.json'), () =>
    page.getByRole('button', { name: 'Export notes' }).click(),
  );
  const third = await launch();
  await third.page.locator('[data-qm-nav="NOTES"]').click();
  await third.page.getByRole('button', { name: 'Sync', exact: true }).click();
  await third.page.locator('input[type=file]').setInputFiles(file);
  await third.page.getByText(/Imported 3 notes, 1 Bible note, 2 pictures/).waitFor();
  // The moved picture lies in its old folder too on the laptop, and either is exported.
  const filesIn = (app: Application) => new Set(namesIn(app).map((name) => basename(name)));
  // Bare names in a set make Maps/map 1.png and assets/map 1.png count once, so the folder a
  // picture was imported into doesn't matter here.
  expect(filesIn(third)).toEqual(filesIn(laptop));
});
