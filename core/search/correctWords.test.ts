/*
 * Gives correctWords a text of eight words and looks at what it changes and what it reports. The
 * count goes by word family, so "armor" has one through "armour", and only a word whose family is
 * absent can be corrected.
 */
import { expect, test } from 'vitest';
import { correctWords } from './correctWords';
import { wordFamily } from './wordFamily';

const words = 'the baptism of john armour god neighbour whole'.split(' ');
const families = new Set(words.map(wordFamily));
const text = {
  countOf: (word: string) => (families.has(wordFamily(word)) ? 1 : 0),
  words: () => words,
};

test('only what the text has in no spelling becomes its nearest word', () => {
  expect(correctWords('The baptisim of John 3:16', text, null)).toEqual({
    text: 'The baptism of John 3:16',
    corrections: [{ typed: 'baptisim', meant: 'baptism' }],
  });
  // Counts exact words only, so "johns" has none. It still passes, because a word that doesn't end
  // the query is also tried without its last "s", here as "john".
  const exact = { ...text, countOf: (word: string) => Number(words.includes(word)) };
  expect(correctWords('johns baptism', exact, null).corrections).toEqual([]);
  expect(correctWords('armor of your neighbors', text, null).corrections).toEqual([]);
  expect(correctWords('G26 λόγος zeppelin', text, null)).toEqual({
    text: 'G26 λόγος zeppelin',
    corrections: [],
  });
  expect(correctWords('"baptisim" „baptisim“ »baptisim«', text, null).corrections).toEqual([]);
});

test('the name of one who writes here is no slip, and neither is one with a capital within', () => {
  // The blanks belong to the list: a stem is looked up with one on either side, so that it isn't
  // found within a longer word.
  const known = { names: [], modernWords: ' baptism ', writers: ['baptisim'] };
  expect(correctWords('Baptisim', text, known).corrections).toEqual([]);
  expect(correctWords('baptiSim baptissm', text, { ...known, writers: [] }).corrections).toEqual([
    { typed: 'baptissm', meant: 'baptism' },
  ]);
});

test('an old spelling is no slip for another word', () => {
  expect(correctWords('baptisme', text, null).corrections).toEqual([
    { typed: 'baptisme', meant: 'baptism' },
  ]);
});
