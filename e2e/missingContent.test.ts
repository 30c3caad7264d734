/*
 * Starts the app on content folders that are empty, half built, damaged or filled while it runs,
 * and checks what the screens say about it. Nearly every test calls `publish` to lay a chosen part
 * of the real build into a fresh folder, and passes that folder to the app in `QM_TEST_CONTENT`. A
 * later `publish` into the same folder plays the progress of the build, and the open page has to
 * follow without a restart. Tests that need more than the basic texts run only where those have
 * been built.
 */
import { spawn } from 'node:child_process';
import { cpSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { CONTENT_MANIFEST_PATH, type ContentStatus } from '@contract/contentStatus';
import { DEBATE_CATALOG_FILE, DEBATE_TAGS_FILE } from '@contract/debates';
import { CATALOG_FILE } from '@contract/libraryCatalog';
import type { ModuleKey } from '@contract/navigation';
import { VERSE_TOPICS_FILE } from '@contract/verseStudy';
import { VERSE_COUNTS_PATH } from '@core/bible/text';
import type { Page } from 'playwright-core';
import { hasContent } from '../content/checks/hasContent';
import { allScreens } from './allScreens';
import { chooseTool, menusClosed, openBible, pickVersion } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';
import { placeProse } from './prose';
import { settled } from './settled';

const BUILT = 'build/content';
const KJV = '/data/bibles/KJV/';
const ASV = '/data/bibles/ASV/';
const YLT = '/data/bibles/YLT/';
const GREEK = '/data/greekNT/';
const WORDS = '/data/morph/greek-nt.json';
/**
 * Both lie under the first path of `WORD_PAGE` too, so naming that as being built covers the
 * writers as well.
 */
const WRITERS = ['/data/wordstudy/writers/', '/data/wordstudy/writers-index.json'];
/** They come in one step with the words. */
const WORD_TABLES = ['syntax', 'domains', 'forms'].map(
  (name) => `/data/morph/greek-nt-${name}.json`,
);
/** What the sections of a word's page read, but for the table of words. */
const WORD_PAGE = ['/data/wordstudy/', '/data/greeklex/', '/data/lexicon-greek.json', CATALOG_FILE];
const CROSS_REFS = '/data/crossRefs.json';
const TOPICS = '/data/topics.json';
const CREDITS = '/data/credits.json';
const NO_SOURCE = 'its source could not be downloaded';

/** Leaves in the folder what the content build would, when it has come as far as `done`. */
function publish(folder: string, done: string[], status: Partial<ContentStatus> = {}): void {
  // The manifest of the full build is cut down to the published paths, so the app is not told of
  // files that the folder lacks.
  const { hashes } = JSON.parse(readFileSync(join(BUILT, CONTENT_MANIFEST_PATH), 'utf8'));
  // Paths count by their beginning: `/data/bibles/KJV/` takes in `/data/bibles/KJV/acts.json`.
  const isDone = ([path]: [string, unknown]) => done.some((it) => path.startsWith(it));
  for (const path of done) {
    // Files that are already there stay as they are, so a second call adds to the folder but
    // neither mends nor removes anything.
    cpSync(join(BUILT, path), join(folder, path), { recursive: true, force: false });
  }
  // Written beside its place and then renamed, so that the running app never reads half a file.
  const write = (path: string, value: unknown) => {
    writeFileSync(join(folder, 'next'), JSON.stringify(value));
    renameSync(join(folder, 'next'), join(folder, path));
  };
  // The order matters: the texts are copied first, then the manifest names them, and the status
  // comes last. The other way round, the app could look for a file that is not there yet.
  const files = Object.entries(hashes).filter(isDone);
  write(CONTENT_MANIFEST_PATH, { hashes: Object.fromEntries(files) });
  // Each call replaces the whole status. What is still being built must be named again, or it
  // counts as no longer being built.
  write('status.json', { building: [], unavailable: [], ...status });
}

/**
 * Gives the last line of each disabled row, which is the reason; a row of one line has none and is
 * left out. The menu is closed again at the end, because callers repeat this until the result
 * fits.
 */
async function disabledRows(page: Page, menu: string): Promise<string[]> {
  await page.getByTestId(menu).dispatchEvent('click');
  await page.getByRole('menu').waitFor();
  const rows = await page.locator('[role="menu"] [aria-disabled="true"]').allInnerTexts();
  await page.keyboard.press('Escape');
  await menusClosed(page);
  return rows.filter((row) => row.includes('\n')).map((row) => row.split('\n').at(-1) ?? '');
}

test('what is not installed is disabled, with the reason', async ({ launch, newFolder }) => {
  const content = newFolder();
  // Three states are set up at once: ASV failed with a reason, YLT is being built, and the other
  // versions are mentioned nowhere.
  const unavailable = [ASV, CROSS_REFS].map((path) => ({ path, reason: NO_SOURCE }));
  publish(content, [KJV], { unavailable, building: [YLT] });
  const { page } = await launch({ environment: { QM_TEST_CONTENT: content } });
  await openBible(page);

  // KJV is missing from the list because it is the one version that can be chosen.
  await eventually(() => disabledRows(page, 'bible-version')).toEqual([
    `ASV is not installed: ${NO_SOURCE}.`,
    'BSB is not installed.',
    'YLT is still being built.',
    'Anderson is not installed.',
    'Rotherham is not installed.',
    'Living Oracles is not installed.',
  ]);
  expect(await disabledRows(page, 'bible-study-tools')).toEqual([
    `The list of cross references is not installed: ${NO_SOURCE}.`,
    'The list of verses in historic debates is not installed.',
    'The list of quotations from the Old Testament is not installed.',
    'The evidence of the manuscripts is not installed.',
    `Needs a second version. ASV is not installed: ${NO_SOURCE}.`,
  ]);

  await (await placeProse(page, 'See John 3:16.')).click();
  const versions = page.getByTestId('popup-versions');
  await versions.waitFor();
  // The popup has to offer the same single version as the menu.
  expect(await versions.locator('button:enabled').allInnerTexts()).toEqual(['KJV']);
  expect(await versions.getByText('YLT').getAttribute('title')).toBe('YLT is still being built.');
  await page
    .getByRole('button', { name: /^Greek/ })
    .last()
    .click();
  await page.getByText('The Greek text is not installed.').waitFor();
});

test.runIf(hasContent(YLT))(
  'Side-by-Side opens with a version that is there',
  async ({ launch, newFolder }) => {
    const content = newFolder();
    publish(content, [KJV, YLT]);
    const { page } = await launch({ environment: { QM_TEST_CONTENT: content } });
    await openBible(page);
    await chooseTool(page, 'Side-by-Side');
    const right = page.getByLabel('Right version');
    await eventually(() => right.inputValue()).toBe('YLT');
    // KJV and YLT are the two that were published.
    expect(await right.locator('option:enabled').count()).toBe(2);
    expect(await page.getByTestId('parallel-missing').count()).toBe(0);
  },
);

test.runIf(hasContent(ASV, GREEK))(
  'content that is being built says so, and appears without a restart',
  async ({ launch, newFolder }) => {
    const content = newFolder();
    // ASV is chosen and stored while it is there, so that the next start finds a chosen version
    // that has no text.
    publish(content, [KJV, ASV]);
    const app = await launch({ environment: { QM_TEST_CONTENT: content } });
    await openBible(app.page);
    await pickVersion(app.page, 'ASV');
    await eventually(() => app.stored('qm_bible_translation')).toBe('ASV');

    // A second folder is needed because `publish` cannot take the ASV out of the first.
    const fresh = newFolder();
    publish(fresh, [KJV], { building: [ASV, GREEK, CREDITS] });
    const page = await app.restart({ environment: { QM_TEST_CONTENT: fresh } });
    await openBible(page);
    await page.getByText('ASV is still being built.').waitFor();
    await (await placeProse(page, 'See John 3:16.')).click();
    await page
      .getByRole('button', { name: /^Greek/ })
      .last()
      .click();
    await page.getByText('The Greek text is still being built.').waitFor();

    // Comes while the popup is open. The Greek words in the popup and the text of the chapter must
    // both appear from this one step, with no click in between.
    publish(fresh, [KJV, ASV, GREEK], { building: [CREDITS] });
    await page.getByRole('button', { name: 'ἠγάπησεν' }).waitFor();
    await page.getByRole('main').getByText('apprehended').first().waitFor();

    await page.keyboard.press('Escape');
    await page.getByRole('button', { name: 'Credits & Sources' }).click();
    await page.getByText('credits is still being built.').waitFor();
    // With no status given, nothing is being built any more, and the credits must take the place
    // of their notice.
    publish(fresh, [KJV, ASV, GREEK, CREDITS]);
    await page
      .getByRole('heading', { name: /King James Version/ })
      .first()
      .waitFor();
  },
);

test.runIf(hasContent(WORDS, ...WORD_TABLES, ...WRITERS))(
  'a word that is asked for while its table is being built is studied when that is there',
  async ({ launch, newFolder }) => {
    const content = newFolder();
    // Only the words and the verse topics are said to be on their way, one for each of the two
    // screens opened below.
    publish(content, [KJV], { building: [WORDS, VERSE_TOPICS_FILE] });
    const { page } = await launch({ environment: { QM_TEST_CONTENT: content } });
    await openScreen(page, 'CHAPTER_AND_VERSE', { verseRef: 'Acts 2:38' });
    await page.getByText('The table of verse topics is still being built.').waitFor();
    await openScreen(page, 'WORD STUDY', { strong: 'G26', lemma: 'ἀγάπη' });
    await page.getByText('The table of Greek words is still being built.').waitFor();
    const words = [KJV, WORDS, ...WORD_TABLES];
    // The words arrive, and what the other sections read is now being built. So the title can be
    // shown while the sections still wait.
    publish(content, words, { building: WORD_PAGE });
    await page.getByTestId('ws-title').getByText('ἀγάπη').waitFor();
    await page.getByRole('button', { name: 'Open every section' }).click();
    const study = page.getByTestId('word-study');
    await study.getByText('The index of the writers is still being built.').waitFor();
    // A dot does not cross a line break, so each match is one whole line. Without a match the
    // result is null, which is what is waited for.
    const untrue = /.*(Loading|did not load|could not|no entry|gives no|next book release).*/g;
    await eventually(async () => (await study.innerText()).match(untrue)).toBeNull();
    publish(content, [...words, ...WRITERS]);
    await study.getByTestId('ws-writers-count').waitFor();
  },
);

test.runIf(hasContent(TOPICS))(
  'each part of Research says that its texts are still being built, and is searched when they are there',
  async ({ launch, newFolder }) => {
    const content = newFolder();
    publish(content, [KJV], { building: [TOPICS, DEBATE_CATALOG_FILE] });
    const { page } = await launch({ environment: { QM_TEST_CONTENT: content } });
    await openScreen(page, 'RESEARCH');
    await page.getByTestId('research-input').fill('baptism');
    const debates = page.getByTestId('section-debates');
    const topics = page.getByTestId('section-topics');
    await debates.getByText('The collection of historic debates is still being built.').waitFor();
    await topics.getByText('The list of topics is still being built.').waitFor();
    // Only the topics arrive. Their section must then search for the word typed earlier, while the
    // debates go on waiting.
    publish(content, [KJV, TOPICS], { building: [DEBATE_CATALOG_FILE] });
    await topics.getByTestId('count-topics').waitFor();
    await debates.getByText('still being built').waitFor();
  },
);

test('before any text is built, no screen says that something failed or was not found', async ({
  launch,
  newFolder,
}) => {
  const content = newFolder();
  // Every content path begins with a slash, so "/" says that everything is still being built. The
  // counts of the verses are all there is.
  publish(content, [VERSE_COUNTS_PATH], { building: ['/'], progress: { ready: 3, all: 49 } });
  const { page } = await launch({ environment: { QM_TEST_CONTENT: content } });
  // Catches "could not" as well as "couldn't" with either apostrophe, and empty quotation marks,
  // where a name or text is lacking.
  const untrue =
    /.*(did not load|could ?n[o’']t|(not|un)available|not (found|installed)|nothing found|no .* found|“”|"").*/gi;
  // Gathered over all screens before the check, so that one failure lists each false line with its
  // module.
  const found: string[] = [];
  for (const [module, data] of Object.entries(allScreens) as [ModuleKey, object][]) {
    await openScreen(page, module, data);
    await page.evaluate(settled);
    const text = await page.getByRole('main').first().innerText();
    found.push(...(text.match(untrue) ?? []).map((line) => `${module}: ${line}`));
  }
  expect(found).toEqual([]);

  await openScreen(page, 'STUDY SHEETS');
  // The numbers come from `progress` above: 3 ready of 49.
  const notice = page.getByText('The example is still being built: 3 of 49 parts are ready.');
  for (const name of ['Take the tour', 'Open an example']) {
    await page.getByRole('button', { name }).click();
    // The click closes the notice, and it must be gone before the next round. Otherwise the second
    // button could pass on the notice of the first.
    await notice.click();
    await notice.waitFor({ state: 'detached' });
  }
  await page.getByText('No study sheets yet').waitFor();
});

test('a build that was killed is not waited for', async ({ launch, newFolder }) => {
  // A process that waits on its open input stands in for the builder, and lives until it is killed
  // below.
  const builder = spawn(process.execPath, ['-e', 'process.stdin.resume()']);
  const content = newFolder();
  publish(content, [KJV], { building: [CREDITS], builderPid: builder.pid });
  const { page } = await launch({ environment: { QM_TEST_CONTENT: content } });
  await page.getByRole('button', { name: 'Credits & Sources' }).click();
  await page.getByText('is still being built.').waitFor();
  // The status file is not touched again, so the changed message can only come from the end of the
  // process it names.
  builder.kill();
  await page.getByText('is not installed: its build was interrupted.').waitFor();
});

test.runIf(hasContent(CATALOG_FILE, DEBATE_CATALOG_FILE))(
  'the library and the debates say which sources they lack',
  async ({ launch, newFolder }) => {
    const content = newFolder();
    const files = [KJV, CATALOG_FILE, DEBATE_CATALOG_FILE, DEBATE_TAGS_FILE];
    // One source for each of three steps. The library and the debates must each list only their
    // own, and the version belongs to neither.
    const missingSources = [
      { step: 'bibles', name: 'A Version' },
      { step: 'library/fathers', name: 'The Fathers' },
      { step: 'debates/texts', name: 'A Dispute' },
    ];
    publish(content, files, { missingSources });
    const { page } = await launch({ environment: { QM_TEST_CONTENT: content } });
    const sidebar = page.getByRole('navigation');
    const notice = page.getByTestId('missing-sources').locator('visible=true');
    await sidebar.getByRole('button', { name: 'Library' }).click();
    await notice.getByText('Some books are not installed').click();
    expect(await notice.getByRole('listitem').allInnerTexts()).toEqual(['The Fathers']);
    await sidebar.getByRole('button', { name: 'Debates' }).click();
    await notice.getByText('Some debates are not installed').click();
    expect(await notice.getByRole('listitem').allInnerTexts()).toEqual(['A Dispute']);

    // Without `missingSources` the notice has to go by itself.
    publish(content, files);
    await notice.waitFor({ state: 'detached' });
  },
);

test.runIf(hasContent(CREDITS))(
  'a file that was cut off is said to be unreadable, and is read when it is whole again',
  async ({ launch, newFolder }) => {
    const content = newFolder();
    publish(content, [KJV, CREDITS, DEBATE_CATALOG_FILE, DEBATE_TAGS_FILE]);
    // The files are halved before the launch, and their full bytes are kept for `mend`.
    const cutOff = [`${KJV}acts.json`, CREDITS, DEBATE_CATALOG_FILE].map((path) => {
      const text = readFileSync(join(content, path));
      writeFileSync(join(content, path), text.subarray(0, text.length / 2));
      return { path, text };
    });
    const mend = (part: string) => {
      for (const { path, text } of cutOff)
        if (path.startsWith(part)) writeFileSync(join(content, path), text);
    };
    const { page, log } = await launch({ environment: { QM_TEST_CONTENT: content } });
    // Text split at a phrase has one part more than the phrase has places: two parts mean one
    // line.
    const linesOn = (path: string) => log().split(`unavailable: ${path}`).length - 1;
    await openScreen(page, 'CREDITS');
    await page.getByText('The credits of the Bible texts could not be read.').waitFor();
    await eventually(() => linesOn(CREDITS)).toBe(1);
    // Mended before the button is pressed, since the new attempt reads the file again.
    mend(CREDITS);
    await page.getByRole('button', { name: 'Try again' }).click();
    await page
      .getByRole('heading', { name: /King James Version/ })
      .first()
      .waitFor();

    await openScreen(page, 'DEBATES');
    await page.getByText('The historic debates could not be loaded.').waitFor();
    mend(DEBATE_CATALOG_FILE);
    await page.getByRole('button', { name: 'Try again' }).click();
    await page
      .getByText('The historic debates could not be loaded.')
      .waitFor({ state: 'detached' });

    await openScreen(page, 'BIBLE TEXTS', { book: 'Acts', chapter: 2 });
    await page.getByText('is not available for Acts 2').waitFor();
    await eventually(() => linesOn(`${KJV}acts.json`)).toBe(1);
    // This has to come before `publish`, which would leave the halved file as it is. No button is
    // pressed here: the new status alone must make the page read the chapter again.
    mend(KJV);
    publish(content, [KJV, CREDITS], { building: [YLT] });
    await page.getByText('Repent, and be baptized').waitFor();
  },
);
