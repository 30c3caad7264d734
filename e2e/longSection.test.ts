/*
 * Checks that a book comes back at its old place after a restart, in a section long enough to be
 * laid out piece by piece. Both tests wait until the place is in the store before they restart, as
 * otherwise an earlier place, or none, would be brought back. The first compares the paragraph at
 * the top edge before and after; the second looks at two tabs of one book.
 */
import { hasContent } from '@content/checks/hasContent';
import type { Page } from 'playwright-core';
import { expect, test } from './fixture';
import { openScreen } from './navigation';

const BOOK = 'turton-truth-of-christianity';
const LONG_SECTION = 32;

/** The paragraph at the top of the text, and how far above the edge it begins. */
function topParagraph(page: Page) {
  return page.getByTestId('library-reader-content').evaluate((view) => {
    const edge = view.getBoundingClientRect().top;
    // The extra pixel leaves out a paragraph that ends at the edge, give or take a fraction.
    const isBelow = (it: Element) => it.getBoundingClientRect().bottom > edge + 1;
    // Groups wholly above the edge are dropped first, so their paragraphs need no measuring. The
    // rest are in document order, and the first that reaches below the edge is the one at the top.
    const first = [...view.querySelectorAll('[data-block-group]')]
      .filter(isBelow)
      .flatMap((group) => [...group.querySelectorAll('[id^="qm-para-"]')])
      .find(isBelow);
    return { id: first?.id, top: (first?.getBoundingClientRect().top ?? 0) - edge };
  });
}

test.runIf(hasContent(`/xml-v3/${BOOK}.xml`))(
  'in a section that is laid out only near the view, the same line stands there after a restart',
  async ({ launch }) => {
    const app = await launch();
    const place = { openBookId: BOOK, sectionIdx: LONG_SECTION, paraIdx: 200 };
    await openScreen(app.page, 'LIBRARY', place);
    await app.page.locator(`[data-long] [id^="qm-para-${LONG_SECTION}-"]`).first().waitFor();
    const saved = () =>
      Object.values(JSON.parse(app.stored('quillmeridian-reading-progress') || '{}'));
    // Exactly one book may be saved, and far down: a smaller scrollTop could have been stored on
    // the way, before paragraph 200 was reached.
    await expect.poll(saved).toMatchObject([{ scrollTop: expect.toSatisfy((top) => top > 5000) }]);
    const before = await topParagraph(app.page);

    const page = await app.restart();
    // The precision of -0.7 allows a difference of just under 10^0.7 / 2, about 2.5 pixels.
    await expect
      .poll(() => topParagraph(page))
      .toEqual({ id: before.id, top: expect.closeTo(before.top, -0.7) });
  },
);

test.runIf(hasContent(`/xml-v3/${BOOK}.xml`))(
  'two tabs with one book come back at their own places, and the one behind is not drawn before',
  async ({ launch }) => {
    const app = await launch();
    // Section 9 is opened last and so is in front at the restart. Each round waits for its own
    // section in the stored layout.
    for (const sectionIdx of [LONG_SECTION, 9]) {
      await openScreen(app.page, 'LIBRARY', { openBookId: BOOK, sectionIdx, _alwaysNew: true });
      await expect
        .poll(() => app.stored('qm_dock_layout_v1'))
        .toMatch(new RegExp(`"place":{[^}]*"section":${sectionIdx},`));
    }

    const page = await app.restart();
    const section = (index: number) => page.locator(`[id^="qm-para-${index}-"]`).first();
    await section(9).waitFor();
    // Must come before the click below, which draws the second reader.
    expect(await page.getByTestId('library-reader').count()).toBe(1);
    await page.locator('[data-qm-dock-tab^="LIBRARY"]').first().click();
    await section(LONG_SECTION).waitFor();
  },
);
