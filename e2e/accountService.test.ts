import { existsSync, mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { sendToService } from '@contract/account';
import { OWN_SERVICE_FOLDER } from '@host/account/signIn';
import type { Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';
import { TEST_ACCOUNT } from './signedIn';
import { signInByHand } from './signInByHand';

async function signOut(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Sign out' }).click();
  await page.getByLabel('Email address').waitFor();
}

async function notesAtService(page: Page): Promise<string[]> {
  const [address = '', token] = await page.evaluate(async () => [
    await quillmeridianHost?.invoke('account-service', { forCode: false }),
    (await quillmeridianHost?.invoke('token-read')) ?? '',
  ]);
  const reply = await sendToService(address, 'GET /notes/pull', { v: '2', since: '' }, token);
  return (await reply.json()).notes.map(({ path }: { path: string }) => path);
}

test('signing out revokes the token at the service', async ({ launch, service }) => {
  const { page } = await launch({ service });
  const token = (await page.evaluate(() => quillmeridianHost?.invoke('token-read'))) ?? '';
  const pull = () => sendToService(service.address, 'GET /kv/pull', { v: '2', since: '' }, token);
  expect((await pull()).status).toBe(200);
  await signOut(page);
  await eventually(async () => (await pull()).status).toBe(401);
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
  await app.stop();

  const folder = join(profile, OWN_SERVICE_FOLDER);
  for (const name of readdirSync(folder)) rmSync(join(folder, name));
  writeFileSync(join(folder, 'accounts.db'), 'This is no database. '.repeat(100));
  const page = await app.start({ signedIn: false });
  await signInByHand(page, TEST_ACCOUNT);
  await eventually(() => notesAtService(page)).toEqual(['Grace.md']);
  expect(readdirSync(folder).join()).toContain('accounts.db.damaged-');
});
