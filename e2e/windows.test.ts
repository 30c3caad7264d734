/*
 * Checks what the windows of one app share: values that one window stores and another reads, and
 * the passage that the main window sends to the presentation window. Functions given to evaluate
 * run inside a window, so they get test values as arguments. A change may reach another window
 * late, so results are polled or waited for.
 */
import type { Page } from 'playwright-core';
import type { Application } from './application';
import { openBible, pickChapter } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { injectStore } from './pageStore';

/**
 * Both windows get the store before they are returned, because the tests name pageStore in code
 * that runs there.
 */
async function twoWindows(app: Application): Promise<[Page, Page]> {
  const pages: [Page, Page] = [app.page, await app.openWindow()];
  await Promise.all(pages.map(injectStore));
  return pages;
}

test('each window sees what the other writes', async ({ app }) => {
  const [first, second] = await twoWindows(app);
  const write = (text: string) => pageStore.setItem('qm_shared', text);
  const read = () => pageStore.getItem('qm_shared');
  await first.evaluate(write, 'from the first');
  await eventually(() => second.evaluate(read)).toBe('from the first');
  await second.evaluate(write, 'from the second');
  await eventually(() => first.evaluate(read)).toBe('from the second');
});

test('two windows that add to one list at the same moment lose nothing', async ({ app }) => {
  const [first, second] = await twoWindows(app);
  const addSome = (window: string) => {
    for (let i = 0; i < 25; i += 1) {
      // The list is read inside the callback, so that reading and writing are one update. Read
      // earlier, both windows could start from the same list, and the later write would drop the
      // other's entry.
      pageStore.updateItems(() => {
        const list = pageStore.getJSON<string[]>('qm_list', []);
        return [['qm_list', JSON.stringify([...list, `${window} ${i}`])]];
      });
    }
  };
  await Promise.all([first.evaluate(addSome, 'first'), second.evaluate(addSome, 'second')]);

  const expected = ['first', 'second'].flatMap((window) =>
    Array.from({ length: 25 }, (_, i) => `${window} ${i}`),
  );
  // Each window must end with all 50 entries. How the two runs mix is not fixed, so both sides are
  // sorted, as text: “first 10” comes before “first 2”.
  for (const page of [first, second]) {
    const read = () => page.evaluate(() => pageStore.getJSON<string[]>('qm_list', []).sort());
    await eventually(read).toEqual(expected.sort());
  }
});

test('one presentation window shows the passage of the main window', async ({ app }) => {
  const first = app.page;
  const send = (reference: string) =>
    quillmeridianHost?.send('passage-changed', {
      reference,
      translation: 'KJV',
      verses: [{ num: 1, text: 'In the beginning' }],
    });
  // Sent before the presentation window exists, so that window must learn the current passage on
  // opening.
  await first.evaluate(send, 'Genesis 1');
  // The wait begins before the keys are pressed, so that the window cannot open unnoticed.
  const opened = app.nextPage();
  // Twice at once, as an impatient hand does.
  await first.keyboard.press('ControlOrMeta+Shift+P');
  await first.keyboard.press('ControlOrMeta+Shift+P');
  const presentation = await opened;
  await presentation.getByRole('heading', { name: 'Genesis 1' }).waitFor();

  await first.evaluate(send, 'John 1');
  await presentation.getByRole('heading', { name: 'John 1' }).waitFor();

  await first.keyboard.press('ControlOrMeta+Shift+P');
  // Windows open in the order in which they are asked for.
  await app.openWindow();
  // The main window and the plain one have no query. Three presses of the keys must have made one
  // presentation window in all.
  const addresses = app.pages().map((page) => new URL(page.url()).search);
  expect(addresses.sort()).toEqual(['', '', '?view=presentation']);
});

test('passages that are looked up go to the presentation window, and then the chapter again', async ({
  app,
  page,
}) => {
  await openBible(page);
  await pickChapter(page, 'John', 3);
  const presentation = await app.openWindow('ControlOrMeta+Shift+P');
  const heading = (name: string) => presentation.getByRole('heading', { name, exact: true });
  await heading('John 3').waitFor();
  await page.getByTestId('bible-search').fill('Rom 8:38-39; 1 John 4:8');
  await page.keyboard.press('Enter');
  await heading('Romans 8:38-39; 1 John 4:8').waitFor();
  expect(await presentation.locator('sup').allTextContents()).toEqual(['38', '39', '8']);
  // A search for words is the preacher's own matter.
  const shown = await presentation.evaluateHandle(() => {
    const headings = new Set<string>();
    new MutationObserver(() => {
      for (const it of document.querySelectorAll('h1, h2')) headings.add(it.textContent ?? '');
    }).observe(document.body, { childList: true, characterData: true, subtree: true });
    return headings;
  });
  await page.getByTestId('bible-search').fill('lovingkindness');
  await page.keyboard.press('Enter');
  // Without this wait, the test could go back before the word search had a chance to reach the
  // other window.
  await page.getByText('Psalm 17:7').first().waitFor();
  await page.getByText('← Back to John 3').click();
  await heading('John 3').waitFor();
  expect(await shown.evaluate((headings) => [...headings])).toEqual(['John 3']);
});
