/*
 * Checks how printed words are shortened and quoted. Places in a text go in as offsets and whole
 * sentences come out, first from a shared text, then from texts with footnote signs and Bible
 * references; the last cases put words into quotation marks.
 */
import { expect, test } from 'vitest';
import { asPrinted, quotation, sentencesAround } from './printed';

/**
 * Has full stops that end no sentence, as in "Mr. T." and "Heb. 6. 4.", and a quotation of three
 * sentences.
 */
const TEXT = asPrinted(
  'I deny it, as Mr. T. saith in Heb. 6. 4. yet infants were not. He said, "Who can grant that? Nobody can. Say so." Prove it. And you, prove it too.',
);
const SENTENCES = [
  'I deny it, as Mr. T. saith in Heb. 6. 4. yet infants were not.',
  'He said, "Who can grant that? Nobody can. Say so."',
  'Prove it.',
  'And you, prove it too.',
];

// A quotation is split only for words that lie inside it, at or after a sentence start within it:
// "Nobody" gives "Nobody can.", but "grant that" is in its first sentence and brings the whole.
test.each([
  ['deny it', SENTENCES[0]],
  ['grant that', SENTENCES[1]],
  ['Nobody', 'Nobody can.'],
  ['He said', SENTENCES[1]],
  ['Prove it. And', 'Prove it. And you, prove it too.'],
  ['too', SENTENCES[3]],
])('printed words with “%s” are shortened to whole sentences', (words, shortened) => {
  const start = TEXT.indexOf(words);
  expect(sentencesAround(TEXT, start, start + words.length)).toBe(shortened);
});

test('as many sentences stand around them as there is room for', () => {
  // Room only limits what is added: this sentence has 62 characters and still comes whole.
  expect(sentencesAround(TEXT, 0, 0, 20)).toBe(SENTENCES[0]);
  // Two sentences reach to offset 114, where the third starts; with that one it would be 124, more
  // than 115.
  expect(sentencesAround(TEXT, 0, 0, 115)).toBe(SENTENCES.slice(0, 2).join(' '));
  expect(sentencesAround(TEXT, TEXT.length, TEXT.length, 35)).toBe(SENTENCES.slice(2).join(' '));
  expect(sentencesAround(TEXT, 0, 0, 999)).toBe(TEXT);
  expect(sentencesAround(asPrinted(''), 0)).toBe('');
});

test('the sign of a footnote belongs to its sentence, and behind a quotation to the whole of it', () => {
  const text = asPrinted('He said, "It is so. Go."* "Stay here."(iv) But I deny it.');
  const around = (words: string) => sentencesAround(text, text.indexOf(words));
  expect(around('*')).toBe('He said, "It is so. Go."*');
  expect(around('(iv)')).toBe('"Stay here."(iv)');
});

test('the place of a quotation, printed behind it, belongs to its sentence', () => {
  // A reference behind closing quotation marks or in parentheses goes with what stands before it.
  // "Rom. 6:4." has neither, so it opens the next sentence.
  const text = asPrinted(
    '“They left him.” Acts 23:31, 32. “He slept.” 1 Cor. 11:2. “He died.” Gen. ii. 15, 17. He went in. (Luke 4:16.) Nor is this all. (See John 20:19), and it is so. Rom. 6:4. We are buried.',
  );
  const around = (words: string) => sentencesAround(text, text.indexOf(words));
  expect(['Acts', 'He slept', 'Gen', 'Luke', 'Nor', 'buried'].map(around)).toEqual([
    '“They left him.” Acts 23:31, 32.',
    '“He slept.” 1 Cor. 11:2.',
    '“He died.” Gen. ii. 15, 17.',
    'He went in. (Luke 4:16.)',
    'Nor is this all. (See John 20:19), and it is so.',
    'Rom. 6:4. We are buried.',
  ]);
});

test.each([
  ['I deny it.', '“I deny it.”'],
  ['"We believe it."', '“We believe it.”'],
  ['“My sister, when she died, …', '“My sister, when she died, …”'],
  ['and so she died.”', '“and so she died.”'],
  ['“But we must,” cries another. Assuredly.', '“‘But we must,’ cries another. Assuredly.”'],
  ['"Yes," he said, "I do."', '“‘Yes,’ he said, ‘I do.’”'],
  ['He said, “My sister is dead.', '“He said, ‘My sister is dead.’”'],
  ['to her.” So he said.', '“‘to her.’ So he said.”'],
])('all of the words stand in one pair of quotation marks: %s', (words, quoted) => {
  expect(quotation(asPrinted(words), 'Ames')).toBe(`${quoted} — Ames`);
});
