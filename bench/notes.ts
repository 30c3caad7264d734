import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { notesFolderOf } from '../e2e/profile';
import { type Figure, figure, median } from './figures';
import { largeProfile, writeFiles } from './largeProfile';
import { longestOf, tasksDuring } from './tasks';
import { machineIsQuiet } from './waits';
import { openWorkbench } from './workbench';

const LETTERS = 40;
/** Slow enough for the preview to be drawn between two letters. */
const LETTER_GAP_MS = 120;

/** 20,000 words in 400 paragraphs. */
const LONG_NOTE = Array.from({ length: 400 }, (_, n) => {
  const sentence = `Point ${n} is made **again** here, in just ten words. `;
  return `${sentence.repeat(5)}[[John ${1 + (n % 21)}:3]]`;
}).join('\n\n');

/** Runs in the page: from the click to the frame that shows what is waited for. */
async function timeToShow([control = '', shown = '']: string[]): Promise<number> {
  const startedAt = performance.now();
  document.querySelector<HTMLElement>(control)?.click();
  do await new Promise(requestAnimationFrame);
  while (!document.querySelector(shown));
  await new Promise((drawn) => setTimeout(drawn));
  return performance.now() - startedAt;
}

/** Runs in the page: for each text, from typing it into the focused field to the next frame's end. */
async function timesToPaint({ texts, gap }: { texts: string[]; gap: number }): Promise<number[]> {
  const times = [];
  for (const text of texts) {
    await new Promise((resolve) => setTimeout(resolve, gap));
    // From a frame's start, so that the wait for the next one is no part of the figure.
    await new Promise(requestAnimationFrame);
    const startedAt = performance.now();
    document.execCommand('insertText', false, text);
    await new Promise((drawn) => setTimeout(drawn));
    times.push(performance.now() - startedAt);
  }
  return times;
}

/** Runs in the page. */
async function timeToSearch(query: string): Promise<number> {
  const status = document.querySelector('[role="dialog"] [role="status"]');
  const shows = async (word: string) => {
    do await new Promise(requestAnimationFrame);
    while (!status?.textContent?.includes(word));
  };
  document.execCommand('selectAll');
  document.execCommand('delete');
  await shows('indexed');
  const startedAt = performance.now();
  document.execCommand('insertText', false, query);
  await shows('result');
  return performance.now() - startedAt;
}

async function typingTime(page: Page): Promise<number> {
  await page.keyboard.press('ControlOrMeta+End');
  const texts = Array.from({ length: LETTERS }, (_, n) => (n % 6 ? 'a' : ' '));
  return median(await page.evaluate(timesToPaint, { texts, gap: LETTER_GAP_MS }));
}

/** Runs in the page: puts a text area like the editor's, and nothing else, in the page's place. */
function showBareTextArea(): void {
  const editor = document.querySelector('textarea') as HTMLTextAreaElement;
  const { width, height, font } = getComputedStyle(editor);
  const bare = Object.assign(document.createElement('textarea'), { value: editor.value });
  Object.assign(bare.style, { width, height, font });
  document.body.replaceChildren(bare);
  bare.focus();
}

export async function benchNotes(): Promise<Figure[]> {
  const profile = await largeProfile();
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
  await page
    .getByTestId('nt-preview')
    .getByText('Point 399')
    .first()
    .waitFor({ state: 'attached' });
  await machineIsQuiet();

  const typing = await typingTime(page);
  const save = `(async () => {
    performance.mark('shown');
    document.activeElement.dispatchEvent(new KeyboardEvent('keydown', { key: 's', ctrlKey: true, bubbles: true }));
    const savedShows = () => !!document.querySelector('[data-status="Saved"]');
    for (const wanted of [true, false]) while (savedShows() !== wanted) await new Promise(requestAnimationFrame);
  })()`;
  const saving = longestOf(await tasksDuring(page, save));
  await page.evaluate(showBareTextArea);
  const bareTyping = await typingTime(page);

  return [
    figure('Notes opened beside the Bible, to a list of 5,000', opening, 300, 'ms'),
    figure('slowest of five searches in them', Math.max(...searches), 100, 'ms'),
    figure('a letter typed in 20,000 words, against a bare text area', typing / bareTyping, 2, '×'),
    figure('longest block of its save', saving, 30, 'ms'),
  ];
}
