import type { Page } from 'playwright-core';
import { median } from './figures';

const LETTERS = 40;
/** Slow enough for what follows the typing to be drawn between two letters. */
const LETTER_GAP_MS = 120;

/** The median time from a letter typed at the caret to its paint. */
export async function typingTime(page: Page): Promise<number> {
  const texts = Array.from({ length: LETTERS }, (_, n) => (n % 6 ? 'a' : ' '));
  return median(await page.evaluate(timesToPaint, { texts, gap: LETTER_GAP_MS }));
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

/** Runs in the page: from the click to the frame that shows what is waited for. */
export async function timeToShow([control = '', shown = '']: string[]): Promise<number> {
  const startedAt = performance.now();
  document.querySelector<HTMLElement>(control)?.click();
  do await new Promise(requestAnimationFrame);
  while (!document.querySelector(shown));
  await new Promise((drawn) => setTimeout(drawn));
  return performance.now() - startedAt;
}

/** Runs in the page: types into the focused field, and gives how long the page took for each letter. */
export async function timesToType(letters: string): Promise<number[]> {
  const times = [];
  for (const letter of letters) {
    await settled();
    const startedAt = performance.now();
    document.execCommand('insertText', false, letter);
    document.body.getBoundingClientRect();
    times.push(performance.now() - startedAt);
  }
  return times;
}
