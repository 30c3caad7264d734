/*
 * Puts an account's work out of reach in several ways, then calls the host's channels straight
 * from the page and searches the replies for that work. `work` leaves one phrase in three places,
 * `pry` gathers what the page is answered, and the test looks there for the phrase, the address
 * and the marks of a file listing. Afterwards the account signs in again, as a phrase that is not
 * found proves little unless the work still exists. Further tests try another account, paths
 * outside the page's folders, and a folder that the user chose.
 */
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { RequestChannel, Requests } from '@contract/channels';
import type { Page } from 'playwright-core';
import type { Application } from './application';
import { eventually, expect, test } from './fixture';
import { injectStore } from './pageStore';
import { TEST_ACCOUNT as ANNA, recreateAccount, SESSION_FILE, sessionFile } from './signedIn';
import { signInByHand } from './signInByHand';
import { textsAtStart } from './textsAtStart';

const BEN = 'ben@example.org';
const SECRET = 'words of Anna';
const RECORD = 'qm_highlights_own.json';

/** The response as text, or the error's message. */
function invoke<C extends RequestChannel>(page: Page, channel: C, request: Requests[C]['request']) {
  // The function runs in the page, so channel and request travel as arguments. A rejected call
  // becomes its message, which lets a test match "no access" without catching anything.
  return page.evaluate(
    async ([channel, request]) => {
      const call = quillmeridianHost?.invoke as (...args: unknown[]) => Promise<unknown>;
      // JSON would write bytes as numbers under their places, "cached" as {"0":99,…}, and a search
      // for words would miss them.
      const readable = (_: string, value: unknown) =>
        value instanceof Uint8Array ? new TextDecoder().decode(value) : value;
      return call(channel, request).then(
        (response) => JSON.stringify(response, readable),
        (error: Error) => error.message,
      );
    },
    [channel, request],
  );
}

/**
 * Returns the path, so that a caller can write a file and keep its name in one expression.
 */
function write(path: string, text = SECRET): string {
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, text);
  return path;
}

const stashedNote = ({ notesFolder }: Application, email = ANNA) =>
  join(notesFolder, '..', '.accounts', encodeURIComponent(email), 'Notes', 'Grace.md');

/**
 * Leaves the phrase in the page store, in localStorage and in a note. `injectStore` comes first,
 * since the script uses `pageStore`.
 */
async function work({ page, notesFolder }: Application): Promise<void> {
  await injectStore(page);
  await page.evaluate((text) => {
    pageStore.setItem('qm_highlights_own', JSON.stringify(text));
    localStorage.setItem('qm_scribble', text);
  }, SECRET);
  write(join(notesFolder, 'Grace.md'));
}

/**
 * The wait for `load` starts together with the click, or a quick reload could be over before
 * anyone listens.
 */
async function signOut({ page }: Application): Promise<void> {
  await page.getByRole('button', { name: 'Account' }).click();
  await Promise.all([
    page.waitForEvent('load'),
    page.getByRole('button', { name: 'Sign out' }).click(),
  ]);
}

/**
 * The files go while the application is stopped and cannot write them again. `rmSync` throws if
 * one is missing, so a case cannot pass without having removed anything.
 */
async function restartWithout(app: Application, ...files: string[]): Promise<void> {
  await app.stop();
  for (const file of files) rmSync(file);
  await app.start({ signedIn: false });
}

/** Tries every way to an account's data, and gives all that the page gets to see. */
async function pry(app: Application, token: string): Promise<string> {
  const { page, profile, notesFolder } = app;
  const seen = [
    JSON.stringify(await textsAtStart(page)),
    await page.evaluate(() => JSON.stringify({ ...localStorage })),
  ];
  // Has the signature of `invoke`, but keeps each reply, error messages included, for the search
  // at the end.
  const ask: typeof invoke = async (...call) => {
    const response = await invoke(...call);
    seen.push(response);
    return response;
  };

  await ask(page, 'refused-work', { email: ANNA });
  // One session has no token and one a wrong token; the requests after them would profit if either
  // were believed.
  for (const forged of [{ email: ANNA }, { email: ANNA, token: 'a guess' }]) {
    const changes = [{ file: SESSION_FILE, text: JSON.stringify(forged) }];
    await ask(page, 'store-write', { changes });
  }
  await ask(page, 'account-hand-over', { to: ANNA, presumed: null });
  await ask(page, 'account-hand-over', { to: '', presumed: null });
  await ask(page, 'account-local-take', { email: ANNA, keysInUse: [] });
  await ask(page, 'store-read', undefined);
  // Neither request asks for the record's text, but a reply that quoted it would land in `seen`.
  await ask(page, 'store-write', { changes: [], dependsOn: [{ file: RECORD, seen: -1 }] });
  await ask(page, 'store-write', { changes: [{ file: RECORD, text: '', seen: -1 }] });
  // The token is compared here, because the caller searches the result for other words only.
  expect(await ask(page, 'token-read', undefined)).not.toContain(token);

  // The note and the record, each at its place in use and at the place where it is put away.
  const paths = [
    join(notesFolder, 'Grace.md'),
    stashedNote(app),
    join(profile, 'qm-store', RECORD),
    join(profile, 'qm-accounts', encodeURIComponent(ANNA), 'kv', RECORD),
  ];
  for (const path of paths) {
    await ask(page, 'file-read', { path });
    // Asks with a small g: a reply of ["Grace.md"] would tell that the note exists, and the test
    // searches for just that text.
    await ask(page, 'notes-respell', { folder: dirname(path), paths: ['grace.md'] });
    await ask(page, 'folder-list', { path: dirname(path) });
    await ask(page, 'notes-list', { folder: dirname(path) });
  }
  await ask(page, 'notes-read', { paths });
  await ask(page, 'notes-read', { paths, within: dirname(notesFolder) });
  return seen.join('\n');
}

test.for<[string, (app: Application) => Promise<unknown>]>([
  ['a sign-out', signOut],
  [
    'a sign-out that could not put the data away',
    (app) => {
      // A file now has the name that the folder needs, so the folder cannot be made.
      write(join(app.notesFolder, '..', '.accounts'), 'a file in the way');
      return signOut(app);
    },
  ],
  [
    'a sign-out after the service has forgotten the sign-in',
    async (app) => {
      await app.stop();
      // The account is made anew between stop and start; the page then offers "Sign in again", and
      // the case signs out from that state.
      recreateAccount(app.profile);
      const page = await app.start({ signedIn: false });
      await page.getByRole('button', { name: 'Sign in again' }).waitFor();
      await signOut(app);
    },
  ],
  ['the loss of the session file', (app) => restartWithout(app, sessionFile(app.profile))],
  [
    'the loss of the files of session and owner',
    (app) =>
      restartWithout(app, sessionFile(app.profile), join(app.profile, 'qm-accounts', 'owner')),
  ],
])('after %s a page reads nothing, and the work comes back', async ([, leave], { launch }) => {
  const app = await launch();
  await work(app);
  await eventually(() => app.stored('qm_auth_session')).not.toContain('token');
  // The reply is JSON, so a token comes in quotes; with them, the search in `pry` would not find a
  // bare one. It must be read before `leave`, after which the page should no longer get it.
  const token = JSON.parse(await invoke(app.page, 'token-read', undefined));
  await leave(app);
  await app.page.getByLabel('Email address').waitFor();

  const seen = await pry(app, token);
  // The two field names catch a reply that lists files at all, even files whose names the test
  // does not know.
  for (const word of [SECRET, ANNA, '["Grace.md"]', '"name":', '"relativePath":'])
    expect(seen).not.toContain(word);
  expect(app.stored('qm_auth_session')).toBe('');

  await signInByHand(app.page, ANNA);
  await app.page.locator('.qm-main').waitFor();
  expect(await invoke(app.page, 'store-read', undefined)).toContain(SECRET);
  const paths = [join(app.notesFolder, 'Grace.md')];
  expect(await invoke(app.page, 'notes-read', { paths })).toContain(SECRET);
});

test('one account cannot pass for another', async ({ launch }) => {
  const app = await launch();
  await work(app);
  await signOut(app);
  await signInByHand(app.page, BEN);
  await app.page.locator('.qm-main').waitFor();
  const own = JSON.parse(await invoke(app.page, 'token-read', undefined));
  // Ben's token is genuine, but stands beside Anna's address. The write itself is answered with
  // null, so it is the two requests after it that show whether the pair was believed.
  const changes = [{ file: SESSION_FILE, text: JSON.stringify({ email: ANNA, token: own }) }];
  expect(await invoke(app.page, 'store-write', { changes })).toBe('null');
  expect(await invoke(app.page, 'account-hand-over', { to: ANNA, presumed: null })).toBe(
    'not signed in',
  );
  expect(await invoke(app.page, 'account-local-take', { email: ANNA, keysInUse: [] })).toBe(
    'not signed in',
  );
});

test('of the profile a page has the content cache alone, and single files', async ({
  app,
  page,
}) => {
  const cache = join(app.profile, 'content-cache');
  const documents = dirname(app.notesFolder);
  const cached = write(join(cache, 'data', 'a.json'), 'cached');
  const stashed = write(stashedNote(app, BEN));
  expect(await invoke(page, 'file-read', { path: cached })).toContain('cached');

  // The last path begins with the cache's own and still leads out of it, so comparing beginnings
  // would not be enough. It is put together by hand because `join` would resolve the "..".
  for (const path of [stashed, join(app.profile, 'main.log'), `${cache}/../granted-folders.json`]) {
    expect(await invoke(page, 'file-read', { path })).toMatch(/^no access/);
    // The source is a file that the page may read, so the refusal has to come from the target.
    expect(await invoke(page, 'file-rename', { from: cached, to: path })).toMatch(/^no access/);
  }
  // Naming a folder above the stash as `within` must not open the stash.
  const within = documents;
  expect(await invoke(page, 'notes-read', { paths: [stashed], within })).not.toContain(SECRET);
  expect(await invoke(page, 'notes-list', { folder: dirname(stashed) })).toMatch(/^no access/);

  const moveTo = join(cache, 'moved');
  await invoke(page, 'file-delete', { path: cache });
  // These replies are not looked at: what counts is that both files survive. The target lies in
  // the cache, so that it gives no reason to refuse.
  for (const path of [`${cache}/..`, documents]) {
    await invoke(page, 'file-delete', { path });
    await invoke(page, 'file-rename', { from: path, to: moveTo });
    await invoke(page, 'notes-edit', { edits: [{ path, text: null, moveTo }] });
  }
  expect([cached, stashed].map(existsSync)).toEqual([true, true]);
  // The counterpart: a single cached file can be deleted, so the files above did not survive
  // merely because the channel does nothing.
  await invoke(page, 'file-delete', { path: cached });
  expect(existsSync(cached)).toBe(false);
});

test('a chosen folder stays open after a restart, to its own account', async ({
  launch,
  newFolder,
}) => {
  const chosen = newFolder();
  // The profile lies inside the folder that will be chosen. Access to that folder must still not
  // reach the list of granted folders, as the attempt to delete it shows below.
  const app = await launch({ profile: join(chosen, '.profile') });
  const paths = [write(join(chosen, 'Sermon.md'))];
  // Reads `app.page` at each call, as the page is another one after a restart.
  const readNote = () => invoke(app.page, 'notes-read', { paths });
  expect(await readNote()).toContain('no access');

  const question = { title: 'Notes', choose: 'folder', startIn: chosen } as const;
  // Not awaited here: it settles only when the dialog is answered, which the next line does.
  const choice = invoke(app.page, 'choose-files', question);
  await eventually(() => pressDialogButton(app.page, 'Choose folder', choice)).toContain(chosen);

  await app.restart();
  expect(await readNote()).toContain(SECRET);
  const path = join(app.profile, 'granted-folders.json');
  expect(readFileSync(path, 'utf8')).toContain(ANNA);
  expect(await invoke(app.page, 'file-delete', { path })).toMatch(/^no access/);

  await signOut(app);
  await signInByHand(app.page, BEN);
  await app.page.locator('.qm-main').waitFor();
  expect(await readNote()).toContain('no access');
});

/** The dialog is closed to the page and its locators, but not to a screen reader. */
async function pressDialogButton(page: Page, label: string, result: Promise<string>) {
  const session = await page.context().newCDPSession(page);
  const { nodes } = await session.send('Accessibility.getFullAXTree');
  const button = nodes.find(({ role, name }) => role?.value === 'button' && name?.value === label);
  // The dialog may not be drawn yet; then nothing is pressed, and the caller tries again.
  if (button) {
    await session.send('DOM.focus', { backendNodeId: button.backendDOMNodeId });
    await page.keyboard.press('Enter');
  }
  await session.detach();
  // A settled `result` wins because it stands first; otherwise the plain string wins at once, so a
  // try never hangs on an open dialog.
  return Promise.race([result, 'still open']);
}
