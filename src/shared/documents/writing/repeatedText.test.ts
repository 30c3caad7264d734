/*
 * Checks that a repeated run of blocks and a first heading equal to the title are found, removed
 * and remembered, and that an export leaves out such a heading too.
 */
import { expect, test } from 'vitest';
import { exportBlocks } from './blockText';
import { newWritingBlock, newWritingDoc, withRemoved } from './document';
import { hasRepeatedText, removeRepeatedText } from './repeatedText';

/** A heading where the text begins with "#". */
function docOf(title: string, ...texts: string[]) {
  const blocks = texts.map((text) =>
    text.startsWith('#')
      ? newWritingBlock('heading', text.slice(1))
      : newWritingBlock(undefined, text),
  );
  // A spread string gives a block for each letter, so "abcdabcd" makes eight.
  return { ...newWritingDoc(), title, blocks };
}
const htmlOf = (doc: ReturnType<typeof docOf>) => doc.blocks.map(({ html }) => html);

test.each([
  ['a run of three', docOf('', 'a', 'b', 'c', '', '<b>A</b>', 'b', 'c'), ['a', 'b', 'c']],
  ['two are no run', docOf('', 'a', 'b', 'a', 'b'), ['a', 'b', 'a', 'b']],
  ['the longest run', docOf('', ...'abcdabcd'), ['a', 'b', 'c', 'd']],
  ['the title', docOf('Grace', '', '#<b>*grace*</b>', 'a'), ['', 'a']],
  ['nothing but the title', docOf('Grace', '#Grace'), ['']],
])('%s', (_, doc, left) => {
  const once = removeRepeatedText(doc);
  expect(htmlOf(once)).toEqual(left);
  // Blocks are compared by identity, so a kept block must be the same object as before.
  const gone = doc.blocks.filter((block) => !once.blocks.includes(block)).map(({ id }) => id);
  expect(once.removed ?? []).toEqual(gone);
  // One removal must be enough: nothing repeated may be found afterwards.
  expect([doc, once].map(hasRepeatedText)).toEqual([gone.length > 0, false]);
});

test('only the latest 200 removed blocks are remembered', () => {
  const ids = Array.from({ length: 201 }, (_, i) => `b${i}`);
  // Of b0 to b200 the oldest, b0, is dropped.
  expect(withRemoved(docOf(''), ids).removed).toEqual(ids.slice(1));
});

// Case and tags do not count in the comparison, an empty title matches no heading, and a heading
// below other text stays.
test.each([
  [docOf('grace', '#<b>Grace</b>', 'a'), ['a']],
  [docOf('', '#<b>Grace</b>', 'a'), ['<b>Grace</b>', 'a']],
  [docOf('grace', 'a', '#Grace'), ['a', 'Grace']],
])('a first heading that repeats the title is not exported', (doc, exported) => {
  expect(exportBlocks(doc).map(({ html }) => html)).toEqual(exported);
});
