/*
 * Checks the search from end to end on small word tables: each corpus is indexed once and shared
 * by the tests, which therefore rely on a search leaving it unchanged. Most cases go through a
 * helper that turns hits back into word indexes of the whole corpus. The expected lists hold one
 * array for each verse and not for each match, so several matches in a verse appear merged. Later
 * tests cover counts, references, missing data, choices and mismatched tables.
 */
import type { MorphQuery, MorphToken } from '@contract/morphologySearch';
import { describe, expect, test } from 'vitest';
import { domainOptions, featureValues } from './choices';
import { indexMorphCorpus, type MorphCorpus } from './indexCorpus';
import { hitReference, runMorphQuery } from './runQuery';
import { GREEK_DOMAINS, GREEK_SYNTAX, GREEK_WORDS, HEBREW_WORDS } from './testCorpus';

const greek = indexMorphCorpus(GREEK_WORDS, GREEK_SYNTAX, GREEK_DOMAINS);
/**
 * Indexed without side tables, so that conditions on roles and domains have no data to go by.
 */
const hebrew = indexMorphCorpus(HEBREW_WORDS, null, null);

/** The matched words of each hit, as indexes of the corpus. */
function find(tokens: MorphToken[], query: Partial<MorphQuery> = {}, corpus: MorphCorpus = greek) {
  // A hit counts positions from the first word of its verse. Adding that word's index, the fourth
  // column of the verse row, gives numbers that can be compared across verses.
  const { hits } = runMorphQuery(corpus, { tokens, ...query });
  return hits.map(({ verse, positions }) =>
    positions.map((position) => position + (corpus.verses[verse]?.[3] ?? 0)),
  );
}

// An unknown name among several is ignored, and the empty case asks for nothing, so nouns with a
// case still match. G9999 finds word 6 as its alternative number, though its main one is G2316. A
// domain matches by whole levels of three digits: "012" takes in 012001, but "0330" is no level of
// 033006 and finds nothing.
test.each<[string, MorphToken, number[][]]>([
  ['a lemma', { lemma: 'λόγος' }, [[1], [5]]],
  ['any of several', { lemma: ['λόγος', 'ὁ', 'nothing'] }, [[0, 1], [5]]],
  ['a number', { strong: 'G2316' }, [[4], [6]]],
  ['a second number', { strong: 'G9999' }, [[6]]],
  ['a lemma under another number', { lemma: 'λόγος', strong: 'G2316' }, []],
  ['a lemma that the corpus lacks', { lemma: 'ἀγάπη' }, []],
  ['features', { feats: { pos: ['noun', 'verb'], case: '' } }, [[1, 2], [4], [5, 6]]],
  [
    'a role',
    { role: 's' },
    [
      [0, 1],
      [5, 6],
    ],
  ],
  ['an outer domain', { domain: '012' }, [[4], [6]]],
  ['a domain cut short', { domain: '0330' }, []],
  ['a sense', { domain: '12.22' }, [[4]]],
  ['the first role of the clause', { clauseFirst: 'S', lemma: 'θεός' }, [[4]]],
  ['roles in order', { order: ['S', 'ADV'], role: 'v' }, [[2]]],
  ['roles out of order', { order: ['V', 'S'] }, []],
  ['a clause that serves as a noun', { nominalized: true }, [[5]]],
  ['what a word refers to', { refersTo: { lemma: 'λόγος' } }, [[0]]],
  ['no alternative number there', { refersTo: { strong: 'G9999' } }, []],
  ['a phrase', { pp: { prep: 'εἰς', object: { lemma: 'θεός' } }, role: 'v' }, [[2]]],
  ['a phrase by its object', { pp: { object: { pos: 'verb' } } }, []],
])('finds by %s', (_, token, words) => {
  expect(find([token])).toEqual(words);
});

describe('two words', () => {
  const noun: MorphToken = { feats: { pos: 'noun' } };
  const article: MorphToken = { feats: { pos: 'det' } };
  const verb: MorphToken = { feats: { pos: 'verb' } };

  // The first gap lies between the two tokens, and its max counts the words between them. Article
  // 0 and verb 2 have one word between, so they need a max of 1. A verb has no case, and a missing
  // feature agrees with nothing. Words 2 and 4 lie in different verses, so only the sentence scope
  // joins them.
  test.each<[string, MorphToken[], Partial<MorphQuery>, number[][]]>([
    ['stand side by side', [article, noun], {}, [[0, 1]]],
    ['are not that near', [article, verb], {}, []],
    ['stand within two', [article, verb], { gaps: [{ max: 1 }] }, [[0, 2]]],
    ['must not be neighbours', [article, noun], { gaps: [{ min: 1, max: 2 }] }, []],
    ['agree', [article, noun], { agree: [{ a: 0, b: 1, fields: ['case', 'gender'] }] }, [[0, 1]]],
    ['disagree', [noun, noun], { agree: [{ a: 0, b: 1, fields: ['case'] }] }, []],
    [
      'lack the feature',
      [article, verb],
      { gaps: [{ max: 1 }], agree: [{ a: 0, b: 1, fields: ['case'] }] },
      [],
    ],
    ['stay in the verse', [verb, noun], { gaps: [{ max: 5 }] }, []],
    ['run on in the sentence', [verb, noun], { gaps: [{ max: 5 }], scope: 'sentence' }, [[2, 4]]],
    ['share a clause', [noun, noun], { gaps: [{ sameClause: true }] }, []],
  ])('%s', (_, tokens, query, words) => {
    expect(find(tokens, query)).toEqual(words);
  });
});

test('a result counts by book, and names its verses', () => {
  const result = runMorphQuery(greek, { tokens: [{ feats: { pos: 'noun' } }] });
  // Four nouns in three verses: Romans has two of them in one verse, which counts once among the
  // verses.
  expect(result).toMatchObject({ total: 4, verses: 3 });
  expect(result.byBook).toEqual([
    { book: 4, name: 'Acts', occurrences: 2, verses: 2 },
    { book: 5, name: 'Romans', occurrences: 2, verses: 1 },
  ]);
  expect(result.hits.map((hit) => hitReference(greek, hit))).toEqual([
    'Acts 1:1',
    'Acts 1:2',
    'Romans 1:1',
  ]);
  // Without tokens the result is empty but complete, and not a match on each word.
  expect(runMorphQuery(greek, { tokens: [] })).toEqual({
    total: 0,
    verses: 0,
    byBook: [],
    hits: [],
  });
});

test('a Hebrew word fits by any morpheme; written forms that are not read are passed over', () => {
  const noun: MorphToken = { feats: { pos: 'noun' } };
  // Word 1 is a written form that is not read. Passed over, it does not count as a word between,
  // so 0 and 2 are neighbours. Once included, the pairs 0–1 and 1–2 both match and merge into one
  // hit.
  expect(find([noun], {}, hebrew)).toEqual([[0, 2]]);
  expect(find([noun, noun], {}, hebrew)).toEqual([[0, 2]]);
  expect(find([noun, noun], { includeKetiv: true }, hebrew)).toEqual([[0, 1, 2]]);
  const agree = [{ a: 0, b: 1, fields: ['gender' as const] }];
  expect(find([noun, noun], { agree }, hebrew)).toEqual([]);
  // Without features asked for, it is the last morpheme that agrees: here the suffix.
  expect(find([noun, { strong: 'H1121' }], { agree }, hebrew)).toEqual([[0, 2]]);
});

test('a condition without data is told from one that finds nothing', () => {
  const ask = (token: MorphToken) => runMorphQuery(greek, { tokens: [token] }).unanswerable;
  // The lemma is in no reference, yet the corpus has such data: the search is answerable and
  // merely empty, so the field is left out.
  expect(ask({ refersTo: { lemma: 'πιστεύω' } })).toBeUndefined();
  // The conditions come in the order in which they are prepared, not in that of the token, which
  // names the agent first.
  expect(ask({ agent: { lemma: 'λόγος' }, participle: 'ga' })).toEqual(['participle', 'agent']);
  const result = runMorphQuery(hebrew, { tokens: [{ domain: '012', role: 's' }] });
  expect(result).toMatchObject({ total: 0, unanswerable: ['domain', 'role'] });
});

test('the choices that a corpus offers', () => {
  // Only values that occur in the corpus are offered, in alphabetical order.
  expect(featureValues(greek).case).toEqual(['genitive', 'nominative']);
  // An outer domain also counts the uses of the domains inside it, so 012 and 012001 both have 2.
  expect(domainOptions(greek)).toEqual([
    { kind: 'domain', value: '012', count: 2, label: '12 Supernatural Beings' },
    { kind: 'domain', value: '012001', count: 2, label: '12 Supernatural Beings › Beings' },
    { kind: 'domain', value: '033', count: 2, label: '33 Communication' },
    { kind: 'domain', value: '033006', count: 2, label: '33 Communication › Speak' },
  ]);
  expect(domainOptions(hebrew)).toEqual([]);
});

test('a side table of another corpus is refused', () => {
  // Side tables are read by word index, so one made for another corpus would attach roles and
  // domains to the wrong words. Indexing must throw instead.
  expect(() => indexMorphCorpus(HEBREW_WORDS, GREEK_SYNTAX, null)).toThrow(
    'syntax table does not match the word table',
  );
  expect(() => indexMorphCorpus(HEBREW_WORDS, null, GREEK_DOMAINS)).toThrow(
    'domain table does not match the word table',
  );
});
