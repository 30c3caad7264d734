/*
 * Tests the book writer by what the reader gets from it: a book of one block is written as XML,
 * read back with the reader's own parser, and the paragraph that comes out is compared. This
 * covers the places of footnote numbers, the inline markup and the notes of tables. The short
 * forms of Bible books are tested apart, on plain strings.
 */
import { parseSectionsSync } from '@core/books/parse/parseBook';
import { replaceFootnoteNumbers } from '@core/books/text/footnoteNumbers';
import { expect, test } from 'vitest';
import type { Block, Text } from './book';
import { bookXml } from './bookXml';
import { expandShortForms } from './shortForms';

const row = {
  id: 1,
  slug: 'a',
  title: 'A',
  author: 'B',
  year: 1900,
  categories: [],
  description: '',
};

/**
 * Every verse counts as existing here, so whether a reference is marked depends on its wording
 * alone.
 */
function loaded(block: Block) {
  const book = { row, sections: [{ title: 'One', blocks: [block] }], source: { type: '', id: '' } };
  return parseSectionsSync(bookXml(book, () => true))[0]?.paragraphs[0];
}

const note = 'N';

test.each<[string, Text, string]>([
  ['after a word', [{ text: 'one', note }, { text: ' two' }], 'one^ two'],
  ['behind the comma', [{ text: 'one', note }, { text: ', two' }], 'one,^ two'],
  ['within italics', [{ text: 'one', em: true, note }, { text: ' two' }], '<em>one^</em> two'],
  ['after the next word, for capitals', [{ text: 'GOD', note }, { text: ' is' }], 'GOD is^'],
  ['after the first word, from the start', [{ text: '', note }, { text: 'one two' }], 'one^ two'],
  [
    'one to a place',
    [
      { text: 'one two.', note },
      { text: '', note },
    ],
    'one^ two.^',
  ],
  ['before a number', [{ text: 'A.D. 33', note }], 'A.D.^ 33'],
  ['under the paragraph', [{ text: 'AMEN', note }], 'AMEN'],
])('the reader finds a note’s number %s', (_, text, expected) => {
  // Each number is shown as "^", so that the expected text tells only where it stands.
  const paragraph = loaded({ type: 'p', text });
  expect(replaceFootnoteNumbers(paragraph?.text ?? '', paragraph?.noteNums, () => '^')).toBe(
    expected,
  );
  // The note must survive even where the text has no place for its number, as with "AMEN".
  expect(paragraph?.notes).toContain(note);
});

// The row with "go" has a quotation that opens in one run and closes in the next, so quotes can't
// be curled run by run. In the same row ’tis must get an apostrophe, not an opening quote.
test.each<[Text, string]>([
  [
    [{ text: 'See ' }, { text: 'Rom.', em: true }, { text: ' vi. 4.' }],
    'See <scripture ref="Romans 6:4">Rom. vi. 4</scripture>.',
  ],
  ['the ὁ λόγος, he says', 'the <greek lang="grc">ὁ λόγος</greek>, he says'],
  [[{ text: 'said ' }, { text: '"go', em: true }, { text: `" 'tis` }], 'said <em>“go</em>” ’tis'],
  ['2 Come, sinner', '2. Come, sinner'],
  ['Acts 2:1, and ch. iii. 4', '<scripture ref="Acts 2:1">Acts 2:1</scripture>, and ch. iii. 4'],
  ['a <script> & b', 'a ‹script› & b'],
])('inline markup of %j', (text, expected) => {
  expect(loaded({ type: 'p', text })?.text).toBe(expected);
});

// The row of notes spans 3 columns: one for the first cell and two for the second.
test('a note in a table stands in a row below its own', () => {
  const rows = [[{ text: [{ text: 'a', note }] }, { text: 'b', colspan: 2 }]];
  expect(loaded({ type: 'table', rows })?.text).toBe(
    '<table><tr><td>a<em>[n1]</em></td> <td colspan="2">b</td></tr> ' +
      '<tr><td colspan="3"><strong>Note n1.</strong> N</td></tr></table>',
  );
});

// The last row has "So", "Am" and "Job", which must stay as they are.
test.each([
  ['Joh 3:16; Co1 10:2; 1Jo 2:1', 'John 3:16; 1 Corinthians 10:2; 1 John 2:1'],
  ['Jud 6:1, Zac 12:10', 'Judges 6:1, Zechariah 12:10'],
  ['So he went; Am I; Job 1:1', 'So he went; Am I; Job 1:1'],
])('the short forms of %j', (text, expected) => {
  expect(expandShortForms(text)).toBe(expected);
});
