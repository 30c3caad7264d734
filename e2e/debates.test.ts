/*
 * Searches the list of debates and the text of a single one, follows links into and out of the
 * text, and keeps a bookmark in My Study. The tests work through the list, the reader and its list
 * of hits, and the search words are handed from one to the other in both directions. All of them
 * need the debate texts and are skipped without them.
 */
import { setTimeout as sleep } from 'node:timers/promises';
import { hasContent } from '@content/checks/hasContent';
import { openBible, pickChapter } from './bibleScreen';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';

const hasDebates = hasContent('/data/debates/text/');

test.runIf(hasDebates)(
  'debates are found by a name, and their paragraphs by words',
  async ({ page }) => {
    await openScreen(page, 'DEBATES');
    const cards = page.getByTestId('debate-card');
    await cards.first().waitFor();
    await cards.first().waitFor();
    const count = await cards.count();
    const list = page.getByTestId('debates-search').getByRole('searchbox');
    await list.fill('zzzz');
    await page.getByText('No debates matched that search').waitFor();
    // A search without results leaves the cards standing.
    expect(await cards.count()).toBe(count);
    await list.fill('kneeland');
    await page.getByRole('heading', { name: /^Found \d+ results?$/ }).waitFor();
    await page.getByTestId('debate-result').filter({ hasText: 'Ballou vs. Abner' }).click();

    const field = page.getByTestId('debate-reader-search').getByRole('searchbox');
    // The words that found the debate are already in its own search field.
    expect(await field.inputValue()).toBe('kneeland');
    await page.getByTestId('debate-hit').first().waitFor();
    // A search made of nothing but such common words finds no paragraph.
    await field.fill('the of and');
    await page.getByText('Nothing in this debate matched.').waitFor();
    await field.fill('eternal punishment');
    const label = page.getByTestId('debate-hit-count');
    // The first word of the label is the total. With a total of 12, going back from the start must
    // give “Hit 12 of 12”, and going on from there “Hit 1 of 12”, so the hits run in a circle.
    const [hits] = (await label.innerText()).split(' ');
    await page.getByTestId('debate-hit-prev').click();
    await eventually(() => label.innerText()).toBe(`Hit ${hits} of ${hits}`);
    await page.getByTestId('debate-hit-next').click();
    await eventually(() => label.innerText()).toBe(`Hit 1 of ${hits}`);
    const found = page.locator('[data-glowing]');
    const excerpt = page.locator('[data-testid="debate-hit"][data-active="1"] mark').first();
    // The glowing paragraph must contain the words marked in the active excerpt, so the list and
    // the text stand at the same hit.
    await eventually(() => found.innerText()).toContain(await excerpt.innerText());
    // What is copied brings it along, once the paragraph is near enough to have more than its text.
    const copy = (paragraph: Element) => {
      // Runs in the page. The event carries its own DataTransfer, and what the handlers put there
      // is the result.
      getSelection()?.selectAllChildren(paragraph);
      const clipboardData = new DataTransfer();
      paragraph.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true }));
      return clipboardData.getData('text/plain');
    };
    await eventually(() => found.locator('p').first().evaluate(copy)).toMatch(
      /\n1\. \w.*, “.+”, .*¶\d+\.$/,
    );

    await page.getByRole('button', { name: 'Back to Debates' }).press('Enter');
    await page.getByTestId('debates-title').waitFor();
    // The last search made in the reader has replaced “kneeland” in the list.
    expect(await list.inputValue()).toBe('eternal punishment');
    await cards.first().click();
    await field.waitFor();
    // A debate opened from its card, and not from a result, starts with an empty field, and going
    // back must not empty the field of the list.
    expect(await field.inputValue()).toBe('');
    await page.getByRole('button', { name: 'Back to Debates' }).press('Enter');
    await eventually(() => list.inputValue()).toBe('eternal punishment');
  },
);

test.runIf(hasDebates)('a hit is not signed by the man who only quotes it', async ({ page }) => {
  await openScreen(page, 'DEBATES', { debateId: 'deb-ives-sabbatarians' });
  const field = page.getByTestId('debate-reader-search').getByRole('searchbox');
  await field.fill('servants and cattle');
  const hits = page.getByTestId('debate-hit').locator('b');
  // The order counts too: the quotation comes first, then the words that are his own.
  await eventually(() => hits.allInnerTexts()).toEqual([
    'Quoted by Jeremiah Ives',
    'Jeremiah Ives',
  ]);
});

test.runIf(hasDebates)(
  'a list of hits scrolls by itself, and the page around it stays',
  async ({ page }) => {
    await openScreen(page, 'DEBATES', { debateId: 'deb-ives-danson' });
    await page.setViewportSize({ width: 700, height: 450 });
    await page.getByTestId('debate-reader-search').getByRole('searchbox').fill('law');
    const hit = page.getByTestId('debate-hit').nth(1);
    // PageDown goes to the element with the focus, so a hit in the list must have it.
    await hit.focus();
    await page.getByRole('button', { name: 'Back to Debates' }).waitFor();
    const listTop = () =>
      hit.evaluate((it) => {
        // Climbs from the hit to the nearest ancestor whose content is taller than its box, which
        // is the one that scrolls. Both its place on the screen and its scroll offset are
        // returned, to tell a moving list from a moving page.
        let list = it.parentElement;
        while (list && list.scrollHeight <= list.clientHeight) list = list.parentElement;
        return [list?.getBoundingClientRect().top ?? 0, list?.scrollTop ?? 0] as const;
      });
    // Lets any movement after the search and the focus settle, so that the place measured next is
    // a steady one.
    await sleep(500);
    const [before] = await listTop();
    await page.keyboard.press('PageDown');
    await eventually(async () => (await listTop())[1]).toBeGreaterThan(50);
    // The page could follow a moment after the list, so it gets time to do so before its place is
    // compared.
    await sleep(800);
    expect((await listTop())[0]).toBeLessThan(before + 10);
  },
);

test.runIf(hasDebates)(
  'a link marks its words, and a verse that they cite opens in the Bible, which stood elsewhere',
  async ({ page }) => {
    await openBible(page);
    // The Bible is left at Genesis 1, so “Acts 2:38” cannot be there from before when it is looked
    // for at the end.
    await pickChapter(page, 'Genesis', 1);
    await openScreen(page, 'DEBATES', {
      debateId: 'deb-porter-haggar',
      sessionIndex: 1,
      paragraphIndex: 91,
      verbatimText: 'They to whom the Covenant of Grace belongs may be baptized',
    });
    const paragraph = page.locator('[data-debate-para="91"]');
    await paragraph.locator('[data-debate-highlight]').first().waitFor();
    await paragraph.getByRole('button', { name: 'cite' }).press('Enter');
    await page.getByTitle('Open Acts 2:38 in Bible').click();
    await page.getByLabel('Acts 2:38, choose a book and chapter').waitFor();
  },
);

test.runIf(hasDebates)(
  'a tab is bookmarked once, and opened from My Study',
  async ({ app, page }) => {
    await openScreen(page, 'DEBATES', {
      debateId: 'deb-pratt-newman',
      sessionIndex: 2,
      anchorPending: true,
    });
    await page.getByText("This excerpt's exact place in the text is awaiting review").waitFor();
    const bookmark = page.getByTestId('debate-bookmark');
    await bookmark.click();
    // The second click must neither take the bookmark away nor add another, so one id is stored.
    await bookmark.click();
    await eventually(() => bookmark.innerText()).toBe('Bookmarked in My Study ✓');
    expect(JSON.parse(app.stored('quillmeridian_my_study_ids'))).toHaveLength(1);
    // The bookmark belongs to one day of the debate, so the button offers it anew on Day 3.
    await page.getByRole('tab', { name: 'Day 3' }).click();
    await eventually(() => bookmark.innerText()).toBe('Bookmark in My Study');

    await page.getByRole('button', { name: 'Back to Debates' }).press('Enter');
    await page.getByTestId('debate-card').filter({ hasText: 'Newman' }).click();
    await page.getByRole('tab', { name: 'Day 2' }).click();
    // The debate was left and opened afresh, so the state of the button comes from what is stored.
    await eventually(() => bookmark.innerText()).toBe('Bookmarked in My Study ✓');

    await page.getByRole('button', { name: 'Back to Debates' }).press('Enter');
    await page.locator('[data-qm-nav="MY_STUDY"]').click();
    await page.getByText('Day 2, 13 August 1870').click();
    await page.getByRole('heading', { name: 'Day 2 - 13 August 1870' }).waitFor();
  },
);
