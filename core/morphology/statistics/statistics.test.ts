/*
 * Checks the word statistics against small corpora, by exact word indexes and counts. Two corpora
 * indexed from imported tables serve the cases that ordinary words can show; where a case needs
 * its own wording, parsing or links, the test builds a table and indexes that. A word is first
 * found as an option, often by its Strong's number, and then given with its corpus to the function
 * under test. Uses come back as positions in the table's list of words, so the expected numbers
 * hold only while those words keep their order.
 */
import { expect, test } from 'vitest';
import type { MorphWordTable } from '../../../contract/morphology';
import { runGeneratorSync } from '../../steps';
import { indexMorphCorpus } from '../corpus/indexCorpus';
import { GREEK_DOMAINS, GREEK_SYNTAX, GREEK_WORDS, HEBREW_WORDS } from '../corpus/testCorpus';
import { wordOptions } from '../words/wordOptions';
import { distributionOf, writersOf } from './distribution';
import { formsOf } from './forms';
import { keyness } from './keyness';
import { meaningsOf } from './meanings';
import { useOf } from './occurrences';
import { partnersOf, relationPairs } from './partners';
import { statusOf } from './status';
import { usageOf } from './usage';

/**
 * Shared by the tests below, so a test that needs other words spreads the table into a new one
 * instead of changing it.
 */
const greek = indexMorphCorpus(GREEK_WORDS, GREEK_SYNTAX, GREEK_DOMAINS);
/**
 * Without syntax and domains, which the last test relies on.
 */
const hebrew = indexMorphCorpus(HEBREW_WORDS, null, null);

function wordIn(corpus: typeof greek, num: string) {
  const option = wordOptions(corpus, null).find((it) => it.num === num);
  // A number that the table lacks fails here by name, not later as an undefined option.
  if (!option) throw new Error(`no ${num}`);
  return option;
}

/** A corpus of one verse for each text, whose words are nouns but for the article. */
function corpusOf(...texts: string[]) {
  const verses = texts.map((text) => text.split(' '));
  // Equal words share one lemma index, so a word repeated in several texts is one option with
  // several uses.
  const lemmas = [...new Set(verses.flat())];
  const words = verses.flat().map((lemma): [number, number, number] => {
    const index = lemmas.indexOf(lemma);
    // Lemma, Strong's number and parsing, each by its index; parsing 1 is the determiner, which
    // phrases treat as a function word.
    return [index, index, lemma === 'ὁ' ? 1 : 0];
  });
  let first = 0;
  const table: MorphWordTable = {
    corpus: 'greek-nt',
    books: [{ name: 'Matthew', code: 'matthew' }],
    lemmas,
    strongs: lemmas.map((_, index) => `G${index + 1}`),
    feats: [{ pos: 'noun' }, { pos: 'det' }],
    words,
    verses: verses.map(({ length }, at) => {
      // The sum moves on before the row is built, so the verse starts at first - length: texts of
      // 3 and 2 words start at 0 and 3.
      first += length;
      return [0, 1, at + 1, first - length, length];
    }),
  };
  const count = words.length;
  // A syntax table must be there, since usageOf gives null without one, but it puts no word in a
  // clause: only the phrases are left to count.
  const none = { words: count, sent: words.map(() => 0), role: words.map(() => 0), roles: [''] };
  const clauses = { clause: words.map(() => -1), clauses: [], rules: [], links: {} };
  return indexMorphCorpus(table, { ...none, ...clauses }, null);
}

test('a word is counted by verse and by book', () => {
  const use = useOf(greek, wordIn(greek, 'G3056'));
  expect(use).toMatchObject({ total: 2, verses: 2, first: { book: 4, chapter: 1, verse: 1 } });
  expect(use.books.map(({ name, occ }) => [name, occ])).toEqual([
    ['Acts', [1]],
    ['Romans', [5]],
  ]);
  // Of a written form and its reading, the reading counts.
  expect(useOf(hebrew, wordIn(hebrew, 'H1121')).occ).toEqual([2]);
  // A value that no word has gives empty results, not an error.
  const unknown = { ...wordIn(greek, 'G3056'), value: 'ξένος' };
  expect(useOf(greek, unknown)).toMatchObject({ total: 0, verses: 0, books: [], first: null });
});

test('each meaning has its uses, and the other words of its domain', () => {
  const meanings = meaningsOf(greek, wordIn(greek, 'G2316'));
  // Word 4 counts under both senses, so the uses of the senses may add up to more than those of
  // the word.
  expect(meanings?.senses.map(({ gloss, occ, domain }) => [gloss, occ, domain])).toEqual([
    ['God', [4, 6], 'Beings'],
    ['god', [4], 'Beings'],
  ]);
  expect(meanings?.senses[0]?.neighbours()).toEqual([]);
  expect(meaningsOf(greek, wordIn(greek, 'G4100'))).toMatchObject({
    senses: [],
    unassignedOcc: [2],
  });
  expect(meaningsOf(hebrew, wordIn(hebrew, 'H1121'))).toBeNull();
});

test('the forms of a Greek noun fill a whole paradigm, those of a Hebrew one only what occurs', () => {
  const { rows, grids, pos } = formsOf(greek, wordIn(greek, 'G2316'), null);
  expect(pos).toBe('noun');
  expect(rows.map(({ form, parsing, count }) => [form, parsing, count])).toEqual([
    ['', 'genitive masculine', 2],
  ]);
  expect(grids[0]).toMatchObject({ title: 'Case and number', cells: {} });
  // All five rows stand, though the word occurs in the genitive alone.
  expect(grids[0]?.rows).toHaveLength(5);
  expect(formsOf(hebrew, wordIn(hebrew, 'H1121'), null).grids[0]?.rows).toEqual([]);
});

test('a form occurs, whatever part of speech it has there', () => {
  const feats = [
    { pos: 'adjective', case: 'nominative', number: 'singular' },
    { pos: 'noun', case: 'vocative', number: 'singular' },
  ];
  // Two uses as a nominative adjective and one as a vocative noun, all of one lemma.
  const words = [0, 0, 1].map((use) => [0, 0, use]) as typeof GREEK_WORDS.words;
  const verses = [[0, 1, 1, 0, 3]] as typeof GREEK_WORDS.verses;
  const corpus = indexMorphCorpus({ ...GREEK_WORDS, feats, words, verses }, null, null);
  const [option] = wordOptions(corpus, null);
  expect(option && formsOf(corpus, option, null).grids[0]?.cells).toEqual({
    'nominative|singular': 2,
    'vocative|singular': 1,
  });
});

test('a Hebrew preposition with a suffix is a preposition', () => {
  // A Hebrew word may have a list of parsings; the first of these two decides its part of speech.
  const words = [[0, 0, [0, 3]]] as typeof HEBREW_WORDS.words;
  const verses = [[0, 1, 1, 0, 1]] as typeof HEBREW_WORDS.verses;
  // The ketiv list is emptied because it belongs to the words replaced here.
  const corpus = indexMorphCorpus({ ...HEBREW_WORDS, words, verses, ketiv: [] }, null, null);
  expect(formsOf(corpus, wordIn(corpus, 'H7225'), null).pos).toBe('preposition');
});

test('a phrase is counted once in each place, and gives way to the longer one that it is part of', () => {
  const phrasesOf = (...texts: string[]) => {
    const corpus = corpusOf(...texts);
    const option = wordOptions(corpus, null).find(({ lemma }) => lemma === 'λόγος');
    const usage = option && runGeneratorSync(usageOf(corpus, option, null));
    return usage?.phrases.map(({ text, count }) => [text, count]);
  };
  const long = 'λόγος θεός ζωή';
  // The short phrase has 5 uses, 4 of them in the long one. It stays only if 4 is less than 0.8 ×
  // 5 = 4, so it just falls out.
  expect(phrasesOf(long, long, long, long, 'λόγος θεός')).toEqual([[long, 4]]);
  // Now 3 of the 5 are in the long one, and 3 is less than 4, so both stay.
  expect(phrasesOf(long, long, long, 'λόγος θεός', 'λόγος θεός')).toEqual([
    ['λόγος θεός', 5],
    [long, 3],
  ]);
  // Three uses would be enough, but beside the studied word there is only an article, and such a
  // window has no content.
  expect(phrasesOf('ὁ λόγος', 'ὁ λόγος', 'ὁ λόγος')).toEqual([]);
  const twice = 'λόγος πρός λόγος';
  // Each verse has the word at both ends, yet the window counts only from the first: 3, not 6.
  expect(phrasesOf(twice, twice, twice)).toContainEqual([twice, 3]);
});

test('the log-likelihood is negative where a word is rarer than elsewhere', () => {
  // Uses and other words in the part, then the same two elsewhere: 5 in 100 against 5 in 9,900
  // scores high, 1 in 1,000 against 50 in 1,000 below zero. Two rows have a zero count, which must
  // still give a finite score.
  const cases = [
    [5, 95, 5, 9895, 32.5],
    [1, 999, 50, 950, -62.1],
    [0, 10, 5, 85, -1.08],
    [3, 100, 0, 1000, 14.3],
  ] as const;
  for (const [a, b, c, d, score] of cases) expect(keyness(a, b, c, d)).toBeCloseTo(score, 1);
});

test('a word belongs to the one writer who uses it more than once', () => {
  // A single use also has a single writer, but only asks for more than one.
  expect(statusOf(greek, wordIn(greek, 'G4100'))).toMatchObject({ hapax: true, only: null });
  const corpus = corpusOf('λόγος λόγος');
  const [option] = wordOptions(corpus, null);
  expect(option && statusOf(corpus, option)).toMatchObject({ hapax: false, only: 'Matthew' });
});

test('the writers stand in the order of their first books, once every book is dated', () => {
  const option = wordIn(greek, 'G3056');
  const names = ['Romans', 'Mark', 'Matthew', 'Luke', 'Acts', 'John'];
  // The years are all alike, so the order of the books can come only from this list.
  const writings = names.map((name) => ({ title: `${name} Written`, year: '~AD 60' }));
  const distribution = distributionOf(greek, option, writings);
  expect(distribution.books.map(({ book }) => book)).toEqual(names);
  // Luke-Acts takes the place of Luke, its first book here, though its one use is in Acts.
  expect(writersOf(distribution)?.map(({ writer, count }) => [writer, count])).toEqual([
    ['Paul', 1],
    ['Mark', 0],
    ['Matthew', 0],
    ['Luke-Acts', 1],
    ['John', 0],
  ]);
  // Romans is left without a date, and one such book is enough for null.
  expect(writersOf(distributionOf(greek, option, writings.slice(1)))).toBeNull();
});

test('neither a verb does a thing, nor those of other verses whom "we" may mean', () => {
  // "John baptizes", and "he who baptizes" who sends.
  const table: MorphWordTable = {
    corpus: 'greek-nt',
    books: [{ name: 'Matthew', code: 'matthew' }],
    lemmas: ['πέμπω', 'βαπτίζω', 'προφήτης'],
    strongs: ['G1', 'G2', 'G3'],
    feats: [{ pos: 'verb' }, { pos: 'noun' }],
    words: [0, 1, 2, 2, 2, 0].map((lemma) => [lemma, lemma, lemma === 2 ? 1 : 0]),
    verses: [
      [0, 1, 1, 0, 3],
      [0, 1, 2, 3, 3],
    ],
  };
  const zeros = table.words.map(() => 0);
  const none = { words: 6, sent: zeros, role: zeros, roles: [''], rules: [], clauses: [] };
  const agentsOf = (A0: Record<string, number[]>) => {
    const syntax = { ...none, clause: zeros.map(() => -1), links: { A0 } };
    return relationPairs(indexMorphCorpus(table, syntax, null)).agent.others;
  };
  // Word 1 is a verb and drops out.
  expect(agentsOf({ '0': [1, 2] })).toEqual([2]);
  // With several agents, word 2 is a guess, as it stands in another verse than its verb.
  expect(agentsOf({ '5': [2, 3, 4] })).toEqual([3, 4]);
  // The same word as the only agent is no guess, and counts across the verses.
  expect(agentsOf({ '5': [2] })).toEqual([2]);
});

test('without syntax trees there are neither partners nor clauses', () => {
  const option = wordIn(hebrew, 'H1121');
  // No relation has a pair, so even the groups are left out, while usageOf tells the lack of trees
  // by null.
  expect(partnersOf(hebrew, option)).toEqual([]);
  expect(runGeneratorSync(usageOf(hebrew, option, null))).toBeNull();
});
