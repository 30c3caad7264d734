/*
 * Draws blocks with their words in brackets, so that the expected HTML shows where one run of
 * words ends and the next begins.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import { BlockContent } from './BlockContent';

// Bold and italics vanish within a run, while a line break, list item, cell or picture ends it.
test.each([
  ['Where did <b>God</b> send <i>Jonah</i>?', '[Where did God send Jonah?]'],
  [
    '<ol start="2"><li>Who?</li><li>Why?</li></ol>',
    '<ol start="2"><li>[Who?]</li><li>[Why?]</li></ol>',
  ],
  ['Name:<br>Age:<img alt="Ship" src="data:,">', '[Name:]<br>[Age:]<img alt="Ship" src="data:,">'],
  [
    '<table><tbody><tr><td colspan="2"><b>fish</b></td></tr></tbody></table>',
    '<table><tbody><tr><td colspan="2">[fish]</td></tr></tbody></table>',
  ],
])('%s is handed out as %s', (html, shown) => {
  const { container } = render(
    <BlockContent html={html} text="">
      {(words) => `[${words}]`}
    </BlockContent>,
  );
  expect(container.innerHTML).toBe(shown);
});
