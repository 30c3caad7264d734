/*
 * Draws on John 3 with a real mouse and follows the strokes in two places: as path elements in the
 * page, and as records that the app has stored. Drawing has to be started before strikeOut, whose
 * mouse would otherwise meet the plain text, and strikeOut finds its way by the boxes of the words
 * it is given. Results are polled, since neither the page nor the store has to be up to date when
 * a gesture ends.
 */
import type { Locator, Page } from 'playwright-core';
import type { Application } from './application';
import { openBible, pickChapter, word } from './bibleScreen';
import { eventually, test } from './fixture';
import { pausesOver } from './timers';

const CLICK_GUARD_MS = 700;

test('ink stays on its words, and is erased and brought back a gesture at a time', async ({
  app,
  page,
}) => {
  await openBible(page);
  await pickChapter(page, 'John', 3);
  await startDrawing(page);
  // A locator looks its elements up anew at each use, so this one serves to count strokes now and
  // to measure the one that is left later.
  const strokes = page.locator('[data-ink-key="kjv|John|3"][data-ink-verse="5"] path');
  await strikeOut(page, word(page, 5, 4), word(page, 5, 9));
  await strikeOut(page, word(page, 5, 12), word(page, 5, 13));
  await eventually(() => strokes.count()).toBe(2);

  await page.getByLabel('Eraser (hold for Erase all)').click();
  // One sweep from word 4 to word 13 crosses both strokes, so a single gesture takes the count
  // from 2 to 0. The first undo returns both at once; the second goes one gesture further back and
  // takes away the later stroke, which leaves 1.
  await strikeOut(page, word(page, 5, 4), word(page, 5, 13));
  await eventually(() => strokes.count()).toBe(0);
  await page.keyboard.press('ControlOrMeta+Z');
  await eventually(() => strokes.count()).toBe(2);
  await page.getByLabel('Undo').click();
  await eventually(() => strokes.count()).toBe(1);
  await stopDrawing(page);
  await eventually(() => versesWithInk(app)).toEqual(['5']);

  await page.getByTestId('bible-study-tools').click();
  // Twelve clicks, together with the narrower window below, push words 4 and 9 onto different
  // lines.
  for (let size = 16; size < 28; size++) await page.getByTitle('Larger text').click();
  await page.keyboard.press('Escape');
  await page.setViewportSize({ width: 1000, height: 900 });
  // The words now stand on two lines, and so does the stroke, once the text has settled.
  await eventually(async () => {
    // A box can be asked only of a locator with a single match, which holds because the undo above
    // left one stroke.
    const [first, last, ink] = await boxes(word(page, 5, 4), word(page, 5, 9), strokes);
    const inkEnd = ink.y + ink.height;
    return {
      isOnTwoLines: last.y > first.y,
      startsInFirst: ink.y > first.y && ink.y < first.y + first.height,
      endsInLast: inkEnd > last.y && inkEnd < last.y + last.height,
    };
  }).toEqual({ isOnTwoLines: true, startsInFirst: true, endsInLast: true });
});

test('a stroke outlives its chapter and a crash, and two windows draw on one verse', async ({
  app,
  page,
}) => {
  // Both windows strike out the same words, so the count of 2 in the first one shows that the
  // stroke of the second has arrived there.
  const second = await app.openWindow();
  for (const window of [page, second]) {
    await openBible(window);
    await pickChapter(window, 'John', 3);
    await window.bringToFront();
    await startDrawing(window);
    await strikeOut(window, word(window, 3, 2), word(window, 3, 4));
  }
  await eventually(() => page.locator('[data-ink-verse="3"]').count()).toBe(2);

  await page.bringToFront();
  await pausesOver(page, CLICK_GUARD_MS);
  // With force, Playwright does not insist that the word itself would receive the pointer.
  await word(page, 4, 2).hover({ force: true });
  await page.mouse.down();
  // The mouse button is still down here: neither the touch of a hand nor the turn of the chapter
  // may cost the stroke that is being drawn.
  await restHand(page);
  // A dispatched click leaves the mouse alone; a real one would release the button and end the
  // stroke early.
  await page.getByLabel('Next chapter').dispatchEvent('click');
  await page.getByText('John 4 of').waitFor();
  await page.mouse.up();
  // What is not on view is not undone unseen.
  await page.getByLabel('Undo').click();

  await app.crashPage();
  // Two strokes in verse 3, one from each window, and the one in verse 4 that was under way when
  // the chapter changed.
  await eventually(() => versesWithInk(app)).toEqual(['3', '3', '4']);
});

/** The verse of each stroke in John 3: in the settled ink, or still among the recent changes. */
function versesWithInk(app: Application): string[] {
  type Placed = { verse: string; item: { id: string } };
  type Change = { added: Placed[]; removed: Placed[] };
  const settled: Record<string, Placed['item'][]> =
    JSON.parse(app.stored('qm_bible_ink') || '{}')['kjv|John|3'] ?? {};
  const changes: Change[] = JSON.parse(app.stored('qm_recent_ink') || '[]');
  // Keyed by the id of the stroke, so one that is both settled and among the changes counts once.
  // The changes are then replayed in their order: a stroke settled under verse 5 and removed by a
  // later change is gone from the result.
  const verses = new Map(
    Object.entries(settled).flatMap(([verse, items]) => items.map(({ id }) => [id, verse])),
  );
  for (const { added, removed } of changes) {
    for (const { verse, item } of added) verses.set(item.id, verse);
    for (const { item } of removed) verses.delete(item.id);
  }
  // One entry for each stroke, so a verse with two strokes appears twice. Sorting frees the
  // callers from the order of drawing.
  return [...verses.values()].sort();
}

async function startDrawing(page: Page): Promise<void> {
  await page.getByLabel('Draw on the screen').click();
  await page.getByTestId('ink-surface').waitFor();
}

/** As a hand does that holds a pen. */
async function restHand(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const touchPoints = [{ x: 700, y: 600 }];
  // Sent over the protocol, the touch comes beside the mouse that is held down. An empty list of
  // points at the end means that no finger is left on the screen.
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

async function stopDrawing(page: Page): Promise<void> {
  await page.getByLabel('Done drawing').click();
  await pausesOver(page, CLICK_GUARD_MS);
}

async function strikeOut(page: Page, first: Locator, last: Locator): Promise<void> {
  const [start, end] = await boxes(first, last);
  await page.mouse.move(start.x, start.y + start.height / 2);
  await page.mouse.down();
  // The steps give moves between the two ends, so the gesture passes over what lies between the
  // words instead of jumping across it.
  await page.mouse.move(end.x + end.width, end.y + end.height / 2, { steps: 20 });
  await page.mouse.up();
}

async function boxes(...locators: Locator[]) {
  const found = await Promise.all(locators.map((it) => it.boundingBox()));
  return found.map((box) => {
    if (!box) throw new Error('it is not on screen');
    // The cast lets callers take two or three boxes without checks; with two locators the third is
    // undefined at run time.
    return box;
  }) as [Box, Box, Box];
}

type Box = NonNullable<Awaited<ReturnType<Locator['boundingBox']>>>;
