/*
 * Fixes the exact text for each kind of code, including those that come back unchanged.
 */
import { expect, test } from 'vitest';
import { decodeMorphCode } from './decodeMorphCode';

// Letters without a name come through singly, as in "N-Ind". A participle shows its number but
// neither case nor gender.
test.each([
  ['V-PAI-3S', 'Verb, Present, Active, Indicative, 3rd, Singular'],
  ['V-XAI-3S', 'Verb, Perfect, Active, Indicative, 3rd, Singular'],
  ['V-PDI-1S', 'Verb, Present, Deponent, Indicative, 1st, Singular'],
  ['V-AAN', 'Verb, Aorist, Active, Infinitive'],
  ['V-PAP-NSM', 'Verb, Present, Active, Participle, Singular'],
  ['N-ASF', 'Noun, Accusative, Singular, Feminine'],
  ['N-Ind', 'Noun, I, n, d'],
  ['ART-GPF', 'Article, Genitive, Plural, Feminine'],
  ['PREP', 'Preposition'],
  ['P-NSM', 'Pronoun'],
  ['ADV', 'ADV'],
  ['T', 'T'],
  ['', ''],
])('%s reads as "%s"', (code, text) => {
  expect(decodeMorphCode(code)).toBe(text);
});
