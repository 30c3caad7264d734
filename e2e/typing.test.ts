/*
 * Types into the editors of the application and checks that no word is lost: by a killed process,
 * by code that loads late, by a changed window size, by a visit to another screen or by a key that
 * overwrites a whole text. A table tells how each editor is reached, and the first test walks
 * through it twice, once to write and once, after a new start, to read. The entries share one
 * profile and run in the order of the table, so some depend on what an earlier one has left
 * behind.
 */
import { once } from 'node:events';
import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Locator, Page } from 'playwright-core';
import { WAIT_LIMIT_MS } from '../setup/waitLimit';
import { type Application, WIDE } from './application';
import { chooseTool, openBible, pickChapter, word } from './bibleScreen';
import { expect, test } from './fixture';
import { holdRequests } from './holdRequests';
import { openScreen } from './navigation';
import { readIfThere } from './profile';

/**
 * For a string the name must match in full. Playwright ignores exact when the name is a regular
 * expression, so there the anchors in the expression decide.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string | RegExp) =>
  page.getByRole('textbox', { name, exact: true });

const margin = (page: Page) =>
  page.getByRole('complementary', { name: 'Notes on verse 1', exact: true });

interface Editor {
  /**
   * Also shown when a check fails, and the key by which the test of the window sizes picks its two
   * editors.
   */
  name: string;
  /** Opens it for something new, and gives the field to type in. */
  open(page: Page): Promise<Locator>;
  /** Leads to the same text after a restart, where that is another way. */
  openAgain?(page: Page): Promise<Locator>;
}

/**
 * The locators may be built before the screen is open, because Playwright looks for the element
 * only at the click. The clicks run in the order given.
 */
async function steps(page: Page, module: Parameters<typeof openScreen>[1], ...clicks: Locator[]) {
  await openScreen(page, module);
  for (const target of clicks) await target.click();
}

/** Where the user writes more than a name. */
const EDITORS: Editor[] = [
  {
    name: 'a document of My Study',
    async open(page) {
      await steps(page, 'MY_STUDY', button(page, 'New Document'));
      return field(page, 'Text');
    },
    async openAgain(page) {
      await steps(page, 'MY_STUDY', button(page, /^Untitled Notes/));
      return field(page, 'Text');
    },
  },
  {
    name: 'a note',
    async open(page) {
      await steps(page, 'NOTES', page.getByTestId('nt-new'));
      await page.keyboard.press('Enter');
      return field(page, 'Edit (markdown)');
    },
    async openAgain(page) {
      // No click on the note is needed here: the screen is expected to come up with the last note
      // open.
      await openScreen(page, 'NOTES');
      return field(page, 'Edit (markdown)');
    },
  },
  {
    name: 'Start Writing',
    async open(page) {
      await openScreen(page, 'START_WRITING');
      return page.locator('[data-block-id]').first();
    },
  },
  {
    name: 'a sermon',
    async open(page) {
      await steps(page, 'SERMON CREATOR', button(page, /^Skip/));
      return field(page, 'Details of point 1');
    },
    async openAgain(page) {
      await openScreen(page, 'SERMON CREATOR');
      return field(page, 'Details of point 1');
    },
  },
  {
    name: 'an illustration',
    async open(page) {
      await steps(
        page,
        'SERMON CREATOR',
        button(page, 'Illustrations'),
        page.getByRole('tab', { name: /^My Library/ }),
        button(page, 'Add New Illustration'),
      );
      return field(page, 'Content');
    },
  },
  {
    name: 'the plan of sermons',
    async open(page) {
      await steps(page, 'SERMON CREATOR', page.getByTestId('sc-planner-tab'));
      return page.getByPlaceholder('Sermon title').first();
    },
  },
  {
    name: 'commentary on a sheet',
    async open(page) {
      const begin = [button(page, 'New sheet'), button(page, 'Write commentary')];
      await steps(page, 'STUDY SHEETS', ...begin);
      return field(page, 'Note');
    },
    async openAgain(page) {
      await steps(page, 'STUDY SHEETS', button(page, 'Open Untitled sheet'));
      // This is the item on the sheet and not a text field. That is enough, since the reading test
      // takes the text content as well as the value.
      return page.getByTestId('sheet-item-1');
    },
  },
  {
    name: 'a worksheet',
    async open(page) {
      await steps(page, 'STUDY WORKFLOWS', page.locator('[data-wf-id="parable-exegesis"]'));
      return field(page, 'The one main point');
    },
    async openAgain(page) {
      const card = page.getByTestId('wf-unfinished').getByText('Parable Exegesis');
      await steps(page, 'STUDY WORKFLOWS', card);
      return field(page, 'The one main point');
    },
  },
  {
    name: 'a workflow',
    async open(page) {
      // The entry before this one leaves a worksheet open on the same screen, so the way to a
      // blank workflow starts with the step back to the list.
      const back = button(page, 'All workflows');
      await steps(page, 'STUDY WORKFLOWS', back, button(page, 'Blank workflow'));
      return field(page, 'Description');
    },
    async openAgain(page) {
      const back = button(page, 'All workflows');
      // The worksheet written earlier is unfinished too and has a card here. Leaving out the one
      // with "Parable" keeps the blank workflow's card.
      const card = page.getByTestId('wf-unfinished').filter({ hasNotText: 'Parable' });
      await steps(page, 'STUDY WORKFLOWS', back, card);
      return field(page, 'Description');
    },
  },
  {
    name: 'a lesson',
    async open(page) {
      await steps(page, 'CURRICULUM_STUDIO', button(page, /^Standard Bible Class/));
      return field(page, /Learning Objectives$/);
    },
    async openAgain(page) {
      await openScreen(page, 'CURRICULUM_STUDIO');
      return field(page, /Learning Objectives$/);
    },
  },
  {
    name: 'an event of the timeline',
    async open(page) {
      await steps(page, 'TIMELINE', button(page, 'Jude Written'), button(page, 'Edit details'));
      return field(page, 'My Notes');
    },
  },
  {
    name: 'a memory list',
    async open(page) {
      await steps(page, 'MEMORIZE', page.getByTestId('mem-new-list'));
      return field(page, 'Verse text');
    },
  },
  {
    name: 'a margin note',
    async open(page) {
      await openBible(page);
      await pickChapter(page, 'John', 3);
      await chooseTool(page, 'Margins');
      await margin(page).getByText('+ note').click();
      return field(page, 'Note');
    },
    async openAgain(page) {
      await openBible(page);
      // The saved note is read as text in the margin, without opening its field again.
      return margin(page);
    },
  },
  {
    name: 'a point on a verse',
    async open(page) {
      await openBible(page);
      await pickChapter(page, 'John', 3);
      await chooseTool(page, '20 Points');
      const points = page.locator('#verse-1').getByTestId('verse-points');
      await points.locator('[data-point="1"]').click();
      return points.getByRole('textbox');
    },
    async openAgain(page) {
      await openBible(page);
      return page.locator('#verse-1').getByTestId('verse-points');
    },
  },
];

test('who types without a pause finds it again after a power cut, in every editor', async ({
  launch,
}) => {
  const app = await launch();
  // Each editor gets a word of its own, so text found on the disk or screen cannot be that of
  // another. The number stands inside the word because perpetual1 would also be found in
  // perpetual10, while perpetual1word is not found in perpetual10word.
  const words = new Map(EDITORS.map((editor, i) => [editor, `perpetual${i}word`]));
  for (const [{ name, open }, word] of words) {
    await (await open(app.page)).click();
    await typeUntilOnDisk(app, name, word);
    // Its dialog would cover the next screen.
    if (await app.page.getByRole('dialog').count()) await reload(app.page);
  }
  // Comes after the last editor, so the earlier texts also have to outlast the work in the later
  // ones.
  await cutPower(app);

  const page = await app.start();
  // An editor without a way of its own back is reached by the same steps as the first time.
  for (const [{ name, open, openAgain = open }, word] of words) {
    const found = await openAgain(page);
    const read = () =>
      found.evaluate((it: HTMLTextAreaElement) => `${it.value ?? ''}${it.textContent}`);
    // Polled, since the element can be there before its text is.
    await expect.poll(read, { message: name }).toContain(word);
    if (await page.getByRole('dialog').count()) await reload(page);
  }
});

test('what is typed right after a click or a key is in the field that it opens, however late its code comes', async ({
  page,
}) => {
  const verseMenu = () => word(page, 16, 0).click();
  const entry = (name: RegExp) => page.getByRole('menuitem', { name });
  const fields = [
    {
      name: 'Note',
      async open() {
        await chooseTool(page, 'Margins');
        await margin(page).getByText('+ note').click();
      },
    },
    { name: 'New sheet title', from: verseMenu, open: () => entry(/^Add to a study/).click() },
    { name: 'Question for ZA Riv', from: verseMenu, open: () => entry(/^Ask ZA Riv/).click() },
    {
      name: 'Search notes',
      from: () => steps(page, 'NOTES', page.getByRole('heading', { name: 'Notes', exact: true })),
      open: () => page.keyboard.press('ControlOrMeta+k'),
    },
  ];
  for (const { name, from, open } of fields) {
    // A script that the page has already loaded would not be requested again and could not be held
    // back, so each round begins with a fresh page.
    await reload(page);
    await openBible(page);
    await pickChapter(page, 'John', 3);
    await from?.();
    // Set up only after the Bible and the starting point are open, because their own code has to
    // arrive. From here on, what the field itself needs is held.
    const code = await holdRequests(page, '*.js');
    await open();
    await page.keyboard.type('Nicodemus');
    // The first word was typed while the scripts were still held. The second part follows when the
    // field is there, so the final text shows both that nothing was lost and that the order was
    // kept.
    await code.release();
    await field(page, name).waitFor();
    await page.keyboard.type(' came by night');
    const text = await field(page, name).evaluate((it) =>
      'value' in it ? it.value : it.textContent,
    );
    expect(text, name).toBe('Nicodemus came by night');
  }
});

test('the next words stand where the cursor was, however wide the window has become', async ({
  page,
}) => {
  for (const name of ['Start Writing', 'a margin note']) {
    // Looked up by name: a renamed entry gives undefined here despite the cast, and the click
    // below then fails.
    const text = (await EDITORS.find((editor) => editor.name === name)?.open(page)) as Locator;
    await text.click();
    await page.keyboard.type('Let us sing a hymn');
    // Seven steps to the left put the cursor between "sing" and " a hymn".
    for (let i = 0; i < ' a hymn'.length; i++) await page.keyboard.press('ArrowLeft');
    const isFocused = () => text.evaluate((it) => it === document.activeElement);
    for (const word of [' to', ' the Lord']) {
      // The first word is typed in the narrow window and the second after it has become wide
      // again, so both directions of the change are covered.
      const isWide = word !== ' to';
      await page.setViewportSize(isWide ? WIDE : { width: 700, height: 450 });
      // The button is visible only in the narrow layout, so its state tells that the page has
      // taken over the new size.
      await button(page, 'Open tabs').waitFor({ state: isWide ? 'hidden' : 'visible' });
      // Nothing clicks into the text again, so the focus has to be kept or given back by the
      // program before the next word is typed.
      await expect.poll(isFocused).toBe(true);
      await page.keyboard.type(word);
    }
    expect(await text.textContent(), name).toBe('Let us sing to the Lord a hymn');
  }
});

test('the next words stand where the cursor was, after a look into the Bible', async ({ page }) => {
  await openScreen(page, 'START_WRITING');
  const text = page.locator('[data-block-id]').first();
  await text.click();
  await page.keyboard.type('Let us sing a hymn');
  for (let i = 0; i < ' a hymn'.length; i++) await page.keyboard.press('ArrowLeft');
  await openBible(page);
  // Opens the menu of the verse, which draws the focus away from the text. The menu has to be gone
  // before the screen changes.
  await page.locator('#verse-1').click();
  await page.getByRole('menuitem').first().waitFor();
  await page.keyboard.press('Escape');
  await page.getByRole('menuitem').first().waitFor({ state: 'detached' });
  await openScreen(page, 'START_WRITING');
  await expect.poll(() => text.evaluate((it) => it === document.activeElement)).toBe(true);
  await page.keyboard.type(' to God');
  expect(await text.textContent()).toBe('Let us sing to God a hymn');
});

test('what a key pressed over a whole margin note or point has taken is in the trash of the notes', async ({
  app,
  page,
}) => {
  const WORDS = 'Nicodemus came by night, and brought myrrh and aloes by day';
  await openBible(page);
  await pickChapter(page, 'John', 3);
  await chooseTool(page, 'Margins');
  await margin(page).getByText('+ note').click();
  await page.keyboard.type(WORDS);
  await button(page, 'Save').click();
  await margin(page).getByText(WORDS).click();
  await page.keyboard.press('ControlOrMeta+a');
  // With everything selected, this one letter replaces the whole note. It is not saved by a
  // button, so the old words have to be rescued from the overwriting itself.
  await page.keyboard.type('h');

  await chooseTool(page, '20 Points');
  const point = page.locator('#verse-1').getByTestId('verse-points').locator('[data-point="1"]');
  await point.click();
  await page.keyboard.type(WORDS);
  // Enter closes the point with its words, so that the next click opens it as an existing text.
  await page.keyboard.press('Enter');
  await point.click();
  await page.keyboard.press('ControlOrMeta+a');
  await page.keyboard.type('h');

  // The trash is looked at after a restart, so the words must have reached the disk and not just
  // the memory.
  await app.restart();
  for (const name of ['Margin note, John 3:1', 'Point 1, John 3:1']) {
    // An ordinary colon is replaced by a similar sign in the file name, "John 3∶1", while the
    // heading inside the file keeps "John 3:1". Each name has one colon, so replacing the first is
    // enough.
    const trashed = join(app.notesFolder, '.trash', `${name.replace(':', '∶')}.md`);
    expect(readIfThere(trashed)).toBe(`# ${name}\n\n${WORDS}`);
  }
});

/** A letter follows the other, so that no pause gives a reason to save. */
async function typeUntilOnDisk(app: Application, name: string, word: string): Promise<void> {
  await app.page.keyboard.type(` ${word} `);
  const deadline = Date.now() + WAIT_LIMIT_MS;
  // Ends as soon as the word itself is found. The filler typed behind it may still be missing on
  // the disk, so tests should look for the word alone.
  while (!isOnDisk(app, word)) {
    if (Date.now() > deadline) throw new Error(`${name}: typing left nothing on the disk`);
    await app.page.keyboard.type('and on ');
  }
}

function isOnDisk({ profile, notesFolder }: Application, word: string): boolean {
  // Folders that do not exist yet are dropped, because readdirSync would throw on them. Only their
  // direct entries are searched, so a copy in a subfolder does not count.
  const folders = [join(profile, 'qm-store'), notesFolder].filter(existsSync);
  return folders.some((folder) =>
    readdirSync(folder).some((name) => readIfThere(join(folder, name)).includes(word)),
  );
}

async function reload(page: Page): Promise<void> {
  await page.reload();
  await page.locator('.qm-main').waitFor();
}

async function cutPower({ host, browserId }: Application): Promise<void> {
  // Listening starts before the signals are sent, otherwise the exit could pass unnoticed and the
  // wait would never end.
  const ended = once(host, 'exit');
  // SIGKILL cannot be caught, so neither process gets a chance to save anything on its way out.
  process.kill(browserId, 'SIGKILL');
  host.kill('SIGKILL');
  await ended;
}
