import { expect, test } from 'vitest';
import { debateExcerpt, rankDebatePassages, stemDebateWord } from './ranking';

const find = (query: string, ...texts: string[]) =>
  rankDebatePassages(
    texts.map((text) => ({ text })),
    query,
  ).map(({ itemIndex, score, near }) => [itemIndex, score, near]);

test('words are cut to stems of four letters or more', () => {
  const words = 'baptized baptize forgiveness forgive buried assembly running gods saved dies';
  expect(words.split(' ').map(stemDebateWord).join(' ')).toBe(
    'baptiz baptiz forgiv forgiv bury assemb runn gods saved dies',
  );
});

test('every word of the query must have a match; words that stand together come first', () => {
  expect(find('the of and', 'The end of all.')).toEqual([]);
  expect(find('John 3:16', '316', 'Said John')).toEqual([[1, 3, false]]);
  expect(find('baptized', 'baptisms', 'We baptize.', 'immersion', 'none')).toEqual([
    [1, 3, false],
    [0, 1, false],
    [2, 1, false],
  ]);
  const eight = 'eternal a b c d e f g punishment';
  const nine = 'eternal a b c d e f g h punishment';
  expect(find('eternal punishment', 'eternal', nine, 'everlasting torment', eight)).toEqual([
    [3, 106, true],
    [2, 102, true],
    [1, 6, false],
  ]);
});

test('words match in their old spelling', () => {
  const text = 'Iohn saw heauen, and the fyre of purgatorie.';
  for (const word of ['John', 'heaven', 'fire', 'Purgatory'])
    expect(find(word, text)).toHaveLength(1);
});

test('a hit begins where the words stand closest', () => {
  const text = 'Faith came first. Works are dead, and faith without works too.';
  const [hit] = rankDebatePassages([{ text }], 'works faith');
  expect(text.slice(hit?.start, hit?.end)).toBe('faith');
  expect(hit?.start).toBe(text.indexOf('faith'));
});

test('an excerpt stands around the first match', () => {
  const text = `${'x '.repeat(100)}hell and ${'y '.repeat(200)}`;
  const excerpt = debateExcerpt(text, 'Gehenna');
  expect(excerpt.map((segment) => [segment.text.length, segment.hit])).toEqual([
    [1, false],
    [70, false],
    [4, true],
    [146, false],
    [1, false],
  ]);
  expect(debateExcerpt('See hell', 'hell', 0)).toEqual([{ text: 'hell', hit: true }]);
});
