/*
 * Follows a commentary from the study dialog of Acts 2:38 into the library reader, and checks that
 * the reader stands at the same paragraph.
 */
import { hasContent } from '../content/checks/hasContent';
import { pickChapter } from './bibleScreen';
import { eventually, expect, test } from './fixture';

test.runIf(hasContent('/data/commentary-popup/', '/data/crossRefs.json'))(
  '“Continue reading” opens a commentary of the dialog at the verse',
  async ({ page }) => {
    await page.evaluate(
      "dispatchEvent(new CustomEvent('qm-navigate-module', { detail: { module: 'BIBLE TEXTS' } }))",
    );
    await pickChapter(page, 'Acts', 2);
    await page.getByLabel('Study verse 38').click();
    const dialog = page.getByRole('dialog', { name: 'Commentaries on Acts 2:38' });
    await dialog.getByRole('button', { name: /^Henry’s Concise/ }).click();
    const comment = dialog.getByText(/^From the first delivery/);
    await comment.waitFor();
    await dialog.getByRole('button', { name: /^Continue reading Henry’s Concise/ }).click();
    const paragraph = page.getByTestId('library-reader').getByText(/From the first delivery/);
    // boundingBox is null until the paragraph is visible, so the retry covers loading as well as
    // scrolling. Its top must come to rest between 0 and 800 pixels of the viewport.
    await eventually(async () => (await paragraph.boundingBox())?.y).toBeLessThan(800);
    expect((await paragraph.boundingBox())?.y).toBeGreaterThan(0);
  },
);
