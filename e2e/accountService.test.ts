/*
 * Drives the running application through its windows to check signing in and out, lost membership,
 * deleting an account, and what becomes of notes and pictures on the way. A test acts on the page,
 * then compares what the screen says with the notes folder on disk and with what the service
 * holds, which it asks directly with the page's own token or reads from the service's folder.
 * Launched without a `service`, the application uses one that keeps its files in the profile. The
 * application syncs in its own time, so most outcomes are polled with `eventually` before a plain
 * `expect` may rely on them.
 */
import { existsSync, mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { sendToService } from '@contract/account';
import { OWN_SERVICE_FOLDER } from '@host/account/accountFiles';
import { openAccounts } from '@services/account/accounts';
import { administrate } from '@services/account/administration';
import { openDatabase } from '@services/account/database';
import { openMembers } from '@services/account/members';
import type { Page } from 'playwright-core';
import { accessibleText } from './accessibleText';
import { heldByService, textsBelow } from './devices/device';
import { eventually, expect, test } from './fixture';
import { serviceOf } from './serviceOf';
import { TEST_ACCOUNT } from './signedIn';
import { shownCode, signInByHand, signOut } from './signInByHand';
import { returnTo, syncNow } from './sync';

/**
 * Works only where the page itself shows the code. The code is kept in a variable before Escape,
 * so typing it does not depend on its still being on the screen.
 */
async function signInAgain(page: Page): Promise<void> {
  await askForCode(page);
  await eventually(() => shownCode(page)).toBeTruthy();
  const code = await shownCode(page);
  // Nobody is to doubt the address under which their work lies.
  expect(await accessibleText(page)).toContain('is kept on this computer');
  await page.keyboard.press('Escape');
  await typeCode(page, code);
}

async function askForCode(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Sign in again' }).click();
  await page.getByRole('button', { name: 'Email me a code' }).click();
}

async function typeCode(page: Page, code: string): Promise<void> {
  await page.getByLabel('6-digit code').fill(code);
  await page.keyboard.press('Enter');
}

/**
 * Ends with the confirming Enter. What follows differs: a removed member whose work is at a
 * congregation's service may still have to press "Delete anyway", so callers wait for the outcome
 * themselves.
 */
async function deleteAccount(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Account', exact: true }).first().click();
  await page.getByRole('button', { name: 'Delete', exact: true }).click();
  await page.getByLabel('Type DELETE to confirm').fill('DELETE');
  await page.keyboard.press('Enter');
}

/**
 * Address and token are read from the page on each call, so polling goes on working after a new
 * sign-in. The names are sorted so that `toEqual` does not depend on the service's order.
 */
async function notesAtService(page: Page): Promise<string[]> {
  const [address, token] = await serviceOf(page);
  return Object.keys((await heldByService({ address }, token)).notes).sort();
}

test('signing out revokes the token at the service', async ({ launch, service }) => {
  const { page } = await launch({ service });
  // The token is taken before signing out, because the old one has to be presented again
  // afterwards. The 200 first proves that it worked, so that the 401 can be put down to signing
  // out.
  const [, token] = await serviceOf(page);
  const pull = () => sendToService(service.address, 'GET /kv/pull', { v: '2', since: '' }, token);
  expect((await pull()).status).toBe(200);
  await signOut(page);
  await eventually(async () => (await pull()).status).toBe(401);
});

test('who is signed out by the service writes on, and signs in again over their work', async ({
  launch,
}) => {
  const { page } = await launch();
  await page.locator('[data-qm-nav="MY_STUDY"]').click();
  await page.getByRole('button', { name: 'New Document' }).click();
  const text = page.getByRole('textbox', { name: 'Text' });
  await text.click();
  await page.keyboard.type('Abide ');
  const [address, token] = await serviceOf(page);
  // The token is revoked behind the application's back, which can learn of it only from a later
  // request.
  await sendToService(address, 'POST /sign-out', { token });

  const notice = page.getByText('Everything you write is kept on this computer.');
  // What is typed leads to a sync by itself.
  while (!(await notice.isVisible())) await page.keyboard.type('in ');
  await page.keyboard.type('me.');
  // How many times "in " was typed depends on how soon the notice came: three rounds give "Abide
  // in in in me." The `+` asks for at least one.
  expect(await text.inputValue()).toMatch(/^Abide (in )+me\.$/);

  await signInAgain(page);
  await notice.waitFor({ state: 'detached' });
  // There is no click before this: the keys reach the text only if the focus, and the cursor at
  // the end, outlasted the sign-in.
  await page.keyboard.type(' Amen.');
  expect(await text.inputValue()).toMatch(/^Abide (in )+me\. Amen\.$/);
  await syncNow(page);
});

test('a removed member who has signed out gets at the work on this computer, and nobody else in', async ({
  launch,
  newFolder,
  service,
}) => {
  const profile = newFolder();
  const notes = join(profile, 'Documents', 'Quillmeridian', 'Notes');
  mkdirSync(notes, { recursive: true });
  writeFileSync(join(notes, 'Grace.md'), 'By grace.');
  const { page } = await launch({ profile, service });
  // Both addresses are removed, but only `TEST_ACCOUNT` has work in this profile. The offer to go
  // on must tell the two apart.
  for (const address of [TEST_ACCOUNT, 'ben@example.org'])
    await administrate(service.folder, ['remove', address]);
  await signOut(page);
  // Signing out takes the note out of the folder, so its return further down shows that the
  // computer had kept it elsewhere.
  await eventually(() => existsSync(join(notes, 'Grace.md'))).toBe(false);

  const goOn = page.getByRole('button', { name: 'Go on with the work on this computer' });
  async function ask(address: string): Promise<void> {
    await page.getByLabel('Email address').fill(address);
    await page.keyboard.press('Enter');
    await page.getByRole('alert').waitFor();
  }
  await ask(TEST_ACCOUNT);
  await goOn.waitFor();
  await ask('ben@example.org');
  await goOn.waitFor({ state: 'detached' });
  // `count()` does not wait, so it is read only once the button can be pressed again and the
  // answer to the question has settled.
  await page.getByRole('button', { name: 'Email me a code', disabled: false }).waitFor();
  expect(await goOn.count()).toBe(0);

  await ask(TEST_ACCOUNT);
  await goOn.click();
  await page.getByText('Everything you write is kept on this computer.').waitFor();
  expect(existsSync(join(notes, 'Grace.md'))).toBe(true);

  await deleteAccount(page);
  await page.getByText('only your congregation can delete it there').waitFor();
  await page.getByRole('button', { name: 'Delete anyway' }).click();
  await ask(TEST_ACCOUNT);
  await page.getByRole('button', { name: 'Email me a code', disabled: false }).waitFor();
  // After "Delete anyway" neither the offer nor the note may come back, even for the address that
  // had both before.
  expect([await goOn.count(), existsSync(join(notes, 'Grace.md'))]).toEqual([0, false]);
});

test('who is no longer a member can still delete the account at the service', async ({
  launch,
  service,
}) => {
  const app = await launch({ service });
  const { page } = app;
  const database = openDatabase(service.folder);
  const account = () => openAccounts(database).withEmail(TEST_ACCOUNT);
  // The account must exist before the membership goes, or its absence at the end would prove
  // nothing.
  await eventually(account).toBeDefined();
  // Takes the membership away directly in the database instead of through `administrate`, whose
  // `remove` also empties the pictures folder in the last test here.
  openMembers(database).remove(TEST_ACCOUNT);
  const notice = page.getByText('Everything you write is kept on this computer.');
  // Each poll returns to the application anew, so the notice need not follow from the first
  // return.
  await eventually(() => returnTo(app).then(() => notice.isVisible())).toBe(true);

  await deleteAccount(page);
  await page.getByLabel('Email address').waitFor();
  expect(account()).toBeUndefined();
  database.close();
});

test('another program gets no sign-in code shown, and keeps nobody out by asking', async ({
  launch,
}) => {
  const { page } = await launch();
  const [address] = await serviceOf(page);
  // Eight requests from outside the application are each answered with 502, and none puts a code
  // on the page. The sign-in by hand afterwards shows that they used up nothing that the user
  // needs.
  for (let time = 0; time < 8; time += 1) {
    const reply = await sendToService(address, 'POST /request-login-code', { email: TEST_ACCOUNT });
    expect(reply.status).toBe(502);
  }
  expect(await shownCode(page)).toBe('');
  await signOut(page);
  await signInByHand(page, TEST_ACCOUNT);
  await page.locator('.qm-main').waitFor();
});

test('a damaged account database is set aside, and the work uploaded again', async ({
  launch,
  newFolder,
}) => {
  const profile = newFolder();
  const notes = join(profile, 'Documents', 'Quillmeridian', 'Notes');
  mkdirSync(notes, { recursive: true });
  writeFileSync(join(notes, 'Grace.md'), 'By grace.');
  const app = await launch({ profile });
  await eventually(() => notesAtService(app.page)).toEqual(['Grace.md']);
  await signOut(app.page);
  await eventually(() => existsSync(join(notes, 'Grace.md'))).toBe(false);
  // The host has to be gone before its database is replaced underneath it.
  await app.stop();

  const folder = join(profile, OWN_SERVICE_FOLDER);
  // The folder is emptied first, so that the text written next is all the service finds. `rmSync`
  // without `recursive` would throw on a subfolder.
  for (const name of readdirSync(folder)) rmSync(join(folder, name));
  writeFileSync(join(folder, 'accounts.db'), 'This is no database. '.repeat(100));
  // Nobody is signed in beforehand, and the start does not wait for the main screen, which would
  // not come before the sign-in by hand.
  const page = await app.start({ signedIn: false });
  await signInByHand(page, TEST_ACCOUNT);
  // The service lost everything and the note had left the folder, so it can only have come from
  // what the computer kept.
  await eventually(() => notesAtService(page)).toEqual(['Grace.md']);
  expect(readdirSync(folder).join()).toContain('accounts.db.damaged-');
});

test('what was deleted at a congregation’s service stays so when that is given up', async ({
  launch,
  newFolder,
  service,
}) => {
  const profile = newFolder();
  const notes = join(profile, 'Documents', 'Quillmeridian', 'Notes');
  mkdirSync(notes, { recursive: true });
  for (const name of ['Alpha.md', 'Beta.md']) writeFileSync(join(notes, name), name);
  const alone = await launch({ profile });
  await eventually(() => notesAtService(alone.page)).toEqual(['Alpha.md', 'Beta.md']);
  await alone.stop();

  // The same profile now works with another service, while its own still holds both notes from the
  // first run.
  const member = await launch({ profile, service });
  await eventually(() => notesAtService(member.page)).toEqual(['Alpha.md', 'Beta.md']);
  await member.page.locator('[data-qm-nav="NOTES"]').click();
  const beta = member.page.getByTestId('nt-row').filter({ hasText: 'Beta' });
  await beta.getByTitle('Delete (Shift-click for permanent)').click();
  await member.page.getByRole('button', { name: 'Move to Trash' }).click();
  await eventually(() => existsSync(join(notes, 'Beta.md'))).toBe(false);
  await member.stop();

  // Back at its own service, which never heard of the deletion. Beta must vanish there instead of
  // being brought back from there.
  const { page } = await launch({ profile });
  await signInAgain(page);
  await eventually(() => notesAtService(page)).toEqual(['Alpha.md']);
  await syncNow(page);
  expect(existsSync(join(notes, 'Beta.md'))).toBe(false);
});

test('pictures of one name are told apart on both devices, and the account that begins anew gets them again', async ({
  launch,
  service,
}) => {
  const devices = { Desk: await launch({ service }), Tablet: await launch({ service }) };
  for (const [name, { notesFolder }] of Object.entries(devices)) {
    mkdirSync(notesFolder, { recursive: true });
    // The device's name goes into the bytes, so the two `photo.png` differ. `latin1` writes `\x89`
    // as the single byte that a PNG begins with; UTF-8 would make two of it.
    for (const picture of ['photo.png', `${name}.png`])
      writeFileSync(join(notesFolder, picture), `\x89PNG\r\n\x1a\n${name} ${picture}`, 'latin1');
    writeFileSync(join(notesFolder, `${name}.md`), `![[photo.png]] ![[${name}.png]]`);
  }
  const pages = Object.values(devices).map(({ page }) => page);
  const told = (page: Page) => page.getByText('"photo.png" is another picture on');
  // Both devices sync in every round, since one can learn of the other's picture only after that
  // has been uploaded.
  await eventually(async () => {
    for (const page of pages) await syncNow(page);
    return Promise.all(pages.map((page) => told(page).count()));
  }).toEqual([1, 1]);
  // Crosswise: Desk, at 0, opens the note Tablet, and Tablet, at 1, opens the note Desk. The
  // message must stand in the other device's note too.
  for (const [at, other] of ['Tablet', 'Desk'].entries()) {
    const page = pages[at] as Page;
    await page.locator('[data-qm-nav="NOTES"]').click();
    await page.getByTestId('nt-row').filter({ hasText: other }).click();
    await told(page).and(page.locator('small')).waitFor();
  }

  const atService = () => Object.keys(textsBelow(join(service.folder, 'pictures'))).length;
  // Three files are due: `Desk.png`, `Tablet.png` and one of the two `photo.png`.
  await eventually(atService).toBeGreaterThan(2);
  await administrate(service.folder, ['remove', TEST_ACCOUNT]);
  expect(atService()).toBe(0);
  await administrate(service.folder, ['admit', TEST_ACCOUNT]);
  // Its photo.png is the one that the account did not have.
  const { page } = devices.Tablet;
  await eventually(async () => {
    await returnTo(devices.Tablet);
    return page.getByRole('button', { name: 'Sign in again' }).count();
  }).toBe(1);
  await askForCode(page);
  await page.getByLabel('6-digit code').waitFor();
  await typeCode(page, service.codeFor(TEST_ACCOUNT));
  // Only the Tablet signs in again, so all three pictures must come from it, its own `photo.png`
  // among them.
  await eventually(atService).toBe(3);
});
