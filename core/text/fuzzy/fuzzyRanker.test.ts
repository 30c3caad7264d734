/*
 * Pins down the scores and the order that a search of a short list gives. The cases follow a query
 * on its way: text becomes tokens with stems, the tokens are scored against a target, and items
 * are sorted by what their fields score. Most rules have a score of their own, so a changed number
 * points to the rule that was used.
 */
import { expect, test } from 'vitest';
import { fuzzyRanker } from './fuzzyRanker';

const { editDistance, rankItems, scoreText, stem, tokenize } = fuzzyRanker;

test('stop words, possessives and punctuation are no tokens', () => {
  expect(tokenize('The Lord’s prayers, (λογος)!')).toEqual([
    { raw: 'lord', stem: 'lord' },
    { raw: 'prayers', stem: 'prayer' },
    { raw: 'λογος', stem: 'λογος' },
  ]);
  expect(tokenize('the way', true)).toHaveLength(2);
});

test.each(
  Object.entries({
    was: 'was',
    ties: 'tie',
    glories: 'glory',
    churches: 'church',
    kings: 'king',
    bring: 'bring',
    blessings: 'bless',
    believed: 'believ',
    assuredly: 'assur',
    holy: 'holy',
    faithfulness: 'faithful',
    baptism: 'bapt',
    salvation: 'salvat',
    christ: 'christ',
    witness: 'witness',
    nation: 'nation',
  }),
)('the stem of %s is %s', (word, expected) => {
  // Endings come off in turn: "blessings" loses "s", then "ing". "bring" has two letters before
  // its "ing" and keeps it; "witness" keeps "ness", as its seven letters are not more than 7.
  expect(stem(word)).toBe(expected);
});

test.each([
  ['shepherd', 'shepards', 3],
  ['temple', 'example', 3],
  ['a', 'abcdef', 3],
  ['gospel', 'gosple', 2],
  ['grace', 'race', 1],
  ['', 'ab', 2],
])('from %s to %s, bounded by 2, is %i', (a, b, distance) => {
  // Here 3 may just mean "over 2": for "a" and "abcdef" the lengths alone settle it. Two swapped
  // letters, as in "gosple", cost 2.
  expect(editDistance(a, b, 2)).toBe(distance);
});

test.each([
  ['grace', 'grace of God', 1.35],
  ['grace', 'saving grace', 1.25],
  ['kings', 'the king', 1],
  ['bapt', 'baptize', 0.9 + 0.35],
  ['savior', 'the Saviour', 1],
  ['wept', 'they weep', 1],
  ['lights', 'lightning', 0.85],
  ['grace', 'disgrace', 0.65 + 0.25],
  ['fayth', 'faith', 0.6],
  ['shephard', 'shepherd', 0.5],
  ['cat', 'cut', 0],
  ['faith hope zebra', 'faith and hope', 0],
])('"%s" against "%s" scores %d', (query, target, score) => {
  // A target given as a string can earn the phrase bonus, 0.35 at its start and 0.25 further on.
  // "kings" matches by its stem but gets none, since "the king" does not contain it as typed.
  expect(scoreText(tokenize(query), target)).toBeCloseTo(score);
});

test.each([
  ['grace', ['The gift of grace', 'All that are in the graves'], ['The gift of grace']],
  ['graec', ['The gift of God', 'Grace'], []],
  ['baptism', ['Jacob have I loved', 'Baptized'], ['Baptized']],
  ['batpism', ['Jacob have I loved', 'Baptism'], ['Baptism']],
  ['christ', ['Chronicles', 'The Christ'], ['The Christ']],
  ['hope', ['A rope', 'The pope'], []],
  ['ressurection', ['Insurrection', 'Resurrection'], ['Resurrection']],
])('"%s" among %o finds %o', (query, texts, found) => {
  // "graec" is two edits from "grace", and five letters allow one; the seven of "batpism" allow
  // two.
  expect(rankItems(texts, query, [(text) => text])).toEqual(found);
});

test('a word of the vocabulary is not taken for a slip of another', () => {
  const ranked = (vocabulary: string) =>
    rankItems(['All that are in the graves'], 'grace', [(text) => text], {
      vocabulary: tokenize(vocabulary),
    });
  expect([ranked(''), ranked('Grace')]).toEqual([['All that are in the graves'], []]);
});

test('a caller may be content with fewer of the words', () => {
  const score = scoreText(tokenize('faith hope zebra'), tokenize('faith hope'), {
    minCoverage: 0.6,
  });
  // The missing word lowers both the mean and the coverage factor, which leaves about 0.58. Tokens
  // as target bring no phrase bonus.
  expect(score).toBeCloseTo((2 / 3) * (0.6 + 0.4 * (2 / 3)));
});

test('items are ranked by their best weighted field, then by boost, then as given', () => {
  const items = [
    { title: 'law', gloss: 'grace', uses: 0 },
    { title: 'saving grace', gloss: 'first', uses: 0 },
    { title: 'saving grace', gloss: 'second', uses: 0 },
    { title: 'saving grace', gloss: 'much used', uses: 9 },
    { title: 'works', gloss: 'deeds', uses: 99 },
  ];
  const ranked = (query: string, weights: number[]) =>
    rankItems(items, query, [(it) => it.title, (it) => it.gloss], {
      weights,
      boost: (it) => it.uses,
    }).map(({ gloss }) => gloss);
  // The gloss "grace" scores 1.35 and "saving grace" 1.25. Nine uses add 0.0009: enough to break a
  // tie, too little to lead.
  expect(ranked('grace', [])).toEqual(['grace', 'much used', 'first', 'second']);
  expect(ranked('grace', [2])).toEqual(['much used', 'first', 'second', 'grace']);
  // "works" stays out despite its 99 uses, because items that score 0 are dropped before the boost
  // is added.
  expect(ranked('grace', [0])).toEqual(['grace']);
  expect(ranked('of the', [])).toEqual([]);
});
