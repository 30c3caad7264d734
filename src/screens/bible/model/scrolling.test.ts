/*
 * Checks which verse topVerse picks from row positions set by hand.
 */
import { expect, test } from 'vitest';
import { topVerse } from './scrolling';

test.each([
  ['the first that is still being read', -150, 2],
  ['the last, where only what follows the chapter is in sight', -900, 3],
])('the verse at the top is %s', (_, scrolled, verse) => {
  document.body.innerHTML = `<div style="overflow-y: auto"><div>
    ${[1, 2, 3].map((number) => `<p data-vrow="${number}"></p>`).join('')}</div></div>`;
  const scroller = document.body.firstElementChild as Element;
  Object.defineProperty(scroller, 'clientHeight', { value: 150 });
  // Rows are 100 high: scrolled by -150 their bottoms lie at -50, 50 and 150, so verse 2 is the
  // first to show more than 20 pixels.
  for (const [index, row] of document.querySelectorAll('p').entries()) {
    row.getBoundingClientRect = () => new DOMRect(0, scrolled + index * 100, 600, 100);
  }
  expect(topVerse(scroller.firstElementChild as Element)).toBe(verse);
});
