/*
 * Checks the readable line and the structured parse of Latin codes, including unknown parts and
 * missing codes.
 */
import { expect, test } from 'vitest';
import { describeLatinCode, parseLatinCode } from './latinCodes';

test('a Latin code reads in its own order, and what nothing knows adds nothing', () => {
  expect(describeLatinCode('N-ABL-SG-N')).toBe('Noun, Ablative, Singular, Neuter');
  expect(describeLatinCode('X-NOM-?')).toBe('X, Nominative');
  expect(describeLatinCode('')).toBe('');
});

// The rows cover what the code alone does not say: a capital in the lemma makes a proper noun, a
// participle replaces the verb, and a bare code is indeclinable.
test.each([
  ['N-NOM-SG-M', 'Petrus', { pos: 'proper_noun', case: 'nominative', number: 'singular' }],
  ['V-PRES-ACT-PTCP-NOM-SG-M', 'dico', { pos: 'participle', mood: 'participle', tense: 'present' }],
  ['V-SUP', 'dico', { pos: 'verb', mood: 'supine' }],
  ['PREP', 'in', { pos: 'preposition', indeclinable: true }],
])('%s of %s', (code, lemma, parse) => {
  expect(parseLatinCode(code, lemma)).toMatchObject({ ...parse, lemma });
});

test('a code without a part of speech has no grammar', () => {
  expect(parseLatinCode('X-NOM', 'rex')).toBeUndefined();
  expect(parseLatinCode(undefined)).toBeUndefined();
});
