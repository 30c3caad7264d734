/*
 * Walks from a person's card to a paragraph that cites him and back to the card by his name in the
 * text. It needs the people index and one paper among the installed content, and is skipped where
 * either is lacking.
 */
import { PEOPLE_INDEX_FILE } from '@contract/people';
import { hasContent } from '../content/checks/hasContent';
import { test } from './fixture';

const hasPeople = hasContent(
  PEOPLE_INDEX_FILE,
  '/xml-v3/shepherd-church-the-falling-away-and-the-restoration.xml',
);

test.runIf(hasPeople)(
  'from a person to the cited paragraph, and back by his name',
  async ({ page }) => {
    await page.getByRole('button', { name: 'People', exact: true }).click();
    const search = page.getByLabel('Find a person');
    await search.fill('zzz');
    await page.getByText('No one matches.').waitFor();
    await search.fill('b. w. stone');
    await page.getByRole('button', { name: 'Barton W. Stone' }).click();

    const card = page.getByTestId('person-card-paper');
    await card.getByRole('link', { name: /On July 2, 1801/ }).click();
    // The same card is waited for again below, so it has to be gone first.
    await card.waitFor({ state: 'hidden' });
    const paragraph = page.locator('[id^="qm-para-"]', { hasText: 'On July 2, 1801' });
    const name = paragraph.getByRole('button', { name: 'Barton W. Stone' });
    await name.focus();
    // As when the searched words are marked, which may come between the focus and the key.
    await name.evaluate(({ parentElement: text }) => {
      // Even unchanged, assigning innerHTML replaces the child nodes. The focused button is thus
      // gone when Enter is pressed, and the card must open all the same.
      if (text) text.innerHTML += '';
    });
    await page.keyboard.press('Enter');
    await card.getByRole('button', { name: /^Mentioned in/ }).click();
    await card.getByRole('button', { name: /^The Church, the Falling Away/ }).click();
    await card
      .getByRole('button', { name: /^….*Stone/ })
      .first()
      .waitFor();
  },
);
