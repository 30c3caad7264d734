/*
 * Pins down the exact HTML that `MiniMarkdown` makes from small samples, and which pieces of text
 * reach its `renderText`.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { MiniMarkdown } from './MiniMarkdown';

/**
 * Class names come from the style sheet's module and are cut out, so that the expected HTML holds
 * structure only.
 */
const markup = (element: React.ReactNode) =>
  renderToStaticMarkup(element).replace(/ class="[^"]*"/g, '');

test.each([
  ['**Note** on *love*', '<div><strong>Note</strong> on <em>love</em></div>'],
  ['a * b * c', '<div>a * b * c</div>'],
  ['**unclosed', '<div>unclosed</div>'],
  ['## Sense\nlove', '<div data-lexmd-head="1"><strong>Sense</strong> love</div>'],
  ['- one\n * *two*\nend', '<div><ul><li>one</li><li><em>two</em></li></ul> end</div>'],
  ['one\r\ntwo\n \t\nthree', '<div>one two</div><div>three</div>'],
  ['<b>bold</b>', '<div>&lt;b&gt;bold&lt;/b&gt;</div>'],
  ['\n \n', ''],
  [undefined, ''],
])('%j is drawn as %s', (text, html) => {
  expect(markup(<MiniMarkdown text={text} />)).toBe(html);
});

// The empty piece that splitting leaves after `*c*` must not reach the renderer, or "[]" would end
// the line.
test('every run of text passes through the given renderer', () => {
  expect(markup(<MiniMarkdown text="a **b** *c*" renderText={(run) => `[${run}]`} />)).toBe(
    '<div>[a ]<strong>[b]</strong>[ ]<em>[c]</em></div>',
  );
});
