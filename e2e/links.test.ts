/*
 * Checks how references become links, both in prose that React draws and in notes on disk. The
 * first two tests put a small component into the page and hand it sentences by key; the last
 * writes a note while the program is stopped and reads the stored index after the start. Links may
 * appear after the text does, so they are waited for.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';
import { injectModule } from './injectModule';

/**
 * Only a type for the compiler. The function itself exists in the page, once injectModule has put
 * it there.
 */
declare const showProse: typeof import('./proseInPage').showProse;

const injectProse = (page: Page) => injectModule(page, 'e2e/proseInPage.tsx', 'showProse');
const show = (page: Page, sentences: Record<string, string>) =>
  page.evaluate((it) => showProse(it), sentences);
const links = (page: Page) => page.locator('#prose').getByRole('link');

test('a reference in prose opens its passage, by mouse and by keyboard', async ({ page }) => {
  await injectProse(page);
  await show(page, { a: 'See John 3:16, 18 and Rom. 5:8.' });
  await eventually(() => links(page).allTextContents()).toEqual(['John 3:16', '18', 'Rom. 5:8']);
  const popup = page.getByTestId('verse-popup');

  // The second link says only 18, so its book and chapter must come from the reference before it:
  // John 3:18.
  await links(page).nth(1).click();
  await popup.getByText('He that believeth on him is not condemned').waitFor();
  await page.keyboard.press('Escape');
  await popup.waitFor({ state: 'detached' });

  // One Tab reaches Rom. 5:8 only if closing the popup gave the focus back to the link 18.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await popup.getByText('while we were yet sinners').waitFor();
  await page.keyboard.press('Tab');
  await popup.locator('button:focus').waitFor();
  await page.keyboard.press('Escape');
  await page.locator('.scripture-link:focus').waitFor();
});

test('React rewrites, moves and removes linked text, and the page shows what it means', async ({
  page,
}) => {
  // The order counts, as each step is a change to what the last one left: new text under the same
  // key, then a sentence moved behind another with a new one between, then removals. The fifth
  // holds near misses, such as Is without its dot and a fifth chapter of Jude, which has just one.
  const steps: [sentences: Record<string, string>, links: string[]][] = [
    [{ a: 'Read Jude 3 first. ', b: 'Matt. v. 3 follows. ' }, ['Jude 3', 'Matt. v. 3']],
    [{ a: 'Read Is. 53:5 first. ', b: 'Matt. v. 3 follows. ' }, ['Is. 53:5', 'Matt. v. 3']],
    [
      { b: 'Matt. v. 3 follows. ', c: 'Pray. ', a: 'Read Is. 53:5 first. ' },
      ['Matt. v. 3', 'Is. 53:5'],
    ],
    [{ a: 'Read Is. 53:5 first. ' }, ['Is. 53:5']],
    [{ a: 'Is 53:5, John C. Smith, Jude 5:3' }, []],
    [{ a: 'Heb. 11:1, 6; 12:2' }, ['Heb. 11:1, 6', '12:2']],
    [{}, []],
  ];
  await injectProse(page);
  for (const [sentences, expected] of steps) {
    await show(page, sentences);
    const text = Object.values(sentences).join('');
    // Compared before and after the links appear, since linking must neither add, lose nor repeat
    // a letter.
    expect(await page.locator('#prose').textContent()).toBe(text);
    await eventually(() => links(page).allTextContents()).toEqual(expected);
    expect(await page.locator('#prose').textContent()).toBe(text);
  }
  expect(await page.pageErrors()).toEqual([]);
});

test('notes written while the workbench was closed are found under the verses they cite', async ({
  app,
}) => {
  // Stopped first, so that the note can be found only by what the program does at its start.
  await app.stop();
  mkdirSync(join(app.notesFolder, 'Sermons'), { recursive: true });
  writeFileSync(join(app.notesFolder, 'Sermons', 'Love.md'), 'See [[John 3:16; Rom 8:28]].');
  await app.start();

  // One pair of brackets with two references must give an entry under each chapter. Further fields
  // of an entry do not matter here.
  await eventually(() => JSON.parse(app.stored('qm_bible_backlinks'))).toMatchObject({
    'John 3': [{ verse: 16, noteTitle: 'Love' }],
    'Romans 8': [{ verse: 28, noteTitle: 'Love' }],
  });
});
