/*
 * Tests the verse pop-up: what it shows, how it closes, moves and keeps within the window, and
 * which passage wins when two are asked for. A local server stands in for the verse service and is
 * listening before any test runs, since the app gets its port through the environment. It refuses
 * everything but one request for Ruth, which it leaves open in heldBack until a test answers it.
 * Tests that need the Greek text run only where it is installed.
 */
import { once } from 'node:events';
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { hasContent } from '@content/checks/hasContent';
import type { Locator, Page } from 'playwright-core';
import { eventually, expect, test } from './fixture';
import { placeProse } from './prose';
import { holdNotices } from './timers';

const withGreek = test.runIf(hasContent('/data/greekNT/'));

/** A verse service that is slow about Ruth and out of order otherwise: the installed text answers. */
let heldBack: ServerResponse | undefined;
const verseService = createServer((request, response) => {
  // The page has another origin than this server, and without the header the browser would keep
  // the answer from it.
  response.setHeader('Access-Control-Allow-Origin', '*');
  if (request.url === '/Ruth%201%3A16?translation=kjv') heldBack = response;
  else response.writeHead(503).end();
});

// Port 0 lets the system choose a free port, which is known only once the server listens; before
// that, address() gives null.
await once(verseService.listen(0, '127.0.0.1'), 'listening');
const { port } = verseService.address() as AddressInfo;
test.override({ environment: { QM_VERSE_SERVICE: `http://127.0.0.1:${port}` } });
test.afterAll(() => void verseService.close());

const popupOf = (page: Page) => page.getByTestId('verse-popup');
const wordCardOf = (page: Page) => page.locator('[data-qm-overlay="word-popup"]');
const body = (page: Page) => page.getByTestId('verse-popup-body').innerText();

test('John 30 opens nothing, and says why', async ({ page }) => {
  await holdNotices(page);
  await page.evaluate(
    "dispatchEvent(new CustomEvent('openScripture', { detail: { book: 'John', chapter: 30 } }))",
  );
  expect(await page.getByTestId('link-toast').innerText()).toBe(
    'John 30 does not exist in this text.',
  );
  // The refused link must not have opened a tab either.
  expect(await page.locator('[data-qm-tab-host]').count()).toBe(0);
});

withGreek(
  'the word for "loved" is explained part by part; Escape closes its card, then the pop-up',
  async ({ page }) => {
    const [popup, wordCard] = [popupOf(page), wordCardOf(page)];
    await (await placeProse(page, 'See John 3:16.')).click();
    await eventually(() => body(page)).toContain('For God so loved the world');
    await popup
      .getByRole('button', { name: /^Greek/ })
      .last()
      .click();
    await popup.getByRole('button', { name: 'ἠγάπησεν' }).click();

    // The card's parts may be set apart by line breaks, hence [\s\S], which matches these too.
    await eventually(() => wordCard.innerText()).toMatch(/ἀγαπάω\s*G25[\s\S]*"he\/she\/it loved"/);
    expect(await wordCard.getByRole('heading', { level: 4 }).allTextContents()).toEqual([
      'Tense Aorist',
      'Voice Active',
      'Mood Indicative',
      'Person 3rd Person',
      'Number Singular',
    ]);
    await page.keyboard.press('Escape');
    await wordCard.waitFor({ state: 'detached' });
    // Looked at between the two key presses, to show that the first Escape closed the card alone.
    expect(await popup.count()).toBe(1);
    await page.keyboard.press('Escape');
    await popup.waitFor({ state: 'detached' });
  },
);

// Both verses are numbered differently in the Hebrew Bible: Joel 2:28 is 3:1 there, and Genesis
// 32:24 is 32:25. The opening words therefore show whether the right verse was found, and the last
// column is the one word to be marked, in bare letters.
test.for([
  ['Joel', 2, 28, 'H8210', 'והיה אחרי כן', 'אשפוך'],
  ['Genesis', 32, 24, 'H0079', 'ויותר יעקב לבדו', 'ויאבק'],
] as const)(
  '%s %i:%i shows its Hebrew verse with %s marked',
  async ([book, chapter, verse, strong, start, word], { page }) => {
    await showPopup(page, [book, chapter, verse, null, null, null, { highlight: { strong } }]);
    const line = page.locator(
      '[data-testid="popup-original-line"][data-state="ready"] [dir="rtl"]',
    );
    // Leaves consonants and spaces only, without vowel points and accents. The Hebrew hyphen has
    // to become a space first, or the two words it joins would run together.
    const letters = (text: string) =>
      text
        .replace(/־\s*/g, ' ')
        .replace(/[^א-ת ]/g, '')
        .trim();
    expect(letters(await line.innerText())).toMatch(new RegExp(`^${start}`));
    expect((await line.locator('[data-qm-hl="1"]').allInnerTexts()).map(letters)).toEqual([word]);
  },
);

test('a second click before the first passage has loaded shows only the second', async ({
  page,
}) => {
  const links = await placeProse(page, 'Ruth 1:16 and John 11:35');
  await links.first().click();
  // The second click must wait until the first request has reached the server; otherwise nothing
  // would be left to arrive late.
  await eventually(() => heldBack).toBeDefined();
  await links.last().click();
  await eventually(() => body(page)).toContain('Jesus wept');

  heldBack?.end(JSON.stringify({ text: 'Intreat me not to leave thee' }));
  // The browser lists a resource once its loading has ended, so the name shows that the late
  // answer is in. The idle callback then gives the page time to act on it before the pop-up is
  // read, since a check made at once would pass too early.
  await eventually(() =>
    page.evaluate("performance.getEntriesByType('resource').map((it) => it.name).join()"),
  ).toContain('Ruth');
  await page.evaluate('new Promise((done) => requestIdleCallback(done))');
  expect([await popupOf(page).getAttribute('aria-label'), await body(page)]).toEqual([
    'John 11:35',
    '35 Jesus wept.',
  ]);
});

test('it is dragged by its header, and the next passage opens at its own link again', async ({
  page,
}) => {
  const popup = popupOf(page);
  const link = await placeProse(page, 'John 11:35');
  const position = () =>
    popup.evaluate(({ offsetLeft, offsetTop }: HTMLElement) => [offsetLeft, offsetTop]);
  await link.click();
  await eventually(() => body(page)).toContain('Jesus wept');
  // Hovering waits until the header has stopped moving, so the position read next is one at rest.
  await popup.getByRole('heading').hover();
  const [left = 0, top = 0] = await position();
  const { x = 0, y = 0 } = (await popup.getByRole('heading').boundingBox()) ?? {};

  // Pressed 5 pixels inside the heading and let go at 105 and 55, which makes a shift of 100 to
  // the right and 50 down.
  await page.mouse.move(x + 5, y + 5);
  await page.mouse.down();
  await page.mouse.move(x + 105, y + 55);
  await page.mouse.up();
  await eventually(position).toEqual([left + 100, top + 50]);
  await link.click();
  // The place it was dragged to must not be kept: the same link brings it back to where it first
  // opened.
  await eventually(position).toEqual([left, top]);
});

withGreek.for([1280, 320])(
  'in a window %i px wide, it stays inside at every corner',
  async (width, { page }) => {
    const [popup, wordCard] = [popupOf(page), wordCardOf(page)];
    const height = 640;
    await page.setViewportSize({ width, height });
    // A card without a box isn't visible and counts as sticking out, so the check can't pass for
    // want of a card.
    const sticksOut = async (card: Locator) => {
      const box = await card.boundingBox();
      return (
        !box || box.x < 0 || box.y < 0 || box.x + box.width > width || box.y + box.height > height
      );
    };

    for (const corner of [
      'left: 0; top: 40px',
      'right: 0; top: 40px',
      'left: 0; bottom: 0',
      'right: 0; bottom: 0',
    ]) {
      // The event is sent straight to the link, because a real click would be held up if the
      // pop-up from the corner before lay over it.
      await (await placeProse(page, 'Rev. 20:4-9', corner)).dispatchEvent('click');
      await eventually(() => body(page)).toContain('And I saw thrones');
      await eventually(() => sticksOut(popup)).toBe(false);

      await popup
        .getByRole('button', { name: /^Greek/ })
        .last()
        .click();
      await popup.getByRole('button', { name: 'ἐβασίλευσαν' }).click();
      // The pop-up is measured again, now with its Greek shown and the word's card open beside it.
      await eventually(async () => [await sticksOut(popup), await sticksOut(wordCard)]).toEqual([
        false,
        false,
      ]);
    }
  },
);

/** Calls the pop-up as a lexicon screen does, with the controls that the page's provider holds. */
async function showPopup(page: Page, request: unknown[]): Promise<void> {
  // Starts at the fiber React keeps on the .qm-main element and climbs through its parents to the
  // one whose value offers showPopup; if there is none, the climb ends in an error. The request
  // travels as JSON and is spread into the arguments, so null has to be written for those left
  // out. The outer braces keep the constants local, which lets the script run more than once in a
  // page.
  await page.evaluate(`{
    const [, element] = Object.entries(document.querySelector('.qm-main')).find(([key]) => key.startsWith('__reactFiber'));
    let above = element;
    while (!above.memoizedProps?.value?.showPopup) above = above.return;
    above.memoizedProps.value.showPopup(...${JSON.stringify(request)});
  }`);
}
