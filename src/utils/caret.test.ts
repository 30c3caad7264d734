/*
 * Checks that a caret offset survives the way into the page and back, and that the caret keeps its
 * words when the text around it changes.
 */
import { expect, test } from 'vitest';
import { caretAfterChange, caretOffset, lettersIn, placeCaret } from './caret';

// 13 is the empty line: 12 letters and the break of its div come before it.
test.each([0, 6, 12, 13, 15, 20, 21, 23, 27])(
  'the caret comes back to place %i of a formatted text, which may be an empty line',
  (offset) => {
    document.body.innerHTML =
      '<div>Grace <b>abides</b><div><br></div><div>Peace<br><br></div><ul><li>Hope</li></ul></div>';
    const area = document.querySelector('div') as HTMLElement;
    expect(lettersIn(area)).toBe('Grace abides\n\n\nPeace\n\n\nHope');
    placeCaret(area, offset);
    expect(caretOffset(area)).toBe(offset);
  },
);

test.each([
  ['|', 'Grace.|'],
  ['F|', 'Grace.\n\nF|'],
  ['Grace.|', 'Grace.| Peace.'],
  ['Grace.|', 'Peace. Grace.|'],
  ['One.\nTwo|, three.\nFour.', 'One!\nTwo|, three.\nFour!'],
  ['One.\nTwo.|', 'One!\nTwo.|\nThree.'],
])('the caret of "%s" stays with its words in "%s"', (old, text) => {
  // The bar marks the caret and is no part of either text.
  const [before, after] = [old, text].map((marked) => marked.replace('|', ''));
  expect(caretAfterChange(before ?? '', after ?? '', old.indexOf('|'))).toBe(text.indexOf('|'));
});
