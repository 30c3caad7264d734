/*
 * Drives the web viewer against small sites that the test run serves itself. The sites start once,
 * before the tests are defined, and the overridden fixture hands their environment to the app. A
 * page is recognised by the accessible name that holds its title, and things inside it are reached
 * by clicking at a height in pixels. The tests follow typed addresses, links, given-up loads,
 * blocked sites and a restart, and wait for something on screen before they go on.
 */
import { startTestService } from '@services/account/testService';
import type { Page } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { eventually, expect, test } from './fixture';
import { startSites } from './sites';

/**
 * The paragraph, the form with its input and the two links are each 40 pixels high without
 * margins, so a height picks one: 20 is the paragraph, 60 the input, 100 the link to other.example
 * and 140 the link to nowhere.example. The canonical link holds a script address, and the citation
 * is expected to give the page's own address instead.
 */
const GRACE = `<!doctype html><title>Grace</title>
  <meta name="author" content="Mary Jones">
  <link rel="canonical" href="javascript:alert(1)">
  <style>body { margin: 0 } p, a, form, input { display: block; height: 40px; margin: 0 }</style>
  <p>Grace and truth came by Jesus Christ.</p>
  <form action="/truth"><input name="word"></form>
  <a href="http://other.example/" target="_blank">Elsewhere</a>
  <a href="http://nowhere.example/">Nowhere</a>`;

/**
 * The handler of silent.example sends nothing, so a load of it stays pending, while
 * nowhere.example is left out of the list and cannot be found. The sites are awaited here because
 * the override below needs their environment.
 */
const sites = await startSites({
  'library.example': {
    '/': GRACE,
    '/truth':
      '<title>Truth</title><style>* { margin: 0 }</style><a href="http://closed.example/">Closed</a>',
  },
  'silent.example': { '/': () => {} },
  'other.example': { '/': '<title>Elsewhere</title>' },
  'closed.example': { '/': '<title>Closed</title>' },
});
test.override({ environment: sites.environment });

/** The outside page, under the title that it gives itself. */
const webPage = (page: Page, title: string) =>
  page.getByRole('textbox', { name: `Web page: ${title}`, exact: true });
/**
 * Here x stays near the left edge and y comes from the layout of the served pages. A clickCount of
 * 3 selects the whole paragraph.
 */
const clickAt = (page: Page, y: number, clickCount = 1) =>
  page
    .getByTestId('wv-page')
    .first()
    .click({ position: { x: 20, y }, clickCount });

test('a site is read, typed into and cited, and comes back after a restart', async ({
  app,
  page,
}) => {
  const search = page.getByTestId('top-search');
  await search.fill('op');
  await eventually(() =>
    page.getByTestId('top-search-options').getByRole('option').allTextContents(),
  ).toEqual(['Search the library for “op”', 'Search the web for “op”', 'Open web viewer']);
  await search.fill('http://library.example/');
  await search.press('Enter');
  await webPage(page, 'Grace').waitFor();
  expect(await search.inputValue()).toBe('');

  await clickAt(page, 20, 3);
  await page.keyboard.press('Control+C');
  // The notice marks the copy as done; read sooner, the clipboard could still hold what was there
  // before.
  await page.getByText('Copied with its citation').waitFor();
  const copied = await page.evaluate(() => navigator.clipboard.readText());
  expect(copied).toMatch(
    /^“Grace and truth came by Jesus Christ\.”\n— Mary Jones, “Grace,” .*http:\/\/library\.example\/\.$/,
  );

  await clickAt(page, 60);
  // The form names no method, so Enter sends it by GET and the word lands in the address as
  // ?word=Faith. After the restart, that query shows that the full address was kept.
  await page.keyboard.type('Faith');
  await page.keyboard.press('Enter');
  await webPage(page, 'Truth').waitFor();
  const next = await app.restart();
  await webPage(next, 'Truth').waitFor();
  expect(await next.getByTestId('wv-address').inputValue()).toBe(
    'http://library.example/truth?word=Faith',
  );
});

test('a new window of a site is a new tab', async ({ page }) => {
  await page.locator('[data-qm-nav="WEB VIEWER"]').click();
  await page.getByTestId('wv-search').fill('http://library.example/');
  await page.keyboard.press('Enter');
  await webPage(page, 'Grace').waitFor();
  // This link has the target _blank. Finding Grace again after Elsewhere shows that the new page
  // did not take the place of the first.
  await clickAt(page, 100);
  await webPage(page, 'Elsewhere').waitFor();
  await webPage(page, 'Grace').waitFor();
});

test('a page is not hidden by an address that was given up for it', async ({ page }) => {
  await page.locator('[data-qm-nav="WEB VIEWER"]').click();
  await page.getByTestId('wv-search').fill('http://library.example/');
  await page.keyboard.press('Enter');
  await webPage(page, 'Grace').waitFor();
  const address = page.getByTestId('wv-address');
  const typeNowhere = async () => {
    await address.fill('http://nowhere.example/');
    await address.press('Enter');
  };
  // The rounds build on each other: the second must end on Grace, because the third clicks the
  // link at height 140 there. Two rounds give up a typed address, the last one a followed link.
  for (const [goNowhere, path, title] of [
    [typeNowhere, 'truth', 'Truth'],
    [typeNowhere, '', 'Grace'],
    [() => clickAt(page, 140), 'truth', 'Truth'],
  ] as const) {
    await goNowhere();
    // Stop shows while a load is under way, so the next address replaces a load that has really
    // begun.
    await page.getByRole('button', { name: 'Stop' }).waitFor();
    await address.fill(`http://library.example/${path}`);
    await address.press('Enter');
    await page.getByRole('button', { name: 'Reload' }).waitFor();
    await webPage(page, title).waitFor();
  }
  for (let i = 0; i < 2; i++) {
    await typeNowhere();
    await page.getByText('The site could not be found.').waitFor();
  }
});

test('an address that does not answer stays in its field, and the wait is told', async ({
  page,
}) => {
  await page.locator('[data-qm-nav="WEB VIEWER"]').click();
  await page.getByTestId('wv-search').fill('http://library.example/');
  await page.keyboard.press('Enter');
  await webPage(page, 'Grace').waitFor();
  const address = page.getByTestId('wv-address');
  await address.fill('http://silent.example/');
  await address.press('Enter');
  await page.getByText('The site has not answered yet.').waitFor();
  expect(await address.inputValue()).toBe('http://silent.example/');
  // Giving up the wait must bring back the address as well as the page.
  await page.getByRole('button', { name: 'Stop' }).click();
  await webPage(page, 'Grace').waitFor();
  expect(await address.inputValue()).toBe('http://library.example/');
});

test('who goes back from a link to a blocked site is on the page that had it', async ({
  launch,
}) => {
  const service = await startTestService({ blockedSites: ['closed.example'] });
  // Registered before the launch, so that the service is stopped even if a later step fails.
  onTestFinished(service.stop);
  const { page } = await launch({ service });
  await page.locator('[data-qm-nav="WEB VIEWER"]').click();
  const address = page.getByTestId('wv-address');
  const goBack = page.getByTestId('wv-blocked').getByRole('button', { name: 'Go back' });
  const openTyped = async (url: string) => {
    await address.fill(url);
    await address.press('Enter');
  };
  await page.getByTestId('wv-search').fill('http://closed.example/');
  await page.keyboard.press('Enter');
  // No page was open before the block, so going back leads to the start, where wv-search can be
  // filled again.
  await goBack.click();
  await page.getByTestId('wv-search').fill('http://library.example/');
  await page.keyboard.press('Enter');
  await webPage(page, 'Grace').waitFor();
  await openTyped('http://library.example/truth');
  await webPage(page, 'Truth').waitFor();

  // The link on this page stands at the very top, so height 10 hits it. Whether the blocked
  // address is followed or typed, going back must end on Truth and not one page further, on Grace.
  await clickAt(page, 10);
  await goBack.click();
  await webPage(page, 'Truth').waitFor();
  await openTyped('http://closed.example/');
  await goBack.click();
  await webPage(page, 'Truth').waitFor();
  expect(await address.inputValue()).toBe('http://library.example/truth');
});

test('a study window shows web pages once the main window has closed', async ({ launch }) => {
  const app = await launch();
  const study = await app.openWindow();
  await study.locator('[data-qm-nav="WEB VIEWER"]').click();
  await study.getByText('The Web Viewer opens in the main window.').waitFor();
  // The study window is not sent to the viewer again: the closing alone must turn its notice into
  // the search field.
  await app.page.close();
  await study.getByTestId('wv-search').fill('http://library.example/');
  await study.keyboard.press('Enter');
  await webPage(study, 'Grace').waitFor();
});
