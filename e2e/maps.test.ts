/*
 * Drives the map viewer and the row of map kinds in the running app, and measures boxes in the
 * page to tell whether something is really in sight. The first test goes from a card into the
 * viewer, zooms in and scrolls to both ends, then does the same by keys in a small window. The
 * second picks kinds in a narrow window and measures what their row still hides.
 */
import { MAPS_FOLDER } from '@contract/maps';
import { hasContent } from '../content/checks/hasContent';
import { eventually, test } from './fixture';
import { openScreen } from './navigation';
import { scrollWith } from './scrollWith';

test.runIf(hasContent(MAPS_FOLDER))(
  'from a card through the viewer, whose every corner can be reached at 300 %',
  async ({ page }) => {
    await openScreen(page, 'BIBLE MAPS');
    await page.getByText('10 maps — Click any map to open the full-screen viewer').waitFor();
    await page.getByRole('button', { name: /^Empires/ }).click();
    await page.getByRole('button', { name: /^The Assyrian Empire/ }).click();
    const viewer = page.getByRole('dialog');
    await viewer.getByText('12 / 26').waitFor();
    await viewer.getByRole('button', { name: 'Previous map' }).click();
    await viewer.getByRole('button', { name: 'Previous map' }).click();
    await viewer.getByText('10 / 26').waitFor();

    const picture = viewer.getByRole('img', { name: 'The Divided Kingdom' });
    // Decoding has to be over before the zooming, as the picture's box is measured later.
    await picture.evaluate((image: HTMLImageElement) => image.decode());
    for (let step = 0; step < 9; step++)
      await viewer.getByRole('button', { name: 'Zoom in' }).click();
    await viewer.getByText('300%', { exact: true }).waitFor();
    const corners = () =>
      picture.evaluate((image) => {
        const body = image.parentElement as HTMLElement;
        // With the body scrolled to 0, a negative result is a strip that no scrolling can bring
        // back, since a scroll position does not go below 0.
        const left = (x: number) =>
          image.getBoundingClientRect().left - body.getBoundingClientRect().left + x;
        body.scrollTo(0, 0);
        // Both values are taken before the next scroll, which would move the picture away from its
        // start.
        const start = [
          left(0),
          image.getBoundingClientRect().top >= body.getBoundingClientRect().top,
        ];
        body.scrollTo(body.scrollWidth, body.scrollHeight);
        // One pixel is allowed for rounding.
        const isEndSeen =
          image.getBoundingClientRect().bottom <= body.getBoundingClientRect().bottom + 1 &&
          image.getBoundingClientRect().right <= body.getBoundingClientRect().right + 1;
        return { isStartSeen: Number(start[0]) >= 0 && start[1], isEndSeen };
      });
    await eventually(corners).toEqual({ isStartSeen: true, isEndSeen: true });

    // By keys too, also where the screen is narrow.
    await page.setViewportSize({ width: 700, height: 450 });
    const body = viewer.getByRole('region', { name: 'The Divided Kingdom' });
    // The last measuring left the body at its far end, so up and left have room to move. The step
    // to the left then makes room for the right.
    for (const key of ['ArrowUp', 'ArrowLeft']) await scrollWith(page, () => body.press(key));
    const zoomIn = viewer.getByRole('button', { name: 'Zoom in' });
    await scrollWith(page, () => zoomIn.press('ArrowRight'));

    await page.keyboard.press('Escape');
    await viewer.waitFor({ state: 'hidden' });
    await page.getByText('6 maps — Click any map').waitFor();
  },
);

test('a kind of maps that is chosen at the end of its row comes wholly into sight', async ({
  page,
}) => {
  await page.setViewportSize({ width: 390, height: 800 });
  await openScreen(page, 'BIBLE MAPS');
  const kinds = page.getByRole('navigation', { name: 'Kinds of maps' }).getByRole('button');
  // The third stands across the row's end.
  for (const kind of [kinds.nth(2), kinds.last(), kinds.first()]) {
    // A click from within the page, because Playwright's own would first scroll the button into
    // sight and hide what is tested.
    await kind.evaluate((button) => (button as HTMLElement).click());
    const hiddenPart = () =>
      kind.evaluate((button) => {
        const row = button.closest('.qm-tool-row') as HTMLElement;
        const [view, box] = [row.getBoundingClientRect(), button.getBoundingClientRect()];
        // A button that ends at 420 in a row that ends at 390 gives 30; one wholly inside gives 0.
        return Math.max(0, view.left - box.left, box.right - view.right);
      });
    await eventually(hiddenPart).toBe(0);
  }
});
