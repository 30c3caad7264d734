/*
 * Measures the notes screen in a large profile to which one long note is added: how soon it opens
 * beside another screen, how soon searches show their results, and what typing and saving in the
 * long note cost. The steps build on each other: Enter after the last query leads to the long
 * note, the typing goes to its end, and the save follows while the editor still has the focus. The
 * bare text area comes last, because it replaces all that the page shows.
 */
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { writeFiles } from '../e2e/largeProfile';
import { notesFolderOf } from '../e2e/profile';
import { type Figure, figure } from './figures';
import { largeProfile } from './largeProfile';
import { longestOf, tasksDuring } from './tasks';
import { timeToShow, typingTime } from './typing';
import { machineIsQuiet } from './waits';
import { openWorkbench } from './workbench';

/** 20,000 words in 400 paragraphs. */
const LONG_NOTE = Array.from({ length: 400 }, (_, n) => {
  // Ten words, five times over in each paragraph: 10 × 5 × 400 = 20,000. The link comes on top.
  const sentence = `Point ${n} is made **again** here, in just ten words. `;
  // The chapter stays between 1 and 21: paragraph 20 links to John 21:3, and paragraph 21 to John
  // 1:3 again.
  return `${sentence.repeat(5)}[[John ${1 + (n % 21)}:3]]`;
}).join('\n\n');

/** Runs in the page. */
async function timeToSearch(query: string): Promise<number> {
  const status = document.querySelector('[role="dialog"] [role="status"]');
  const shows = async (word: string) => {
    do await new Promise(requestAnimationFrame);
    while (!status?.textContent?.includes(word));
  };
  // These commands act on what has the focus, so the search field must have it when this starts.
  document.execCommand('selectAll');
  document.execCommand('delete');
  // With the field empty, the status speaks of the indexed notes again. Without this wait, the
  // result line of the query before could end the next measurement at once.
  await shows('indexed');
  const startedAt = performance.now();
  document.execCommand('insertText', false, query);
  await shows('result');
  return performance.now() - startedAt;
}

async function typingTimeAtEnd(page: Page): Promise<number> {
  await page.keyboard.press('ControlOrMeta+End');
  return typingTime(page);
}

/** Runs in the page: puts a text area like the editor's, and nothing else, in the page's place. */
function showBareTextArea(): void {
  const editor = document.querySelector('textarea') as HTMLTextAreaElement;
  // The computed style is live and gives nothing useful once the editor has left the page, so the
  // three values are taken out before it is replaced.
  const { width, height, font } = getComputedStyle(editor);
  const bare = Object.assign(document.createElement('textarea'), { value: editor.value });
  Object.assign(bare.style, { width, height, font });
  document.body.replaceChildren(bare);
  bare.focus();
}

export async function benchNotes(): Promise<Figure[]> {
  const profile = await largeProfile();
  // Written before the workbench starts, so that the note is there when the folder is first read.
  writeFiles(profile, [[join(notesFolderOf(''), 'A long one.md'), LONG_NOTE]]);
  const page = await openWorkbench(profile);
  await page.locator('[data-qm-nav="BIBLE TEXTS"]').click();
  await page.evaluate(() => settled());
  await machineIsQuiet();
  const row = '[data-testid="nt-row"] button';
  const opening = await page.evaluate(timeToShow, ['[data-qm-nav="NOTES"]', row]);

  await page.getByTestId('nt-search').click();
  await page.getByText(/notes indexed/).waitFor();
  await machineIsQuiet();
  const searches = [];
  for (const query of ['sundy', 'Sermon 4321', 'second Sunday of the mnth', 'thought 77', 'made']) {
    searches.push(await page.evaluate(timeToSearch, query));
  }
  await page.keyboard.press('Enter');
  // Point 399 is the last paragraph, so the preview then reaches to the end of the note. It need
  // only be in the page, not visible.
  await page
    .getByTestId('nt-preview')
    .getByText('Point 399')
    .first()
    .waitFor({ state: 'attached' });
  await machineIsQuiet();

  const typing = await typingTimeAtEnd(page);
  // The key goes to the focused editor and bubbles up from there. The script ends only when the
  // sign of the save has come and gone again, so the tasks of both changes are recorded.
  const save = `(async () => {
    performance.mark('shown');
    document.activeElement.dispatchEvent(new KeyboardEvent('keydown', { key: 's', ctrlKey: true, bubbles: true }));
    const savedShows = () => !!document.querySelector('[data-status="Saved"]');
    for (const wanted of [true, false]) while (savedShows() !== wanted) await new Promise(requestAnimationFrame);
  })()`;
  const saving = longestOf(await tasksDuring(page, save));
  await page.evaluate(showBareTextArea);
  const bareTyping = await typingTimeAtEnd(page);

  return [
    figure('Notes opened beside the Bible, to a list of 5,000', opening, 'ms', 300),
    figure('slowest of five searches in them', Math.max(...searches), 'ms', 100),
    figure('a letter typed in 20,000 words', typing, 'ms', 16),
    figure('the same against a bare text area', typing / bareTyping, '×'),
    figure('longest block of its save', saving, 'ms'),
  ];
}
