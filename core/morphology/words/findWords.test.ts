import type { MorphWordTable } from '@contract/morphology';
import { expect, test } from 'vitest';
import { indexMorphCorpus } from '../corpus/indexCorpus';
import { findOptionByNumber, rankWordOptions } from './findWords';
import { type LexiconNames, wordOptions } from './wordOptions';

/** Each word by its Strong's number, with a second reading or the mark of a ketiv. */
type Word = [number: string, alt?: string | null, isKetiv?: true];

function hebrewOptions(words: Word[], names: LexiconNames = {}) {
  const strongs = [...new Set(words.map(([number]) => number))];
  const altStrongs = [...new Set(words.flatMap(([, alt]) => alt ?? []))];
  const table: MorphWordTable = {
    corpus: 'hebrew-ot',
    books: [{ name: 'Genesis', code: 'gen' }],
    lemmas: ['-'],
    strongs,
    feats: [{ pos: 'noun' }],
    words: words.map(([number]) => [0, strongs.indexOf(number), [0]]),
    verses: [[0, 1, 1, 0, words.length]],
    altStrongs,
    alt: Object.fromEntries(
      words.flatMap(([, alt], at) => (alt ? [[at, altStrongs.indexOf(alt)]] : [])),
    ),
    ketiv: words.flatMap(([, , isKetiv], at) => (isKetiv ? [at] : [])),
  };
  return wordOptions(indexMorphCorpus(table, null, null), names);
}

const times = (count: number, ...word: Word): Word[] => Array.from({ length: count }, () => word);

test('a number that is nearly always read as another one is that word', () => {
  const merged = hebrewOptions([...times(9, 'H11', 'H10'), ['H11'], ...times(3, 'H10')]);
  expect(merged).toMatchObject([
    { num: 'H10', value: ['H10', 'H11'], aliases: ['H11'], count: 13 },
  ]);

  const apart = hebrewOptions([...times(8, 'H11', 'H10'), ...times(2, 'H11'), ['H10']]);
  expect(apart.map(({ value }) => value)).toEqual(['H11', 'H10']);

  const eachTheOther = hebrewOptions([
    ['H10', 'H11'],
    ['H11', 'H10'],
  ]);
  expect(eachTheOther).toHaveLength(2);
});

test('a written form that is not read counts for no word, and a word without a number is none', () => {
  const options = hebrewOptions([['H1'], ['H1', null, true], ['H2', null, true], ['']]);
  expect(options.map(({ num, count }) => [num, count])).toEqual([['H1', 1]]);
});

const NAMES: LexiconNames = {
  H2617: { hebrew: 'חֶ֫סֶד', transliteration: 'chesed', gloss: 'lovingkindness: favour' },
  H157: { hebrew: 'אָהַב', transliteration: 'ʼahab', gloss: 'to love, like' },
  H160: { hebrew: 'אַהֲבָה', transliteration: 'ʼahabah', gloss: 'love/affection.' },
  H26: { hebrew: 'אֲבִיגַיִל', transliteration: 'ʼabigayil', gloss: 'Abigail, brotherly love' },
  H261: { hebrew: 'אֲחוּמַי', transliteration: 'ʼachumay', gloss: 'Ahumai' },
};
const options = hebrewOptions(
  Object.keys(NAMES).flatMap((number, at) => times(at + 1, number)),
  NAMES,
);

test.each([
  ['love', ['H160', 'H157', 'H26']],
  ['ahab', ['H157', 'H160']],
  ['fection', []],
  ['חסד', ['H2617']],
  ['h0026', ['H26', 'H261', 'H2617']],
  ['26', ['H26', 'H261', 'H2617']],
  ['G26', []],
  ['  ', ['H261', 'H26', 'H160', 'H157', 'H2617']],
])('“%s” finds the likeliest words first', (typed, numbers) => {
  expect(rankWordOptions(options, typed).map(({ num }) => num)).toEqual(numbers);
});

test('a word has a short gloss, and its own headword', () => {
  expect(findOptionByNumber(options, 'H160')?.gloss).toBe('love, affection');
  expect(findOptionByNumber(options, 'h2617')).toMatchObject({
    lemma: 'חֶסֶד',
    gloss: 'lovingkindness',
    label: 'חֶסֶד — lovingkindness — H2617 · 1×',
  });
  expect(findOptionByNumber(options, 'G2617')).toBeNull();
});
