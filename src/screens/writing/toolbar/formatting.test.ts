/*
 * Runs resizeText on small pieces of HTML and compares the markup that is left, with the selection
 * written as brackets in the text.
 */
import { expect, test } from 'vitest';
import { resizeText } from './formatting';

/** Selects from "[" to "]" and gives what the area holds afterwards. */
function resized(html: string, ...sizes: number[]): string {
  const area = document.createElement('div');
  area.innerHTML = html;
  // A selection takes a range only when it lies in the document, so the area must be attached.
  document.body.replaceChildren(area);
  const range = document.createRange();
  for (const [mark, set] of [
    ['[', range.setStart],
    [']', range.setEnd],
  ] as const) {
    const texts = document.createTreeWalker(area, NodeFilter.SHOW_TEXT);
    let text = texts.nextNode() as Text;
    while (!text.data.includes(mark)) text = texts.nextNode() as Text;
    const at = text.data.indexOf(mark);
    // The mark goes before its offset is used: in 'a [word] more' the range runs from 2 to 6.
    text.deleteData(at, 1);
    set.call(range, text, at);
  }
  // The range is shared, so a second size meets the span of the first.
  for (const size of sizes) resizeText({ area, range }, size);
  return area.innerHTML.replaceAll(/ style="font-size: (\d+)px;"/g, ' $1');
}

test.each([
  ['a [word] more', [40], 'a <span 40>word</span> more'],
  ['a [word] more', [40, 14], 'a <span 14>word</span> more'],
  ['a [b<b>c]d</b>', [20], 'a <span 20>b</span><b><span 20>c</span>d</b>'],
  ['[<span>all</span>]', [18], '<span 18>all</span>'],
])('%j in %j pixels is %j', (html, sizes, result) => {
  expect(resized(html, ...sizes)).toBe(result);
});
