/*
 * Checks when a paragraph is joined to the one before it, by running pairs through
 * `withCutParagraphsJoined` and comparing the plain text.
 */
import { expect, test } from 'vitest';
import { type Block, plainText } from './book';
import { withCutParagraphsJoined } from './cutParagraphs';

const CUT = 'He fasted regularly, and buried such of his countrymen as were left to';

// The stanza is kept apart by its line break alone, and the point of a list by its "a.", since
// both begin in lower case.
test.each([
  ['the rest of a sentence', 'be disgraced by exposure.', [`${CUT} be disgraced by exposure.`]],
  ['a stanza', 'by the river,\nand the sea.', [CUT, 'by the river,\nand the sea.']],
  ['a sentence of its own', 'The king came.', [CUT, 'The king came.']],
  ['a point of a list', 'a. the first of them.', [CUT, 'a. the first of them.']],
])('%s', (_, next, paragraphs) => {
  const blocks = [CUT, next].map((text): Block => ({ type: 'p', text }));
  const joined = withCutParagraphsJoined({ title: '', blocks }).blocks;
  expect(joined.map((block) => (block.type === 'p' ? plainText(block.text) : ''))).toEqual(
    paragraphs,
  );
});
