/*
 * Runs one test three times on the file's shared application: each run looks for traces, then
 * leaves a note, a preference, browser storage and a second window for the next.
 */
import { existsSync, mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from './fixture';
import { injectStore } from './pageStore';
import { openPreferences, syncNow } from './sync';

const hosts = new Set<number | undefined>();

test.for([1, 2, 3])('test %i finds nothing that an earlier one left', async (_, { app, page }) => {
  const note = join(app.notesFolder, 'Left.md');
  await page.getByRole('heading', { name: 'Welcome to Quillmeridian' }).waitFor();
  await openPreferences(page);
  await page.getByText(/^Kept on this computer/).waitFor();
  await injectStore(page);
  const left = () => [pageStore.getItem('qm_prefs'), localStorage.left, sessionStorage.left];
  expect((await page.evaluate(left)).filter(Boolean)).toEqual([]);
  expect(existsSync(note)).toBe(false);
  expect(app.pages()).toHaveLength(1);
  // Stays at one while the same host serves all runs. A fresh application each time would pass the
  // checks above without testing the reset.
  expect(hosts.add(app.host.pid).size).toBe(1);

  mkdirSync(app.notesFolder, { recursive: true });
  writeFileSync(note, 'left');
  await page.evaluate(() => {
    pageStore.setItem('qm_prefs', '{}');
    localStorage.left = sessionStorage.left = 'left';
  });
  await syncNow(page);
  await app.openWindow();
});
