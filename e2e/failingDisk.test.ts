/*
 * Breaks the store's folder under a running application and follows one record to where it ends
 * up: on disk, in a copy for the user or in the account's folder. `breakDisk` takes the folder
 * away and returns the function that brings it back; `write` puts the text in through the page's
 * own store, so `injectStore` must have run on that page first. Between the two a test ends the
 * program, signs out or just waits, and then reads the files. Tests that end the program or break
 * its disk take `launch`, the last two the shared `app`.
 */
import { once } from 'node:events';
import { cpSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { acceptSaving } from './acceptSaving';
import { accessibleText } from './accessibleText';
import type { Application } from './application';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';
import { injectStore } from './pageStore';
import { TEST_ACCOUNT } from './signedIn';

const KEY = 'qm_tags';
const store = ({ profile }: Application) => join(profile, 'qm-store');
const browserStorage = ({ profile }: Application) =>
  join(profile, 'browser', 'Default', 'Local Storage');

/** The disk takes nothing more, until the returned function is called. */
function breakDisk(app: Application): () => void {
  // A sibling in the same profile, so that a plain rename moves the folder and keeps what was
  // stored before.
  const away = `${store(app)}-away`;
  renameSync(store(app), away);
  // With an ordinary file under the folder's name, any path below it fails to open. Removed
  // permissions would not stop a privileged user, but this does.
  writeFileSync(store(app), '');
  // The file has to go first, since a folder cannot be renamed onto a file. Call it once: a second
  // `rmSync` would meet the folder and throw, as it is not recursive.
  return () => {
    rmSync(store(app));
    renameSync(away, store(app));
  };
}

/**
 * The function runs in the page and cannot see this module's constants, so key and text travel as
 * its argument.
 */
function write({ page }: Application, text: string): Promise<void> {
  return page.evaluate(([key, value]) => pageStore.setItem(key, value), [KEY, text] as const);
}

/** Host and browser end together, and what the browser wrote since `earlier` is gone. */
async function cutPower(app: Application, earlier: string): Promise<void> {
  // Listens before the kill: an event that came earlier would be missed, and the wait would not
  // end.
  const ended = Promise.all([
    once(app.host, 'exit'),
    new Promise((resolve) => app.browser.once('disconnected', resolve)),
  ]);
  process.kill(app.browserId, 'SIGKILL');
  app.host.kill('SIGKILL');
  await ended;
  // Removed before the copy, because `cpSync` merges into an existing folder and would leave newer
  // database files among the older ones.
  rmSync(browserStorage(app), { recursive: true });
  cpSync(earlier, browserStorage(app), { recursive: true });
}

// Disk and browser storage are made to disagree: the browser is put back to the second text while
// the disk has the third. The next start must keep the disk's text and put the browser's older one
// aside in a file.
test('a power cut after a failing disk brings no older text back', async ({
  launch,
  newFolder,
}) => {
  const app = await launch();
  await injectStore(app.page);
  await write(app, '["first"]');
  const heal = breakDisk(app);
  await write(app, '["while the disk failed"]');
  const database = join(browserStorage(app), 'leveldb');
  // Reads the raw database files. In latin1 each byte is one character, so binary parts do no harm
  // and the plain text can be found.
  const written = () =>
    readdirSync(database).map((name) => readFileSync(join(database, name), 'latin1'));
  await eventually(() => written().join()).toContain('while the disk failed');
  const earlier = newFolder();
  // Taken before the disk heals, while the browser's storage is known to hold the second text.
  cpSync(browserStorage(app), earlier, { recursive: true });

  heal();
  // Nothing is written again here: the program itself has to repeat the failed write.
  await eventually(() => app.stored(KEY)).toBe('["while the disk failed"]');
  await write(app, '["newest"]');
  await cutPower(app, earlier);
  await app.start();
  expect(app.stored(KEY)).toBe('["newest"]');
  const aside = readdirSync(store(app)).filter((name) => name.startsWith(`qm_set_aside_${KEY}`));
  expect(aside.map((name) => readFileSync(join(store(app), name), 'utf8'))).toEqual([
    '["while the disk failed"]',
  ]);
});

const QUESTION = 'Not everything is saved';

/**
 * Waits for the question first, since keys pressed too early would go to the page behind it.
 */
async function pressInDialog(page: Page, ...keys: string[]): Promise<void> {
  await eventually(() => accessibleText(page)).toContain(QUESTION);
  // The program may end with the last one.
  for (const key of keys) await page.keyboard.press(key).catch(() => {});
}

test.for<[string, (page: Page) => Promise<unknown>]>([
  ['Quit', (page) => page.keyboard.press('ControlOrMeta+Q')],
  ['Close', (page) => page.keyboard.press('ControlOrMeta+Shift+W')],
  ['the close button', (page) => page.close({ runBeforeUnload: true })],
])(
  '%s asks before it ends a program whose disk is full',
  async ([, end], { launch, newFolder }) => {
    // The copy is expected directly in the home folder, so the test gets an empty one of its own.
    const home = newFolder();
    const app = await launch({ environment: { HOME: home } });
    await injectStore(app.page);
    await write(app, '["on disk"]');
    // The other window has nothing to lose: its words are safe with the host.
    const study = await app.openWindow();
    const heal = breakDisk(app);
    await write(app, '["in memory"]');
    // With `runBeforeUnload`, `close` returns before the window is gone, so the event is awaited
    // too. It comes without a question, although the disk is broken.
    await Promise.all([study.waitForEvent('close'), study.close({ runBeforeUnload: true })]);

    await app.page.locator('.qm-main').click();
    await end(app.page);
    // Enter on the first focused button sends the question away and the program goes on, so the
    // same way out can be tried again.
    await pressInDialog(app.page, 'Enter');
    await eventually(() => accessibleText(app.page)).not.toContain(QUESTION);
    await end(app.page);
    // Two steps back lead to the button that saves a copy; its Enter is left to `acceptSaving`,
    // which gives the path of the file.
    await pressInDialog(app.page, 'Shift+Tab', 'Shift+Tab');
    const copy = await acceptSaving(app.page, join(home, 'quillmeridian-unsaved-*.json'), () =>
      app.page.keyboard.press('Enter'),
    );
    expect(JSON.parse(readFileSync(copy, 'utf8')).records).toMatchObject({
      [KEY]: '["in memory"]',
    });
    // The disk heals after the end, or a repeated write could still save the record there.
    await eventually(() => app.isRunning).toBe(false);
    heal();
  },
);

test('a program that a signal ends while its disk is full leaves a copy, which can be brought back', async ({
  launch,
}) => {
  const drafts = { '/Notes/Grace.md': { content: 'Grace abounds', at: 1, base: 'x' } };
  const app = await launch();
  await injectStore(app.page);
  const heal = breakDisk(app);
  await write(app, '["in memory"]');
  await app.page.evaluate((all) => pageStore.setJSON('qm_note_drafts', all), drafts);
  // SIGTERM, unlike SIGKILL, can be handled, which gives the host the chance to write the copy.
  app.host.kill('SIGTERM');
  await eventually(() => app.isRunning).toBe(false);
  heal();
  // The browser's own storage lay on the same disk.
  rmSync(browserStorage(app), { recursive: true });
  const page = await app.start();
  // Store and browser storage both lack the record now, so what the import below brings back can
  // come from the copy alone.
  expect(app.stored(KEY)).toBe('');
  await eventually(() => accessibleText(page)).toContain('The program had to end');
  await page.keyboard.press('Enter');
  const folder = join(app.profile, 'Documents', 'Quillmeridian');
  const [copy = ''] = readdirSync(folder).filter((name) =>
    name.startsWith('quillmeridian-unsaved'),
  );
  await page.getByRole('button', { name: 'Account', exact: true }).click();
  await page.getByRole('button', { name: 'Data & backup' }).click();
  await page
    .getByTestId('account-root')
    .locator('input[type=file]')
    .setInputFiles(join(folder, copy));
  await eventually(() => app.stored(KEY)).toBe('["in memory"]');
  await page.getByRole('button', { name: 'Preferences', exact: true }).click();
  // The draft was in the copy as well, and its text turns up again under Preferences.
  await page.getByText('Grace abounds').waitFor();
});

test('what is not on disk is not said to be saved, in any window', async ({ launch }) => {
  const app = await launch();
  // Hides the outer `write`: this one types into a document as a user does.
  const write = async (text: string) => {
    await openScreen(app.page, 'START_WRITING');
    await app.page.locator('[data-block-id]').nth(1).click();
    await app.page.keyboard.type(text);
  };
  const isSaved = async (page: Page) =>
    /^Saved/.test(await page.getByTestId('sw-doc-saved').innerText());
  await write('Grace');
  // Both windows must say Saved before the disk breaks, so that the later change is due to the
  // disk.
  await eventually(() => isSaved(app.page)).toBe(true);
  const other = await app.openWindow();
  await openScreen(other, 'START_WRITING');
  const areSaved = () => Promise.all([app.page, other].map(isSaved));
  await eventually(areSaved).toEqual([true, true]);
  const heal = breakDisk(app);
  await write(' abounds');
  await eventually(areSaved).toEqual([false, false]);
  heal();
  // No further typing: the repeated write must change the words in both windows.
  await eventually(areSaved).toEqual([true, true]);
});

test('nobody is signed out before their work is on disk', async ({ launch }) => {
  const app = await launch();
  const { page } = app;
  await injectStore(page);
  const heal = breakDisk(app);
  await write(app, '["in memory"]');
  await page.getByRole('button', { name: 'Account', exact: true }).click();
  const signOut = page.getByRole('button', { name: 'Sign out' });
  // Pressed while the disk is broken, the button brings a message; pressed again after `heal`, it
  // signs out and the page loads anew.
  await signOut.click();
  await eventually(() => accessibleText(page)).toContain('You can sign out as soon as');
  await page.keyboard.press('Enter');
  heal();
  await Promise.all([page.waitForEvent('load'), signOut.click()]);
  const stashed = join(app.profile, 'qm-accounts', encodeURIComponent(TEST_ACCOUNT), 'kv');
  expect(readFileSync(join(stashed, `${KEY}.json`), 'utf8')).toBe('["in memory"]');
});

test('a write that the host refuses is told, logged and made again', async ({ page, app }) => {
  await injectStore(page);
  // Answers in place of the host, so the write fails although the disk is sound. The body `no`
  // must reach the log.
  await page.route('**/host/store-write', (route) => route.fulfill({ status: 500, body: 'no' }));
  await write(app, '["refused"]');
  const warning = page.getByRole('alert').getByText('could not be saved');
  await warning.waitFor();
  await eventually(() => app.log()).toContain('could not save to the disk: no');
  expect(await page.evaluate((key) => pageStore.isKept(key), KEY)).toBe(false);
  await page.unroute('**/host/store-write');
  // The warning goes once the repeated write has succeeded, so the file can be read at once.
  await warning.waitFor({ state: 'detached' });
  expect(app.stored(KEY)).toBe('["refused"]');
});

test('a picture that the host has lost is sent again, and never stored as a mere name', async ({
  page,
  app,
}) => {
  await injectStore(page);
  const picture = `data:image/png;base64,${'a'.repeat(20_000)}`;
  // Waits from before the write, as the response may come while `write` is still running.
  const isKept = page.waitForResponse('**/host/picture-keep');
  await write(app, `["${picture}"]`);
  await isKept;
  // As at the start of a page, the host forgets the window's pictures.
  await page.evaluate(() => quillmeridianHost?.invoke('store-read'));
  // The same picture within a new text: the page has sent it already, but the host no longer knows
  // it.
  const text = `["${picture}","more"]`;
  await write(app, text);
  // Compared to a boolean, so that a failure does not print 20,000 characters.
  expect(app.stored(KEY) === text).toBe(true);
});
