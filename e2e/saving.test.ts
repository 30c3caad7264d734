/*
 * Checks that a typed draft survives whatever ends a page: a reload, a closed window, a quit, a
 * signal or a change of account. The tests type into the draft field, trigger the ending and
 * compare two places, the host's store and the note on disk. Where a save must come first, they
 * compare at once; where it may finish later, they poll. The last tests make saving fail or hang,
 * and follow the question put to the user.
 */
import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { accessibleText } from './accessibleText';
import type { Application } from './application';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';
import { readIfThere } from './profile';
import { TEST_ACCOUNT } from './signedIn';
import { signInByHand } from './signInByHand';
import { TEST_PAGE } from './workspace';

test.override({ environment: TEST_PAGE });

const KEY = 'qm_test_draft';
const notePath = (app: Application) => join(app.notesFolder, 'Draft.md');
/**
 * The store comes first and the note second, which is the order of the pairs expected below.
 */
const onDisk = (app: Application) => [app.stored(KEY), readIfThere(notePath(app))];

/** The window may be gone before the key is up again. */
const press = (keys: string) => (page: Page) => page.keyboard.press(keys).catch(() => {});
/** The browser closes the window as it does for the window's own button. */
const closeButton = (page: Page) => page.close({ runBeforeUnload: true });

/**
 * The page's own reload is put off by a timer, so that evaluate can return before its page goes
 * away.
 */
const RELOADS: [string, (page: Page) => Promise<unknown>][] = [
  ['the menu', press('ControlOrMeta+R')],
  ['F5', press('F5')],
  ['Ctrl+Shift+R', press('ControlOrMeta+Shift+R')],
  ['the page itself', (page) => page.evaluate(() => void setTimeout(() => location.reload()))],
  ['the browser', async (page) => (await page.context().newCDPSession(page)).send('Page.reload')],
];

test('a reload saves first, whoever asks for it', async ({ app }) => {
  // The main window and a study window go through the same list. Each text differs from the one
  // before, so a leftover cannot pass for a new save.
  for (const page of [app.page, await app.openWindow()]) {
    for (const [who, reload] of RELOADS) {
      const text = `reloaded by ${who}`;
      await type(page, text);
      // The wait is set up before the reload starts, or a quick load could be missed. The check
      // after it does not poll: the save must be done by then.
      await Promise.all([page.waitForEvent('load'), reload(page)]);
      expect(onDisk(app)).toEqual([text, text]);
    }
  }
});

test('a study window saves before it closes', async ({ app }) => {
  // The key serves as the typed text as well, so the two rounds write different drafts.
  for (const [text, close] of Object.entries({
    menu: press('ControlOrMeta+Shift+W'),
    closeButton,
  })) {
    const page = await app.openWindow();
    await type(page, text);
    await Promise.all([page.waitForEvent('close'), close(page)]);
    expect(onDisk(app)).toEqual([text, text]);
  }
});

// Each row names the ending, the window typed in and the way to end. In "Quit in another window"
// the draft is in a study window while the keys go to the main one.
test.for<[string, 'main' | 'study', (page: Page, app: Application) => unknown]>([
  ['Quit', 'main', press('ControlOrMeta+Q')],
  ['Quit in another window', 'study', (_, app) => press('ControlOrMeta+Q')(app.page)],
  ['Close', 'main', press('ControlOrMeta+Shift+W')],
  ['the close button', 'main', closeButton],
  ['a signal', 'study', (_, app) => app.host.kill('SIGINT')],
])(
  'what was typed just before %s is there at the next start',
  async ([, where, end], { launch }) => {
    const app = await launch();
    const page = where === 'main' ? app.page : await app.openWindow();
    // Far more than the browser carries past the end of a page by itself.
    const text = `${'χάρις '.repeat(40)}\n`.repeat(500);
    // Each line has 6 × 40 + 1 = 241 characters, and 500 lines make about 120,000.
    await type(page, text);
    await end(page, app);
    await eventually(() => app.isRunning).toBe(false);
    // Comparing to true keeps a failure from printing the whole text twice.
    expect(onDisk(app).map((saved) => saved === text)).toEqual([true, true]);

    const draft = await openEditor(await app.start());
    expect((await draft.inputValue()) === text).toBe(true);
    expect(await app.page.evaluate(() => localStorage.qm_homenav_log)).not.toContain(
      'webview-killed',
    );
  },
);

test('a write reaches the host from a page that is closed without a question', async ({ app }) => {
  const page = await app.openWindow();
  await page.reload();
  await type(page, 'last words');
  // Without runBeforeUnload the page gets no chance to ask or to hold up its closing. Only the
  // store is checked here, by polling, since the write may land after the page is gone.
  await page.close();
  await eventually(() => app.stored(KEY)).toBe('last words');
});

test('what was typed before a change of account stays with its account', async ({ launch }) => {
  const app = await launch();
  // The draft is in a study window and the sign-out happens in the main one, so leaving the
  // account has to save other windows too.
  await type(await app.openWindow(), 'of the first account');
  const { page } = app;
  await page.getByRole('button', { name: 'Account' }).click();
  await Promise.all([
    page.waitForEvent('load'),
    page.getByRole('button', { name: 'Sign out' }).click(),
  ]);
  // Signed out, neither place may still show the first account's text; signing in again brings it
  // back.
  expect(onDisk(app)).toEqual(['', '']);
  await signInByHand(page, TEST_ACCOUNT);
  await eventually(() => onDisk(app)).toEqual(['of the first account', 'of the first account']);
});

test('a save that fails is said, and keeps the window open unless the user gives it up', async ({
  app,
}) => {
  const page = await app.openWindow();
  // A folder where the note belongs makes every write to that path fail.
  mkdirSync(notePath(app), { recursive: true });
  const closeAndWaitForQuestion = async () => {
    await closeButton(page);
    await eventually(() => accessibleText(page)).toContain('Not everything is saved');
  };

  await type(page, 'kept');
  await closeAndWaitForQuestion();
  // Enter takes the answer that keeps the window, and the alert then tells of the failed save.
  await page.keyboard.press('Enter');
  await page.getByRole('alert').getByText('could not be saved').waitFor();
  rmSync(notePath(app), { recursive: true });
  // With the folder gone, leaving the field is enough to save again and clear the alert.
  await page.getByLabel('Draft').focus();
  await page.getByLabel('Draft').blur();
  await page.getByText('could not be saved').waitFor({ state: 'detached' });
  expect(onDisk(app)).toEqual(['kept', 'kept']);

  // The note was written by now, so the file must go before a folder can take its name.
  rmSync(notePath(app));
  mkdirSync(notePath(app));
  await type(page, 'given up');
  await closeAndWaitForQuestion();
  // Shift+Tab moves from the answer that stays to the one that gives the text up.
  await page.keyboard.press('Shift+Tab');
  await Promise.all([page.waitForEvent('close'), press('Enter')(page)]);
});

test('a save that fails holds up a sign-out, and is set aside if the user goes on', async ({
  launch,
}) => {
  const app = await launch();
  const study = await app.openWindow();
  mkdirSync(notePath(app), { recursive: true });
  await type(study, 'not in its note');
  await app.page.getByRole('button', { name: 'Account' }).click();
  // The main window asks to sign out, but the question appears in the study window that holds the
  // unsaved text, so the keys go there.
  async function signOutAndAnswer(...keys: string[]) {
    await app.page.getByRole('button', { name: 'Sign out' }).click();
    await eventually(() => accessibleText(study)).toContain('Not everything is saved');
    for (const key of keys) await study.keyboard.press(key);
  }

  await signOutAndAnswer('Enter');
  await eventually(() => accessibleText(study)).not.toContain('Not everything is saved');
  // The first answer stopped the sign-out, so it has to be asked for again. This time the user
  // goes on and the main page loads anew.
  await Promise.all([app.page.waitForEvent('load'), signOutAndAnswer('Shift+Tab', 'Enter')]);
  const stash = join(app.profile, 'qm-accounts', encodeURIComponent(TEST_ACCOUNT), 'kv');
  // The text given up must still be found under the account's own folder, in a record with this
  // prefix.
  const aside = readdirSync(stash).filter((name) => name.startsWith('qm_set_aside'));
  expect(aside.map((name) => readIfThere(join(stash, name))).join()).toContain('not in its note');
});

test('a save that never ends holds up a quit only for a time', async ({ launch }) => {
  const app = await launch();
  await app.page.evaluate(() => {
    addEventListener('qm-save-request', (event) => {
      // This promise never settles, so the quit can only end by giving up the wait. The exit code
      // stays null while the host runs, and 0 means that it ended normally.
      (event as CustomEvent).detail.waitFor(new Promise(() => {}));
    });
  });
  await press('ControlOrMeta+Q')(app.page);
  await eventually(() => app.host.exitCode).toBe(0);
});

async function openEditor(page: Page) {
  await page.locator('.qm-main').waitFor();
  const draft = page.getByLabel('Draft');
  await openScreen(page, 'SERMON CREATOR');
  return draft;
}

async function type(page: Page, text: string): Promise<void> {
  // Filling replaces the whole text and leaves the field focused, so a test cannot owe its save to
  // the field being left.
  await (await openEditor(page)).fill(text);
}
