/*
 * Runs the tracer over short texts and compares the pieces it finds, which keep the case,
 * ligatures and line breaks of the text.
 */
import { expect, test } from 'vitest';
import { textOf } from '../text/spans';
import { createTracer, tracedFamily } from './tracedWords';
import { wordFamily } from './wordFamily';
import { findPhraseIn, writeWordNumbers } from './wordNumbers';

const found = (typed: string, text: string) =>
  createTracer(typed)(text).map((span) => textOf(text, span));

test.each([
  ['baptism', 'Baptized into his baptism; a Baptist', ['Baptized', 'baptism']],
  ['“Grace,”', 'grace, disgrace, GRACE’s', ['grace', 'GRACE’s']],
  ['honor', 'To honour the honoured', ['honour', 'honoured']],
  ['caesar', 'unto Cæsar', ['Cæsar']],
  ['god', 'God', []],
  ['well', 'Well, we’ll see', ['Well']],
  ['__proto__', 'constructor', []],
  ['', 'anything', []],
])('the word "%s" in "%s"', (typed, text, words) => {
  expect(found(typed, text)).toEqual(words);
});

// Places don't overlap: after the first two of three "John"s only one is left, which is no phrase.
test.each([
  ['holy spirit', 'the Holy\nSpirit, and a spirit that is holy. Spirit', ['Holy\nSpirit']],
  ['"one Lord one faith"', 'One Lord, one faith, one baptism', ['One Lord, one faith']],
  ['mr campbell', 'Mr. Campbell’s and Mr. Campbells', ['Mr. Campbell’s']],
  ['lords supper', 'The Lord’s Supper', ['Lord’s Supper']],
  ['armor of god', 'the whole armour of God', ['armour of God']],
  ['kingdom of god', 'kingdoms of God, kingdom of heaven', []],
  ['john john', 'John, John, John', ['John, John']],
])('the phrase "%s" in "%s"', (typed, text, phrases) => {
  expect(found(typed, text)).toEqual(phrases);
});

test('short words are counted where the whole text is read', () => {
  // Without its possessive, "God's" has three letters, one too few to be counted; `wordFamily` as
  // the second argument lifts that limit.
  expect(tracedFamily('sins')).not.toBe('');
  expect(tracedFamily("God's")).toBe('');
  expect(createTracer('sin', wordFamily)('Sin and sins, since')).toHaveLength(2);
});

test('a phrase is found by the numbers of its words', () => {
  // Above 65,535, so the number does not fit into two bytes.
  const rare = 70_000;
  const bytes = writeWordNumbers([[[0, rare, 1], [rare]], [], [[rare, 1, rare, 1]], [[rare], [1]]]);
  // Each table marks one wanted word with a 1. Texts 0 and 2 hold the pair, the latter twice; in
  // text 3 the two words are in separate lists and don't meet.
  const tables = [rare, 1].map((word) => new Uint8Array(rare + 1).fill(1, word, word + 1));
  expect(findPhraseIn(bytes, tables)).toEqual([0, 2, 2]);
});
