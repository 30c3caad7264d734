/*
 * Walks through the guided tours of the app's screens and checks that each step finds its target,
 * that pointer, focus and Escape behave, and that the study tour leaves the user's own manuscript
 * as it was. `walk` does the stepping, either to the end or up to a named step where a test takes
 * over. The last test adds two devices with one account, to see what a tour that is cut short
 * sends to the other. Changes to a page's timers and clock belong to that page, so they are made
 * again after a restart.
 */
import { once } from 'node:events';
import { hasContent } from '@content/checks/hasContent';
import { EXAMPLE_PASSAGE_FILE } from '@contract/exampleStudy';
import type { ModuleKey } from '@contract/navigation';
import { PEOPLE_INDEX_FILE } from '@contract/people';
import type { Locator, Page } from 'playwright-core';
import { addColumn, chooseTool, openBible } from './bibleScreen';
import { heldByService } from './devices/device';
import { eventually, test } from './fixture';
import { openScreen } from './navigation';
import { TEST_ACCOUNT } from './signedIn';
import { returnTo } from './sync';
import { shortenPauses, skipSyncBackoff } from './timers';

const bubble = (page: Page) => page.getByTestId('tour-bubble');
const button = (page: Page, name: string) =>
  bubble(page).getByRole('button', { name, exact: true });
const titleOf = (page: Page) => bubble(page).getByRole('heading').textContent();

const SCREENS: ModuleKey[] = [
  'WORD STUDY',
  'ORIGINAL LANGUAGES',
  'LIBRARY',
  'MEMORIZE',
  'READING PLANS',
  'STUDY WORKFLOWS',
  'DEBATES',
  'TIMELINE',
  'SERMON CREATOR',
  'CHAPTER_AND_VERSE',
  'START_WRITING',
  'MY_STUDY',
  'NOTES',
];

/** Goes through the steps as a user does, up to one of them or to the end; each must find its target. */
async function walk(page: Page, lastTitle?: string): Promise<void> {
  // "Do it for me", "Next" or "Finish": a step may turn out to be done already.
  const next = bubble(page).locator('[data-tour-next]:enabled').first();
  // Unlike `titleOf`, this doesn't wait for a heading: once the bubble is gone it gives an empty
  // list, which ends the loop below.
  const titles = () => bubble(page).getByRole('heading').allTextContents();
  do {
    // A step whose target isn't found shows no ring, so the walk stops here with a timeout.
    await page.getByTestId('tour-ring').waitFor();
    const [title = ''] = await titles();
    // Returns before the press, so the tour stays open at this step. A title that never comes up
    // doesn't fail: the walk then runs to the end.
    if (title === lastTitle) return;
    await next.click();
    // Waits for the title to change, so that one step isn't pressed twice. Two steps in a row
    // therefore need different titles. After the last one the list goes from one title to none,
    // which counts as a change too.
    await eventually(titles).not.toEqual([title]);
  } while ((await titles()).length > 0);
}

test.runIf(hasContent(EXAMPLE_PASSAGE_FILE, PEOPLE_INDEX_FILE))(
  'every screen’s tour finds all that it points at',
  { timeout: 300_000 },
  async ({ page }) => {
    await shortenPauses(page);
    await openBible(page);
    // Two texts leave a verse no menu to point at.
    await chooseTool(page, 'Side-by-Side');
    await page.getByTestId('bible-more').click();
    await page.getByTestId('tour-link').click();
    await walk(page);
    await page.keyboard.press('Escape');
    for (const module of SCREENS) {
      await openScreen(page, module);
      await page.getByTestId('tour-link').locator('visible=true').click();
      await walk(page);
      await page.keyboard.press('Escape');
    }
    // This screen was toured above in the view it opens with; its search is toured apart.
    await openScreen(page, 'WORD STUDY', { view: 'search' });
    await page.getByTestId('tour-link').locator('visible=true').click();
    await walk(page);
    await page.keyboard.press('Escape');

    await openBible(page);
    await addColumn(page, 'ASV');
    await openScreen(page, 'STUDY SHEETS');
    await page.getByRole('button', { name: 'Take the tour' }).click();
    await walk(page, 'Gather a person');
  },
);

test('a tour marks nothing beside the pane that shows its screen', async ({ page }) => {
  await openScreen(page, 'SERMON CREATOR');
  // Makes the pane much narrower than the window, so that a ring drawn past its edge shows up.
  await page.addStyleTag({ content: '.qm-main { flex: none !important; width: 200px }' });
  await page.getByTestId('tour-link').locator('visible=true').click();
  const ring = page.getByTestId('tour-ring');
  await ring.waitFor();
  const edgeOf = async (it: Locator) => {
    const { x, width } = (await it.boundingBox()) ?? { x: 0, width: 0 };
    return x + width;
  };
  // How far the ring's right edge lies beyond the pane's: with edges at 265 and 260 it is 5, which
  // passes, as less than 10 is allowed.
  const beyond = async () => (await edgeOf(ring)) - (await edgeOf(page.locator('.qm-main')));
  await eventually(beyond).toBeLessThan(10);
});

test('a press on “Next” counts also when the bubble moves before the release', async ({ page }) => {
  // So high that the tour scrolls nothing: it would bring the bubble back to where it was.
  await page.setViewportSize({ width: 1400, height: 1400 });
  await openScreen(page, 'SERMON CREATOR');
  await page.getByTestId('tour-link').locator('visible=true').click();
  await page.getByTestId('tour-ring').waitFor();
  const title = await titleOf(page);
  const top = async () => (await bubble(page).boundingBox())?.y;
  const before = await top();
  await button(page, 'Next').hover();
  await page.mouse.down();
  // Pushes the layout down while the button is held. The wait that follows makes sure the bubble
  // has moved before the release, which then falls on another place than the press.
  await page.getByTestId('sc-approaches').evaluate((approaches) => {
    approaches.style.marginTop = '120px';
  });
  await eventually(top).not.toBe(before);
  await page.mouse.up();
  await eventually(() => titleOf(page)).not.toBe(title);
});

test('“Do it for me” leaves the focus in the tour, also for a hasty second Enter', async ({
  page,
}) => {
  await shortenPauses(page);
  await openBible(page);
  await page.getByTestId('bible-more').click();
  await page.getByTestId('tour-link').click();
  await walk(page, 'Open a verse');
  await button(page, 'Do it for me').press('Enter');
  // Sent to whatever has the focus at that moment, without waiting for the next step. It must
  // neither skip that step nor end the tour, so "Finish" still has to be there, with the focus.
  await page.keyboard.press('Enter');
  await eventually(() => titleOf(page)).toBe('What a verse opens');
  await button(page, 'Finish').and(page.locator(':focus')).waitFor();
  await page.getByTestId('verse-menu').waitFor();
});

test('Escape ends a tour wherever the focus is', async ({ page }) => {
  await openScreen(page, 'SERMON CREATOR');
  await page.getByTestId('tour-link').locator('visible=true').click();
  await page.getByTestId('tour-ring').waitFor();
  await page.keyboard.press('Tab');
  // Makes sure that Tab has led out of the bubble, or Escape would be tried from inside it.
  await eventually(() => bubble(page).locator(':focus').count()).toBe(0);
  await page.keyboard.press('Escape');
  await bubble(page).waitFor({ state: 'detached' });
});

test.runIf(hasContent(EXAMPLE_PASSAGE_FILE, PEOPLE_INDEX_FILE))(
  'the study tour leaves the manuscript alone, also when it is cut short',
  { timeout: 300_000 },
  async ({ launch, service }) => {
    const token = await service.signIn(TEST_ACCOUNT);
    const [desk, laptop] = [await launch({ service }), await launch({ service })];
    // Without this, a sync soon after another would fall into the pause, and the repeated tries
    // below would wait it out.
    for (const { page } of [desk, laptop]) await skipSyncBackoff(page);
    const manuscript = (page: Page) => page.getByTestId('doc-title').inputValue();
    const held = async () => JSON.stringify((await heldByService(service, token)).keys);

    await shortenPauses(desk.page);
    await openScreen(desk.page, 'START_WRITING');
    await desk.page.getByTestId('doc-title').fill('Grace');
    // Each try first returns to the app and then reads the service, as one return may come too
    // early for the latest text.
    await eventually(async () => {
      await returnTo(desk);
      return held();
    }).toContain('Grace');

    await openScreen(desk.page, 'STUDY SHEETS');
    await desk.page.getByRole('button', { name: 'Take the tour' }).click();
    // Stops in the middle, while the tour's example stands in place of the user's manuscript.
    await walk(desk.page, 'Write from the sheet');
    await eventually(() => manuscript(desk.page)).toBe('Baptism in Acts');
    // The example must have reached the service before the kill, so that the other device can meet
    // it as well.
    await eventually(async () => {
      await returnTo(desk);
      return held();
    }).toContain('What the first hearers did');
    // This signal can't be caught, so the app gets no chance to tidy up, and what restores the
    // manuscript has to come from what is stored. The exit is awaited so that the restart doesn't
    // meet the old process.
    desk.host.kill('SIGKILL');
    await once(desk.host, 'exit');

    await eventually(async () => {
      await returnTo(laptop);
      return laptop.stored('qm_writing_doc');
    }).not.toBe('');
    const page = await desk.restart();
    await openScreen(page, 'START_WRITING');
    // After the restart the user's title must be back without any help from the tour.
    await eventually(() => manuscript(page)).toBe('Grace');
    // The clock was moved in the page that was killed, so the new one needs it again.
    await skipSyncBackoff(page);
    await eventually(async () => {
      await returnTo(desk, laptop);
      return laptop.stored('qm_writing_doc');
    }).toContain('Grace');
    await openScreen(laptop.page, 'START_WRITING');
    await eventually(() => manuscript(laptop.page)).toBe('Grace');
    // A count of one shows that the example hasn't stayed behind as a document of its own.
    await laptop.page.getByRole('button', { name: 'My documents (1)' }).waitFor();

    await shortenPauses(page);
    await openScreen(page, 'STUDY SHEETS');
    await page.getByRole('button', { name: 'How to use this' }).click();
    await page.getByRole('button', { name: 'Take the tour' }).click();
    // This time the tour runs to its end, and the manuscript has to come back in this way as well.
    await walk(page);
    await openScreen(page, 'START_WRITING');
    await eventually(() => manuscript(page)).toBe('Grace');
  },
);
