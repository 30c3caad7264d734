/*
 * Opens large books in the library reader and checks that the right paragraph is in view after
 * scrolling, searching, resizing and restarting, and that the keyboard focus goes where it should.
 * Tests open a book through openBook or openScreen, and positions are then measured in the page
 * itself or read from the app's stored reading progress. Because layout and storing lag behind an
 * action, nearly everything is polled or waited for. After a restart only app.page is current. The
 * tests are skipped where the book they need hasn't been built.
 */
import { CONTENT_MANIFEST_PATH } from '@contract/contentStatus';
import type { LibraryTarget } from '@contract/screens/library';
import type { Page } from 'playwright-core';
import { readBuilt } from '../content/checks/built';
import { hasContent } from '../content/checks/hasContent';
import { eventually, expect, test } from './fixture';
import { openScreen } from './navigation';
import { scrollWith } from './scrollWith';

const SLUG = 'spurgeon-treasury-of-david';
const hasBook = hasContent(`/xml-v3/${SLUG}.xml`);

/** Thousands of paragraphs, of which only those near the view are laid out. */
const PSALM_119 = { openBookId: SLUG, bibleBook: 'Psalms', chapter: 119 };

const view = (page: Page) => page.getByTestId('library-reader-content');

/**
 * Resolves once a long section is there and no longer marked as being drawn; positions measured
 * sooner could still shift.
 */
async function openBook(page: Page, data: LibraryTarget): Promise<void> {
  await openScreen(page, 'LIBRARY', data);
  await view(page).locator('[data-long]:not([data-drawing])').waitFor();
}

/** The first paragraph in view, and how far below the view's top it begins. */
function topParagraph(page: Page) {
  // Drops whole groups above the view first, so that only paragraphs of the remaining groups are
  // measured. The offset is negative when the paragraph begins above the edge: with the view's top
  // at 100 and the paragraph's at 60 it is -40.
  return view(page).evaluate((element) => {
    const { top } = element.getBoundingClientRect();
    const isBelow = (it: Element) => it.getBoundingClientRect().bottom > top + 1;
    const paragraph = [...element.querySelectorAll('[data-block-group]')]
      .filter(isBelow)
      .flatMap((group) => [...group.querySelectorAll('[id^="qm-para-"]')])
      .find(isBelow);
    const offset = Math.round((paragraph?.getBoundingClientRect().top ?? 0) - top);
    // The number is the last part of the id. If no paragraph is found it becomes NaN, which equals
    // nothing, so distanceFrom answers Infinity.
    return { para: Number(paragraph?.id.split('-').pop()), offset };
  });
}

test.runIf(hasBook)(
  'the same line is at the top after a restart and a resize',
  async ({ app, page }) => {
    await openBook(page, PSALM_119);
    await view(page).hover();
    await scrollWith(page, () => page.mouse.wheel(0, 30_000));
    // Reads the storage anew at each call, so it can be polled. With nothing stored yet, the
    // defaults give paragraph 0 and offset 0.
    const saved = () => {
      const [progress] = Object.values(
        JSON.parse(app.stored('quillmeridian-reading-progress') || '{}'),
      );
      const { para = 0, paraOffset = 0 } = Object(progress);
      return { para, offset: paraOffset };
    };
    // Another paragraph counts as infinitely far, so a matching offset alone can't pass.
    const distanceFrom = async (place: { para: number; offset: number }) => {
      const now = await topParagraph(app.page);
      return now.para === place.para ? Math.abs(now.offset - place.offset) : Infinity;
    };
    // The place is stored some time after the scrolling. It becomes the reference only when it
    // lies far enough down and agrees with the screen to within 2 pixels.
    await eventually(() => saved().para).toBeGreaterThan(100);
    await eventually(() => distanceFrom(saved())).toBeLessThanOrEqual(2);
    const place = saved();

    await app.restart();
    await eventually(() => distanceFrom(place)).toBeLessThanOrEqual(2);

    // A key ends the restore, which would hold the place whatever the width.
    await app.page.keyboard.press('Shift');
    // Both widths are compared with the same first place, so coming back to 1400 also shows that
    // the detour through 1000 has not moved it.
    for (const width of [1000, 1400]) {
      await app.page.setViewportSize({ width, height: 900 });
      // Waits for the header to take the form for this width; before that, the old layout might be
      // measured.
      await app.page
        .getByTestId('reader-header')
        .and(app.page.locator(width < 1200 ? '[data-compact]' : ':not([data-compact])'))
        .waitFor();
      // In another width the lines of a paragraph begin with other words.
      const most = width === 1400 ? 2 : 200;
      await eventually(() => distanceFrom(place)).toBeLessThanOrEqual(most);
    }
  },
);

test.runIf(hasBook)(
  'a far paragraph of a long section comes into view, as a hit and as a match',
  async ({ page }) => {
    await openBook(page, PSALM_119);
    // Takes the 251st paragraph that has a run of 40 small letters and spaces. The run is then the
    // search phrase, so the phrase is certain to occur there.
    const far = view(page)
      .locator('[data-pn]', { hasText: /[a-z ]{40}/ })
      .nth(250);
    const pn = Number(await far.getAttribute('data-pn'));
    const [words = ''] = /[a-z ]{40}/.exec((await far.textContent()) ?? '') ?? [];
    // True when the top edge of the element lies within the view. An element that isn't there
    // gives false, so the check can be polled.
    const isInView = (selector: string) =>
      view(page).evaluate((element, selector) => {
        const box = element.querySelector(selector)?.getBoundingClientRect();
        const { top, bottom } = element.getBoundingClientRect();
        return box !== undefined && box.top >= top - 1 && box.top < bottom;
      }, selector);

    await page.getByPlaceholder('Search this book…').fill(words);
    await eventually(() => isInView('[data-search-current]')).toBe(true);

    // The book opens at a paragraph numbered 150 lower, so the step to the second hit has a long
    // way to go.
    await openBook(page, { openBookId: SLUG, pn: pn - 150, hits: [{ pn: pn - 150 }, { pn }] });
    await page.getByLabel('Next hit').click();
    await eventually(() => isInView(`[data-pn="${pn}"][data-qm-hit-current]`)).toBe(true);
    expect(await page.getByTestId('lib-hit-nav').textContent()).toContain('Hit 2 of 2');
  },
);

const COMMENTARY = 'jamieson-fausset-brown';

test.runIf(hasContent(`/xml-v3/${COMMENTARY}.xml`))(
  'a commentary opens at a chapter, and a followed link does not outlast a restart',
  async ({ app, page }) => {
    await openScreen(page, 'LIBRARY', { openBookId: COMMENTARY, bibleBook: 'John', chapter: 3 });
    await page.locator('[data-toc-current]', { hasText: 'John 3' }).waitFor();

    // Bookmarks the place and follows the bookmark, which makes the paragraph flash. Then the
    // reader moves on to John 21, and the restart must show that chapter and not the bookmarked
    // one.
    await page.getByLabel('Bookmark this place').click();
    await page.getByTestId('bookmark-item').click();
    await view(page).locator('[data-flash]').waitFor();
    await page.getByRole('button', { name: /^John 21\b/ }).click();
    await view(page).getByRole('heading', { name: 'John 21', exact: true }).first().waitFor();

    await app.restart();
    await app.page.locator('[data-toc-current]', { hasText: 'John 21' }).waitFor();
  },
);

test.runIf(hasBook)(
  'a place in a large book is saved with the version of its file',
  async ({ app, page }) => {
    // The expected hash comes from the built manifest, so the test goes along with any new build
    // of the book.
    const { hashes } = readBuilt<{ hashes: Record<string, string> }>(CONTENT_MANIFEST_PATH);
    await openBook(page, PSALM_119);
    await eventually(() => app.stored('quillmeridian-reading-progress')).toContain(
      `"bv":"${hashes[`/xml-v3/${SLUG}.xml`]}"`,
    );
  },
);

test.runIf(hasBook)(
  'at 200 % the keys go into the contents, back to their button, and on to the chosen section',
  async ({ page }) => {
    await openBook(page, PSALM_119);
    // A window of 1400 by 900 at 200 % zoom has 700 by 450 CSS pixels.
    await page.setViewportSize({ width: 700, height: 450 });
    const toc = page.getByRole('button', { name: 'TOC' });
    const contents = page.getByRole('complementary', { name: 'Contents' });
    await toc.press('Enter');
    // Both locators must match the same element, so this waits until the contents themselves have
    // the focus.
    await contents.and(page.locator(':focus')).waitFor();
    await page.keyboard.press('Escape');
    await toc.and(page.locator(':focus')).waitFor();
    // Goes to whatever has the focus, so the contents open again only if Escape really gave it
    // back to the button.
    await page.keyboard.press('Enter');
    await contents.getByRole('button', { name: 'Psalm 23', exact: true }).press('Enter');
    await contents.waitFor({ state: 'hidden' });
    await view(page).and(page.locator(':focus')).waitFor();
  },
);

test.runIf(hasBook)(
  'while the contents lie over the text, a search and its matches keep the keys, and Escape closes them',
  async ({ page }) => {
    await openBook(page, PSALM_119);
    await page.setViewportSize({ width: 700, height: 450 });
    const toc = page.getByRole('button', { name: 'TOC' });
    const contents = page.getByRole('complementary', { name: 'Contents' });
    const results = contents.getByTestId('book-search-results').getByRole('button');
    await toc.press('Enter');
    const search = contents.getByPlaceholder('Search this book…');
    await search.fill('shepherd');
    await results
      .filter({ hasText: /shepherd/i })
      .first()
      .waitFor();
    // Enter follows at once, while the matches for "shepherd" may still be listed. The focus has
    // to end on a match for "refiner".
    await search.fill('refiner');
    await search.press('Enter');
    await results
      .filter({ hasText: /refiner/i })
      .and(page.locator(':focus'))
      .waitFor();

    await contents.getByLabel('Previous match').press('Enter');
    await view(page).locator('[data-search-current]').waitFor();
    // One Tab leads to the next button only if the focus has stayed on "Previous match" while the
    // text moved.
    await page.keyboard.press('Tab');
    await contents.getByLabel('Next match').and(page.locator(':focus')).waitFor();
    // Here the focus is on the button outside the contents, and Escape must close them from there
    // too.
    await toc.press('Escape');
    await contents.waitFor({ state: 'hidden' });
  },
);
