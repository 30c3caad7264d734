/*
 * Pins down the pure functions behind the sentence views: the rows of the outline, the two ways of
 * ordering words, the joining of Hebrew text, the search for a verse and the wording of links.
 */
import type { BreakdownNode } from '@contract/breakdown';
import { expect, test } from 'vitest';
import { describeLinks, outlineRows, sentenceAt, textOf, wordsInOrder } from './sentences';

/**
 * The outline sorts by `id`, the word row by `i`, so each test fills in the one it depends on.
 */
const word = (t: string, id: string, i?: number): BreakdownNode => ({ t, id, i });
const clause = (...g: BreakdownNode[]): BreakdownNode => ({ c: 'cl', g });

const outline = (...nodes: BreakdownNode[]) =>
  outlineRows(nodes).map(({ depth, words }) => `${depth} ${words.map(({ t }) => t).join(' ')}`);

test('a clause has a row of its own words, in reading order, above the clauses inside it', () => {
  const inner = clause(word('who', 'n3'), word('came', 'n4'));
  const phrase: BreakdownNode = { g: [word('man', 'n2'), inner] };
  expect(
    outline(clause(word('went', 'n5'), phrase, word('the', 'n1')), word('Amen', 'n6')),
  ).toEqual(['0 the man went', '1 who came', '0 Amen']);
  // The outer clause has no words of its own and so no row, yet it still counts as a level: its
  // two clauses stand at depth 1.
  expect(outline(clause(clause(word('one', 'n1')), clause(word('two', 'n2'))))).toEqual([
    '1 one',
    '1 two',
  ]);
});

test('the words of a sentence come in their own order, those without a place first', () => {
  // "x" has no `i` and is taken as 0, which puts it before 1.
  const tree = [{ g: [word('c', '', 3), word('a', '', 1)] }, word('b', '', 2), word('x', '')];
  expect(wordsInOrder(tree).map(({ t }) => t)).toEqual(['x', 'a', 'b', 'c']);
});

test('Hebrew morphemes are joined as they are written', () => {
  const words = [
    { t: 'וְ' },
    { t: 'אֶת', a: '־' },
    { t: 'הָ' },
    { t: 'אָרֶץ', a: ' ' },
    { t: 'טוֹב', a: ' ' },
  ];
  // The maqaf joins its neighbours without a space, a morpheme with no `a` runs straight into the
  // next, and the space after the last word is trimmed.
  expect(textOf(words, true)).toBe('וְאֶת־הָאָרֶץ טוֹב');
});

test.each([
  [1, 0],
  [3, 0],
  [6, 1],
  [7, 3],
  [99, 3],
])('verse %i is looked for in sentence %i', (verse, index) => {
  // Verse 6 has no sentence of its own, so the nearest lower verse, 5, is taken, and the first of
  // its two sentences is index 1. A range counts by its first verse, so 7–9 answers for 7 and for
  // 99. Verse 1 comes before them all and falls back to 0.
  const refs = ['John 1:3', 'John 1:5', 'John 1:5', 'John 1:7–9'];
  expect(
    sentenceAt(
      refs.map((ref) => ({ ref })),
      verse,
    ),
  ).toBe(index);
});

test.each([
  [[], 'not expressed'],
  [[['?1', 'someone', '']], 'not in the text'],
  [[['n43001001005', 'Word', '[λόγος]', 'John 1:1!5']], 'λόγος (Word, John 1:1)'],
  [[['o190230010011', 'LORD', '', 'word']], 'LORD (LORD, Ps 23:1)'],
  [
    [
      ['n40', 'Paul', 'Παῦλος'],
      ['n41', 'we', 'ἡμεῖς'],
    ],
    'Παῦλος (Paul); ἡμεῖς (we)',
  ],
] as const)('the links %j read "%s"', (links, expected) => {
  // `as const` makes the links readonly, while the function takes mutable tuples, hence the
  // copies. In the Psalms case "word" is no place, so it is read from the id: 19, 023 and 001
  // become Ps 23:1.
  expect(describeLinks(links.map((link) => [...link] as [string, string, string, string?]))).toBe(
    expected,
  );
});
