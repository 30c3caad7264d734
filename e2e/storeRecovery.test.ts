/*
 * Checks that the store on disk survives damage and awkward keys. Data is put in through
 * `pageStore` in the page and read back after a restart, so it must have gone through the files.
 * Files are cut only while the host is stopped, between `stop` and `start`, as a running one might
 * write them again.
 */
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileNameForKey } from '@contract/storeFileNames';
import type { Page } from 'playwright-core';
import type { Application } from './application';
import { openBible, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { injectStore } from './pageStore';
import { syncNow } from './sync';

const anchor = { verseNum: 1, startWord: 0, endWord: 2 };
/**
 * The stored form of highlights and marks: records by passage, here a single one in John 1.
 */
const layer = (record: object) =>
  JSON.stringify({ enabled: true, scopes: { 'bible:John:1': [record] } });

const noticeOf = (page: Page) => page.getByRole('alert').filter({ hasText: 'was damaged' });

function cutOff({ profile }: Application, key: string): void {
  const path = join(profile, 'qm-store', fileNameForKey(key));
  // Without its last five bytes the JSON lacks its closing brackets, as after a write that broke
  // off.
  writeFileSync(path, readFileSync(path).subarray(0, -5));
}

test('damaged highlights come back by themselves, and the user is told once of lost marks', async ({
  launch,
}) => {
  const app = await launch();
  const highlights = layer({ id: 'hl_1', anchor, color: 'green' });
  await injectStore(app.page);
  await app.page.evaluate((entries) => pageStore.setItems(Object.entries(entries)), {
    qm_highlights: highlights,
    qm_annotations: layer({ id: 'mark_1', type: 'circle', anchor }),
  });
  await app.restart();
  // The sync has to come before the damage. Afterwards the highlights are whole again, while the
  // marks are reported as lost.
  await syncNow(app.page);
  await app.stop();
  cutOff(app, 'qm_highlights');
  cutOff(app, 'qm_annotations');

  let page = await app.start();
  await openBible(page);
  await eventually(() => app.stored('qm_highlights')).toBe(highlights);
  await eventually(() => app.log()).toContain('"qm_highlights" was damaged: it is back');
  const notice = noticeOf(page);
  await eventually(() => notice.textContent()).toContain('could not be recovered: word marks.');
  await notice.getByRole('button', { name: 'OK' }).click();

  page = await app.restart();
  await openBible(page);
  // `count` does not wait, so the text must be on the screen before the missing notice means
  // anything.
  await word(page, 1, 0).waitFor();
  expect(await noticeOf(page).count()).toBe(0);
});

test('keys of any letters and length are kept, and go with their account’s data', async ({
  launch,
}) => {
  // Each key is awkward as a file name: Greek letters, two that differ only in a capital and would
  // collide where file names ignore case, and one of 360 characters, longer than the usual limit
  // of 255.
  const keys = ['χάρις', 'λόγος', 'Grace', 'grace', 'λόγος '.repeat(60)].map(
    (id) => `qm_lemma:${id}`,
  );
  const app = await launch();
  await injectStore(app.page);
  // Every key is its own value, so two keys that shared a file would show up as a wrong value.
  await app.page.evaluate((all) => pageStore.setItems(all.map((key) => [key, key])), keys);
  const page = await app.restart();
  await injectStore(page);
  expect(await page.evaluate((all) => all.map(pageStore.getItem), keys)).toEqual(keys);

  await page.getByRole('button', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Sign out' }).click();
  // Reads the folder itself and not the store, so that files left behind are noticed.
  const left = () =>
    readdirSync(join(app.profile, 'qm-store')).filter((file) => file.startsWith('qm_lemma'));
  await eventually(left).toEqual([]);
});
