/*
 * Checks the counts shown beside choices, scopes and books, and the explanations given when a
 * search finds nothing, against the small corpora of testCorpus. The expected numbers can be
 * counted by hand from the words there, so a change to that data changes them. The counting and
 * explaining functions are generators that pause as they go; runGeneratorSync runs them to their
 * end, so the tests need no waiting.
 */
import type { GuidedSearch } from '@contract/morphologySearch';
import { expect, test } from 'vitest';
import { runGeneratorSync } from '../../steps';
import { firstPartOfSpeech } from '../words/seedWord';
import { featureValues } from './choices';
import { explainNoHits } from './explainNoHits';
import { guidedWord, newGuidedSearch, runGuidedSearch } from './guidedSearch';
import { indexMorphCorpus } from './indexCorpus';
import { featureCounts, scopeCounts } from './searchCounts';
import { GREEK_SYNTAX, GREEK_WORDS, HEBREW_WORDS } from './testCorpus';

const greek = indexMorphCorpus(GREEK_WORDS, GREEK_SYNTAX, null);
/**
 * Without a syntax table, a search by the use of a word cannot be answered here, which a test
 * below relies on.
 */
const hebrew = indexMorphCorpus(HEBREW_WORDS, null, null);

const search = (
  words: Parameters<typeof guidedWord>[0][],
  rest: Partial<GuidedSearch> = {},
): GuidedSearch => ({ ...newGuidedSearch('form'), words: words.map(guidedWord), ...rest });

/**
 * The values offered are those that occur in the corpus itself, so a value can show up with a
 * count of 0 when it exists but does not fit the search.
 */
const count = (corpus: typeof greek, g: GuidedSearch, word = 0, ...fields: ('pos' | 'case')[]) =>
  runGeneratorSync(featureCounts(corpus, g, word, fields, featureValues(corpus)));

test('a choice counts what the search would find with it', () => {
  const nouns = search([{ feats: { pos: 'noun' } }]);
  // The part of speech already chosen is lifted while its own alternatives are counted, so verb
  // has 1 although nouns are sought. It still holds for the case: the nominative article is left
  // out, and λόγος and θεός give 2 each.
  expect(count(greek, nouns, 0, 'pos', 'case')).toEqual({
    pos: { det: 1, noun: 4, prep: 1, verb: 1 },
    case: { nominative: 2, genitive: 2 },
  });
  expect(count(greek, { ...nouns, scope: 'acts' }, 0, 'case')).toEqual({
    case: { nominative: 1, genitive: 1 },
  });

  // Of a noun before another: only Romans has that.
  const pair = search([{ feats: { pos: 'noun' } }, {}]);
  // Word 1 is the second of the pair. λόγος stands before the verb in Acts and before θεός in
  // Romans; θεός ends its verse both times and starts no pair.
  expect(count(greek, pair, 1, 'pos')).toEqual({ pos: { det: 0, noun: 1, prep: 0, verb: 1 } });
  // λόγος is nominative and θεός genitive, so the one pair of nouns falls away once the cases must
  // agree.
  expect(count(greek, { ...pair, agree: ['case'] }, 1, 'pos').pos?.noun).toBe(0);
});

test('a Hebrew word counts under its prefix and under itself', () => {
  const any = search([{}], { lang: 'hebrew-ot' });
  // Word 0 counts as preposition and noun, word 2 as noun and suffix. Word 1, the written form,
  // adds nothing, or noun would be 3.
  expect(count(hebrew, any, 0, 'pos')).toEqual({ pos: { noun: 2, preposition: 1, suffix: 1 } });
});

test('each scope and book has its part of the results', () => {
  const result = runGuidedSearch(greek, search([{ feats: { pos: 'noun' } }]));
  // A scope without results is listed with 0, while a book without results has no entry.
  expect(scopeCounts('greek-nt', result)).toEqual({
    all: 4,
    gospels: 0,
    acts: 2,
    paul: 2,
    general: 0,
    rev: 0,
    'book:4': 2,
    'book:5': 2,
  });
});

const lemma = (value: string) => ({ kind: 'lemma' as const, value });

// Each case differs in its cause: the scope, the part of speech, the form or the distance. In the
// last, ὁ is word 0 and the verb word 2, so a limit of two words is the first that finds them.
test.each([
  [
    'a word that is used elsewhere',
    search([{ lemma: lemma('πιστεύω') }], { scope: 'paul' }),
    'πιστεύω does not occur in Paul’s letters; it occurs 1 time in the whole New Testament.',
    ['in the whole New Testament 1'],
  ],
  [
    'a noun that is sought as a verb',
    search([{ lemma: lemma('θεός'), feats: { pos: 'verb', mood: 'imperative' } }]),
    'The data labels θεός as naming word (noun), not as action word (verb).',
    ['every form of θεός 2'],
  ],
  [
    'a form that does not exist',
    search([{ lemma: lemma('θεός'), feats: { pos: 'noun', case: 'nominative' } }]),
    'No such form exists: θεός never occurs as subject (nominative).',
    ['without “subject (nominative)” 2', 'every form of θεός 2'],
  ],
  [
    'words too far apart',
    search([{ lemma: lemma('ὁ') }, { feats: { pos: 'verb' } }]),
    'These words never stand next to each other this way. ',
    ['without “action word (verb)” (word 2) 1', 'within 2 words 1', 'within 3 words 1'],
  ],
])('%s finds nothing, and hears why', (_case, g, reason, tries) => {
  const { reasons, tries: found } = runGeneratorSync(explainNoHits(greek, g));
  expect(reasons).toEqual([expect.stringContaining(reason)]);
  // Other suggestions may stand beside the expected ones, whereas the reasons above must be
  // exactly one.
  expect(found.map(({ label, n }) => `${label} ${n}`)).toEqual(expect.arrayContaining(tries));
});

test('a question that the data cannot answer is not answered with nothing', () => {
  const g = search([{ use: 'adv', feats: { pos: 'noun' } }], { lang: 'hebrew-ot' });
  const { reasons, tries } = runGeneratorSync(explainNoHits(hebrew, g));
  expect(reasons).toEqual([
    'The Hebrew data does not tell how participles are used, so it cannot be searched by that.',
  ]);
  expect(tries[0]).toMatchObject({ label: 'any use, not only adv', n: 2 });
});

test('a Hebrew word is not what its prefix or suffix is', () => {
  // The form of this lemma that is read is a noun with a suffix, so its morphemes have two parts
  // of speech, and the noun has to win.
  const lemma = { kind: 'strong' as const, value: 'H1121' };
  expect(firstPartOfSpeech(hebrew, lemma)).toBe('noun');
  const g = search([{ lemma, feats: { pos: 'verb' } }], { lang: 'hebrew-ot' });
  expect(runGeneratorSync(explainNoHits(hebrew, g)).reasons).toEqual([
    'The data labels H1121 as naming word (noun), not as action word (verb).',
  ]);
});
