/*
 * Checks how a typed Strong's number or a Greek or Hebrew word is resolved, against two small
 * indexes that hold just the entries the rows need. Most cases run through one table, and the last
 * test passes no index.
 */
import type { StrongsIndex } from '@contract/searchIndexes';
import { expect, test } from 'vitest';
import { type LemmaIndexes, resolveLemma } from './lemmas';

const index = (fields: Partial<StrongsIndex>): StrongsIndex => ({
  meta: { totalStrongs: 0, totalOccurrences: 0 },
  lemmas: {},
  verses: {},
  glosses: {},
  forms: {},
  surfaceForms: {},
  ...fields,
});

/**
 * The keys of surfaceForms are already folded: lower case, no accents or points, and σ even at the
 * end of a word. The order of the numbers matters: for ει the first, G1487, is the answer and
 * G1510 becomes an alternate.
 */
const indexes: LemmaIndexes = {
  greek: index({
    lemmas: { λόγος: 'G3056', εἰ: 'G1487' },
    surfaceForms: { λογοσ: ['G3056'], λογου: ['G3056'], ει: ['G1487', 'G1510'] },
  }),
  hebrew: index({
    lemmas: { אֱלֹהִים: 'H430', דָּבָר: 'H1697' },
    surfaceForms: { אלהים: ['H430', 'H433'] },
  }),
};

test.each([
  [' g26 ', { strongs: 'G26', language: 'greek', lemma: null }],
  ['G0026', { strongs: 'G0026', language: 'greek', lemma: null }],
  ['λόγος', { strongs: 'G3056', language: 'greek', lemma: 'λόγος' }],
  ['ΛΟΓΟΣ', { strongs: 'G3056', language: 'greek', lemma: 'λογοσ' }],
  ['λόγου', { strongs: 'G3056', language: 'greek', lemma: 'λογου' }],
  ['εἶ', { strongs: 'G1487', language: 'greek', lemma: 'ει', alternates: ['G1510'] }],
  ['χαρις', { strongs: null, language: 'greek', lemma: 'χαρις' }],
  ['אֱלֹהִ֑ים', { strongs: 'H430', language: 'hebrew', lemma: 'אֱלֹהִים', alternates: ['H433'] }],
  ['דָּבָ֥ר', { strongs: 'H1697', language: 'hebrew', lemma: 'דָּבָר' }],
  ['grace', null],
])('"%s" stands for %j', (text, expected) => {
  // Both lemmas are normalized, since the same accents and points can be stored as different code
  // points, which toEqual would tell apart.
  const found = resolveLemma(text, indexes);
  expect(found && { ...found, lemma: found.lemma?.normalize() ?? null }).toEqual(
    expected && { ...expected, lemma: expected.lemma?.normalize() ?? null },
  );
});

test('without an index only the language is known', () => {
  expect(resolveLemma('λόγος', {})).toEqual({ strongs: null, language: 'greek', lemma: 'λόγος' });
});
