/*
 * Checks guided searches from two sides: the English that describes them, and the queries and
 * counts they lead to. The Greek tests share one small indexed corpus and the `noun` word, while
 * the construct chain test indexes its own Hebrew words. The expected counts depend on those
 * fixtures, so a change to the test corpus can change them.
 */
import type { GuidedSearch } from '@contract/morphologySearch';
import { expect, test } from 'vitest';
import { describeSearch, describeWord } from './describeSearch';
import {
  countQuery,
  guidedToQuery,
  guidedWord,
  isEmptySearch,
  newGuidedSearch,
} from './guidedSearch';
import { indexMorphCorpus } from './indexCorpus';
import { grammarPatterns, readyMadeSearches } from './readyMadeSearches';
import { scopeBooks, scopeName } from './scopes';
import { GREEK_SYNTAX, GREEK_WORDS, HEBREW_WORDS } from './testCorpus';

const corpus = indexMorphCorpus(GREEK_WORDS, GREEK_SYNTAX, null);
const noun = guidedWord({ feats: { pos: 'noun' } });

/**
 * Starts from an empty Greek search over the whole corpus, so a test names only what matters to
 * it.
 */
const search = (words: GuidedSearch['words'], rest: Partial<GuidedSearch> = {}): GuidedSearch => ({
  ...newGuidedSearch('form'),
  words,
  ...rest,
});

test('the ready-made searches say what they are', () => {
  expect(readyMadeSearches.map(({ g }) => describeSearch(g))).toEqual([
    'Every form of πιστεύω',
    'Aorist imperatives in Paul’s letters',
    'A form of πιστεύω followed within 2 words by a form of εἰς',
    'Every form of βαπτίζω',
    'Every form of חֶסֶד',
    'Sequential imperfects in the Law (Genesis to Deuteronomy)',
  ]);
  // A pattern lists only parts of its words; `guidedWord` fills in the rest before they can be
  // described.
  const [pattern] = grammarPatterns['greek-nt'];
  const words = pattern?.words.map(guidedWord) ?? [];
  expect(describeSearch(search(words, { agree: pattern?.agree }))).toBe(
    'Article followed right by a participle, agreeing in case, number and gender',
  );
  expect(describeSearch(search([noun], { scope: 'book:4' }), corpus)).toBe('Nouns in Acts');
});

test('words are described by their features', () => {
  const feats = { pos: 'noun', case: 'genitive', number: 'plural', gender: 'feminine' };
  expect(describeWord(guidedWord({ feats }), 'greek-nt', true)).toBe(
    'genitive nouns (feminine plural)',
  );
  // Only the first word of the conjugation takes the plural.
  const infinitive = guidedWord({ feats: { pos: 'verb', conjugation: 'infinitive absolute' } });
  expect(describeWord(infinitive, 'hebrew-ot', true)).toBe('infinitives absolute');
  expect(describeWord(guidedWord({ feats: { pos: 'noun' }, role: 's' }), 'greek-nt', true)).toBe(
    'nouns as part of the subject',
  );
  const verb = guidedWord({ feats: { pos: 'verb', tense: 'present', mood: 'indicative' } });
  expect(describeWord(verb, 'greek-nt', true)).toBe('present indicative verbs');
  // A participle stands as the noun of the phrase, without "verbs" after it, and its case comes
  // first.
  const participle = guidedWord({ feats: { pos: 'verb', mood: 'participle', case: 'genitive' } });
  expect(describeWord(participle, 'greek-nt', true)).toBe('genitive participles');
});

test('counts in the scope, and by role', () => {
  expect(countQuery(corpus, search([noun]))).toBe(4);
  // The four nouns are split evenly: two in Acts, which is book 4, and two in book 5.
  expect(countQuery(corpus, search([noun], { scope: 'acts' }))).toBe(2);
  expect(countQuery(corpus, search([noun], { scope: 'book:5' }))).toBe(2);
  expect(countQuery(corpus, search([{ ...noun, role: 'adv' }]))).toBe(1);
  // A role alone counts as an empty search, so the answer is null and not 0. A corpus that is not
  // there gives null as well.
  expect(countQuery(corpus, search([guidedWord({ role: 's' })]))).toBeNull();
  expect(countQuery(null, search([noun]))).toBeNull();
});

// The second verse begins with a construct noun that carries a pronominal suffix: its parsing `[0,
// 2]` joins the noun and the suffix in one word.
test('a noun with a pronoun begins no construct chain', () => {
  const bound = { pos: 'noun', state: 'construct' };
  const hebrew = indexMorphCorpus(
    {
      ...HEBREW_WORDS,
      feats: [bound, { pos: 'noun', state: 'absolute' }, { pos: 'suffix', type: 'pronominal' }],
      // "House of David" and "his house, a city".
      words: [
        [0, 0, [0]],
        [0, 0, [1]],
        [0, 0, [0, 2]],
        [0, 0, [1]],
      ],
      verses: [
        [0, 1, 1, 0, 2],
        [0, 1, 2, 2, 2],
      ],
      ketiv: [],
    },
    null,
    null,
  );
  const pattern = grammarPatterns['hebrew-ot'].find(({ id }) => id === 'construct');
  const words = pattern?.words.map(guidedWord) ?? [];
  // As a pair, the construct noun must have no pronoun, which leaves the first verse. Alone, no
  // such condition is added, so both construct nouns count.
  expect(countQuery(hebrew, search(words, { lang: 'hebrew-ot' }))).toBe(1);
  expect(countQuery(hebrew, search([guidedWord({ feats: bound })], { lang: 'hebrew-ot' }))).toBe(2);
});

test('a scope of the other corpus is the whole corpus', () => {
  // "torah" belongs to the Hebrew corpus; for Greek it gives null, where a scope that is known
  // gives a list of books.
  expect(scopeBooks('greek-nt', 'torah')).toBeNull();
  expect(scopeBooks('greek-nt', 'acts')).toEqual([4]);
  // No book has this number, so a general name takes its place.
  expect(scopeName('greek-nt', 'book:99', corpus)).toBe('one book');
});

test('the distance counts between two words only', () => {
  // A gap left on a single word must not reach the query. With two words it becomes the upper
  // limit, and the lower one stays 0.
  expect(guidedToQuery(search([noun], { gap: 4 })).gaps).toEqual([]);
  expect(guidedToQuery(search([noun, noun], { gap: 2 })).gaps).toEqual([{ min: 0, max: 2 }]);
  expect(isEmptySearch(search([noun]))).toBe(false);
});
