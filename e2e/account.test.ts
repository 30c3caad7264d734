/*
 * Follows accounts through sign-in, sign-out, change of user, deletion and loss, and checks where
 * their words are afterwards. `work` writes "of <name>" as a record, a note and a localStorage
 * value; `traces` lists where the page or the current folders hold it, and `filesHolding` searches
 * a whole folder on disk. A test thus lets one account work, changes the account, expects no
 * traces, and often signs the first one in again to find everything back. Some tests stop or kill
 * the application midway, or bring files into a state that an interruption would leave.
 */
import { execFileSync } from 'node:child_process';
import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { sendToService } from '@contract/account';
import type { PageEvents } from '@contract/events';
import type { Page } from 'playwright-core';
import { ignoreErrors } from '@/utils/ignoreErrors';
import { heldByService } from './devices/device';
import { eventually, expect, test } from './fixture';
import { injectStore } from './pageStore';
import { TEST_ACCOUNT as ANNA, sessionFile } from './signedIn';
import { signInByHand, signInScreen, signOut } from './signInByHand';
import { openPreferences, returnTo, syncNow } from './sync';
import { textsAtStart } from './textsAtStart';

const BEN = 'ben@example.org';

test('the first start asks for a code, the next one for nothing, and no token lies about', async ({
  launch,
}) => {
  const app = await launch({ signedIn: false });
  // A mark on `window` is lost when the page loads anew, so finding it later shows that signing in
  // kept the same page.
  await app.page.evaluate(() => Object.assign(window, { isFirstPage: true }));
  await signInByHand(app.page, BEN);
  await workspace(app.page);
  expect(await app.page.evaluate(() => 'isFirstPage' in window)).toBe(true);

  const page = await app.restart();
  await openPreferences(page);
  await page.getByText(BEN).waitFor();
  await page.getByText(/^Kept on this computer/).waitFor();
  const token = await page.evaluate(() => quillmeridianHost?.invoke('token-read'));
  await app.stop();
  // Searched after the stop, when the application writes no more. One file of the whole profile
  // may hold the token in readable form.
  expect(filesHolding(token ?? '', app.profile)).toEqual(['sign-in']);
});

test('another account sees nothing of the first, whose work all comes back', async ({ launch }) => {
  const app = await launch();
  const { page } = app;
  const second = await app.openWindow();
  await workspace(second);
  await work(page, 'Anna');
  await injectStore(second);
  // The second window now has a draft that takes its time and writes that come too late; the
  // sign-out happens in the first window.
  await second.evaluate(saveLateAndTooLate);
  // The session was stored with its token in the clear.
  await eventually(() => readFileSync(sessionFile(app.profile), 'utf8')).not.toContain('token');

  await signOut(page);
  // Signing out in one window must bring the other to the sign-in screen too, and the sign-in
  // after it must open both.
  await signInScreen(second);
  await signInByHand(page, BEN);
  await Promise.all([page, second].map(workspace));
  for (const window of [page, second]) expect(await traces(window, 'Anna')).toEqual([]);
  await work(page, 'Ben');

  await signOut(second);
  await signInByHand(page, ANNA);
  await workspace(page);
  // The draft was saved half a second after the request and still counts. The record and note
  // written after the switch are missing from this list, so they must not turn up. Sorted, because
  // `traces` sorts: the draft comes between "Anna.md" and "qm_highlights_own.json".
  await eventually(() => ownWork(page, 'Anna')).toEqual(
    [...WORK, 'qm_highlights_draft.json'].sort(),
  );
  expect(await traces(page, 'Ben')).toEqual([]);
});

test.for(['quits', 'signs out', 'quits in a study window'])(
  'who %s leaves nothing behind that was written last',
  async (how, { launch, service }) => {
    // The service is started outside the application, so it can still be asked what it holds after
    // the application has stopped.
    const app = await launch({ service });
    await workspace(app.page);
    const page = how.includes('study') ? await app.openWindow() : app.page;
    await workspace(page);
    await page.locator('[data-qm-nav="NOTES"]').click();
    await page.getByTestId('nt-new').click();
    await page.getByLabel('Title', { exact: true }).fill('Call the Millers');
    await page.keyboard.press('Enter');
    const editor = page.getByRole('textbox', { name: 'Edit (markdown)' });
    await eventually(() => editor.inputValue()).toContain('# Call the Millers');
    const token = await service.signIn(ANNA);
    const held = async () => (await heldByService(service, token)).notes;
    // The name is given in an array, since a plain string would be split at the dot in ".md". The
    // first text must have arrived before more is typed, or the end could not show that the last
    // words were sent separately.
    await eventually(() => returnTo(app).then(held)).toHaveProperty(['Call the Millers.md']);
    await editor.press('ControlOrMeta+End');
    await page.keyboard.type('On Saturday.');
    // No pause after typing: leaving must itself save the last words and send them.
    await (how === 'signs out' ? signOut(page) : app.stop());
    expect(await held()).toEqual({ 'Call the Millers.md': '# Call the Millers\n\nOn Saturday.' });
  },
);

test('a switch that is killed half-way is finished at the next start', async ({ launch }) => {
  const app = await launch();
  await work(app.page, 'Anna');
  await app.stop();
  // Without the session file the next start asks for a sign-in, though the first account still
  // owns the data.
  rmSync(sessionFile(app.profile));

  // Writing the new owner's name will now hang, with the first account's data put away.
  const trap = join(app.profile, 'qm-accounts', 'owner.tmp');
  // Opening a named pipe for writing blocks until somebody reads from it, which holds the switch
  // at this very step.
  execFileSync('mkfifo', [trap]);
  await app.start({ signedIn: false });
  await signInByHand(app.page, BEN);
  await eventually(() => existsSync(join(app.profile, 'Documents/Quillmeridian/.accounts'))).toBe(
    true,
  );
  // SIGKILL leaves the application no chance to tidy up. The pipe has to go before the next start,
  // which would hang on it as well.
  app.host.kill('SIGKILL');
  await once(app.host, 'exit');
  rmSync(trap);
  // The old owner is still on record although the data has begun to move: that is the half-way
  // state.
  expect(readFileSync(join(app.profile, 'qm-accounts', 'owner'), 'utf8')).toBe(ANNA);

  // The start has to finish the switch, so Anna's words must be gone from view before anyone signs
  // out.
  const page = await app.start({ signedIn: true });
  expect(await traces(page, 'Anna')).toEqual([]);
  await signOut(page);
  await signInByHand(page, ANNA);
  await workspace(page);
  await eventually(() => ownWork(page, 'Anna')).toEqual(WORK);
});

test('work that cannot be put away keeps another account out, and its own in', async ({
  launch,
}) => {
  const app = await launch();
  const { page } = app;
  await work(page, 'Anna');
  // A file in the place of the folder makes putting away fail, so Ben must be refused.
  writeFileSync(join(app.profile, 'Documents/Quillmeridian/.accounts'), 'a file in the way');
  await signOut(page);
  await signInByHand(page, BEN);
  await page.getByText('This device could not put away the data').waitFor();

  await page.getByRole('button', { name: 'Use a different email' }).click();
  await signInByHand(page, ANNA);
  await workspace(page);
  // `traces` also reports a batch that a sync has under way, so more than WORK is allowed here.
  await eventually(() => traces(page, 'Anna')).toEqual(expect.arrayContaining(WORK));
  // New work shows that the store still takes writes after the failed switch.
  await work(page, 'Anna again');
  await eventually(() => traces(page, 'Anna again')).toContain('qm_highlights_own.json');
});

test('a deleted account leaves no word behind, and everything of another', async ({ launch }) => {
  const app = await launch();
  const { page } = app;
  await work(page, 'Anna');
  await signOut(page);
  await signInByHand(page, BEN);
  await workspace(page);
  await work(page, 'Ben');
  await syncNow(page);
  // Makes sure that the service has Ben's words at all; otherwise finding none after the deletion
  // would prove nothing.
  expect(filesHolding('of Ben', join(app.profile, 'account-service'))).not.toEqual([]);

  await page.getByTestId('account-root').getByRole('button', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Delete', exact: true }).click();
  const confirm = page.getByRole('button', { name: 'Delete permanently' });
  // Small letters and a space at the end are both refused: the word must match exactly.
  for (const typed of ['delete', 'DELETE ']) {
    await page.getByLabel('Type DELETE to confirm').fill(typed);
    expect(await confirm.isDisabled()).toBe(true);
  }
  await page.getByLabel('Type DELETE to confirm').fill('DELETE');
  await confirm.click();
  await signInScreen(page);
  const service = join(app.profile, 'account-service');
  const folders = ['qm-store', 'qm-accounts/ben%40example.org', 'Documents'];
  // The folder of put-away data is searched along with those in use, as a deletion must not merely
  // move the work.
  for (const folder of folders) {
    expect(filesHolding('of Ben', join(app.profile, folder))).toEqual([]);
  }
  expect(filesHolding(BEN, service)).toEqual([]);

  await app.stop();
  // Now the whole profile is searched, including the folder of the service.
  expect(filesHolding('of Ben', app.profile)).toEqual([]);

  // As if the deletion had been cut off with Ben's work put away.
  const stash = join(app.profile, 'qm-accounts', 'ben%40example.org');
  // Without `recursive`, `mkdirSync` throws if the folder exists, so this also shows that the
  // deletion had removed it.
  mkdirSync(stash);
  writeFileSync(join(app.profile, 'qm-accounts', 'unfinished-deletions'), JSON.stringify([BEN]));
  await app.start({ signedIn: false });
  await eventually(() => existsSync(stash)).toBe(false);
  await signInByHand(app.page, ANNA);
  await workspace(app.page);
  await eventually(() => ownWork(app.page, 'Anna')).toEqual(WORK);
});

test('an account that its service no longer knows keeps its work, and a new sign-in uploads it', async ({
  launch,
  service,
}) => {
  const app = await launch({ service });
  // A sign-in of the test's own, with which it deletes the account below without the application
  // knowing.
  const token = await service.signIn(ANNA);
  const { page } = app;
  await work(page, 'Anna');
  await openPreferences(page);
  await page.getByText(/^Synced/).waitFor();
  // A tab in its name keeps this note from being uploaded, and the sync has to say so while the
  // rest goes through.
  writeFileSync(join(app.notesFolder, 'a tab\tin it.md'), 'From another program');
  await page.getByRole('button', { name: 'Sync now' }).click();
  await page.getByText(/^Synced — .*only on this device, until renamed: "a tab/).waitFor();

  await sendToService(
    service.address,
    'POST /delete-account',
    { confirm_congregation: false },
    token,
  );
  // This sync meets a service that no longer knows the account; the page then offers a new sign-in
  // instead of dropping the work.
  await page.getByRole('button', { name: 'Sync now' }).click();

  await page.getByRole('button', { name: 'Sign in again' }).click();
  await page.getByRole('button', { name: 'Email me a code' }).click();
  // The code has been sent by then.
  await page.getByLabel('6-digit code').waitFor();
  await page.getByLabel('6-digit code').fill(service.codeFor(ANNA));
  await page.keyboard.press('Enter');
  await syncNow(page);
  expect(await ownWork(page, 'Anna')).toEqual(expect.arrayContaining(WORK));

  // Asks the service itself, with a fresh token because the first belonged to the deleted account.
  // The notes must have been uploaded anew.
  const reply = await sendToService(
    service.address,
    'GET /notes/pull',
    { v: '2', since: '' },
    await service.signIn(ANNA),
  );
  expect(await reply.text()).toContain('of Anna');
  // Confirms that the application used the service it was given and did not keep one in its
  // profile.
  expect(existsSync(join(app.profile, 'account-service'))).toBe(false);
});

/**
 * The names under which `traces` finds Anna's work, in its sorted order, so that they can be
 * compared directly.
 */
const WORK = ['Anna.md', 'qm_highlights_own.json', 'qm_scribble'];

/** A record, a note, and a value that only the page's own storage holds. */
async function work(page: Page, name: string): Promise<void> {
  await injectStore(page);
  await page.evaluate(async (name) => {
    // The quotes belong to the text and make it valid JSON for the record.
    const text = `"of ${name}"`;
    pageStore.setItem('qm_highlights_own', text);
    localStorage.setItem('qm_scribble', text);
    const path = `${quillmeridianHost?.folders.notes}/${name}.md`;
    await quillmeridianHost?.invoke('file-write', { path, bytes: new TextEncoder().encode(text) });
  }, name);
}

/** As an editor with an unsaved draft would, and as one that writes when its page ends. */
function saveLateAndTooLate(): void {
  // Runs in the page, where this module's names do not exist, hence the literal words. `waitFor`
  // is handed a promise that ends after the write, so the sign-out has to wait for the half
  // second.
  addEventListener('qm-save-request', (event) => {
    const pause = new Promise((resolve) => setTimeout(resolve, 500));
    const saving = pause.then(() => pageStore.setItem('qm_highlights_draft', '"of Anna"'));
    (event as CustomEvent<PageEvents['qm-save-request']>).detail.waitFor(saving);
  });
  // By now the data has been switched, and what is written here must reach neither account. The
  // note goes by the synchronous call, which is done before the listener returns.
  addEventListener('qm-account-data-switched', () => {
    pageStore.setItem('qm_highlights_late', '"of Anna"');
    const edits = [{ path: `${quillmeridianHost?.folders.notes}/Late.md`, text: 'of Anna' }];
    quillmeridianHost?.invokeSync('notes-edit', { edits });
  });
}

/** Wherever a page could come upon somebody's words. */
async function traces(page: Page, name: string): Promise<string[]> {
  const words = `of ${name}`;
  const texts = await textsAtStart(page);
  const { profile, local } = await page.evaluate(() => ({
    profile: quillmeridianHost?.folders.profile ?? '',
    local: { ...localStorage },
  }));
  const inPage = Object.entries({ ...texts, ...local }).filter(([, text]) => text.includes(words));
  // Only the folders in use: what is put away under `.accounts` or `qm-accounts` does not count as
  // a trace.
  const folders = ['qm-store', 'Documents/Quillmeridian/Notes'];
  const onDisk = folders.flatMap((folder) => filesHolding(words, join(profile, folder)));
  // A record can be found both in the page and on disk; the set counts it once.
  return [...new Set([...inPage.map(([key]) => key), ...onDisk])].sort();
}

/** For whoever is signed in, whose sync may have a batch of their words under way. */
async function ownWork(page: Page, name: string): Promise<string[]> {
  return (await traces(page, name)).filter((name) => !name.includes('_in_flight'));
}

/**
 * Gives names relative to `folder`, and none if the folder does not exist. Directories and pipes
 * are passed over, since reading a pipe could block.
 */
function filesHolding(words: string, folder: string): string[] {
  const names = existsSync(folder)
    ? readdirSync(folder, { recursive: true, encoding: 'utf8' })
    : [];
  const isFile = (path: string) => statSync(path, { throwIfNoEntry: false })?.isFile();
  // A running sync may take a file away between the two reads.
  const holds = (path: string) =>
    isFile(path) && ignoreErrors(() => readFileSync(path))?.includes(words);
  return names.filter((name) => holds(join(folder, name)));
}

/**
 * The main view appears only for somebody signed in, so waiting for it also confirms the sign-in.
 */
const workspace = (page: Page) => page.locator('.qm-main').waitFor();
