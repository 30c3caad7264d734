/*
 * Checks the search in the header and the assistant's answers: that passages are found, that
 * sources open at the words quoted, and what happens when a service fails or is away. The tests
 * run against the real library and are skipped without it. Failures are made by routing the page's
 * requests or by stopping the service, and one test puts a fake model server behind the
 * application. `letAsk` must come before the first question in the tests that use it.
 */
import { hasContent } from '@content/checks/hasContent';
import { startTestService } from '@services/account/testService';
import { startFakeModelServer } from '@services/assistant/fakeModelServer';
import type { Page } from 'playwright-core';
import { openBible, pickChapter, word } from './bibleScreen';
import { eventually, expect, test } from './fixture';

const hasLibrary = hasContent('/data/library_search.db', '/data/library-catalog.json');

/** A test run refuses requests to an assistant: this one hands them to the application's own service. */
async function letAsk(page: Page): Promise<void> {
  // A request goes out as `/asked/`, which this route catches and sends on under its true path:
  // `/ai/x` becomes `/asked/x` and then `/ai/x` again. A fetch that fails is aborted, so the page
  // meets a network error as it would without the route.
  await page.route('**/asked/**', async (route) => {
    const url = route.request().url().replace('/asked/', '/ai/');
    const response = await route.fetch({ url }).catch(() => null);
    await (response ? route.fulfill({ response }) : route.abort());
  });
  // The replaced `fetch` lives in the page's globals, so a reload loses it and `letAsk` has to be
  // called again. Only addresses given as strings are rewritten.
  await page.evaluate(() => {
    const send = fetch;
    globalThis.fetch = (address, request) =>
      send(typeof address === 'string' ? address.replace('/ai/', '/asked/') : address, request);
  });
}

test.runIf(hasLibrary)(
  'the header finds passages, which open in their books, and says when the search failed',
  async ({ page }) => {
    const box = page.getByTestId('top-search');
    await box.fill('What is the purpose of baptism?');
    await box.press('Enter');
    await page.getByRole('heading', { name: 'Source Passages' }).waitFor();
    const passages = page.getByRole('button', { name: 'Open source at this passage' });
    expect(await passages.count()).toBe(8);
    await page.getByRole('button', { name: 'More passages' }).click();
    await eventually(() => passages.count()).toBe(24);
    // Without this header a page of another origin would see a failed request instead of the
    // status 500.
    const headers = { 'Access-Control-Allow-Origin': '*' };
    await page.route('**/search-v2', (route) => route.fulfill({ status: 500, headers }));
    await box.fill('Who was Barnabas?');
    await box.press('Enter');
    await page.getByText('API error: 500').waitFor();
    // A search that failed must not pass for one that found nothing.
    expect(await page.getByText('No passages found').count()).toBe(0);

    // The passages of the first question outlast the failed one, which is why the book that opens
    // is searched for baptism and not for Barnabas.
    await page.getByRole('button', { name: 'Open source at this passage' }).first().click();
    await page
      .locator('[data-citation-root]')
      .getByText(/baptism/i)
      .first()
      .waitFor();

    // What is left to search without the service.
    await page.route('**/search-v2', (route) => route.abort());
    await box.fill('Who was Apollos?');
    await box.press('Enter');
    await page.getByText(/^Finds books, and passages of \d+ debates$/).waitFor();
  },
);

test.runIf(hasLibrary)(
  'a written answer leads to its sources, each of which opens at the passage',
  async ({ launch, onTestFinished }) => {
    // The server starts before the launch because its address is handed over in the environment.
    const model = await startFakeModelServer();
    onTestFinished(() => model.stop());
    // The answer comes in two pieces. On the page the Markdown signs are gone, the text runs on as
    // "Why He was wounded for us", and `[2]` has become the button that leads to the second
    // source.
    model.answer = ['## Why\n', 'He was **wounded** for us [2].'];
    const { page } = await launch({ environment: { QM_MODEL_SERVER: model.address } });
    await page.getByTestId('top-search').fill('Why was Jesus crucified?');
    await page.getByTestId('top-search').press('Enter');
    await page.getByText('Why He was wounded for us').waitFor();
    await page.getByRole('button', { name: 'Jump to Source 2' }).click();
    const source = page.locator('[data-source="2"]');
    // Six words are enough to know the passage by, and less likely to be broken up in the book
    // than the whole quotation.
    const quoted = (await source.locator('blockquote').innerText())
      .split(' ')
      .slice(0, 6)
      .join(' ');
    await source.getByRole('button', { name: 'Open source at this passage' }).click();
    await eventually(() => page.locator('[data-citation-root]').innerText()).toContain(quoted);
  },
);

test.runIf(hasLibrary)(
  'while the congregation’s service is away, this computer searches and answers',
  async ({ launch }) => {
    // Started here and not taken from the fixture, since it has to be stopped halfway, after the
    // application has signed in with it.
    const service = await startTestService();
    const { page } = await launch({ service });
    await service.stop();
    await page.getByTestId('top-search').fill('deacons and their wives');
    await page.getByTestId('top-search').press('Enter');
    await page.getByRole('button', { name: 'Open source at this passage' }).first().waitFor();

    await letAsk(page);
    await openBible(page);
    await pickChapter(page, 'John', 3);
    await word(page, 16, 0).click();
    await page.getByText('Ask ZA Riv about this verse').click();
    await page.getByLabel('Question for ZA Riv').press('Enter');
    await page.getByTestId('qmbot-save').waitFor();
  },
);

test.runIf(hasLibrary)(
  'ZA Riv answers on a verse with marks that open the quoted words, and copies bring their sources',
  async ({ page }) => {
    await letAsk(page);
    await openBible(page);
    await pickChapter(page, 'John', 3);
    await word(page, 16, 0).click();
    await page.getByText('Ask ZA Riv about this verse').click();
    await page.getByTestId('qmbot-scope-library').click();
    await page.getByLabel('Question for ZA Riv').press('Enter');
    await page.getByTestId('qmbot-save').click();
    await page.getByText('Saved to My Study ✓').waitFor();

    const quotation = page.locator('[data-qm-answer] p', { hasText: '“' }).nth(1);
    // The copy event carries its own `DataTransfer`, which the page's handler fills. Dispatching
    // is synchronous, so the text can be read at once, and the system's clipboard is not touched.
    const copied = await quotation.evaluate((paragraph) => {
      getSelection()?.selectAllChildren(paragraph);
      const clipboardData = new DataTransfer();
      const options = { clipboardData, bubbles: true, cancelable: true };
      paragraph.dispatchEvent(new ClipboardEvent('copy', options));
      return clipboardData.getData('text/plain');
    });
    expect(copied).toMatch(/^“[^”]+” \[1\]\n\nSources:\n1\. .+\.$/);

    // Skips four words and takes the next three: “For God so loved the world, that gives "the
    // world, that".
    const quoted = /“(?:\S+ ){4}(\S+ \S+ \S+)/.exec(copied)?.[1] ?? '-';
    await quotation.locator('[data-qm-n]').click();
    const book = page.locator('[data-citation-root]');
    // Quotation marks within the quoted words are single ones.
    const plain = (text: string) => text.replace(/[‘’“”]/g, '');
    await eventually(async () => plain(await book.innerText())).toContain(plain(quoted));
  },
);
